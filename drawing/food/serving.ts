// The words that dishes are described with; dishes.ts tells how.
import { dice } from './dice';
import { type Food, natureOf, piecesOf } from './ingredients';
import { moved, type Piece } from './pieces';
import { type Area, type Made, Table } from './table';
import { along, mapped, type Triple, type Turn, times, turn } from './turns';
import { floorOf, type Vessel, vessels, widthOf } from './vessels';

/** A food with its number; without one, as many as there is room for, or a single one. */
export type Foods = Food | `${number} ${Food}`;
export type Part = (table: Table) => void;

/** Food in what it is served in. */
export interface Dish {
  vessel: Vessel;
  pieces: Piece[];
}

function counted(foods: Foods): [count: number | undefined, food: Food] {
  const [count, food] = foods.split(' ');
  return food ? [Number(count), food as Food] : [undefined, foods as Food];
}

const served = (vessel: Vessel, parts: Part[], filling?: Food) => (): Dish => {
  const width = widthOf(vessel);
  const table = new Table(dice(5), [0, 0, width * 0.98], (x, z) => floorOf(vessel, x, z));
  if (filling) fill(table, vessel, filling);
  for (const part of parts) part(table);
  if (filling && isGrain(filling)) table.strew(table.whole, [[undefined, filling]], [...table.taken]);
  return { vessel, pieces: table.pieces };
};

/** On a plate, a board: what lies there. */
export const plate = (...parts: Part[]) => served(vessels.plate, parts);
export const board = (...parts: Part[]) => served(vessels.board, parts);

/** In a bowl, a soup plate, a pan: what fills it, and what lies on that. */
export const bowl = (filling: Food, ...parts: Part[]) => served(vessels.bowl, parts, filling);
export const soupPlate = (filling: Food, ...parts: Part[]) => served(vessels.soup_plate, parts, filling);
export const pan = (filling: Food, ...parts: Part[]) =>
  served(vessels.pan, [lay([0.98, -0.72], 'pan_handle'), ...parts], filling);

/** What lies in pieces, be they grains of rice or potatoes. */
const isGrain = (food: Food) => !['paste', 'liquid', 'thread'].includes(natureOf(food).kind);

function fill(table: Table, vessel: Vessel, filling: Food): void {
  const { kind } = natureOf(filling);
  table.is_soup = kind === 'liquid';
  const rise = { liquid: 0.02, paste: 0.07 }[kind] ?? 0.11;
  const [, , radius] = table.whole;
  table.add([mass(filling, [0, vessel.level - 0.2, 0], [radius * 1.17, 0.2 + rise, radius * 1.17])]);
  if (kind === 'thread') threads(table, filling, [0, 0, radius], () => vessel.level + rise);
}

/** A sauce spreads with a wavy edge, where it isn't heaped high. */
function spread(food: Food, [x, y, z]: Triple, [wide, rise, deep]: Triple): Piece[] {
  const dome = mass(food, [x, y, z], [wide, rise, deep]);
  if (isGrain(food) || rise > deep * 0.4) return [dome];
  const flat: Piece = { ...dome, form: 'slab', size: [wide, 0.07, deep, 0.065], bend: 0.16 };
  return [flat, mass(food, [x, y + 0.02, z], [wide * 0.7, rise, deep * 0.7])];
}

/** What is between grains is a little darker than they are. */
function mass(food: Food, at: Triple, size: Triple): Piece {
  const { piece } = natureOf(food);
  const shade = isGrain(food) ? 0.8 : 1;
  const [colour, second] = [piece.look.colour, piece.look.second].map(c => mapped(c, v => v * shade));
  return {
    ...piece,
    ...{ form: 'ellipsoid', size: [...size, 0], at, turn: [0, 0, 0, 1], scale: 1 },
    look: { ...piece.look, colour: colour!, second: second! },
  };
}

type HeapPlace = [x: number, z: number, radius: number, long?: number, rise?: number];

/** A heap, half as high as its radius if `rise` isn't said. The last food fills it, those before are strewn among it. */
export const heap =
  ([x, z, radius, long = 1, rise = radius / 2]: HeapPlace, ...foods: Foods[]): Part =>
  table => {
    const kinds = foods.map(counted);
    const [, food] = kinds.at(-1)!;
    const base = table.restAt(x, z, radius * 0.6).height;
    table.add(spread(food, [x, base, z], [radius * long, rise, radius]));
    for (const side of [-1, 0, 1])
      table.taken.push({ x: x + side * (long - 1) * radius, z, room: radius * 0.85 });
    if (!isGrain(food)) kinds.pop();
    if (natureOf(food).kind === 'thread')
      threads(table, food, [x, z, radius, long], far => base + rise * Math.sqrt(Math.max(0, 1 - far ** 2)));
    table.strew([x, z, radius, long], kinds);
  };

/** Strewn over a place, on whatever lies there; large things first. */
export const over =
  (area: Area, ...foods: Foods[]): Part =>
  table =>
    table.strew(area, foods.map(counted));

/** Strewn everywhere between what lies there; in soup they swim. */
export const strewn =
  (...foods: Foods[]): Part =>
  table =>
    table.strew(table.whole, foods.map(counted), table.taken, table.is_soup);

const one = (what: Food | Made, { random }: Table) =>
  typeof what === 'string' ? piecesOf(what, random) : what(random);

/**
 * A single thing, turned by `spin`, then tipped towards the eater and to the right, in degrees; `size` 2 is twice as
 * large as it is else.
 */
export const lay =
  (
    [x, z, spin, tip, lean]: [x: number, z: number, spin?: number, tip?: number, lean?: number],
    what: Food | Made,
    size?: number,
  ): Part =>
  table =>
    table.add(table.resting(one(what, table), [x, z], turn(spin, tip, lean), size));

