/*
 * Draws the body, joint and plane maps with fixed sample values. An entry first puts markup in
 * place, and where marks are needed its `painted` listener adds them, since they go onto what has
 * been drawn. The descriptions are built while the module loads, so the preference store is
 * created before the section.
 */
import {
  drawPlanes,
  gradeMuscles,
  highlightJoints,
  jointMap,
  muscleChoice,
  muscleMap,
} from '../../bodymaps/maps';
import * as stored from '../../common/stored';
import { markup } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import { createPreferenceStore } from '../../preferences';
import type { Phase } from '../../training/session/exercises';
import type { Section } from '../section';

const grades = { quadriceps: 1, glutes: 0.7, hamstrings: 0.5, lower_back: 0.2, core: 0.2 };

function graded(type: 'woman' | 'man', settings: Description): Description {
  return {
    ...settings,
    content: muscleMap(type, { width: '100%', height: settings.height as number }),
    listeners: { painted: () => void gradeMuscles(grades, type) },
  };
}

/** Draws it for a user of this gender. */
function as(gender: 'female' | 'male', draw: () => Description): Description {
  // The gender goes into storage rather than to `draw`, so it must be set first. It stays set:
  // what is built after the second body finds 'male'.
  stored.gender.set(gender);
  return draw();
}

function joints(): Description {
  return {
    content: jointMap('joints'),
    listeners: {
      // The name 'joints' is the one given to `jointMap` above, which ties the marks to this map.
      painted: () => highlightJoints(['shoulder', 'elbow', 'hip', 'ankle', 'trunk'], 'joints'),
    },
  };
}

/** The pictures of a row: the plan calls the lower back by its other name. */
function row(ex_phase_class: Phase): Description {
  // One exercise feeds both pictures, so muscles and joints belong together.
  const exercise = {
    ex_phase_class,
    muscle_group_array: { glutes: 1, hamstrings: 1, low_back: 2, quadriceps: 3 },
    array_of_joints: { hip: 1, knee: 1 },
  };
  return {
    layout: 'horizontal',
    items: [
      { width: 63, content: muscleMap(ex_phase_class, { width: 55, height: 55, exercise }) },
      { content: jointMap(ex_phase_class, exercise) },
    ],
  };
}

createPreferenceStore();

export const section: Section = {
  'To select muscles': muscleChoice('overall_focus'),
  'How hard they work': as('female', () => graded('woman', { height: 365 })),
  'Half as wide': as('male', () => graded('man', { width: 195, height: 183 })),
  'In a row': row('main_workout'),
  Joints: joints(),
  Planes: {
    content: markup`<div id="planes"></div>`,
    listeners: {
      painted: () => drawPlanes({ saggital: 300, frontal: 120, transverse: 60 }, 'planes', 240),
    },
    height: 240,
  },
};
