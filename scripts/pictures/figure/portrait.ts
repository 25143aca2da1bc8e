// The figure alone on no ground, to be part of another drawing.
import type { Build, Figure } from './figure';
import type { Work } from './muscles';
import { type PictureShape, pictureOf } from './picture';
import { openStudio } from './studio';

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
}

/** Draws a figure, as a data URL. A subject has a figure, its build, what works in it, and the picture's shape. */
export async function portrait(subject: Portrayed): Promise<string> {
  const { figure, build, works = [], helps = [], shape } = subject;
  const studio = await openStudio(1);
  const { job } = pictureOf(figure, { works, helps }, build, { ...SHAPE, ...shape });
  const [file] = await studio.draw(job);
  await studio.close();
  return `data:image/png;base64,${file!.toString('base64')}`;
}
