// Turns a figure (see poses/index.ts) into what page.js draws: shapes, camera, section and arrow.
import { type Arrow, arrowBeside } from './arrow';
import { between, breathing } from './between';
import type { Build, Figure, Pose, Shape } from './figure';
import { type Flesh, flesh } from './flesh';
import { gearShapes, rod } from './gear';
import { colourOf, muscleNumber, type Work } from './muscles';
import { skeleton } from './skeleton';
import { add, cross, dot, length, mix, type Point, scale, subtract, type Vector } from './vectors';

/** How a kind of picture is drawn, in pixels. */
export interface PictureShape {
  width: number;
  height: number;
  /** At the top and at the sides. */
  margins: Point;
  ground: string;
  files: { type: string; quality?: number; shrink?: number }[];
  sharpness: number;
  outline: number;
  movement: boolean;
}

export interface Camera {
  right: Vector;
  up: Vector;
  viewer: Vector;
}

/** The part of the world on the picture: its lower left corner, and the size of a pixel. */
export interface View {
  x: number;
  y: number;
  px: number;
}

/** A shape as it lies on the screen, with its numbers for the shader. */
export interface Seen {
  flesh: boolean;
  lowest: number;
  melt: number;
  from: [x: number, y: number];
  to: [x: number, y: number];
  reach: number;
  /** How near the viewer it is: where it ends, and from its furthest point to its nearest. */
  ends: [number, number];
  depths: number[];
  numbers: number[];
}

/** A shape with all that it is drawn by. */
interface Part extends Required<Pick<Shape, 'normal' | 'flat' | 'belly' | 'melt'>>, Flesh {
  normal: Point;
  flat: number;
  belly: number;
  melt: number;
  colour: string;
  flesh?: boolean;
  muscle?: number;
}

const COLOURS = {
  skin: '#a9cfe8',
  working: '#d52000',
  helping: '#ec8f7c',
  dark: '#004276',
  steel: '#5d8fb8',
  frame: '#a3b9c9',
  wall: '#e3edf7',
  water: '#5fa8d6',
  hair: '#5b93c0',
  shoe: '#2f6ea3',
  sole: '#004276',
  marked: '#ff8b0b',
};
const colour_names = Object.keys(COLOURS);
const colours = Object.values(COLOURS).map(colour =>
  [1, 3, 5].map(i => Number.parseInt(colour.slice(i, i + 2), 16) / 255),
);

const KINDS = ['rod', 'disc', 'block', 'ring'];

const jpeg = (quality: number) => [{ type: 'image/jpeg', quality }];

/** The exercise card's background; buttons lie over its top. Browsers without WebP get a smaller one. */
export const CARD: PictureShape = {
  width: 1056,
  height: 1408,
  margins: [0.09 * 1408, 0.045 * 1056],
  ground: '#ffffff',
  files: [
    { type: 'image/webp', quality: 0.75 },
    { type: 'image/jpeg', quality: 0.6, shrink: 2 },
  ],
  sharpness: 1.25,
  outline: 0.62,
  movement: true,
};
/** The picture of a list row, seen as large as a thumb: the end of the movement alone. */
export const LIST: PictureShape = {
  width: 180,
  height: 180,
  margins: [8, 8],
  ground: '#f1f7fc',
  files: jpeg(0.75),
  sharpness: 2,
  outline: 0.78,
  movement: false,
};
/** An answer of a fitness test, on its card, which tints the white. A figure that isn't tall has a `frame` of its own. */
export const ANSWER: PictureShape = {
  ...LIST,
  width: 480,
  height: 640,
  margins: [32, 24],
  ground: '#ffffff',
  files: jpeg(0.6),
  sharpness: 1.5,
};
/** A frame of an exercise's film, which takes the place of the card's picture. */
export const FILM: PictureShape = {
  ...CARD,
  width: 312,
  height: 416,
  margins: CARD.margins.map(margin => (margin * 312) / 1056),
  files: jpeg(0.92),
  sharpness: 2,
};

