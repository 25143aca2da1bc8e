// What a fitness test asks for: for each test the poor answer, then the good one.
import type { Figure, Pose } from '../figure';
import { block, rod } from '../gear';
import { wall } from '../room';
import type { Point } from '../vectors';
import { onHips, palmDown, stand } from './stances';

const up = [0, 1, 0];
/**
 * An answer replaces whole fields of the pose, not parts of them. One that changes the hands
 * therefore spreads `idle` first, or it would lose the open palm and the elbow.
 */
const idle = { hang: [0.08, 0.53, 0.02], open: [-1, 0, 0], elbow: [0.3, 0, -1] };
const upright = { hip: [0, 0.93, 0], feet: stand(0.1), hands: idle };

/** The same pose twice, with what each answer changes. */
const pair = (
  pose: Pose,
  answers: [poor: Pose, good: Pose],
  view: Point,
  more: Partial<Figure> = {},
): Figure[] => answers.map(change => ({ end: { ...pose, ...change }, view, ...more }));

const from_side = [-88, 3];
const from_front = [0, 4];
/**
 * Keeps what lies below 1.02 in the list picture, for tests judged at the hips and knees.
 */
const legs = { below: 1.02 };
const square = { frame: { width: 560, height: 560 } };
const lying = { frame: { width: 800, height: 400 } };

/**
 * The knee's -0.34 points inward for the left leg and is mirrored for the right, so both knees
 * fall towards each other over feet that stay flat.
 */
const knees_in = { ball: [0.13, 0.03, 0.11], yaw: 2, knee: [-0.34, 0, 1] };
/**
 * `roll` turns the sole in, so -20 tips it outward and the ankle sinks to the inside.
 */
const leaning_ankle = { ball: [0.1, 0.03, 0.11], yaw: 10, roll: -20, knee: [-0.2, 0, 1] };

/**
 * The block's sizes count from its centre, so the top is at 0.44 + 0.03 = 0.47, and the hip of
 * `seated` at 0.57 rests 0.1 above it. The nested maps give four legs.
 */
const seat = [
  block([0, 0.44, -0.04], [0.2, 0.03, 0.2], 'dark', [0, 0, 1], 0.02),
  ...[-0.16, 0.16].flatMap(x => [-0.18, 0.1].map(z => rod([x, 0.42, z], [x, 0.02, z], 0.018, 'frame'))),
];
const seated = { hip: [0, 0.57, 0], hands: palmDown(0.25, -0.1, [0.4, 0, -1], 0.5) };
const sitting_foot = { ball: [0.1, 0.03, 0.53], yaw: 0, knee: [0, 1, 0.5] };
const table = [
  block([0, 0.74, -0.08], [0.5, 0.03, 0.24], 'dark', [0, 0, 1], 0.02),
  ...[-0.42, 0.42].flatMap(x => [-0.26, 0.1].map(z => rod([x, 0.72, z], [x, 0.02, z], 0.02, 'frame'))),
];
/**
 * The same 0.1 between hip and surface as on the seat: the table's top is at 0.77, the hip at
 * 0.87.
 */
const on_table = { hip: [0, 0.87, 0], hands: palmDown(0.28, -0.08, [0.4, 0, -1], 0.805) };

const supine = { hip: [0, 0.105, 0], lean: -90 };
const atSides = palmDown(0.27, 0.02, [1, 0, 0], 0.04);
const knees_bent = { ball: [0.11, 0.03, 0.5], yaw: 0, knee: [0, 1, 0] };
/**
 * Given by joints, so it lies in line with the pelvis whether the figure is on its back or face
 * down.
 */
const flat = { thigh: 0, point: 20 };
const pulled = { thigh: 128, bend: 126, point: 10 };
/**
 * Both hands hold the right knee: the left one needs `across` to reach for the other leg. Being
 * placed from the knee, they follow it when `pulled` is changed.
 */
const onKnee = [
  { knee: [0.06, -0.02, 0.07], across: true, open: [0, 0, -1], fingers: [-1, 0, 0], elbow: [1, 0.2, -0.2] },
  { knee: [-0.06, -0.02, 0.07], open: [0, 0, -1], fingers: [1, 0, 0], elbow: [-1, 0.2, -0.2] },
];
const door_frame = [block([-0.3, 0.62, 0.24], [0.05, 0.62, 0.05], 'frame', [0, 0, 1], 0.01)];

