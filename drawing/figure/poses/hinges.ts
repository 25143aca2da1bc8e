/*
 * Describes movements that fold at the hips, each as an upright and a bent pose with gear, view
 * and an arrow at the head. `hinge` is the base for most entries, which change it through `like`,
 * with `both` for what holds in the two poses. The pull-through and the single-leg lift are
 * written out, as their feet and hands differ throughout.
 */
import { bandUnderFeet, barbell, cable, dumbbells } from '../gear';
import { hangingAcross, like, onHips, onShoulders, rightOf, stand } from './stances';

const feet = stand(0.11);

/**
 * The hip moves back 0.24 but sinks just 0.08, which keeps the knees nearly straight; the negative
 * `nod` lifts the head against the lean of 74.
 */
const hinge = {
  start: { hip: [0, 0.93, 0], feet, hands: hangingAcross },
  end: {
    hip: [0, 0.85, -0.24],
    lean: 74,
    bend: -4,
    nod: -28,
    feet,
    hands: { ...hangingAcross, hang: [0.04, 0.6, -0.04] },
  },
  gear: [barbell()],
  view: [-72, 8],
  arrow: 'head',
};

const apart = stand(0.2, { yaw: 14 });
const holdingRope = { bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [0.4, 0, -1] };
/**
 * Runs from bent to upright, the other way than `hinge`. Its end is plain standing, so `listed`
 * picks the start for the list picture.
 */
const pull_through = {
  start: {
    hip: [0, 0.83, -0.24],
    lean: 66,
    nod: -26,
    feet: apart,
    hands: { ...holdingRope, at: [0.035, 0.55, -0.16] },
  },
  end: { hip: [0, 0.92, 0.02], feet: apart, hands: { ...holdingRope, at: [0.035, 0.82, 0.17] } },
  gear: [cable({ from: [0, 0.26, -0.85], post: [0, -0.95], handle: 'rope', height: 1.3 })],
  view: [-52, 10],
  listed: 'start',
  arrow: 'head',
};

/**
 * The right foot stands at one place. The left leg is given by joints against the pelvis, so a
 * thigh of -8 swings it far back once the pelvis leans 80.
 */
const single_leg = {
  start: {
    hip: [0.02, 0.93, 0],
    feet: [
      { thigh: -4, bend: 10 },
      { ball: [-0.06, 0.03, 0.1], yaw: 4 },
    ],
    hands: [{ ...hangingAcross, hang: [0, 0.61, 0.06] }, rightOf(onHips)],
  },
  end: {
    hip: [0.02, 0.88, -0.1],
    lean: 80,
    nod: -24,
    feet: [
      { thigh: -8, bend: 8, point: 12 },
      { ball: [-0.06, 0.03, 0.1], yaw: 4 },
    ],
    hands: [{ ...hangingAcross, hang: [0, 0.61, 0] }, rightOf(onHips)],
  },
  gear: [dumbbells({ hand: 'left', radius: 0.06 })],
  view: [-66, 8],
  worked: -1,
  arrow: 'head',
};

/**
 * Placed from the chest, so the fists stay by the neck as the trunk bends.
 */
const onNeck = { chest: [0.19, 0.27, 0.07], bar: [0, 0, 1], palm: [-1, 0, 0], elbow: [0.5, -1, 0.3] };

/**
 * An empty `gear` list is needed in the drill, or the barbell of `hinge` would remain.
 */
export const hinges = {
  hinge,
  'Stiff-Legged Dumbbell Deadlift': like(hinge, {
    both: { hands: { ...hangingAcross, hang: [0.02, 0.61, 0.02] } },
    end: { hip: [0, 0.915, -0.17], lean: 92, nod: -14 },
    gear: [dumbbells()],
    view: [-82, 7],
  }),
  'Dumbbell Romanian Deadlift': like(hinge, { gear: [dumbbells()], view: [-60, 9] }),
  'Pull Through': pull_through,
  'Single-Leg Dumbbell Deadlift': single_leg,
  'Barbell Good Morning': like(hinge, { both: { hands: onShoulders }, end: { lean: 66 }, view: [-52, 9] }),
  'Band Good Morning': like(hinge, {
    both: { hands: onNeck },
    end: { lean: 66 },
    gear: bandUnderFeet,
    view: [-60, 9],
  }),
  'Hip Hinge Drill': like(hinge, { both: { hands: onHips }, end: { lean: 56 }, gear: [], view: [-78, 7] }),
};
