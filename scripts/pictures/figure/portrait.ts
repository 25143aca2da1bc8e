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

/** Draws figures, each as a data URL. A subject has a figure, its build, what works in it, and the picture's shape. */
export async function portraits(subjects) {
  const studio = await openStudio(Math.min(subjects.length, 4));
  const drawn = new Map();
  await studio.drawAll(
    subjects,
    ({ figure, build, works = [], helps = [], shape }) =>
      pictureOf(figure, { works, helps }, build, { ...SHAPE, ...shape }).job,
    (subject, file) => drawn.set(subject, `data:image/png;base64,${file.toString('base64')}`),
  );
  await studio.close();
  return subjects.map(subject => drawn.get(subject));
}
