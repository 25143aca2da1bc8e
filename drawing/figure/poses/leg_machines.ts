/*
 * Poses for leg exercises on machines, with a cable or band, and on the floor, along with the
 * machine parts built for them. Parts that move are functions of the body: they take their place
 * from ankles, knees, feet or pelvis, and so follow whatever pose is drawn. Fixed parts are plain
 * shapes. In most exercises start and end spread the same base pose and differ in the feet alone,
 * which keeps the trunk still while the leg works.
 */
import { roundAbout, straight } from '../arrow';
import type { Shape } from '../figure';
import { ball, band, bench, block, cable, disc, rod } from '../gear';
import type { Body } from '../skeleton';
import type { Point } from '../vectors';
import { add, mix, point, scale } from '../vectors';
import { onHips, onSide, stand, underHead } from './stances';

const bar = [1, 0, 0];
const ahead = [0, 0, 1];

/** A padded roll across both ankles, before or behind them, on an arm that turns about the knee. */
const roller =
  (before: number) =>
  ({ legs: [left, right] }: Body) => {
    // The offsets are in each ankle's own frame, so the roll stays on the same face of the shin as
    // the leg turns: 0.085 lies before it, -0.075 behind it.
    const at = mix(point(left.ankle, [0, 0.04, before]), point(right.ankle, [0, 0.04, before]), 0.5);
    const end = add(at, [-0.21, 0, 0]);
    // The roll is 0.4 long, so x = -0.21 is just past its right end. The arm goes from there to
    // the height and depth of the right knee but keeps x = -0.21, which leaves it in one upright
    // plane beside the leg.
    return [disc(at, bar, 0.045, 0.4), rod(end, [-0.21, ...right.knee.slice(1)], 0.02, 'frame')];
  };

const SEAT = 0.5;
/**
 * The pad's centre is 0.035 below SEAT and its half thickness is 0.035, so its top lies exactly at
 * SEAT. Only the back differs between machines; the frame is common to them.
 */
const seatWith = (back: Shape) => [
  back,
  block([0, SEAT - 0.035, 0.06], [0.2, 0.035, 0.22], 'dark', ahead, 0.03),
  rod([0, SEAT - 0.06, 0], [0, 0.03, 0], 0.03, 'frame'),
  rod([0, SEAT + 0.1, -0.22], [0, 0.03, -0.34], 0.026, 'frame'),
  rod([0, 0.03, -0.36], [0, 0.03, 0.22], 0.024, 'frame'),
  ...[-0.36, 0.22].map(z => rod([-0.22, 0.022, z], [0.22, 0.022, z], 0.024, 'frame')),
];
const seat = seatWith(block([0, SEAT + 0.33, -0.215], [0.17, 0.33, 0.035], 'dark', [0, 0.2, 1], 0.03));
const seated = {
  hip: [0, SEAT + 0.1, 0],
  lean: -12,
  nod: 6,
  hands: { at: [0.25, SEAT + 0.03, 0.02], bar: ahead, palm: [0, -1, 0], elbow: [0.5, 0, -1] },
};

const leg_extension = {
  start: { ...seated, feet: { thigh: 78, bend: 100 } },
  end: { ...seated, feet: { thigh: 78, bend: 4 } },
  gear: [seat, roller(0.085)],
  view: [-52, 12],
  arrow: 'foot',
};
/**
 * Unlike the roller, the added disc has a fixed place: it lies over the thighs, which stay at 78
 * degrees while the shins swing down and back.
 */
const seated_curl = {
  start: { ...seated, feet: { thigh: 78, bend: 6 } },
  end: { ...seated, feet: { thigh: 78, bend: 104 } },
  gear: [seat, roller(-0.075), disc([0, SEAT + 0.215, 0.34], bar, 0.045, 0.4)],
  view: [-74, 4],
  arrow: 'foot',
};

const face_down = {
  hip: [0, 0.64, 0],
  lean: 90,
  nod: -8,
  hands: { at: [0.21, 0.44, 0.5], bar: ahead, palm: [-1, 0, 0], elbow: [1, 0, 0.3] },
};
/**
 * The bench ends at z = -0.36, short of the knees, so the shins are free to bend. The thighs stay
 * in line with the trunk at 0.
 */
