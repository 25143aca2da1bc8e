// The exercises of a plan that is still to come: pale, and the same for everybody.
import { readFileSync } from 'node:fs';

/** By their ids, five for each of three days. All stand there whole. */
const FIGURES = [284, 1, 9, 910, 175, 948, 188, 7, 297, 903, 783, 201, 3, 106, 208];
/** How wide and high a figure is drawn. */
const SIZE = 132;

const file = (id: number): string =>
  readFileSync(new URL(`../../public/resources/images/exercises/square/${id}.jpg`, import.meta.url)).toString(
    'base64',
  );

/** What is darker than the ground of those pictures covers more. */
const pale =
  '<filter id="pale" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB"><feColorMatrix values="0 0 0 0 .34  0 0 0 0 .6  0 0 0 0 .79  -.3 -.5 -.2 0 .935"/></filter>';

export const coming_days = {
  svg: async () =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${SIZE * FIGURES.length} ${SIZE}"><rect width="100%" height="100%" fill="#fff"/>${pale}${FIGURES.map(
      (id, place) =>
        `<image filter="url(#pale)" x="${place * SIZE}" width="${SIZE}" height="${SIZE}" href="data:image/jpeg;base64,${file(id)}"/>`,
    ).join('')}</svg>`,
  width: SIZE * FIGURES.length,
  height: SIZE,
  quality: 45,
};