type Many = (Foods | [count: number, made: Made])[];

/** Lays several foods by turns, none on another; `placed` tells where each lies. */
function layAll(
  table: Table,
  whats: Many,
  placed: (i: number, count: number) => [x: number, z: number, way: Turn],
): void {
  const kinds = whats.map(what => (typeof what === 'string' ? counted(what) : what));
  const count = kinds.reduce((sum, [many = 1]) => sum + many, 0);
  const parts = Array.from({ length: count }, (_, i) => {
    const [x, z, way] = placed(i, count);
    const [, what] = kinds[i % kinds.length]!;
    return moved(table.resting(one(what, table), [x, z], way), [0, i * 0.006, 0], turn());
  });
  table.add(parts.flat());
}

type Way = [x: number, z: number, to_x: number, to_z: number, bow?: number, lean?: number, spin?: number];

/**
 * Things from one place to another, each leaning on the one before. `bow` bends the row towards the eater; `spin` turns
 * each, so that 90 lays long ones side by side. Several foods take turns.
 */
export const row =
  ([x, z, to_x, to_z, bow = 0, lean = 14, spin = 0]: Way, ...whats: Many): Part =>
  table => {
    const angle = (Math.atan2(z - to_z, to_x - x) * 180) / Math.PI;
    layAll(table, whats, (i, count) => {
      const far = i / Math.max(1, count - 1);
      const way = times(turn(angle), turn(spin + table.random(-4, 4), 0, lean));
      return [x + (to_x - x) * far, z + (to_z - z) * far + bow * Math.sin(far * Math.PI), way];
    });
  };

/** Things around a middle, each turned outwards: slices of something round, with a radius of 0.02. */
export const ring =
  ([x, z, radius]: [x: number, z: number, radius: number], ...whats: Many): Part =>
  table =>
    layAll(table, whats, (i, count) => {
      const angle = ((i + 0.5) / count) * 2 * Math.PI;
      return [x + Math.sin(angle) * radius, z + Math.cos(angle) * radius, turn((angle * 180) / Math.PI)];
    });

/** Things on top of each other. */
export const stack =
  ([x, z]: [x: number, z: number], ...foods: Foods[]): Part =>
  table => {
    for (const [count = 1, food] of foods.map(counted))
      for (let i = 0; i < count; i++)
        lay([x + table.random(-0.02, 0.02), z, table.random(-20, 20)], food)(table);
  };

/** Something made of several parts, around its own middle: to be laid, or for a row. */
export const made =
  (...parts: Part[]): Made =>
  random => {
    const table = new Table(random, [0, 0, 0.3], () => 0);
    for (const part of parts) part(table);
    return table.pieces;
  };

/** Two slices of bread with the same on them; a slice reaches from -0.4 to 0.4. */
export const toasts = (bread: Food, ...topping: Part[]): Part => {
  const slice = made(lay([0, 0], bread), ...topping);
  return table => {
    lay([-0.41, -0.14, 10, 4], slice)(table);
    lay([0.43, 0.08, -8, 4], slice)(table);
  };
};

/** Run off a spoon that moved to and fro, from the left to the right. */
export const drizzle =
  ([x, z, width, depth]: [x: number, z: number, width: number, depth: number], sauce: Food): Part =>
  table => {
    const turns = Math.round(width * 8);
    const points = Array.from({ length: turns * 8 + 1 }, (_, i): Triple => {
      const far = i / (turns * 8);
      const way = Math.cos(far * turns * Math.PI) * (0.8 + 0.2 * Math.sin(i));
      const [a, b] = [x + (far - 0.5) * width + 0.1 * way, z + way * depth];
      return [a, table.heightAt(a, b) + 0.006, b];
    });
    table.add(thread(points, 0.018, sauce));
  };

/** Noodles in loops round a middle; `heightAt` tells how high they lie at a part of the radius. */
function threads(
  table: Table,
  noodle: Food,
  [x, z, radius, long = 1]: Area,
  heightAt: (far: number) => number,
): void {
  const { random } = table;
  const { thick } = natureOf(noodle);
  const loops = Array.from({ length: Math.min(96, (2.2 * radius) / thick) }, () => {
    const [a, b] = [random(-0.2, 0.2), random(-0.2, 0.2)];
    const [far, start, waves, lift] = [random(0.12, 0.77), random(0, 6.3), random(2, 4), random(0, 0.05)];
    const points = Array.from({ length: 12 }, (_, i): Triple => {
      const angle = start + (i / 11) * 3.6;
      const out = far + 0.05 * Math.sin(i * 0.9 + start);
      const [u, v] = [a + Math.cos(angle) * out, b + Math.sin(angle) * out];
      const height = heightAt(Math.hypot(u, v)) + lift + 0.018 * Math.sin(angle * waves);
      return [x + u * radius * long, height, z + v * radius];
    });
    return thread(points, thick, noodle);
  });
  table.add(loops.flat());
  const top = heightAt(0) + 0.05;
  table.broad.push(mass(noodle, [x, 0, z], [radius * long, top, radius]));
}

/** A thread through points. */
function thread(points: Triple[], thick: number, food: Food): Piece[] {
  const { piece } = natureOf(food);
  return points.slice(1).map((end, i) => {
    const start = points[i]!;
    const way = mapped(end, (v, k) => v - start[k]);
    const at = mapped(start, (v, k) => (v + end[k]) / 2);
    return { ...piece, form: 'rod', size: [Math.hypot(...way) / 2, thick, 0, 0], at, turn: along(way) };
  });
}
