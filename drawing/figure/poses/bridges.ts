/*
 * Describes hip-raising, kickback and leg curl exercises as pairs of poses. Hands and supporting
 * feet are shared constants used in both poses, which keeps them planted while the hip height and
 * lean change. Variants are derived from a finished exercise with `like`, which is given just the
 * differences. The ball under the heels is computed from the posed legs and so travels with them.
 */
import { ball, barbell, cable } from '../gear';
import { benchAcross } from '../room';
import type { Body } from '../skeleton';
import { allFours, like, palmDown } from './stances';

const feet = { ball: [0.11, 0.03, 0.5], yaw: 0, knee: [0, 1, 0] };
const hands = palmDown(0.27, 0.08, [1, 0, 0], 0.04);

/**
 * The lean passes from -90 to -120 as the hip rises by 0.25, so the shoulders stay low and the
 * hips become the high point.
 */
const bridge = {
  start: { hip: [0, 0.105, 0], lean: -90, feet, hands },
  end: { hip: [0, 0.355, -0.05], lean: -120, bend: 4, nod: 28, feet, hands },
  view: [-70, 8],
  arrow: 'hips',
};

const lifted = { ball: [-0.1, 0.72, 0.74], pitch: -40, yaw: 0, knee: [0, 1, 0] };

const on_floor = { ball: [0.13, 0.03, 0.55], yaw: 4, knee: [0, 1, 0.3] };
const onBench = { at: [0.46, 0.45, -0.42], open: [0, -1, 0], fingers: [1, 0, 0.2], elbow: [0.6, 0.4, -1] };
const hip_thrust = {
  start: { hip: [0, 0.25, 0], lean: -58, nod: 16, feet: on_floor, hands: onBench },
  end: { hip: [0, 0.51, 0], lean: -92, nod: 30, feet: on_floor, hands: onBench },
  gear: [benchAcross({ z: -0.42, top: 0.385, half: 0.52 })],
  view: [-66, 9],
  arrow: 'hips',
};
/**
 * The bar has to rise with the hips. Its height is 0.4 over a hip at 0.25 and 0.645 over one at
 * 0.51, so a changed hip in `hip_thrust` needs new numbers here.
 */
const onBar = (y: number, z: number) => ({
  at: [0.3, y, z],
  bar: [1, 0, 0],
  palm: [0, -1, 0],
  elbow: [1, 0.1, 0],
});

const soles = { ball: [0.035, 0.065, 0.42], yaw: 0, roll: 82, knee: [1, 0.55, 0] };
const frog_pump = {
  start: { hip: [0, 0.105, 0], lean: -90, feet: soles, hands },
  end: { hip: [0, 0.27, -0.02], lean: -112, nod: 20, feet: soles, hands },
  view: [-40, 18],
  arrow: 'hips',
};

/**
 * The left leg keeps the all-fours support, and the right is given by joint angles so that
 * `kickback` can swing it.
 */
const kneeling = { ...allFours, feet: [allFours.feet, { thigh: 84, bend: 92 }] };
const kickback = {
  start: kneeling,
  end: { ...kneeling, feet: [allFours.feet, { thigh: -10, bend: 78 }] },
  view: [-72, 10],
  worked: -1,
  arrow: 'foot',
};

const braced = { at: [0.14, 1.12, 0.56], bar: [1, 0, 0], palm: [0, 0, 1], elbow: [0.5, -1, 0] };
/**
 * The hip is the same in both poses; the right thigh swings from 22 to -24. `ankle: 1` ties the
 * strap to that same leg, the second in the pair.
 */
const cable_kickback = {
  start: {
    hip: [0.02, 0.92, -0.02],
    lean: 18,
    feet: [
      { ball: [0.08, 0.03, 0.09], yaw: 4 },
      { thigh: 22, bend: 10 },
    ],
    hands: braced,
  },
  end: {
    hip: [0.02, 0.92, -0.02],
    lean: 24,
    nod: -10,
    feet: [
      { ball: [0.08, 0.03, 0.09], yaw: 4 },
      { thigh: -24, bend: 8 },
    ],
    hands: braced,
  },
  gear: [
    cable({ from: [0, 0.16, 0.62], post: [0, 0.7], handle: 'strap', ankle: 1, height: 1.5, framed: true }),
  ],
  view: [-80, 8],
  worked: -1,
  arrow: 'foot',
};

/**
 * `z` is roughly the heel position, and the ball of the foot is 0.1 beyond it: `onBall(0.4)` puts
 * it at 0.5.
 */
const onBall = (z: number) => ({ ball: [0.08, 0.79, z + 0.1], pitch: -58, yaw: 0, knee: [0, 1, 0.2] });
/**
 * Takes its z from the left ankle, so the ball rolls in as the feet do. Centre height and radius
 * are both 0.3, which rests it on the floor.
 */
const below_heels = ({ legs }: Body) => [ball([0, 0.3, legs[0].ankle.o[2] - 0.02], 0.3)];
const ball_curl = {
  start: {
    hip: [0, 0.33, 0],
    lean: -120,
    nod: 26,
    feet: onBall(0.79),
    hands: palmDown(0.36, -0.1, [1, 0, 0], 0.04),
  },
  end: {
    hip: [0, 0.46, -0.04],
    lean: -136,
    nod: 40,
    feet: onBall(0.4),
    hands: palmDown(0.36, -0.1, [1, 0, 0], 0.04),
  },
  gear: [below_heels],
  view: [-72, 8],
  arrow: 'foot',
};

/**
 * The barbell variant spreads `hip_thrust.gear` into its own list to keep the bench beside the
 * bar.
 */
export const bridges = {
  bridge,
  kickback,
  'Single Leg Glute Bridge': like(bridge, { both: { feet: [feet, lifted] }, worked: 1, view: [-36, 12] }),
  'Hip Thrust': hip_thrust,
  'Barbell Hip Thrust': like(hip_thrust, {
    start: { hands: onBar(0.4, 0.08) },
    end: { hands: onBar(0.645, 0.02) },
    gear: [...hip_thrust.gear, barbell({ half: 0.68 })],
    view: [-54, 10],
  }),
  'Frog Pump': frog_pump,
  'One-Legged Cable Kickback': cable_kickback,
  'Stability Ball Leg Curl': ball_curl,
};
