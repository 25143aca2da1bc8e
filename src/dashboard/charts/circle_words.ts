import { type Markup, markup } from '../../platform/markup';
import { smallest, textWidth } from './words';

/** From a line to the next, in heights of the letters. */
const leading = 1.1;

type WidthOf = (text: string, size: number) => number;

interface Place {
  radius: number;
  /** The heights of letters to choose from, the best first. */
  sizes: readonly number[];
}

interface Lines {
  lines: string[];
  size: number;
}

/**
 * The lines in which a name stands in a circle. What follows a comma gives way only when it has no room in the smallest
 * letters either; a name that still has none has no lines.
 */
export function linesInCircle(name: string, { radius, sizes }: Place, widthOf: WidthOf): Lines | undefined {
  const parts = withoutClass(name).split(/,\s*/);
  for (let count = parts.length; count > 0; count--) {
    const text = parts.slice(0, count).join(', ');
    for (const size of sizes) {
      const lines = wholeLines(text, radius, size, widthOf);
      if (lines) return { lines, size };
    }
  }
  return undefined;
}

/** Names may come with what they are a kind of before a stop. */
function withoutClass(name: string): string {
  return name.replace(/^.*\.(?=\D)/, '').trim();
}

/** So wide is a line in a circle that lies so far from its middle. */
function roomFor(radius: number, size: number, distance: number): number {
  const edge = Math.abs(distance) + 0.36 * size;
  return 2 * Math.sqrt(Math.max(radius ** 2 - edge ** 2, 0));
}

/** Lines begin with the text's capitals, and where that is too wide, with any word. */
function wholeLines(text: string, radius: number, size: number, widthOf: WidthOf): string[] | undefined {
  const hasRoom = (line: string, place: number, count: number) =>
    widthOf(line, size) <= roomFor(radius, size, (place - (count - 1) / 2) * size * leading);
  const haveRoom = (lines: string[]) => lines.every((line, place) => hasRoom(line, place, lines.length));

  const by_capitals = text.split(/(?<=.)(?=\p{Lu}\p{Ll})/u).map(piece => piece.trim());
  if (haveRoom(by_capitals)) return by_capitals;
  const words = text.split(/(?<=\s)|(?<=\S)(?=\p{Lu}\p{Ll})/u);
  for (let wanted = 1; wanted <= words.length; wanted++) {
    const lines = wrapped(words, wanted, (line, place) => hasRoom(line, place, wanted));
    if (haveRoom(lines)) return lines;
  }
  return undefined;
}

/** Puts on each line what has room there, and all that is left on the last. */
function wrapped(
  words: string[],
  count: number,
  hasRoom: (line: string, place: number) => boolean,
): string[] {
  const lines = [''];
  for (const word of words) {
    const place = lines.length - 1;
    const longer = lines[place] + word;
    if (lines[place] && place < count - 1 && !hasRoom(longer.trim(), place)) lines.push(word);
    else lines[place] = longer;
  }
  return lines.map(line => line.trim());
}

/** Words keep so far from the rim. */
const rim = 1.5;

const widthOf: WidthOf = (text, size) => textWidth(text, size, 500);

/** A name in the middle of a circle, as large as it has room; nothing when it has none. */
export function circleWords(name: string, radius: number): Markup | false {
  const known = inMiddle(name, radius);
  return !!known && words(known);
}

function inMiddle(name: string, radius: number): Lines | undefined {
  const least = smallest();
  return linesInCircle(name, { radius: radius - rim, sizes: [least + 4, least + 2, least] }, widthOf);
}

interface NamedCircle {
  name: string;
  x: number;
  y: number;
  r: number;
  /** What is in it leaves its lower part to a name. */
  has_room?: boolean;
}

