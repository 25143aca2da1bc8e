/*
 * Triceps exercises as plain data: a start and an end pose, the gear drawn with them and a view.
 * Hands are placed by `at` in the room, by `hang` from the shoulder or by `chest` in the frame of
 * the trunk, and a single hand or foot stands for both sides, mirrored. Variants take a base
 * figure and change parts of it through `like` or a spread.
 */
import type { Hand } from '../figure';
import { band, barbell, bench, cable, disc, dumbbells, rod, shifted } from '../gear';
import { rack, rings } from '../room';
import type { Body } from '../skeleton';
import { mix } from '../vectors';
import { leaning } from './leaning';
import { handOnBench, kneelingOnBench, like, lyingOnBench, stand } from './stances';

const bar = [1, 0, 0];
const ahead = [0, 0, 1];
const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };

const forward = { hip: [0, 0.92, 0], lean: 8, feet: stand(0.12) };
const pulley = (handle: string, behind = 0.62) => cable({ from: [0, 1.92, 0.42], post: [0, behind], handle });
const pushdown = {
  start: { ...forward, hands: { at: [0.08, 1.2, 0.34], bar, palm: [0, -1, 0], elbow: [0.15, -1, -0.4] } },
  end: { ...forward, hands: { at: [0.1, 0.86, 0.28], bar, palm: [0, 0, -1], elbow: [0.15, -0.3, -1] } },
  gear: [pulley('bar')],
  view: [-106, 7],
  above: 0.62,
  arrow: 'right hand',
};

/** One dumbbell that hangs from the palms of both hands. */
const hangingDumbbell = ({ arms: [left, right] }: Body) => {
  // The midpoint of both grips. The parts are dropped from it along the room's y, so the dumbbell
  // hangs plumb whatever the forearms do.
  const [x, y, z] = mix(left.grip, right.grip, 0.5);
  const at = (down: number) => [x, y - down, z];
  return [
    rod(at(0), at(0.16), 0.016),
    disc(at(0.03), [0, 1, 0], 0.068, 0.05),
    disc(at(0.17), [0, 1, 0], 0.068, 0.05),
  ];
};
/**
 * `hang` counts outwards, down and ahead from the resting shoulder, so minus means inwards, up and
 * behind. An upright man's shoulder is 0.194 from the middle, which puts each hand 0.194 - 0.12 =
 * 0.074 out.
 */
const behind_head = { hang: [-0.12, -0.16, -0.2], bar, palm: [0, 1, 0], elbow: [0.35, 1, 0.35] };
const overhead = { hang: [-0.12, -0.6, -0.02], bar, palm: [0, 1, 0], elbow: [0.6, 0.2, 1] };
const triceps_extension = {
  start: { ...standing, hands: behind_head },
  end: { ...standing, hands: overhead },
  gear: [hangingDumbbell],
  view: [-66, 8],
  listed: 'start',
  above: 0.62,
  arrow: 'hand',
};

/**
 * `hang` follows the room's axes and not the trunk, so -0.59 still lifts the hands towards the
 * ceiling although the figure lies on its back.
 */
const lying_extension = {
  start: {
    ...lyingOnBench,
    hands: { hang: [-0.05, -0.21, -0.27], bar, palm: [0, 1, 0], elbow: [0.1, 1, 0.25] },
  },
  end: {
    ...lyingOnBench,
    hands: { hang: [-0.05, -0.59, -0.04], bar, palm: [0, 1, 0], elbow: [0.3, 0.2, 1] },
  },
  gear: [bench(), barbell({ half: 0.5, plate: 0.12 })],
  view: [-58, 14],
  listed: 'start',
  arrow: 'hand',
};

const striding = {
  hip: [0, 0.87, 0],
  lean: 26,
  nod: -8,
  feet: [
    { ball: [0.1, 0.03, 0.4], yaw: 4 },
    { ball: [-0.1, 0.03, -0.26], yaw: 8, pitch: 24 },
  ],
};
const cable_overhead = {
  start: {
    ...striding,
    hands: { chest: [0.06, 0.48, -0.13], bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [0.35, 0.4, 1] },
  },
  end: {
    ...striding,
    hands: { chest: [0.08, 0.77, 0.2], bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [0.8, -0.4, 0.6] },
  },
  gear: [cable({ from: [0, 1.5, -0.72], post: [0, -0.84], handle: 'rope' })],
  view: [-70, 8],
  arrow: 'hand',
};

