import { type Markup, markup } from '../../platform/markup';
import { circleWords } from './circle_words';
import { shortName, vitaminSign, withoutGroup } from './nutrient_names';
import type { Slice } from './ring_view';
import { least_size, smallest, textWidth } from './words';

interface NamedSlice extends Slice {
  name: string;
}

const full_circle = 2 * Math.PI;
/** Words keep so far from the rim, and half as far from the other edges of their slice. */
const inset = 6;
/** From this depth on, a ring has room for words that run from the middle outwards. */
const deep_ring = 64;
let guides = 0;

/** The names of the slices, shortened where they have no room. A wide slice rather has smaller letters than no name. */
export function ringWords(slices: NamedSlice[]): Markup {
  return markup`${slices.map(wordsIn)}`;
}

/** Upright if at all possible. Else all of a ring turn the same way: outwards in a deep one, along a narrow one. */
function wordsIn(slice: NamedSlice): Markup | false {
  const { name, innerRadius, outerRadius } = slice;
  if (innerRadius === 0) {
    const radius = outerRadius - inset / 2;
    return circleWords(name, radius) || circleWords(shortName(name), radius);
  }
  const names = new Set([vitaminSign(name) ?? withoutGroup(name), shortName(name)]);
  const is_wide = slice.endAngle - slice.startAngle > full_circle / 12;
  const sizes = new Set([smallest(), is_wide ? least_size : smallest()]);
  for (const write of [upright, outerRadius - innerRadius >= deep_ring ? outwards : along]) {
    for (const each of names) {
      // A sign on its side would be taken for another.
      if (write !== upright && isSign(each)) continue;
      for (const size of sizes) {
        const words = write({ ...slice, name: each }, size);
        if (words) return words;
      }
    }
  }
  return false;
}

const isSign = (name: string) => /^\p{Lu}(?:\p{Ll}|\d*)$/u.test(name);
const widthOf = (lines: string[], size: number) => Math.max(...lines.map(line => textWidth(line, size, 500)));
const heightOf = (lines: string[], size: number) => lines.length * (size + 1) - size / 4;

/** Signs stand like the figures of a dial, near the rim. */
function upright({ name, startAngle, endAngle, innerRadius, outerRadius }: NamedSlice, size: number) {
  const middle = (innerRadius + outerRadius) / 2;
  const far = isSign(name) ? Math.max(outerRadius - inset - size, middle) : middle;
  const angle = (startAngle + endAngle) / 2;
  const [sine, cosine] = [Math.abs(Math.sin(angle)), Math.abs(Math.cos(angle))];
  const lines = [[name], inTwo(name)].find(each => {
    const [width, height] = [widthOf(each, size), heightOf(each, size)];
    const deep = width * sine + height * cosine;
    // Towards the middle a slice becomes narrower.
    const sideways = Math.min((far - deep / 4) * (endAngle - startAngle), far);
    return far + deep / 2 + inset <= outerRadius && width * cosine + height * sine + inset <= sideways;
  });
  return !!lines && straight(lines, size, `translate(${far * Math.sin(angle)}, ${-far * Math.cos(angle)})`);
}

/** At the rim, where a slice is widest. */
function outwards({ name, startAngle, endAngle, innerRadius, outerRadius }: NamedSlice, size: number) {
  const startOf = (lines: string[]) => outerRadius - inset - widthOf(lines, size);
  const hasRoom = (lines: string[]) =>
    startOf(lines) >= innerRadius + inset / 2 &&
    startOf(lines) * (endAngle - startAngle) >= heightOf(lines, size) + inset;
  const lines = [[name], inTwo(name)].find(hasRoom);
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
