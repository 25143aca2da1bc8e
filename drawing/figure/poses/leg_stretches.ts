/*
 * Describes static stretches as single held poses, with the camera view and any props they need.
 * Poses are assembled from small fragments for feet and hands, then passed through one helper that
 * wraps them as an end position and marks the right side as worked unless told otherwise. Where
 * feet or hands come as a pair, the left comes first and has positive x; a single value serves
 * both sides. The exported table gives the finished entries their names, deriving a few from
 * others by overriding fields.
 */
import type { Pose } from '../figure';
import { bandUnderFeet, rod } from '../gear';
import { wall } from '../room';
import type { Body } from '../skeleton';
import type { Point, Vector } from '../vectors';
import { like, onHips, onSide, palmDown, stand, underHead } from './stances';

// The right side is stretched.
const stretch = (pose: Pose, view: Point, more = {}) => ({ end: pose, view, worked: -1, ...more });
/**
 * Spread last inside stretch, so the explicit undefined replaces the default worked value of -1.
 * Leaving the key out would keep the right side marked.
 */
const both_sides = { worked: undefined };

const up = [0, 1, 0];
/**
 * The knee points down and the pitch of 165 turns the foot over, sole up. The x of -0.1 puts it on
 * the right, so a left foot must replace ball as a whole, as runners does.
 */
const kneeling = (z: number) => ({ ball: [-0.1, 0.085, z], pitch: 165, yaw: 0, knee: [0, -1, 0.6] });

/**
 * Here the right leg is the front one: its foot is at z 0.77 with toes raised by the negative
 * pitch, while the left knee is down behind the hips.
 */
const runners = stretch(
  {
    hip: [0, 0.47, -0.1],
    lean: 74,
    bend: 8,
    nod: -20,
    feet: [
      { ...kneeling(-0.62), ball: [0.1, 0.085, -0.62] },
      { ball: [-0.1, 0.158, 0.77], pitch: -60, yaw: 0, knee: [0, 1, 0.3] },
    ],
    hands: palmDown(0.24, 0.36, [0.5, 0, -1]),
  },
  [-74, 8],
);

const long_seat = { hip: [0, 0.11, 0], lean: 24, bend: 24, feet: { thigh: 114, point: -6 } };
/**
 * The second gear item is a function of the posed body, so the short rod joins the two feet
 * wherever the pose puts them, instead of repeating their coordinates.
 */
const seated_reach = stretch(
  {
    ...long_seat,
    hands: { hang: [-0.08, 0.14, 0.58], bar: [1, 0, 0], palm: [0, -1, 0], elbow: [0.8, -0.4, 0] },
  },
  [-70, 10],
  {
    ...both_sides,
    gear: [bandUnderFeet, ({ legs: [l, r] }: Body) => [rod(l.ball.o, r.ball.o, 0.012, 'dark')]],
  },
);

const toe_touch = stretch(
  {
    hip: [0, 0.91, -0.14],
    lean: 104,
    bend: 40,
    nod: 10,
    feet: stand(0.1),
    hands: { at: [0.12, 0.16, 0.2], open: [0, 0, -1], fingers: [0, -1, 0.3], elbow: [0.5, 0, 1] },
  },
  [-82, 7],
  both_sides,
);

const supine = { hip: [0, 0.105, 0], lean: -90 };
const flat_leg = { thigh: 0, point: 20 };
/**
 * Places both hands around the raised right knee. The left hand comes first and carries the across
 * flag because that knee is not on its own side. For an offset of [0.08, -0.24, 0.03] both hands
 * get x -0.08. The offset should have a positive x: a negative one would flip the first hand's
 * sign but not the second's. The with call returns a copy, so the caller's array stays unchanged.
 */
