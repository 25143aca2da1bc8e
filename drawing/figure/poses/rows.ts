/*
 * Describes rowing exercises as pairs of poses plus the gear, camera view and arrow to draw with
 * them. In the coordinates y points up, z ahead and positive x to the figure's left. Settings that
 * must not move during the pull sit in a shared object that is spread into both start and end, so
 * the two differ in the hands and sometimes the trunk. Variants are derived from a finished row
 * with `like`, and the rows under a fixed bar come from the `inverted` builder. Gear is either
 * placed at fixed points or computed from the posed body, and fixed pieces have to agree with the
 * pose's numbers.
 */
import { straight } from '../arrow';
import type { Gear, Hand } from '../figure';
import {
  bandUnderFeet,
  barbell,
  bench,
  block,
  cable,
  disc,
  dumbbells,
  kettlebell,
  rod,
  shifted,
} from '../gear';
import { levers, rack, rings, weightStack } from '../room';
import type { Body } from '../skeleton';
import type { Point } from '../vectors';
import { mix, subtract } from '../vectors';
import { hangingBack, leaning } from './leaning';
import { handOnBench, kneelingOnBench, like, stand } from './stances';

const bar = [1, 0, 0];
const ahead = [0, 0, 1];

/**
 * Seat and foot positions are shared so the legs stay still. The pull shows in the trunk, which
 * goes from a lean of 16 to -6, and in the hands, which come from z 0.66 back to 0.2.
 */
const braced = {
  hip: [0, 0.44, 0],
  feet: { ball: [0.12, 0.42, 0.74], pitch: -62, yaw: 0, knee: [0.1, 1, 0.2] },
};
const cable_row = {
  start: {
    ...braced,
    lean: 16,
    bend: 8,
    hands: { at: [0.05, 0.78, 0.66], bar: [0, 1, 0], elbow: [0.4, -1, 0] },
  },
  end: {
    ...braced,
    lean: -6,
    bend: -4,
    hands: { at: [0.055, 0.66, 0.2], bar: [0, 1, 0], elbow: [0.35, -0.3, -1] },
  },
  gear: [
    bench({ back: -0.25, front: 0.24, top: 0.345 }),
    cable({ from: [0, 0.72, 0.98], post: [0, 1.04], handle: 'bar', height: 1 }),
    block([0, 0.4, 0.83], [0.21, 0.15, 0.014], 'dark', [0, -0.45, 1]),
    rod([0, 0.05, 0.2], [0, 0.05, 1], 0.026, 'frame', { loose: true }),
  ],
  view: [-118, 10],
  arrow: straight([0, 0.98, 0.72], [0, 0.92, 0.36]),
};

/**
 * In `hang` the second number grows downwards from the shoulder, so going from 0.6 to 0.2 lifts
 * the dumbbell by 0.4. The left hand keeps the same support in both poses, and the bench is
 * shifted 0.16 to the left to lie beneath that side, leaving room for the right arm.
 */
const one_arm_row = {
  start: {
    ...kneelingOnBench,
    hands: [handOnBench, { hang: [-0.02, 0.6, 0.02], bar: ahead, elbow: [-0.2, 0.2, -1] }],
  },
  end: {
    ...kneelingOnBench,
    twist: -8,
    hands: [handOnBench, { hang: [-0.04, 0.2, -0.16], bar: ahead, elbow: [-0.25, 1, -0.6] }],
  },
  gear: [
    shifted(bench({ back: -0.52, front: 0.55, top: 0.445, half: 0.13 }), [0.16, 0, 0]),
    dumbbells({ radius: 0.06, hand: 'right' }),
  ],
  view: [-62, 12],
  worked: -1,
  arrow: 'right hand',
};

/**
 * The left foot is in front and the right one behind with its heel raised, which leaves space for
 * the right arm to hang.
 */
const striding = {
  hip: [0, 0.77, -0.14],
  lean: 58,
  nod: -18,
  feet: [
    { ball: [0.1, 0.03, 0.36], yaw: 4 },
    { ball: [-0.12, 0.03, -0.5], yaw: 12, pitch: 22 },
  ],
};
/**
 * A fixed point in space, not an offset from the shoulder. It has to be moved along with
 * `striding` if the stance changes, or the hand leaves the knee.
 */
