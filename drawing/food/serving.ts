// How pieces are turned, strewn and heaped on a plate or in a bowl.
import { type Look, mapped, type Piece, piece, type Triple, type Turn, times } from './pieces';

export type Dice = (from?: number, to?: number) => number;

/** What pieces are strewn over. */
export interface Heap {
  x: number;
  z: number;
  radius: number;
  long: number;
  base: number;
  rise: number;
  height: (x: number, z: number) => number;
  slope: (x: number, z: number) => Triple;
}

export interface Spot {
  x: number;
  z: number;
  room: number;
}

/** So many pieces of a kind, each with the room that it takes. */
export interface Kind {
  count: number;
  room: number;
  make: (at: Triple, turned: Turn, random: Dice) => Piece[] | Piece;
  lift?: number;
  within?: number;
  tilted?: number;
}

/** Plates and bowls: the radius of their round, the height of the lip over its middle, half their thickness. */
export const VESSELS: Record<'plate' | 'bowl', Triple> = {
  plate: [2.3, -2.055, 0.022],
  bowl: [1.12, -0.47, 0.024],
};

/** The height of a plate over a place. */
export function on_plate(x: number, z: number): number {
  const [radius, , thick] = VESSELS.plate;
  return radius + 2 * thick - Math.sqrt(radius ** 2 - x ** 2 - z ** 2);
}

/** How wide a bowl is inside at a height. */
export function widthAt(height: number): number {
  const [radius, , thick] = VESSELS.bowl;
  return Math.sqrt((radius - thick) ** 2 - (radius + thick - height) ** 2);
}

/** The pieces that `make` gives for 0, 1, 2 … */
export const several = (count: number, make: (i: number) => Piece | Piece[]): Piece[] =>
  Array.from({ length: count }, (_, i) => make(i)).flat();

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

/** Lying on a slope with this normal, after a turn about its own upright. */
export function lying([x, y, z]: Triple, spin: number): Turn {
  const size = Math.hypot(z, x, 1 + y);
  return times([z / size, 0, -x / size, (1 + y) / size], about([0, 1, 0], spin));
}

interface HeapSize {
  x?: number;
  z?: number;
  radius: number;
  long?: number;
  base: number;
  rise: number;
}

/** The upper half of a ball pressed flat: its height over a place, and the slope there. */
export function heap({ x = 0, z = 0, radius, long = 1, base, rise }: HeapSize): Heap {
  const height = (a: number, b: number) =>
    base + rise * Math.sqrt(Math.max(0, 1 - ((a - x) / long / radius) ** 2 - ((b - z) / radius) ** 2));
  return {
    ...{ x, z, radius, long, base, rise, height },
    slope(a, b) {
      const n: Triple = [
        (a - x) / (long * radius) ** 2,
        (height(a, b) - base) / rise ** 2,
        (b - z) / radius ** 2,
      ];
      const size = Math.hypot(...n);
      return mapped(n, v => v / size);
    },
  };
}

/** What fills a heap below the pieces that are strewn over it. */
export const mass = ({ x, z, radius, long, base, rise }: Heap, look: Look): Piece =>
  piece('ellipsoid', [radius * long, rise, radius], look, [x, base, z]);

/**
 * Strews pieces over a heap so that they keep apart. Each kind has a number, the room that one takes and `make`, which
 * gets a place, a turn and the dice. Large kinds come first.
 */
export function strewn(
  on: Heap,
  kinds: Kind[],
  random: Dice,
  { tilt = 14, taken = [], inside = 0.96 }: { tilt?: number; taken?: Spot[]; inside?: number } = {},
): Piece[] {
  const parts: (Piece | Piece[])[] = [];
  for (const { count, room, make, lift = 0, within = inside, tilted = tilt } of kinds)
    for (let i = 0; i < count; i++) {
      const spot = freeSpot(on, room, within, taken, random);
      if (!spot) break;
      const [x, z] = spot;
      taken.push({ x, z, room });
      const normal = on.slope(x, z);
      const rest = lying(normal, random(0, 360));
      const turned_a_bit = times(turn(0, random(-tilted, tilted), random(-tilted, tilted)), rest);
      parts.push(make([x, on.height(x, z) + lift, z], turned_a_bit, random));
    }
  return parts.flat();
}

/** Of many places the one that has most room around it, if that is enough. */
function freeSpot(
  on: Heap,
  room: number,
  within: number,
  taken: Spot[],
  random: Dice,
): [x: number, z: number] | undefined {
  let best: [x: number, z: number] | undefined;
  let most = -0.35 * room;
  for (let i = 0; i < 60; i++) {
    const angle = random(0, Math.PI * 2);
    const far = Math.sqrt(random()) * on.radius * within;
    const [x, z] = [on.x + Math.cos(angle) * far * on.long, on.z + Math.sin(angle) * far];
    const gap = Math.min(1, ...taken.map(spot => Math.hypot(spot.x - x, spot.z - z) - spot.room - room));
    if (gap > most) {
      most = gap;
      best = [x, z];
      if (gap > 0 && gap < room * 0.4) break;
    }
  }
  return best;
}

/** A thread through points: noodles, sauce from a spoon. */
export function thread(points: Triple[], thick: number, look: Look): Piece[] {
  return points.slice(1).map((end, i) => {
    const start = points[i]!;
    const way = mapped(end, (v, k) => v - start[k]);
    const size = Math.hypot(...way);
    const [x, y, z] = mapped(way, v => (v / size) * (way[0] < 0 ? -1 : 1));
    const long = Math.hypot(z, y, 1 + x);
    return piece(
      'rod',
      [size / 2, thick, 0],
      look,
      mapped(start, (v, k) => (v + end[k]) / 2),
      [0, -z / long, y / long, (1 + x) / long],
    );
  });
}
