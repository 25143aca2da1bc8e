/*
 * Builds walking, running and related poses, a good part of them from one snapshot in which the
 * left foot pushes off and the right leg swings forward. `stride` makes that snapshot from a few
 * angles, while `uphill` and `onDeck` take a finished pose and refit it to a ramp or a treadmill.
 * For three of the exercises `twoSteps` mirrors the snapshot and puts passing poses between,
 * giving a closed path for the film. Feet come in two kinds, placed by a `ball` point or by leg
 * angles from the hip, and the refitting functions move the first kind only.
 */
import { straight } from '../arrow';
import { between, through } from '../between';
import type { Both, Foot, Hand, Pose } from '../figure';
import { ball, block, dumbbells, rod } from '../gear';
import { water } from '../room';
import { type Body, bothSides } from '../skeleton';
import { add, point } from '../vectors';
import { hangingBeside, like, onHips, rightOf } from './stances';

/**
 * Shared view and arrow. It is spread last into the basic gaits, so a variant that needs its own
 * view or arrow has to set it after the spread.
 */
const onwards = { view: [-68, 8], arrow: straight([0, 1.1, 0.62], [0, 1.1, 1]) };

/**
 * The left hand leads because the right leg is the one swinging forward. `far` scales the reach
 * both ways: at 1 the front hand is at z 0.34 and the rear one at -0.16, at 0.2 they draw in to
 * about 0.29 and -0.08.
 */
const armsBent = (far = 1) => [
  { chest: [0.13, 0.06 + 0.06 * far, 0.28 + 0.06 * far], elbow: [0.3, -1, -0.3] },
  { chest: [-0.25, -0.04, -0.06 - 0.1 * far], elbow: [-0.3, 0.2, -1] },
];
interface Stride {
  /**
   * The z of the pushing foot, so it is negative when that foot is behind the hip.
   */
  behind: number;
  pitch: number;
  /**
   * Degrees from hanging straight down, positive to the front; values above 90 lift the knee over
   * the hip.
   */
  thigh: number;
  bend: number;
  hip?: number;
  lean?: number;
  far?: number;
}

const stride = ({ behind, pitch, thigh, bend, hip = 0.93, lean = 8, far = 1 }: Stride) => ({
  hip: [0, hip, 0],
  lean,
  feet: [
    { ball: [0.07, 0.03, behind], pitch, yaw: 0 },
    { thigh, bend, point: 8 },
  ],
  hands: armsBent(far),
});
const run = { end: stride({ behind: -0.35, pitch: 58, thigh: 74, bend: 94 }), ...onwards };
const jog = { end: stride({ behind: -0.2, pitch: 34, thigh: 40, bend: 66, lean: 5, far: 0.2 }), ...onwards };
/**
 * The hip drops to 0.88 because the foot is further back. From hip to ball the leg then spans
 * about 0.97, much the same as in `run`, where 0.9 down and 0.35 back also give about 0.97. Moving
 * `behind` without `hip` would change how far the leg must reach.
 */
const sprint = {
  end: stride({ behind: -0.47, pitch: 66, thigh: 116, bend: 112, hip: 0.88, lean: 26, far: 1.6 }),
  ...onwards,
};

/**
 * Both `hang` offsets have a positive first number, whereas `open` and `elbow` are directions and
 * are written mirrored for the right hand.
 */
const armsLow = [
  { hang: [0.05, 0.48, 0.24], open: [-1, 0, 0], elbow: [0.2, 0, -1] },
  { hang: [0.05, 0.5, -0.2], open: [1, 0, 0], elbow: [-0.2, 0, -1] },
];
const steps = [
  { ball: [0.08, 0.03, -0.23], pitch: 36, yaw: 0 },
  { ball: [-0.08, 0.075, 0.39], pitch: -22, yaw: 0 },
];
const walk = { end: { hip: [0, 0.905, 0], lean: 3, feet: steps, hands: armsLow }, ...onwards };

