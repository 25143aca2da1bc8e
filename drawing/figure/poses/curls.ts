/*
 * Describes curls for the upper arm and the wrist as plain data: two poses, the gear, the view and
 * the arrow. A few figures are written out in full; others go through `like`, which takes a figure
 * and its changes, so a number altered in `curl` also reaches the variants, some of them through
 * `hammer`. Fixed hips and feet sit in shared constants spread into both poses, so that just the
 * arms move. The constants are evaluated from top to bottom, so a base must stand above the
 * figures that use it.
 */
import { roundAbout } from '../arrow';
import { backRest, bandUnderFeet, barbell, bench, block, cable, dumbbells, kettlebell, rod } from '../gear';
import { rings } from '../room';
import type { Point } from '../vectors';
import { hangingBack } from './leaning';
import { like, rightOf, stand } from './stances';

const bar = [1, 0, 0];
const ahead = [0, 0, 1];
const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };

/**
 * The fist goes from 0.6 below the shoulder to 0.06 below it and from 0.05 to 0.27 in front, while
 * the palm turns from ahead to facing the body. The elbow direction changes from backward to
 * downward, as the forearm folds up over it.
 */
const curl = {
  start: { ...standing, hands: { hang: [0.08, 0.6, 0.05], bar, palm: ahead, elbow: [0.2, 0, -1] } },
  end: { ...standing, hands: { hang: [0.05, 0.06, 0.27], bar, palm: [0, 0, -1], elbow: [0.12, -1, -0.1] } },
  gear: [dumbbells()],
  view: [-38, 6],
  above: 0.62,
  arrow: 'hand',
};
/**
 * The idle left arm of the one-arm curl; the same object serves both poses, so it cannot drift.
 */
const free_arm = { hang: [0.1, 0.53, 0.02], open: [1, 0, 0], elbow: [0.2, 0, -1] };
const short_bar = barbell({ half: 0.6, plate: 0.12 });

/**
 * Holds hands alone, so it is no full pose: hip and feet have to come from the figure it is
 * combined with. The palm's -1 points inward for the left hand, and mirroring does the same for
 * the right.
 */
const palms_in = {
  start: { hands: { hang: [0.07, 0.6, 0.05], bar: ahead, palm: [-1, 0, 0], elbow: [0.2, 0, -1] } },
  end: { hands: { hang: [0.05, 0.06, 0.27], bar: ahead, palm: [-1, 0, 0], elbow: [0.12, -1, -0.1] } },
};
const hammer = like(curl, { ...palms_in, view: [-64, 6] });

const down = { hang: [0.07, 0.6, 0.05], bar: ahead, palm: [-1, 0, 0], elbow: [0.2, 0, -1] };
/**
 * Hands given as [left, right] are not mirrored, so the right one needs its own signs: `palm` and
 * `elbow` flip their x. `hang` counts outward from each shoulder and keeps its 0.07, and the -0.3
 * at the end carries the right fist inward across the chest.
 */
const across = {
  start: { hands: [{ ...down }, { ...down, palm: [1, 0, 0], elbow: [-0.2, 0, -1] }] },
  end: {
    hands: [
      { ...down },
      { hang: [-0.3, 0.04, 0.24], bar: [0.3, 0.9, 0.3], palm: [0, 0, -1], elbow: [-0.35, -1, 0.1] },
    ],
  },
};

const leaning_back = {
  hip: [0, 0.53, 0],
  lean: -40,
  feet: { ball: [0.2, 0.03, 0.46], yaw: 10, knee: [0.2, 1, 0.4] },
};
/**
 * The rest's angle of 40 matches the lean of -40 in `leaning_back`; change both together or the
 * back leaves the pad.
 */
const incline_curl = {
  start: { ...leaning_back, hands: { hang: [0.08, 0.61, 0.04], bar, palm: ahead, elbow: [0.2, 0, -1] } },
  end: { ...leaning_back, hands: { hang: [0.08, 0.1, 0.29], bar, palm: [0, 0, -1], elbow: [0.1, -1, -0.2] } },
  gear: [backRest({ angle: 40, long: 0.78 }), dumbbells()],
  view: [-66, 8],
  arrow: 'hand',
};

