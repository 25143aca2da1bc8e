// @ts-nocheck
// Vectors are arrays [x, y, z]. A frame is { o, x, y, z }: an origin and three unit axes.
export const add = (a, b) => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const subtract = (a, b) => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const scale = (a, s) => [a[0] * s, a[1] * s, a[2] * s];
export const dot = (a, b) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const cross = (a, b) => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const length = a => Math.hypot(a[0], a[1], a[2]);
export const unit = a => scale(a, 1 / (length(a) || 1));
export const mix = (a, b, t) => add(scale(a, 1 - t), scale(b, t));

/** The part of `a` that is square to the unit vector `axis`. */
export const squareTo = (a, axis) => subtract(a, scale(axis, dot(a, axis)));

/** `a` turned about the unit vector `axis`. */
export function turn(a, axis, degrees) {
  const angle = (degrees * Math.PI) / 180;
  const along = scale(axis, dot(axis, a) * (1 - Math.cos(angle)));
  return add(add(scale(a, Math.cos(angle)), scale(cross(axis, a), Math.sin(angle))), along);
}

export const turnFrame = (frame, axis, degrees) => ({
  o: frame.o,
  x: turn(frame.x, axis, degrees),
  y: turn(frame.y, axis, degrees),
  z: turn(frame.z, axis, degrees),
});

/** A direction given in a frame, in the world. */
export const direction = (frame, [x, y, z]) =>
  add(add(scale(frame.x, x), scale(frame.y, y)), scale(frame.z, z));

/** A point given in a frame, in the world. */
export const point = (frame, p) => add(frame.o, direction(frame, p));
