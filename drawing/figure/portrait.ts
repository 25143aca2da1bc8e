// The figure alone on no ground, to be part of another drawing.
import type { Build, Figure } from './figure';
import type { Work } from './muscles';
import { type PictureShape, pictureOf } from './picture';
import { type Body, skeleton } from './skeleton';
import { openStudio } from './studio';
import { dot, type Point } from './vectors';

const SHAPE = {
  ground: 'transparent',
  files: [{ type: 'image/png' }],
  sharpness: 2,
  outline: 0.5,
  movement: false,
};

export interface Portrayed extends Partial<Work> {
  figure: Figure;
  build: Build;
  shape: Pick<PictureShape, 'width' | 'height' | 'margins'> & Partial<PictureShape>;
  /** Shows a part of the figure alone: so many metres around a place, or around what lies aside of it. */
  closeUp?: { at: (body: Body) => Point; aside: [right: number, up: number]; width: number };
}

/** Draws a figure, as a data URL. A subject has a figure, its build, what works in it, and the picture's shape. */
export async function portrait(subject: Portrayed): Promise<string> {
  const { figure, build, works = [], helps = [], shape, closeUp } = subject;
  const studio = await openStudio(1);
  const { job } = pictureOf(figure, { works, helps }, build, { ...SHAPE, ...shape });
  if (closeUp) {
    const { at, aside, width } = closeUp;
    const { right, up } = job.camera;
    const place = at(skeleton(figure.end, build));
    const half = width / 2;
    const px = width / job.width;
    job.view = { px, x: dot(place, right) + aside[0] - half, y: dot(place, up) + aside[1] - half };
  }
  const [file] = await studio.draw(job);
  await studio.close();
  return `data:image/png;base64,${file!.toString('base64')}`;
}
