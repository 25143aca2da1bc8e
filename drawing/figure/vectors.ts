/** Three numbers as they are written down: to the figure's left, up, ahead. */
export type Point = readonly number[];
/** The same, calculated. */
export type Vector = [x: number, y: number, z: number];
/** An origin and three unit axes. */
export interface Frame {
  o: Vector;
  x: Vector;
  y: Vector;
  z: Vector;
}

export const add = ([a = 0, b = 0, c = 0]: Point, [x = 0, y = 0, z = 0]: Point): Vector => [
  a + x,
  b + y,
  c + z,
];
export const scale = ([x = 0, y = 0, z = 0]: Point, s: number): Vector => [x * s, y * s, z * s];
export const subtract = (a: Point, b: Point): Vector => add(a, scale(b, -1));
export const dot = ([a = 0, b = 0, c = 0]: Point, [x = 0, y = 0, z = 0]: Point): number =>
  a * x + b * y + c * z;
export const cross = ([a = 0, b = 0, c = 0]: Point, [x = 0, y = 0, z = 0]: Point): Vector => [
  b * z - c * y,
  c * x - a * z,
  a * y - b * x,
];
export const length = (a: Point): number => Math.hypot(...a);
export const unit = (a: Point): Vector => scale(a, 1 / (length(a) || 1));
export const mix = (a: Point, b: Point, t: number): Vector => add(scale(a, 1 - t), scale(b, t));

/** The part of `a` that is square to the unit vector `axis`. */
export const squareTo = (a: Point, axis: Point): Vector => subtract(a, scale(axis, dot(a, axis)));

/** `a` turned about the unit vector `axis`. */
export function turn(a: Point, axis: Point, degrees: number): Vector {
  const angle = (degrees * Math.PI) / 180;
  const along = scale(axis, dot(axis, a) * (1 - Math.cos(angle)));
  return add(add(scale(a, Math.cos(angle)), scale(cross(axis, a), Math.sin(angle))), along);
}

export const turnFrame = (frame: Frame, axis: Point, degrees: number): Frame => ({
  o: frame.o,
  x: turn(frame.x, axis, degrees),
  y: turn(frame.y, axis, degrees),
  z: turn(frame.z, axis, degrees),
});

/** A direction given in a frame, in the world. */
export const direction = (frame: Frame, [x = 0, y = 0, z = 0]: Point): Vector =>
  add(add(scale(frame.x, x), scale(frame.y, y)), scale(frame.z, z));

/** A point given in a frame, in the world. */
export const point = (frame: Frame, p: Point): Vector => add(frame.o, direction(frame, p));
