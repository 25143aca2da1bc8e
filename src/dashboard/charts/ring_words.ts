import { type Markup, markup } from '../../platform/markup';
import { circleWords } from './circle_words';
import { shortName } from './nutrient_names';
import type { Slice } from './ring_view';
import { least_size, smallest, textWidth } from './words';

interface NamedSlice extends Slice {
  name: string;
}

const full_circle = 2 * Math.PI;
let guides = 0;

/** The names of the slices, shortened where they have no room. A wide slice rather has smaller letters than no name. */
export function ringWords(slices: NamedSlice[]): Markup {
  return markup`${slices.map(wordsIn)}`;
}

function wordsIn(slice: NamedSlice): Markup | false {
  const names = new Set([slice.name, shortName(slice.name)]);
  const is_wide = slice.endAngle - slice.startAngle > full_circle / 12;
  for (const size of new Set([smallest(), is_wide ? least_size : smallest()])) {
    for (const name of names) {
      const words =
        slice.innerRadius > 0 ? wordsInRing({ ...slice, name }, size) : circleWords(name, slice.outerRadius);
      if (words) return words;
    }
  }
  return false;
}

/** Upright where there is room, else along the ring, or from the middle outwards. */
function wordsInRing(
  { name, startAngle, endAngle, innerRadius, outerRadius }: NamedSlice,
  size: number,
): Markup | false {
  const depth = outerRadius - innerRadius;
  const middle = (innerRadius + outerRadius) / 2;
  const around = middle * (endAngle - startAngle);
  const line = size + 2;
  const widthOf = (text: string) => textWidth(text, size, 500) + Math.min(text.length, 6);
  const angle = (startAngle + endAngle) / 2;
  const degrees = (angle * 180) / Math.PI - 90;
  const turned = (by: number, far = middle) => `rotate(${degrees}) translate(${far}, 0) rotate(${by})`;
  const [sine, cosine] = [Math.abs(Math.sin(angle)), Math.abs(Math.cos(angle))];
  const forms = [[name], inTwo(name)];

  const upright = forms.find(lines => {
    const [width, height] = [Math.max(...lines.map(widthOf)), lines.length * line - 4];
    const outwards = width * sine + height * cosine;
    // Towards the middle a slice becomes narrower.
    const sideways = around * (1 - outwards / (4 * middle));
    return outwards + 4 < depth && width * cosine + height * sine < Math.min(sideways, middle);
  });
  if (upright) return straight(upright, size, turned(-degrees));
  if (around > widthOf(name) && depth > line) return alongRing(name, size, middle, startAngle, endAngle);
  if (name.length <= 3) return false;
  for (const lines of forms) {
    // At the rim, where a slice is widest
    const width = Math.max(...lines.map(widthOf)) + 2;
    const narrowest = (outerRadius - width) * (endAngle - startAngle);
    if (width < depth && narrowest > lines.length * line) {
      return straight(lines, size, turned(angle > Math.PI ? 180 : 0, outerRadius - width / 2));
    }
  }
  return false;
}

/** Broken at the blank next to the middle, but never before a single letter: "Vitamin E". */
function inTwo(name: string): string[] {
  const blanks = [...name.matchAll(/ (?=\D\D)/g)].map(({ index }) => index);
  const [best] = blanks.sort(
    (one, other) => Math.abs(one - name.length / 2) - Math.abs(other - name.length / 2),
  );
  return best === undefined ? [name] : [name.slice(0, best), name.slice(best + 1)];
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