const onKnee = { at: [0.15, 0.61, 0.13], open: [0, -1, 0], fingers: [-0.2, -0.4, 1], elbow: [1, 0.2, 0] };
const kettlebell_row = {
  start: { ...striding, hands: [onKnee, { hang: [0, 0.6, 0.02], bar: ahead, elbow: [-0.2, 0.2, -1] }] },
  end: { ...striding, hands: [onKnee, { hang: [0, 0.24, -0.16], bar: ahead, elbow: [-0.25, 1, -0.6] }] },
  gear: [kettlebell({ hand: 'right' })],
  view: [-112, 10],
  worked: -1,
  arrow: 'right hand',
};

const bent = { hip: [0, 0.84, -0.22], lean: 62, nod: -20, feet: stand(0.13) };
const bent_over_row = {
  start: { ...bent, hands: { hang: [0.12, 0.58, 0.02], bar, palm: [0, 0, -1], elbow: [0.6, 0.2, -1] } },
  end: { ...bent, hands: { hang: [0.12, 0.27, -0.12], bar, palm: [0, 0, -1], elbow: [0.7, 1, -0.6] } },
  gear: [barbell({ half: 0.66, plate: 0.15 })],
  view: [-60, 10],
  arrow: 'hand',
};
/**
 * Turning the palm from -z to +z changes the grip. `both` applies to start and end alike, so the
 * more upright trunk (52 instead of 62) and its matching hip stay fixed through the pull.
 */
const underhand_row = like(bent_over_row, {
  both: { lean: 52, hip: [0, 0.84, -0.19] },
  start: { hands: { hang: [-0.01, 0.58, 0.03], bar, palm: ahead, elbow: [0.2, 0.2, -1] } },
  end: { hands: { hang: [-0.01, 0.34, -0.1], bar, palm: [0, 0.3, 1], elbow: [0.12, 0.6, -1] } },
  view: [-112, 9],
  arrow: 'right hand',
});

/**
 * A function of the body rather than fixed gear, because the bar has to follow the hands while its
 * far end stays at the pivot on the floor.
 */
const landmine = ({ arms: [left, right] }: Body) => {
  const grip = mix(left.grip, right.grip, 0.5);
  const pivot = [0, 0.05, -0.95];
  const along = subtract(pivot, grip);
  // The negative weight carries the line past the hands, away from the pivot. With the grip at z
  // 0.05 and the pivot at z -0.95, `beyond(0.2)` lies at z 0.25. The discs sit at 0.1 and 0.14, so
  // they stay on the bar as long as their values remain below the rod's 0.2.
  const beyond = (t: number) => mix(grip, pivot, -t);
  return [
    rod(beyond(0.2), pivot, 0.0145),
    disc(beyond(0.1), along, 0.15, 0.045),
    disc(beyond(0.14), along, 0.12, 0.034),
  ];
};
/**
 * The hands move inwards by 0.155 from the shoulders to meet on the single bar, with the palms
 * facing each other. The stance widens from 0.13 to 0.24 so that the bar can pass between the
 * legs.
 */
const t_bar_row = like(bent_over_row, {
  both: { feet: stand(0.24, { yaw: 12 }), lean: 58 },
  start: { hands: { hang: [-0.155, 0.56, 0.08], bar: ahead, palm: [-1, 0, 0], elbow: [0.5, 0.2, -1] } },
  end: { hands: { hang: [-0.155, 0.31, 0.06], bar: ahead, palm: [-1, 0, 0], elbow: [0.5, 0.6, -1] } },
  gear: [landmine],
  view: [-52, 12],
});

/**
 * The lean of 6 is the same at both ends because the chest rests on a pad at a fixed z of 0.25.
 * Changing hip or lean means moving the pad blocks too.
 */
