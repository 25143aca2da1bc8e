// Writes the pictures of the exercises: `node scripts/exercise_pictures.mjs`.
//
// Each shows the muscles that work, near enough to be seen in a list row, and a sign for the equipment or the kind.
// The exercises come from the simulated server's table. The other ids that the app expects pictures for share a plain
// figure until they get a row there and this runs again.
import { runnerImport } from 'vite';
import { back, figure, front } from './pictures/body.mjs';
import { kettlebell, tablerPath } from './pictures/drawings.mjs';
import { openRaster, writeImage } from './pictures/raster.mjs';

/** Where a muscle is on the figure: the side that shows it, and its upper and lower edge. */
const MUSCLES = {
  adductors: [front, 172, 235],
  biceps: [front, 88, 134],
  calves: [back, 262, 345],
  chest: [front, 64, 98],
  core: [front, 96, 176],
  deltoids: [front, 62, 98],
  forearms: [front, 120, 185],
  glutes: [back, 160, 210],
  hamstrings: [back, 200, 265],
  latissimus_dorsi: [back, 66, 147],
  low_back: [back, 113, 170],
  quadriceps: [front, 158, 255],
  rotator_cuff: [back, 64, 110],
  shins: [front, 262, 345],
  trapezius: [back, 44, 125],
  triceps: [back, 88, 134],
};

/** The sign of each equipment id; benches and racks come with something that says more. */
const EQUIPMENT = {
  1: 'M1.5 12h21M5 6.500v11M8 9v6M19 6.500v11M16 9v6',
  2: tablerPath('barbell'),
  4: tablerPath('bike'),
  5: 'M5 22v-19.5h10v8M2.5 22h5M15 10.5l-4.5 7.5h9z',
  6: 'M5 22v-20h14v20M12 2v9M9 11h6M9 14.5h6M9 18h6',
  8: 'M4 3v6M20 3v6M4 6c0 20 16 20 16 0',
  9: tablerPath('exercise-ball'),
  10: 'M6.5 5a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0-3 0M7.5 9.5l1.5 6.5h1l4.5-4l3 5M8 11l8-1M2 20.5h20M20 20.5v-11',
  11: tablerPath('treadmill'),
  12: tablerPath('jump-rope'),
  13: 'M2 3h20M7 3l2 8h6l2-8M9.5 11v6l-1 5M14.5 11v6l1 5M12 6.500v.01',
  14: tablerPath('bike'),
  19: kettlebell,
  21: 'M2 3h20M7 3l2 8h6l2-8M9.5 11v6l-1 5M14.5 11v6l1 5M12 6.500v.01',
};

const KIND = {
  strength: tablerPath('man'),
  mobility: tablerPath('stretching-2'),
  flexibility: tablerPath('stretching'),
  cardio: tablerPath('run'),
};

const WORKING = '#d52000';
const HELPING = '#f0907c';
const BODY = { rest: '#a9cfe9', skin: '#d9eaf6' };
const PLAIN_BODY = { rest: '#c8e0f1', skin: '#c8e0f1' };

/** The list rows' pictures, shown at 60 px. */
const LIST = {
  folder: 'exercises/square',
  width: 180,
  ratio: 1,
  least: 150,
  quality: 0.4,
  ground: '#f1f7fc',
};
/** The cards' backgrounds, shown as wide as the phone; the exercise's name stands over their lower edge. */
const CARD = { folder: 'exercises', width: 528, ratio: 4 / 3, least: 250, quality: 0.3, ground: '#ffffff' };

/** The ids that have a list picture, as runs. */
const LISTED =
  '1-18 20-26 28-32 36-38 43 48-66 68-75 77-85 87-93 95-100 102-117 120-124 127 136-137 139-141 143-151 153 156-159 161-169 171 173 175-191 194-213 215-216 222 225-227 230-238 240-244 246-256 258-259 261-269 271-277 282-286 288 291-293 297 598 760-766 768 770 772 774-777 779-783 785 788-801 803-804 806-816 819-827 830-841 843-851 853-862 864-868 870-898 900-904 909-940 944-945 947-948 957-958 960 962 967-978 980-982 984 992 996 1003 1005-1008 1010 1016 1018 1021-1022 1025-1029 1046 1054-1055 1082-1099 1101-1154';

/** Those of them that have no card picture. */
const LIST_ONLY = '598 808-809 819-827 845-847 849 851 853-854 873';

