/*
 * Stretches that are held still, so each figure has an `end` and no `start`. The poses differ in
 * what carries them: feet and hands placed in the room, or legs given by joint angles that follow
 * the pelvis.
 */
import type { Pose } from '../figure';
import type { Point } from '../vectors';
import { palmDown } from './stances';

const held = (pose: Pose, view: Point, more = {}) => ({ end: pose, view, ...more });

const on_heels = { ball: [0.08, 0.085, -0.39], pitch: 165, yaw: 0, knee: [0.5, -0.3, 1] };
const childs_pose = held(
  {
    hip: [0, 0.27, -0.22],
    lean: 95,
    bend: 8,
    nod: 12,
    feet: on_heels,
    hands: palmDown(0.17, 0.7, [1, 0.2, 0]),
  },
  [-72, 9],
);
/**
 * `knee` places the hands from the knee joints, so they move along if the legs are changed.
 */
const shins = held(
  {
    hip: [0, 0.27, -0.22],
    lean: -12,
    feet: { ...on_heels, knee: [0, -0.3, 1] },
    hands: { knee: [0.01, 0.19, -0.2], open: [0, -1, 0], fingers: [-0.2, -0.5, 1], elbow: [0.6, 0, -1] },
  },
  [-66, 9],
);

const spread = { at: [0.71, 0.045, -0.42], open: [0, 1, 0], fingers: [1, 0, 0], elbow: [0, 0, 1] };
/**
 * Roll 66 and twist -64 nearly cancel, which leaves the chest 2 degrees from facing straight up
 * while the knees lie to the left.
 */
const lying_twist = held(
  {
    hip: [0, 0.15, 0],
    lean: -90,
    roll: 66,
    twist: -64,
    look: -46,
    feet: [
      { thigh: 84, bend: 92, point: 10 },
      { thigh: 84, bend: 92, out: -8, point: 10 },
    ],
    hands: spread,
  },
  [-62, 40],
);

/**
 * The chest ends at 50 - 42 = 8 degrees, almost upright; the thighs at 50 + 42 = 92, about level
 * with the floor.
 */
const cobra = held(
  {
    hip: [0, 0.14, 0],
    lean: 50,
    bend: -42,
    nod: -10,
    feet: { thigh: -42, out: 3, point: 60 },
    hands: palmDown(0.2, 0.36, [0.4, 0, -1]),
  },
  [-38, 6],
);

/**
 * Both feet are written out because one lies further forward, which mirroring could not give.
 */
const cross_legged = [
  { ball: [-0.2, 0.06, 0.36], yaw: -70, roll: 40, knee: [1, 0.1, 0.3], pointed: true },
  { ball: [0.2, 0.06, 0.27], yaw: -70, roll: 40, knee: [-1, 0.1, 0.3], pointed: true },
];
const side_stretch = held(
  {
    hip: [0, 0.12, 0],
    side: 34,
    feet: cross_legged,
    hands: [
      { at: [0.46, 0.035, 0.05], open: [0, -1, 0], fingers: [1, 0, 0.3], elbow: [0.6, 0.4, -1] },
      { chest: [0.08, 0.72, 0.06], open: [0, -1, 0], fingers: [1, 0.2, 0], elbow: [-0.6, 1, 0] },
    ],
  },
  [-8, 10],
  { worked: -1 },
);

export const trunk_stretches = {
  stretch_back: childs_pose,
  stretch_abdomen: cobra,
  stretch_side: side_stretch,
  stretch_shins: shins,
  'Lying Twist': lying_twist,
};
