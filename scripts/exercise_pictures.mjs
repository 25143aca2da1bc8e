// Draws the pictures of the exercises: `node scripts/exercise_pictures.mjs [name, movement or id]…`, all if none is named.
//
// --sheet=/tmp/look writes /tmp/look_cards.png and /tmp/look_list.png to look at instead of the app's files.
// --browsers=4 is how many draw side by side. How the figures are posed: scripts/pictures/figure/poses/index.mjs.
import { readFileSync, writeFileSync } from 'node:fs';
import { CARD, LIST, pictureOf } from './pictures/figure/picture.mjs';
import { figures } from './pictures/figure/poses/index.mjs';
import { sheetOf } from './pictures/figure/sheet.mjs';
import { openStudio } from './pictures/figure/studio.mjs';
import { sharers } from './pictures/figure/shared_pictures.mjs';
import { writeImage } from './pictures/raster.mjs';

/** The ids that the app expects a list picture of, as runs. */
const LISTED =
  '1-18 20-26 28-32 36-38 43 48-66 68-75 77-85 87-93 95-100 102-117 120-124 127 136-137 139-141 143-151 153 156-159 161-169 171 173 175-191 194-213 215-216 222 225-227 230-238 240-244 246-256 258-259 261-269 271-277 282-286 288 291-293 297 598 760-766 768 770 772 774-777 779-783 785 788-801 803-804 806-816 819-827 830-841 843-851 853-862 864-868 870-898 900-904 909-940 944-945 947-948 957-958 960 962 967-978 980-982 984 992 996 1003 1005-1008 1010 1016 1018 1021-1022 1025-1029 1046 1054-1055 1082-1099 1101-1154';

/** Those of them that have no card. */
const LIST_ONLY = '598 808-809 819-827 845-847 849 851 853-854 873';

function idsOf(runs) {
  return runs.split(' ').flatMap(run => {
    const [first, last = first] = run.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, i) => first + i);
  });
}

const options = Object.fromEntries(
  process.argv.filter(word => word.startsWith('--')).map(word => word.slice(2).split('=')),
);
const wanted = process.argv.slice(2).filter(word => !word.startsWith('--'));
const exercises = JSON.parse(
  readFileSync(new URL('../simulator/data/exercises.json', import.meta.url), 'utf8'),
);

/** The man shows what works the chest; the woman makes up for it, so that each shows about half. */
function buildOf({ ex_id, works }, figure) {
  const chest = works.some(muscle => muscle.startsWith('pectoralis'));
  return figure.build ?? (chest || ex_id % 5 < 2 ? 'man' : 'woman');
}

const figureOf = ({ ex_name, movement }) => figures[ex_name] ?? figures[movement];

/** What to draw: exercises of the list, and figures that no exercise of the list is named after. */
function chosen() {
  if (!wanted.length) return exercises;
  return wanted.flatMap(word => {
    const found = exercises.filter(({ ex_id, ex_name, movement }) =>
      [String(ex_id), ex_name, movement].includes(word),
    );
    if (found.length) return found;
    if (figures[word]) return { ex_id: 0, ex_name: word, works: [], helps: [] };
    throw Error(`No exercise or figure is called ${word}`);
  });
}

function jobOf(exercise, shape) {
  const figure = figureOf(exercise);
  const { job, missed } = pictureOf(figure, exercise, buildOf(exercise, figure), shape);
  for (const [limb, distance] of Object.entries(missed))
    if (shape.movement && distance > 0.01)
      console.log(`${exercise.ex_name}: a ${limb} misses its place by ${Math.round(distance * 100)} cm`);
  return job;
}

const posed = chosen().filter(exercise => {
  const found = figureOf(exercise);
  if (!found) console.log(`${exercise.ex_id} ${exercise.ex_name} has no pose`);
  return found;
});

async function drawSheets(studio) {
  const small_card = { ...CARD, width: 264, height: 352, margins: CARD.margins.map(margin => margin / 2) };
  for (const [name, shape] of [
    ['cards', small_card],
    ['list', LIST],
  ]) {
    const drawn = new Map();
    await studio.drawAll(
      posed,
      exercise => jobOf(exercise, shape),
      (exercise, file) => drawn.set(exercise, file),
    );
    const labelled = posed.map(exercise => ({ label: exercise.ex_name, file: drawn.get(exercise) }));
    writeFileSync(`${options.sheet}_${name}.png`, await sheetOf(studio.page, labelled, shape));
  }
}

/** Writes the app's files: of exercises that it expects a picture of, and of the ids that share it. */
async function drawFiles(studio) {
  const listed = idsOf(LISTED);
  const without_card = idsOf(LIST_ONLY);
  const shown = posed.filter(({ ex_id }) => listed.includes(ex_id));
  for (const [shape, folder, skipped] of [
    [LIST, 'exercises/square', []],
    [CARD, 'exercises', without_card],
  ])
    await studio.drawAll(
      shown,
      exercise => jobOf(exercise, shape),
      ({ ex_id }, file) => {
        for (const id of [ex_id, ...sharers(ex_id)])
          if (!skipped.includes(id)) writeImage(`${folder}/${id}.jpg`, file);
      },
    );
}

const studio = await openStudio(Number(options.browsers ?? 4));
const started = Date.now();
await (options.sheet ? drawSheets(studio) : drawFiles(studio));
console.log(`${posed.length} exercises in ${Math.round((Date.now() - started) / 1000)} s`);
await studio.close();
