// The pictures that speak of the first fitness tests. The figure that also shows the exercises tells what is asked for.
import { type Portrayed, portrait } from '../figure/portrait';
import { fitness_tests } from '../figure/poses/fitness_tests';
import { buildOf, called, figureOf } from '../figure/subjects';
import { around } from './guide';
import { type Colours, FOOD, TRAINING } from './intro';

const [WIDTH, HEIGHT] = [310, 230];
const shape = { width: WIDTH * 3, height: HEIGHT * 3, margins: [42, 42] };

/** An exercise, with its arrow and the way there if the shape shows the movement. */
function exercise(id: number, shape: Portrayed['shape']): Portrayed {
  const subject = called([String(id)])[0]!;
  const { works, helps } = subject;
  return {
    figure: { ...figureOf(subject), listArrow: false },
    build: buildOf(subject),
    works,
    helps,
    shape,
  };
}

const moving = { ...shape, movement: true };
const tests: Record<number, Portrayed> = {
  148: exercise(148, moving),
  887: exercise(887, moving),
  847: { figure: fitness_tests[847]![1]!, build: 'man', shape },
  854: { figure: { ...fitness_tests[854]![1]!, above: 0.8 }, build: 'woman', shape },
};

const card = (href: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}"><clipPath id="card"><rect width="${WIDTH}" height="${HEIGHT}" rx="20"/></clipPath><g clip-path="url(#card)"><rect width="${WIDTH}" height="${HEIGHT}" fill="#f1f7fc"/><image href="${href}" width="${WIDTH}" height="${HEIGHT}"/></g></svg>`;

/** A figure at a test, and around it what the tests are about. */
const SCENES: Record<string, { who: Portrayed; parts: [name: string, colours: Colours][] }> = {
  fit_tests_visualizations: {
    who: exercise(887, { width: 480, height: 480, margins: [8, 8] }),
    parts: [
      ['stopwatch', TRAINING],
      ['yoga', TRAINING],
      ['scale-outline', FOOD],
      ['heartbeat', FOOD],
    ],
  },
  fit_tests_visualizations_prompt: {
    who: exercise(900, { width: 480, height: 480, margins: [8, 8] }),
    parts: [
      ['stopwatch', FOOD],
      ['target-arrow', TRAINING],
      ['home', TRAINING],
      ['check', FOOD],
    ],
  },
};

const scene = (href: string, parts: [name: string, colours: Colours][]) =>
  around(
    `<circle cx="155" cy="115" r="90" fill="${TRAINING.ground}"/><image href="${href}" x="75" y="35" width="160" height="160"/>`,
    parts,
  );

/** By the name of the file, what draws the picture, with its width and height. */
export const testFigures: Record<string, [svg: () => Promise<string>, width: number, height: number]> = {};
for (const [name, { who, parts }] of Object.entries(SCENES)) {
  testFigures[name] = [async () => scene(await portrait(who), parts), WIDTH, HEIGHT];
}
for (const [id, who] of Object.entries(tests)) {
  testFigures[`fit_test_visual_${id}`] = [async () => card(await portrait(who)), WIDTH, HEIGHT];
}