const over_thigh = {
  hip: [0, 0.53, -0.06],
  lean: 42,
  nod: 6,
  feet: { ball: [0.32, 0.03, 0.34], yaw: 28, knee: [0.7, 1, 0.9] },
};
const onThigh = { at: [0.29, 0.6, 0.26], open: [0, -1, 0], fingers: [-0.5, -0.2, 1], elbow: [1, 0.4, 0] };
/**
 * The left hand stays propped at one place while the right curls, so `hands`, the dumbbell's side
 * and `worked: -1` must all name the right arm. The arrow has fixed points in the world and does
 * not follow a changed pose.
 */
const concentration_curl = {
  start: {
    ...over_thigh,
    hands: [onThigh, { hang: [-0.1, 0.58, 0.13], bar, palm: ahead, elbow: [-0.3, 0, -1] }],
  },
  end: {
    ...over_thigh,
    hands: [onThigh, { hang: [-0.16, 0.09, 0.24], bar, palm: [0, 0, -1], elbow: [-0.2, -1, 0.15] }],
  },
  gear: [bench({ back: -0.3, front: 0.12, top: 0.42, half: 0.2 }), dumbbells({ hand: 'right' })],
  view: [-24, 9],
  worked: -1,
  arrow: roundAbout([-0.23, 0.55, 0.45], ahead, [-0.12, 0.2, 0.45], 65),
};

const at_pad = {
  hip: [0, 0.53, -0.02],
  lean: 13,
  feet: { ball: [0.24, 0.03, 0.34], yaw: 14, knee: [0.5, 1, 0.8] },
};
/**
 * A negative second number in `hang` is above the shoulder: the fists rise from 0.35 below to 0.13
 * above. The pad and its posts have fixed places, so moving `at_pad` means moving them too.
 */
const preacher_curl = {
  start: { ...at_pad, hands: { hang: [-0.03, 0.35, 0.5], bar, palm: [0, 1, 0], elbow: [0, -1, -0.6] } },
  end: { ...at_pad, hands: { hang: [-0.03, -0.13, 0.27], bar, palm: [0, 0, -1], elbow: [0, -1, 0.5] } },
  gear: [
    block([0, 0.385, -0.04], [0.16, 0.035, 0.16], 'dark', ahead, 0.03),
    rod([0, 0.35, -0.04], [0, 0.03, -0.04], 0.03, 'frame'),
    block([0, 0.68, 0.29], [0.27, 0.035, 0.14], 'dark', [0, -0.62, 0.78], 0.03),
    rod([0, 0.64, 0.27], [0, 0.03, 0.34], 0.03, 'frame'),
    rod([0, 0.03, -0.1], [0, 0.03, 0.4], 0.024, 'frame'),
    ...[-0.1, 0.4].map(z => rod([-0.17, 0.022, z], [0.17, 0.022, z], 0.022, 'frame')),
    barbell({ half: 0.5, plate: 0.11 }),
  ],
  view: [-58, 12],
  arrow: 'hand',
};

/**
 * The hands stay at height 1.3 and `arm` shrinks from 0.6 to 0.24, so the body travels to the
 * rings; hence the arrow at the head.
 */
const ring_curl = {
  start: hangingBack({
    arm: 0.6,
    height: 1.3,
    far: 0.78,
    hands: { at: [0.17, 1.3, 0], bar, palm: [0, 1, 0], elbow: [0.3, -1, 0.3] },
  }),
  end: hangingBack({
    arm: 0.24,
    height: 1.3,
    far: 0.78,
    hands: { at: [0.15, 1.3, 0], bar, palm: [0, 0, -1], elbow: [0.3, 0.2, 1] },
  }),
  gear: [rings({ anchor: [0.2, 2.4, 0.1], axis: bar })],
  view: [-70, 8],
  arrow: 'head',
};

