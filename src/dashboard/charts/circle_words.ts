import { type Markup, markup } from '../../platform/markup';
import { least_size, smallest, textWidth } from './words';

/** From a line to the next, in heights of the letters. */
const leading = 1.1;

type WidthOf = (text: string, size: number) => number;

interface Circle {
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
export function linesInCircle(name: string, { radius, sizes }: Circle, widthOf: WidthOf): Lines | undefined {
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
const rim = 3;

const widthOf: WidthOf = (text, size) => textWidth(text, size, 500);

/** The sizes of names in and beside circles, the best first. With a large font, smaller letters are better than none. */
const nameSizes = () => [...new Set([smallest() + 2, smallest(), least_size])];

/** A name in the middle of a circle; nothing when it has no room there. */
export function circleWords(name: string, radius: number): Markup | false {
  const known = linesInCircle(name, { radius: radius - rim, sizes: nameSizes() }, widthOf);
  return !!known && words(known);
}

/** Names a circle that shows nothing else: where the name has no room, its last words, or else as it begins. */
export function circleName(name: string, radius: number): Markup {
  const known = withoutClass(name);
  for (const text of exerciseNames(known)) {
    const found = circleWords(text, radius);
    if (found) return found;
  }
  const room = 2 * (radius - rim);
  let length = known.length;
  while (length > 1 && widthOf(`${known.slice(0, length)}…`, least_size) > room) length--;
  return words({ lines: [`${known.slice(0, length).trim()}…`], size: least_size });
}

interface NamedCircle {
  name: string;
  x: number;
  y: number;
  r: number;
}

/** A middle, and half the width and height. */
interface Box {
  x: number;
  y: number;
  across: number;
  down: number;
}

/** In twelfths of a turn from straight below: below, above, and then ever more to the sides. */
const directions = [0, 6, 1, -1, 5, -5, 1.5, -1.5, 4.5, -4.5, 2, -2, 4, -4, 3, -3];
/** Between a circle and a name beside it. */
const gap = 3;
/** So far from all other circles a name isn't taken for theirs. */
const clear = 20;

/**
 * Names circles in a round view one after another, each just outside its rim, drawn around its middle. A name keeps
 * clear of the other circles and names; without such a place it stands in a corner,
 * where those are free, or gives nothing.
 */
export function besideNamer(
  circles: NamedCircle[],
  side: number,
  are_corners_free: boolean,
): (circle: NamedCircle) => Markup | false {
  const taken: Box[] = [];
  const middle = side / 2;
  const isFree = (own: NamedCircle, box: Box, reach: typeof Math.hypot) =>
    reach(Math.abs(box.x - middle) + box.across, Math.abs(box.y - middle) + box.down) <= middle &&
    circles.every(other => other === own || distance(box, other) > other.r + gap) &&
    !taken.some(other => areTogether(other, box));
  const roomAround = (own: NamedCircle, box: Box) =>
    Math.min(clear, ...circles.filter(other => other !== own).map(other => distance(box, other) - other.r));
  const nameWithin = (circle: NamedCircle, reach: typeof Math.hypot) => {
    for (const size of nameSizes()) {
      for (const lines of [[circle.name], circle.name.split(' ')]) {
        const across = Math.max(...lines.map(line => widthOf(line, size))) / 2;
        const down = (lines.length * size * leading) / 2;
        const [box] = directions
          .map(direction => boxAt(circle, (direction * Math.PI) / 6, across, down))
          .filter(each => isFree(circle, each, reach))
          .sort((one, other) => roomAround(circle, other) - roomAround(circle, one));
        if (!box) continue;
        taken.push(box);
        return words({ lines, size }, box.x - circle.x, box.y - circle.y);
      }
    }
    return false;
  };
  return circle => nameWithin(circle, Math.hypot) || (are_corners_free && nameWithin(circle, Math.max));
}

/** Moves outwards until it is clear of the circle. */
function boxAt(circle: NamedCircle, angle: number, across: number, down: number): Box {
  const box = { x: circle.x, y: circle.y, across, down };
  for (let far = circle.r; distance(box, circle) < circle.r + gap; far += 2) {
    box.x = circle.x + far * Math.sin(angle);
    box.y = circle.y + far * Math.cos(angle);
  }
  return box;
}

function distance({ x, y, across, down }: Box, to: NamedCircle): number {
  return Math.hypot(Math.max(Math.abs(x - to.x) - across, 0), Math.max(Math.abs(y - to.y) - down, 0));
}

function areTogether(one: Box, other: Box): boolean {
  return (
    Math.abs(one.x - other.x) < one.across + other.across + gap &&
    Math.abs(one.y - other.y) < one.down + other.down
  );
}

/** In radii of a circle with a picture and a name: how far below the middle the name is, and the picture above it. */
const named = { name_depth: 0.54, picture_height: 0.24, picture_radius: 0.7 };

/** Names in the lower part of circles that show pictures: of most of them or of none, as a few would look chosen. */
export function pictureNames(
  circles: Pick<NamedCircle, 'name' | 'r'>[],
  textsFor = exerciseNames,
): (Markup | false)[] {
  const size = smallest();
  // Measuring takes long, and small circles have no room anyway.
  const isLarge = ({ r }: { r: number }) => r > 2.4 * size;
  if (2 * circles.filter(isLarge).length <= circles.length) return [];
  const texts = circles.map(({ name }) => textsFor(withoutClass(name)));
  // What is left of a name may also be left of another: "Romanian Deadlift" is no "Deadlift".
  const all = texts.flat();
  const isClear = (text: string) => all.indexOf(text) === all.lastIndexOf(text);
  const names = circles.map((circle, place) => {
    const depth = named.name_depth * circle.r;
    const room = roomFor(circle.r - gap, size, depth);
    const text = isLarge(circle) && texts[place]!.find(each => isClear(each) && widthOf(each, size) <= room);
    return !!text && words({ lines: [text], size }, 0, depth);
  });
  return 3 * names.filter(Boolean).length >= 2 * circles.length ? names : [];
}

/** A picture of that radius in its circle; a smaller one above a name. */
export function circlePicture(address: string, radius: number, name: Markup | false = false): Markup {
  const half = name ? named.picture_radius * radius : radius;
  const top = -half - (name ? named.picture_height * radius : 0);
  return markup`<image href="${address}" x="${-half}" y="${top}" width="${2 * half}" height="${2 * half}"/>${name}`;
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

function words({ lines, size }: Lines, x = 0, y = 0): Markup {
  const top = y + size * (0.36 - ((lines.length - 1) / 2) * leading);
  const spans = lines.map(
    (text, place) => markup`<tspan x="${x}" y="${top + place * size * leading}">${text}</tspan>`,
  );
  return markup`<text class="words_on_colour" style="font-size: ${size}px">${spans}</text>`;
}
