// @ts-nocheck
// The figure alone on no ground, to be part of another drawing.
import { pictureOf } from './picture';
import { openStudio } from './studio';

const SHAPE = {
  ground: 'transparent',
  files: [{ type: 'image/png' }],
  sharpness: 2,
  outline: 0.5,
  movement: false,
};

/** Draws a figure, as a data URL. A subject has a figure, its build, what works in it, and the picture's shape. */
export async function portrait({ figure, build, works = [], helps = [], shape }) {
  const studio = await openStudio(1);
  const { job } = pictureOf(figure, { works, helps }, build, { ...SHAPE, ...shape });
  const [file] = await studio.draw(job);
  await studio.close();
  return `data:image/png;base64,${file.toString('base64')}`;
}
