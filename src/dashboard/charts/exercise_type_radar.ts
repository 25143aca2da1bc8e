import { type Markup, markup } from '../../platform/markup';
import { type Chart, showPicture } from './chart';
import { colourOf } from './colours';
import { smallest, textWidth } from './words';

interface Area {
  area: string;
  value: number | string;
}

const rings = [1, 0.75, 0.5, 0.25];
/** So far, in px, names may reach into the edge of the card. */
const edge = 4;

/** How much is trained of each kind of exercise. The dots at the rim are the key to the other charts' colours. */
export const exercise_type_radar: Chart<Area[]> = {
  read: all => (Array.isArray(all.radar_data) && all.radar_data.length > 0 ? all.radar_data : undefined),
  draw: (place, areas, size) => {
    const line = smallest() + 2;
    const names = areas.map(({ area }) => area.replaceAll('_', ' '));
    const widest = Math.max(
      ...names.filter((_, index) => isAtSide(index, names.length)).map(name => textWidth(name)),
    );
    const room = 7;
    const radius = Math.min(size.height / 2 - line - room / 2, size.width / 2 + edge - widest);
    const centre = { x: size.width / 2, y: size.height / 2 };
    const dots = areas.map(({ area }, index) => {
      const { x, y } = pointAt(centre, radius, index / areas.length);
      return markup`<circle cx="${x}" cy="${y}" r="3.5" fill="${colourOf(area) ?? '#999999'}"/>`;
    });
    const words = names.map((name, index): Word => {
      // Beside its dot a name would take the room of the drawing; below it the drawing is narrower.
      const is_below = isAtSide(index, names.length);
      const { x, y } = pointAt(centre, is_below ? radius : radius + room, index / names.length);
      const side = Math.round((x - centre.x) / radius);
      const width = textWidth(name);
      // A long name moves inwards.
      const left = Math.min(Math.max(x - (width * (1 - side)) / 2, -edge), size.width + edge - width);
      const height = is_below ? 1.4 : (1 + (y - centre.y) / (radius + room)) / 2;
      return { name, left, width, y: y + height * smallest() * 0.9 };
    });
    keepLinesApart(words);
    const lines = words.map(({ y }) => y);
    const middle = (Math.min(...lines) + Math.max(...lines) - smallest() / 2) / 2;
    const labels = words.map(({ name, left, y }) => markup`<text x="${left}" y="${y}">${name}</text>`);
    showPicture(
      place,
      size,
      markup`<g transform="translate(0, ${centre.y - middle})">${radarShapes(areas, centre, radius)}${dots}${labels}</g>`,
    );
  },
};

interface Word {
  name: string;
  left: number;
  width: number;
  /** Where its letters stand. */
  y: number;
}

/** Moves a word down that would stand too close under another. */
function keepLinesApart(words: Word[]): void {
  const line = smallest() * 1.5;
  const placed: Word[] = [];
  for (const word of [...words].sort((one, other) => one.y - other.y)) {
    const over = placed.filter(
      ({ left, width }) => left < word.left + word.width && word.left < left + width,
    );
    word.y = Math.max(word.y, ...over.map(({ y }) => y + line));
    placed.push(word);
  }
}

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
  return markup`${rings.map(ring => markup`<polygon class="radar_line" points="${outline(() => ring)}"/>`)}${spokes}
    <polygon class="radar_area" points="${outline(index => Math.max(Number(areas[index]!.value) || 0, 0) / 100)}"/>`;
}

/** From the top, against the clock. */
function pointAt(centre: Point, distance: number, turn: number): Point {
  const angle = 2 * Math.PI * turn;
  return { x: centre.x - distance * Math.sin(angle), y: centre.y - distance * Math.cos(angle) };
}

function isAtSide(index: number, count: number): boolean {
  return Math.abs(Math.sin((2 * Math.PI * index) / count)) > 0.9;
}
