/*
 * Gives the figures for loosening shoulders, wrists, hips, knees, ankles and neck, and for holding
 * the head against a hand. Full circles are built by `turning` from one still pose; a path from
 * `round` replaces that pose in the film, but not in the pictures. A path comes back to where it
 * began and builds a fresh pose for each t out of shared constants, which must stay unchanged.
 * Other movements have a start and an end, holds an end alone.
 */
import { roundAbout, straight } from '../arrow';
import type { Figure, Pose } from '../figure';
import { rod } from '../gear';
import { wall } from '../room';
import type { Body } from '../skeleton';
import type { Point } from '../vectors';
import { mix } from '../vectors';
import { onHips, onSide, stand, underHead } from './stances';

const bar = [1, 0, 0];
const up = [0, 1, 0];
const ahead = [0, 0, 1];
const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };
/**
 * The second number of `hang` counts downwards: 0.53 is an arm hanging down, -0.02 one held level
 * and -0.51 one overhead.
 */
const hanging = { hang: [0.09, 0.53, 0.03], open: [-1, 0, 0], elbow: [0.3, 0, -1] };
const sideways = { hang: [0.54, -0.02, 0.04], open: [0, -1, 0], elbow: [0, -0.3, -1] };

/**
 * No start is set, so an arrow can't be found by comparing poses and is given as its own line;
 * `listArrow` keeps it in the list's picture too. `more` comes last and can replace the other
 * fields.
 */
const turning = (pose: Pose, arrow: Figure['arrow'], view: Point, more: Partial<Figure> = {}): Figure => ({
  end: pose,
  view,
  arrow,
  listArrow: true,
  around: true,
  ...more,
});

/** Goes round once while t runs from 0 to 1: `around` makes the pose from the two sides of the circle. */
const round = (around: (a: number, b: number) => Pose) => (t: number) =>
  around(Math.sin(2 * Math.PI * t), Math.cos(2 * Math.PI * t));

/**
 * The sine moves the hand along z and the cosine up and down: it is highest at t = 0 (-0.15),
 * foremost at 0.25 (z 0.17) and lowest at 0.5 (0.11). On the way it is 0.51 to the side instead of
 * 0.54, so that the circle doesn't overstretch the arm.
 */
const arm_circles = turning(
  { ...standing, hands: sideways },
  roundAbout([-0.84, 1.35, 0.04], bar, [-0.84, 1.53, 0.04], 310),
  [-38, 8],
  {
    above: 0.62,
    path: round((up_down: number, to_fro: number) => ({
      ...standing,
      hands: { ...sideways, hang: [0.51, -0.02 - 0.13 * to_fro, 0.04 + 0.13 * up_down] },
    })),
  },
);

const onShoulders = {
  chest: [0.185, 0.275, 0.09],
  open: [0, -1, -0.4],
  fingers: [-0.2, -0.1, -1],
  elbow: [1, -0.1, 0.75],
};
/**
 * The lifted foot's place serves the still picture; the path swaps it for joint angles. There the
 * thigh goes from 86 degrees to 26 and back, and `out` stays between 0 and 48, so it never turns
 * negative.
 */
const lifted_knee = {
  hip: [0, 0.93, 0],
  feet: [
    { ball: [0.1, 0.03, 0.11], yaw: 6 },
    { ball: [-0.28, 0.52, 0.36], pitch: 24, yaw: 20, knee: [-0.6, 0.4, 1], free: true },
  ],
  hands: onHips,
};
const pointing_foot = {
  hip: [0, 0.93, 0],
  feet: [
    { ball: [0.1, 0.03, 0.11], yaw: 6 },
    { ball: [-0.1, 0.3, 0.6], pitch: 10, yaw: 0, knee: [0, 0.5, 1], free: true },
  ],
  hands: onHips,
};
/**
 * In the wrist circles `bar` [y, x, 0] and `palm` [x, -y, 0] stay at right angles, as yx - xy is
 * 0. At t = 0 they are [1, 0, 0] and [0, -1, 0], the same as here.
 */
const before_chest = { hang: [0.02, 0.12, 0.42], bar, palm: [0, -1, 0], elbow: [0.6, -1, 0] };

