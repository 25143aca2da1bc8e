/*
 * Describes planks, crawls and the barbell rollout, some as one held pose and others as a start
 * and an end. The straight-arm poses come from the leaning helper, while the forearm, side and
 * crawling ones are written out by hand. Moving versions spread a common pose and replace just the
 * limbs that travel, so the rest of the body keeps still.
 */
import { straight } from '../arrow';
import type { Pose } from '../figure';
import { barbell, bench } from '../gear';
import { bothSides } from '../skeleton';
import { leaning } from './leaning';
import { allFours, like, palmDown } from './stances';

const plank = {
  end: {
    hip: [0, 0.29, -0.03],
    lean: 81,
    nod: -22,
    feet: { ball: [0.08, 0.03, -0.9], pitch: 78, yaw: 0 },
    hands: { ...palmDown(0.15, 0.62, [0, -1, -0.35]), fingers: [-0.12, 0, 1] },
  },
  view: [-66, 3],
};

const onPalms = palmDown(0.2, 0.33, [0.5, 0.2, -1]);
const high = leaning({ arm: 0.53, hands: onPalms });
/**
 * Same arm length as high but with the feet further apart, as a wider base for lifting one hand.
 */
const steady = leaning({ arm: 0.53, apart: 0.22, hands: onPalms });
/**
 * Given to the right hand, so the positive x takes it across the chest to the left shoulder.
 */
const toShoulder = {
  chest: [0.13, 0.2, 0.11],
  open: [0, 0.2, 1],
  fingers: [1, 0.4, 0.4],
  elbow: [-0.4, -1, 0.4],
};
const shoulder_tap = {
  start: steady,
  end: { ...steady, hands: [onPalms, toShoulder] },
  view: [-40, 6],
  arrow: straight([-0.3, 0.1, 0.3], [-0.26, 0.4, 0.42]),
};

/**
 * Splits the shared feet value into one per side and keeps the left. Where the climber uses it for
 * the right foot, it must set x to -0.08 itself; the z is carried over, falling back to 0 if no
 * ball position exists.
 */
const [high_foot] = bothSides(high.feet ?? {});
const mountain_climber = {
  start: {
    ...high,
    feet: [
      { thigh: 116, bend: 124, point: 20 },
      { ...high_foot, ball: [-0.08, 0.03, high_foot.ball?.[2] ?? 0] },
    ],
  },
  end: { ...high, feet: [high_foot, { thigh: 116, bend: 124, point: 20 }] },
  view: [-68, 6],
  arrow: 'foot',
};

// On the left forearm, the body in one line.
const onForearm = { hang: [0, 0.285, 0.24], open: [0, -1, 0], fingers: [0, 0, 1], elbow: [0, -1, -0.8] };
const toCeiling = { hang: [0, -0.54, 0], open: [0, 0, 1], fingers: [0, 1, 0], elbow: [0, 0, -1] };
const onSide = {
  chest: [-0.2, -0.12, 0.02],
  open: [0, -1, 0],
  fingers: [-1, -0.2, 0.4],
  elbow: [0.2, 1, -0.4],
};
const side_plank = {
  end: {
    hip: [0, 0.385, 0],
    roll: 73,
    feet: [{ thigh: 0 }, { thigh: 0, out: -5 }],
    hands: [onForearm, toCeiling],
  },
  view: [-14, 8],
};
/**
 * The hips are higher than in side_plank, 0.465 against 0.385, to suit a bench with its top at
 * 0.41.
 */
const copenhagen = {
  end: {
    hip: [0, 0.465, 0],
    roll: 84,
    feet: [{ thigh: 10, out: 3 }, { thigh: 0 }],
    hands: [onForearm, onSide],
  },
  gear: [bench({ x: -0.84, back: -0.34, front: 0.34, top: 0.41, half: 0.13 })],
  view: [-10, 2],
  worked: -1,
};

const crawl_start: Pose = {
  ...allFours,
  hip: [0, 0.56, -0.02],
  lean: 92,
  feet: [
    { ball: [0.1, 0.03, -0.22], pitch: 50, yaw: 0 },
    { ball: [-0.1, 0.03, -0.5], pitch: 62, yaw: 0 },
  ],
  hands: [palmDown(0.17, 0.3, [0.4, 0, -1]), palmDown(-0.17, 0.54, [-0.4, 0, -1])],
};
/**
 * Left and right trade their z positions. At the start the right hand and left foot are ahead; at
 * the end it is the left hand and right foot, so opposite limbs advance together. The pitch goes
 * with the position: 50 for the nearer foot, 62 for the farther one.
 */
const crawl_end: Pose = {
  ...crawl_start,
  feet: [
    { ball: [0.1, 0.03, -0.5], pitch: 62, yaw: 0 },
    { ball: [-0.1, 0.03, -0.22], pitch: 50, yaw: 0 },
  ],
  hands: [palmDown(0.17, 0.54, [0.4, 0, -1]), palmDown(-0.17, 0.3, [-0.4, 0, -1])],
};
const crawl = { start: crawl_start, end: crawl_end };

const kneeling = { ball: [0.1, 0.085, -0.56], pitch: 165, yaw: 0, knee: [0, -1, 0.6] };
/**
 * The grip height of 0.15 equals the plate size given to the barbell in rollout, so change both
 * together. Between the poses the bar rolls 0.72 forward, from z 0.4 to 1.12, while the knees stay
 * down.
 */
const rollingBar = (z: number) => ({
  at: [0.24, 0.15, z],
  bar: [1, 0, 0],
  palm: [0, -1, 0],
  elbow: [0.5, 0.2, -1],
});
const rollout = {
  start: { hip: [0, 0.47, -0.1], lean: 62, bend: 14, nod: -10, feet: kneeling, hands: rollingBar(0.4) },
  end: { hip: [0, 0.33, 0.25], lean: 80, bend: 6, nod: -18, feet: kneeling, hands: rollingBar(1.12) },
  gear: [barbell({ half: 0.6, plate: 0.15 })],
  view: [-58, 10],
  arrow: straight([0, 0.6, 0.9], [0, 0.6, 1.3]),
};

export const planks = {
  plank,
  side_plank,
  mountain_climber,
  crawl: { ...crawl, view: [-58, 10], arrow: straight([0, 0.86, 0.3], [0, 0.86, 0.7]) },
  rollout,
  'Forearm Plank': plank,
  Plank: like(plank, { end: high }),
  'Plank Shoulder Tap': shoulder_tap,
  'Copenhagen Plank': copenhagen,
};
