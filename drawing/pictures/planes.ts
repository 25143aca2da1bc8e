// The three planes in which a body moves, seen a little from above and from its left side.
import { body } from './figures';

const MIDDLE = 130;
const WAIST = 235;
const SIDE = 125;
const DEPTH = 125;

/** A place beside, above and behind the middle of the body. */
type Corner = [x: number, y: number, z: number];
const at = (...[x, y, z]: Corner) => `${MIDDLE + x + z * 0.62} ${y - z * 0.42}`;
const face = (...corners: Corner[]) => `M${corners.map(corner => at(...corner)).join('L')}z`;

const flat = (x: number, z: number) => face([0, WAIST, 0], [x, WAIST, 0], [x, WAIST, z], [0, WAIST, z]);
const upright = (z: number) => face([0, -5, 0], [0, 500, 0], [0, 500, z], [0, -5, z]);

/** What lies in front covers what lies behind it, so each plane is cut where another one or the body crosses it. */
const PIECES = {
  transverse_4: flat(-SIDE, DEPTH),
  saggital_2: upright(DEPTH),
  transverse_3: flat(SIDE, DEPTH),
  frontal: face([-SIDE, -5, 0], [SIDE, -5, 0], [SIDE, 500, 0], [-SIDE, 500, 0]),
  body: '',
  transverse_2: flat(-SIDE, -DEPTH),
  saggital_1: upright(-DEPTH),
  transverse_1: flat(SIDE, -DEPTH),
};

const VIEW = '-80 -70 420 640';
const svg = (view: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${view}">${content}</svg>`;
const figure = `<svg x="0" y="0" width="262" height="495" viewBox="0 0 262 495">${body('male', '#cfe2f0', '#5b93c0', '#a9cfe8')}</svg>`;

type Piece = keyof typeof PIECES;
type Plane = keyof typeof COLOURS;
const COLOURS = { saggital: '#2978ae', frontal: '#ff8b0b', transverse: '#d52000' };
const planeOf = (piece: string) => piece.split('_')[0] as Plane;

/** The pictures that lie upon each other in the insights, by their name. */
export function planeLayers(): [name: string, svg: string][] {
  const fill = (piece: Piece) =>
    `<path d="${PIECES[piece]}" fill="${COLOURS[planeOf(piece)]}" fill-opacity=".5"/>`;
  const pieces = (Object.keys(PIECES) as Piece[]).map((piece): [string, string] => [
    piece,
    piece === 'body' ? figure : fill(piece),
  ]);
  const border = (...names: Piece[]) =>
    names
      .map(
        name =>
          `<path d="${PIECES[name]}" fill="none" stroke="${COLOURS[planeOf(name)]}" stroke-width="1.5"/>`,
      )
      .join('');
  const layers = {
    ...Object.fromEntries(pieces),
    borders_back: border('transverse_4', 'saggital_2', 'transverse_3', 'frontal'),
    borders_front: border('transverse_2', 'saggital_1', 'transverse_1'),
  };
  return Object.entries(layers).map(([name, content]) => [name, svg(VIEW, content)]);
}

/** One plane through a body, small. */
export function planePicture(plane: Plane, colour: string): string {
  const layer = ([name, path]: [string, string]) =>
    name === 'body'
      ? figure
      : planeOf(name) === plane
        ? `<path d="${path}" fill="${colour}" fill-opacity=".75"/>`
        : '';
  return svg('-190 -70 640 640', Object.entries(PIECES).map(layer).join(''));
}
