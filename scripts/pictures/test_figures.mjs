// What the first fitness tests ask for, shown by the figure that also shows the exercises, on the same ground.
import { portraits } from './figure/portrait.mjs';
import { fitness_tests } from './figure/poses/fitness_tests.mjs';
import { buildOf, called, figureOf } from './figure/subjects.mjs';

const [WIDTH, HEIGHT] = [310, 230];
const shape = { width: WIDTH * 2, height: HEIGHT * 2, margins: [28, 28] };

/** An exercise with its way there and back. */
function exercise(id) {
  const [subject] = called([String(id)]);
  const { works, helps } = subject;
  return {
    figure: figureOf(subject),
    build: buildOf(subject),
    works,
    helps,
    shape: { ...shape, movement: true },
  };
}

const subjects = {
  148: exercise(148),
  887: exercise(887),
  847: { figure: fitness_tests[847][1], build: 'man', shape },
  854: { figure: fitness_tests[854][1], build: 'woman', shape },
};

/** By the name of the file, the picture as an SVG text with its width and height. */
export async function testFigures() {
  const drawn = await portraits(Object.values(subjects));
  return Object.keys(subjects).map((id, place) => [
    `fit_test_visual_${id}`,
    [
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}"><clipPath id="card"><rect width="${WIDTH}" height="${HEIGHT}" rx="20"/></clipPath><g clip-path="url(#card)"><rect width="${WIDTH}" height="${HEIGHT}" fill="#f1f7fc"/><image href="${drawn[place]}" width="${WIDTH}" height="${HEIGHT}"/></g></svg>`,
      WIDTH,
      HEIGHT,
    ],
  ]);
}
