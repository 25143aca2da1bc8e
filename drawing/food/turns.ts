// How pieces are turned, and the dice that let them differ.
import { mapped, type Triple, type Turn, times } from './pieces';

export type Dice = (from?: number, to?: number) => number;

/** The same numbers each time, so that pictures can be drawn again. */
export function dice(seed: number): Dice {
  let state = seed * 2654435761;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  return (from = 0, to = 1) => from + (to - from) * next();
}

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
