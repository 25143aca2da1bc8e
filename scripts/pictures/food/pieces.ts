// @ts-nocheck
// The pieces that dishes are made of. A plate has a radius of about 1; y is up, z points to who eats.

/** Forms in the order of page.js, each with half the size of the box around it. */
const FORMS = {
  ellipsoid: ([x, y, z]) => [x, y, z],
  disc: ([radius, height]) => [radius, height, radius],
  block: ([x, y, z]) => [x, y, z],
  rod: ([x, radius, belly]) => [x + radius, radius + belly, radius + belly],
  arc: ([radius, start, end], bulge) => Array(3).fill(radius + Math.max(start, end) * (1 + bulge)),
  leaf: ([x, z, thick, curl]) => [x, thick + Math.abs(curl) * x + z * 0.6, z * 1.3],
  slab: ([x, y, z], wave) => [x * (1 + wave), y, z * (1 + wave)],
  wedge: ([radius, , long]) => [radius * long, radius, radius],
  fold: ([round, fold, thick, lean]) => [round * 1.1, round, fold + thick + round * lean],
  triangle: ([x, y]) => [x, y, x],
  sector: ([radius, y]) => [radius, y, radius],
  loaf: ([x, y, z]) => [x * 1.1, y, z * 1.2],
};
const forms = Object.keys(FORMS);

/** Where a piece has its second colour, in the order of page.js, with the numbers that say how. */
const patterns = [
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

/**
 * What a piece looks like: its colours, how wet it shines, and a pattern. `rough` is how far its surface rises and
 * sinks, and how often.
 */
export const look = (
  colour,
  second = colour,
  { gloss = 0.15, pattern = ['spots', 3], rough = [0, 1] } = {},
) => ({
  colour: linear(colour),
  second: linear(second),
  gloss,
  pattern,
  rough,
});

export function linear(colour) {
  return [1, 3, 5].map(i => (Number.parseInt(colour.slice(i, i + 2), 16) / 255) ** 2.2);
}

/** A piece at a place, turned by a quaternion; `bend` is what its form makes of it. */
export function piece(form, size, look, at, turn = [0, 0, 0, 1], { bend = 0, seed = 0 } = {}) {
  return { form, size: [...size, 0, 0, 0].slice(0, 4), look, at, turn, bend, seed };
}

const boxOf = ({ form, size, bend, look }) => FORMS[form](size, bend).map(half => half + look.rough[0]);

/** A piece as the shader reads it: seven vectors. */
function numbersOf(part) {
  const { form, size, look, at, turn, bend, seed } = part;
  const [pattern, first = 0, second = 0] = look.pattern;
  return [
    ...[...at, Math.hypot(...boxOf(part))],
    ...[-turn[0], -turn[1], -turn[2], turn[3]],
    ...size,
    ...[forms.indexOf(form), bend, ...look.rough],
    ...[...look.colour, look.gloss],
    ...[...look.second, patterns.indexOf(pattern)],
    ...[first, second, seed, 0],
  ];
}

const CELL = 0.05;
const LOW = [-1.2, 0, -1.2];

/**
 * A grid over the dish. A cell lists the pieces that lie within a cell's width of it, each with its place, and its
 * number and reach in one; where there are none, it says how far off the next one is at least.
 */
function gridOver(parts) {
  const top = Math.max(...parts.map(part => part.at[1] + Math.hypot(...boxOf(part))));
  const size = [1.2, top, 1.2].map((end, i) => Math.ceil((end - LOW[i]) / CELL));
  const [width, height, depth] = size;
  const near = Array.from({ length: width * height * depth }, () => []);
  const each = (from, to, use) => {
    const [first, last] = [from.map(n => Math.max(0, n)), to.map((n, i) => Math.min(size[i] - 1, n))];
    for (let y = first[1]; y <= last[1]; y++)
      for (let z = first[2]; z <= last[2]; z++)
        for (let x = first[0]; x <= last[0]; x++) use(x + width * (z + depth * y), [x, y, z]);
  };
  parts.forEach((part, i) => {
    const half = boxOf(part);
    const reach = Math.hypot(...half);
    const cellAt = far => part.at.map((v, k) => Math.floor((v + far - LOW[k]) / CELL));
    each(cellAt(-reach - 2 * CELL), cellAt(reach + 2 * CELL), (index, cell) => {
      const centre = cell.map((n, k) => LOW[k] + (n + 0.5) * CELL);
      const gap = gapTo(part, half, centre) - (CELL * Math.sqrt(3)) / 2;
      if (gap < CELL) near[index].push(...part.at, i * 4 + reach);
    });
  });
  // how many cells away the next piece is
  const steps = near.map(list => (list.length ? 0 : 99));
  for (let far = 1; far < 12; far++)
    each([0, 0, 0], size, (index, cell) => {
      if (steps[index] !== far - 1) return;
      const around = [-1, 1].map(way => cell.map(n => n + way));
      each(...around, other => {
        steps[other] = Math.min(steps[other], far);
      });
    });
  const cells = [];
  const lists = [];
  near.forEach((list, index) => {
    cells.push(lists.length / 4, list.length / 4, Math.max(1, Math.min(steps[index], 12)) * CELL, 0);
    for (const number of list) lists.push(number);
  });
  return { cell: CELL, low: LOW, high: LOW.map((start, i) => start + size[i] * CELL), size, cells, lists };
}

function gapTo({ at, turn: [x, y, z, w] }, half, p) {
  const q = turned([-x, -y, -z, w], [p[0] - at[0], p[1] - at[1], p[2] - at[2]]);
  return Math.hypot(...q.map((v, i) => Math.max(0, Math.abs(v) - half[i])));
}

export function turned([x, y, z, w], [a, b, c]) {
  const [i, j, k] = [y * c - z * b + w * a, z * a - x * c + w * b, x * b - y * a + w * c];
  return [a + 2 * (y * k - z * j), b + 2 * (z * i - x * k), c + 2 * (x * j - y * i)];
}

/** Pieces that belong together, taken to a place and turned there. */
export const moved = (parts, at, turn = [0, 0, 0, 1]) =>
  parts.map(part => ({
    ...part,
    at: turned(turn, part.at).map((v, i) => v + at[i]),
    turn: times(turn, part.turn),
  }));

/** The turn that does `second`, then `first`. */
export const times = ([a, b, c, d], [e, f, g, h]) => [
  d * e + a * h + b * g - c * f,
  d * f - a * g + b * h + c * e,
  d * g + a * f - b * e + c * h,
  d * h - a * e - b * f - c * g,
];

/** What the shader needs to know of a dish's pieces. */
export const tablesOf = parts => ({ grid: gridOver(parts), pieces: parts.flatMap(numbersOf) });