const lying_curl = {
  start: { ...face_down, feet: { thigh: 0, bend: 6 } },
  end: { ...face_down, feet: { thigh: 0, bend: 104 } },
  gear: [bench({ back: -0.36, front: 0.72, top: 0.515 }), roller(-0.075)],
  view: [-72, 12],
  arrow: 'foot',
};

/** Somebody who kneels behind and presses against the heels. */
const helper = ({ legs }: Body) => {
  // The rod is made with radius 0 and then given two radii, one for each end, so that the limb
  // tapers. They must come after the spread to take effect.
  const limb = (a: Point, b: Point, from: number, to: number) => ({
    ...rod(a, b, 0, 'frame'),
    radii: [from, to],
  });
  // The helper's trunk, head and legs stand at fixed points behind the lying figure. Only the
  // hands and arms below follow the ankles.
  const [hips, chest] = [
    [0, 0.3, -1.36],
    [0, 0.66, -1.16],
  ];
  return [
    limb(hips, chest, 0.11, 0.12),
    ball([0, 0.98, -1.06], 0.1, 'frame'),
    limb(chest, [0, 0.9, -1.08], 0.06, 0.05),
    ...legs.flatMap(({ ankle, side }) => {
      const hand = point(ankle, [0, 0.02, -0.06]);
      const shoulder = [0.17 * side, 0.74, -1.12];
      // The elbow is the middle between hand and shoulder, pushed 0.07 outwards and 0.08 down, so
      // the arm stays bent at any position of the heel.
      const elbow = add(mix(hand, shoulder, 0.5), [0.07 * side, -0.08, 0]);
      const knee = [0.15 * side, 0.075, -1.02];
      return [
        ball(hand, 0.04, 'frame'),
        limb(hand, elbow, 0.027, 0.037),
        limb(elbow, shoulder, 0.038, 0.055),
        limb([0.09 * side, 0.3, -1.36], knee, 0.085, 0.055),
        limb(knee, [0.12 * side, 0.07, -1.42], 0.05, 0.035),
      ];
    }),
  ];
};
const prone = {
  hip: [0, 0.12, 0],
  lean: 90,
  nod: -14,
  hands: { at: [0.13, 0.035, 0.62], open: [0, -1, 0], fingers: [-1, 0, 0.2], elbow: [1, 0, 0.1] },
};
/**
 * The arrow turns about z = -0.43 at hip height, roughly where the knees of the lying body are,
 * and sweeps 38 degrees upwards and towards the hips.
 */
const manual_curl = {
  start: { ...prone, feet: { thigh: 0, bend: 12, point: 20 } },
  end: { ...prone, feet: { thigh: 0, bend: 78, point: 10 } },
  gear: [helper],
  view: [-62, 14],
  arrow: roundAbout([0, 0.12, -0.43], bar, [0, 0.96, -0.88], 38),
};

// The sled of the leg press moves along this line, 42 degrees up.
const UP = [0, 0.669, 0.743];
/**
 * The distance is measured from [0, 0.42, 0], the hip of the reclined pose, so the two must move
 * together. For 0.47 the ankle is at y = 0.734, z = 0.349 and the ball at 0.867, 0.310.
 */
