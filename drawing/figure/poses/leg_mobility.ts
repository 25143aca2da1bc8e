/*
 * Poses for warm-up and mobility drills of hips, legs and ankles, as plain data with a view and
 * mostly an arrow. What should stay in place, such as a standing foot, planted hands or a wall
 * hold, is one constant used in both poses, so it can't drift between them. Some drills borrow
 * from another, as the quad pull does with the start of the knee hug, and therefore have to come
 * after it. A drill without a start is one held pose.
 */
import { roundAbout, straight } from '../arrow';
import { wall } from '../room';
import type { Point } from '../vectors';
import { leaning } from './leaning';
import { onHips, palmDown, rightOf } from './stances';

const up = [0, 1, 0];
const on_left = { ball: [0.07, 0.03, 0.1], yaw: 4 };
const idle = { hang: [0.12, 0.52, -0.04], open: [-1, 0, 0], elbow: [0.3, 0, -1] };

const atSide = { at: [0.55, 1.22, 0.1], open: [1, 0, 0], fingers: [0, 0.6, 1], elbow: [0.3, -1, -0.3] };
/**
 * The wall at x = 0.6 is 0.05 beyond the supporting hand, so the two must move together. The arrow
 * turns about the hip of the right leg; its negative angle carries it from below the hip forwards
 * and up.
 */
const front_swing = {
  start: {
    hip: [0.03, 0.93, 0],
    feet: [on_left, { thigh: -24, bend: 10 }],
    hands: [atSide, rightOf(onHips)],
  },
  end: { hip: [0.03, 0.93, 0], feet: [on_left, { thigh: 74, bend: 4 }], hands: [atSide, rightOf(onHips)] },
  gear: [wall({ x: 0.6, at: 0, half: 0.5, height: 1.8 })],
  view: [-66, 8],
  worked: -1,
  arrow: roundAbout([-0.14, 0.93, 0], [1, 0, 0], [-0.14, -0.04, 0.06], -62),
  listArrow: true,
};
const onWall = { at: [0.2, 1.3, 0.48], open: [0, 0, 1], fingers: up, elbow: [0.5, -1, 0] };
/**
 * The same idea as the front swing, but the wall stands ahead at z = 0.53 and the arrow turns
 * about the z axis, out to the right.
 */
const side_swing = {
  start: { hip: [0.03, 0.93, 0], lean: 4, feet: [on_left, { thigh: 10, out: -24 }], hands: onWall },
  end: { hip: [0.03, 0.93, 0], lean: 4, feet: [on_left, { thigh: 6, out: 44 }], hands: onWall },
  gear: [wall({ z: 0.53, half: 0.5, height: 1.8 })],
  view: [158, 8],
  worked: -1,
  arrow: roundAbout([-0.06, 0.93, 0], [0, 0, 1], [-0.2, -0.04, 0], -40),
  listArrow: true,
};
const toFoot = {
  hang: [-0.2, 0.14, 0.52],
  open: [0, -1, 0],
  fingers: [-0.2, -0.2, 1],
  elbow: [0.6, -0.6, 0],
};
const high_kick = {
  start: { hip: [0.03, 0.93, 0], feet: [on_left, { thigh: -20, bend: 20 }], hands: [idle, rightOf(idle)] },
  end: {
    hip: [0.03, 0.92, 0],
    lean: 10,
    bend: 8,
    feet: [on_left, { thigh: 98, bend: 4 }],
    hands: [toFoot, { hang: [0.3, 0.4, -0.16], open: [1, 0, 0], elbow: [-0.3, 0, -1] }],
  },
  view: [-62, 8],
  arrow: 'foot',
};

/**
 * The sign of x tells the hand: fingers point to the middle and the elbow outwards. For x = 0.05
 * that is fingers -1 and elbow 1, for -0.05 the reverse. x must not be 0, or both lose their
 * sideways direction.
 */
const onShin = (x: number, across = false) => ({
  knee: [x, -0.03, 0.06],
  across,
  open: [0, 0, -1],
  fingers: [-Math.sign(x), -0.3, 0],
  elbow: [x * 20, -0.6, 0],
});
/**
 * The right knee comes up, so the left hand needs across to reach over to it, while the right hand
 * is already on its own side.
 */
