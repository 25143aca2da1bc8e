// What is served so far, and how more comes to lie on it.
import type { Dice } from './dice';
import { boundsOf, type Food, natureOf, piecesOf } from './ingredients';
import { moved, type Piece } from './pieces';
import { mapped, onto, type Triple, type Turn, times, turn, turned } from './turns';

/** Something made of several foods, such as a taco. */
export type Made = (random: Dice) => Piece[];

/** An oval round a middle; `long` is how much wider than deep it is. */
export type Area = [x: number, z: number, radius: number, long?: number];

interface Spot {
  x: number;
  z: number;
  room: number;
}

/** Grains beyond these don't show. */
const MOST = 420;

export class Table {
  readonly pieces: Piece[] = [];
  /** What is strewn everywhere keeps clear of these. */
  readonly taken: Spot[] = [];
  is_soup = false;
  /** What others can lie on. */
  readonly broad: Piece[] = [];

  constructor(
    readonly random: Dice,
    /** Where there is room for what is strewn everywhere. */
    readonly whole: Area,
    private readonly floorAt: (x: number, z: number) => number,
  ) {}

  add(parts: Piece[]): void {
    this.pieces.push(...parts);
    this.broad.push(...parts.filter(isBroad));
  }

  heightAt(x: number, z: number): number {
    return Math.max(this.floorAt(x, z), ...this.broad.map(part => topOf(part, x, z)));
  }

  /** How something of this size comes to rest there: the height under its middle, and which way is up for it. */
  restAt(x: number, z: number, reach: number): { height: number; normal: Triple } {
    const [right, left] = [this.heightAt(x + reach, z), this.heightAt(x - reach, z)];
    const [front, back] = [this.heightAt(x, z + reach), this.heightAt(x, z - reach)];
    const slope = (up: number, down: number) => Math.max(-0.6, Math.min(0.6, (down - up) / 2 / reach));
    const way: Triple = [slope(right, left), 1, slope(front, back)];
    const size = Math.hypot(...way);
    return {
      height: Math.max(this.heightAt(x, z), (right + left + front + back) / 4),
      normal: [way[0] / size, 1 / size, way[2] / size],
    };
  }

  /** Pieces that belong together, turned and taken to where they come to lie on what is there. */
  resting(parts: Piece[], [x, z]: readonly [x: number, z: number], way: Turn, size = 1): Piece[] {
    const turned_parts = moved(parts, [0, 0, 0], way, size);
    const [low, high] = boundsOf(turned_parts);
    const reach = (high[0] - low[0] + high[2] - low[2]) / 4;
    const { height, normal } = this.restAt(x, z, reach * 0.6);
    const [right, , front] = mapped(low, (v, i) => (v + high[i]) / 2);
    this.taken.push({ x: x + right, z: z + front, room: reach * 0.85 });
    return moved(turned_parts, [x, height - low[1], z], onto(normal));
  }

  /** Strews foods over a place so that those strewn together keep apart. */
  strew(
    area: Area,
    foods: [count: number | undefined, food: Food][],
    taken: Spot[] = [],
    is_sunk = false,
  ): void {
    const parts = foods.flatMap(([count, food]) => {
      const { room, foot } = natureOf(food);
      const fitting = Math.min(MOST, (0.85 * area[2] ** 2 * (area[3] ?? 1)) / room ** 2);
      return Array.from({ length: count ?? fitting }, () => {
        const spot = freeSpot(area, room, taken, this.random);
        if (!spot) return [];
        const [x, z] = spot;
        taken.push({ x, z, room });
        const { height, normal } = this.restAt(x, z, 0.04);
        const tilted = turn(0, this.random(-25, 25), this.random(-25, 25));
        const way = times(tilted, times(onto(normal), turn(this.random(0, 360))));
        return moved(piecesOf(food, this.random), [x, height + foot * (is_sunk ? 0.2 : 0.6), z], way);
      }).flat();
    });
    this.add(parts);
  }
}

const broad_forms = ['ellipsoid', 'disc', 'block', 'slab', 'loaf', 'sector', 'triangle'];
const isBroad = ({ form, size: [x, , z], scale }: Piece) =>
  broad_forms.includes(form) && Math.max(x, z) * scale > 0.15;

/** The height of a piece over a place, if it lies there. */
function topOf({ form, size, at, turn: [i, j, k, w], scale }: Piece, x: number, z: number): number {
  const back = (way: Triple) => turned([-i, -j, -k, w], way);
  const [a, b, c] = back([x - at[0], -at[1], z - at[2]]);
  const [u, v, t] = back([0, 1, 0]);
  const [wide, high, deep] = [size[0], size[1], (form !== 'sector' && size[2]) || size[0]].map(
    half => half * scale,
  ) as Triple;
  if (form !== 'ellipsoid') {
    const up = (Math.sign(v) * high - b) / v;
    const [right, front] = [a + u * up, c + t * up];
    if (form === 'sector' && Math.abs(Math.atan2(right, front)) > size[2]!) return -Infinity;
    return Math.hypot(right / wide, front / deep) < 1 ? up : -Infinity;
  }
  const [from, way] = [[a / wide, b / high, c / deep] as const, [u / wide, v / high, t / deep] as const];
  const dot = (one: readonly number[], other: readonly number[]) =>
    one.reduce((sum, value, n) => sum + value * other[n]!, 0);
  const [square, half, rest] = [dot(way, way), dot(from, way), dot(from, from) - 1];
  const root = half * half - square * rest;
  return root < 0 ? -Infinity : (Math.sqrt(root) - half) / square;
}

/** Of many places the one that has most room around it, if that is enough. */
function freeSpot(
  [x, z, radius, long = 1]: Area,
  room: number,
  taken: Spot[],
  random: Dice,
): [x: number, z: number] | undefined {
  let best: [x: number, z: number] | undefined;
  let most = -0.35 * room;
  for (let i = 0; i < 60; i++) {
    const angle = random(0, Math.PI * 2);
    const far = Math.sqrt(random()) * (radius - room * 0.3);
    const [a, b] = [x + Math.cos(angle) * far * long, z + Math.sin(angle) * far];
    const gap = Math.min(1, ...taken.map(spot => Math.hypot(spot.x - a, spot.z - b) - spot.room - room));
    if (gap > most) {
      most = gap;
      best = [a, b];
      if (gap > 0 && gap < room * 0.4) break;
    }
  }
  return best;
}
