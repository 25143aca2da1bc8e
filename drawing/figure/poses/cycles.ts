/*
 * Builds the cycling figures from one circular foot path instead of a start and an end pose.
 * `onPedals` turns a moment of the turn into two feet, `pedalling` wraps that into a pose, a path
 * for the film and an arrow, and each figure adds its gear and view. Gear that must touch the body
 * is given as functions of the solved `Body`, so pedals and handlebar follow the feet and hands,
 * while frames and wheels stand still.
 */
import { roundAbout } from '../arrow';
import type { Pose } from '../figure';
import { block, disc, ring, rod } from '../gear';
import type { Body } from '../skeleton';
import type { Point } from '../vectors';
import { add } from '../vectors';

const X = [1, 0, 0];
const ahead = [0, 0, 1];

/**
 * Takes the crank first and returns a function of the body, which can then be put in a gear list
 * and gives new pedals for each pose.
 */
const pedals =
  (crank: Point) =>
  ({ legs }: Body) => [
    disc(crank, X, 0.09, 0.05, 'frame'),
    ...legs.flatMap(({ ball: { o }, side }) => {
      // The pedal lies 0.045 below the ball of the foot and 0.02 behind it. The crank arm takes y
      // and z from the crank and this pedal but one x for both ends, so it turns in an upright
      // plane close to the middle.
      const pedal = add(o, [0, -0.045, -0.02]);
      return [
        block(pedal, [0.05, 0.012, 0.045], 'dark', ahead, 0.008),
        rod([0.045 * side, ...crank.slice(1)], [0.045 * side, ...pedal.slice(1)], 0.014, 'steel'),
      ];
    }),
  ];

const CRANK = [0, 0.34, 0];
/** The feet on the pedals, a part `t` of a turn after the left one was `begin` of a turn past the lowest point. */
interface Pedals {
  /**
   * Centre of the circle that the balls of the feet follow, not of the crank: in `round` its 0.385
   * is the crank's 0.34 plus the 0.045 from pedal to foot.
   */
  middle: [y: number, z: number];
  radius: number;
  begin: number;
  /**
   * Mean lift of the heel in degrees; `onPedals` swings it by 3 either way, so 11 gives 8 at the
   * lowest point and 14 at the highest.
   */
  pitch: number;
  knee: Point;
}

/**
 * Returns [left, right], the right foot half a turn on. With `round` at t = 0 the left ball is at
 * height 0.385 - 0.17 = 0.215 and the right at 0.555; at t = 0.25 the left has gone back to z =
 * 0.05 - 0.17 = -0.12. At t = 1 the feet are where they began, so the film can loop.
 */
const onPedals = (t: number, { middle: [y, z], radius, begin, pitch, knee }: Pedals) =>
  [0, 0.5].map(half => {
    const angle = 2 * Math.PI * (t + half + begin);
    const side = half ? -1 : 1;
    return {
      ball: [0.1 * side, y - radius * Math.cos(angle), z - radius * Math.sin(angle)],
      pitch: pitch - 3 * Math.cos(angle),
      yaw: 0,
      knee,
    };
  });
const round: Pedals = { middle: [0.385, 0.05], radius: 0.17, begin: 0, pitch: 11, knee: ahead };
/**
 * `feet` comes after the spread and replaces any in `pose`; hip, trunk and hands stay still. `end`
 * is the path's own first moment, so the still picture and the film agree. The arrow is drawn at x
 * = -0.3, beside the right leg, and scales with the radius.
 */
const pedalling = (pose: Pose, pedals_at = round) => {
  const { middle, radius } = pedals_at;
  const poseAt = (t: number) => ({ ...pose, feet: onPedals(t, pedals_at) });
  const beside = [-0.3, ...middle];
  return {
    end: poseAt(0),
    path: poseAt,
    arrow: roundAbout(beside, X, add(beside, [0, radius * 0.3, -radius * 1.75]), 250),
  };
};
const saddle = ([y, z]: [y: number, z: number]) => [
  block([0, y, z], [0.06, 0.02, 0.12], 'dark', ahead, 0.02),
  rod([0, y, z], CRANK, 0.024, 'frame'),
];

const bar = (y: number, z: number) => ({
  at: [0.2, y, z],
  bar: X,
  palm: [0, -1, 0.2],
  elbow: [0.5, -1, -0.2],
});
/**
 * Drawn from grip to grip and 0.06 beyond each, so it fits any width of hands: with `bar` at 0.2
 * it reaches 0.26.
 */
const handlebar = ({ arms: [left, right] }: Body) => [
  rod(add(left.grip, [0.06, 0, 0]), add(right.grip, [-0.06, 0, 0]), 0.015, 'dark'),
];

/**
 * Used by two figures, so a change here shows in both. The saddle at 0.93 lies about 0.1 under a
 * seated hip at 1.035; the Spinning hip at 1.14 is clear of it.
 */