const facing_pad = {
  hip: [0, 0.53, 0],
  lean: 6,
  feet: { ball: [0.25, 0.03, 0.3], yaw: 14, knee: [0.4, 1, 0.8] },
};
const machine_row = {
  start: { ...facing_pad, hands: { at: [0.2, 1.0, 0.6], bar: [0, 1, 0], elbow: [0.5, -1, 0] } },
  end: { ...facing_pad, hands: { at: [0.22, 0.95, 0.24], bar: [0, 1, 0], elbow: [0.4, -0.4, -1] } },
  gear: [
    block([0, 0.385, -0.02], [0.14, 0.035, 0.17], 'dark', ahead, 0.03),
    rod([0, 0.35, 0], [0, 0.03, 0], 0.03, 'frame'),
    block([0, 0.98, 0.25], [0.11, 0.16, 0.035], 'dark', ahead, 0.03),
    rod([0, 0.8, 0.28], [0, 0.4, 0.6], 0.026, 'frame'),
    rod([0, 0.4, 0.6], [0, 0.05, 0.6], 0.026, 'frame'),
    rod([0, 0.05, 0], [0, 0.05, 0.9], 0.026, 'frame'),
    levers([[0.26, 0.35, 0.62]], { bar: [0, 1, 0] }),
    weightStack({ z: 0.9, height: 1.4 }),
  ],
  view: [-122, 10],
  arrow: 'right hand',
};

const on_floor = {
  hip: [0, 0.105, 0],
  feet: { ball: [0.08, 0.16, 0.86], pitch: -75, yaw: 0, knee: [0, 1, 0] },
};
/**
 * The hands travel back from z 0.6 to 0.14 while the trunk goes from a lean of 10 to -3; hips and
 * feet stay put on the floor.
 */
const band_row = {
  start: { ...on_floor, lean: 10, hands: { at: [0.1, 0.4, 0.6], bar: [0, 1, 0], elbow: [0.5, -0.6, 0] } },
  end: {
    ...on_floor,
    lean: -3,
    bend: -3,
    hands: { at: [0.18, 0.34, 0.14], bar: [0, 1, 0], elbow: [0.3, -0.1, -1] },
  },
  gear: bandUnderFeet,
  view: [-116, 12],
  arrow: 'right hand',
};

const on_knees = {
  hip: [0, 0.5, -0.05],
  lean: 4,
  feet: { ball: [0.12, 0.05, -0.62], pitch: 165, yaw: 0, knee: [0, -0.3, 1] },
};
/**
 * The cable starts at y 1.72, above the hands, so the pull runs down as well as back: y falls from
 * 1.23 to 0.84 while z goes from 0.5 to 0.17.
 */
const high_pulley_row = {
  start: { ...on_knees, hands: { at: [0.08, 1.23, 0.5], bar: [0, 1, 0], elbow: [0.6, -1, 0] } },
  end: {
    ...on_knees,
    lean: -4,
    bend: -4,
    hands: { at: [0.17, 0.84, 0.17], bar: [0, 1, 0], elbow: [0.4, -0.7, -1] },
  },
  gear: [cable({ from: [0, 1.72, 0.86], post: [0, 0.98], handle: 'rope' })],
  view: [-122, 10],
  arrow: 'right hand',
};

const chest_down = {
  hip: [0, 0.71, -0.3],
  lean: 46,
  nod: -16,
  feet: { ball: [0.16, 0.03, -0.62], pitch: 42, yaw: 6, knee: [0.1, -0.6, 1] },
};
/**
 * Direction of the pad's long side. 0.8 radians is about 45.8 degrees, which matches the lean of
 * 46 in `chest_down`; change the two together or the trunk no longer lies along the pad.
 */
const slope = [0, Math.cos(0.8), Math.sin(0.8)];
const supported_row = {
  start: { ...chest_down, hands: { hang: [0.06, 0.58, 0], bar: ahead, elbow: [0.3, 0.2, -1] } },
  end: { ...chest_down, hands: { hang: [0.08, 0.25, -0.12], bar: ahead, elbow: [0.4, 1, -0.7] } },
  gear: [
    block([0, 0.76, 0.06], [0.13, 0.035, 0.34], 'dark', slope, 0.03),
    rod([0, 0.78, 0.16], [0, 0.03, 0.34], 0.024, 'frame'),
    rod([0, 0.6, -0.1], [0, 0.03, -0.3], 0.024, 'frame'),
    rod([0, 0.03, -0.32], [0, 0.03, 0.36], 0.022, 'frame'),
    ...[-0.3, 0.34].map(z => rod([-0.17, 0.022, z], [0.17, 0.022, z], 0.022, 'frame')),
    dumbbells({ radius: 0.06 }),
  ],
  view: [-70, 10],
  arrow: 'hand',
};