const knee_hug = {
  start: { hip: [0.03, 0.93, 0], feet: [on_left, { thigh: 0 }], hands: [idle, rightOf(idle)] },
  end: {
    hip: [0.03, 0.93, 0],
    feet: [on_left, { thigh: 116, bend: 122, point: 10 }],
    hands: [onShin(0.05, true), onShin(-0.05)],
  },
  view: [-50, 8],
  arrow: 'foot',
};
const quad_pull = {
  start: knee_hug.start,
  end: {
    hip: [0.03, 0.93, 0],
    feet: [on_left, { thigh: -10, bend: 138, point: 30 }],
    hands: [
      { hang: [0.02, -0.53, 0.06], open: [-1, 0, 0], fingers: up, elbow: [0.5, 0, -0.6] },
      { ankle: [0, 0, -0.01], bar: [1, 0, 0], palm: [0, 0, 1], elbow: [-0.4, 0, -1] },
    ],
  },
  view: [-82, 7],
  arrow: 'foot',
};

const greatest = {
  end: {
    hip: [0, 0.42, -0.1],
    lean: 72,
    twist: -52,
    look: -34,
    feet: [
      { ball: [0.12, 0.03, -0.86], pitch: 62, yaw: 0 },
      { ball: [-0.14, 0.03, 0.42], yaw: 0 },
    ],
    hands: [
      { at: [0.12, 0.035, 0.36], open: [0, -1, 0], fingers: [0, 0, 1], elbow: [0.6, 0, -0.6] },
      { hang: [0.04, -0.54, 0], open: [0, 0, 1], fingers: up, elbow: [-0.3, 0, -1] },
    ],
  },
  view: [-74, 9],
};

/**
 * Has no hip, so it isn't a full pose by itself; each end of the ankle rock adds one.
 */
const half_kneeling = {
  feet: [
    { ball: [0.1, 0.085, -0.68], pitch: 165, yaw: 0, knee: [0, -1, 0.6] },
    { ball: [-0.1, 0.03, 0.38], yaw: 0 },
  ],
  hands: onHips,
};
/**
 * The feet stay put while the hips go 0.22 forwards and 0.06 down, which tilts the front shin over
 * its foot. The arrow drops by the same 0.06.
 */
const ankle_rock = {
  start: { ...half_kneeling, hip: [0, 0.5, -0.1] },
  end: { ...half_kneeling, hip: [0, 0.44, 0.12], lean: 12 },
  view: [-78, 7],
  worked: -1,
  arrow: straight([0, 0.66, 0.5], [0, 0.6, 0.78]),
  listArrow: true,
};

const deep = {
  hip: [0, 0.32, -0.16],
  lean: 50,
  nod: -20,
  feet: { ball: [0.24, 0.03, 0.12], yaw: 26, knee: [0.7, 0.3, 1] },
};
const deep_squat = {
  start: { ...deep, hands: palmDown(0.06, 0.3, [0.8, 0, 0.2]) },
  end: {
    ...deep,
    twist: -46,
    look: -30,
    hands: [
      palmDown(0.03, 0.32, [0.8, 0, 0.2]),
      { hang: [0.1, -0.53, 0], open: [0, 0, 1], fingers: up, elbow: [-0.3, 0, -1] },
    ],
  },
  view: [-24, 9],
  arrow: straight([-0.62, 0.5, 0.2], [-0.5, 1.2, 0.1]),
};
const atToes = { toes: [0, 0.01, 0.1], bar: [1, 0, 0], palm: [0, 0, -1], elbow: [0.3, 0.2, 1] };
/**
 * Hands on the toes and the same ball positions in both poses hold the ends of the body in place,
 * so the hips rising from 0.32 to 0.84 have to straighten the legs. The end repeats the foot
 * numbers of deep without its knee direction; change them together.
 */
const squat_to_stand = {
  start: { ...deep, lean: 34, nod: -16, hands: atToes },
  end: {
    hip: [0, 0.84, -0.16],
    lean: 116,
    bend: 36,
    nod: 10,
    feet: { ball: [0.24, 0.03, 0.12], yaw: 26 },
    hands: atToes,
  },
  view: [-82, 7],
  arrow: 'hips',
};

