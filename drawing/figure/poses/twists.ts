/*
 * Exercises in which the trunk turns, bends sideways or resists a pull from the side. The twist
 * acts on the chest alone, so hands given by `chest` swing with it, while hands given by `at` need
 * a new place in each pose. Gear is placed in the room to suit the hands, so a change to one often
 * calls for a change to the other.
 */
import { roundAbout } from '../arrow';
import type { Hand } from '../figure';
import { ball, barbell, bench, cable, disc, dumbbells, rod } from '../gear';
import type { Body } from '../skeleton';
import type { Point } from '../vectors';
import { add, mix, scale, subtract, unit } from '../vectors';
import { hangingBeside, like, onHips, onShoulders, rightOf, stand } from './stances';

const up = [0, 1, 0];

const sitting = { hip: [0, 0.125, 0], lean: -36, bend: 10, feet: { thigh: 86, bend: 62, point: 10 } };
/**
 * In the frame of the chest, so the same value serves both ends of the twist; 0.035 from the
 * middle brings the mirrored hands together.
 */
const clasped = {
  chest: [0.035, 0.0, 0.36],
  open: [-1, 0, 0],
  fingers: [-0.2, -0.4, 1],
  elbow: [0.8, -1, 0],
};
const russian_twist = {
  start: { ...sitting, twist: 46, hands: clasped },
  end: { ...sitting, twist: -46, hands: clasped },
  view: [-26, 14],
  arrow: roundAbout([0, 0.98, -0.26], up, [0.3, 0.98, 0.04], -90),
  listArrow: true,
};

const pressed = { chest: [0.03, 0.18, 0.61], bar: up, palm: [-1, 0, 0], elbow: [0.6, -1, 0] };
const on_ball = {
  hip: [0, 0.56, 0.16],
  lean: -84,
  feet: { ball: [0.2, 0.03, 0.62], yaw: 10, knee: [0.2, 1, 0.6] },
};
/**
 * The ball's centre is as high as its radius, 0.29, so it rests on the floor. The pulley is on the
 * figure's right, and the twist runs from -44, towards it, to 44, away from it.
 */
const cable_twist = {
  start: { ...on_ball, twist: -44, hands: pressed },
  end: { ...on_ball, twist: 44, hands: pressed },
  gear: [
    ball([0, 0.29, -0.14], 0.29),
    cable({ from: [-1.02, 0.72, -0.16], post: [-1.1, -0.16], handle: 'grip', height: 1.2 }),
  ],
  view: [-24, 22],
  arrow: 'hand',
};

const seated = { hip: [0, 0.53, 0], feet: { ball: [0.22, 0.03, 0.4], yaw: 14, knee: [0.3, 1, 0.8] } };
const barbell_twist = {
  start: { ...seated, twist: 36, hands: onShoulders },
  end: { ...seated, twist: -36, hands: onShoulders },
  gear: [bench({ back: -0.3, front: 0.3, top: 0.43 }), barbell({ half: 0.62, plate: 0.11 })],
  view: [-24, 16],
  arrow: roundAbout([0, 1.5, 0], up, [0.4, 1.5, 0.4], -80),
};

/**
 * The trunk goes from 22 degrees to the left to 26 to the right, the side of the weight. `rightOf`
 * leaves `hang` unmirrored, and as that is measured in the room, the arm still hangs down when the
 * trunk tilts.
 */
const side_bend = {
  start: { hip: [0, 0.93, 0], side: 22, feet: stand(0.12), hands: [onHips, rightOf(hangingBeside)] },
  end: { hip: [0, 0.93, 0], side: -26, feet: stand(0.12), hands: [onHips, rightOf(hangingBeside)] },
  gear: [dumbbells({ hand: 'right' })],
  view: [-10, 6],
  arrow: 'head',
};

const standing = { hip: [0, 0.89, 0], feet: stand(0.2, { yaw: 8 }) };
const near = { at: [0.03, 1.25, 0.2], bar: up, palm: [-1, 0, 0], elbow: [1, -0.7, 0.2] };
/**
 * The hands move ahead from 0.2 to 0.6 with no twist in the pose: the trunk stays square to the
 * front against the cable at its left.
 */
const far = { at: [0.03, 1.28, 0.6], bar: up, palm: [-1, 0, 0], elbow: [0.8, -1, 0] };
const pallof = {
  start: { ...standing, hands: near },
  end: { ...standing, hands: far },
  gear: [cable({ from: [0.74, 1.27, 0.3], post: [0.82, 0.3], handle: 'grip', height: 1.6, framed: true })],
  view: [-38, 12],
  arrow: 'hand',
};
const half_kneeling = {
  hip: [0, 0.5, 0],
  feet: [
    { ball: [0.1, 0.03, 0.5], yaw: 0 },
    { ball: [-0.1, 0.085, -0.54], pitch: 165, yaw: 0, knee: [0, -1, 0.6] },
  ],
};
/**
 * For hands placed by `at`; a `hang` or `chest` would take precedence over it. 1.25 becomes 0.84,
 * and the kneeling variant's pulley drops by the same 0.41, from 1.27 to 0.86, so the cable keeps
 * its slope.
 */
