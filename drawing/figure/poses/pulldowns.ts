/*
 * Describes pulldowns and the lying pullover as start and end poses with cables, bands, benches
 * and a dumbbell. The seated pulldown is the base for the underhand, close-grip and one-arm forms,
 * which replace hands, view and, where needed, the cable. Some props are functions of the posed
 * body: they read the position of the grips, so they stay attached as the arms move.
 */
import { band, bench, cable, disc, rod } from '../gear';
import type { Body } from '../skeleton';
import { add, mix, scale } from '../vectors';
import { like, lyingOnBench, stand } from './stances';

const bar = [1, 0, 0];
/**
 * The hip height of 0.52 goes with the seat top of 0.425 below; raise or lower them together.
 */
const sitting = { hip: [0, 0.52, 0], feet: { ball: [0.16, 0.03, 0.42], yaw: 8, knee: [0.1, 1, 0.6] } };
const seat = [
  bench({ back: -0.2, front: 0.2, top: 0.425, half: 0.16 }),
  rod([-0.24, 0.62, 0.3], [0.24, 0.62, 0.3], 0.05, 'dark'),
];
/**
 * The pulley and its post stay fixed while the handle is chosen by name, so a close-grip version
 * can change the handle without moving the cable.
 */
const pulley = (handle: string) => cable({ from: [0, 1.9, 0.16], post: [0, 0.8], handle });
const overhand = [0, 0, 1];

/**
 * The hands come down 0.41, from 1.47 to 1.06, as the trunk leans back from 2 to -14. Hip and feet
 * come from the same spread and stay put.
 */
const pulldown = {
  start: { ...sitting, lean: 2, hands: { at: [0.4, 1.47, 0.1], bar, palm: overhand, elbow: [1, -0.3, 0] } },
  end: {
    ...sitting,
    lean: -14,
    bend: -6,
    hands: { at: [0.4, 1.06, 0.12], bar, palm: overhand, elbow: [0.6, -1, -0.2] },
  },
  gear: [seat, pulley('wide')],
  view: [152, 8],
  arrow: 'hand',
};
const underhand = [0, 0, -1];

const on_knees = {
  hip: [0, 0.5, -0.05],
  feet: { ball: [0.12, 0.05, -0.62], pitch: 165, yaw: 0, knee: [0, -0.3, 1] },
};
/**
 * There is one band per hand, from a shared anchor just under the overhead rod to that hand's
 * grip. The const assertion keeps the indices as the literals 0 and 1, so arms can be indexed as a
 * pair. The hands also spread, from x 0.26 to 0.36, on the way down.
 */
const band_pulldown = {
  start: { ...on_knees, hands: { at: [0.26, 1.5, 0.08], bar, palm: overhand, elbow: [1, -0.3, 0] } },
  end: {
    ...on_knees,
    lean: -4,
    hands: { at: [0.36, 1.0, 0.1], bar, palm: overhand, elbow: [0.6, -1, -0.3] },
  },
  gear: [
    ([0, 1] as const).map(i => band([0, 1.76, 0.12], ({ arms }: Body) => arms[i].grip)),
    rod([-0.4, 1.78, 0.12], [0.4, 1.78, 0.12], 0.02, 'frame'),
  ],
  view: [152, 8],
  arrow: 'hand',
};

const hinged = { hip: [0, 0.9, -0.14], lean: 26, nod: -10, feet: stand(0.13) };
/**
 * The y of hang counts downwards from the shoulder: -0.2 is above it and 0.58 well below. The palm
 * turns from facing down to facing back along that arc.
 */
const straight_arm_pulldown = {
  start: { ...hinged, hands: { hang: [0, -0.2, 0.56], bar, palm: [0, -1, 0], elbow: [1, 0.2, 0] } },
  end: { ...hinged, hands: { hang: [0, 0.58, 0.1], bar, palm: [0, 0, -1], elbow: [1, 0.2, -0.4] } },
  gear: [cable({ from: [0, 1.84, 0.76], post: [0, 0.86] })],
  view: [-108, 8],
  arrow: 'right hand',
};

