/*
 * Describes back and hip extension exercises as a `start` and an `end` pose with a view, an arrow
 * and, where needed, gear. Both poses usually spread one base, so what they share stays still
 * between them and the fields written afterwards make the movement. Gear is either fixed shapes or
 * a function of the posed body, which lets a pad sit against the legs wherever the pose puts them.
 */
import type { Pose } from '../figure';
import { block, disc, rod } from '../gear';
import type { Body } from '../skeleton';
import { mix, point } from '../vectors';
import { allFours, palmDown } from './stances';

const bar = [1, 0, 0];

const ahead_of_head = { chest: [0.17, 0.74, 0.05], open: [0, 0, 1], elbow: [1, 0, 0] };
const prone = { hip: [0, 0.115, 0], lean: 90, nod: -10 };
/**
 * `prone` comes first in both poses, so the end can replace its `lean` and `nod`. Chest and thighs
 * rise together: `bend` goes to -26 and `thigh` to -22 while the hip stays put.
 */
const superman = {
  start: { ...prone, feet: { thigh: 0, out: 4, point: 50 }, hands: ahead_of_head },
  end: {
    ...prone,
    lean: 84,
    bend: -26,
    nod: -14,
    feet: { thigh: -22, out: 6, point: 50 },
    hands: ahead_of_head,
  },
  view: [-70, 8],
  arrow: 'hand',
};
const beside = { chest: [0.24, -0.3, -0.07], open: [-1, 0, 0], fingers: [0, 0, -1], elbow: [0.6, 1, 0] };
const floor_extension = {
  start: { ...prone, feet: { thigh: 0, out: 3, point: 60 }, hands: beside },
  end: { ...prone, lean: 82, bend: -36, nod: -8, feet: { thigh: -8, out: 3, point: 60 }, hands: beside },
  view: [-132, 16],
  arrow: 'head',
};

/**
 * `allFours.feet` and `allFours.hands` are put in whole as one side of a pair, so they must stay
 * single objects and not become pairs. The left leg (first foot) and the right arm (second hand)
 * move, giving the diagonal.
 */
const bird_dog = {
  start: { ...allFours, nod: -10 },
  end: {
    ...allFours,
    nod: -10,
    feet: [{ thigh: -4, point: 20 }, allFours.feet],
    hands: [allFours.hands, { chest: [-0.17, 0.76, 0.02], open: [0, 0, 1], elbow: [-1, 0, -0.2] }],
  },
  view: [-74, 10],
  arrow: 'left foot',
};

// The hips rest on the pad; the legs keep their slope while the trunk bends about it.
const leaning = (lean: number) => ({ hip: [0, 0.88, 0], lean, feet: { thigh: lean - 45, out: 2 } });
const crossed = {
  chest: [-0.1, 0.17, 0.17],
  open: [0, 0, -1],
  fingers: [-1, 0.6, 0],
  elbow: [0.8, -0.8, 0.3],
};
const frame = [
  block([0, 0.685, 0.045], [0.16, 0.13, 0.035], 'dark', [0, -1, 1], 0.03),
  rod([0, 0.66, 0.08], [0, 0.03, 0.22], 0.028, 'frame'),
  rod([0, 0.5, 0.1], [0, 0.12, -0.62], 0.024, 'frame'),
  rod([0, 0.03, 0.26], [0, 0.03, -0.72], 0.026, 'frame'),
  ...[0.26, -0.72].map(z => rod([-0.22, 0.022, z], [0.22, 0.022, z], 0.026, 'frame')),
];
/**
 * Worked out from the posed ankles, so roll and foot plate follow the legs. Both points are given
 * in the ankle's own frame and then averaged between left and right.
 */
const heel_roll = ({ legs: [left, right] }: Body) => {
  const at = mix(point(left.ankle, [0, 0.07, -0.075]), point(right.ankle, [0, 0.07, -0.075]), 0.5);
  const sole = mix(point(left.ankle, [0, -0.11, 0.05]), point(right.ankle, [0, -0.11, 0.05]), 0.5);
  // The plate takes its direction from the left ankle alone, which works while both legs share one
  // `feet` object.
  return [disc(at, bar, 0.04, 0.4), block(sole, [0.2, 0.13, 0.015], 'frame', left.ankle.y)];
};
/**
 * `leaning(122)` gives a thigh angle of 77 and `leaning(46)` gives 1. The difference from the lean
 * is 45 both times, so the trunk swings 76 degrees over still legs.
 */
