/*
 * Poses for kettlebell exercises, together with the functions that decide which way the bell
 * points from the hand. Gear that depends on the pose is a function of the body, so the bell is
 * placed anew for whatever body it is given. These functions read the right arm, arms[1], even
 * when both hands hold a bell. Grips, feet and arm positions are shared constants, spread into a
 * pose and then overridden, so the order inside a literal matters.
 */
import { kettlebell } from '../gear';
import type { Body } from '../skeleton';
import { like, rightOf, stand } from './stances';

const bar = [1, 0, 0];
const feet = stand(0.22, { yaw: 14 });

/** A kettlebell that flies on in the direction of the arm. */
type Grip = 'left' | 'right' | 'both' | 'shared';
const swung = (hand: Grip) => (body: Body) => kettlebell({ hand, down: body.arms[1].along })(body);

const together = { bar, palm: [0, 0, -1], elbow: [0.5, -0.3, -1] };
const swing = {
  start: {
    hip: [0, 0.78, -0.28],
    lean: 64,
    nod: -26,
    feet,
    hands: { ...together, hang: [-0.155, 0.46, -0.34] },
  },
  end: { hip: [0, 0.92, 0.02], feet, hands: { ...together, hang: [-0.155, 0.06, 0.6] } },
  gear: [swung('shared')],
  view: [-104, 8],
  arrow: 'right hand',
};

const free_arm = { hang: [0.3, 0.43, -0.1], open: [-1, 0, 0], elbow: [0.5, 0, -1] };
/**
 * Used as the second of a pair, so its elbow has a negative x to point outwards on the right;
 * together is given once for both sides and has a positive one.
 */
const one_hand = { bar, palm: [0, 0, -1], elbow: [-0.3, -0.3, -1] };
const one_arm_swing = like(swing, {
  start: {
    hands: [
      { ...free_arm, hang: [0.16, 0.42, -0.3] },
      { ...one_hand, hang: [-0.12, 0.46, -0.34] },
    ],
  },
  end: { hands: [free_arm, { ...one_hand, hang: [-0.08, 0.06, 0.61] }] },
  gear: [swung('right')],
  view: [-138, 10],
});

const low = { hip: [0, 0.6, -0.28], lean: 58, nod: -24, feet: stand(0.28, { yaw: 18 }) };
/**
 * The path is left open so that it reads as an arrow: turn runs from 0.5 over 1.85 pi to about
 * 6.31, some 0.47 short of a full round. Dividing by 59 lets the last of the 60 points reach that
 * end exactly.
 */
const eight = Array.from({ length: 60 }, (_, i) => {
  const turn = 0.5 + (i / 59) * Math.PI * 1.85;
  // The doubled angle in z makes the two loops. x reaches 0.42 on either side, outside the feet,
  // and the path crosses itself at x = 0, z = 0.02 when turn is pi and again near its end.
  return [0.42 * Math.sin(turn), 0.36, 0.02 - 0.24 * Math.sin(2 * turn)];
});
const figure_eight = {
  end: {
    ...low,
    hands: [
      { at: [0.03, 0.42, 0.05], bar: [0.3, 0, 1], palm: [0, 0, -1], elbow: [0.6, 0.2, -1] },
      { at: [-0.16, 0.44, -0.2], open: [0, 0, 1], fingers: [0.6, -1, 0], elbow: [-1, 0.2, -0.6] },
    ],
  },
  gear: [kettlebell({ hand: 'left' })],
  view: [-24, 20],
  arrow: eight,
  listArrow: true,
};

/** Held at the chest or overhead, a kettlebell rests on the forearm. */
const resting =
  (hand: Grip, at_chest = [-0.9, -0.5, 0.25]) =>
  (body: Body) => {
    const { grip, shoulder } = body.arms[1];
    // The test for overhead has to come first, because such a grip would also pass the one for the
    // chest. With the shoulder at 1.35, a grip above 1.65 is overhead, one above 1.15 is at the
    // chest, and anything lower lets the bell hang straight down.
    if (grip[1] > shoulder[1] + 0.3) return kettlebell({ hand, down: [0, -0.55, -1] })(body);
    const held = grip[1] > shoulder[1] - 0.2;
    return kettlebell({ hand, down: held ? at_chest : [0, -1, 0] })(body);
  };

const racked = { chest: [0.14, 0.2, 0.16], bar: [1, 0, 0.6], palm: [0, 0, -1], elbow: [0.2, -1, 0.1] };
const clean = {
  start: {
    hip: [0, 0.72, -0.28],
    lean: 56,
    nod: -24,
    feet,
    hands: [
      { ...free_arm, hang: [0.16, 0.42, -0.3] },
      { ...one_hand, hang: [-0.1, 0.59, -0.1] },
    ],
  },
  end: { hip: [0, 0.92, 0], feet, hands: [free_arm, rightOf(racked)] },
  gear: [resting('right')],
  view: [-34, 8],
  arrow: 'right hand',
};

