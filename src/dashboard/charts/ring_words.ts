import { type Markup, markup } from '../../platform/markup';
import { circleWords } from './circle_words';
import { shortName, vitaminSign, withoutGroup } from './nutrient_names';
import type { Slice } from './ring_view';
import { least_size, smallest, textWidth } from './words';

interface NamedSlice extends Slice {
  name: string;
}

type Write = (slice: NamedSlice, size: number) => Markup | false;

/** The words of a ring, and the height of their letters in px. */
interface RingWords {
  words: (Markup | false)[];
  size: number;
}

const full_circle = 2 * Math.PI;
/** Words keep so far from the rim, and half as far from the other edges of their slice. */
const inset = 6;
/** Level ones so far from all edges */
const clear = 1;
/** From this depth on, a ring has room for words that run from the middle outwards. */
const deep_ring = 64;
let guides = 0;

/**
 * The names of the slices, shortened where they have no room. Those of a ring look alike, and no part has larger letters
 * than the whole: the slices come from the middle outwards.
 */
export function ringWords(slices: NamedSlice[]): Markup {
  const rings = new Map<number, NamedSlice[]>();
  for (const slice of slices) rings.set(slice.innerRadius, [...(rings.get(slice.innerRadius) ?? []), slice]);
  let largest = Math.max(smallest(), least_size);
  const wordsOf = ([from, ring]: [number, NamedSlice[]]) => {
    if (from === 0) return ring.map(hubWords);
    const { words, size } = wordsInRing(ring, largest);
    largest = size;
    return words;
  };
  return markup`${[...rings].flatMap(wordsOf)}`;
}

function hubWords({ name, outerRadius }: NamedSlice): Markup | false {
  const radius = outerRadius - inset;
  return circleWords(name, radius) || circleWords(shortName(name), radius);
}

/** Level, unless far more have a name when they turn with the ring: outwards in a deep one, along a narrow one. */
function wordsInRing(ring: NamedSlice[], largest: number): RingWords {
  const is_deep = ring.every(({ innerRadius, outerRadius }) => outerRadius - innerRadius >= deep_ring);
  const level = inOneSize(ring, upright, largest);
  const turned = inOneSize(ring, is_deep ? outwards : along, largest);
  return 2 * countOf(level) < countOf(turned) ? turned : level;
}

const countOf = ({ words }: RingWords) => words.filter(Boolean).length;

/** In the largest letters in which no wide slice loses its name. */
function inOneSize(ring: NamedSlice[], write: Write, largest: number): RingWords {
  const inSize = (size: number) => ({ size, words: ring.map(slice => wordsIn(slice, write, size)) });
  const least = inSize(least_size);
  const isKept = (word: Markup | false, place: number) => {
    const { startAngle, endAngle } = ring[place]!;
    return word || !least.words[place] || endAngle - startAngle < full_circle / 12;
  };
  for (let size = largest; size > least_size; size--) {
    const larger = inSize(size);
    if (larger.words.every(isKept)) return larger;
  }
  return least;
}

function wordsIn(slice: NamedSlice, write: Write, size: number): Markup | false {
  const { name } = slice;
  for (const each of [vitaminSign(name) ?? withoutGroup(name), shortName(name)]) {
    // A sign on its side would be taken for another.
    const words = (write === upright || !isSign(each)) && write({ ...slice, name: each }, size);
    if (words) return words;
  }
  return false;
}

const isSign = (name: string) => /^\p{Lu}(?:\p{Ll}|\d*)$/u.test(name);
const widthOf = (lines: string[], size: number) => Math.max(...lines.map(line => textWidth(line, size, 500)));
const heightOf = (lines: string[], size: number) => lines.length * (size + 1) - size / 3;

/** Signs stand like the figures of a dial, near the rim; names in the middle, or further out where a slice is wider. */
function upright(slice: NamedSlice, size: number): Markup | false {
  const { name, startAngle, endAngle, innerRadius, outerRadius } = slice;
  const middle = (innerRadius + outerRadius) / 2;
  const places = isSign(name)
    ? [Math.max(outerRadius - inset - size, middle)]
    : [0, 3, 6, 9].map(further => middle + further);
  const angle = (startAngle + endAngle) / 2;
  for (const lines of [[name], inTwo(name)]) {
    const half = { across: widthOf(lines, size) / 2, down: heightOf(lines, size) / 2 };
    for (const far of places) {
      const [x, y] = [far * Math.sin(angle), -far * Math.cos(angle)];
      if (hasRoom(slice, { x, y, ...half })) return straight(lines, size, `translate(${x}, ${y})`);
    }
  }
  return false;
}