const press_feet = (distance: number) => {
  const ankle = add([0, 0.42, 0], scale(UP, distance));
  // The offsets 0.133 and -0.039 lead from ankle to ball at a pitch of -132, which sets the sole
  // square to the sled's line. Another pitch needs other offsets.
  return { ball: [0.15, ankle[1] + 0.133, ankle[2] - 0.039], pitch: -132, yaw: 6, knee: [0.3, 1, -0.2] };
};
const plate = ({ legs: [left, right] }: Body) => {
  // Taken from the balls of both feet, so the plate travels with them. The step along UP sets it
  // just beyond the soles, and [0, -0.04, 0.04], nearly square to UP, slides it down towards the
  // heels.
  const at = add(mix(left.ball.o, right.ball.o, 0.5), add(scale(UP, 0.05), [0, -0.04, 0.04]));
  return [
    block(at, [0.25, 0.2, 0.02], 'dark', UP),
    ...[1, -1].flatMap(side => [
      disc(add(at, add(scale(UP, 0.1), [0.33 * side, -0.05, 0.05])), bar, 0.15, 0.045),
      rod(
        add(at, [0.25 * side, -0.05, 0.05]),
        add(at, add(scale(UP, 0.1), [0.33 * side, -0.05, 0.05])),
        0.02,
        'frame',
      ),
      rod(add(at, [0.26 * side, 0, 0]), add(at, [0.27 * side, -0.23, 0.2]), 0.02, 'frame'),
    ]),
  ];
};
const reclined = {
  hip: [0, 0.42, 0],
  lean: -54,
  nod: 16,
  hands: { at: [0.25, 0.4, 0.05], bar: UP, palm: [-1, 0, 0], elbow: [0.6, 0, -1] },
};
/**
 * The ankles travel 0.32 along the sled's line and stop at 0.79, a little short of a straight leg.
 * The back pad is placed in the pelvis frame and leans with the trunk; the seat and the frame are
 * fixed.
 */
const leg_press = {
  start: { ...reclined, feet: press_feet(0.47) },
  end: { ...reclined, feet: press_feet(0.79) },
  gear: [
    plate,
    ({ pelvis }: Body) => [
      block(point(pelvis, [0, 0.36, -0.165]), [0.17, 0.36, 0.035], 'dark', pelvis.z, 0.03),
      block([0, 0.3, 0.02], [0.17, 0.03, 0.12], 'dark', [0, 0.3, 1], 0.03),
    ],
    ...[-0.27, 0.27].flatMap(x => [
      rod([x, 0.12, 0.16], [x, 0.86, 0.98], 0.022, 'frame'),
      rod([x, 0.86, 0.98], [x, 0.03, 0.98], 0.022, 'frame'),
      rod([x, 0.022, -0.45], [x, 0.022, 1], 0.022, 'frame'),
    ]),
    rod([0, 0.5, -0.5], [0, 0.03, -0.42], 0.026, 'frame'),
  ],
  view: [-58, 12],
  arrow: 'foot',
};

const opened = (out: number) => ({ thigh: 80, bend: 86, out });
const kneePads =
  (outwards: number) =>
  ({ legs }: Body) =>
    legs.flatMap(({ knee, ankle, side }) => {
      // With outwards = 1 the pad lies outside the knee, for pushing apart; with -1 it lies
      // inside, for pressing together. Multiplying by side mirrors it for the other leg.
      const aside = [outwards * side * 0.085, 0, -0.06];
      return [
        block(add(knee, aside), [0.022, 0.085, 0.085], 'dark', ahead, 0.02),
        rod(add(knee, add(aside, [0, -0.06, 0])), [0.09 * side, 0.26, 0.1], 0.02, 'frame'),
        rod(add(ankle.o, [-0.06, -0.08, 0.04]), add(ankle.o, [0.06, -0.08, 0.04]), 0.016, 'frame'),
      ];
    });
// Seen from behind, past a narrow back and with the hands before the chest, the muscle lies open.
const before_chest = {
  ...seated,
  lean: 4,
  hands: { chest: [0.05, 0.1, 0.25], bar: [0.3, 1, 0], palm: [-1, 0, 0], elbow: [1, -0.6, 0] },
};
/**
 * The back pad is 0.1 to either side instead of 0.17, and shorter, so it needs the extra rod to
 * join it to the seat's frame.
 */
const abduction = {
  start: { ...before_chest, feet: opened(2) },
  end: { ...before_chest, feet: opened(36) },
  gear: [
    seatWith(block([0, SEAT + 0.42, -0.2], [0.1, 0.16, 0.035], 'dark', [0, 0.1, 1], 0.03)),
    rod([0, SEAT + 0.42, -0.22], [0, SEAT + 0.08, -0.22], 0.024, 'frame'),
    kneePads(1),
  ],
  view: [-136, 16],
  arrow: 'foot',
};
const adduction = {
  start: { ...seated, feet: opened(36) },
  end: { ...seated, feet: opened(6) },
  gear: [seat, kneePads(-1)],
  view: [-14, 34],
  arrow: 'foot',
};