/**
 * Only the elbow depends on the side: 1 when the hands are given once for both, -1 for the right
 * hand of a pair. hang counts its x outwards from either shoulder and keeps its sign.
 */
const above = (side: number) => ({ hang: [0.02, -0.655, 0], bar, palm: [0, 0, 1], elbow: [side, 0, 0.3] });
/**
 * Passes its own chest direction, without a sideways part, because two bells are held here; the
 * default leans to one side for a single bell in the right hand.
 */
const thruster = {
  start: { hip: [0, 0.46, -0.22], lean: 26, nod: -10, feet: stand(0.19, { yaw: 20 }), hands: racked },
  end: { hip: [0, 0.925, 0], feet: stand(0.19, { yaw: 20 }), hands: above(1) },
  gear: [resting('both', [0, -0.8, 0.8])],
  view: [-40, 8],
  arrow: 'head',
};

/**
 * Shared by start and end, so both feet stay planted while the trunk rises from lean -90, flat on
 * the back, to -22.
 */
const one_bent = [
  { ball: [0.2, 0.13, 0.93], pitch: -70, yaw: 10, free: true },
  { ball: [-0.16, 0.03, 0.46], yaw: 8, knee: [0, 1, 0] },
];
const get_up = {
  start: {
    hip: [0, 0.105, 0],
    lean: -90,
    feet: one_bent,
    hands: [
      { at: [0.6, 0.035, -0.2], open: [0, -1, 0], fingers: [1, 0, 0.4], elbow: [0.6, 0, -1] },
      { at: [-0.2, 0.76, -0.4], bar, palm: [0, 0, 1], elbow: [-1, 0, 0.3] },
    ],
  },
  end: {
    hip: [0, 0.115, 0],
    lean: -22,
    twist: 16,
    side: -10,
    look: -20,
    nod: -14,
    feet: one_bent,
    hands: [
      { at: [0.4, 0.035, -0.28], open: [0, -1, 0], fingers: [1, 0, -0.4], elbow: [1, 0, -0.6] },
      { hang: [0.02, -0.65, 0.02], bar, palm: [0, 0, 1], elbow: [-1, 0, 0.3] },
    ],
  },
  gear: [kettlebell({ hand: 'right', down: [0, -0.45, -1] })],
  view: [-38, 16],
  arrow: 'head',
};

const wide = { ball: [0.42, 0.03, 0.1], yaw: 14 };
/**
 * Done without a bell. The left hand ends at x = -0.3, across the body and near the right foot,
 * while the right arm points up.
 */
const windmills = {
  start: {
    hip: [0, 0.82, 0],
    feet: wide,
    hands: { hang: [0.54, -0.02, 0], open: [0, -1, 0], elbow: [0, -0.3, -1] },
  },
  end: {
    hip: [0, 0.8, -0.16],
    lean: 92,
    bend: 16,
    twist: -52,
    look: 20,
    feet: wide,
    hands: [
      { at: [-0.3, 0.26, 0.16], open: [0, 0, -1], fingers: [-0.4, -1, 0.2], elbow: [0.3, 0.2, 1] },
      { hang: [0.1, -0.54, 0], open: [0, 0, 1], fingers: [0, 1, 0], elbow: [-0.3, 0, -1] },
    ],
  },
  view: [-16, 10],
  arrow: 'right hand',
};
/**
 * The bell keeps one fixed direction, since the right arm stays overhead in both poses. The hips
 * shift to negative x, towards the loaded side, as the trunk bends away from it.
 */
const kettlebell_windmill = {
  start: {
    hip: [0, 0.88, 0],
    feet: { ball: [0.3, 0.03, 0.1], yaw: 24 },
    hands: [{ hang: [0.06, 0.53, 0.06], open: [-1, 0, 0], elbow: [0.3, 0, -1] }, above(-1)],
  },
  end: {
    hip: [-0.14, 0.84, -0.08],
    lean: 40,
    side: 46,
    twist: -26,
    look: -60,
    feet: { ball: [0.3, 0.03, 0.1], yaw: 24 },
    hands: [
      { hang: [0.02, 0.53, 0.04], open: [-1, 0, 0], fingers: [0, -1, 0], elbow: [0.3, 0, -1] },
      { hang: [0, -0.65, 0], bar, palm: [0, 0, 1], elbow: [-1, 0, 0.3] },
    ],
  },
  gear: [kettlebell({ hand: 'right', down: [0, -0.45, -1] })],
  view: [-18, 8],
  arrow: 'head',
};

export const kettlebells = {
  swing,
  thruster,
  get_up,
  windmill: windmills,
  'One-Arm Kettlebell Swing': one_arm_swing,
  'Kettlebell Figure Eight': figure_eight,
  'Kettlebell Clean': clean,
  'Kettlebell Windmill': kettlebell_windmill,
};