const over_knees = {
  hip: [0, 0.53, -0.06],
  lean: 34,
  nod: 4,
  feet: { ball: [0.13, 0.03, 0.4], yaw: 2, knee: [0, 1, 0.8] },
};
/**
 * Both poses differ in `flex` alone, which bends the wrist towards the palm. With the palm up, -50
 * to 45 lifts the weight; with the palm down the signs swap, so 50 to -40 lifts it.
 */
const wrists = ({ palm, low, high }: { palm: Point; low: number; high: number }) => ({
  start: { ...over_knees, hands: { at: [0.14, 0.615, 0.5], bar, palm, flex: low, elbow: [0.3, -1, -1] } },
  end: { ...over_knees, hands: { at: [0.14, 0.615, 0.5], bar, palm, flex: high, elbow: [0.3, -1, -1] } },
  gear: [bench({ back: -0.34, front: 0.1, top: 0.42, half: 0.2 }), dumbbells()],
  view: [-60, 34],
  above: 0.36,
  arrow: roundAbout([0.14, 0.6, 0.42], bar, [0.14, 0.46, 0.76], -62),
});
/**
 * The bar and cable variants take the bench from here as `gear[0]`, so it must stay first in the
 * list that `wrists` builds.
 */
const wrist_curl = wrists({ palm: [0, 1, 0], low: -50, high: 45 });
const light_bar = barbell({ half: 0.45, plate: 0.1 });

/**
 * `above: undefined` is written out to undo the crop of the base figure, so that a cable or band
 * running down to the floor stays in the list picture.
 */
export const curls = {
  curl,
  wrist_curl,
  'Barbell Curl': like(curl, { gear: [short_bar] }),
  'Reverse Barbell Curl': like(curl, {
    start: { hands: { hang: [0.08, 0.6, 0.08], bar, palm: [0, 0, -1], elbow: [0.2, 0, -1] } },
    end: { hands: { hang: [0.05, 0.1, 0.29], bar, palm: ahead, elbow: [0.12, -1, -0.1] } },
    gear: [short_bar],
    view: [-66, 6],
  }),
  'Hammer Curl': hammer,
  'Cross-Body Hammer Curl': like(curl, {
    ...across,
    view: [-16, 6],
    arrow: roundAbout([-0.24, 1.04, 0.2], ahead, [-0.36, 0.66, 0.2], 88),
  }),
  'One-Arm Kettlebell Curl': like(curl, {
    start: { hands: [free_arm, rightOf(curl.start.hands)] },
    end: { hands: [free_arm, rightOf(curl.end.hands)] },
    gear: [kettlebell({ hand: 'right' })],
    view: [-58, 6],
    worked: -1,
    arrow: 'right hand',
  }),
  'Cable Curl': like(curl, {
    gear: [cable({ from: [0, 0.12, 0.62], post: [0, 0.74] })],
    above: undefined,
    view: [-58, 8],
  }),
  'Cable Hammer Curl': like(hammer, {
    start: { hands: { ...palms_in.start.hands, hang: [-0.09, 0.58, 0.14] } },
    end: { hands: { ...palms_in.end.hands, hang: [-0.1, 0.08, 0.28] } },
    gear: [cable({ from: [0, 0.12, 0.62], post: [0, 0.74], handle: 'rope' })],
    above: undefined,
    view: [-112, 8],
    arrow: 'right hand',
  }),
  'Band Biceps Curl': like(curl, { gear: bandUnderFeet, above: undefined, view: [-44, 8] }),
  'Concentration Curl': concentration_curl,
  'Incline Dumbbell Curl': incline_curl,
  'Preacher Curl': preacher_curl,
  'Ring Curl': ring_curl,
  'Barbell Wrist Curl': { ...wrist_curl, gear: [wrist_curl.gear[0]!, light_bar] },
  'Reverse Barbell Wrist Curl': {
    ...wrists({ palm: [0, -1, 0], low: 50, high: -40 }),
    gear: [wrist_curl.gear[0]!, light_bar],
    view: [-74, 7],
  },
  'Cable Wrist Curl': {
    ...wrist_curl,
    gear: [wrist_curl.gear[0]!, cable({ from: [0, 0.12, 0.74], post: [0, 0.84], height: 0.8 })],
    above: undefined,
    view: [-66, 9],
  },
};