/** Whether a level box, of half that width and height around its middle, keeps clear of a slice's edges. */
function hasRoom(
  { startAngle, endAngle, innerRadius, outerRadius }: Slice,
  { x, y, across, down }: Record<'x' | 'y' | 'across' | 'down', number>,
): boolean {
  const [left, top] = [Math.abs(x), Math.abs(y)];
  const nearest = Math.hypot(Math.max(left - across, 0), Math.max(top - down, 0));
  const farthest = Math.hypot(left + across, top + down);
  /** How far the box lies from the line at that angle, clockwise of it. */
  const beyond = (angle: number, turn: 1 | -1) => {
    const [sine, cosine] = [Math.sin(angle), Math.cos(angle)];
    return turn * (x * cosine + y * sine) - across * Math.abs(cosine) - down * Math.abs(sine);
  };
  return (
    nearest >= innerRadius + clear &&
    farthest + clear <= outerRadius &&
    (endAngle - startAngle >= Math.PI || (beyond(startAngle, 1) >= clear && beyond(endAngle, -1) >= clear))
  );
}

/** At the rim, where a slice is widest. */
function outwards({ name, startAngle, endAngle, innerRadius, outerRadius }: NamedSlice, size: number) {
  const startOf = (lines: string[]) => outerRadius - inset - widthOf(lines, size);
  const fits = (lines: string[]) =>
    startOf(lines) >= innerRadius + inset / 2 &&
    startOf(lines) * (endAngle - startAngle) >= heightOf(lines, size) + inset;
  const lines = [[name], inTwo(name)].find(fits);
  if (!lines) return false;
  const degrees = ((startAngle + endAngle) * 90) / Math.PI;
  const far = startOf(lines) + widthOf(lines, size) / 2;
  return straight(
    lines,
    size,
    `rotate(${degrees - 90}) translate(${far}, 0) rotate(${degrees > 180 ? 180 : 0})`,
  );
}

function along({ name, startAngle, endAngle, innerRadius, outerRadius }: NamedSlice, size: number) {
  const middle = (innerRadius + outerRadius) / 2;
  const has_room =
    middle * (endAngle - startAngle) >= widthOf([name], size) + inset && outerRadius - innerRadius > size + 2;
  return has_room && alongRing(name, size, middle, startAngle, endAngle);
}

/** Broken at the blank next to the middle, but never before a single letter; "Poly-unsaturated" at its joint. */
function inTwo(name: string): string[] {
  const blanks = [...name.matchAll(/ (?=\D\D)/g)].map(({ index }) => index);
  const [best] = blanks.sort(
    (one, other) => Math.abs(one - name.length / 2) - Math.abs(other - name.length / 2),
  );
  if (best !== undefined) return [name.slice(0, best), name.slice(best + 1)];
  return name.replace(/\B(?=unsaturated)/, '-\n').split('\n');
}

function straight(lines: string[], size: number, transform: string): Markup {
  const spans = lines.map((text, place) => {
    const y = size * 0.36 + (place - (lines.length - 1) / 2) * (size + 1);
    return markup`<tspan x="0" y="${y}">${text}</tspan>`;
  });
  return markup`<text class="words_on_colour" font-size="${size}" transform="${transform}">${spans}</text>`;
}

/** In the lower half the guide runs backwards, so that no word is upside down. */
function alongRing(name: string, size: number, radius: number, start: number, end: number): Markup {
  // All around, the name stands at the top.
  const angle = end - start > full_circle - 0.01 ? 0 : (start + end) / 2;
  const is_low = angle > Math.PI / 2 && angle < Math.PI * 1.5;
  const half = Math.min((end - start) / 2, Math.PI * 0.99);
  const [from, to] = is_low ? [angle + half, angle - half] : [angle - half, angle + half];
  const baseline = radius + size * (is_low ? 0.36 : -0.36);
  const at = (each: number) => `${baseline * Math.sin(each)},${-baseline * Math.cos(each)}`;
  const id = `ring_guide_${++guides}`;
  const way = `M${at(from)} A${baseline},${baseline} 0 ${half > Math.PI / 2 ? 1 : 0} ${is_low ? 0 : 1} ${at(to)}`;
  return markup`<path id="${id}" class="ring_guide" d="${way}"/>
    <text class="words_on_colour" font-size="${size}"><textPath href="#${id}" startOffset="50%">${name}</textPath></text>`;
}