const holding = (offset: Vector, open = [0, 0, -1]) => [
  {
    knee: [-offset[0], offset[1], offset[2]],
    across: true,
    open,
    fingers: [-1, 0, 0],
    elbow: [1, 0.2, -0.2],
  },
  { knee: offset.with(0, -Math.abs(offset[0])), open, fingers: [1, 0, 0], elbow: [-1, 0.2, -0.2] },
];
const lying_hamstring = stretch(
  { ...supine, bend: 6, feet: [flat_leg, { thigh: 92, point: 0 }], hands: holding([0.08, -0.24, 0.03]) },
  [-72, 10],
);
const knee_to_chest = stretch(
  {
    ...supine,
    bend: 6,
    feet: [flat_leg, { thigh: 128, bend: 126, point: 10 }],
    hands: holding([0.06, -0.02, 0.07]),
  },
  [-66, 12],
);

const half_kneeling = stretch(
  {
    hip: [0, 0.46, 0.06],
    lean: -4,
    feet: [{ ball: [0.1, 0.03, 0.6], yaw: 0 }, kneeling(-0.66)],
    hands: onHips,
  },
  [-74, 8],
);
/**
 * The right foot is held up behind at z -0.3, just in front of the wall at -0.38, and free marks
 * it as off the floor. Move the foot and the wall together.
 */
const couch = stretch(
  {
    hip: [0, 0.5, 0.02],
    lean: 4,
    feet: [
      { ball: [0.1, 0.03, 0.56], yaw: 0 },
      { ball: [-0.1, 0.6, -0.3], pitch: 262, yaw: 0, knee: [0, -1, 0.2], free: true },
    ],
    hands: onHips,
  },
  [-74, 8],
  { gear: [wall({ z: -0.38, half: 0.45, height: 1.2 })] },
);

/**
 * The callers pass z 0.55 against a wall at 0.6, leaving 0.05 for the thickness of the hand.
 */
const onWall = (x: number, y: number, z: number) => ({
  at: [x, y, z],
  open: [0, 0, 1],
  fingers: up,
  elbow: [0.4, -1, 0],
});
const calf = stretch(
  {
    hip: [0, 0.85, -0.04],
    lean: 12,
    feet: [
      { ball: [0.1, 0.03, 0.3], yaw: 0 },
      { ball: [-0.1, 0.03, -0.3], yaw: 0 },
    ],
    hands: onWall(0.17, 1.28, 0.55),
  },
  [-82, 7],
  { gear: [wall({ z: 0.6, half: 0.4, height: 1.7 })] },
);

const heel_to_seat = { thigh: -10, bend: 138, point: 30 };
/**
 * The grip is placed relative to the ankle, so it follows the foot when the leg angles change. The
 * side-lying version keeps that anchor and replaces just the palm and elbow directions.
 */
const holdingFoot = { ankle: [0, 0, -0.01], bar: [1, 0, 0], palm: [0, 0, 1], elbow: [-0.4, 0, -1] };
const standing_quad = stretch(
  {
    hip: [0.03, 0.93, 0],
    feet: [{ ball: [0.07, 0.03, 0.1], yaw: 4 }, heel_to_seat],
    hands: [{ hang: [0.42, 0.26, 0.16], open: [0, -1, 0], elbow: [0, -0.3, -1] }, holdingFoot],
  },
  [-98, 7],
);
const side_quad = stretch(
  {
    ...onSide,
    feet: [{ thigh: 14, bend: 10, point: 20 }, heel_to_seat],
    hands: [underHead, { ...holdingFoot, palm: [1, 0, 0], elbow: [0, 1, -0.6] }],
  },
  [-14, 24],
);

/**
 * With x at 0.035 on either side of the middle and a roll of 82, the feet stand on their outer
 * edges, sole against sole.
 */
const soles = { ball: [0.035, 0.065, 0.4], yaw: 0, roll: 82, knee: [1, 0.2, 0.1] };
const butterfly = stretch(
  {
    hip: [0, 0.11, 0],
    lean: 8,
    feet: soles,
    hands: { at: [0.06, 0.14, 0.44], open: [-1, 0, 0], fingers: [-0.4, -1, 0.3], elbow: [1, 0, -0.2] },
  },
  [-24, 34],
  both_sides,
);
const wide_seat = stretch(
  {
    hip: [0, 0.11, 0],
    lean: 36,
    bend: 22,
    nod: -14,
    feet: { thigh: 126, out: 46 },
    hands: palmDown(0.14, 0.66, [0.8, 0.1, 0]),
  },
  [-24, 18],
  both_sides,
);
/**
 * The hips sit at x 0.16, towards the bent left leg, which leaves the right leg reaching out to x
 * -0.66.
 */
