import { type Markup, markup } from '../../platform/markup';
import { smallest, textWidth } from './words';

/** From a line to the next, in heights of the letters. */
const leading = 1.1;

type WidthOf = (text: string, size: number) => number;

interface Place {
  radius: number;
  /** The heights of letters to choose from, the best first. */
  sizes: readonly number[];
  /** Where the middle of the lines may be, below that of the circle; the best first. */
  depths?: readonly number[];
}

interface Lines {
  lines: string[];
  size: number;
  depth: number;
}

/**
 * The lines in which a name stands in a circle. What follows a comma gives way only when it has no room in the smallest
 * letters either; a name that still has none has no lines.
 */
export function linesInCircle(
  name: string,
  { radius, sizes, depths = [0] }: Place,
  widthOf: WidthOf,
): Lines | undefined {
  const parts = withoutClass(name).split(/,\s*/);
  for (let count = parts.length; count > 0; count--) {
    const text = parts.slice(0, count).join(', ');
    for (const depth of depths) {
      for (const size of sizes) {
        const lines = wholeLines(text, radius, size, depth, widthOf);
        if (lines) return { lines, size, depth };
      }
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
function wholeLines(
  text: string,
  radius: number,
  size: number,
  depth: number,
  widthOf: WidthOf,
): string[] | undefined {
  const hasRoom = (line: string, place: number, count: number) =>
    widthOf(line, size) <= roomFor(radius, size, depth + (place - (count - 1) / 2) * size * leading);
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
  const least = smallest();
  return words(linesInCircle(name, { radius, sizes: [least + 4, least + 2, least] }, widthOf));
}

/** A name that leaves most of the picture in its circle free. */
export function pictureWords(name: string, radius: number): Markup | false {
  // Dozens of circles are this small: looking for room in them would hold up the screen.
  if (radius < 2 * smallest()) return false;
  const depths = [0.55, 0.4, 0.25].map(share => radius * share);
  return words(linesInCircle(name, { radius, sizes: [smallest()], depths }, widthOf));
}

/** The beginning of a name that has no room in its circle. */
export function cutWords(name: string, radius: number): Markup | false {
  const size = smallest();
  const letters = [...withoutClass(name)];
  const room = roomFor(radius, size, 0);
  let count = letters.length;
  const cut = () => `${letters.slice(0, count).join('').trim()}…`;
  while (count > 0 && widthOf(cut(), size) > room) count--;
  return count > 1 && words({ lines: [cut()], size, depth: 0 });
}

function words(known: Lines | undefined): Markup | false {
  if (!known) return false;
  const { lines, size, depth } = known;
  const top = depth + size * (0.36 - ((lines.length - 1) / 2) * leading);
  const spans = lines.map(
    (text, place) => markup`<tspan x="0" y="${top + place * size * leading}">${text}</tspan>`,
  );
  return markup`<text class="words_on_colour" style="font-size: ${size}px">${spans}</text>`;
}
