/*
 * Describes squats as a standing pose and a low one, with the feet planted in the same place in
 * both. The barbell squat is the base, the bodyweight one is derived from it, and further variants
 * override hands, depth or gear of either. Machine and support versions carry fixed frames whose
 * positions have to match the hands, feet or trunk of the pose. The one-legged squats have their
 * own foot pairs, with the left leg held out in front.
 */
import { bandUnderFeet, barbell, block, dumbbells, kettlebell, rod } from '../gear';
import { rack, wall } from '../room';
import type { Body } from '../skeleton';
import { point } from '../vectors';
import { behindHead, hangingBeside, like, onShoulders, stand, stretchedOut } from './stances';

const feet = stand(0.19, { yaw: 22 });
const inFront = { chest: [0.055, 0.13, 0.24], bar: [0, 1, 0], elbow: [0.35, -1, 0] };

/**
 * Going down, the hip moves back as well as down while the trunk leans forward to 40, which keeps
 * the weight over the feet. The negative `nod` lifts the head against that lean.
 */
const squat = {
  start: { hip: [0, 0.925, -0.02], lean: 4, feet, hands: onShoulders },
  end: { hip: [0, 0.44, -0.25], lean: 40, bend: -6, nod: -22, feet, hands: onShoulders },
  gear: [barbell()],
  view: [-48, 9],
  arrow: 'hand',
};

/**
 * The empty `gear` removes the inherited barbell. The arrow changes to the head because the arms
 * now move forward on their own during the squat.
 */
const free = like(squat, {
  start: { hands: { hang: [0.06, 0.53, 0.05], open: [-1, 0, 0], elbow: [0.2, 0, -1] } },
  end: { hands: stretchedOut },
  gear: [],
  arrow: 'head',
});

const smith_rails = [-0.56, 0.56].flatMap(x => [
  rod([x, 0.03, -0.07], [x, 1.72, -0.07], 0.02, 'frame'),
  rod([x, 0.022, -0.3], [x, 0.022, 0.3], 0.024, 'frame'),
]);
/**
 * The feet stand 0.24 ahead, so the trunk needs a lean of just 20 at the bottom. The uprights are
 * at z -0.07, and hip, lean and foot position together have to keep the bar in line with them.
 */
const smith = {
  start: { hip: [0, 0.925, 0.02], lean: 4, feet: stand(0.17, { z: 0.24, yaw: 16 }), hands: onShoulders },
  end: {
    hip: [0, 0.45, -0.12],
    lean: 20,
    nod: -12,
    feet: stand(0.17, { z: 0.24, yaw: 16 }),
    hands: onShoulders,
  },
  gear: [barbell({ half: 0.74 }), smith_rails, rod([-0.56, 1.72, -0.07], [0.56, 1.72, -0.07], 0.02, 'frame')],
  below: 1.4,
  view: [-42, 9],
  arrow: 'hand',
};

/**
 * A fixed point that matches the rack in `assisted`, at y 1 and z 0.42. Given through `both`, it
 * keeps the hands on the bar while the body sinks.
 */
const onBar = { at: [0.2, 1, 0.42], bar: [1, 0, 0], palm: [0, -1, 0], elbow: [0.3, -1, 0] };
const assisted = like(free, {
  both: { hands: onBar },
  end: { hip: [0, 0.44, -0.2], lean: 22, nod: -6 },
  gear: [rack({ y: 1, z: 0.42, half: 0.45 })],
  view: [-66, 9],
});

/**
 * A held position, so there is an `end` but no `start` and no arrow.
 */
const wall_sit = {
  end: {
    hip: [0, 0.515, 0],
    feet: stand(0.12, { z: 0.54, yaw: 4 }),
    hands: { hang: [0.08, 0.53, 0.04], open: [-1, 0, 0], elbow: [0.3, 0, -1] },
  },
  gear: [wall({ z: -0.175, half: 0.5, height: 1.75 })],
  below: 1.4,
  view: [-62, 8],
};

/**
 * Degrees by which the trunk lies back. The rails run 1.47 up and 1.03 back, which is also 35
 * degrees, but their end points are written out, so a new value here means recalculating them and
 * the hip's path.
 */
const SLOPE = 35;
/**
 * The pitch of -25 matches the foot plate, whose direction of 0.906 and -0.423 is the cosine and
 * sine of 25 degrees.
 */
const onSled = { ball: [0.14, 0.3, 0.39], pitch: -25, yaw: 8 };
const byShoulders = { chest: [0.22, 0.29, 0.1], bar: [0, 0, 1], palm: [0, 1, 0], elbow: [0.4, -1, 0.3] };
/**
 * Placed in the chest's own axes, so the back pad and the two shoulder pads slide and tilt with
 * the trunk.
 */
