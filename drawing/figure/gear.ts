// What the figure holds, sits on or pulls at. Everything held is placed from the fists, so it is always held.
//
// A pose's `gear` is a list of shapes and of functions that take the body (see skeleton.ts) and return shapes.
import type { Gear, Shape } from './figure';
import type { Arm, Body } from './skeleton';
import { add, cross, mix, type Point, scale, subtract, unit, type Vector } from './vectors';

const X: Vector = [1, 0, 0];
const Y: Vector = [0, 1, 0];
const Z: Vector = [0, 0, 1];

/** A rod with round ends. `loose` shapes may leave the picture: they don't make the figure smaller. */
export const rod = (
  a: Point,
  b: Point,
  radius: number,
  name = 'steel',
  more: Partial<Shape> = {},
): Shape => ({
  kind: 'rod',
  a,
  b,
  radii: [radius, radius],
  name,
  ...more,
});
/** A cylinder with rounded edges about its centre. */
export const disc = (
  centre: Point,
  axis: Point,
  radius: number,
  width: number,
  name = 'dark',
  more: Partial<Shape> = {},
): Shape => ({
  kind: 'disc',
  a: subtract(centre, scale(unit(axis), width / 2)),
  b: add(centre, scale(unit(axis), width / 2)),
  radii: [radius, Math.min(0.012, width * 0.4)],
  name,
  ...more,
});
/** A rounded box; `half` is half its width, height and depth, `depth` the way its depth points. */
export const block = (
  centre: Point,
  half: Point,
  name = 'dark',
  depth: Point = Z,
  edge = 0.015,
  more: Partial<Shape> = {},
): Shape => ({
  kind: 'block',
  a: centre,
  b: half,
  radii: [edge, 0],
  normal: unit(depth),
  name,
  ...more,
});
export const ring = (
  centre: Point,
  axis: Point,
  radius: number,
  thickness: number,
  name = 'dark',
  more: Partial<Shape> = {},
): Shape => ({
  kind: 'ring',
  a: centre,
  b: centre,
  radii: [radius, thickness],
  normal: unit(axis),
  name,
  ...more,
});
export const ball = (centre: Point, radius: number, name = 'dark', more: Partial<Shape> = {}): Shape =>
  rod(centre, centre, radius, name, more);

const moved = (shape: Shape, by: Point): Shape => ({
  ...shape,
  a: add(shape.a, by),
  b: shape.kind === 'block' ? shape.b : add(shape.b, by),
});
/** Gear at another place. */
export const shifted = (shapes: Shape[], by: Point): Shape[] => shapes.map(shape => moved(shape, by));

const betweenFists = ({ arms: [left, right] }: Body): Vector => mix(left.grip, right.grip, 0.5);

/** A bar through both fists, shorter than a real one so that the figure stays large. */
export const barbell =
  ({ half = 0.7, plate = 0.165 } = {}) =>
  (body: Body): Shape[] => {
    const [left, right] = body.arms;
    const axis = unit(subtract(left.grip, right.grip));
    const at = (along: number) => add(betweenFists(body), scale(axis, along));
    const end = (side: number) => [
      disc(at(side * (half - 0.085)), axis, plate, 0.042),
      disc(at(side * (half - 0.04)), axis, plate * 0.78, 0.034),
      disc(at(side * (half - 0.125)), axis, 0.026, 0.02, 'steel'),
    ];
    return [rod(at(-half), at(half), 0.0135), ...end(1), ...end(-1)];
  };

const dumbbell = (grip: Vector, axis: Vector, radius: number): Shape[] => [
  rod(add(grip, scale(axis, -0.08)), add(grip, scale(axis, 0.08)), 0.014),
  ...[1, -1].flatMap(side => [
    disc(add(grip, scale(axis, side * 0.088)), axis, radius, 0.05),
    disc(add(grip, scale(axis, side * 0.122)), axis, radius * 0.8, 0.022),
  ]),
];

const hands = {
  both: ({ arms }: Body): Arm[] => arms,
  left: ({ arms: [left] }: Body): Arm[] => [left],
  right: ({ arms: [, right] }: Body): Arm[] => [right],
};
type Hands = keyof typeof hands;

/** A dumbbell in the fists, along the `bar` of each hand. */
export const dumbbells =
  ({ radius = 0.05, hand = 'both' }: { radius?: number; hand?: Hands } = {}) =>
  (body: Body): Shape[] =>
    hands[hand](body).flatMap(arm =>
      dumbbell(arm.grip, unit(arm.hand.bar ?? cross(arm.along, arm.front)), radius),
    );

/** A kettlebell that hangs below the fist, or below both when they share it. */
export const kettlebell =
  ({ hand = 'shared', down = [0, -1, 0] }: { hand?: Hands | 'shared'; down?: Point } = {}) =>
  (body: Body): Shape[] => {
    const grips = hand === 'shared' ? [betweenFists(body)] : hands[hand](body).map(({ grip }) => grip);
    const to = unit(down);
    return grips.flatMap(grip => [
      ring(add(grip, scale(to, 0.035)), cross(to, X)[2] ? Z : X, 0.045, 0.012),
      ball(add(grip, scale(to, 0.135)), 0.082),
    ]);
  };

/** A flat bench along z from `back` to `front`, its top at `top`. */
export const bench = ({ back = -0.68, front = 0.14, top = 0.41, half = 0.14, x = 0 } = {}): Shape[] => [
  block([x, top - 0.035, (back + front) / 2], [half, 0.035, (front - back) / 2], 'dark', Z, 0.03),
  ...[back + 0.12, front - 0.12].flatMap(z => [
    rod([x, top - 0.07, z], [x, 0.03, z], 0.024, 'frame'),
    rod([x - 0.17, 0.022, z], [x + 0.17, 0.022, z], 0.022, 'frame'),
  ]),
];

