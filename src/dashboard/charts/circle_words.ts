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

const widthOf: WidthOf = (text, size) => textWidth(text, size, 500);

/** A name in the middle of a circle, as large as it has room; nothing when it has none. */
export function circleWords(name: string, radius: number): Markup | false {
  const known = inMiddle(name, radius);
  return !!known && words(known);
}

/** The same on a ground of its own, which may overlap the edge, for a circle with others in it. */
export function labelWords(name: string, radius: number): Markup | false {
  const known = inMiddle(name, radius);
  return !!known && label(known);
}

function inMiddle(name: string, radius: number): Lines | undefined {
  const least = smallest();
  return linesInCircle(name, { radius, sizes: [least + 4, least + 2, least] }, widthOf);
}

/** A name at the lower edge of a picture's circle, as wide as that at most; nothing when it would hide the picture. */
export function pictureWords(name: string, radius: number): Markup | false {
  const size = smallest();
  const room = 2 * (radius - label_edge);
  const pieces = withoutClass(name).split(/(?<=\s)/);
  const hasRoom = (line: string) => widthOf(line, size) <= room;
  for (const count of [1, 2]) {
    const height = heightOf(count, size);
    if (height > 0.7 * radius) return false;
    const lines = wrapped(pieces, count, hasRoom);
    if (lines.every(hasRoom)) return label({ lines, size }, radius - height / 2);
  }
  return false;
}

/** The beginning of a name that has no room in its circle. */
export function cutWords(name: string, radius: number): Markup | false {
  const size = smallest();
  const letters = [...withoutClass(name)];
  const room = roomFor(radius, size, 0);
  let count = letters.length;
  const cut = () => `${letters.slice(0, count).join('').trim()}…`;
  while (count > 0 && widthOf(cut(), size) > room) count--;
  return count > 1 && words({ lines: [cut()], size });
}

/** What a label's ground adds to its words on the left and on the right. */
const label_edge = 6;

function heightOf(lines: number, size: number): number {
  return lines * size * leading + 4;
}

function label(known: Lines, depth = 0): Markup {
  const width = Math.max(...known.lines.map(line => widthOf(line, known.size))) + 2 * label_edge;
  const height = heightOf(known.lines.length, known.size);
  const corner = Math.min(height / 2, 10);
  return markup`<rect class="label_ground" x="${-width / 2}" y="${depth - height / 2}" width="${width}" height="${height}" rx="${corner}"/>${words(known, depth)}`;
}

function words({ lines, size }: Lines, depth = 0): Markup {
  const top = depth + size * (0.36 - ((lines.length - 1) / 2) * leading);
  const spans = lines.map(
    (text, place) => markup`<tspan x="0" y="${top + place * size * leading}">${text}</tspan>`,
  );
  return markup`<text class="words_on_colour" style="font-size: ${size}px">${spans}</text>`;
}
