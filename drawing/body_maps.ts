// Writes the drawings of the body maps, src/bodymaps/drawings: `node scripts/run.mjs body_maps`.
//
// A drawing is a file of named shapes without colours: the maps show each by its name and colour it themselves.
import { writeFileSync } from 'node:fs';
import { bodyParts, HEIGHT, WIDTH } from './pictures/body_parts';
import { openRaster } from './pictures/raster';
import { area, contours, distances, type Line, polygon, simplify, softly } from './pictures/shapes';

/** Tapping shapes that stand for several parts, and the parts whose shapes have another number. */
const TAPPING: Record<string, string[]> = {
  adductors_1: ['adductors_1', 'adductors_2'],
  adductors_2: ['adductors_3', 'adductors_4'],
  chest_1: ['chest_1', 'chest_2'],
  core_1: ['core_1', 'core_2', 'core_3'],
  rotator_cuff_2: ['rotator_cuff_4'],
  trapezius_1: ['trapezius_1', 'trapezius_2'],
  trapezius_2: ['trapezius_3'],
};

/** How far from a muscle a finger still means it. */
const REACH = 24;
/** Muscles that would be narrower than a finger, and how much further each reaches into its neighbours. */
const HARD_TO_HIT: Record<string, number> = { biceps: 2, latissimus_dorsi: 3, rotator_cuff: 2, triceps: 2 };

const raster = await openRaster();

/** How far each pixel is from the shapes. */
async function distancesFrom(path: string, width: number, height: number): Promise<Float64Array> {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}"><path d="${path}"/></svg>`;
  const pixels = await raster.pixels(svg, width, height);
  return distances(width, height, place => pixels[place * 4 + 3]! > 127);
}

/** What holds the parts together: their common outline with a narrow rim. Legs have a gap between them, muscles don't. */
async function skin({ hair: _, ...parts }: Record<string, string>): Promise<string> {
  const [width, height] = [WIDTH * 2, HEIGHT * 2];
  const gap = 10;
  const rim = 2;
  const from_parts = await distancesFrom(Object.values(parts).join(''), width, height);
  const from_outside = distances(width, height, place => from_parts[place]! > gap);
  const field = from_outside.map(distance => distance - gap + rim);
  return contours(field, width, height)
    .filter(line => Math.abs(area(line)) > 1000)
    .map(line => softly(scaled(simplify(line, 0.8), 1 / 2)))
    .join('');
}

/** Each place near the body belongs to the muscle that is nearest; small ones reach into their neighbours. */
async function tappingShapes(parts: Record<string, string>): Promise<Record<string, string>> {
  const [width, height] = [Math.ceil(WIDTH / 2), Math.ceil(HEIGHT / 2)];
  const joined = new Set(Object.values(TAPPING).flat());
  const single = Object.keys(parts).filter(name => /\d/.test(name) && !joined.has(name));
  const shapes: Record<string, string[]> = {
    ...Object.fromEntries(single.map(name => [name, [name]])),
    ...TAPPING,
  };
  const names = Object.keys(shapes).sort();
  const fields = await Promise.all(
    names.map(name => distancesFrom(shapes[name]!.map(part => parts[part]).join(''), width, height)),
  );
  const more = fields.map((field, i) => {
    const size = Math.sqrt(field.filter(distance => distance === 0).length / shapes[names[i]!]!.length);
    return Math.max(0, (15 - size) / 3) + (HARD_TO_HIT[names[i]!.slice(0, -2)] ?? 0);
  });
  const owners = fields[0]!.map((_, place) => {
    const here = fields.map((field, i) => field[place]! - more[i]!);
    const nearest = here.indexOf(Math.min(...here));
    return fields[nearest]![place]! < REACH / 2 ? nearest : -1;
  });
  return Object.fromEntries(
    names.map((name, i) => {
      const inside = distances(width, height, place => owners[place] !== i);
      const outside = distances(width, height, place => owners[place] === i);
      const field = inside.map((distance, place) => distance - outside[place]!);
      const lines = contours(field, width, height).filter(line => Math.abs(area(line)) > 10);
      return [`tap_${name}`, lines.map(line => polygon(scaled(simplify(line, 0.6), 2))).join('')];
    }),
  );
}

function scaled(line: Line, scale: number): Line {
  return line.map(([x, y]) => [x * scale, y * scale]);
}

function write(name: string, shapes: Record<string, string>): void {
  const paths = Object.entries(shapes).map(
    ([id, path]) => `<path id="${id}" d="${path.replace(/\b0\./g, '.')}"/>`,
  );
  // All muscles in one, for maps that are about something else.
  const parts = Object.keys(shapes).filter(id => /\d$/.test(id) && !id.startsWith('tap_'));
  paths.push(`<g id="muscles">${parts.map(id => `<use href="#${id}"/>`).join('')}</g>`);
  const file = new URL(`../src/bodymaps/drawings/${name}.generated.svg`, import.meta.url);
  writeFileSync(file, `<svg xmlns="http://www.w3.org/2000/svg">\n${paths.join('\n')}\n</svg>\n`);
}

for (const [gender, parts] of Object.entries(bodyParts())) {
  write(gender, { skin: await skin(parts), ...parts, ...(await tappingShapes(parts)) });
}
await raster.close();
