// The pictures of the guide after the sign-up: discs as on the first pane.
import { tablerPath } from './drawings';
import { type Colours, FOOD, ring, TRAINING } from './intro';

const PALE = '#d8e6f1';

const picture = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" fill="none" stroke-linecap="round" stroke-linejoin="round">${content}</svg>`;

/** The middle of a disc, and its radius. */
type Disc = [x: number, y: number, radius: number];

/** A drawing in a disc: strong ones stand in the middle, white on their colour. */
function disc(name: string, { line, ground }: Colours, [x, y, radius]: Disc, strong = false): string {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${strong ? line : ground}"/>
<path transform="translate(${x} ${y}) scale(${radius / 20}) translate(-12 -12)" d="${tablerPath(name)}" stroke="${strong ? 'white' : line}" stroke-width="1.5"/>`;
}

/** The strong disc in the middle of others. */
const core = (name: string, colours: Colours) => disc(name, colours, [155, 115, 62], true);

/** What something is made of, around it. */
export function around(middle: string, parts: [name: string, colours: Colours][]): string {
  const [x, y] = [155, 115];
  const places: Disc[] = [
    [40, 48, 30],
    [270, 48, 30],
    [44, 184, 25],
    [266, 184, 25],
  ];
  const lines = places.map(([to_x, to_y]) => `<path d="M${x} ${y}L${to_x} ${to_y}"/>`).join('');
  return picture(
    310,
    230,
    `<g stroke="${PALE}" stroke-width="3" stroke-dasharray="0.100 9">${lines}</g>${parts
      .map(([name, part_colours], place: number) => disc(name, part_colours, places[place]!))
      .join('')}${middle}`,
  );
}

/** Columns, with a sign over one of them. */
function columns(heights: number[], marked: number, sign: string, colours: Colours): string {
  const bars = heights.map((height: number, place: number) => {
    const fill = place === marked ? colours.line : '#a9c8de';
    return `<rect x="${35 + place * 50}" y="${200 - height}" width="34" height="${height}" rx="8" fill="${fill}"/>`;
  });
  const place: Disc = [52 + marked * 50, 200 - heights[marked]! - 34, 26];
  return picture(
    310,
    230,
    `${bars.join('')}<path d="M20 212h270" stroke="${PALE}" stroke-width="4"/>${disc(sign, colours, place)}`,
  );
}

/** By the name of the file, with its width and height. */
export const guide: Record<string, [svg: string, width: number, height: number]> = {
  visualizations_radial: [ring(disc('barbell', TRAINING, [155, 155, 66], true)), 310, 310],
  visualizations_radial_nutrition: [ring(disc('apple', FOOD, [155, 155, 66], true)), 310, 310],
  reminders: [
    around(core('bell', TRAINING), [
      ['barbell', TRAINING],
      ['apple', FOOD],
      ['calendar-week', TRAINING],
      ['clock', FOOD],
    ]),
    310,
    230,
  ],
  adaptive_visualizations: [columns([52, 74, 66, 104, 138], 4, 'trending-up', TRAINING), 310, 230],
  nutrition_tailored: [
    around(core('salad', FOOD), [
      ['target-arrow', TRAINING],
      ['heart', FOOD],
      ['milk-off', TRAINING],
      ['fish', FOOD],
    ]),
    310,
    230,
  ],
  nutrition_deficiencies: [columns([118, 130, 44, 122, 136], 2, 'search', FOOD), 310, 230],
  dumbbell: [
    around(core('barbell', TRAINING), [
      ['check', FOOD],
      ['adjustments-horizontal', TRAINING],
      ['calendar-week', TRAINING],
      ['trending-up', FOOD],
    ]),
    310,
    230,
  ],
};