const home_trainer = [
  saddle([0.93, -0.25]),
  pedals(CRANK),
  handlebar,
  rod([0, 0.06, 0.46], [0, 1.12, 0.36], 0.032, 'frame'),
  rod(CRANK, [0, 0.34, 0.44], 0.03, 'frame'),
  rod([0, 0.34, 0], [0, 0.04, -0.36], 0.028, 'frame'),
  disc([0, 0.34, 0.42], X, 0.23, 0.07, 'dark'),
  block([0, 1.22, 0.42], [0.09, 0.06, 0.015], 'dark', [0, 0.5, -1], 0.01),
  ...[-0.38, 0.52].map(z => rod([-0.24, 0.03, z], [0.24, 0.03, z], 0.028, 'frame')),
];
const stationary = {
  ...pedalling({ hip: [0, 1.035, -0.24], lean: 18, nod: -8, hands: bar(1.14, 0.32) }),
  gear: home_trainer,
  view: [-62, 9],
};

const wheel = (z: number) => [
  ring([0, 0.34, z], X, 0.325, 0.014),
  disc([0, 0.34, z], X, 0.03, 0.08, 'steel'),
];
const tube = (a: Point, b: Point) => rod([0, ...a], [0, ...b], 0.017, 'steel');
/**
 * The tubes repeat the crank's [0.34, 0] and the wheels' 0.62 and -0.46 as plain numbers, so they
 * must be changed along with `CRANK` or the wheels.
 */
const bicycle = [
  saddle([0.93, -0.25]),
  pedals(CRANK),
  handlebar,
  wheel(0.62),
  wheel(-0.46),
  tube([0.84, -0.2], [0.84, 0.38]),
  tube([0.34, 0], [0.76, 0.42]),
  tube([0.98, 0.36], [0.34, 0.62]),
  tube([0.34, 0], [0.34, -0.46]),
  tube([0.82, -0.2], [0.34, -0.46]),
];
const road_bike = {
  ...pedalling({ hip: [0, 1.035, -0.26], lean: 44, bend: 8, nod: -34, hands: bar(0.98, 0.42) }),
  gear: bicycle,
  view: [-70, 7],
};

const far_crank = [0, 0.5, 0.56];
/**
 * A `begin` of 0.75 starts with the left leg stretched: z = 0.555 + 0.166 = 0.721, and the right
 * foot nearest at 0.389. The pitch of -55 turns the toes up, for pedals in front of the body.
 */
const lying: Pedals = { middle: [0.54, 0.555], radius: 0.166, begin: 0.75, pitch: -55, knee: [0, 1, 0.3] };
const recumbent = {
  ...pedalling(
    {
      hip: [0, 0.56, -0.2],
      lean: -26,
      nod: 8,
      hands: { at: [0.25, 0.56, -0.12], bar: ahead, palm: [0, -1, 0], elbow: [0.5, 0, -1] },
    },
    lying,
  ),
  gear: [
    block([0, 0.425, -0.16], [0.18, 0.035, 0.17], 'dark', ahead, 0.03),
    block([0, 0.8, -0.5], [0.17, 0.28, 0.035], 'dark', [0, 0.48, 1], 0.03),
    disc(far_crank, X, 0.17, 0.09, 'dark'),
    ({ legs }: Body) =>
      legs.map(({ ball: { o }, side }) =>
        rod([0.06 * side, ...far_crank.slice(1)], [0.1 * side, o[1], o[2] + 0.03], 0.016, 'steel'),
      ),
    rod([0, 0.4, -0.2], [0, 0.1, -0.3], 0.03, 'frame'),
    rod([0, 0.1, -0.45], [0, 0.1, 0.75], 0.034, 'frame'),
    rod([0, 0.45, 0.56], [0, 0.1, 0.62], 0.04, 'frame'),
    rod([0, 0.1, 0.72], [0, 1, 0.8], 0.026, 'frame'),
    block([0, 1.04, 0.8], [0.1, 0.07, 0.018], 'dark', [0, 0.2, -1], 0.01),
    ...[-0.45, 0.75].map(z => rod([-0.22, 0.03, z], [0.22, 0.03, z], 0.028, 'frame')),
    ...[0.22, -0.22].map(x => rod([x, 0.54, -0.2], [x, 0.54, -0.02], 0.016, 'frame')),
  ],
  view: [-60, 11],
};

/**
 * In Mountain Biking `at` and `elbow` must follow the spread of `bar` to win over its values; the
 * handlebar widens by itself to the hands at 0.3.
 */
export const cycles = {
  cycle: stationary,
  Cycling: road_bike,
  'Recumbent Bike': recumbent,
  Spinning: {
    ...pedalling({ hip: [0, 1.14, -0.06], lean: 34, nod: -18, hands: bar(1.16, 0.36) }),
    gear: home_trainer,
    view: [-48, 9],
  },
  'Mountain Biking': {
    ...pedalling({
      hip: [0, 1.13, -0.2],
      lean: 46,
      nod: -30,
      hands: { ...bar(1, 0.36), at: [0.3, 1, 0.36], elbow: [1, -0.2, 0] },
    }),
    gear: bicycle,
    view: [-46, 10],
  },
};
