/*
 * Draws percentages as a radar chart and gives the same numbers for the spoken figures. An area's
 * direction comes from its place in the array, and dots, names, spokes and outline line up because
 * they all pass index / count to pointAt. Names are measured first, since the radius is what they
 * leave over.
 */
import { type Markup, markup } from '../../platform/markup';
import { amountOf, type Chart, showPicture } from './chart';
import { colourOf } from './colours';
import { percent, unknown_colour } from './keys';
import { smallest, textWidth, withCapitals } from './words';

interface Area {
  area: string;
  /**
   * A percentage, as a number or as digits: "55" puts the corner at 0.55 of the radius.
   */
  value: number | string;
}

const nameOf = ({ area }: Area): string => withCapitals(area.replaceAll('_', ' '));

const rings = [1, 0.75, 0.5, 0.25];
/** From the rim to a name, in px. */
const room = 10;

/** How much is trained of each kind of exercise. The dots at the rim are the key to the other charts' colours. */
export const exercise_type_radar: Chart<Area[]> = {
  shape: 'long',
  read: all => (Array.isArray(all.radar_data) && all.radar_data.length > 0 ? all.radar_data : undefined),
  draw: (holder, areas, size) => {
    const names = areas.map(nameOf);
    const centre = { x: size.width / 2, y: size.height / 2 };
    // The longest name has room beside the smallest drawing.
    const letters = Math.min(smallest(), size.width / 18);
    const directions = names.map((_, index) => pointAt({ x: 0, y: 0 }, 1, index / names.length));
    // Straight down, the sine leaves a remnant near 1e-16 instead of 0. Names at the top and
    // bottom are centred, and limited by height instead of their width.
    const isAside = ({ x }: Point) => Math.abs(x) > 0.1;
    // As large as leaves room for each name beside its dot
    const reaches = directions.map((way, index) =>
      isAside(way) ? (centre.x - textWidth(names[index]!, letters)) / Math.abs(way.x) : centre.y - letters,
    );
    // However long the names are, a quarter of the height is kept: at 200 px high, the radius is
    // at least 50.
    const radius = Math.max(Math.min(...reaches) - room, centre.y / 2);
    const marks = directions.map((way, index) => {
      const dot = pointAt(centre, radius, index / names.length);
      const { x, y } = pointAt(centre, radius + room, index / names.length);
      const anchor = way.x > 0 ? 'start' : 'end';
      // way.y goes from -1 at the top to 1 at the bottom. With letters of 10 px the baseline drops
      // by 0 there, 3.6 at the sides and 7.2 below, so names stand above, level with or under
      // their dots.
      return markup`<circle cx="${dot.x}" cy="${dot.y}" r="4.5" fill="${colourOf(areas[index]!.area) ?? unknown_colour}"/>
        <text x="${x}" y="${y + letters * 0.36 * (1 + way.y)}" text-anchor="${isAside(way) ? anchor : 'middle'}">${names[index]}</text>`;
    });
    showPicture(
      holder,
      size,
      markup`${radarShapes(areas, centre, radius)}<g font-size="${letters}">${marks}</g>`,
    );
  },
  figures: areas => ({
    parts: areas.map(area => ({
      name: nameOf(area),
      amount: amountOf(area.value),
      words: percent(amountOf(area.value) / 100),
    })),
  }),
};

interface Point {
  x: number;
  y: number;
}

/** Rings, spokes and the area inside. */
export function radarShapes(areas: Area[], centre: Point, radius: number): Markup {
  const count = areas.length;
  const outline = (reachOf: (index: number) => number) =>
    areas
      .map((_, index) => pointAt(centre, radius * reachOf(index), index / count))
      .map(({ x, y }) => `${x.toFixed(1)},${y.toFixed(1)}`)
      .join(' ');
  const spokes = areas.map((_, index) => {
    const end = pointAt(centre, radius, index / count);
    return markup`<line class="radar_line" x1="${centre.x}" y1="${centre.y}" x2="${end.x}" y2="${end.y}"/>`;
  });
  // Negative or unreadable values fall to the centre; those over 100 go past the rim.
  return markup`${rings.map(ring => markup`<polygon class="radar_line" points="${outline(() => ring)}"/>`)}${spokes}
    <polygon class="radar_area" points="${outline(index => Math.max(Number(areas[index]!.value) || 0, 0) / 100)}"/>`;
}

/** From the top, against the clock. */
function pointAt(centre: Point, distance: number, turn: number): Point {
  // Of four areas, the second has a turn of 0.25: sine 1 and cosine 0 put it at the left.
  const angle = 2 * Math.PI * turn;
  return { x: centre.x - distance * Math.sin(angle), y: centre.y - distance * Math.cos(angle) };
}
