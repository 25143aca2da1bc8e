// Places and turns in space: y is up, z points to the eater.

export type Triple = [x: number, y: number, z: number];
export type Turn = [x: number, y: number, z: number, w: number];

/** Each of three numbers changed. */
export const mapped = ([x, y, z]: Triple, change: (value: number, i: 0 | 1 | 2) => number): Triple => [
  change(x, 0),
  change(y, 1),
  change(z, 2),
];

export function turned([x, y, z, w]: Turn, [a, b, c]: Triple): Triple {
  const [i, j, k] = [y * c - z * b + w * a, z * a - x * c + w * b, x * b - y * a + w * c];
  return [a + 2 * (y * k - z * j), b + 2 * (z * i - x * k), c + 2 * (x * j - y * i)];
}

/** The turn that does `second`, then `first`. */
export const times = ([a, b, c, d]: Turn, [e, f, g, h]: Turn): Turn => [
  d * e + a * h + b * g - c * f,
  d * f - a * g + b * h + c * e,
  d * g + a * f - b * e + c * h,
  d * h - a * e - b * f - c * g,
];

const about = (axis: Triple, degrees: number): Turn => {
  const half = (degrees * Math.PI) / 360;
  return [...mapped(axis, v => v * Math.sin(half)), Math.cos(half)];
};

/** Turned about the upright, then tipped towards the eater, then to the right; in degrees. */
export const turn = (spin = 0, tip = 0, lean = 0): Turn =>
  times(about([0, 0, 1], -lean), times(about([1, 0, 0], tip), about([0, 1, 0], spin)));

/** The turn that takes the upright to the normal of a slope. */
export function onto([x, y, z]: Triple): Turn {
  const size = Math.hypot(z, x, 1 + y);
  return [z / size, 0, -x / size, (1 + y) / size];
}

/** Along a way, for rods; their own is x. */
export function along(way: Triple): Turn {
  const size = Math.hypot(...way) * (way[0] < 0 ? -1 : 1);
  const [x, y, z] = mapped(way, v => v / size);
  const long = Math.hypot(z, y, 1 + x);
  return [0, -z / long, y / long, (1 + x) / long];
}