/** What page.js draws for a figure doing an exercise, and how far hands and feet miss. */
export function pictureOf(figure: Figure, exercise: Work, build: Build, shape: PictureShape) {
  const camera = cameraAt((!shape.movement && figure.listView) || figure.view);
  const pose = !shape.movement && figure.listed === 'start' ? 'start' : 'end';
  const end = posed(figure, figure[pose] ?? figure.end, exercise, build);
  const start = figure.start && posed(figure, figure.start, exercise, build);
  const shown = shape.movement && start ? [start, end] : [end];
  const layers = shown.map(({ shapes }) => shapes.map(part => onScreen(part, camera)));
  const heights = shape.movement ? [] : [figure.above, figure.below];
  const own_arrow = Array.isArray(figure.arrow) && (shape.movement || figure.listArrow) ? figure.arrow : [];
  // In a list the arrow is as strong, and so its tip reaches further.
  const arrow_room = shape.movement ? 0.05 : 0.15;
  const framed = (side: number, shapes: Shape[] = shown.flatMap(pose => pose.shapes)) =>
    section([...shapes, ...own_arrow.map(p => rod(p, p, arrow_room))], camera, shape, side, heights);
  let view = framed(1);
  // the film shows the same part of the room
  const between_them = shape.movement ? onTheWay(figure, exercise, build) : [];
  if (leaves(between_them, camera, shape, view)) view = framed(1, between_them);
  let arrow: Arrow | undefined;
  if (shown.length > 1 || own_arrow.length) {
    const beside = () =>
      arrowBeside({ figure, build, camera, view, shape, solid: layers.at(-1)!, pale: layers[0]! });
    arrow = beside();
    if (!arrow) {
      view = framed(2.6);
      arrow = beside();
    }
  }
  return {
    missed: {
      hand: Math.max(end.missed.hand, start?.missed.hand ?? 0),
      foot: Math.max(end.missed.foot, start?.missed.foot ?? 0),
    },
    job: jobOf(figure, shape, camera, view, layers, arrow),
  };
}

const poseAt = ({ start, end, path }: Figure, t: number): Pose =>
  path?.(t) ?? (start ? between(start, end, t) : breathing(end, t));

/** All that is seen of a movement from its start to its end. */
function onTheWay(figure: Figure, exercise: Work, build: Build): Part[] {
  if (!figure.start && !figure.path) return [];
  return [0, 0.25, 0.5, 0.75, 1].flatMap(t => posed(figure, poseAt(figure, t), exercise, build).shapes);
}

/** What page.js draws for the frames of an exercise's film: a function of how far the movement is, from 0 to 1. */
export function filmOf(figure: Figure, exercise: Work, build: Build) {
  const { camera, view } = pictureOf(figure, exercise, build, FILM).job;
  return (t: number) => {
    const { shapes } = posed(figure, poseAt(figure, t), exercise, build);
    return jobOf(figure, FILM, camera, view, [shapes.map(part => onScreen(part, camera))]);
  };
}

/** All layers but the last are pale. */
function jobOf(
  figure: Figure,
  shape: PictureShape,
  camera: Camera,
  view: View,
  layers: Seen[][],
  arrow?: Arrow,
) {
  const solid = layers.length - 1;
  return {
    ...shape,
    view,
    camera,
    paints: { colours, wall: colour_names.indexOf('wall'), outline: shape.outline },
    arrow,
    floor: figure.floor !== false,
    layers: layers.map((shapes, i) => ({
      shapes,
      alpha: i === solid ? 1 : 0.35,
      sharpness: i === solid ? shape.sharpness : 1,
    })),
  };
}

const drawn_by = { normal: [0, 0, 1], flat: 1, belly: 0, melt: 0.01 };

/** The body and its gear in one pose. */
export function posed(figure: Figure, pose: Pose, exercise: Work, build: Build) {
  const body = skeleton(pose, build);
  const idle = { works: [], helps: [] };
  const fleshy = flesh(body, build).map(
    (part): Part => ({
      ...drawn_by,
      ...part,
      flesh: true,
      colour:
        figure.marks_hands && part.is_hand
          ? 'marked'
          : colourOf(part.name, figure.worked && part.side === -figure.worked ? idle : exercise),
      muscle: muscleNumber(part.name),
    }),
  );
  const gear = gearShapes(figure.gear ?? [], body).map(
    (part): Part => ({
      ...drawn_by,
      colour: part.name,
      ...part,
    }),
  );
  return { shapes: [...fleshy, ...gear], missed: body.missed };
}

function cameraAt([yaw = 0, pitch = 0]: Point): Camera {
  const [a, b] = [(yaw * Math.PI) / 180, (pitch * Math.PI) / 180];
  const viewer: Vector = [Math.sin(a) * Math.cos(b), Math.sin(b), Math.cos(a) * Math.cos(b)];
  const right: Vector = [Math.cos(a), 0, -Math.sin(a)];
  return { right, viewer, up: cross(viewer, right) };
}