/**
 * Called with 1 for the left hand and -1 for the right. Sideways values are multiplied by `side`
 * because the hands are given as a pair, one entry per side. The 0.2 and 0.065 repeat `apart` and
 * `height` in `renegade` and must stay equal to them.
 */
const onDumbbell = (side: number) => ({
  at: [0.2 * side, 0.065, 0.33],
  bar: ahead,
  palm: [0, -1, 0],
  elbow: [0.3 * side, 0.2, -1],
});
const renegade = leaning({ arm: 0.55, height: 0.065, apart: 0.2, hands: [onDumbbell(1), onDumbbell(-1)] });
const renegade_row = {
  start: renegade,
  end: {
    ...renegade,
    hands: [onDumbbell(1), { hang: [0, 0.2, -0.2], bar: ahead, palm: [1, 0, 0], elbow: [-0.2, 1, -0.5] }],
  },
  gear: [dumbbells({ radius: 0.06 })],
  view: [-58, 8],
  worked: -1,
  arrow: straight([-0.42, 0.08, 0.28], [-0.42, 0.4, 0.1]),
};

/**
 * The height of 0.8 and z of 0 repeat the bar in `low_bar` and the default `height` in `inverted`.
 * If one of them moves alone, the hands part from the bar.
 */
const onBar = (palm: Point, x: number, elbow: Point) => ({ at: [x, 0.8, 0], bar, palm, elbow });
const low_bar = [rack({ y: 0.8, z: 0, half: 0.62 })];
/**
 * `low` and `high` are the hands for the two positions of the body, not two heights of the grip:
 * the bar stays where it is.
 */
interface Inverted {
  hands: { low: Hand; high: Hand };
  legs?: number;
  far?: number;
  gear?: Gear;
  view?: Point;
  height?: number;
}

/**
 * The grip is fixed and the body moves. Shortening `arm` from 0.6 to 0.25 brings the shoulders up
 * to the bar, which is why the arrow follows the head instead of the hands. `legs` has no default
 * here, so leaving it out passes undefined on to `hangingBack`.
 */
const inverted = ({ hands, legs, far = 0.907, gear = low_bar, view = [-68, 9], height = 0.8 }: Inverted) => ({
  start: hangingBack({ arm: 0.6, height, far, legs, hands: hands.low }),
  end: hangingBack({ arm: 0.25, height, far, legs, hands: hands.high }),
  gear,
  view,
  arrow: 'head',
});
const overhand = [0, 0, -1];
const inverted_row = inverted({
  hands: { low: onBar(overhand, 0.3, [1, -0.3, 0]), high: onBar(overhand, 0.3, [0.7, -1, 0.2]) },
});

/**
 * The ring version replaces the bar with rings and lets the hands drift from x 0.2 to 0.24, ending
 * right under the anchor.
 */
export const rows = {
  row: bent_over_row,
  inverted_row,
  'One-Arm Dumbbell Row': one_arm_row,
  'One-Arm Kettlebell Row': kettlebell_row,
  'Seated Cable Row': cable_row,
  'Machine Row': machine_row,
  'Band Row': band_row,
  'Kneeling High-Pulley Row': high_pulley_row,
  'Chest-Supported Dumbbell Row': supported_row,
  'Reverse-Grip Barbell Row': underhand_row,
  'T-Bar Row': t_bar_row,
  'Renegade Row': renegade_row,
  'Bodyweight Row': inverted({
    legs: 0.43,
    far: 0.62,
    hands: { low: onBar([0, 0, 1], 0.18, [0.6, -0.3, 0.4]), high: onBar([0, 0, 1], 0.18, [0.2, -1, 0.3]) },
    view: [-56, 11],
  }),
  'Ring Row': inverted({
    hands: {
      low: { at: [0.2, 0.8, 0], bar: ahead, palm: [-1, 0, 0], elbow: [0.6, -0.3, 0.2] },
      high: { at: [0.24, 0.8, 0], bar: ahead, palm: [-1, 0, 0], elbow: [0.3, -1, 0.3] },
    },
    gear: [rings({ anchor: [0.24, 2.2, 0] })],
  }),
};
