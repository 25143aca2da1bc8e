/*
 * Builds push-ups by asking the leaning helper for a low and a high body position and pairing them
 * as start and end. One factory holds the defaults for arm length, view and arrow; small fragments
 * add hand placement, support height and props for the floor, bench, bar or wall. Variants that
 * don't follow the plain up-and-down pattern are written out separately, some of them reusing a
 * pose from the basic push-up.
 */
import { straight } from '../arrow';
import type { Figure, Gear } from '../figure';
import { ball } from '../gear';
import { benchAcross, rack, rings, wall } from '../room';
import type { Point } from '../vectors';
import { leaning } from './leaning';
import { palmDown } from './stances';

/**
 * Default arm values for the bottom and top positions; their difference of 0.34 is how far a
 * standard repetition travels.
 */
const LOW = 0.19;
const HIGH = 0.53;

/**
 * Takes the options of leaning, all optional, for both positions at once, with low and high for
 * what applies to one of them.
 */
interface PushUp extends Partial<Parameters<typeof leaning>[0]> {
  low?: Partial<Parameters<typeof leaning>[0]>;
  high?: Partial<Parameters<typeof leaning>[0]>;
  view?: Point;
  listView?: Point;
  gear?: Gear;
}

/**
 * Later spreads win: first the default arm, then the shared options, then those for the one
 * position. So high with arm 0.48 beats HIGH, whereas an arm given at the top level would flatten
 * both positions to the same value. The default for listView reads view, which must therefore come
 * before it in the parameter list.
 */
const pushUp = ({ low, high, view = [-58, 4], listView = view, gear = [], ...pose }: PushUp): Figure => ({
  start: leaning({ arm: LOW, ...pose, ...low }),
  end: leaning({ arm: HIGH, ...pose, ...high }),
  gear,
  view,
  listed: 'start',
  listView,
  arrow: 'head',
});

/**
 * The hands keep the same spot in both positions and just the elbow directions change, so the
 * palms look planted while the arms bend.
 */
const onFloor = (x: number, low = [0.8, 0.5, -1], high = [0.5, 0.2, -1]) => ({
  low: { hands: palmDown(x, 0.33, low) },
  high: { hands: palmDown(x, 0.33, high) },
});
const together = {
  at: [0.075, 0.035, 0.33],
  open: [0, -1, 0],
  fingers: [-0.35, 0, 1],
  elbow: [0.6, 0.3, -1],
};

const push_up = pushUp(onFloor(0.28));
/**
 * The height of 0.475 appears both as the support for the body and as the level of the palms; the
 * two must agree. The result can be spread and partly overridden, as the close version does with
 * its view.
 */
const onBench = (x: number) => ({
  height: 0.475,
  pitch: 52,
  low: { hands: palmDown(x, 0.33, [0.8, 0.2, -1], 0.475) },
  high: { hands: palmDown(x, 0.33, [0.5, 0, -1], 0.475) },
  gear: [benchAcross({ z: 0.4 })],
  view: [-62, 7],
});

/**
 * The caller passes the same y here as it gives for height. The bar direction defaults to straight
 * across; the rings turn it mostly forward.
 */
const grip = (y: number, bar = [1, 0, 0]) => ({
  at: [0.28, y, 0.33],
  bar,
  palm: [0, -1, 0],
  elbow: [0.8, 0.2, -1],
});

const onWall = (elbow: Point) => ({ at: [0.26, 1.22, 0.33], open: [0, 0, 1], fingers: [0, 1, 0], elbow });

const flat = palmDown(0.2, 0.33, [0.5, 0.2, -1]);

/**
 * Spreads here are shallow. The wide version replaces high completely, so it has to repeat the
 * hands in order to add an arm of 0.48. The decline version sets listed after the spread because
 * the factory has already put 'start' there. Hand release begins at the top and sinks to arm 0.14,
 * below the usual 0.19, with the hands lifted to 0.11. The stability ball has its centre at 0.3
 * and radius 0.3, so it rests on the floor.
 */