const planted = palmDown(0.13, 0.4, [0.6, 0, -1]);
/**
 * leaning works out the body for hands at z = 0.33, so palmDown must be given the same 0.33 here.
 * With arm 0.53 the hips come out near y = 0.44, z = -0.08 and the balls near z = -0.91, from
 * where both feet jump to 0.3 beside the hands.
 */
const groiner = {
  start: leaning({ arm: 0.53, hands: palmDown(0.13, 0.33, [0.6, 0, -1]) }),
  end: {
    hip: [0, 0.36, -0.06],
    lean: 66,
    nod: -26,
    feet: { ball: [0.32, 0.03, 0.3], yaw: 12, knee: [0.5, 0.6, 0.8] },
    hands: planted,
  },
  view: [-46, 12],
  arrow: 'foot',
};
const pike = {
  hip: [0, 0.84, -0.1],
  lean: 138,
  nod: -6,
  feet: { ball: [0.1, 0.03, -0.38], pitch: 20, yaw: 0 },
  hands: palmDown(0.18, 0.44, [0.6, 0, -0.4]),
};
/**
 * Taking the feet from pike keeps them at z = -0.38 while the hands walk from -0.16 out to 0.44. A
 * lean above 90 puts the shoulders below the hips.
 */
const inchworm = {
  start: {
    hip: [0, 0.91, -0.5],
    lean: 112,
    bend: 40,
    feet: pike.feet,
    hands: { at: [0.14, 0.12, -0.16], open: [0, 0, -1], fingers: [0, -1, 0.4], elbow: [0.5, 0, 1] },
  },
  end: pike,
  view: [-80, 7],
  arrow: straight([0, 0.12, 0.64], [0, 0.12, 1]),
  listArrow: true,
};

const seated_switch = {
  hip: [0, 0.11, 0],
  lean: -16,
  hands: { at: [0.28, 0.035, -0.34], open: [0, -1, 0], fingers: [0.4, 0, -1], elbow: [0.5, 0, -1] },
};
/**
 * The feet are fixed and the arguments are only the directions in which the knees point.
 */
const shins = (left: Point, right: Point) => [
  { ball: [0.26, 0.05, 0.5], yaw: 10, knee: left },
  { ball: [-0.26, 0.05, 0.5], yaw: 10, knee: right },
];
/**
 * Start and end mirror each other: both knees point left, then right. The outer knee has the lower
 * y of 0.3 and the one tipping inwards 0.5. The arrow goes over the top from left to right in a
 * quarter turn.
 */
const hip_switch = {
  start: { ...seated_switch, feet: shins([1, 0.3, 0], [1, 0.5, 0]) },
  end: { ...seated_switch, feet: shins([-1, 0.5, 0], [-1, 0.3, 0]) },
  view: [-10, 18],
  arrow: roundAbout([0, 0.2, 0.3], [0, 0, 1], [0.3, 0.56, 0.3], 90),
  listArrow: true,
};

const out = { hang: [0.5, 0.2, 0], open: [0, -1, 0], elbow: [0, -0.3, -1] };
/**
 * The right foot is at x = 0.27, past the left one at 0.14, and 0.3 ahead of it: it crosses in
 * front while the figure travels towards positive x, as the arrow shows.
 */
const carioca = {
  end: {
    hip: [0, 0.88, 0],
    twist: 18,
    feet: [
      { ball: [0.14, 0.03, 0], yaw: 6 },
      { ball: [0.27, 0.03, 0.3], yaw: 0, pitch: 12 },
    ],
    hands: out,
  },
  view: [-8, 8],
  arrow: straight([0.5, 0.7, 0], [0.86, 0.7, 0]),
  listArrow: true,
};

/**
 * Some keys differ from the constants behind them, such as shuffle for carioca, so renaming a
 * constant must leave its key alone.
 */
export const leg_mobility = {
  leg_swing: front_swing,
  hip_opener: knee_hug,
  ankle_rock,
  deep_squat,
  groiner,
  inchworm,
  hip_switch,
  shuffle: carioca,
  'Side Leg Swings': side_swing,
  'Walking High Kicks': high_kick,
  'Walking Quad Pulls': quad_pull,
  "World's Greatest Stretch": greatest,
  'Squat to Stand': squat_to_stand,
};