const side_lunge = stretch(
  {
    hip: [0.16, 0.38, -0.2],
    lean: 62,
    bend: 12,
    nod: -20,
    feet: [
      { ball: [0.34, 0.03, 0.06], yaw: 24, knee: [0.7, 0.3, 1] },
      { ball: [-0.66, 0.06, 0.04], yaw: 0, pitch: -20 },
    ],
    hands: palmDown(0.12, 0.34, [0.8, 0, -0.4]),
  },
  [-14, 10],
);

const crossed = { ball: [0.2, 0.5, 0.08], yaw: -80, knee: [-1, 0.3, 0.2], pointed: true };
/**
 * The raised leg here is the left, so the knee offsets have positive x for the left hand and the
 * across flag moves to the right hand, the reverse of holding. The crossed right leg is the one
 * marked as worked.
 */
const figure_four = stretch(
  {
    ...supine,
    bend: 8,
    feet: [{ thigh: 98, bend: 92 }, crossed],
    hands: [
      { knee: [0.08, -0.16, 0.05], open: [0, 0, -1], fingers: [-1, 0, 0], elbow: [1, 0.2, -0.2] },
      {
        knee: [-0.08, -0.16, 0.05],
        across: true,
        open: [0, 0, -1],
        fingers: [1, 0, 0],
        elbow: [-1, 0.2, -0.2],
      },
    ],
  },
  [-52, 16],
);
const seated_glute = stretch(
  {
    hip: [0, 0.11, 0],
    lean: 4,
    twist: -40,
    look: -24,
    feet: [{ thigh: 94 }, { ball: [0.24, 0.03, 0.46], yaw: -14, knee: [0, 1, 0.1] }],
    hands: [
      {
        knee: [-0.05, -0.03, 0.1],
        across: true,
        open: [0, 0, -1],
        fingers: [-1, 0, 0],
        elbow: [0.4, -0.4, 1],
      },
      { at: [-0.28, 0.035, -0.3], open: [0, -1, 0], fingers: [-0.4, 0, -1], elbow: [-1, 0, -0.4] },
    ],
  },
  [-34, 14],
);
const pigeon = stretch(
  {
    hip: [0, 0.17, 0],
    lean: 26,
    feet: [
      { thigh: -62, point: 60 },
      { ball: [0.24, 0.06, 0.34], yaw: -80, roll: 40, knee: [-1, 0, 0.8], pointed: true },
    ],
    hands: palmDown(0.24, 0.42, [0.6, 0, -0.6]),
  },
  [-48, 14],
);

/**
 * The bent-knee calf version lowers the hips from 0.85 to 0.72 and draws the rear foot in from z
 * -0.3 to -0.08. Its hands keep z 0.55 because the wall is inherited unchanged.
 */
export const leg_stretches = {
  stretch_hamstrings: lying_hamstring,
  stretch_hip_flexors: half_kneeling,
  stretch_calves: calf,
  stretch_quads: standing_quad,
  stretch_adductors: butterfly,
  stretch_glutes: knee_to_chest,
  "Runner's Stretch": runners,
  'Hamstring and Calf Stretch': seated_reach,
  'Standing Toe Touch': toe_touch,
  'Bent-Knee Calf Stretch': like(calf, {
    end: {
      hip: [0, 0.72, -0.06],
      lean: 8,
      feet: [
        { ball: [0.1, 0.03, 0.34], yaw: 0 },
        { ball: [-0.1, 0.03, -0.08], yaw: 0 },
      ],
      hands: onWall(0.17, 1.16, 0.55),
    },
  }),
  'Side-Lying Quad Stretch': side_quad,
  'Couch Stretch': couch,
  'Wide-Legged Seated Stretch': wide_seat,
  'Side Lunge Stretch': like(side_lunge, { listView: [8, 2] }),
  'Lying Figure-Four Stretch': figure_four,
  'Seated Glute Stretch': seated_glute,
  'Pigeon Stretch': pigeon,
};
