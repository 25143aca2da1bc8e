export type Measurement = 'height' | 'age' | 'weight';

/** The least and the most that users of the app may have, in inches, years and pounds. What lies beyond was mostly mistyped. */
export const possible: Record<Measurement, readonly [least: number, most: number]> = {
  height: [36, 108],
  age: [16, 110],
  weight: [44, 880],
};

export function isPossible(type: Measurement, value: number): boolean {
  const [least, most] = possible[type];
  return value >= least && value <= most;
}