export const push_ups = {
  push_up,
  'Push-Up': push_up,
  'Wide Push-Up': pushUp({
    ...onFloor(0.42, [1, 0.5, -0.2], [0.8, 0.2, -0.6]),
    view: [-28, 9],
    high: { arm: 0.48, hands: palmDown(0.42, 0.33, [0.8, 0.2, -0.6]) },
  }),
  'Close Push-Up': pushUp({ low: { hands: together }, high: { hands: together }, view: [-28, 9] }),
  'Incline Push-Up': pushUp(onBench(0.28)),
  'Close Incline Push-Up': pushUp({ ...onBench(0.1), view: [-35, 9] }),
  'Incline Push-Up on a Bar': pushUp({
    height: 0.95,
    pitch: 28,
    low: { hands: grip(0.95) },
    high: { hands: grip(0.95), arm: 0.56 },
    gear: [rack({ y: 0.95, z: 0.33 })],
    view: [-66, 7],
  }),
  'Wall Push-Up': pushUp({
    height: 1.22,
    below: 0,
    pitch: 22,
    low: { hands: onWall([0.8, -0.7, -0.4]), arm: 0.24 },
    high: { hands: onWall([0.5, -1, -0.2]), arm: 0.56 },
    gear: [wall({ z: 0.38, half: 0.45, height: 1.9 })],
    view: [-66, 7],
  }),
  'Decline Push-Up': {
    ...pushUp({
      ...onFloor(0.28),
      support: 0.44,
      pitch: 92,
      gear: [benchAcross({ z: -0.93 })],
      view: [-36, 3],
    }),
    listed: 'end',
  },
  'Decline Close Push-Up': pushUp({
    low: { hands: together },
    high: { hands: together },
    support: 0.44,
    pitch: 92,
    gear: [benchAcross({ z: -0.93 })],
    view: [-36, 9],
  }),
  'Kneeling Push-Up': pushUp({ ...onFloor(0.28), knees: true }),
  'Kneeling Incline Push-Up': pushUp({ ...onBench(0.28), knees: true }),
  'Hand-Release Push-Up': {
    start: push_up.end,
    end: leaning({
      arm: 0.14,
      hands: { at: [0.31, 0.11, 0.3], open: [0, -1, 0], fingers: [0, 0, 1], elbow: [0.5, 1, -1] },
    }),
    view: [-58, 4],
    arrow: straight([0, 0.76, 0.74], [0, 0.36, 0.74]),
  },
  'Clap Push-Up': {
    start: push_up.start,
    end: {
      ...leaning({ arm: 0.62 }),
      hands: { at: [0.035, 0.28, 0.42], open: [-1, 0, 0], fingers: [-0.3, -0.3, 1], elbow: [1, 0, -0.2] },
    },
    view: [-46, 4],
    arrow: 'head',
  },
  'Push-Up on a Stability Ball': pushUp({
    height: 0.56,
    pitch: 50,
    low: {
      hands: { at: [0.2, 0.56, 0.33], open: [-0.5, -1, 0], fingers: [0.2, -0.3, 1], elbow: [1, 0.1, -0.8] },
    },
    high: {
      hands: { at: [0.2, 0.56, 0.33], open: [-0.5, -1, 0], fingers: [0.2, -0.3, 1], elbow: [0.6, 0, -1] },
    },
    gear: [ball([0, 0.3, 0.37], 0.3)],
    view: [-62, 7],
  }),
  'Ring Push-Up': pushUp({
    height: 0.3,
    pitch: 66,
    low: { hands: grip(0.3, [0.3, 0, 1]) },
    high: { hands: grip(0.3, [0.3, 0, 1]), arm: 0.57 },
    gear: [rings({ anchor: [0.28, 2.2, 0.33] })],
    view: [-56, 6],
  }),
  scapular_push_up: {
    start: leaning({ arm: 0.49, hands: { ...flat, forward: -0.03 } }),
    end: leaning({ arm: 0.57, hands: { ...flat, forward: 0.035 }, bend: 5 }),
    view: [-66, 5],
    arrow: straight([0, 0.72, 0.2], [0, 0.9, 0.2]),
  },
};
