/*
 * Describes dips, in which the hands keep one place in the world and the body sinks between them.
 * `dip` on parallel bars is the base, and the ring and assisted forms are made from it with
 * `like`; the support hold and the bench dip are written out. Hand places and gear use the same
 * coordinates, so they have to be changed together.
 */
import { block, rod } from '../gear';
import { benchAcross, rings, weightStack } from '../room';
import type { Body } from '../skeleton';
import { like } from './stances';

const ahead = [0, 0, 1];
/**
 * x = 0.27 and height 1.1 are those of the top rails in `bars`, which puts the fists on them.
 */
const onBars = { at: [0.27, 1.1, 0.02], bar: ahead, palm: [0, -1, 0], elbow: [0.3, 0.2, -1] };
const bars = [0.27, -0.27].flatMap(x => [
  rod([x, 1.1, -0.34], [x, 1.1, 0.42], 0.019, 'dark'),
  ...[-0.3, 0.38].map(z => rod([x, 1.08, z], [x, 0.03, z], 0.022, 'frame')),
  rod([x, 0.022, -0.4], [x, 0.022, 0.48], 0.022, 'frame'),
]);
/**
 * Feet in the air, allowed by `free` to miss their place. The height falls from 0.6 to 0.34 as the
 * hip sinks from 1.27 to 0.98, which keeps the knees bent alike.
 */
const legsBack = (y: number) => ({ ball: [0.06, y, -0.42], pitch: 80, yaw: 0, free: true });

const dip = {
  start: { hip: [0, 1.27, 0], lean: 6, feet: legsBack(0.6), hands: onBars },
  end: { hip: [0, 0.98, -0.09], lean: 22, nod: -10, feet: legsBack(0.34), hands: onBars },
  gear: [bars],
  view: [-56, 8],
  arrow: 'head',
};

const straight = { ball: [0.06, 0.3, 0.02], pitch: 45, yaw: 0, free: true };
const onRings = { at: [0.25, 1.1, 0.02], bar: [0.25, 0, 1], palm: [0, -1, 0], elbow: [0.3, 0.2, -1] };
const straps = rings({ anchor: [0.25, 2.6, 0.02] });

const behind = { at: [0.2, 0.46, -0.24], open: [0, -1, 0], fingers: [0, -0.25, 1], elbow: [0.2, 0.3, -1] };

/**
 * The assisted pad is a function of the body and hangs on the left knee, so it rides along; feet
 * and hip both sink by 0.29 there. The support hold has no `start` because nothing moves.
 */
export const dips = {
  dip,
  'Ring Dip': like(dip, { both: { hands: onRings }, gear: [straps], view: [-40, 6], floor: false }),
  'Ring Support Hold': {
    end: { hip: [0, 1.27, 0], feet: straight, hands: { ...onRings, at: [0.24, 1.1, 0.04] } },
    gear: [straps],
    view: [-32, 5],
    floor: false,
  },
  'Assisted Dip': like(dip, {
    start: {
      hip: [0, 1.27, 0.02],
      feet: { ball: [0.09, 0.8, -0.56], pitch: 170, yaw: 0, knee: [0, -0.3, 1], free: true },
    },
    end: {
      hip: [0, 0.98, -0.02],
      lean: 14,
      feet: { ball: [0.09, 0.51, -0.6], pitch: 170, yaw: 0, knee: [0, -0.3, 1], free: true },
    },
    gear: [
      bars,
      ({ legs }: Body) => [
        block([0, legs[0].knee[1] - 0.085, legs[0].knee[2] - 0.1], [0.16, 0.035, 0.16], 'dark', ahead, 0.03),
      ],
      weightStack({ z: 0.6, height: 1.6 }),
    ],
    view: [-72, 8],
  }),
  'Bench Dip': {
    start: {
      hip: [0, 0.54, -0.01],
      lean: -2,
      feet: { ball: [0.1, 0.13, 0.7], pitch: -50, yaw: 0, knee: [0, 1, 0.4] },
      hands: behind,
    },
    end: {
      hip: [0, 0.3, 0],
      lean: -4,
      feet: { ball: [0.1, 0.13, 0.7], pitch: -50, yaw: 0, knee: [0, 1, 0.4] },
      hands: behind,
    },
    gear: [benchAcross({ z: -0.34, half: 0.42 })],
    view: [-74, 9],
    arrow: 'head',
  },
};