function idsOf(runs) {
  return runs.split(' ').flatMap(run => {
    const [first, last = first] = run.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, i) => first + i);
  });
}

function sign({ kind, equipment, ex_name }) {
  const drawing = equipment.map(id => EQUIPMENT[id]).find(Boolean);
  return drawing ?? (kind === 'cardio' && /walk/i.test(ex_name) ? tablerPath('walk') : KIND[kind]);
}

/** The part of the figure to show: around the muscles that work, or all of it. */
function frame(working, { ratio, least }) {
  if (!working.length) return { y: -6, height: 386, width: 386 / ratio };
  const top = Math.min(...working.map(([, from]) => from));
  const bottom = Math.max(...working.map(([, , to]) => to));
  const height = Math.min(386, Math.max(least, bottom - top + 60));
  return {
    y: Math.min(380 - height, Math.max(-6, (top + bottom - height) / 2)),
    height,
    width: height / ratio,
  };
}

function svg({ y, height, width }, ground, content) {
  const box = [-width / 2, y, width, height];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box.join(' ')}">${rectangle(...box, ground)}${content}</svg>`;
}

function exercisePicture(exercise, shape) {
  const muscles = Object.entries(exercise.muscles);
  const working = muscles.filter(([, grade]) => grade === 1).map(([muscle]) => MUSCLES[muscle]);
  const view = frame(working, shape);
  const [side] = working[0] ?? [front];
  const light = Object.fromEntries(
    muscles.map(([muscle, grade]) => [muscle, grade === 1 ? WORKING : HELPING]),
  );
  const extras = shape === CARD ? fades(view) + cardBadge(exercise, view) : listBadge(exercise, view);
  return svg(view, shape.ground, figure(side, { light, ...BODY }) + extras);
}

/** Lets the figure fade into the page where the picture cuts it off. */
function fades({ y, height, width }) {
  const bottom = y + height;
  const fade = (id, from, to) =>
    `<linearGradient id="${id}" x2="0" y1="${from}" y2="${to}"><stop stop-color="white"/><stop offset="1" stop-color="white" stop-opacity="0"/></linearGradient>`;
  const above = y > 0 ? fade('above', 0, 1) + rectangle(-width / 2, y - 1, width, 41, 'url(#above)') : '';
  const below =
    bottom < 378 ? fade('below', 1, 0) + rectangle(-width / 2, bottom - 40, width, 41, 'url(#below)') : '';
  return above + below;
}

function rectangle(x, y, width, height, fill) {
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}"/>`;
}

function cardBadge(exercise, { y, width }) {
  const r = width * 0.1;
  return badge(sign(exercise), r * 1.3 - width / 2, y + r * 1.3, r);
}

function listBadge(exercise, { y, height, width }) {
  const r = width * 0.155;
  return badge(sign(exercise), width / 2 - r * 1.15, y + height - r * 1.15, r);
}

function badge(drawing, x, y, r) {
  return `<circle cx="${x}" cy="${y}" r="${r}" fill="#004276"/><path transform="translate(${x} ${y}) scale(${r / 17}) translate(-12 -12)" d="${drawing}" fill="none" stroke="white" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"/>`;
}

const raster = await openRaster();

async function write(name, shape, picture, width = shape.width) {
  const file = await raster.jpeg(picture, width, Math.round(width * shape.ratio), shape.quality);
  writeImage(`${shape.folder}/${name}.jpg`, file);
}

const { module } = await runnerImport(new URL('../simulator/exercises.ts', import.meta.url).pathname);
const table = module.exercises;
const exercises = new Map(table.map(exercise => [exercise.ex_id, exercise]));
const plainFigure = shape => svg(frame([], shape), shape.ground, figure(front, { light: {}, ...PLAIN_BODY }));

const list_only = idsOf(LIST_ONLY);

await write('x-noimage', CARD, plainFigure(CARD));
for (const id of ['x-noimage', ...idsOf(LISTED)]) {
  const exercise = exercises.get(id);
  if (exercise) {
    await write(id, LIST, exercisePicture(exercise, LIST));
    await write(id, CARD, exercisePicture(exercise, CARD));
  } else {
    await write(id, LIST, plainFigure(LIST), 64);
    if (id !== 'x-noimage' && !list_only.includes(id)) await write(id, CARD, plainFigure(CARD), 176);
  }
}
await raster.close();
