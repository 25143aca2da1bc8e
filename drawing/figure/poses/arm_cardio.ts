/*
 * Holds the figures for rowing, swimming, boxing and the elliptical trainer as plain data: poses,
 * gear, camera angles in degrees and what the arrow follows. Gear given as a shape stays put in
 * the room, while a function gets the posed body, so that handle, seat and pedals follow it. Start
 * and end share objects for what must hold still. Variants spread a base figure and replace whole
 * poses, as a spread doesn't merge nested fields.
 */
import { block, disc, rod } from '../gear';
import { levers, water } from '../room';
import type { Body } from '../skeleton';
import { mix } from '../vectors';

const bar = [1, 0, 0];
/**
 * As a block's normal it leaves the block unturned, so that its half sizes read as x, y and z.
 */
const ahead = [0, 0, 1];

const onPlate = { ball: [0.1, 0.33, 0.72], pitch: -48, yaw: 0, knee: [0.1, 1, 0.2] };
/**
 * The handle runs 0.07 past each grip: from 0.21 to -0.21 for grips at 0.14 and -0.14. The chain
 * starts midway between them and ends at a fixed point within the wheel, so it lengthens with the
 * pull.
 */
const chain = ({ arms: [left, right] }: Body) => {
  const middle = mix(left.grip, right.grip, 0.5);
  return [
    rod(
      [left.grip[0] + 0.07, ...left.grip.slice(1)],
      [right.grip[0] - 0.07, ...right.grip.slice(1)],
      0.016,
      'dark',
    ),
    rod(middle, [0, 0.5, 0.98], 0.006, 'dark'),
  ];
};
const seat = ({ pelvis }: Body) => [
  block([0, pelvis.o[1] - 0.135, pelvis.o[2] - 0.01], [0.15, 0.025, 0.13], 'dark', ahead, 0.02),
];
/**
 * From start to end the hip goes back by 0.4 but the hands by 0.88; lean and arms make up the
 * rest. The hip keeps its height of 0.4 because the seat hangs on the pelvis and must run level
 * along the rail.
 */
const rower = {
  start: {
    hip: [0, 0.4, 0.24],
    lean: 24,
    bend: 6,
    feet: onPlate,
    hands: { at: [0.14, 0.6, 0.86], bar, palm: [0, -1, 0], elbow: [1, -0.6, 0] },
  },
  end: {
    hip: [0, 0.4, -0.16],
    lean: -16,
    bend: -2,
    feet: onPlate,
    hands: { at: [0.14, 0.62, -0.02], bar, palm: [0, -1, 0], elbow: [0.5, -0.2, -1] },
  },
  gear: [
    seat,
    chain,
    rod([0, 0.21, -0.55], [0, 0.21, 0.95], 0.03, 'frame'),
    rod([0, 0.2, -0.52], [0, 0.03, -0.52], 0.026, 'frame'),
    rod([-0.2, 0.03, -0.52], [0.2, 0.03, -0.52], 0.026, 'frame'),
    rod([-0.2, 0.03, 1.05], [0.2, 0.03, 1.05], 0.026, 'frame'),
    rod([0, 0.2, 0.95], [0, 0.03, 1.05], 0.026, 'frame'),
    block([0, 0.3, 0.79], [0.2, 0.13, 0.014], 'dark', [0, -0.7, 1]),
    disc([0, 0.42, 1.08], bar, 0.24, 0.1, 'dark'),
  ],
  view: [-64, 10],
  arrow: 'head',
};

const afloat = { hip: [0, 0.53, 0], floor: false };
const kicking = [
  { ball: [0.09, 0.52, -0.98], pitch: 165, yaw: 0, free: true },
  { ball: [-0.09, 0.42, -0.98], pitch: 165, yaw: 0, free: true },
];
/**
 * Without a start, a single layer is drawn and the film only breathes. The water's yaw equals the
 * view's, and the variants below keep -34 in their views because they inherit this water.
 */
const freestyle = {
  end: {
    hip: afloat.hip,
    lean: 86,
    nod: -12,
    look: -34,
    roll: -10,
    feet: kicking,
    hands: [
      { chest: [0.18, 0.78, 0.04], open: [0, 0, 1], elbow: [1, 0, -0.3] },
      { chest: [-0.36, 0.34, -0.3], open: [0, 0.3, 1], fingers: [0, 1, 0.4], elbow: [-0.4, 0, -1] },
    ],
  },
  gear: [water({ y: 0.52, yaw: -34 })],
  view: [-34, 17],
  floor: false,
};

const guard = {
  hip: [0, 0.87, 0],
  yaw: -24,
  lean: 6,
  feet: [
    { ball: [0.1, 0.03, 0.3], yaw: -10 },
    { ball: [-0.14, 0.03, -0.2], yaw: 40, pitch: 16 },
  ],
};
const atChin = (side: number) => ({
  chest: [0.1 * side, 0.27, 0.22],
  bar: [0.3 * side, 1, 0],
  palm: [-side, 0, 0],
  elbow: [0.3 * side, -1, 0.2],
});
const box = {
  start: { ...guard, hands: [atChin(1), atChin(-1)] },
  end: {
    ...guard,
    twist: 18,
    hands: [atChin(1), { at: [0.03, 1.4, 0.59], bar, palm: [0, -1, 0], elbow: [-1, -0.6, 0] }],
  },
  view: [-52, 7],
  arrow: 'right hand',
};

