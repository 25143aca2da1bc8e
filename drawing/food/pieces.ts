// The pieces that dishes are made of. A plate has a radius of about 1.
import { mapped, type Triple, type Turn, times, turned } from './turns';

/** What a piece looks like, as the shader reads it. */
interface Look {
  colour: Triple;
  second: Triple;
  gloss: number;
  pattern: Pattern;
  rough: [far: number, often: number];
}

type Pattern = [name: string, first?: number, second?: number];

/** What the four numbers say depends on the form: see page.js. */
type Size = [number, number, number, number];

export interface Piece {
  form: keyof typeof FORMS;
  size: Size;
  look: Look;
  at: Triple;
  turn: Turn;
  bend: number;
  seed: number;
  scale: number;
}

type Box = (size: Size, bend: number) => number[];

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
  (FORMS[form] as Box)(size, bend).map(half => (half + look.rough[0]) * scale);

/** A piece as the shader reads it: seven vectors. */
export function numbersOf(part: Piece): number[] {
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

/** Pieces that belong together, taken to a place, turned and enlarged there. */
export const moved = (parts: Piece[], at: Triple, turn: Turn, scale = 1): Piece[] =>
  parts.map(part => ({
    ...part,
    at: mapped(turned(turn, part.at), (v, i) => v * scale + at[i]),
    turn: times(turn, part.turn),
    scale: part.scale * scale,
  }));
