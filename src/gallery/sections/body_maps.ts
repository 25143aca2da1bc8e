import { getInteractiveMuscleSVG, getMuscleMapSVG, setMuscleMapGrades } from '../../bodymaps';
import type { Description } from '../../platform/screen';
import { writeStored } from '../../platform/storage';
import { createPreferenceStore } from '../../preferences';
import type { Section } from '../section';

const grades = { quadriceps: 1, glutes: 0.7, hamstrings: 0.5, lower_back: 0.2, core: 0.2 };

function graded(type: string, settings: Description): Description {
  return {
    ...settings,
    content: getMuscleMapSVG(type, false, '100%', settings.height as number),
    listeners: { painted: () => void setMuscleMapGrades(grades, type) },
  };
}

/** Draws it for a user of this gender. */
function as(gender: string, draw: () => Description): Description {
  writeStored('gender', gender);
  return draw();
}

createPreferenceStore();

export const section: Section = {
  'To select muscles': getInteractiveMuscleSVG('overall_focus'),
  'How hard they work': as('female', () => graded('woman', { height: 365 })),
  'Half as wide': as('male', () => graded('man', { width: 195, height: 183 })),
};
