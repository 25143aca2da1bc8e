// Finds a place for the arrow: the way of what moves most, moved aside until it is clear of the figure.
import { between } from './between';
import type { Build, Figure } from './figure';
import type { Camera, PictureShape, Seen, View } from './picture';
import { type Body, skeleton } from './skeleton';
import { add, dot, mix, type Point, scale, subtract, turn, unit, type Vector } from './vectors';

/** On the picture, in pixels. */
type Pixel = [x: number, y: number];

export interface Arrow {
  points: Pixel[];
  width: number;
  /** Of one that goes round a limb: where it passes before it, each from one point to another. */
  before?: [first: number, last: number][];
}

/** What an arrow keeps clear of, or goes round: a line, how deep its ends lie, and how far it reaches. */
interface Blob {
  from: Pixel;
  to: Pixel;
  ends: [number, number];
  reach: number;
}

interface Beside {
  figure: Figure;
  build: Build;
  camera: Camera;
  view: View;
  shape: PictureShape;
  solid: Seen[];
  pale: Seen[];
}

const STEPS = 12;

/** What an arrow can follow; a figure's `arrow` names one, else it is what moves most. */
const MOVING: Record<string, (body: Body) => Vector> = {
  foot: body => body.legs[1].ball.o,
  'left foot': body => body.legs[0].ball.o,
  hand: body => body.arms[0].grip,
  'right hand': body => body.arms[1].grip,
  head: body => body.head.o,
  hips: ({ pelvis }) => add(pelvis.o, scale(pelvis.z, 0.12)),
};

/** The points of an arrow that stays where it is: round `axis` about `centre`, from the point `from`, by `angle` degrees. */
export const roundAbout = (centre: Point, axis: Point, from: Point, angle: number): Vector[] =>
  Array.from({ length: STEPS * 4 + 1 }, (_, i) =>
    add(centre, turn(subtract(from, centre), unit(axis), (angle * i) / STEPS / 4)),
  );
/** The same, but straight, for movements too small to see. */
export const straight = (from: Point, to: Point): Vector[] =>
  Array.from({ length: STEPS + 1 }, (_, i) => mix(from, to, i / STEPS));

/** The arrow's points on the picture, or nothing if there is no room. */
export function arrowBeside(beside: Beside): Arrow | undefined {
  const { figure, build, camera, view, shape, solid, pale } = beside;
  const { width: wide, height: high } = shape;
  const width = wide / (shape.movement ? 70 : 36);
  const toPixel = ([x, y]: Pixel): Pixel => [(x - view.x) / view.px, high - (y - view.y) / view.px];
  const seen = (p: Point) => toPixel([dot(p, camera.right), dot(p, camera.up)]);
  const blobs = (shapes: Seen[]): Blob[] =>
    shapes.map(({ from, to, ends, reach }) => ({
      from: toPixel(from),
      to: toPixel(to),
      ends,
      reach: reach / view.px,
    }));
  const body = blobs(solid);
  if (Array.isArray(figure.arrow)) {
    const points = figure.arrow.map(seen);
    if (!figure.around) return { points, width };
    const is_covered = figure.arrow.map((p, i) => isCovered(points[i]!, dot(p, camera.viewer), body));
    return { points, width, before: runsOf(is_covered, false) };
  }
  const bodies = Array.from({ length: STEPS + 1 }, (_, i) =>
    skeleton(between(figure.start ?? figure.end, figure.end, i / STEPS), build),
  );
  const ways = Object.entries(MOVING)
    .filter(([name]) => (figure.arrow ?? name) === name)
    .map(([, find]) => bodies.map(find).map(seen));
  const ghost = blobs(pale);

  const inside = (points: Pixel[]) => Math.min(...points.map(([x, y]) => Math.min(x, wide - x, y, high - y)));
  const longest = Math.max(...ways.map(span));
  let best: { cost: number; points: Pixel[] } | undefined;
  for (const way of ways.filter(points => span(points) > longest * 0.93)) {
    const along = fromStart(way);
    const aside: Pixel = [-along[1] / span(way), along[0] / span(way)];
    for (const on of [0, 0.4, 0.8, 1.2])
      for (let off = 0; off < wide * 0.6; off += wide / 132)
        for (const side of [1, -1]) {
          const far = off + on * span(way) * 1.2;
          if (best && far >= best.cost) continue;
          const points = way
            .map(
              ([x, y]): Pixel => [
                x + aside[0] * off * side + along[0] * on,
                y + aside[1] * off * side + along[1] * on,
              ],
            )
            .slice(1, -1);
          if (inside(points) < width * 2.4 || gap(points, body) < width * 2) continue;
          const cost = far + (gap(points, ghost) < width ? wide * 0.4 : 0);
          if (!best || cost < best.cost) best = { cost, points };
        }
  }
  return best && { points: best.points, width };
}

function fromStart(way: Pixel[]): Pixel {
  const [[x, y], [end_x, end_y]] = [way[0]!, way.at(-1)!];
  return [end_x - x, end_y - y];
}

const span = (way: Pixel[]) => Math.hypot(...fromStart(way));

function gap(points: Pixel[], blobs: Blob[]): number {
  let least = Number.POSITIVE_INFINITY;
  for (const point of points) for (const blob of blobs) least = Math.min(least, nearest(point, blob).gap);
  return least;
}

/** How far a point is from a blob, and how deep the blob lies where it is nearest. */
function nearest([x, y]: Pixel, { from, to, ends, reach }: Blob): { gap: number; depth: number } {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
  const size = dx * dx + dy * dy;
  const t = size && Math.min(1, Math.max(0, ((x - from[0]) * dx + (y - from[1]) * dy) / size));
  return {
    gap: Math.hypot(x - from[0] - dx * t, y - from[1] - dy * t) - reach,
    depth: ends[0] + (ends[1] - ends[0]) * t,
  };
}

/** Whether some of the blobs lies between a point and the viewer. */
const isCovered = (point: Pixel, its_depth: number, blobs: Blob[]): boolean =>
  blobs.some(blob => {
    const { gap, depth } = nearest(point, blob);
    return gap < 0 && depth > its_depth;
  });

/** The first and last places of each row of equal values. */
function runsOf(values: boolean[], wanted: boolean): [number, number][] {
  const runs: [number, number][] = [];
  for (const [i, value] of values.entries()) {
    if (value !== wanted) continue;
    if (i && values[i - 1] === wanted) runs.at(-1)![1] = i;
    else runs.push([i, i]);
  }
  return runs;
}
