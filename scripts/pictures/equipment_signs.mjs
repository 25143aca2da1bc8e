import { kettlebell, tablerPath } from './drawings.mjs';

/** The sign of each equipment id; benches and racks come with something that says more. */
export const EQUIPMENT_SIGNS = {
  1: 'M1.5 12h21M5 6.500v11M8 9v6M19 6.500v11M16 9v6',
  2: tablerPath('barbell'),
  4: tablerPath('bike'),
  5: 'M5 22v-19.5h10v8M2.5 22h5M15 10.5l-4.5 7.5h9z',
  6: 'M5 22v-20h14v20M12 2v9M9 11h6M9 14.5h6M9 18h6',
  8: 'M4 3v6M20 3v6M4 6c0 20 16 20 16 0',
  9: tablerPath('exercise-ball'),
  10: 'M6.5 5a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0-3 0M7.5 9.5l1.5 6.5h1l4.5-4l3 5M8 11l8-1M2 20.5h20M20 20.5v-11',
  11: tablerPath('treadmill'),
  12: tablerPath('jump-rope'),
  13: 'M2 3h20M7 3l2 8h6l2-8M9.5 11v6l-1 5M14.5 11v6l1 5M12 6.500v.01',
  14: tablerPath('bike'),
  19: kettlebell,
  21: 'M2 3h20M7 3l2 8h6l2-8M9.5 11v6l-1 5M14.5 11v6l1 5M12 6.500v.01',
};