const neck = { ...standing, hands: hanging };

/**
 * In the knee circles the feet stay put and the hip's small circle drives the knees round. There
 * `at` is unset after the spread, so that the hands are placed by the knees and go with them.
 */
const bent_knees = {
  hip: [0, 0.72, -0.2],
  lean: 44,
  nod: -18,
  feet: { ball: [0.07, 0.03, 0.11], yaw: 4 },
  hands: { at: [0.09, 0.57, 0.24], open: [0, -0.4, -1], fingers: [-0.1, -1, 0.4], elbow: [1, 0.2, -0.2] },
};

const on_side = {
  ...onSide,
  hands: [
    underHead,
    { chest: [-0.02, 0.02, 0.28], open: [1, 0, 0], fingers: [0.6, 0, 1], elbow: [-1, 0, 0.3] },
  ],
  feet: [
    { ball: [-0.72, 0.05, 0.12], yaw: 90, free: true, knee: [0, 0, 1] },
    { ball: [-0.86, 0.5, 0.04], yaw: 90, free: true, knee: [0, 0, 1] },
  ],
};

const at_wall = { hip: [0, 0.9, -0.02], feet: stand(0.14, { z: 0.26 }) };
const on_wall = { open: ahead, fingers: up };
const wall_slide = {
  start: { ...at_wall, hands: { at: [0.42, 1.42, -0.06], ...on_wall, elbow: [0.3, -1, 0] } },
  end: { ...at_wall, hands: { at: [0.3, 1.8, -0.06], ...on_wall, elbow: [1, -0.3, 0] } },
  gear: [wall({ z: -0.17, half: 0.62, height: 2.1 })],
  view: [-22, 7],
  above: 0.62,
  arrow: 'hand',
};

const pass_through = {
  start: { ...standing, hands: { hang: [0.26, 0.52, 0.16], bar, palm: [0, 0, -1], elbow: [1, 0, -0.2] } },
  end: { ...standing, hands: { hang: [0.3, -0.51, -0.12], bar, palm: ahead, elbow: [1, 0, 0.2] } },
  gear: [
    ({ arms: [left, right] }: Body) => {
      // -0.12 and 1.12 lie beyond the grips, so grips 0.6 apart give a stick 0.744 long that juts
      // out by 0.072 at either end.
      const at = (t: number) => mix(left.grip, right.grip, t);
      return [rod(at(-0.12), at(1.12), 0.014, 'dark')];
    },
  ],
  view: [-56, 8],
  arrow: roundAbout([-0.3, 1.33, 0], bar, [-0.3, 0.92, 0.66], -225),
  listArrow: true,
};

const arm_swing = {
  start: {
    ...standing,
    hands: [
      { chest: [-0.2, 0.19, 0.2], open: [0, 0, -1], elbow: [0.6, -0.2, 1] },
      { chest: [0.2, 0.1, 0.23], open: [0, 0, -1], elbow: [-0.6, -0.3, 1] },
    ],
  },
  end: { ...standing, hands: { ...sideways, hang: [0.52, -0.02, -0.14], open: ahead } },
  view: [0, 14],
  above: 0.62,
  arrow: roundAbout([0, 1, 0], up, [0.1, 1, 0.62], 75),
  listArrow: true,
};

const onTemple = { at: [-0.112, 1.5, 0.02], open: [1, 0, 0], fingers: [0.12, 1, 0], elbow: [-1, 0.1, 0.2] };
const onForehead = {
  at: [0.08, 1.54, 0.115],
  open: [0, 0, -1],
  fingers: [-0.9, 0.7, 0],
  elbow: [0.7, -0.5, 0.6],
};