const shared = { bar: [1, 0, 0], palm: [0, 1, 0] };
/**
 * The negative x in hang brings both hands inwards to meet over the body. They start 0.57 above
 * the shoulders and end near shoulder level, 0.56 beyond them towards the head.
 */
const pullover = {
  start: {
    ...lyingOnBench,
    hands: { hang: [-0.155, -0.57, 0], ...shared, palm: [0, 1, 0], elbow: [1, 0, -0.4] },
  },
  end: {
    ...lyingOnBench,
    hands: { hang: [-0.155, 0.02, -0.56], ...shared, palm: [0, 0, -1], elbow: [1, 0.6, 0] },
  },
  gear: [
    bench(),
    ({ arms: [left, right] }: Body) => {
      // One dumbbell is held by both hands, so it is placed at the midpoint of the two grips.
      const middle = mix(left.grip, right.grip, 0.5);
      // Averaging the two hand directions gives the dumbbell's axis. The hands must point roughly
      // the same way: opposite directions would cancel out and collapse the whole dumbbell onto
      // its middle.
      const along = mix(left.along, right.along, 0.5);
      // Gives a point at distance t along that axis, so the handle runs from 0 to 0.16 with the
      // weights centred at 0.03 and 0.15.
      const at = (t: number) => add(middle, scale(along, t));
      return [
        rod(at(0), at(0.16), 0.016),
        disc(at(0.03), along, 0.066, 0.05),
        disc(at(0.15), along, 0.066, 0.05),
      ];
    },
  ],
  view: [-62, 12],
  arrow: 'hand',
};

/**
 * In the one-arm version the left hand has the same values in both poses, so it rests while the
 * right one pulls. The cable moves to x -0.17 to line up with that hand.
 */
export const pulldowns = {
  pulldown,
  straight_arm_pulldown,
  pullover,
  'Underhand Lat Pulldown': like(pulldown, {
    start: { hands: { at: [0.2, 1.5, 0.1], bar, palm: underhand, elbow: [0.5, -0.3, 0.6] } },
    end: { hands: { at: [0.2, 1.02, 0.14], bar, palm: underhand, elbow: [0.25, -1, -0.2] } },
    view: [-118, 8],
    arrow: 'right hand',
  }),
  'Close-Grip Lat Pulldown': like(pulldown, {
    start: { hands: { at: [0.06, 1.5, 0.14], bar: [0, 0, 1], palm: [-1, 0, 0], elbow: [1, -0.3, 0.3] } },
    end: { hands: { at: [0.06, 1.04, 0.17], bar: [0, 0, 1], palm: [-1, 0, 0], elbow: [0.6, -1, -0.1] } },
    gear: [seat, pulley('bar')],
    view: [134, 8],
  }),
  'Band Lat Pulldown': band_pulldown,
  'One-Arm Lat Pulldown': like(pulldown, {
    start: {
      hands: [
        { at: [0.18, 0.66, 0.28], open: [0, -1, 0], fingers: [0, 0, 1], elbow: [1, 0, -0.5] },
        { at: [-0.17, 1.5, 0.12], bar, palm: overhand, elbow: [-1, -0.3, 0] },
      ],
    },
    end: {
      hands: [
        { at: [0.18, 0.66, 0.28], open: [0, -1, 0], fingers: [0, 0, 1], elbow: [1, 0, -0.5] },
        { at: [-0.24, 1.02, 0.12], bar: [0, 0, 1], palm: [1, 0, 0], elbow: [-0.5, -1, -0.2] },
      ],
    },
    gear: [seat, cable({ from: [-0.17, 1.9, 0.16], post: [-0.1, 0.8], handle: 'grip', hand: 'right' })],
    view: [-152, 8],
    worked: -1,
    arrow: 'right hand',
  }),
};