interface Ground {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** What a name's ground adds on each side, and above and below together. */
const ground_edge = 5;
const ground_height = 4;
/** So much of its circle's half height a name may hide. */
const hidden_share = 1 / 3;

interface Naming {
  /** The texts that may stand for a name, the best first. */
  textsFor?: (name: string) => string[];
  /** What is in the circles are circles again: names may be larger, and cover more of their rims. */
  are_nested?: boolean;
}

/**
 * Names circles one after another, each on a ground of its own that lies in the circle's lower part or over its edge,
 * drawn around the circle's middle. A name that would hide its own circle, the inside of another or another name gives nothing.
 */
export function edgeNamer(
  circles: NamedCircle[],
  side: number,
  { textsFor = name => [name], are_nested = false }: Naming,
): (circle: NamedCircle) => Markup | false {
  const taken: Ground[] = [];
  // What is left of a name may also be left of another: "Romanian Deadlift" is no "Deadlift".
  const texts = circles.flatMap(({ name }) => textsFor(withoutClass(name)));
  const isClear = (text: string) => texts.indexOf(text) === texts.lastIndexOf(text);
  const isFree = (own: NamedCircle, ground: Ground) =>
    ground.left >= 0 &&
    ground.right <= side &&
    !taken.some(other => areTogether(other, ground)) &&
    !circles.some(other => other !== own && hidesInside(ground, other, are_nested ? 0.55 : 0.75));
  return circle => {
    const { x, y, r } = circle;
    const size = smallest() + (r > 60 ? 2 : 0);
    const share = are_nested ? 2 * hidden_share : hidden_share;
    const most_lines = Math.floor((2 * share * r - ground_height) / (size * leading));
    if (most_lines < 1) return false;
    const clear = textsFor(withoutClass(circle.name)).filter(isClear);
    for (const lines of clear.flatMap(text => waysToWrite(text, most_lines, size))) {
      const height = lines.length * size * leading + ground_height;
      const half = widest(lines, size) / 2 + ground_edge;
      if (half > (are_nested ? 1.8 : 1.4) * r) continue;
      const within = circle.has_room && half < 1.15 * r ? [y + 0.72 * r] : [];
      const ground = [...within, y + r, y - r]
        .map(edge => Math.min(Math.max(edge + height / 2, height), side))
        .map(bottom => ({ left: x - half, right: x + half, top: bottom - height, bottom }))
        .find(each => isFree(circle, each));
      if (!ground) continue;
      taken.push(ground);
      const top = ground.top - y;
      return markup`<rect class="label_ground" x="${-half}" y="${top}" width="${2 * half}" height="${height}" rx="${Math.min(height / 2, 10)}"/>${words({ lines, size }, top + height / 2)}`;
    }
    return false;
  };
}

/** Names over circles that show pictures: of most of them or of none, as a few would look chosen. */
export function pictureNames(
  circles: NamedCircle[],
  side: number,
  textsFor: Naming['textsFor'] = exerciseNames,
): Markup[] {
  const nameOf = edgeNamer(circles, side, { textsFor });
  const names = circles.flatMap(circle => {
    const shapes = nameOf(circle);
    return shapes ? [markup`<g transform="translate(${circle.x}, ${circle.y})">${shapes}</g>`] : [];
  });
  return 2 * names.length > circles.length ? names : [];
}

function areTogether(one: Ground, other: Ground): boolean {
  return one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom;
}

/** The rim of another circle may be hidden, what it shows may not. */
function hidesInside(
  { left, right, top, bottom }: Ground,
  { x, y, r }: NamedCircle,
  inside: number,
): boolean {
  const beside = Math.max(left - x, x - right, 0);
  const above = Math.max(top - y, y - bottom, 0);
  return Math.hypot(beside, above) < inside * r;
}

/**
 * An exercise may lose its first words, as the last say what it is: "Leg Curl". Fewer letters say too little: "Raise",
 * "on a Bar".
 */
function exerciseNames(name: string): string[] {
  const pieces = name.split(' ');
  const texts = pieces.map((_, first) => pieces.slice(first).join(' '));
  return texts.filter((text, first) => first === 0 || /^\p{Lu}.{7}/u.test(text));
}

/** A food may lose most of what is said of it: "Rice, white", and of two eggs "Egg, raw" and "Egg, fried". */
export function foodNames(name: string): string[] {
  const [food, first, ...others] = name.split(', ');
  if (first === undefined) return [name];
  return [...new Set([name, `${food}, ${first}`, food!, ...others.map(other => `${food}, ${other}`)])];
}

/** In one line, then in two. */
function waysToWrite(text: string, most_lines: number, size: number): string[][] {
  const pieces = text.split(' ');
  return most_lines > 1 && pieces.length > 1 ? [[text], inTwoLines(pieces, size)] : [[text]];
}

/** As narrow as can be. */
function inTwoLines(pieces: string[], size: number): string[] {
  const ways = pieces
    .slice(1)
    .map((_, place) => [pieces.slice(0, place + 1).join(' '), pieces.slice(place + 1).join(' ')]);
  return ways.reduce((best, way) => (widest(way, size) < widest(best, size) ? way : best));
}

function widest(lines: string[], size: number): number {
  return Math.max(...lines.map(line => widthOf(line, size)));
}

function words({ lines, size }: Lines, depth = 0): Markup {
  const top = depth + size * (0.36 - ((lines.length - 1) / 2) * leading);
  const spans = lines.map(
    (text, place) => markup`<tspan x="0" y="${top + place * size * leading}">${text}</tspan>`,
  );
  return markup`<text class="words_on_colour" style="font-size: ${size}px">${spans}</text>`;
}
