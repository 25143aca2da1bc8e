// Draws the pictures of the exercises: `node scripts/run.mjs exercise_pictures [name, movement or id]…`, all if none is named.
//
// The answers of the fitness tests are called fitness_test.
//
// --sheet=.cache/look writes .cache/look_cards.png and .cache/look_list.png to look at instead of the app's files.
// --browsers=4 is how many draw side by side. How the figures are posed: drawing/figure/poses/index.ts.
import { writeFileSync } from 'node:fs';
import { idsIn } from '../src/common/exercises/id_runs';
import { largePicture } from '../src/common/exercises/large_pictures';
import { exercises_with_picture } from '../src/common/exercises/pictured_exercises';
import { ANSWER, CARD, LIST, type PictureShape, pictureOf } from './figure/picture';
import { sheetOf } from './figure/sheet';
import { openStudio, type Studio } from './figure/studio';
import { buildOf, called, exercises, figureOf, PLACEHOLDER, type Subject } from './figure/subjects';
import { writePicture } from './pictures/raster';

const options = Object.fromEntries(
  process.argv.filter(word => word.startsWith('--')).map(word => word.slice(2).split('=')),
);
const chosen = called(process.argv.slice(2).filter(word => !word.startsWith('--')));

function jobOf(exercise: Subject, shape: PictureShape) {
  const { job, missed } = pictureOf(figureOf(exercise), exercise, buildOf(exercise), shape);
  for (const [limb, distance] of Object.entries(missed))
    if (shape !== LIST && distance > 0.01)
      console.log(`${exercise.ex_name}: a ${limb} misses its place by ${Math.round(distance * 100)} cm`);
  return job;
}

async function drawSheets(studio: Studio): Promise<void> {
  const small_card = {
    ...CARD,
    width: 264,
    height: 352,
    margins: CARD.margins.map(margin => margin / 4),
    files: LIST.files,
  };
  for (const [name, shape] of Object.entries({ cards: small_card, list: LIST })) {
    const drawn = new Map<Subject, Buffer>();
    await studio.drawAll(
      chosen,
      exercise => jobOf(exercise, shape),
      (exercise, file) => drawn.set(exercise, file!),
    );
    const labelled = chosen.map(exercise => ({ label: exercise.ex_name, file: drawn.get(exercise)! }));
    writeFileSync(`${options.sheet}_${name}.png`, await sheetOf(studio.page, labelled, shape));
  }
}

const listed = [...[...exercises_with_picture].map(Number), PLACEHOLDER];
/** The ids whose pictures are seen in lists alone. */
const list_only = idsIn('598 808-809 819-827 845-847 849 851 853-854 873');
const named = exercises.map(({ ex_id }) => ex_id);
const tests = called(['fitness_test']).map(({ ex_id }) => ex_id);

/** The app's files that a picture goes to, by its shape. */
function filesOf({ ex_id, answer }: Subject): Record<'answers' | 'rows' | 'cards', string[]> {
  // a test that isn't an exercise too stands in the list of tests with its good answer
  const own_row = answer === 2 && !named.includes(ex_id) ? [`square/${ex_id}.jpg`] : [];
  // what records don't name lies in a folder of its own
  if (named.includes(ex_id) && !exercises_with_picture.has(String(ex_id)))
    return { answers: [], rows: [`further/${ex_id}.jpg`], cards: [`large/${ex_id}.webp`] };
  if (answer) return { answers: [`fitness_tests/${ex_id}_${answer}.jpg`], rows: own_row, cards: [] };
  const large = largePicture(String(ex_id));
  const shown = listed.filter(id => largePicture(String(id)) === large);
  return {
    answers: [],
    rows: shown.filter(id => id === ex_id || !tests.includes(id)).map(id => `square/${id}.jpg`),
    cards: [
      ...(shown.length ? [large.replace(/.*exercises\//, '')] : []),
      ...shown.filter(id => !list_only.includes(Number(id))).map(id => `${id}.jpg`),
    ],
  };
}

async function drawFiles(studio: Studio): Promise<void> {
  const pictures = chosen.flatMap(exercise => {
    const { answers, rows, cards } = filesOf(exercise);
    return [
      { exercise, shape: { ...ANSWER, ...exercise.figure?.frame }, files: answers },
      { exercise, shape: LIST, files: rows },
      { exercise, shape: CARD, files: cards },
    ];
  });
  await studio.drawAll(
    pictures.filter(({ files }) => files.length),
    ({ exercise, shape }) => jobOf(exercise, shape),
    async ({ files }, ...drawn) => {
      for (const file of files)
        await writePicture(`exercises/${file}`, drawn.at(file.endsWith('.webp') ? 0 : -1)!);
    },
  );
}

const studio = await openStudio(Number(options.browsers ?? 4));
const started = Date.now();
await (options.sheet ? drawSheets(studio) : drawFiles(studio));
console.log(`${chosen.length} exercises in ${Math.round((Date.now() - started) / 1000)} s`);
await studio.close();
