/*
 * Builds presses and flys, lying, seated, standing and on rings. Barbell and dumbbell presses on a
 * bench or the floor go through `press`, which takes a body setup, a backward lean and a grip and
 * returns both poses; the machine, cable and ring moves spell out theirs. Setups such as `flat`
 * and grips such as `close` are spread into the argument in turn, so the later one wins. The lean
 * of a setup has to agree with the angle of its bench, which is written separately.
 */
import type { Gear, Pose } from '../figure';
import { backRest, barbell, bench, block, cable, dumbbells, rod } from '../gear';
import { levers, rings, weightStack } from '../room';
import type { Point, Vector } from '../vectors';
import { leaning } from './leaning';

const radians = Math.PI / 180;
const bar = [1, 0, 0];
const upright_up = [0, 1, 0];

/** A hand above the shoulder of a chest that leans back by `lean`, for arms that push straight up. */
const above = (lean: number, x: number, far = 0.595) => [
  x,
  0.215 + far * Math.cos(lean * radians),
  far * Math.sin(lean * radians),
];

/**
 * What `press` needs to make both poses; `low`, `high` and `out` fall back to a medium-wide grip.
 */
interface Press {
  body: Pose;
  /**
   * Degrees the trunk tips back from upright, given as a positive number: 90 is flat, and above 90
   * the head is lower than the hips. `press` changes the sign for the pose.
   */
  lean: number;
  /**
   * Hand position at the bottom, measured from the chest, so it turns with the trunk.
   */
  low?: Point;
  /**
   * Sideways distance of the hand from the midline at the top, not a height; `above` takes it as
   * `x`.
   */
  high?: number;
  gear: Gear;
  /**
   * How far the elbows point sideways at the bottom. The top pose adds 0.2.
   */
  out?: number;
  view: Point;
}

/**
 * The top position depends on the lean so that the arms end vertical. With `high` 0.3, a lean of
 * 90 gives [0.3, 0.215, 0.595], and a lean of 50 gives about [0.3, 0.6, 0.46]. `lean` is written
 * after `body`, so a lean inside `body` has no effect.
 */
const press = ({ body, lean, low = [0.3, 0.115, 0.18], high = 0.3, gear, out = 0.6, view }: Press) => ({
  start: { ...body, lean: -lean, hands: { chest: low, bar, elbow: [out, -1, 0.3] } },
  end: { ...body, lean: -lean, hands: { chest: above(lean, high), bar, elbow: [out + 0.2, -0.3, 0.3] } },
  gear,
  view,
  arrow: 'hand',
});

const feet = { ball: [0.24, 0.03, 0.34], yaw: 10, knee: [0.2, 1, 0.3] };
const flat = { body: { hip: [0, 0.52, 0], feet }, lean: 90, view: [-38, 20] };
const inclined = {
  body: { hip: [0, 0.53, 0], feet: { ...feet, ball: [0.22, 0.03, 0.42] } },
  lean: 50,
  low: [0.3, 0.16, 0.19],
  view: [-50, 12],
};
const hooked = { ball: [0.11, 0.33, 0.66], pitch: 30, yaw: 0, knee: [0, 1, 0.4] };
const declined = {
  body: { hip: [0, 0.62, 0], feet: hooked },
  lean: 112,
  low: [0.3, 0.09, 0.18],
  view: [-62, 10],
};

/**
 * The angle repeats `inclined.lean`; change both together or the back leaves the pad.
 */
const incline_bench = backRest({ angle: 50, long: 0.78 });
/**
 * Unit vector from the hips towards the head on the decline, about [0, -0.37, -0.93]. Its 112 must
 * match `declined.lean`.
 */
const down: Vector = [0, Math.cos(112 * radians), -Math.sin(112 * radians)];
/**
 * The pad centre starts near the hip height of 0.62 and moves 0.24 along `down`, ending near y 0.4
 * and z -0.17. Moving the hip in `declined` means moving this too.
 */