/**
 * The new left limb is the mirrored right one and the reverse. `rightOf` is used in both
 * directions, so it has to remain a plain reflection. The empty default covers poses that leave
 * out feet or hands.
 */
function swapped<Limb extends Hand | Foot>(limbs: Both<Limb> = {} as Limb): Limb[] {
  const [left, right] = bothSides(limbs);
  return [rightOf(right), rightOf(left)];
}
/**
 * Trunk values are carried over unmirrored, so this suits poses whose hip lies at x 0 and whose
 * trunk doesn't turn sideways, as in the three gaits that are filmed.
 */
const otherSide = ({ feet, hands, ...trunk }: Pose): Pose => ({
  ...trunk,
  feet: swapped(feet),
  hands: swapped(hands),
});

/** Two steps for the film, with the feet `passing` each other between the left one's push and the right one's. */
function twoSteps(push: Pose, passing: Pose) {
  // The spread puts the passing pose's hip and feet over the halfway blend, while lean and hands
  // stay blended. The path ends on the pose it began with, so the film can repeat without a jump.
  const half = { ...between(push, otherSide(push), 0.5), ...passing };
  return through(push, half, otherSide(push), otherSide(half), push);
}
/**
 * The right foot is planted and the left one is folded to swing through, following on from a push
 * by the left. Hands and lean are left out on purpose so that `twoSteps` can supply them.
 */
const landing = (hip: number, at: number, bend: number) => ({
  hip: [0, hip, 0],
  feet: [
    { thigh: 8, bend, point: 20 },
    { ball: [-0.07, 0.03, at], pitch: 0, yaw: 0 },
  ],
});

/** The same pose on ground that rises by `slope` degrees. */
function uphill(pose: Pose, slope = 11): Pose {
  // Ground height under a point at depth z. At 11 degrees a foot at z -0.35 goes down by about
  // 0.068, and one in front of the origin goes up.
  const rise = (z: number) => z * Math.tan((slope * Math.PI) / 180);
  // Subtracting the slope from the pitch tilts the sole with the ground, so a pitch of 58 becomes
  // 47. Feet given by angles are left as they are, since they hang from the hip.
  const feet = bothSides(pose.feet ?? {}).map((foot: Foot) =>
    foot.ball
      ? { ...foot, ball: add(foot.ball, [0, rise(foot.ball[2] ?? 0), 0]), pitch: (foot.pitch ?? 0) - slope }
      : foot,
  );
  return { ...pose, hip: add(pose.hip ?? [], [0, -0.06, -0.02]), lean: (pose.lean ?? 0) + 7, feet };
}
/**
 * 0.192 radians is 11 degrees, the default slope in `uphill`. The two must change together or the
 * feet won't meet the ramp.
 */
const normal = [0, Math.cos(0.192), -Math.sin(0.192)];
const ramp = [block([0, -0.045, 0.02], [0.3, 0.72, 0.03], 'frame', normal, 0.012)];
const on_ramp = { gear: ramp, floor: false, view: [-72, 8] };

/**
 * Height of the belt's upper face. The base block is centred 0.05 below it with a half-height of
 * 0.05, so its top comes out at exactly 0.14.
 */
const DECK = 0.14;
const treadmill = [
  block([0, DECK - 0.05, 0.0], [0.26, 0.05, 0.66], 'dark', [0, 0, 1], 0.02),
  ...[-0.28, 0.28].flatMap(x => [
    rod([x, 0.05, 0.58], [x, 1.2, 0.72], 0.024, 'frame'),
    rod([x, 1.06, 0.7], [x, 1.02, 0.34], 0.02, 'frame'),
  ]),
  block([0, 1.24, 0.72], [0.3, 0.08, 0.025], 'dark', [0, 0.5, -1], 0.015),
];
/**
 * Lifts hip and planted feet by the same amount, keeping the leg's shape: hip 0.93 becomes 1.07
 * and a ball at 0.03 becomes 0.17. Hands aren't touched, so they must be given relative to the
 * body, not by `at`.
 */
