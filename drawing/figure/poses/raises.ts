/*
 * Describes raises, reverse flies, upright rows and shrugs as start and end poses, mostly with the
 * body held still while the hands move. Common standing, bent-over and face-down bodies are spread
 * into both poses, and hand positions are mostly given relative to the shoulder or chest so that
 * they suit whichever body is used. Two small factories produce the shrugs and the face-down
 * raises; the other variants override a base entry with different gear, view or arrow.
 */
import { roundAbout, straight } from '../arrow';
import type { Gear, Hand } from '../figure';
import { band, bandUnderFeet, barbell, block, cable, dumbbells, rod } from '../gear';
import { levers, trapBar, weightStack } from '../room';
import type { Body } from '../skeleton';
import type { Point } from '../vectors';
import { add } from '../vectors';
import { hangingAcross, hangingBeside, like, stand } from './stances';

const bar = [1, 0, 0];
const ahead = [0, 0, 1];
const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };
const low = { hang: [0.06, 0.6, 0.05], bar: ahead, elbow: [0.2, 0, -1] };
/**
 * In hang, x counts outwards from the shoulder on either side and y counts downwards. This is an
 * arm held out to the side, with the hand a touch above shoulder level.
 */
const wide = { hang: [0.614, -0.01, 0.06], bar: ahead, palm: [0, -1, 0], elbow: [0, 1, -0.7] };

const lateral_raise = {
  start: { ...standing, hands: low },
  end: { ...standing, hands: wide },
  gear: [dumbbells()],
  view: [-24, 20],
  above: 0.62,
  arrow: 'right hand',
};
/**
 * Resting left hand for the cable raise, used in both of its poses so that the arm stays still.
 */
const idle = { hang: [0.12, 0.52, 0.02], open: [1, 0, 0], elbow: [0.3, 0, -1] };

const front_raise = {
  start: { ...standing, hands: { hang: [0, 0.6, 0.1], bar, elbow: [0.3, 0, -1] } },
  end: { ...standing, hands: { hang: [0, -0.02, 0.62], bar, palm: [0, -1, 0], elbow: [1, 0, 0] } },
  gear: [dumbbells()],
  view: [-58, 8],
  above: 0.62,
  arrow: 'hand',
};

const bent = { hip: [0, 0.86, -0.2], lean: 72, nod: -20, feet: stand(0.12) };
/**
 * The trunk stays at a lean of 72. The hands go from 0.58 below the shoulders to 0.04 above them,
 * and from slightly inside to 0.58 outside.
 */
const bent_reverse_fly = {
  start: { ...bent, hands: { hang: [-0.08, 0.58, 0.02], bar: ahead, palm: [-1, 0, 0], elbow: [1, 0, -0.3] } },
  end: { ...bent, hands: { hang: [0.58, -0.04, 0.04], bar: ahead, palm: [0, -1, 0], elbow: [0, 1, -0.4] } },
  gear: [dumbbells()],
  view: [-32, 24],
  arrow: 'hand',
};
const facing_pad = {
  hip: [0, 0.53, 0],
  lean: 4,
  feet: { ball: [0.26, 0.03, 0.26], yaw: 16, knee: [0.5, 1, 0.8] },
};
/**
 * The hands are placed relative to the chest and swing from 0.56 in front to just behind it, while
 * x grows from 0.14 to 0.76. The seat, pad and frame are fixed blocks and rods, so moving the hips
 * away from height 0.53 would part the figure from its seat.
 */
const machine_reverse_fly = {
  start: {
    ...facing_pad,
    hands: { chest: [0.14, 0.2, 0.56], bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [1, -0.2, 0] },
  },
  end: {
    ...facing_pad,
    hands: { chest: [0.76, 0.2, -0.02], bar: [0, 1, 0], palm: [0, 0, 1], elbow: [0.2, -0.2, -1] },
  },
  gear: [
    block([0, 0.385, -0.02], [0.14, 0.035, 0.17], 'dark', ahead, 0.03),
    rod([0, 0.35, 0], [0, 0.03, 0], 0.03, 'frame'),
    block([0, 1, 0.2], [0.11, 0.2, 0.035], 'dark', ahead, 0.03),
    rod([0, 0.9, 0.22], [0, 0.9, 0.46], 0.026, 'frame'),
    levers([[0.1, 1.66, 0.3]], { bar: [0, 1, 0] }),
    weightStack({ z: 0.5, height: 1.68 }),
  ],
  view: [148, 12],
  arrow: 'hand',
};
/**
 * Both ends of the band are functions reading a grip from the posed body, so it stretches by
 * itself as the hands move apart.
 */
const pull_apart = {
  start: {
    ...standing,
    hands: { hang: [-0.04, 0, 0.6], bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [1, -0.3, 0] },
  },
  end: { ...standing, hands: { hang: [0.58, 0, 0.14], bar: [0, 1, 0], palm: ahead, elbow: [0.2, -0.4, -1] } },
  gear: [
    band(
      ({ arms }: Body) => arms[0].grip,
      ({ arms }: Body) => arms[1].grip,
    ),
  ],
  view: [-152, 14],
  above: 0.62,
};

/**
 * The hip entry comes after the spread to shift the stance back by 0.05. The hands end at 1.55,
 * level with the cable's origin, and travel from z 0.5 to 0.12.
 */