/** Where a shape lies on the screen, for choosing what to draw, and its numbers for the shader. */
function onScreen(part: Part, camera: Camera): Seen {
  const { from, to, reach } = spine(part);
  const flat = (p: Point): [number, number] => [dot(p, camera.right), dot(p, camera.up)];
  const ends: Seen['ends'] = [dot(from, camera.viewer), dot(to, camera.viewer)];
  const { a, b, radii, normal, flat: flatness, belly, melt, colour, muscle } = part;
  return {
    flesh: Boolean(part.flesh),
    lowest: Math.min(from[1]!, to[1]!) - reach,
    melt,
    from: flat(from),
    to: flat(to),
    reach,
    ends,
    depths: [Math.min(...ends) - reach, Math.max(...ends) + reach],
    numbers: [
      ...[...a, radii[0]!, ...b, radii[1]!, ...normal, flatness],
      ...[
        belly,
        melt,
        colour_names.indexOf(colour),
        part.flesh ? (muscle ?? -1) : Math.max(0, KINDS.indexOf(part.kind ?? '')),
      ],
    ],
  };
}

/** The line along a shape and how far the shape reaches from it. */
function spine({ kind, a, b, radii, normal, belly }: Part): { from: Point; to: Point; reach: number } {
  if (kind === 'ring') return { from: a, to: a, reach: radii[0]! + radii[1]! };
  if (kind === 'block') {
    const [long, ...others] = blockAxes(normal)
      .map((axis, i) => ({ axis, half: b[i]! }))
      .sort((first, second) => second.half - first.half);
    const way = scale(long!.axis, long!.half);
    return { from: subtract(a, way), to: add(a, way), reach: Math.hypot(...others.map(({ half }) => half)) };
  }
  return { from: a, to: b, reach: kind === 'disc' ? radii[0]! : Math.max(...radii) + belly };
}

/** The width, height and depth of a block, as the shader turns it. */
function blockAxes(depth: Point): [Point, Point, Point] {
  const across = cross([0, 1, 0], depth);
  const width = length(across) > 1e-3 ? scale(across, 1 / length(across)) : [0, 0, -1];
  return [width, cross(depth, width), depth];
}

/** Above and below which heights a shape must lie to count. */
type Heights = (number | undefined)[];

/** The part of the world to show: all but what is `loose`, or not between the heights `above` and `below`. */
function section(
  shapes: Shape[],
  camera: Camera,
  { width, height, margins: [top = 0, sides = 0] }: PictureShape,
  room: number,
  heights: Heights,
): View {
  const [[left, right], [bottom, upper]] = extent(shapes, camera, heights);
  const side = sides * room;
  const px = Math.max((right - left) / (width - 2 * side), (upper - bottom) / (height - top - sides));
  return {
    px,
    x: (left + right) / 2 - (px * width) / 2,
    y: (bottom + upper) / 2 - px * (sides + (height - top - sides) / 2),
  };
}

/** Whether some of the shapes lie outside of a part of the world. */
function leaves(
  shapes: Shape[],
  camera: Camera,
  { width, height }: PictureShape,
  { x, y, px }: View,
): boolean {
  const [[left, right], [bottom, upper]] = extent(shapes, camera, []);
  return left < x || right > x + px * width || bottom < y || upper > y + px * height;
}

type Range = [from: number, to: number];

/** From where to where shapes reach, to the right and up. */
function extent(shapes: Shape[], camera: Camera, [above = -1, below = 9]: Heights): [Range, Range] {
  const points = shapes
    .filter(({ loose }) => !loose)
    .flatMap(corners)
    .filter(({ p }) => p[1]! > above && p[1]! < below)
    .flatMap(({ p, radius }) => {
      const [x, y] = [dot(p, camera.right), dot(p, camera.up)];
      return [
        { x: x - radius, y: y - radius },
        { x: x + radius, y: y + radius },
      ];
    });
  const range = (values: number[]): Range => [Math.min(...values), Math.max(...values)];
  return [range(points.map(({ x }) => x)), range(points.map(({ y }) => y))];
}

function corners({ kind, a, b, radii, normal = [] }: Shape): { p: Point; radius: number }[] {
  if (kind === 'block') {
    const [width, height, depth] = blockAxes(normal);
    const [x, y, z] = [scale(width, b[0]!), scale(height, b[1]!), scale(depth, b[2]!)];
    return [1, -1].flatMap(i =>
      [1, -1].flatMap(j =>
        [1, -1].map(k => ({ p: add(a, add(scale(x, i), add(scale(y, j), scale(z, k)))), radius: 0 })),
      ),
    );
  }
  if (kind === 'ring') return [{ p: a, radius: radii[0]! }];
  if (kind === 'disc') return [{ p: mix(a, b, 0.5), radius: radii[0]! * 0.95 }];
  return [
    { p: a, radius: radii[0]! },
    { p: b, radius: radii[1]! },
  ];
}
