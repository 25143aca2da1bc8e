// Writes the small pictures of what an exercise does to a body: `node scripts/run.mjs body_pictures
// [name]…`, what is missing or changed if none is named. Name the muscles of the questionnaire when they change.
//
// They stand in rows, 55 px wide: few colours, thick lines, and three times as many pixels for sharp phones.
import { readFileSync } from 'node:fs';
import { effort, repetitions } from './pictures/efforts';
import { body, figures, type Gender, muscle } from './pictures/figures';
import { planeLayers, planePicture } from './pictures/planes';
import { drawPictures, openRaster, type Pictures } from './pictures/raster';
import type { Line } from './pictures/shapes';

/** From the muscles that work hardest to those that hardly do. */
const SHADES = {
  warm_up: ['#ff8b0b', '#ffa13d', '#ffbd75', '#ffd7aa'],
  main_workout: ['#d52000', '#ff5a3d', '#ff8670', '#ffb5a8'],
  cool_down: ['#2978ae', '#64abdb', '#8ebee6', '#bad8ef'],
};
/** Joints and planes don't work: they never look like a muscle that does. */
const MARK = '#2978ae';
const MUSCLES = [...new Set(Object.keys(figures.male).filter(name => /^(?!tap_).*_\d$/.test(name)))].map(
  name => name.replace(/_\d$/, ''),
);
const JOINTS: Record<Gender, Record<string, [x: number, y: number]>> = JSON.parse(
  readFileSync(new URL('../src/bodymaps/joints.json', import.meta.url), 'utf8'),
);

const BOTH_SIDES = '0 -17 529 529';
const FRONT = '-117 0 495 495';
const SIZE = 165;
/** The planes also stand large, beside the joints of the exercise in front. */
const PLANE_SIZE = 495;

const svg = (view: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${view}">${content}</svg>`;
const pictures: Pictures = {};
function add(path: string, drawing: string, width = SIZE, height = width): void {
  pictures[`visualizations/${path}.png`] = { svg: drawing, width, height };
}

for (const gender of ['male', 'female'] as const) {
  const quiet = body(gender, '#d5dde4', '#b4c0ca');
  // The coloured muscles fit the man: so small, a woman is told by her head.
  const { head, hair } = figures.female;
  const her_head = `<g transform="scale(1 .8)"><path fill="#d5dde4" d="${head}"/><path fill="#b4c0ca" d="${hair}"/></g>`;
  const base = gender === 'male' ? quiet : `<path fill="#d5dde4" d="${figures.male.skin}"/>${her_head}`;
  add(`muscle_map/muscle_map_base_${gender}`, svg(BOTH_SIDES, base));
  add(`joints/joints_base_${gender}`, svg(FRONT, `<svg width="264" height="495">${quiet}</svg>`));
}

for (const [phase, shades] of Object.entries(SHADES)) {
  for (const name of new Set(MUSCLES)) {
    const file = name === 'lower_back' ? 'low_back' : name;
    for (const [i, shade] of shades.entries()) {
      const drawing = `<path d="${muscle('male', name)}" fill="${shade}" stroke="${shade}" stroke-width="5"/>`;
      add(`muscle_map/${phase}/intensity_${i + 1}/${file}`, svg(BOTH_SIDES, drawing));
    }
  }
  for (const joint of Object.keys(JOINTS.male)) {
    // Between his and hers, as it is shown on both.
    const [[x, y], [her_x, her_y]] = [JOINTS.male[joint]!, JOINTS.female[joint]!];
    const circle = `<circle cx="${(x + her_x) / 2}" cy="${(y + her_y) / 2}" r="34" fill="${MARK}" stroke="white" stroke-width="8"/>`;
    add(`joints/${phase}/circle_${joint}`, svg(FRONT, circle));
  }
  for (const plane of ['saggital', 'frontal', 'transverse'] as const) {
    add(`movement_planes/${phase}/${plane}`, planePicture(plane, MARK), PLANE_SIZE);
  }
}

for (const [name, drawing] of planeLayers()) {
  add(`movement_planes/dynamic_components/${name}`, drawing, 420, 640);
}
for (let count = 0; count <= 20; count++) {
  add(`strength_curve/strength_curve_${count}`, repetitions(count));
}
for (let level = 1; level <= 5; level++) add(`cardio_band/cardio_${level + 4}`, effort(level));

for (const name of new Set(MUSCLES)) {
  if (name === 'lower_back') continue; // no group of exercises of its own
  const drawing =
    body('male', '#e1e7ec', '#a9b6c2', '#c3ced8') + `<path d="${muscle('male', name)}" fill="#d52000"/>`;
  pictures[`register/muscles/${name}.png`] = {
    svg: async () => svg(await closeUp(name), drawing),
    width: SIZE,
  };
}

await drawPictures(pictures);

/** The part of the canvas with the side of the body on which more of a muscle is seen. */
async function closeUp(name: string): Promise<string> {
  const [width, height] = [529, 495];
  const shape = svg(`0 0 ${width} ${height}`, `<path d="${muscle('male', name)}"/>`);
  const raster = await openRaster();
  const pixels = await raster.pixels(shape, width, height);
  await raster.close();
  const sides: [Line, Line] = [[], []];
  for (let place = 0; place < width * height; place++) {
    const x = place % width;
    if (pixels[place * 4 + 3]! > 127) sides[x > width / 2 ? 1 : 0].push([x, Math.floor(place / width)]);
  }
  const seen = sides[0].length > sides[1].length ? sides[0] : sides[1];
  const reach = (axis: 0 | 1) => {
    const places = seen.map(point => point[axis]).sort((a, b) => a - b);
    return [places[0]!, places.at(-1)!] as const;
  };
  const [[left, right], [top, bottom]] = [reach(0), reach(1)];
  const size = Math.max(right - left, bottom - top, 110) + 30;
  return `${(left + right - size) / 2} ${(top + bottom - size) / 2} ${size} ${size}`;
}