/** A seat under the hips and a back rest that leans back by `angle` degrees from upright. */
export const backRest = ({ seat = 0.42, angle = 30, z = -0.14, long = 0.72, half = 0.14 } = {}): Shape[] => {
  const up: Vector = [0, Math.cos((angle * Math.PI) / 180), -Math.sin((angle * Math.PI) / 180)];
  const foot = [0, seat, z];
  const top = add(foot, scale(up, long));
  return [
    block([0, seat - 0.035, 0.04], [half, 0.035, 0.17], 'dark', Z, 0.03),
    block(mix(foot, top, 0.52), [half, 0.035, long / 2], 'dark', up, 0.03),
    rod([0, seat - 0.07, 0.1], [0, 0.03, 0.1], 0.024, 'frame'),
    rod(mix(foot, top, 0.6), [0, 0.03, Math.min(-0.3, top[2] * 0.8)], 0.024, 'frame'),
    rod([0, 0.03, 0.1], [0, 0.03, Math.min(-0.3, top[2] * 0.8)], 0.022, 'frame'),
    ...[0.1, Math.min(-0.3, top[2] * 0.8)].map(z_ =>
      rod([-0.17, 0.022, z_], [0.17, 0.022, z_], 0.022, 'frame'),
    ),
  ];
};

const HANDLES: Record<string, (body: Body, joint: Vector, ankle: 0 | 1) => Shape[]> = {
  bar: ({ arms: [left, right] }) => {
    const axis = unit(subtract(left.grip, right.grip));
    return [rod(add(left.grip, scale(axis, 0.08)), add(right.grip, scale(axis, -0.08)), 0.015, 'dark')];
  },
  wide: ({ arms: [left, right] }) => [
    rod(left.grip, right.grip, 0.015, 'dark'),
    rod(left.grip, add(left.grip, [0.14, -0.05, 0]), 0.015, 'dark'),
    rod(right.grip, add(right.grip, [-0.14, -0.05, 0]), 0.015, 'dark'),
  ],
  rope: ({ arms }, joint) =>
    arms.flatMap(({ grip }) => [
      rod(grip, joint, 0.013, 'dark'),
      ball(add(grip, scale(unit(subtract(grip, joint)), 0.05)), 0.023, 'dark'),
    ]),
  grip: () => [],
  strap: ({ legs }, joint, ankle) => [disc(joint, subtract(legs[ankle].knee, joint), 0.048, 0.05)],
};

interface Cable {
  from: Point;
  post?: Point;
  handle?: string;
  hand?: Hands;
  ankle?: 0 | 1;
  height?: number;
  framed?: boolean;
}

/** A cable from the hands to a pulley at `from`, on a post (`post`: its x and z) that the picture may cut unless `framed`; or from a strap about an `ankle`. */
export const cable =
  ({ from, post, handle = 'bar', hand = 'both', ankle, height = 1.95, framed = false }: Cable) =>
  (body: Body): Shape[] => {
    const beyond = { loose: !framed };
    const fist = () => (hand === 'both' ? betweenFists(body) : hands[hand](body)[0]!.grip);
    const held = ankle === undefined ? fist() : body.legs[ankle].ankle.o;
    const [from_x = 0, from_y = 0, from_z = 0] = from;
    const [x = 0, z = 0] = post ?? [from_x, from_z + 0.2];
    const joint = handle === 'rope' ? add(held, scale(unit(subtract(from, held)), 0.17)) : held;
    return [
      ...HANDLES[handle]!(body, joint, ankle ?? 0),
      rod(joint, from, 0.006, 'dark', beyond),
      disc(from, Math.abs(x - from_x) > Math.abs(z - from_z) ? Z : X, 0.05, 0.03, 'dark', beyond),
      rod(from, [x, from_y + 0.02, z], 0.022, 'frame', beyond),
      block([x, height / 2, z], [0.035, height / 2, 0.035], 'frame', Z, 0.015, beyond),
      rod([x - 0.17, 0.03, z], [x + 0.17, 0.03, z], 0.026, 'frame', beyond),
    ];
  };

/** An elastic band between two places; a place is a point or a function of the body. */
type Held = Point | ((body: Body) => Point);
export const band =
  (from: Held, to: Held) =>
  (body: Body): Shape[] => {
    const at = (place: Held) => (typeof place === 'function' ? place(body) : place);
    return [rod(at(from), at(to), 0.008, 'dark')];
  };

/** A band that the feet stand on and each hand holds an end of. */
export const bandUnderFeet = ([0, 1] as const).map(i =>
  band(
    ({ legs }) => legs[i].ball.o,
    ({ arms }) => arms[i].grip,
  ),
);

/** A bar to hang from. */
export const pullUpBar = rod([-0.62, 2.2, 0.02], [0.62, 2.2, 0.02], 0.017, 'dark');

/** A box to step or jump on, its top at `top`. */
export const step = ({ top = 0.4, z = 0.3, half: [wide, deep] = [0.25, 0.2], x = 0 } = {}): Shape[] => [
  block([x, top / 2, z], [wide!, top / 2, deep!], 'frame', Z, 0.02),
];

/** All shapes of a pose's gear. */
export function gearShapes(gear: Gear, body: Body): Shape[] {
  if (typeof gear === 'function') return gearShapes(gear(body), body);
  return 'name' in gear ? [gear] : gear.flatMap(piece => gearShapes(piece, body));
}

export { X, Y, Z };