export const arm_mobility = {
  circles: arm_circles,
  wall_slide,
  pass_through,
  arm_swing,
  'Arm Circles': arm_circles,
  'Shoulder Circles': turning(
    { ...standing, hands: { ...hanging, hang: [0.09, 0.5, 0.03], shrug: 0.03 } },
    roundAbout([-0.27, 1.34, 0], bar, [-0.27, 1.5, 0], 310),
    [-58, 8],
    {
      above: 0.62,
      path: round((to_fro: number, up_down: number) => {
        // `shrug` runs from 0.05 at the top to -0.02 at the bottom. The hand gets the same shift,
        // from 0.47 down to 0.54, and the same `forward`, so the arm goes along with the shoulder
        // instead of bending.
        const [shrug, forward] = [0.015 + 0.035 * up_down, 0.035 * to_fro];
        return {
          ...standing,
          hands: { ...hanging, hang: [0.09, 0.52 - shrug, 0.03 + forward], shrug, forward },
        };
      }),
    },
  ),
  'Elbow Circles': turning(
    { ...standing, hands: onShoulders },
    roundAbout([-0.39, 1.34, 0.18], bar, [-0.39, 1.54, 0.18], 310),
    [-34, 8],
    {
      above: 0.62,
      path: round((to_fro: number, up_down: number) => ({
        ...standing,
        hands: { ...onShoulders, elbow: [1, 0.7 * up_down, 0.4 + 0.7 * to_fro] },
      })),
    },
  ),
  'Wrist Circles': turning(
    { ...standing, hands: before_chest },
    roundAbout([0.21, 1.22, 0.4], ahead, [0.21, 1.36, 0.4], 310),
    [-52, 10],
    {
      above: 0.62,
      path: round((x: number, y: number) => ({
        ...standing,
        hands: { ...before_chest, bar: [y, x, 0], palm: [x, -y, 0], flex: 34 },
      })),
    },
  ),
  'Ankle Circles': turning(
    pointing_foot,
    roundAbout([-0.1, 0.3, 0.66], ahead, [-0.1, 0.5, 0.66], 310),
    [-48, 8],
    {
      path: round((x: number, y: number) => {
        // The ball shifts along with the tilt, so that the ankle stays about where it is: at t = 0
        // it has y 0.35 and pitch -14, at 0.25 x -0.15 and yaw 24. Spread last, these override the
        // still foot's values but keep its knee.
        const foot = { ball: [-0.1 - 0.05 * x, 0.3 + 0.05 * y, 0.6], pitch: 10 - 24 * y, yaw: 24 * x };
        return { ...pointing_foot, feet: [pointing_foot.feet[0]!, { ...pointing_foot.feet[1]!, ...foot }] };
      }),
    },
  ),
  'Standing Hip Circles': turning(
    lifted_knee,
    roundAbout([-0.25, 0.86, 0.3], up, [-0.12, 0.86, 0.56], -150),
    [-70, 12],
    {
      path: round((out: number, high: number) => ({
        ...lifted_knee,
        feet: [lifted_knee.feet[0]!, { thigh: 56 + 30 * high, bend: 90, out: 24 + 24 * out, point: 10 }],
      })),
    },
  ),
  'Knee Circles': turning(bent_knees, roundAbout([0, 0.5, 0.2], up, [0.2, 0.5, 0.3], 310), [-40, 20], {
    path: round((x: number, z: number) => ({
      ...bent_knees,
      hip: [0.05 * x, 0.72, -0.2 + 0.04 * z],
      hands: { ...bent_knees.hands, at: undefined, knee: [0, 0.06, 0.03] },
    })),
  }),
  'Side-Lying Hip Circles': turning(
    on_side,
    roundAbout([-0.95, 0.5, 0.04], bar, [-0.95, 0.64, 0.04], 310),
    [-24, 10],
  ),
  'Neck Half Circles': {
    start: { ...neck, tilt: 32, nod: 8 },
    end: { ...neck, tilt: -32, nod: 8 },
    view: [0, 6],
    above: 1.05,
    listArrow: true,
    arrow: roundAbout([0, 1.5, 0.12], ahead, [0.2, 1.46, 0.12], -150),
  },
  neck_hold: {
    end: { ...standing, hands: [hanging, onTemple] },
    view: [-12, 6],
    above: 1.05,
    arrow: straight([-0.36, 1.66, 0.04], [-0.2, 1.66, 0.04]),
  },
  'Neck Hold, Front and Back': {
    end: { ...standing, hands: [onForehead, { ...hanging }] },
    view: [-70, 6],
    above: 1.05,
    arrow: straight([0, 1.66, 0.42], [0, 1.66, 0.24]),
  },
};