const lowered = (hand: Hand) => ({ ...hand, at: add(hand.at ?? [], [0, -0.41, 0]) });

/**
 * Both hands go to the same side of the body, so each gets its own place; a mirrored one would
 * land on the opposite side.
 */
const chopping = (left: Point, right: Point) => [
  { at: left, bar: up, elbow: [0.3, -1, 0] },
  { at: right, bar: up, elbow: [-0.3, -1, 0] },
];
/**
 * Yaw turns the pelvis and twist adds to it, so the chest starts at 15 + 42 = 57 degrees. The feet
 * are placed in the room and do not turn along.
 */
const wood_chop = {
  start: {
    hip: [0, 0.9, 0],
    twist: 42,
    yaw: 15,
    feet: stand(0.2, { yaw: 14 }),
    hands: chopping([0.42, 1.59, 0.31], [0.37, 1.54, 0.32]),
  },
  end: {
    hip: [0, 0.84, -0.04],
    lean: 14,
    twist: -38,
    yaw: -16,
    bend: 10,
    feet: stand(0.2, { yaw: 14 }),
    hands: chopping([-0.3, 0.84, 0.36], [-0.34, 0.79, 0.33]),
  },
  gear: [cable({ from: [0.62, 1.8, 0.2], post: [0.69, 0.2], handle: 'grip', hand: 'left' })],
  view: [-64, 10],
};
/**
 * The diagonal runs from low right to high left, so the pulley sits low on the right and the cable
 * goes to the right hand.
 */
const cable_lift = {
  start: { ...half_kneeling, lean: 10, twist: -34, hands: chopping([-0.24, 0.52, 0.3], [-0.3, 0.48, 0.28]) },
  end: { ...half_kneeling, twist: 34, hands: chopping([0.4, 1.22, 0.3], [0.35, 1.17, 0.32]) },
  gear: [
    cable({
      from: [-0.72, 0.2, 0.2],
      post: [-0.8, 0.2],
      handle: 'grip',
      hand: 'right',
      height: 1.4,
      framed: true,
    }),
  ],
  view: [-24, 10],
  arrow: 'hand',
};

/**
 * The bar is aimed afresh from its fixed end on the floor through the point midway between the
 * fists. It ends 0.12 beyond them, and the negative distance sets the disc 0.2 back towards the
 * pivot.
 */
const landmine = ({ arms: [left, right] }: Body) => {
  const grip = mix(left.grip, right.grip, 0.5);
  const pivot = [0, 0.05, 1.45];
  const along = unit(subtract(grip, pivot));
  const beyond = (far: number) => add(grip, scale(along, far));
  return [rod(pivot, beyond(0.12), 0.0145), disc(beyond(-0.2), along, 0.13, 0.045)];
};
/**
 * The ends are mirror images: the left hand's first place, with x negated, is the right hand's
 * last one, so the higher hand changes too.
 */
const landmine_twist = {
  start: { ...standing, twist: 26, hands: chopping([0.34, 1.04, 0.34], [0.3, 0.98, 0.36]) },
  end: { ...standing, twist: -26, hands: chopping([-0.3, 0.98, 0.36], [-0.34, 1.04, 0.34]) },
  gear: [landmine],
  view: [-30, 12],
  arrow: 'hand',
};

export const twists = {
  twist: russian_twist,
  side_bend,
  anti_rotation: pallof,
  wood_chop,
  'Cable Russian Twist': cable_twist,
  'Barbell Twist': barbell_twist,
  'Cable Side Bend': like(side_bend, {
    gear: [
      cable({
        from: [-0.56, 0.12, 0.02],
        post: [-0.62, 0.02],
        handle: 'grip',
        hand: 'right',
        height: 1.4,
        framed: true,
      }),
    ],
  }),
  'Kneeling Pallof Press': {
    ...pallof,
    start: { ...half_kneeling, hands: lowered(near) },
    end: { ...half_kneeling, hands: lowered(far) },
    gear: [cable({ from: [0.74, 0.86, 0.3], post: [0.82, 0.3], handle: 'grip', height: 1.2, framed: true })],
  },
  'Half-Kneeling Cable Lift': cable_lift,
  'Landmine Twist': landmine_twist,
};