const on_side = {
  ...onSide,
  hands: [underHead, { chest: [0, 0.02, 0.28], open: [1, 0, 0], fingers: [0.6, 0, 1], elbow: [-1, 0, 0.3] }],
};
/**
 * The left leg, underneath, keeps still while the right one goes from out -4 to 38; worked is
 * negative like the x of that right side.
 */
const side_leg_raise = {
  start: { ...on_side, feet: [{ thigh: 4 }, { thigh: 0, out: -4 }] },
  end: { ...on_side, feet: [{ thigh: 4 }, { thigh: -2, out: 38 }] },
  view: [162, 14],
  worked: -1,
  arrow: 'foot',
};
const heels = [
  { thigh: 48, bend: 88, point: 20 },
  { thigh: 48, bend: 88, point: 20 },
];
/**
 * The lower leg is the very same entry in both poses. The upper one keeps nearly the same thigh
 * and bend and turns by out and spin, so the knee opens while the heels stay close.
 */
const clamshell = {
  start: { ...on_side, feet: heels },
  end: { ...on_side, feet: [heels[0]!, { thigh: 52, bend: 90, out: 36, spin: 38, point: 20 }] },
  view: [156, 20],
  worked: -1,
  arrow: straight([-0.28, 0.54, 0.34], [-0.28, 0.82, 0.34]),
};

const half_squat = { hip: [0, 0.78, -0.14], lean: 26, nod: -12, hands: onHips };
/**
 * The left foot stays at x = 0.16 and the right one steps out to -0.46. The hips move by -0.14,
 * about half the step, which keeps them between the feet. The band is given by functions of the
 * body and stretches with the ankles.
 */
const band_walk = {
  start: { ...half_squat, feet: stand(0.16) },
  end: {
    ...half_squat,
    hip: [-0.14, 0.76, -0.14],
    feet: [
      { ball: [0.16, 0.03, 0.11], yaw: 4 },
      { ball: [-0.46, 0.03, 0.11], yaw: 4 },
    ],
  },
  gear: [
    band(
      ({ legs }: Body) => add(legs[0].ankle.o, [0.03, 0.07, 0]),
      ({ legs }: Body) => add(legs[1].ankle.o, [-0.03, 0.07, 0]),
    ),
  ],
  view: [164, 8],
  arrow: 'foot',
};

const holding = {
  hip: [0.03, 0.93, 0],
  hands: [
    { at: [0.42, 1.02, 0.16], bar: [0, 1, 0], palm: [1, 0, 0], elbow: [0.4, -0.4, -1] },
    { chest: [-0.17, -0.1, 0.03], open: [1, 0, 0], fingers: [0.2, -0.5, 1], elbow: [-1, 0, -0.5] },
  ],
};
/**
 * The cable starts low at x = 0.5, beyond the standing left leg, so it pulls the right ankle
 * inwards and the leg moves out against it, from -6 to 36.
 */
const cable_abduction = {
  start: {
    ...holding,
    feet: [
      { ball: [0.08, 0.03, 0.1], yaw: 4 },
      { thigh: 6, out: -6 },
    ],
  },
  end: {
    ...holding,
    feet: [
      { ball: [0.08, 0.03, 0.1], yaw: 4 },
      { thigh: 4, out: 36 },
    ],
  },
  gear: [
    cable({
      from: [0.5, 0.14, 0.16],
      post: [0.56, 0.16],
      handle: 'strap',
      ankle: 1,
      height: 1.5,
      framed: true,
    }),
  ],
  view: [166, 8],
  worked: -1,
  arrow: 'foot',
};

export const leg_machines = {
  leg_extension,
  leg_curl: lying_curl,
  leg_press,
  hip_abduction: abduction,
  hip_adduction: adduction,
  'Seated Leg Curl': seated_curl,
  'Prone Manual Hamstring': manual_curl,
  'Side-Lying Leg Raise': side_leg_raise,
  Clamshell: clamshell,
  'Lateral Band Walk': band_walk,
  'Cable Hip Abduction': cable_abduction,
};
