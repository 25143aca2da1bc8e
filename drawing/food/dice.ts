// Dice that let pieces of the same food differ.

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
