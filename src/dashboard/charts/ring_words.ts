import { type Markup, markup } from '../../platform/markup';
import { circleWords } from './circle_words';
import type { Slice } from './ring_view';
import { smallest, textWidth } from './words';

interface NamedSlice extends Slice {
  name: string;
}

const full_circle = 2 * Math.PI;
let guides = 0;

/** The names that stand whole in their slices: along the ring where there is room, else from the middle outwards. */
export function ringWords(slices: NamedSlice[]): Markup {
  return markup`${slices.map(wordsIn)}`;
}

function wordsIn({ name, startAngle, endAngle, innerRadius, outerRadius }: NamedSlice): Markup | false {
  const depth = outerRadius - innerRadius;
  const middle = (innerRadius + outerRadius) / 2;
  const around = middle * (endAngle - startAngle);
  const line = smallest() + 2;
  const widthOf = (text: string) => textWidth(text, smallest(), 500) + 8;
  if (innerRadius === 0) return circleWords(name, outerRadius);
  if (around > widthOf(name) && depth > line) return alongRing(name, middle, startAngle, endAngle);

  const lines = [[name], inTwo(name)].find(
    each => around > each.length * line && each.every(text => widthOf(text) < depth),
  );
  const angle = (startAngle + endAngle) / 2;
  const turn = angle > Math.PI ? 180 : 0;
  return (
    !!lines &&
    straight(lines, `rotate(${(angle * 180) / Math.PI - 90}) translate(${middle}, 0) rotate(${turn})`)
  );
}

/** Broken at the blank next to the middle, but never before a single letter: "Vitamin E". */
function inTwo(name: string): string[] {
  const blanks = [...name.matchAll(/ (?=\D\D)/g)].map(({ index }) => index);
  const [best] = blanks.sort(
    (one, other) => Math.abs(one - name.length / 2) - Math.abs(other - name.length / 2),
  );
  return best === undefined ? [name] : [name.slice(0, best), name.slice(best + 1)];
}

function straight(lines: string[], transform: string): Markup {
  const size = smallest();
  const spans = lines.map((text, place) => {
    const y = size * 0.36 + (place - (lines.length - 1) / 2) * (size + 1);
    return markup`<tspan x="0" y="${y}">${text}</tspan>`;
  });
  return markup`<text class="words_on_colour" transform="${transform}">${spans}</text>`;
}

/** In the lower half the guide runs backwards, so that no word is upside down. */
function alongRing(name: string, radius: number, start: number, end: number): Markup {
  // All around, the name stands at the top.
  const angle = end - start > full_circle - 0.01 ? 0 : (start + end) / 2;
  const is_low = angle > Math.PI / 2 && angle < Math.PI * 1.5;
  const half = Math.min((end - start) / 2, Math.PI * 0.99);
  const [from, to] = is_low ? [angle + half, angle - half] : [angle - half, angle + half];
  const baseline = radius + smallest() * (is_low ? 0.36 : -0.36);
  const at = (each: number) => `${baseline * Math.sin(each)},${-baseline * Math.cos(each)}`;
  const id = `ring_guide_${++guides}`;
  const way = `M${at(from)} A${baseline},${baseline} 0 ${half > Math.PI / 2 ? 1 : 0} ${is_low ? 0 : 1} ${at(to)}`;
  return markup`<path id="${id}" class="ring_guide" d="${way}"/>
    <text class="words_on_colour"><textPath href="#${id}" startOffset="50%">${name}</textPath></text>`;
}
