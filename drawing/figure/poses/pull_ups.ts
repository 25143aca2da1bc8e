/*
 * Describes pull-ups and hangs as poses in which the hands keep their place on a bar or rings
 * while the body rises below them. The base pull-up supplies the start, end, gear and arrow, and
 * most variants override its grip, props or view. The chin-up is derived first and in turn
 * supplies the flexed-arm hang, so changes to either base carry through.
 */
import { disc, pullUpBar, rod, step } from '../gear';
import { rings } from '../room';
import type { Body } from '../skeleton';
import type { Point } from '../vectors';
import { like } from './stances';

const bar = [1, 0, 0];
const overhand = [0, 0, 1];

/**
 * Fixes the grip at height 2.2 and depth 0.02, in line with the bar prop. Start and end must pass
 * the same x, or the hands would slide along the bar; the elbow direction is what shows the arms
 * bending.
 */
const onBar = (x: number, elbow: Point, palm = overhand) => ({ at: [x, 2.2, 0.02], bar, palm, elbow });
const legsBack = (y: number) => ({ ball: [0.07, y, -0.36], pitch: 75, yaw: 0, free: true });

/**
 * The hips rise 0.38, from 1.15 to 1.53. At the top the ball entry replaces the one from legsBack
 * entirely, so the height 0.78 has to be repeated to move the feet back to z -0.42.
 */
const pull_up = {
  start: { hip: [0, 1.15, 0], feet: legsBack(0.45), hands: onBar(0.33, [1, -0.2, 0]) },
  end: {
    hip: [0, 1.53, -0.06],
    lean: -8,
    bend: -6,
    nod: -10,
    feet: { ...legsBack(0.78), ball: [0.07, 0.78, -0.42] },
    hands: onBar(0.33, [1, -1, -0.1]),
  },
  gear: [pullUpBar],
  view: [150, 6],
  arrow: 'head',
  floor: false,
};

const underhand = [0, 0, -1];
const chin_up = like(pull_up, {
  start: { hands: onBar(0.17, [0.5, -0.2, 1], underhand) },
  end: { hands: onBar(0.17, [0.3, -1, 0.3], underhand) },
  view: [-14, 4],
});

/**
 * Computed from the pelvis of the posed body, so the plate rises with it. For a pelvis at [0,
 * 1.15, 0] the two straps meet at height 0.93 and the plate's centre is at 0.81, both 0.17 in
 * front.
 */
const hangingPlate = ({ pelvis }: Body) => {
  const [x, y, z] = pelvis.o;
  const centre = [x, y - 0.34, z + 0.17];
  return [
    rod([x - 0.13, y + 0.02, z + 0.05], [x, y - 0.22, z + 0.17], 0.008, 'steel'),
    rod([x + 0.13, y + 0.02, z + 0.05], [x, y - 0.22, z + 0.17], 0.008, 'steel'),
    disc(centre, [0, 0, 1], 0.15, 0.045),
  ];
};

/**
 * The hips finish at 2.28, above the bar at 2.2, so the palm direction changes from forward to
 * straight down as the pull becomes a press.
 */
const muscle_up = {
  start: { hip: [0, 1.15, 0], feet: legsBack(0.42), hands: onBar(0.26, [1, -0.2, 0]) },
  end: {
    hip: [0, 2.28, -0.1],
    lean: 10,
    feet: { ball: [0.06, 1.36, -0.2], pitch: 60, yaw: 0, free: true },
    hands: onBar(0.26, [0.3, 0, -1], [0, -1, 0]),
  },
  gear: [pullUpBar],
  view: [-50, 5],
  arrow: 'head',
  floor: false,
};

const straight = { ball: [0.06, 0.2, 0], pitch: 45, yaw: 0, free: true };

/**
 * The negative swaps the two poses of the pull-up, so it runs downwards. In the assisted form the
 * feet stay at 0.53 on a step 0.5 high and lack the free flag, while their pitch grows from 20 to
 * 40 as the hips rise 0.27.
 */
export const pull_ups = {
  pull_up,
  muscle_up,
  hang: {
    end: { hip: [0, 1.135, 0], feet: straight, hands: onBar(0.24, [1, -0.2, 0]) },
    gear: [pullUpBar],
    view: [-28, 4],
    floor: false,
  },
  'Chin-Up': chin_up,
  'Weighted Pull-Up': like(pull_up, { gear: [pullUpBar, hangingPlate], view: [-34, 5] }),
  'Assisted Pull-Up': like(pull_up, {
    start: {
      hip: [0, 1.17, 0],
      feet: { ball: [0.1, 0.53, 0.06], yaw: 4, pitch: 20, knee: [0, 0, 1] },
      hands: onBar(0.3, [1, -0.2, 0]),
    },
    end: {
      hip: [0, 1.44, -0.04],
      feet: { ball: [0.1, 0.53, 0.06], yaw: 4, pitch: 40 },
      hands: onBar(0.3, [1, -1, -0.1]),
    },
    gear: [pullUpBar, step({ top: 0.5, z: 0.03, half: [0.22, 0.18] })],
    view: [132, 8],
  }),
  'Pull-Up Negative': { ...pull_up, start: pull_up.end, end: pull_up.start },
  'Flexed-Arm Hang': {
    end: { ...chin_up.end, feet: { ...straight, ball: [0.06, 0.5, 0.02] } },
    gear: [pullUpBar],
    view: [-76, 5],
    floor: false,
  },
  'Close-Grip Pull-Up': like(pull_up, {
    start: { hands: onBar(0.08, [1, -0.2, 0.3]) },
    end: { hands: onBar(0.08, [0.6, -1, 0.3]) },
    listed: 'start',
    view: [164, 6],
  }),
  'Ring Pull-Up': like(pull_up, {
    start: { hands: { at: [0.22, 2.2, 0.02], bar: [0.3, 0, 1], palm: [-1, 0, 0], elbow: [1, -0.2, 0] } },
    end: { hands: { at: [0.22, 2.2, 0.02], bar: [0.3, 0, 1], palm: [-1, 0, 0], elbow: [0.7, -1, 0] } },
    gear: [rings({ anchor: [0.26, 3, 0.02] })],
    view: [150, 6],
  }),
};
