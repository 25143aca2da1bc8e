/** Three numbers as they are written down: to the figure's left, up, ahead. */
export type Place = readonly number[];
/** The same, calculated. */
export type Vector = [x: number, y: number, z: number];
/** An origin and three unit axes. */
export interface Frame {
  o: Vector;
  x: Vector;
  y: Vector;
  z: Vector;
}

export const add = ([a = 0, b = 0, c = 0]: Place, [x = 0, y = 0, z = 0]: Place): Vector => [
  a + x,
  b + y,
  c + z,
];
export const scale = ([x = 0, y = 0, z = 0]: Place, s: number): Vector => [x * s, y * s, z * s];
export const subtract = (a: Place, b: Place): Vector => add(a, scale(b, -1));
export const dot = ([a = 0, b = 0, c = 0]: Place, [x = 0, y = 0, z = 0]: Place): number =>
  a * x + b * y + c * z;
export const cross = ([a = 0, b = 0, c = 0]: Place, [x = 0, y = 0, z = 0]: Place): Vector => [
  b * z - c * y,
  c * x - a * z,
  a * y - b * x,
];
export const length = (a: Place): number => Math.hypot(...a);
export const unit = (a: Place): Vector => scale(a, 1 / (length(a) || 1));
export const mix = (a: Place, b: Place, t: number): Vector => add(scale(a, 1 - t), scale(b, t));

/** The part of `a` that is square to the unit vector `axis`. */
export const squareTo = (a: Place, axis: Place): Vector => subtract(a, scale(axis, dot(a, axis)));

/** `a` turned about the unit vector `axis`. */
export function turn(a: Place, axis: Place, degrees: number): Vector {
  const angle = (degrees * Math.PI) / 180;
  const along = scale(axis, dot(axis, a) * (1 - Math.cos(angle)));
  return add(add(scale(a, Math.cos(angle)), scale(cross(axis, a), Math.sin(angle))), along);
}

export const turnFrame = (frame: Frame, axis: Place, degrees: number): Frame => ({
  o: frame.o,
  x: turn(frame.x, axis, degrees),
  y: turn(frame.y, axis, degrees),
  z: turn(frame.z, axis, degrees),
});

/** A direction given in a frame, in the world. */
export const direction = (frame: Frame, [x = 0, y = 0, z = 0]: Place): Vector =>
  add(add(scale(frame.x, x), scale(frame.y, y)), scale(frame.z, z));

/** A point given in a frame, in the world. */
export const point = (frame: Frame, p: Place): Vector => add(frame.o, direction(frame, p));