const decline_bench = [
  block(
    [0, 0.62 - 0.145 * 0.93 + down[1] * 0.24, 0.05 + down[2] * 0.24],
    [0.14, 0.035, 0.46],
    'dark',
    down,
    0.03,
  ),
  rod([0, 0.3, -0.45], [0, 0.03, -0.45], 0.024, 'frame'),
  rod([0, 0.55, 0.2], [0, 0.03, 0.2], 0.024, 'frame'),
  rod([0, 0.03, -0.5], [0, 0.03, 0.6], 0.022, 'frame'),
  rod([0, 0.03, 0.5], [0, 0.52, 0.62], 0.022, 'frame'),
  rod([-0.2, 0.52, 0.64], [0.2, 0.52, 0.64], 0.04, 'dark'),
  ...[-0.5, 0.6].map(z => rod([-0.17, 0.022, z], [0.17, 0.022, z], 0.022, 'frame')),
];

const plates = barbell({ half: 0.68, plate: 0.16 });
const weights = dumbbells({ radius: 0.06 });
/**
 * Grip overrides for dumbbells. Spread them after the body setup, since `declined` has a `low` of
 * its own that would otherwise win.
 */
const apart = { low: [0.36, 0.115, 0.16], high: 0.2 };
const close = { low: [0.13, 0.08, 0.17], high: 0.14, out: 0.3 };

const bench_press = press({ ...flat, gear: [bench(), plates] });

/**
 * The lean of -6 goes with the `angle: 6` back rests of the two seated machines.
 */
const seated = { hip: [0, 0.53, 0], lean: -6, feet: { ...feet, ball: [0.2, 0.03, 0.44] } };
const chest_press = {
  start: { ...seated, hands: { chest: [0.29, 0.12, 0.17], bar, palm: [0, -1, 0], elbow: [0.8, -0.5, -1] } },
  end: { ...seated, hands: { chest: [0.25, 0.13, 0.56], bar, palm: [0, -1, 0], elbow: [1, -0.5, 0] } },
  gear: [
    backRest({ angle: 6, long: 0.78 }),
    levers([
      [0.4, 0.72, 0.42],
      [0.4, 0.3, 0.1],
    ]),
    weightStack({ z: -0.55, height: 1.5 }),
  ],
  view: [-52, 10],
  arrow: 'hand',
};

const striding = {
  hip: [0, 0.89, 0],
  lean: 8,
  feet: [
    { ball: [0.1, 0.03, 0.36], yaw: 4 },
    { ball: [-0.1, 0.03, -0.28], yaw: 8, pitch: 24 },
  ],
};
/**
 * Makes a left and a right cable from one description of the left side. With x 0.62 the right one
 * gets -0.62, for the pulley as well as the post. `crossover` passes no `height`, so `cable`
 * receives `undefined` there.
 */
const bothCables = (from: Vector, post: [x: number, z: number], height?: number) =>
  (['left', 'right'] as const).map((hand, i) => {
    const side = i ? -1 : 1;
    return cable({
      from: [from[0] * side, from[1], from[2]],
      post: [post[0] * side, post[1]],
      handle: 'grip',
      hand,
      height,
    });
  });
const standing_press = {
  start: { ...striding, hands: { chest: [0.3, 0.13, 0.14], bar, palm: [0, -1, 0], elbow: [1, -0.2, -1] } },
  end: { ...striding, hands: { chest: [0.13, 0.15, 0.57], bar, palm: [0, -1, 0], elbow: [1, -0.3, 0] } },
  gear: bothCables([0.62, 1.38, -0.75], [0.62, -0.9], 1.75),
  view: [-50, 9],
  arrow: 'hand',
};

/**
 * Sets just the direction of the handle. `machine_fly` adds a `palm` for each pose, while
 * `crossover` leaves it out.
 */
const palms_in = { bar: [0, 1, 0] };
/**
 * Runs from hands together (x 0.07) to arms spread (0.72), the opposite way to `machine_fly`. The
 * lean is written as -90 because these poses don't pass through `press`.
 */
