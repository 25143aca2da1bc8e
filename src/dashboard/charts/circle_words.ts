import { type Markup, markup } from '../../platform/markup';
import { smallest, textWidth } from './words';

/** From a line to the next, in heights of the letters. */
const leading = 1.1;

interface Letters {
  size: number;
  widthOf(text: string): number;
}

/**
 * The lines in which a name stands whole within a circle, their middle `depth` below its own. They begin with the name's
 * capitals, and where that is too wide, with any word. What follows a comma gives way; a name that still has no room has
 * no lines.
 */
export function linesInCircle(name: string, radius: number, letters: Letters, depth = 0): string[] {
  const known = name.replace(/^.*\.(?=\D)/, '').trim();
  const room = (place: number, count: number) => {
    const line = letters.size * leading;
    const edge = Math.abs(depth + (place - (count - 1) / 2) * line) + 0.36 * letters.size;
    return 2 * Math.sqrt(Math.max(radius ** 2 - edge ** 2, 0));
  };
  const haveRoom = (lines: string[]) =>
    lines.every((text, place) => letters.widthOf(text) <= room(place, lines.length));

  const parts = known.split(/,\s*/);
  for (let count = parts.length; count > 0; count--) {
    const text = parts.slice(0, count).join(', ');
    const by_capitals = text.split(/(?<=.)(?=\p{Lu}\p{Ll})/u).map(piece => piece.trim());
    if (haveRoom(by_capitals)) return by_capitals;
    const words = text.split(/(?<=\s)|(?<=\S)(?=\p{Lu}\p{Ll})/u);
    for (let wanted = 1; wanted <= words.length; wanted++) {
      const lines = wrapped(words, wanted, (line, place) => letters.widthOf(line) <= room(place, wanted));
      if (haveRoom(lines)) return lines;
    }
  }
  return [];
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

/** A name in the middle of a circle, as large as it has room; nothing when it has none. */
export function circleWords(name: string, radius: number): Markup | false {
  const least = smallest();
  return (
    wordsOfSize(name, radius, least + 4) ||
    wordsOfSize(name, radius, least + 2) ||
    wordsOfSize(name, radius, least)
  );
}

/** A name that leaves most of the picture in its circle free. */
export function pictureWords(name: string, radius: number): Markup | false {
  // Dozens of circles are this small: looking for room in them would hold up the screen.
  if (radius < 2 * smallest()) return false;
  const words = (depth: number) => wordsOfSize(name, radius, smallest(), radius * depth);
  return words(0.55) || words(0.4) || words(0.25);
}

function wordsOfSize(name: string, radius: number, size: number, depth = 0): Markup | false {
  const lines = linesInCircle(name, radius, { size, widthOf: text => textWidth(text, size, 500) }, depth);
  const top = depth + size * (0.36 - ((lines.length - 1) / 2) * leading);
  const spans = lines.map(
    (text, place) => markup`<tspan x="0" y="${top + place * size * leading}">${text}</tspan>`,
  );
  return (
    lines.length > 0 && markup`<text class="words_on_colour" style="font-size: ${size}px">${spans}</text>`
  );
}