const onDeck = (pose: Pose) => ({
  ...pose,
  hip: add(pose.hip ?? [], [0, DECK, 0]),
  feet: bothSides(pose.feet ?? {}).map((foot: Foot) =>
    foot.ball ? { ...foot, ball: add(foot.ball, [0, DECK, 0]) } : foot,
  ),
});
const running_belt = { gear: treadmill, view: [-58, 9] };

const backpack = ({ chest }: Body) => [
  block(point(chest, [0, 0.07, -0.21]), [0.13, 0.21, 0.085], 'dark', chest.z, 0.05),
];
/**
 * The poles are computed from the grips so they follow the swinging arms, with their tips near the
 * floor and behind the hands.
 */
const poles = ({ arms }: Body) =>
  arms.map(({ grip }, i: number) =>
    rod(add(grip, [0, 0.07, 0.02]), [grip[0], 0.02, grip[2] - (i ? 0.3 : 0.34)], 0.01, 'dark'),
  );
const poleGrip = [
  { hang: [0.06, 0.32, 0.42], bar: [0, 1, 0.35], palm: [-1, 0, 0], elbow: [0.2, -1, -0.4] },
  { hang: [0.06, 0.56, -0.16], bar: [0, 1, 0.35], palm: [1, 0, 0], elbow: [-0.2, 0, -1] },
];

const on_spot = { ball: [0.09, 0.03, 0.1], yaw: 2 };
const inPlace = (foot: Foot) => ({
  end: { hip: [0.02, 0.93, 0], lean: 4, feet: [on_spot, foot], hands: armsBent(0.7) },
  start: { hip: [0.02, 0.93, 0], lean: 4, feet: [on_spot, { thigh: 0 }], hands: armsBent(0.7) },
  view: [-66, 8],
  arrow: 'foot',
});

/**
 * Block sizes are half-extents, so step `i` reaches from the floor to 0.17 times `i`. Counting
 * starts at 1 because step 0 would have no height.
 */
const stair = (i: number) =>
  block([0, 0.085 * i, 0.28 * i - 0.12], [0.32, 0.085 * i, 0.14], 'frame', [0, 0, 1], 0.01);
/**
 * The feet rest 0.03 above their steps: 0.2 over step 1, whose top is at 0.17, and 0.54 over step
 * 3, at 0.51. A new step height therefore means new foot positions.
 */
const stairs = {
  end: {
    hip: [0, 1.04, 0.05],
    lean: 12,
    feet: [
      { ball: [0.1, 0.2, 0.12], yaw: 0, pitch: 26 },
      { ball: [-0.1, 0.54, 0.68], yaw: 0 },
    ],
    hands: armsBent(0.6),
  },
  gear: [1, 2, 3, 4].map(stair),
  view: [-64, 9],
  arrow: straight([0, 1.5, 0.5], [0, 1.75, 0.9]),
};
const aerobics = {
  start: { hip: [0, 0.93, -0.2], feet: { ball: [0.1, 0.03, -0.08], yaw: 4 }, hands: onHips },
  end: {
    hip: [0, 0.98, 0.12],
    lean: 6,
    feet: [
      { ball: [0.1, 0.03, -0.1], yaw: 0, pitch: 44 },
      { ball: [-0.1, 0.2, 0.34], yaw: 0 },
    ],
    hands: armsBent(0.8),
  },
  gear: [block([0, 0.085, 0.3], [0.42, 0.085, 0.2], 'dark', [0, 0, 1], 0.02)],
  view: [-46, 10],
  arrow: 'head',
};

