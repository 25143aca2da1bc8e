import { hierarchy, pack, packEnclose, packSiblings } from 'd3-hierarchy';
import { type Markup, markup } from '../../platform/markup';
import { amountOf } from './chart';
import { addShapes } from './drawing_steps';
import { withShares } from './keys';

export interface Amount {
  id: string;
  name: string;
  amount: number;
}

/** A group as the server sends it: what is in it by its ids. */
export type Group<Entry = object> = Record<string, Entry & { name: string; size: number | string }>;

/** What is in a group, each with its id and its amount as a number. */
export function amountsIn<Entry>(group: Group<Entry> = {}): (Entry & Amount)[] {
  return Object.entries(group).map(([id, entry]) => ({ ...entry, id, amount: amountOf(entry.size) }));
}

interface Circle<Entry> {
  entry: Entry;
  x: number;
  y: number;
  r: number;
  is_dot: boolean;
}

/** Of more circles than a thumb can tell apart, only some keep their size. */
const most_circles = 30;
const kept_counts = [18, 19, 20, 21, 22, 23, 24, 25, 26];
/** What is left of the area of the others. */
const dot_share = 0.06;
/** Below this radius nothing is made out in a circle, and below the second it is hardly seen. */
const least_filled = 9;
const least_dot = 2.5;

/**
 * Side by side in a square, the largest first; the area of each circle tells its amount. Of very many the small ones are
 * dots around the others, which then have room for their pictures.
 */
export function packCircles<Entry extends Amount>(entries: Entry[], side: number): Circle<Entry>[] {
  const largest_first = entries
    .filter(({ amount }) => amount > 0)
    .sort((one, other) => other.amount - one.amount);
  if (largest_first.length === 0) return [];
  const areas = largest_first.map(({ amount }) => amount);
  const kept = areas.length > most_circles ? roundestCount(areas) : most_circles;
  const root = hierarchy<{ area?: number; children?: { area: number }[] }>({
    children: areas.map((area, rank) => ({ area: rank < kept ? area : area * dot_share })),
  }).sum(({ area }) => area ?? 0);
  const circles = pack<typeof root.data>().size([side, side]).padding(3)(root).leaves();
  // Packed are they in a circle: their outermost ones go as far as the square does.
  const left = Math.min(...circles.map(({ x, r }) => x - r));
  const right = Math.max(...circles.map(({ x, r }) => x + r));
  const top = Math.min(...circles.map(({ y, r }) => y - r));
  const bottom = Math.max(...circles.map(({ y, r }) => y + r));
  const scale = (side - 2) / Math.max(right - left, bottom - top);
  return circles.map(({ x, y, r }, rank) => ({
    entry: largest_first[rank]!,
    x: side / 2 + (x - (left + right) / 2) * scale,
    y: side / 2 + (y - (top + bottom) / 2) * scale,
    r: Math.max(r * scale, least_dot),
    is_dot: rank >= kept || r * scale < least_filled,
  }));
}

/** How many of the largest fill their circle best: one more may stick out, and make all smaller. */
function roundestCount(areas: number[]): number {
  // Each is placed beside those before it, and a later one moves none.
  const circles = packSiblings(areas.slice(0, kept_counts.at(-1)).map(area => ({ r: Math.sqrt(area) })));
  const shares = kept_counts.map(count => {
    const sum = areas.slice(0, count).reduce((all, area) => all + area);
    return sum / packEnclose(circles.slice(0, count)).r ** 2;
  });
  return kept_counts[shares.indexOf(Math.max(...shares))]!;
}

/** Adds the circles to a drawing as buttons, the dots last. `insideOf` gives what the others show. */
export function addCircles<Entry extends Amount>(
  drawing: Element,
  circles: Circle<Entry>[],
  classesOf: (entry: Entry) => string,
  insideOf: (circle: Circle<Entry>, rank: number) => Markup | false,
): void {
  const shares = withShares(circles.map(({ entry }) => entry));
  const shapeOf = (circle: Circle<Entry>) => {
    const { words } = shares[circles.indexOf(circle)]!;
    const { entry, x, y, r, is_dot } = circle;
    return markup`<g class="${classesOf(entry)} ${is_dot && 'is_dot'}" role="button" tabindex="0" data-id="${entry.id}" transform="translate(${x}, ${y})"><title>${entry.name}\n${words}</title><circle r="${r}"/>${!is_dot && insideOf(circle, circles.indexOf(circle))}</g>`;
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