/**
 * `height` sets how steeply the knees point up: 1.3 is about 52 degrees above level, 0.12 about 7.
 * The feet stay together near the middle in both answers.
 */
const butterfly = (height: number) => ({
  ball: [0.035, 0.065, 0.38],
  yaw: 0,
  roll: 82,
  knee: [1, height, 0.1],
});

const prone = { hip: [0, 0.115, 0], lean: 90, look: 40 };
const underHead = { at: [0.12, 0.05, 0.6], open: [0, -1, 0], fingers: [-1, 0, 0.2], elbow: [1, 0, 0.1] };
/**
 * The left leg stays flat and the right one bends, matching `toAnkle`, which is the right hand.
 * That hand is placed from the ankle, so it goes along as the bend grows from 130 to 152.
 */
const bentBack = (bend: number) => [flat, { thigh: -2, bend, point: 30 }];
const toAnkle = { ankle: [0, 0.04, 0.02], bar: [1, 0, 0], palm: [0, 0, -1], elbow: [-1, 0.6, 0] };

/**
 * The left leg kneels, its knee pointing down and its foot behind; the right foot stands in front,
 * and it is the right knee that goes to the wall.
 */
const half_kneeling = {
  hip: [0, 0.5, -0.06],
  feet: [
    { ball: [0.1, 0.085, -0.62], pitch: 165, yaw: 0, knee: [0, -1, 0.6] },
    { ball: [-0.1, 0.03, 0.36], yaw: 0 },
  ],
  hands: onHips,
};

/**
 * A negative `down` puts the hand above the shoulder: -0.44 with 0.32 forward stays well off the
 * wall, -0.53 with -0.1 reaches back to it.
 */
const raised = (out: number, down: number, forward: number) => ({
  hang: [out, down, forward],
  open: [-1, 0, 0],
  fingers: up,
  elbow: [1, 0, 0],
});
/**
 * Above 0.1 the arm counts as off the floor and the fingers slope up with it; at 0.045 they lie
 * level. `arm_out` uses the same limit for the right arm alone.
 */
const spread = (height: number) => ({
  at: [0.7, height, -0.42],
  open: up,
  fingers: [1, height > 0.1 ? 0.3 : 0, 0],
  elbow: [0, -1, 0],
});
const arm_out = (height: number, z: number) => ({
  at: [-0.44, height, z],
  open: up,
  fingers: [0, height > 0.1 ? 0.6 : 0, -1],
  elbow: [-1, -0.4, 0.3],
});

/**
 * The left hand comes down behind the back and `fromBelow` is the right coming up. The wrists are
 * 1.47 - 1.03 = 0.44 apart in the poor answer and 1.41 - 1.105 = 0.305 in the good one.
 */
const overShoulder = (y: number) => ({
  at: [0.008, y, -0.15],
  open: [0, 0, 1],
  fingers: [-0.1, -1, 0],
  elbow: [0.5, 1, 0.1],
});
const fromBelow = (y: number) => ({
  at: [-0.008, y, -0.16],
  open: [0, 0, -1],
  fingers: [0.1, 1, 0],
  elbow: [-1, -0.6, -0.4],
});

/**
 * Keyed by number, each entry holding the poor figure first and the good one second. An empty `{}`
 * leaves the shared pose as it is: mostly that is the good answer, but in 849 it is the poor one,
 * and the good one brings the hip 0.16 forward. What both answers share belongs in the first
 * argument, so that just the judged difference shows.
 */