const carry = like(walk, {
  end: { hands: hangingBeside },
  gear: [dumbbells({ radius: 0.075 })],
  view: [-48, 8],
});
const tiptoe = {
  end: {
    hip: [0, 0.96, 0],
    feet: [
      { ball: [0.08, 0.03, -0.08], pitch: 50, yaw: 0 },
      { ball: [-0.08, 0.03, 0.26], pitch: 34, yaw: 0 },
    ],
    hands: onHips,
  },
  view: [-74, 6],
  below: 1,
  arrow: straight([0, 0.5, 0.5], [0, 0.5, 0.86]),
};

const standing_leg = { ball: [0.09, 0.03, 0.14], yaw: 0, knee: [0.1, 0, 1] };
const balance = [
  { chest: [0.5, 0.02, 0.22], elbow: [0.4, -0.3, -1], open: [0, -1, 0] },
  { chest: [-0.46, -0.12, -0.24], elbow: [-0.4, 0, -1], open: [0, -1, 0] },
];
/**
 * The standing foot and the arms are the same at both ends. The trunk tips from 12 to -4 as the
 * right thigh swings from -28 to 42, balancing the leg.
 */
const kick = {
  start: {
    hip: [0.02, 0.9, 0],
    lean: 12,
    feet: [standing_leg, { thigh: -28, bend: 88, point: 40 }],
    hands: balance,
  },
  end: {
    hip: [0.02, 0.9, 0],
    lean: -4,
    feet: [standing_leg, { thigh: 42, bend: 18, point: 30 }],
    hands: balance,
  },
  gear: [ball([-0.1, 0.11, 0.8], 0.11, 'frame')],
  view: [-64, 8],
  arrow: 'foot',
};

/**
 * In the suitcase carry the left arm keeps the walking swing, while the right one takes a mirrored
 * copy of the loaded hand, because a pair of hands is given side by side.
 */
export const runs = {
  walk,
  run,
  stairs,
  carry,
  heel_toe_walk: tiptoe,
  soccer: kick,
  Walking: { ...walk, path: twoSteps(walk.end, landing(0.93, 0.1, 44)) },
  Running: { ...run, path: twoSteps(run.end, landing(0.9, 0.16, 104)) },
  Jogging: { ...jog, path: twoSteps(jog.end, landing(0.9, 0.14, 70)) },
  'Sprint Intervals': sprint,
  'Hill Running': { end: uphill(run.end), ...on_ramp, arrow: straight([0, 1.2, 0.7], [0, 1.28, 1.04]) },
  'Trail Running': {
    end: uphill(jog.end),
    ...on_ramp,
    gear: [
      ramp,
      ball([0.16, 0.0, 0.2], 0.05, 'frame'),
      ball([-0.2, -0.06, -0.08], 0.06, 'frame'),
      ball([0.1, 0.09, 0.56], 0.06, 'frame'),
    ],
    arrow: straight([0, 1.2, 0.66], [0, 1.28, 1]),
  },
  'Treadmill Running': { end: onDeck(run.end), ...running_belt },
  'Treadmill Walking': { end: onDeck(walk.end), ...running_belt },
  'Incline Treadmill Walking': { end: onDeck(uphill(walk.end, 6)), ...running_belt, view: [-74, 9] },
  'Water Running': {
    end: run.end,
    gear: [water({ y: 0.52, yaw: -60, deep: 0.5 })],
    view: [-60, 12],
    floor: false,
  },
  Hiking: { end: uphill(walk.end), ...on_ramp, gear: [ramp, backpack] },
  'Nordic Walking': like(walk, { end: { hands: poleGrip }, gear: [poles] }),
  'Power Walking': like(walk, { end: { lean: 6, hands: armsBent(1) } }),
  'High Knees': inPlace({ thigh: 104, bend: 96, point: 16 }),
  'Butt Kicks': inPlace({ thigh: 4, bend: 132, point: 16 }),
  'Step Aerobics': aerobics,
  'Suitcase Carry': like(carry, {
    end: { hands: [armsLow[0]!, rightOf(hangingBeside)] },
    gear: [dumbbells({ radius: 0.075, hand: 'right' })],
    view: [-30, 8],
    worked: 1,
  }),
};