const face_pull = {
  start: {
    ...standing,
    hip: [0, 0.93, -0.05],
    hands: { at: [0.06, 1.5, 0.5], bar: [0, 1, 0], elbow: [1, 0, 0] },
  },
  end: {
    ...standing,
    hip: [0, 0.93, -0.05],
    hands: { at: [0.2, 1.55, 0.12], bar: [0, 1, 0], palm: [0, 0, -1], elbow: [1, 0.1, -0.5] },
  },
  gear: [cable({ from: [0, 1.55, 0.95], post: [0, 1.05], handle: 'rope' })],
  view: [-128, 10],
  above: 0.62,
  arrow: 'right hand',
};

const upright_row = {
  start: { ...standing, hands: { hang: [0, 0.6, 0.1], bar, elbow: [1, 0, 0] } },
  end: { ...standing, hands: { hang: [-0.04, 0.17, 0.2], bar, palm: [0, 0, -1], elbow: [1, 0.6, -0.1] } },
  gear: [dumbbells()],
  view: [-24, 7],
  above: 0.62,
  arrow: 'hand',
};

/**
 * Raises the shoulder by the given amount and the hand with it, so the arm doesn't look bent.
 * Since hang counts downwards, lifting means subtracting: a y of 0.6 becomes 0.535 with the
 * default of 0.065. A hand without hang keeps it undefined instead of reaching add. The input is
 * copied, which matters because the same hand also serves as the start.
 */
const lifted = (hand: Hand, by = 0.065): Hand => ({
  ...hand,
  shrug: by,
  hang: hand.hang && add(hand.hang, [0, -by, 0]),
});
/**
 * Needs a hand described by hang; one placed another way would get the shrug value but no matching
 * lift.
 */
const shrugging = (hand: Hand, gear: Gear, view: Point) => ({
  start: { ...standing, hands: hand },
  end: { ...standing, hands: lifted(hand) },
  gear,
  view,
  above: 0.62,
  arrow: straight([0.36, 1.3, 0], [0.36, 1.5, 0]),
});

const face_down = {
  hip: [0, 0.1, 0],
  lean: 90,
  feet: { ball: [0.09, 0.06, -0.96], pitch: 165, yaw: 0, free: true },
};
/**
 * Takes how far out and how far up towards the head the hands lie, and keeps both fixed. As the
 * figure is face down, moving z from 0.05 to -0.12 lifts the hands 0.17 away from the floor,
 * helped by the slight backward bend. The view is left for the caller to add.
 */
const liftedArms = ([out, up]: [out: number, up: number]) => ({
  start: {
    ...face_down,
    hands: { chest: [out, up, 0.05], open: [-1, 0, 0], elbow: [0.5, -0.5, -1] },
  },
  end: {
    ...face_down,
    bend: -9,
    nod: -12,
    hands: { chest: [out, up, -0.12], open: [-1, 0, 0], elbow: [0.5, -0.5, -1] },
  },
  arrow: 'hand',
});

/**
 * In the cable version the right hand starts at x -0.1, inwards across the body, because the cable
 * comes from the left side at x 0.55. The trap bar shrug sets above after the spread, so 0.4
 * replaces the 0.62 from shrugging. The two face-down raises differ just in reach: 0.44 out and
 * 0.72 up against 0.72 out and 0.2 up.
 */
export const raises = {
  lateral_raise,
  front_raise,
  reverse_fly: bent_reverse_fly,
  face_pull,
  upright_row,
  shrug: shrugging(hangingBeside, [dumbbells({ radius: 0.07 })], [-30, 7]),
  'Band Lateral Raise': like(lateral_raise, {
    gear: bandUnderFeet,
    above: undefined,
    view: [-18, 10],
    arrow: roundAbout([-0.19, 1.33, 0.1], ahead, [-0.36, 0.9, 0.1], -52),
  }),
  'Cable Lateral Raise': like(lateral_raise, {
    start: { hands: [idle, { hang: [-0.1, 0.58, 0.14], bar: ahead, elbow: [-0.3, 0, -1] }] },
    end: { hands: [idle, wide] },
    gear: [
      cable({
        from: [0.55, 0.12, 0.16],
        post: [0.68, 0.16],
        handle: 'grip',
        hand: 'right',
        height: 1.5,
        framed: true,
      }),
    ],
    above: undefined,
    worked: -1,
    arrow: roundAbout([-0.19, 1.33, 0.1], ahead, [-0.45, 0.77, 0.1], -42),
    view: [-16, 12],
  }),
  'Machine Reverse Fly': machine_reverse_fly,
  'Band Pull-Apart': pull_apart,
  'Barbell Upright Row': like(upright_row, { gear: [barbell({ half: 0.55, plate: 0.12 })], view: [-38, 7] }),
  'Barbell Shrug': shrugging(hangingAcross, [barbell({ half: 0.62, plate: 0.16 })], [-30, 7]),
  'Trap Bar Shrug': {
    ...shrugging({ ...hangingBeside, hang: [0.12, 0.6, 0.02] }, [trapBar], [-34, 16]),
    above: 0.4,
  },
  prone_raise: { ...liftedArms([0.44, 0.72]), view: [-52, 36] },
  'Prone T Raises': { ...liftedArms([0.72, 0.2]), view: [-36, 38] },
};