export const fitness_tests: Record<string, Figure[]> = {
  819: pair(upright, [{ hip: [0, 0.86, -0.03] }, {}], from_side, legs),
  820: pair(
    { ...upright, hands: { ...idle, hang: [0.03, 0.49, 0.2] } },
    [{ hip: [0, 0.925, 0.03], lean: 30, bend: -48, nod: 14 }, {}],
    from_side,
    { above: 0.72 },
  ),
  821: pair(
    upright,
    [{ hands: { ...idle, hang: [0.03, 0.51, 0.17], open: [0, 0, -1], forward: 0.03 } }, {}],
    [-84, 3],
    { above: 0.6 },
  ),
  822: pair(
    upright,
    [{ bend: 12, nod: -12, hands: { ...idle, hang: [0.05, 0.51, 0.1], forward: 0.09 } }, {}],
    from_side,
    { above: 1 },
  ),
  823: pair(upright, [{ lean: -6, bend: 44, nod: -30, hands: { ...idle, forward: 0.02 } }, {}], from_side, {
    above: 0.8,
  }),
  824: pair(upright, [{ feet: stand(0.19, { yaw: 46 }) }, { feet: stand(0.1, { yaw: 4 }) }], [0, 22], {
    below: 0.75,
  }),
  825: pair(upright, [{ feet: leaning_ankle }, { feet: stand(0.1, { yaw: 4 }) }], from_front, { below: 0.6 }),
  826: pair(
    upright,
    [{ hip: [0, 0.88, 0], feet: knees_in }, { feet: stand(0.11, { yaw: 4 }) }],
    from_front,
    legs,
  ),
  827: pair(
    upright,
    [{ hands: { ...idle, open: [0, 0, -1], fingers: [-0.1, -1, 0], elbow: [1, 0, -0.4] } }, {}],
    from_front,
    { above: 0.6 },
  ),
  843: pair(
    {
      hip: [0, 0.11, 0],
      lean: 2,
      hands: { at: [0.07, 0.15, 0.42], open: [-1, 0, 0], fingers: [-0.4, -1, 0.3], elbow: [1, 0, -0.2] },
    },
    [{ feet: butterfly(1.3) }, { feet: butterfly(0.12) }],
    [-10, 14],
    square,
  ),
  844: pair(
    { ...supine, bend: 4, hands: onKnee },
    [{ feet: [{ thigh: 38, bend: 34, point: 10 }, pulled] }, { feet: [flat, pulled] }],
    [-78, 7],
    lying,
  ),
  845: pair(
    { ...seated, lean: 2 },
    [
      { feet: [sitting_foot, { ball: [0.2, 0.66, 0.36], yaw: -80, knee: [-0.6, 1, 0], pointed: true }] },
      { feet: [sitting_foot, { ball: [0.2, 0.62, 0.38], yaw: -80, knee: [-1, 0.02, 0.3], pointed: true }] },
    ],
    [-14, 12],
    { gear: seat },
  ),
  846: pair(
    on_table,
    [{ feet: { thigh: 90, bend: 88, spin: -8 } }, { feet: { thigh: 90, bend: 88, spin: -40 } }],
    [-4, 8],
    { gear: table, ...square },
  ),
  847: pair(
    { ...supine, hands: atSides },
    [{ feet: [flat, { thigh: 56 }] }, { feet: [flat, { thigh: 98 }] }],
    [-84, 7],
    { gear: door_frame, frame: { width: 600, height: 460, margins: [16, 16] } },
  ),
  848: pair(
    { ...prone, hands: [underHead, toAnkle] },
    [{ feet: bentBack(130) }, { feet: bentBack(152) }],
    [-80, 8],
    lying,
  ),
  849: pair(half_kneeling, [{}, { hip: [0, 0.46, 0.1], lean: 6 }], [-84, 6], {
    gear: [wall({ z: 0.595, half: 0.4, height: 1.1 })],
    ...square,
  }),
  850: pair(
    { ...upright, feet: stand(0.12, { z: 0.26 }), hip: [0, 0.915, 0] },
    [{ hands: raised(0.04, -0.44, 0.32) }, { hands: raised(0.04, -0.53, -0.1) }],
    [-74, 5],
    { gear: [wall({ z: -0.175, half: 0.4, height: 2.15 })], above: 0.7 },
  ),
  851: pair(
    { ...supine, feet: knees_bent },
    [{ hands: spread(0.34) }, { hands: spread(0.045) }],
    [-20, 14],
    lying,
  ),
  853: pair(
    { ...supine, feet: knees_bent },
    [{ hands: [atSides, arm_out(0.26, -0.56)] }, { hands: [atSides, arm_out(0.05, -0.66)] }],
    [-58, 20],
    lying,
  ),
  854: pair(
    upright,
    [{ hands: [overShoulder(1.47), fromBelow(1.03)] }, { hands: [overShoulder(1.41), fromBelow(1.105)] }],
    [176, 6],
    { above: 1.02, marks_hands: true },
  ),
};
