/*
 * Describes abdominal exercises as a start and an end pose, mostly lying on the back with a lean
 * near -90. The trunk curls through `bend` and `twist` more than through `lean`, and the constants
 * for feet and hands are reused in both poses so that those parts hold still. Hands given relative
 * to the chest travel with the trunk, while those given by `at` stay in the room. Variants spread
 * a finished exercise or pass it to `like`.
 */
import { ball, cable, dumbbells } from '../gear';
import { behindHead, like, palmDown, rightOf } from './stances';

const on_floor = { ball: [0.11, 0.03, 0.56], yaw: 0, knee: [0, 1, 0] };
const lying = { hip: [0, 0.105, 0], feet: on_floor, hands: behindHead };
/**
 * The hip stays down and the lean changes by just 4 degrees; the `bend` of 46 does the curling.
 */
const crunch = {
  start: { ...lying, lean: -90 },
  end: { ...lying, lean: -86, bend: 46, nod: 12 },
  view: [-54, 15],
  arrow: 'head',
};

const drawn = { thigh: 116, bend: 112, point: 20 };
const stretched = { thigh: 20, bend: 4, point: 30 };
/**
 * The end mirrors the start: the legs swap places in the pair and the twist changes sign. Swap
 * both or neither, or the shoulder will turn towards the wrong knee.
 */
const bicycle = {
  start: { ...lying, lean: -86, bend: 42, twist: -34, nod: 10, feet: [stretched, drawn] },
  end: { ...lying, lean: -86, bend: 42, twist: 34, nod: 10, feet: [drawn, stretched] },
  view: [-50, 16],
  arrow: 'foot',
};

/**
 * Used for the right leg, yet its x is positive, which carries the foot across to the left side.
 */
const crossed = { ball: [0.2, 0.5, 0.22], yaw: -80, knee: [-1, 0.5, 0.3], pointed: true };
const aside = { at: [-0.56, 0.035, -0.36], open: [0, -1, 0], fingers: [-1, 0, 0], elbow: [0, 0.3, -1] };
const cross_body = {
  start: { ...lying, lean: -90, feet: [on_floor, crossed], hands: [behindHead, aside] },
  end: {
    ...lying,
    lean: -88,
    bend: 40,
    twist: -32,
    nod: 10,
    feet: [on_floor, crossed],
    hands: [behindHead, aside],
  },
  view: [-38, 18],
  arrow: 'head',
};

const onKnees = { ball: [0.12, 0.085, -0.6], pitch: 165, yaw: 0, knee: [0, -0.3, 1] };
/**
 * Relative to the chest, so the hands stay at the head as the trunk bends and the rope follows.
 */
const atBrow = { chest: [0.06, 0.37, 0.16], bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [0.4, -0.6, 1] };
const cable_crunch = {
  start: { hip: [0, 0.46, -0.12], lean: 14, feet: onKnees, hands: atBrow },
  end: { hip: [0, 0.44, -0.14], lean: 34, bend: 62, nod: 16, feet: onKnees, hands: atBrow },
  gear: [cable({ from: [0, 1.62, 0.62], post: [0, 0.74], handle: 'rope', height: 1.75 })],
  view: [-54, 8],
  arrow: 'head',
};
const standing = { ball: [0.13, 0.03, 0.12], yaw: 6 };

const onBall = { ball: [0.16, 0.03, 0.64], yaw: 8, knee: [0, 1, 0.6] };
/**
 * The centre is as high as the radius, so the ball touches the floor.
 */
const big_ball = [ball([0, 0.29, -0.1], 0.29)];
const ball_crunch = {
  start: { hip: [0, 0.56, 0.16], lean: -78, bend: -12, feet: onBall, hands: behindHead },
  end: { hip: [0, 0.56, 0.16], lean: -70, bend: 34, nod: 10, feet: onBall, hands: behindHead },
  gear: [big_ball],
  view: [-58, 10],
  arrow: 'head',
};

const flat = palmDown(0.27, 0.08, [1, 0, 0], 0.04);
/**
 * The lean goes 38 degrees past -90 and a `bend` of 38 takes it back, so the pelvis rolls up while
 * the upper back stays about flat. Change the two together.
 */
