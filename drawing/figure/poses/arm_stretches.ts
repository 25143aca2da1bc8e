/*
 * Builds held arm, chest, back and neck stretches as plain data, one `end` pose apiece with no
 * `start`. Shared fragments for standing, side-lying and the resting arm are spread into a pose
 * first, and fields written after them win. `stretch` then wraps the pose with its view and
 * defaults. In a pair of hands the first is the left one, on positive x, and the second is the
 * right.
 */
import type { Hand, Pose } from '../figure';
import { wall } from '../room';
import type { Point } from '../vectors';
import { stand } from './stances';

// The right side is stretched.
const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };
/**
 * A relaxed left arm for poses where one hand has nothing to do; `idleRight` flips the sideways
 * parts of `open` and `elbow` so the palm still faces the body.
 */
const idle = { hang: [0.09, 0.53, 0.03], open: [-1, 0, 0], elbow: [0.3, 0, -1] };
const idleRight = { ...idle, open: [1, 0, 0], elbow: [-0.3, 0, -1] };
/**
 * `more` is spread last, so it can replace `worked` and `above`. A key given as `undefined` also
 * replaces the default, which is how an entry switches one off; leaving the key out keeps -1 or
 * 0.62.
 */
const stretch = (pose: Pose, view: Point, more = {}) => ({
  end: pose,
  view,
  worked: -1,
  above: 0.62,
  ...more,
});

const behind_head = {
  at: [-0.05, 1.36, -0.16],
  open: [0, 0, 1],
  fingers: [0.3, -1, 0],
  elbow: [-0.25, 1, 0.1],
};
const stretch_triceps = stretch(
  {
    ...standing,
    hands: [
      { at: [-0.02, 1.645, -0.13], open: [0, -1, 0.5], fingers: [-1, -0.15, 0], elbow: [1, 0.5, 0] },
      behind_head,
    ],
  },
  [-132, 10],
);

const stretch_shoulder = stretch(
  {
    ...standing,
    look: -20,
    hands: [
      { at: [-0.02, 1.2, 0.31], open: [0, 0, -1], fingers: [-0.2, 1, 0], elbow: [0.7, -1, 0.2] },
      { at: [0.27, 1.31, 0.26], open: [0, 0, -1], elbow: [-0.2, 0, 1] },
    ],
  },
  [-112, 10],
);

/**
 * The feet share x and z and differ by 0.12 in height, 0.17 against 0.05, so one leg lies on the
 * other. Users spread this first and then change `roll` or `side`.
 */
const on_side = {
  hip: [0, 0.12, 0],
  roll: -90,
  side: 4,
  feet: [
    { ball: [0.62, 0.17, 0.3], yaw: -90, free: true, knee: [0, 0, 1] },
    { ball: [0.62, 0.05, 0.3], yaw: -90, free: true, knee: [0, 0, 1] },
  ],
};

/**
 * One hand object instead of a pair, so it serves both arms.
 */
const clasped = { at: [0.05, 0.95, -0.34], open: [-1, 0, 0], fingers: [-0.4, -1, 0], elbow: [1, 0, 0.2] };
/**
 * Holds the stretched arm at one place for both wrist stretches, which differ in how the hand is
 * turned. A `hang` inside `hand` would win, because it is spread last.
 */
const reaching = (hand: Hand) => ({ hang: [-0.16, 0.02, 0.545], ...hand });

const neck = { above: 1.05 };

export const arm_stretches = {
  stretch_triceps,
  stretch_shoulder,
  'Sleeper Stretch': stretch(
    {
      ...on_side,
      roll: -70,
      tilt: 25,
      hands: [
        { chest: [-0.16, 0.06, 0.36], open: [-1, 0, 0], fingers: [-0.4, -1, 0], elbow: [1, 0, 0.6] },
        { chest: [-0.2, -0.03, 0.28], open: [-1, 0, 0], elbow: [0, 0.3, 1] },
      ],
    },
    [-125, 20],
    { above: undefined },
  ),
  stretch_lats: stretch(
    {
      ...on_side,
      side: -8,
      hands: [
        { chest: [0.1, 0.76, 0.12], open: [-1, 0, 0], elbow: [1, 0, -0.4] },
        { chest: [-0.16, 0.74, 0.06], open: [0, 0, 1], elbow: [0, 0, -1] },
      ],
    },
    [10, 20],
    { above: undefined, worked: 1 },
  ),
  stretch_chest: stretch({ ...standing, bend: -8, nod: -6, hands: clasped }, [-64, 8], {
    worked: undefined,
  }),
  'Doorway Chest Stretch': stretch(
    {
      hip: [0, 0.9, 0.04],
      yaw: 24,
      feet: [
        { ball: [0.12, 0.03, 0.36], yaw: 0 },
        { ball: [-0.08, 0.03, -0.12], yaw: 6, pitch: 22 },
      ],
      hands: [idle, { at: [-0.44, 1.6, 0], open: [0, 0, 1], fingers: [0, 1, 0], elbow: [-0.8, -1, -0.3] }],
    },
    [48, 8],
    { gear: [wall({ z: 0.08, at: -0.47, half: 0.05, height: 1.9 })] },
  ),
  stretch_forearm: stretch(
    {
      ...standing,
      hands: [
        { hang: [-0.14, -0.08, 0.49], open: [0, 0, -1], fingers: [-1, 0.35, 0], elbow: [1, -1, 0] },
        reaching({ open: [0, 0, 1], fingers: [0, 1, -0.25], elbow: [0.5, 1, 0] }),
      ],
    },
    [-62, 8],
  ),
  'Wrist Extensor Stretch': stretch(
    {
      ...standing,
      hands: [
        { hang: [-0.13, 0.13, 0.5], open: [0, 0, -1], fingers: [-1, -0.25, 0], elbow: [1, -1, 0] },
        reaching({ open: [0, 0, -1], fingers: [0, -1, -0.25], elbow: [-0.3, -1, 0] }),
      ],
    },
    [-62, 8],
  ),
  stretch_neck: stretch(
    {
      ...standing,
      tilt: 34,
      hands: [
        { at: [0.165, 1.64, 0], open: [-0.2, -1, 0], fingers: [-1, -0.3, 0], elbow: [1, 0.3, 0] },
        idleRight,
      ],
    },
    [-8, 6],
    neck,
  ),
  'Neck Rotation Stretch': stretch(
    {
      ...standing,
      look: 42,
      nod: 34,
      hands: [
        { at: [0.09, 1.62, 0.06], open: [0, -1, -0.2], fingers: [-0.8, 0, -1], elbow: [1, 0.2, 0.5] },
        idleRight,
      ],
    },
    [16, 6],
    neck,
  ),
};