/**
 * The hands stay here while the body moves, so 0.92 and 0.33 have to match the bar of the `rack`
 * below.
 */
const onBar = (y: number, rest: Hand): Hand => ({ at: [0.16, y, 0.33], bar, palm: [0, -1, 0], ...rest });
const bodyweight_press = {
  start: leaning({
    arm: 0.31,
    height: 0.92,
    pitch: 44,
    below: -0.18,
    hands: onBar(0.92, { elbow: [0.2, -1, 0.5] }),
  }),
  end: leaning({
    arm: 0.58,
    height: 0.92,
    pitch: 44,
    below: -0.18,
    hands: onBar(0.92, { elbow: [0.3, -1, 0.3] }),
  }),
  gear: [rack({ y: 0.92, z: 0.33, half: 0.42 })],
  view: [-72, 7],
  listed: 'start',
  arrow: 'head',
};

/**
 * The left hand and knee rest on the bench, which is therefore shifted 0.16 towards +x, the
 * figure's left. The right arm does the work, hence -1.
 */
const triceps_kickback = {
  start: {
    ...kneelingOnBench,
    hands: [handOnBench, { hang: [0, 0.4, -0.24], bar: ahead, palm: [1, 0, 0], elbow: [-0.2, 1, -1] }],
  },
  end: {
    ...kneelingOnBench,
    hands: [handOnBench, { hang: [0, 0.06, -0.6], bar: [0, 1, 0], palm: [1, 0, 0], elbow: [-0.1, 1, 0] }],
  },
  gear: [
    shifted(bench({ back: -0.52, front: 0.55, top: 0.445, half: 0.13 }), [0.16, 0, 0]),
    dumbbells({ hand: 'right' }),
  ],
  view: [-66, 12],
  worked: -1,
  arrow: 'right hand',
};

/**
 * `like` merges a pose part by part but replaces `hands` and `gear` whole, so the band variant
 * spreads `behind_head` before it changes `hang`. Writing `above: undefined` overrides the
 * inherited 0.62. The ring straps are anchored at the x and z of the hands and so hang straight
 * down.
 */
export const triceps = {
  pushdown,
  triceps_extension,
  triceps_kickback,
  'Rope Triceps Pushdown': like(pushdown, {
    start: { hands: { at: [0.04, 1.2, 0.34], bar: [0, 1, 0.3], palm: [-1, 0, 0], elbow: [0.15, -1, -0.4] } },
    end: { hands: { at: [0.19, 0.85, 0.24], bar: [0, 0.3, 1], palm: [-1, 0, 0], elbow: [0.15, -0.3, -1] } },
    gear: [pulley('rope', 0.84)],
    view: [-34, 7],
    listView: [-78, 7],
  }),
  'Reverse-Grip Triceps Pushdown': like(pushdown, {
    start: { hands: { at: [0.1, 1.2, 0.34], bar, palm: [0, 1, 0], elbow: [0.15, -1, -0.4] } },
    end: { hands: { at: [0.12, 0.86, 0.3], bar, palm: ahead, elbow: [0.15, -0.3, -1] } },
    view: [-118, 7],
  }),
  'Lying Triceps Extension': lying_extension,
  'Overhead Cable Triceps Extension': cable_overhead,
  'Band Triceps Extension': like(triceps_extension, {
    start: { hands: { ...behind_head, hang: [-0.1, -0.18, -0.2] } },
    gear: [
      ([0, 1] as const).map(i => band([0.06 - 0.12 * i, 0.05, -0.17], ({ arms }: Body) => arms[i].grip)),
    ],
    view: [-104, 8],
    above: undefined,
    arrow: 'right hand',
  }),
  'Bodyweight Triceps Press': bodyweight_press,
  'Ring Triceps Extension': {
    ...bodyweight_press,
    gear: [rings({ anchor: [0.16, 2.2, 0.33], axis: bar })],
    view: [-60, 7],
  },
};
