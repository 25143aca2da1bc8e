/*
 * Describes lifts from the floor or a rack as pairs of poses with gear, view and arrow. `deadlift`
 * is the base: its variants pass through `like` with the numbers that differ, and `clean` borrows
 * its low pose as a beginning. In the deadlifts `start` is the upright pose and `end` the low one,
 * so the arrow's points, not the order of the poses, show the way up.
 */
import { straight } from '../arrow';
import { barbell, kettlebell, rod } from '../gear';
import { trapBar } from '../room';
import { hangingAcross, like, stand } from './stances';

const bar = [1, 0, 0];

// The weight is lifted from the floor: the body is solid there, and pale as it stands upright.
const deadlift = {
  start: { hip: [0, 0.93, 0], feet: stand(0.12), hands: hangingAcross },
  end: {
    hip: [0, 0.6, -0.3],
    lean: 56,
    nod: -26,
    feet: stand(0.12),
    hands: { ...hangingAcross, hang: [0.06, 0.61, 0.02] },
  },
  gear: [barbell()],
  view: [-56, 9],
  arrow: straight([0, 0.7, 0.62], [0, 1.2, 0.62]),
};

/**
 * One foot, mirrored for the other, and the same in both poses of `sumo` so that the feet do not
 * slide.
 */
const wide = { ball: [0.42, 0.03, 0.1], yaw: 40 };
/**
 * The hands hang 0.06 inside the shoulders, between feet set at 0.42, and the trunk leans 38
 * instead of 56.
 */
const sumo = like(deadlift, {
  start: { hip: [0, 0.82, 0.02], feet: wide, hands: { ...hangingAcross, hang: [-0.06, 0.6, 0.12] } },
  end: {
    hip: [0, 0.53, -0.14],
    lean: 38,
    nod: -18,
    feet: wide,
    hands: { ...hangingAcross, hang: [-0.06, 0.61, 0.01] },
  },
  view: [-24, 9],
  arrow: straight([0.5, 1.05, 0.4], [0.5, 1.45, 0.4]),
});

const shared = { bar, palm: [0, 0, -1], elbow: [0.4, 0, -1] };
/**
 * The bar starts higher, so the hip sinks to 0.79 rather than 0.6. Each side gets an upright, an
 * arm at height 0.45 reaching back under the bar, and a foot on the floor.
 */
const rack_pull = like(deadlift, {
  end: { hip: [0, 0.79, -0.24], lean: 46, nod: -22, hands: { ...hangingAcross, hang: [0.06, 0.59, 0.03] } },
  gear: [
    barbell(),
    ...[-0.46, 0.46].flatMap(x => [
      rod([x, 0.03, 0.26], [x, 0.62, 0.26], 0.026, 'frame'),
      rod([x, 0.45, 0.26], [x, 0.45, -0.08], 0.02, 'frame'),
      rod([x, 0.022, 0.36], [x, 0.022, -0.2], 0.024, 'frame'),
    ]),
  ],
  view: [-50, 9],
  arrow: straight([0, 0.98, 0.66], [0, 1.4, 0.66]),
});

/**
 * Placed by `chest`, so the fists stay at the shoulders if the lean of the trunk is changed.
 */
const racked = { chest: [0.19, 0.255, 0.13], bar, palm: [0, 0.6, -1], elbow: [0.15, -0.25, 1] };
/**
 * Here the order is turned round: it begins with the low pose of `deadlift`, so any change to that
 * pose changes this figure too.
 */
const clean = {
  start: deadlift.end,
  end: { hip: [0, 0.8, -0.12], lean: 8, feet: stand(0.16, { yaw: 14 }), hands: racked },
  gear: [barbell()],
  view: [-42, 8],
  arrow: 'hand',
};

export const deadlifts = {
  deadlift,
  clean,
  'Sumo Deadlift': sumo,
  'Snatch-Grip Deadlift': like(deadlift, {
    start: { hands: { ...hangingAcross, hang: [0.3, 0.53, 0.08] } },
    end: { hip: [0, 0.54, -0.3], lean: 60, hands: { ...hangingAcross, hang: [0.3, 0.53, 0.02] } },
    gear: [barbell({ half: 0.76 })],
    view: [-36, 9],
    arrow: straight([0.5, 1, 0.4], [0.5, 1.4, 0.4]),
  }),
  'Rack Pull': rack_pull,
  'Trap Bar Deadlift': like(deadlift, {
    start: { hands: { hang: [0.13, 0.59, 0.03], bar: [0, 0, 1], palm: [-1, 0, 0], elbow: [0.4, 0, -1] } },
    end: {
      hip: [0, 0.56, -0.2],
      lean: 38,
      nod: -18,
      hands: { hang: [0.13, 0.6, 0.0], bar: [0, 0, 1], palm: [-1, 0, 0], elbow: [0.4, 0, -1] },
    },
    gear: [trapBar],
    view: [-46, 12],
    arrow: straight([0, 0.8, 0.66], [0, 1.25, 0.66]),
  }),
  'Kettlebell Deadlift': like(deadlift, {
    start: { feet: stand(0.22, { yaw: 18 }), hands: { ...shared, hang: [-0.16, 0.58, 0.12] } },
    end: {
      hip: [0, 0.55, -0.28],
      lean: 50,
      feet: stand(0.22, { yaw: 18 }),
      hands: { ...shared, hang: [-0.16, 0.59, 0.02] },
    },
    gear: [kettlebell()],
    view: [-44, 9],
  }),
};