const reverse_crunch = {
  start: { hip: [0, 0.105, 0], lean: -90, feet: { thigh: 90, bend: 92, point: 20 }, hands: flat },
  end: { hip: [0, 0.21, -0.03], lean: -128, bend: 38, feet: { thigh: 84, bend: 96, point: 20 }, hands: flat },
  view: [-72, 9],
  arrow: 'foot',
};

// High arms, feet that are far away and a straight back leave the belly in sight.
const feet_ahead = { ball: [0.13, 0.03, 0.68], yaw: 4, knee: [0.05, 1, 0] };
/**
 * The negative x takes a left hand across to the opposite shoulder.
 */
const onShoulder = {
  chest: [-0.12, 0.22, 0.15],
  open: [0, 0, -1],
  fingers: [-1, 0.8, 0],
  elbow: [0.5, 0.2, 1],
};
const weight = { chest: [0.05, 0.2, 0.17], bar: [1, 0, 0], palm: [0, 0, -1], elbow: [0.8, -0.3, 0.4] };
/**
 * Unlike `crunch`, the whole trunk comes up, from -90 to -50, with a smaller bend.
 */
const sit_up = {
  start: { ...lying, lean: -90, feet: feet_ahead, hands: onShoulder },
  end: { ...lying, lean: -50, bend: 20, nod: 6, feet: feet_ahead, hands: onShoulder },
  view: [-50, 20],
  arrow: 'head',
};

const overhead = { chest: [0.16, 0.74, 0.04], open: [0, 0, 1], elbow: [1, 0, 0] };
/**
 * The hands switch from a chest-relative position overhead to a `hang` position reaching for the
 * raised legs.
 */
const v_up = {
  start: { hip: [0, 0.105, 0], lean: -90, feet: { thigh: 0, point: 40 }, hands: overhead },
  end: {
    hip: [0, 0.12, 0],
    lean: -46,
    bend: 18,
    feet: { thigh: 98, point: 40 },
    hands: { hang: [-0.06, -0.16, 0.52], open: [0, -1, 0], fingers: [0, 0.6, 1], elbow: [0.6, -1, 0] },
  },
  view: [-70, 8],
  arrow: 'head',
};

const arms_up = { hang: [0, -0.54, 0.02], open: [-1, 0, 0], fingers: [0, 1, 0], elbow: [1, 0, 0] };
const tabletop = { thigh: 90, bend: 90, point: 10 };
/**
 * The left leg and the right arm stretch out, first foot and second hand, while the other two
 * limbs keep their starting values.
 */
const dead_bug = {
  start: { hip: [0, 0.105, 0], lean: -90, feet: tabletop, hands: arms_up },
  end: {
    hip: [0, 0.105, 0],
    lean: -90,
    feet: [{ thigh: 14, point: 20 }, tabletop],
    hands: [arms_up, { chest: [-0.18, 0.74, 0.08], open: [0, 0, 1], elbow: [-1, 0, 0] }],
  },
  view: [-66, 12],
  arrow: 'left foot',
};

/**
 * `crunch` and `Crunch` are two keys for the same object. The cable reverse crunch makes one strap
 * per ankle; `as const` keeps the indices as the literal types 0 and 1. The weighted sit-up has
 * one dumbbell, held by the left hand, with the right placed to match through `rightOf`.
 */
export const crunches = {
  crunch,
  sit_up,
  reverse_crunch,
  dead_bug,
  Crunch: crunch,
  'Bicycle Crunch': bicycle,
  'Cross-Body Crunch': cross_body,
  'Cable Crunch': cable_crunch,
  'Standing Rope Crunch': {
    ...cable_crunch,
    start: { hip: [0, 0.9, -0.1], lean: 10, feet: standing, hands: atBrow },
    end: { hip: [0, 0.86, -0.16], lean: 28, bend: 56, nod: 14, feet: standing, hands: atBrow },
    gear: [cable({ from: [0, 1.98, 0.62], post: [0, 0.74], handle: 'rope', height: 2.1 })],
  },
  'Stability Ball Crunch': ball_crunch,
  'Cable Reverse Crunch': {
    ...reverse_crunch,
    gear: ([0, 1] as const).map(i =>
      cable({ from: [0, 0.16, 1.1], post: [0, 1.2], handle: 'strap', ankle: i, height: 0.9 }),
    ),
  },
  'Weighted Sit-Up': like(sit_up, {
    both: { hands: [weight, rightOf(weight)] },
    gear: [dumbbells({ hand: 'left' })],
  }),
  'V-Up': v_up,
};
