/*
 * Describes lunges, split squats and step-ups as start and end poses with their props, camera view
 * and motion arrow. Feet that stay planted are shared constants, so they can't drift between the
 * two poses; the hips and the stepping foot carry the movement. Variants are derived from a base
 * entry by overriding hands, gear or view, which means a change to the base lunge reaches the
 * bodyweight, walking, reverse and barbell forms too.
 */
import { straight } from '../arrow';
import { barbell, dumbbells, step } from '../gear';
import { benchAcross } from '../room';
import { hangingBeside, like, onHips, onShoulders, stand, stretchedOut } from './stances';

const behind = { ball: [0.1, 0.03, -0.47], pitch: 58, yaw: 0 };
const before = { ball: [-0.1, 0.03, 0.47], yaw: 0 };
const lunge = {
  start: { hip: [0, 0.93, 0], feet: stand(0.1), hands: hangingBeside },
  end: { hip: [0, 0.53, -0.02], lean: 4, feet: [behind, before], hands: hangingBeside },
  gear: [dumbbells()],
  view: [-62, 8],
  arrow: 'head',
};

/**
 * The empty gear list takes away the dumbbells that lunge brings, now that the hands are on the
 * hips.
 */
const free = like(lunge, { both: { hands: onHips }, gear: [] });

/**
 * Borrows its end from free, where the front foot is at z 0.47. The start therefore stands at z
 * 0.47 as well, so the right foot stays put while the left travels back 0.94 to z -0.47.
 */
const reverse_lunge = {
  start: { hip: [0, 0.93, 0.35], feet: stand(0.1, { z: 0.47 }), hands: onHips },
  end: free.end,
  view: [-74, 8],
  worked: -1,
  arrow: straight([0, 0.72, -0.2], [0, 0.5, -0.72]),
  listArrow: true,
};

const clasped = {
  chest: [0.03, 0.14, 0.26],
  open: [-1, 0, 0],
  fingers: [-0.3, 1, 0.3],
  elbow: [1, -0.7, 0.2],
};
const standing_foot = { ball: [-0.12, 0.03, 0.2], yaw: 4 };
/**
 * The left foot goes from x 0.1 to -0.44, passing behind the standing foot at x -0.12, and back by
 * the same 0.54 in z.
 */
const curtsy_lunge = {
  start: {
    hip: [-0.02, 0.93, 0.1],
    feet: [{ ball: [0.1, 0.03, 0.2], yaw: 4 }, standing_foot],
    hands: clasped,
  },
  end: {
    hip: [-0.02, 0.58, -0.06],
    lean: 14,
    feet: [{ ball: [-0.44, 0.03, -0.34], pitch: 55, yaw: -22, knee: [-0.3, -1, 0.7] }, standing_foot],
    hands: clasped,
  },
  view: [-164, 10],
  worked: -1,
  arrow: 'left foot',
};

const side_feet = [
  { ball: [0.58, 0.03, 0.08], yaw: 6 },
  { ball: [-0.4, 0.03, 0.08], yaw: 16 },
];
/**
 * The left foot stays at x 0.58 while the right steps from 0.34 out to -0.4, taking the hips with
 * it. The exclamation mark is for the type checker; the array literal does have a first element.
 */
const side_lunge = {
  start: {
    hip: [0.47, 0.93, -0.03],
    feet: [side_feet[0]!, { ball: [0.34, 0.03, 0.08], yaw: 16 }],
    hands: stretchedOut,
  },
  end: { hip: [-0.2, 0.52, -0.22], lean: 36, nod: -18, feet: side_feet, hands: stretchedOut },
  view: [-24, 9],
  worked: -1,
  arrow: 'head',
};

/**
 * Its height of 0.47 has to suit the bench top of 0.42 given in split_squat's gear.
 */
const on_bench = { ball: [0.1, 0.47, -0.64], pitch: 162, yaw: 0, knee: [0, -1, 0.3] };
const split_squat = {
  start: {
    hip: [0, 0.84, -0.02],
    lean: 6,
    feet: [on_bench, { ball: [-0.1, 0.03, 0.3], yaw: 0 }],
    hands: hangingBeside,
  },
  end: {
    hip: [0, 0.52, -0.06],
    lean: 14,
    nod: -8,
    feet: [on_bench, { ball: [-0.1, 0.03, 0.3], yaw: 0 }],
    hands: hangingBeside,
  },
  gear: [benchAcross({ z: -0.62, top: 0.42, half: 0.4 }), dumbbells()],
  view: [-64, 8],
  worked: -1,
  arrow: 'head',
};

/**
 * Height of the box. The foot on it, the hips at the top and the prop itself are derived from this
 * value, so they move together: the planted foot is at 0.45 and the final hip height is 1.345.
 */
const TOP = 0.42;
const on_box = { ball: [-0.1, TOP + 0.03, 0.3], yaw: 0 };
const swinging = [
  { chest: [0.2, 0.1, 0.3], bar: [1, 0, 0], palm: [-1, 0, 0], elbow: [0.3, -1, -0.2] },
  { chest: [-0.26, -0.06, -0.1], bar: [1, 0, 0], palm: [1, 0, 0], elbow: [-0.3, 0, -1] },
];
const step_up = {
  start: {
    hip: [0, 0.84, -0.06],
    lean: 16,
    nod: -8,
    feet: [{ ball: [0.1, 0.03, -0.18], yaw: 0, pitch: 24 }, on_box],
    hands: swinging,
  },
  end: {
    hip: [-0.03, TOP + 0.925, 0.2],
    lean: 2,
    feet: [{ ball: [0.1, TOP + 0.42, 0.52], yaw: 0, pitch: 12, knee: [0, 0.3, 1], free: true }, on_box],
    hands: swinging,
  },
  gear: [step({ top: TOP, z: 0.24, half: [0.26, 0.22] })],
  view: [-60, 8],
  worked: -1,
  arrow: 'head',
};

/**
 * The dumbbell step-up spreads the existing gear into its new list, because otherwise the box
 * would be lost.
 */
export const lunges = {
  lunge: free,
  side_lunge,
  split_squat,
  step_up,
  'Dumbbell Lunge': lunge,
  'Bodyweight Walking Lunge': like(free, {
    both: { hands: onHips },
    view: [-50, 8],
    arrow: straight([0, 0.95, 0.5], [0, 0.95, 1]),
  }),
  'Reverse Lunge': reverse_lunge,
  'Curtsy Lunge': curtsy_lunge,
  'Barbell Lunge': like(lunge, {
    both: { hands: onShoulders },
    gear: [barbell({ half: 0.66 })],
    view: [-52, 8],
  }),
  'Dumbbell Step-Up': like(step_up, { both: { hands: hangingBeside }, gear: [...step_up.gear, dumbbells()] }),
};
