// The pieces that dishes are made of. A plate has a radius of about 1; y is up, z points to the eater.

export type Triple = [x: number, y: number, z: number];
export type Turn = [x: number, y: number, z: number, w: number];

/** What a piece looks like, as the shader reads it. */
export interface Look {
  colour: Triple;
  second: Triple;
  gloss: number;
  pattern: Pattern;
  rough: [far: number, often: number];
}

type Pattern = [name: string, first?: number, second?: number];

export interface Piece {
  form: keyof typeof FORMS;
  size: number[];
  look: Look;
  at: Triple;
  turn: Turn;
  bend: number;
  seed: number;
  scale: number;
}

type Box = (size: Turn, bend: number) => number[];

/** Forms in the order of page.js, each with half the size of the box around it. */
const FORMS = {
  ellipsoid: ([x, y, z]) => [x, y, z],
  disc: ([radius, height]) => [radius, height, radius],
  block: ([x, y, z]) => [x, y, z],
  rod: ([x, radius, belly]) => [x + radius, radius + belly, radius + belly],
  arc: ([radius, start, end], bulge) => {
    const thick = Math.max(start, end) * (1 + bulge);
    return [radius + thick, thick, radius + thick];
  },
  leaf: ([x, z, thick, curl]) => [x, thick + Math.abs(curl) * x + z * 0.6, z * 1.3],
  slab: ([x, y, z], wave) => [x * (1 + wave), y, z * (1 + wave)],
  wedge: ([radius, , long]) => [radius * long, radius, radius],
  fold: ([round, fold, thick, lean]) => [round * 1.1, round, fold + thick + round * lean],
  triangle: ([x, y]) => [x, y, x],
  sector: ([radius, y]) => [radius, y, radius],
  loaf: ([x, y, z]) => [x * 1.1, y, z * 1.2],
} satisfies Record<string, Box>;
const forms = Object.keys(FORMS);
export const isForm = (name: string): name is Piece['form'] => name in FORMS;

/** Where a piece has its second colour, in the order of page.js, with the numbers that say how. */
export const patterns = [
  'spots', // how fine
  'rim', // from which part of the radius, how soft
  'chambers', // how many
  'stripes', // how close, how thin
  'seeds', // how many, at which part of the radius
  'crust', // on the sides
  'veins', // how close
  'seared', // from which part of the height
  'browned', // how fine
];

export function linear(colour: string): Triple {
  const part = (i: number) => (Number.parseInt(colour.slice(i, i + 2), 16) / 255) ** 2.2;
  return [part(1), part(3), part(5)];
}

/** Half the size of the box around a piece, along its own axes. */
export const boxOf = ({ form, size, bend, look, scale }: Piece): number[] =>
  (FORMS[form] as Box)(size as Turn, bend).map(half => (half + look.rough[0]) * scale);

/** A piece as the shader reads it: seven vectors. */
function numbersOf(part: Piece): number[] {
  const { form, size, look, at, turn, bend, seed, scale } = part;
  const [pattern, first = 0, second = 0] = look.pattern;
  return [
    ...[...at, Math.hypot(...boxOf(part))],
    ...[-turn[0], -turn[1], -turn[2], turn[3]],
    ...size,
    ...[forms.indexOf(form), bend, ...look.rough],
    ...[...look.colour, look.gloss],
    ...[...look.second, patterns.indexOf(pattern)],
    ...[first, second, seed, scale],
  ];
}

const CELL = 0.05;
const LOW: Triple = [-1.2, 0, -1.2];

/**
 * A grid over the dish. A cell lists the pieces that lie within a cell's width of it, each with its place, and its
 * number and reach in one; where there are none, it says how far off the next one is at least.
 */
function gridOver(parts: Piece[]) {
  const top = Math.max(...parts.map(part => part.at[1] + Math.hypot(...boxOf(part))));
  const cells_to = (end: number, low: number) => Math.ceil((end - low) / CELL);
  const size: Triple = [cells_to(1.2, LOW[0]), cells_to(top, LOW[1]), cells_to(1.2, LOW[2])];
  const [width, height, depth] = size;
  const near = Array.from({ length: width * height * depth }, (): number[] => []);
  const each = (from: Triple, to: Triple, use: (index: number, cell: Triple) => void) => {
    const first = mapped(from, n => Math.max(0, n));
    const last = mapped(to, (n, i) => Math.min(size[i] - 1, n));
    for (let y = first[1]; y <= last[1]; y++)
      for (let z = first[2]; z <= last[2]; z++)
        for (let x = first[0]; x <= last[0]; x++) use(x + width * (z + depth * y), [x, y, z]);
  };
  parts.forEach((part, i) => {
    const half = boxOf(part);
    const reach = Math.hypot(...half);
    const cellAt = (far: number) => mapped(part.at, (v, k) => Math.floor((v + far - LOW[k]) / CELL));
    each(cellAt(-reach - 2 * CELL), cellAt(reach + 2 * CELL), (index, cell) => {
      const centre = mapped(cell, (n, k) => LOW[k] + (n + 0.5) * CELL);
      const gap = gapTo(part, half, centre) - (CELL * Math.sqrt(3)) / 2;
      if (gap < CELL) near[index]!.push(...part.at, i * 4 + reach);
    });
  });
  // how many cells away the next piece is
  const steps: number[] = near.map(list => (list.length ? 0 : 99));
  for (let far = 1; far < 12; far++)
    each([0, 0, 0], size, (index, cell) => {
      if (steps[index] !== far - 1) return;
      const around = (way: number) => mapped(cell, n => n + way);
      each(around(-1), around(1), other => {
        steps[other] = Math.min(steps[other]!, far);
      });
    });
  const cells: number[] = [];
  const lists: number[] = [];
  near.forEach((list, index) => {
    cells.push(lists.length / 4, list.length / 4, Math.max(1, Math.min(steps[index]!, 12)) * CELL, 0);
    for (const number of list) lists.push(number);
  });
  return { cell: CELL, low: LOW, high: LOW.map((start, i) => start + size[i]! * CELL), size, cells, lists };
}

function gapTo({ at, turn: [x, y, z, w] }: Piece, half: number[], p: Triple): number {
  const q = turned([-x, -y, -z, w], [p[0] - at[0], p[1] - at[1], p[2] - at[2]]);
  return Math.hypot(...q.map((v, i) => Math.max(0, Math.abs(v) - half[i]!)));
}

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

/** Pieces that belong together, taken to a place, turned and enlarged there. */
export const moved = (parts: Piece[], at: Triple, turn: Turn, scale = 1): Piece[] =>
  parts.map(part => ({
    ...part,
    at: mapped(turned(turn, part.at), (v, i) => v * scale + at[i]),
    turn: times(turn, part.turn),
    scale: part.scale * scale,
  }));

/** The turn that does `second`, then `first`. */
export const times = ([a, b, c, d]: Turn, [e, f, g, h]: Turn): Turn => [
  d * e + a * h + b * g - c * f,
  d * f - a * g + b * h + c * e,
  d * g + a * f - b * e + c * h,
  d * h - a * e - b * f - c * g,
];

/** What the shader needs to know of a dish's pieces. */
export const tablesOf = (parts: Piece[]) => ({ grid: gridOver(parts), pieces: parts.flatMap(numbersOf) });