const fly = {
  start: {
    ...flat.body,
    lean: -90,
    hands: { chest: [0.07, 0.2, 0.56], bar: [0, 0, 1], palm: [-1, 0, 0], elbow: [1, -0.2, 0] },
  },
  end: {
    ...flat.body,
    lean: -90,
    hands: { chest: [0.72, 0.19, 0.13], bar: [0, 0, 1], palm: upright_up, elbow: [0, -1, 0] },
  },
  gear: [bench(), weights],
  view: [-28, 24],
  arrow: 'hand',
};
const machine_fly = {
  start: {
    ...seated,
    hands: { chest: [0.7, 0.16, 0.1], ...palms_in, palm: [0, 0, 1], elbow: [0.3, -0.3, -1] },
  },
  end: { ...seated, hands: { chest: [0.05, 0.16, 0.5], ...palms_in, palm: [-1, 0, 0], elbow: [1, -0.3, 0] } },
  gear: [
    backRest({ angle: 6, long: 0.78 }),
    levers([[0.24, 1.62, -0.14]], { bar: [0, 1, 0] }),
    rod([-0.3, 1.64, -0.16], [0.3, 1.64, -0.16], 0.03, 'frame'),
    weightStack({ z: -0.5, height: 1.62 }),
  ],
  view: [-32, 12],
  arrow: 'hand',
};
const crossover = {
  start: { ...striding, lean: 14, hands: { chest: [0.66, 0.27, 0.14], ...palms_in, elbow: [0.2, 0.2, -1] } },
  end: { ...striding, lean: 14, hands: { chest: [0.05, -0.03, 0.46], ...palms_in, elbow: [1, 0.3, -0.3] } },
  gear: bothCables([0.86, 1.86, -0.4], [0.9, -0.5]),
  view: [-18, 9],
  arrow: 'hand',
};

/**
 * The hands stay at height 0.42 while x grows from 0.14 to 0.72. `arm` drops from 0.57 to 0.1 with
 * it, because spread arms leave the body closer to the hands.
 */
const ring_fly = {
  start: leaning({
    arm: 0.57,
    height: 0.42,
    pitch: 60,
    hands: { at: [0.14, 0.42, 0.33], bar: [0, 0, 1], palm: [-1, 0, 0], elbow: [1, 0, -0.2] },
  }),
  end: leaning({
    arm: 0.1,
    height: 0.42,
    pitch: 60,
    hands: { at: [0.72, 0.42, 0.38], bar: [0, 0, 1], palm: [0, -1, 0], elbow: [0.2, 1, -0.4] },
  }),
  gear: [rings({ anchor: [0.4, 2.2, 0.33] })],
  view: [-30, 10],
  arrow: 'hand',
};

const lying = { hip: [0, 0.105, 0], feet: { ball: [0.14, 0.03, 0.5], yaw: 4, knee: [0.1, 1, 0] } };

/**
 * In these calls the order of spreads matters: setup first, then grip, then single fields such as
 * `view`.
 */
export const bench_presses = {
  bench_press,
  chest_press,
  standing_press,
  fly,
  'Dumbbell Bench Press': press({ ...flat, ...apart, gear: [bench(), weights] }),
  'Close-Grip Barbell Bench Press': press({ ...flat, ...close, gear: [bench(), plates], view: [-24, 24] }),
  'Incline Barbell Bench Press': press({ ...inclined, gear: [incline_bench, plates] }),
  'Incline Dumbbell Bench Press': press({
    ...inclined,
    low: [0.36, 0.17, 0.17],
    high: 0.2,
    gear: [incline_bench, weights],
  }),
  'Decline Barbell Bench Press': press({ ...declined, gear: [decline_bench, plates] }),
  'Decline Dumbbell Bench Press': press({ ...declined, ...apart, gear: [decline_bench, weights] }),
  'Decline Close-Grip Bench Press': press({
    ...declined,
    ...close,
    gear: [decline_bench, plates],
    view: [-40, 16],
  }),
  'Floor Press': press({
    body: lying,
    lean: 90,
    low: [0.42, 0.06, 0.24],
    high: 0.2,
    gear: [weights],
    view: [-50, 16],
  }),
  'Machine Fly': machine_fly,
  'Cable Crossover': crossover,
  'Ring Fly': ring_fly,
};
