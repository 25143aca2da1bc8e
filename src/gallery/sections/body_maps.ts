import {
  getInteractiveMuscleSVG,
  getJointsSVG,
  getMuscleMapSVG,
  loadMaps,
  setMuscleMapGrades,
  setPlanarMapDynamic,
  toggleJointsVisualization,
} from '../../bodymaps';
import * as stored from '../../common/stored';
import { markup } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import { createPreferenceStore } from '../../preferences';
import type { Section } from '../section';

const grades = { quadriceps: 1, glutes: 0.7, hamstrings: 0.5, lower_back: 0.2, core: 0.2 };

function graded(type: string, settings: Description): Description {
  return {
    ...settings,
    content: getMuscleMapSVG(type, { width: '100%', height: settings.height as number }),
    listeners: { painted: () => void setMuscleMapGrades(grades, type) },
  };
}

/** Draws it for a user of this gender. */
function as(gender: string, draw: () => Description): Description {
  stored.gender.set(gender);
  return draw();
}

function jointMap(): Description {
  return {
    content: getJointsSVG('joints'),
    listeners: {
      painted: () => {
        for (const joint of ['shoulder', 'elbow', 'hip', 'ankle', 'trunk'])
          toggleJointsVisualization(joint, 'joints');
      },
    },
  };
}

/** The pictures of a row: the plan calls the lower back by its other name. */
function row(ex_phase_class: string): Description {
  const exercise = {
    ex_phase_class,
    muscle_group_array: { glutes: 1, hamstrings: 1, low_back: 2, quadriceps: 3 },
    array_of_joints: { hip: 1, knee: 1 },
  };
  return {
    layout: 'horizontal',
    items: [
      { width: 63, content: getMuscleMapSVG(ex_phase_class, { width: 55, height: 55, exercise }) },
      { content: getJointsSVG(ex_phase_class, exercise, 'image') },
    ],
  };
}

createPreferenceStore();
await loadMaps();

export const section: Section = {
  'To select muscles': getInteractiveMuscleSVG('overall_focus'),
  'How hard they work': as('female', () => graded('woman', { height: 365 })),
  'Half as wide': as('male', () => graded('man', { width: 195, height: 183 })),
  'In a row': row('main_workout'),
  Joints: jointMap(),
  Planes: {
    content: markup`<div id="planes"></div>`,
    listeners: {
      painted: () => setPlanarMapDynamic({ saggital: 300, frontal: 120, transverse: 60 }, 'planes', 240),
    },
    height: 240,
  },
};
