/** What the places 1 to 100 of the weekly time's slider stand for: the best time lies in the middle. */
interface TimeScale {
  /** The weekly minutes that bring most for the effort. */
  best: number;
  most: number;
}

export const middle = 50;

export function timeScale(best: number, volume_factor: number): TimeScale {
  return { best, most: ((best / 5) * 2 + 1) * 12.35 * volume_factor };
}

/** As the user sees it, and as the slider gives it. */
export const inFives = (minutes: number): number => Math.ceil(minutes / 5) * 5;

/** The weekly minutes at a place of the slider. */
export function minutesAt(place: number, { best, most }: TimeScale): number {
  if (place <= middle) return inFives((place * best) / middle);
  return inFives(((place - middle) * (most - best)) / middle + best);
}

/** Where on the slider so many weekly minutes lie; more than it offers lie at its end. */
export function placeOnScale(minutes: number, { best, most }: TimeScale): number {
  if (minutes <= best) return (minutes / best) * middle;
  return Math.min(100, ((minutes - best) / (most - best)) * middle + middle);
}

type Color = readonly [red: number, green: number, blue: number];

const colors: readonly [place: number, color: Color][] = [
  [0, [207, 48, 48]],
  [middle, [48, 207, 48]],
  [100, [207, 207, 48]],
];

/** What the time at a place of the slider is worth: from red for little to green for most, then towards yellow. */
export function colourOfWorth(place: number): Color {
  const [low, high] = place <= middle ? [colors[0]!, colors[1]!] : [colors[1]!, colors[2]!];
  const mix = (channel: 0 | 1 | 2) =>
    Math.floor((low[1][channel] * (high[0] - place) + high[1][channel] * (place - low[0])) / middle);
  return [mix(0), mix(1), mix(2)];
}