const sled = ({ chest }: Body) => [
  block(point(chest, [0, -0.02, -0.165]), [0.15, 0.34, 0.03], 'dark', chest.z, 0.025),
  ...[0.125, -0.125].map(x => block(point(chest, [x, 0.295, -0.04]), [0.045, 0.025, 0.1], 'dark', chest.z)),
];
const hack_squat = {
  start: { hip: [0, 0.97, -0.22], lean: -SLOPE, feet: onSled, hands: byShoulders },
  end: { hip: [0, 0.62, 0.03], lean: -SLOPE, nod: 10, feet: onSled, hands: byShoulders },
  gear: [
    sled,
    block([0, 0.245, 0.36], [0.27, 0.17, 0.02], 'frame', [0, 0.906, -0.423]),
    ...[-0.22, 0.22].map(x => rod([x, 0.05, 0.17], [x, 1.52, -0.86], 0.02, 'frame')),
    rod([-0.22, 1.52, -0.86], [0.22, 1.52, -0.86], 0.02, 'frame'),
    ...[-0.22, 0.22].map(x => rod([x, 1.2, -0.64], [x, 0.03, -0.8], 0.022, 'frame')),
    ...[-0.22, 0.22].map(x => rod([x, 0.022, 0.5], [x, 0.022, -0.85], 0.022, 'frame')),
  ],
  view: [-64, 9],
  below: 1.3,
  arrow: 'head',
};

const rackPosition = {
  chest: [0.19, 0.255, 0.13],
  bar: [1, 0, 0],
  palm: [0, 0.6, -1],
  elbow: [0.15, -0.25, 1],
};

const up_one_leg = [
  { thigh: 22, bend: 8 },
  { ball: [-0.05, 0.03, 0.09], yaw: 4 },
];
/**
 * The right foot repeats its entry in `up_one_leg` exactly, so it stays planted. The left thigh
 * rises from 22 to 124 with the knee almost straight, keeping that foot clear of the floor at the
 * bottom.
 */
const down_one_leg = [
  { thigh: 124, bend: 6 },
  { ball: [-0.05, 0.03, 0.09], yaw: 4 },
];
const one_leg_squat = {
  start: { hip: [0.04, 0.925, -0.02], feet: up_one_leg, hands: stretchedOut },
  end: { hip: [0.02, 0.4, -0.2], lean: 34, bend: 8, nod: -24, feet: down_one_leg, hands: stretchedOut },
  view: [-58, 9],
  worked: -1,
  arrow: 'head',
};

/**
 * `squat` and 'Bodyweight Squat' are the same object, so altering one in place would alter the
 * other. In the assisted one-leg squat the left hand moves to x 0.16 to meet the post, and the
 * planted right foot is reused from `down_one_leg` while the raised leg gets a lower thigh angle
 * of 108.
 */
export const squats = {
  squat: free,
  single_leg_squat: one_leg_squat,
  'Barbell Squat': squat,
  'Bodyweight Squat': free,
  'Prisoner Squat': like(free, { both: { hands: behindHead }, view: [-34, 9] }),
  'Partial Squat': like(free, { end: { hip: [0, 0.68, -0.2], lean: 30, nod: -16 }, view: [-62, 8] }),
  'Assisted Squat': assisted,
  'Wall Sit': wall_sit,
  'Smith Machine Squat': smith,
  'Hack Squat': hack_squat,
  'Front Squat': like(squat, {
    both: { hands: rackPosition },
    end: { hip: [0, 0.42, -0.2], lean: 22, bend: -4, nod: -8 },
    view: [-40, 8],
    arrow: 'head',
  }),
  'Band Squat': like(free, {
    both: { hands: { chest: [0.215, 0.25, 0.08], bar: [1, 0, 0], palm: [0, 0, -1], elbow: [0.5, -1, 0.3] } },
    gear: bandUnderFeet,
    view: [-30, 9],
  }),
  'Dumbbell Squat': like(squat, { both: { hands: hangingBeside }, gear: [dumbbells()], arrow: 'head' }),
  'Goblet Squat': like(squat, {
    both: { hands: inFront },
    end: { hip: [0, 0.42, -0.2], lean: 24, nod: -10 },
    gear: [kettlebell()],
    view: [-42, 9],
    arrow: 'head',
  }),
  'Assisted One-Leg Squat': like(one_leg_squat, {
    both: {
      hands: [
        { ...onBar, at: [0.16, 1, 0.42] },
        { ...stretchedOut, hang: [-0.02, 0.1, 0.54] },
      ],
    },
    end: {
      hip: [0.02, 0.4, -0.16],
      lean: 20,
      bend: 4,
      nod: -6,
      feet: [{ thigh: 108, bend: 6 }, down_one_leg[1]!],
    },
    gear: [
      rod([0.16, 0.03, 0.42], [0.16, 1.2, 0.42], 0.026, 'frame'),
      rod([0.04, 1, 0.42], [0.28, 1, 0.42], 0.016, 'dark'),
    ],
  }),
};