const back_extension = {
  start: { ...leaning(122), bend: 12, hands: crossed },
  end: { ...leaning(46), nod: -8, hands: crossed },
  gear: [frame, heel_roll],
  view: [-78, 8],
  arrow: 'head',
};

const on_bench = {
  hip: [0, 1, 0],
  lean: 90,
  nod: -12,
  hands: { at: [0.22, 0.78, 0.56], bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [1, 0.4, 0.2] },
};
/**
 * The trunk is the same in both poses and the thighs go from 84 to -2. The pad is centred at z
 * 0.31, ahead of the hip at z 0, which leaves the legs free to swing.
 */
const reverse_hyper = {
  start: { ...on_bench, feet: { thigh: 84, bend: 4 } },
  end: { ...on_bench, feet: { thigh: -2, bend: 4, point: 14 } },
  gear: [
    block([0, 0.845, 0.31], [0.17, 0.035, 0.32], 'dark', [0, 0, 1], 0.03),
    ...[-0.2, 0.2].flatMap(x => [
      rod([x, 0.81, 0.1], [x, 0.03, 0.02], 0.026, 'frame'),
      rod([x, 0.81, 0.56], [x, 0.03, 0.66], 0.026, 'frame'),
      rod([x, 0.81, 0.06], [x, 0.81, 0.6], 0.024, 'frame'),
      rod([x, 0.022, -0.08], [x, 0.022, 0.76], 0.024, 'frame'),
    ]),
  ],
  view: [-72, 10],
  arrow: 'foot',
};

/** Kneeling with the feet held, the body straight, `lean` from upright. */
function fromKnees(lean: number, more: Pose) {
  // `lean` is in degrees, while `Math.cos` and `Math.sin` need radians.
  const angle = (lean * Math.PI) / 180;
  // The hip moves on a circle of radius 0.43 about a knee at height 0.06. Upright it is at height
  // 0.49 and z 0; at a lean of 40 it is near 0.39 and 0.28. The feet stay fixed, and `more` comes
  // last so it can replace any of these fields.
  return {
    hip: [0, 0.06 + 0.43 * Math.cos(angle), 0.43 * Math.sin(angle)],
    lean,
    feet: { ball: [0.1, 0.085, -0.56], pitch: 165, yaw: 0, knee: [0, -0.4, 1] },
    ...more,
  };
}
const roll = [
  disc([0, 0.165, -0.37], bar, 0.045, 0.44),
  ...[-0.25, 0.25].flatMap(x => [
    rod([x, 0.03, -0.37], [x, 0.2, -0.37], 0.024, 'frame'),
    rod([x, 0.022, -0.52], [x, 0.022, -0.2], 0.024, 'frame'),
  ]),
];
const ready = { chest: [0.2, 0.16, 0.3], open: [0, -0.3, 1], fingers: [0, 1, 0.2], elbow: [0.6, -1, -0.2] };
const glute_ham_raise = {
  start: fromKnees(2, { hands: crossed }),
  end: fromKnees(40, { hands: crossed, nod: -4 }),
  gear: [roll],
  view: [-98, 8],
  arrow: 'head',
};

/**
 * The two variants spread `glute_ham_raise` and replace both poses and the view, so they keep its
 * roll and arrow. The spread is shallow: a new `start` replaces the whole old one.
 */
export const back = {
  superman,
  bird_dog,
  back_extension,
  reverse_hyper,
  glute_ham_raise,
  'Floor Hyperextension': floor_extension,
  'Nordic Hamstring Curl': {
    ...glute_ham_raise,
    start: fromKnees(2, { hands: ready }),
    end: fromKnees(56, { hands: ready, nod: -12 }),
    view: [-74, 8],
  },
  'Floor Glute-Ham Raise': {
    ...glute_ham_raise,
    start: fromKnees(4, { hands: ready }),
    end: fromKnees(72, { hands: palmDown(0.27, 0.84, [1, 0.2, -0.4]), nod: -24 }),
    view: [-66, 10],
  },
};
