/*
 * Pulls of two kinds: in the pull-up the hands stay and the body travels, in the pulldown and the
 * rows the body stays nearly in place and the hands travel. Seat, braced feet and kneeling stance
 * are shared by start and end, so that the supports don't slide.
 */
import { bench, block, cable, dumbbells, pullUpBar, rod, shifted } from '../gear.mjs';
import { like, palmDown } from './stances.mjs';

const bar = [1, 0, 0];

/**
 * The hands have equal places in both poses, on the bar at 2.2. Hips and feet both rise 33 cm, so
 * a change to one height needs the same change to the other.
 */
const pull_up = {
  start: {
    hip: [0, 1.2, 0],
    feet: { ball: [0.07, 0.45, -0.34], pitch: 75, yaw: 0, free: true },
    hands: { at: [0.33, 2.2, 0.02], bar, palm: [0, 0, 1], elbow: [1, -0.2, 0] },
  },
  end: {
    hip: [0, 1.53, -0.06],
    lean: -8,
    bend: -6,
    nod: -10,
    feet: { ball: [0.07, 0.78, -0.42], pitch: 75, yaw: 0, free: true },
    hands: { at: [0.33, 2.2, 0.02], bar, palm: [0, 0, 1], elbow: [1, -1, -0.1] },
  },
  gear: [pullUpBar()],
  view: [150, 6],
  arrow: 'head',
  floor: false,
};

const sitting = { hip: [0, 0.52, 0], feet: { ball: [0.16, 0.03, 0.42], yaw: 8, knee: [0.1, 1, 0.6] } };

/**
 * The hands come down 41 cm while the trunk leans back by 16 degrees, from 2 to -14.
 */
const pulldown = {
  start: { ...sitting, lean: 2, hands: { at: [0.4, 1.47, 0.1], bar, palm: [0, 0, 1], elbow: [1, -0.3, 0] } },
  end: {
    ...sitting,
    lean: -14,
    bend: -6,
    hands: { at: [0.4, 1.06, 0.12], bar, palm: [0, 0, 1], elbow: [0.6, -1, -0.2] },
  },
  gear: [
    bench({ back: -0.2, front: 0.2, top: 0.425, half: 0.16 }),
    cable({ from: [0, 1.9, 0.16], post: [0, 0.8], handle: 'wide' }),
    rod([-0.24, 0.62, 0.3], [0.24, 0.62, 0.3], 0.05, 'dark'),
  ],
  view: [152, 8],
  arrow: 'hand',
};

const braced = {
  hip: [0, 0.44, 0],
  feet: { ball: [0.12, 0.42, 0.74], pitch: -62, yaw: 0, knee: [0.1, 1, 0.2] },
};

/**
 * The hands travel 46 cm towards the body, from 0.66 to 0.2 ahead, and the trunk swings back 22
 * degrees. They stay about 10 cm apart, close enough for one handle.
 */
const cable_row = {
  start: {
    ...braced,
    lean: 16,
    bend: 8,
    hands: { at: [0.05, 0.78, 0.66], bar: [0, 1, 0], elbow: [0.4, -1, 0] },
  },
  end: {
    ...braced,
    lean: -6,
    bend: -4,
    hands: { at: [0.055, 0.66, 0.2], bar: [0, 1, 0], elbow: [0.35, -0.3, -1] },
  },
  gear: [
    bench({ back: -0.25, front: 0.24, top: 0.345 }),
    cable({ from: [0, 0.72, 0.98], post: [0, 1.04], handle: 'bar', height: 1 }),
    block([0, 0.4, 0.83], [0.21, 0.15, 0.014], 'dark', [0, -0.45, 1]),
    rod([0, 0.05, 0.2], [0, 0.05, 1], 0.026, 'frame', { loose: true }),
  ],
  view: [-118, 10],
  arrow: 'right hand',
};

/**
 * Left foot first: it lies behind at 0.485, just above the bench top of 0.445, while the right one
 * stands on the floor.
 */
const kneeling = {
  hip: [0, 0.8, -0.16],
  lean: 74,
  nod: -22,
  feet: [
    { ball: [0.13, 0.485, -0.418], pitch: 150, yaw: 0, knee: [0, -0.6, 1] },
    { ball: [-0.17, 0.03, -0.12], yaw: 0 },
  ],
};
const leaning = palmDown(0.17, 0.36, [1, 0, -0.2], 0.475);

/**
 * The left hand leans in the same place throughout. The right one is placed from its shoulder, so
 * it follows the twist as it rises from 0.6 to 0.2 below.
 */
const one_arm_row = {
  start: {
    ...kneeling,
    hands: [leaning, { hang: [-0.02, 0.6, 0.02], bar: [0, 0, 1], elbow: [-0.2, 0.2, -1] }],
  },
  end: {
    ...kneeling,
    twist: -8,
    hands: [leaning, { hang: [-0.04, 0.2, -0.16], bar: [0, 0, 1], elbow: [-0.25, 1, -0.6] }],
  },
  gear: [
    shifted(bench({ back: -0.52, front: 0.55, top: 0.445, half: 0.13 }), [0.16, 0, 0]),
    dumbbells({ radius: 0.06, hand: 'right' }),
  ],
  view: [-62, 12],
  arrow: 'right hand',
};

export const pulls = {
  pull_up,
  pulldown,
  row: one_arm_row,
  'Pull-Up': pull_up,
  'Chin-Up': like(pull_up, {
    start: { hands: { at: [0.17, 2.2, 0.02], bar, palm: [0, 0, -1], elbow: [0.5, -0.2, 1] } },
    end: { hands: { at: [0.17, 2.2, 0.02], bar, palm: [0, 0, -1], elbow: [0.3, -1, 0.3] } },
  }),
  'Wide-Grip Lat Pulldown': pulldown,
  'Seated Cable Row': cable_row,
  'One-Arm Dumbbell Row': one_arm_row,
};
