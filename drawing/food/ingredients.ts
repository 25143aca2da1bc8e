// Turns the lines of the larder into pieces.
import type { Dice } from './dice';
import { larder } from './larder';
import { boxOf, isForm, linear, type Piece, patterns } from './pieces';
import { mapped, type Triple, turn, turned } from './turns';

export type Food = keyof typeof larder;

/** One line of the larder, read. */
interface Line {
  kind: string;
  size: number[];
  colours: string[];
  more: Record<string, number[]>;
}

const known = [...patterns, 'gloss', 'rough', 'bend', 'room', 'at', 'turn', 'size'];

function lineOf(text: string): Line {
  const [kind = '', ...words] = text.split(' ');
  // A food as first word is read first and then changed, over as many steps as needed:
  // french_toast begins with toast, which is a loaf. Only the first line of that food is
  // inherited, and a food that leads back to itself would never end. An unknown first word isn't
  // an error here; it becomes the kind.
  const line: Line =
    kind in larder ? lineOf(linesOf(kind as Food)[0]!) : { kind, size: [], colours: [], more: {} };
  const size: number[] = [];
  const colours: string[] = [];
  let numbers = size;
  // A number joins the list opened last, at first the measures. Colours don't close a list. Keep
  // single spaces: an empty word counts as the number 0.
  for (const word of words) {
    if (word.startsWith('#')) colours.push(word);
    else if (!Number.isNaN(Number(word))) numbers.push(Number(word));
    else if (known.includes(word)) line.more[word] = numbers = [];
    else throw Error(`The larder doesn't know what "${word}" is in "${text}"`);
  }
  // Measures and colours replace the inherited ones as a whole; when none are given, the inherited
  // ones stay.
  if (size.length) line.size = size;
  if (colours.length) line.colours = colours;
  return line;
}

function linesOf(food: Food, random: Dice = () => 0.5): string[] {
  const lines: string | string[] | ((random: Dice) => string[]) = larder[food];
  if (typeof lines === 'function') return lines(random);
  return typeof lines === 'string' ? [lines] : lines;
}

/** What a lump of a paste or a sauce measures. */
const LUMP = [0.08, 0.045, 0.065];

function pieceOf({ kind, size, colours, more }: Line, seed: number): Piece {
  const [first = '#ffffff', second = first] = colours;
  // With several patterns, the last in the order of `patterns` wins, not the last in the text.
  // That matters for fried_cod, which adds `browned` to the `stripes` of salmon.
  const pattern = patterns.findLast(name => name in more) ?? 'spots';
  const { gloss: [gloss = 0.15] = [], rough: [far = 0, often = 1] = [], bend: [bend = 0] = [] } = more;
  const { at = [0, 0, 0], turn: turns = [], size: [scale = 1] = [] } = more;
  const form = isForm(kind) ? kind : 'ellipsoid';
  return {
    ...{ form, bend, seed, scale, at: at as Triple, turn: turn(...turns) },
    size: [...(form === kind ? size : LUMP), 0, 0, 0].slice(0, 4) as Piece['size'],
    look: {
      ...{ colour: linear(first), second: linear(second), gloss, rough: [far, often] },
      pattern: [pattern, ...(more[pattern] ?? [3])] as Piece['look']['pattern'],
    },
  };
}

/** One of its kind around its own middle; no two are quite the same. */
export function piecesOf(food: Food, random: Dice): Piece[] {
  // Drawn once, so all pieces of one food share it, and before the larder draws its own numbers.
  const seed = Math.floor(random(0, 99));
  return linesOf(food, random).map(text => pieceOf(lineOf(text), seed));
}

interface Nature {
  /** paste, liquid, thread or the form of its piece */
  kind: string;
  /** How thick a noodle is. */
  thick: number;
  room: number;
  /** From its middle to its lowest point. */
  foot: number;
  piece: Piece;
}

/** What decides how a food is served. */
export function natureOf(food: Food): Nature {
  const { kind, size, more } = lineOf(linesOf(food)[0]!);
  const pieces = piecesOf(food, () => 0);
  const [low, high] = boundsOf(pieces);
  // Half the mean of width and depth. A food 0.4 by 0.4 and 0.06 high has half = 0.2; 0.06 is
  // below 0.08, so its room is 0.2 * 0.62 = 0.124.
  const half = (high[0] - low[0] + high[2] - low[2]) / 4;
  // what is flat may overlap
  const room = more.room?.[0] ?? half * (high[1] - low[1] < half * 0.4 ? 0.62 : 0.95);
  return { kind, thick: size[0] ?? 0, room, foot: -low[1], piece: pieces[0]! };
}

/** Corners of the forms that fill little of the box around them. */
function cornersOf({ form, size: [x, y, z, w], bend }: Piece): Triple[] | undefined {
  const upright = (height: number, outline: [x: number, z: number][]) =>
    outline.flatMap(([a, b]): Triple[] => [height, -height].map(h => [a, h, b]));
  // Two points on a circle of radius x, at equal angles in radians to either side of the z axis.
  const ends = (half_angle: number): [x: number, z: number][] =>
    [-half_angle, half_angle].map(angle => [x * Math.sin(angle), x * Math.cos(angle)]);
  if (form === 'triangle') return upright(y, [...ends(Math.PI / 2), [0, -x]]);
  if (form === 'sector') return upright(y, [[0, 0], [0, x], ...ends(z)]);
  // A wider arc falls through to the box.
  if (form === 'arc' && w < 1.6) return upright(Math.max(y, z) * (1 + bend), [[0, x], ...ends(w)]);
  if (form === 'wedge')
    return [[-x * z, 0, 0], [x * z, 0, 0], [0, x, 0], ...ends(y).map(([a, b]): Triple => [0, b, a])];
  if (form === 'fold')
    return [-1, 1].flatMap((side): Triple[] => [
      [side * x, 0, 0],
      [side * x * 0.6, -y, 0],
      [0, x - y, side * y],
    ]);
  return undefined;
}

/** The lowest and the highest coordinates of pieces. */
export function boundsOf(pieces: Piece[]): [low: Triple, high: Triple] {
  const ends = pieces.flatMap(part => {
    const corners = cornersOf(part)?.map(corner =>
      turned(
        part.turn,
        mapped(corner, v => v * part.scale),
      ),
    );
    const [x, y, z] = boxOf(part) as Triple;
    const sides = [turned(part.turn, [x, 0, 0]), turned(part.turn, [0, y, 0]), turned(part.turn, [0, 0, z])];
    // The reach of a turned ellipsoid with these half axes, along each axis of the dish.
    const half = mapped([0, 0, 0], (_, i) => Math.hypot(...sides.map(side => side[i])));
    return (corners ?? [half, mapped(half, v => -v)]).map(end => mapped(end, (v, i) => v + part.at[i]));
  });
  // Without pieces this gives Infinity as low and -Infinity as high.
  return [
    mapped([0, 0, 0], (_, i) => Math.min(...ends.map(end => end[i]))),
    mapped([0, 0, 0], (_, i) => Math.max(...ends.map(end => end[i]))),
  ];
}
