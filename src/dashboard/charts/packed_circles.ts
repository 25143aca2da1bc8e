import { hierarchy, pack } from 'd3-hierarchy';
import { type Markup, markup } from '../../platform/markup';
import { amountOf } from './chart';
import { addShapes } from './drawing_steps';

export interface Amount {
  id: string;
  name: string;
  size: number | string;
}

interface Circle<Entry> {
  entry: Entry;
  x: number;
  y: number;
  r: number;
  is_dot: boolean;
}

/** Of more circles than a thumb can tell apart, so many keep their size. */
const most_circles = 30;
const foremost = 19;
/** The radii of the dots that stand for the others, and the width of the ring in which they stand. */
const dots = { least: 2, most: 5.5, ring: 18 };
/** Below this radius nothing is made out in a circle. */
const least_filled = 9;

/**
 * Side by side in a square, the largest first; the area of each circle tells its amount. Of very many the small ones are
 * a ring of dots around the others, which then have room for their pictures.
 */
export function packCircles<Entry extends Amount>(entries: Entry[], side: number): Circle<Entry>[] {
  const amounts = entries
    .filter(({ size }) => amountOf(size) > 0)
    .sort((one, other) => amountOf(other.size) - amountOf(one.size));
  if (amounts.length === 0) return [];
  const circles =
    amounts.length > most_circles
      ? [
          ...packed(amounts.slice(0, foremost), side - 2 * dots.ring),
          ...ringOfDots(amounts.slice(foremost), side),
        ]
      : stretched(packed(amounts, side), side);
  return circles.map(({ entry, x, y, r }) => ({
    entry,
    x: x + side / 2,
    y: y + side / 2,
    r,
    is_dot: r < least_filled,
  }));
}

/** Around the middle of the drawing. */
type Placed<Entry> = Omit<Circle<Entry>, 'is_dot'>;

function packed<Entry extends Amount>(entries: Entry[], across: number): Placed<Entry>[] {
  const root = hierarchy<{ entry?: Entry; children?: { entry: Entry }[] }>({
    children: entries.map(entry => ({ entry })),
  }).sum(({ entry }) => amountOf(entry?.size));
  const circles = pack<typeof root.data>().size([across, across]).padding(3)(root).leaves();
  return circles.map(({ data, x, y, r }) => ({
    entry: data.entry!,
    x: x - across / 2,
    y: y - across / 2,
    r,
  }));
}

/** Packed are they in a circle: their outermost ones go as far as the square does. */
function stretched<Entry>(circles: Placed<Entry>[], side: number): Placed<Entry>[] {
  const left = Math.min(...circles.map(({ x, r }) => x - r));
  const right = Math.max(...circles.map(({ x, r }) => x + r));
  const top = Math.min(...circles.map(({ y, r }) => y - r));
  const bottom = Math.max(...circles.map(({ y, r }) => y + r));
  const scale = (side - 2) / Math.max(right - left, bottom - top);
  return circles.map(({ entry, x, y, r }) => ({
    entry,
    x: (x - (left + right) / 2) * scale,
    y: (y - (top + bottom) / 2) * scale,
    r: r * scale,
  }));
}

/** Clockwise from the top, and ever smaller. */
function ringOfDots<Entry extends Amount>(entries: Entry[], side: number): Placed<Entry>[] {
  const radius = side / 2 - dots.most - 1;
  const step = (2 * Math.PI) / entries.length;
  const largest = Math.min(dots.most, 0.4 * step * radius);
  return entries.map((entry, place) => ({
    entry,
    x: radius * Math.sin(place * step),
    y: -radius * Math.cos(place * step),
    r: Math.max(largest * Math.sqrt(amountOf(entry.size) / amountOf(entries[0]!.size)), dots.least),
  }));
}

/** Adds the circles to a drawing as buttons, the dots last. `insideOf` gives what the others show. */
export function addCircles<Entry extends Amount>(
  drawing: Element,
  circles: Circle<Entry>[],
  classesOf: (entry: Entry) => string,
  insideOf: (circle: Circle<Entry>, rank: number) => Markup | false,
): void {
  const shapeOf = (circle: Circle<Entry>) => {
    const { entry, x, y, r, is_dot } = circle;
    return markup`<g class="${classesOf(entry)} ${is_dot && 'is_dot'}" role="button" tabindex="0" aria-label="${entry.name}" data-id="${entry.id}" transform="translate(${x}, ${y})"><circle r="${r}"/>${!is_dot && insideOf(circle, circles.indexOf(circle))}</g>`;
  };
  addShapes(drawing, circles.filter(isDot), shapeOf, { at_once: 20 });
  addShapes(drawing, withoutDots(circles), shapeOf);
}

const isDot = ({ is_dot }: Circle<Amount>) => is_dot;

function withoutDots<Entry extends Amount>(circles: Circle<Entry>[]): Circle<Entry>[] {
  return circles.filter(circle => !isDot(circle));
}

/** The names of the circles that show something, with the room for each. */
export function namedCircles(circles: Circle<Amount>[]): { name: string; r: number }[] {
  return withoutDots(circles).map(({ entry, r }) => ({ name: entry.name, r }));
}