/**
 * A plate's middle is 0.045 below the ball and its half height is 0.015, so a ball at 0.22 is 0.03
 * above the plate's top at 0.19. The rods keep the foot's x and run back to the wheel.
 */
const pedals = ({ legs }: Body) => [
  ...legs.map(({ ball: { o } }) =>
    block([o[0], o[1] - 0.045, o[2] - 0.06], [0.07, 0.015, 0.17], 'dark', ahead, 0.01),
  ),
  ...legs.map(({ ball: { o } }) => rod([o[0], o[1] - 0.05, o[2] - 0.1], [o[0], 0.4, -0.72], 0.02, 'frame')),
];
/**
 * Feet and hands swap places between start and end, but against each other: on the side of the
 * forward foot the hand is drawn back, at z 0.3 instead of 0.54.
 */
const elliptical = {
  start: {
    hip: [0, 1.08, 0],
    lean: 5,
    feet: [
      { ball: [0.11, 0.22, 0.3], yaw: 0 },
      { ball: [-0.11, 0.3, -0.2], yaw: 0, pitch: 16 },
    ],
    hands: [
      { at: [0.24, 1.28, 0.3], bar: [0, 1, 0.2], palm: [-1, 0, 0], elbow: [0.4, -1, -0.4] },
      { at: [-0.24, 1.28, 0.54], bar: [0, 1, 0.2], palm: [1, 0, 0], elbow: [-0.4, -1, 0] },
    ],
  },
  end: {
    hip: [0, 1.08, 0],
    lean: 5,
    feet: [
      { ball: [0.11, 0.3, -0.2], yaw: 0, pitch: 16 },
      { ball: [-0.11, 0.22, 0.3], yaw: 0 },
    ],
    hands: [
      { at: [0.24, 1.28, 0.54], bar: [0, 1, 0.2], palm: [-1, 0, 0], elbow: [0.4, -1, 0] },
      { at: [-0.24, 1.28, 0.3], bar: [0, 1, 0.2], palm: [1, 0, 0], elbow: [-0.4, -1, -0.4] },
    ],
  },
  gear: [
    pedals,
    levers([[0.22, 0.66, 0.62]], { bar: [0, 1, 0.2] }),
    rod([-0.22, 0.66, 0.62], [0.22, 0.66, 0.62], 0.026, 'frame'),
    rod([0, 0.03, 0.7], [0, 1.3, 0.6], 0.034, 'frame'),
    block([0, 1.36, 0.58], [0.12, 0.08, 0.02], 'dark', [0, 0.4, -1], 0.01),
    rod([0, 0.05, 0.7], [0, 0.05, -0.8], 0.03, 'frame'),
    disc([0, 0.34, -0.78], bar, 0.26, 0.12, 'dark'),
    ...[0.7, -0.85].map(z => rod([-0.25, 0.03, z], [0.25, 0.03, z], 0.026, 'frame')),
  ],
  view: [-62, 9],
  arrow: 'foot',
};

/**
 * The intervals swap the rower's poses, so the solid layer shows the bent knees and the pale one
 * the finished pull.
 */
export const arm_cardio = {
  rower,
  swim: freestyle,
  box,
  elliptical,
  'Rowing Intervals': { ...rower, start: rower.end, end: rower.start, view: [-118, 10] },
  'Swimming, Breaststroke': {
    ...freestyle,
    end: {
      hip: [0, 0.46, 0],
      lean: 74,
      nod: -50,
      feet: { ball: [0.3, 0.36, -0.78], pitch: 140, yaw: 40, knee: [1, -0.4, 0], free: true },
      hands: { chest: [0.42, 0.42, 0.2], open: [0, -0.2, 1], fingers: [0.2, 1, 0], elbow: [1, 0, -0.4] },
    },
    view: [-34, 16],
  },
  'Swimming, Backstroke': {
    ...freestyle,
    end: {
      hip: [0, 0.48, 0],
      lean: -88,
      nod: 8,
      feet: [
        { ball: [0.09, 0.52, 1], pitch: -20, yaw: 0, free: true, knee: [0, 1, 0] },
        { ball: [-0.09, 0.44, 1], pitch: -20, yaw: 0, free: true, knee: [0, 1, 0] },
      ],
      hands: [
        { chest: [0.24, -0.3, 0.02], open: [0, 0, -1], elbow: [1, 0, 0] },
        { chest: [-0.2, 0.55, 0.42], open: [-1, 0, 0], elbow: [-1, 0, 0] },
      ],
    },
    view: [-34, 20],
  },
};
