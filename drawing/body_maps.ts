// Writes the drawings of the body maps, src/bodymaps/drawings: `node scripts/run.mjs body_maps`.
//
// A drawing is a file of named shapes without colours: the maps show each by its name and colour it themselves.
import { writeFileSync } from 'node:fs';
import { bodyParts, HEIGHT, WIDTH } from './pictures/body_parts';
import { openRaster } from './pictures/raster';
import {
  area,
  contours,
  distances,
  type Line,
  type Point,
  polygon,
  simplify,
  softly,
} from './pictures/shapes';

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
const REACH = 30;
/** How wide a place each muscle has for a finger: 24 px where a map is as wide as a phone. More would take visible parts of its neighbours. */
const FINGER = 33;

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

/** Each place near the body belongs to the muscle that is nearest; a small one has its place for a finger in any case. */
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
  const owners = [...fields[0]!.keys()].map(place => {
    const here = fields.map(field => field[place]!);
    const nearest = here.indexOf(Math.min(...here));
    return here[nearest]! < REACH / 2 ? nearest : -1;
  });
  const muscles = names.map(name => name.slice(0, -2));
  const wide = new Set(
    muscles.filter(
      (_, i) => 4 * Math.max(...distances(width, height, place => owners[place] !== i)) >= FINGER,
    ),
  );
  const drawn = owners.map((owner, place) => (fields[owner]?.[place] === 0 ? owner : -1));
  const narrow = [...names.keys()].filter(i => !wide.has(muscles[i]!));
  for (const [i, finger] of fingersOn(narrow, drawn, muscles, width))
    for (const place of beneath(finger, width, 0.25)) owners[place] = i;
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

/**
 * Finds the place for a finger on each of these shapes, clear of the others and where it covers least of what is drawn of
 * other muscles. `drawn` says for each pixel whose shape is there.
 */
function fingersOn(
  shapes: readonly number[],
  drawn: readonly number[],
  muscles: readonly string[],
  width: number,
): Map<number, Point> {
  const sizes = new Map<string, number>();
  for (const shape of drawn) {
    const muscle = muscles[shape];
    if (muscle) sizes.set(muscle, (sizes.get(muscle) ?? 0) + 1);
  }
  let fingers = new Map(shapes.map(shape => [shape, middle(drawn, shape, width)]));
  const cost = (finger: Point, shape: number): number => {
    const covered = new Map<string, number>();
    for (const place of beneath(finger, width)) {
      const muscle = muscles[drawn[place]!];
      if (muscle && drawn[place] !== shape)
        covered.set(muscle, (covered.get(muscle) ?? 0) + 1 / sizes.get(muscle)!);
    }
    const overlaps = [...fingers]
      .filter(([other]) => other !== shape)
      .map(([, [x, y]]) => Math.max(0, FINGER / 2 - Math.hypot(finger[0] - x, finger[1] - y)));
    return sumOfSquares([...covered.values()]) + 0.002 * sumOfSquares(overlaps);
  };
  // All move at once, so that both sides of a body stay alike.
  for (let round = 0; round < 200; round++) {
    const moved = [...fingers].map(([shape, [x, y]]): [number, Point] => {
      const around = Array.from({ length: 8 }, (_, i): Point => {
        const angle = (i * Math.PI) / 4;
        return [x + Math.cos(angle) / 4, y + Math.sin(angle) / 4];
      });
      const places: Point[] = [[x, y], ...around];
      const costs = places.map(place => cost(place, shape));
      return [shape, places[costs.indexOf(Math.min(...costs))]!];
    });
    fingers = new Map(moved);
  }
  return fingers;
}

function middle(drawn: readonly number[], shape: number, width: number): Point {
  const places = [...drawn.keys()].filter(place => drawn[place] === shape);
  const mean = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0) / numbers.length;
  return [mean(places.map(place => place % width)), mean(places.map(place => Math.floor(place / width)))];
}

/** The pixels that a finger covers, and those that its edge runs through. */
function beneath([x, y]: Point, width: number, edge = 0): number[] {
  const radius = FINGER / 4 + edge;
  const places: number[] = [];
  for (let down = Math.ceil(y - radius); down <= y + radius; down++)
    for (let right = Math.ceil(x - radius); right <= x + radius; right++)
      if (Math.hypot(right - x, down - y) <= radius) places.push(down * width + right);
  return places;
}

function sumOfSquares(numbers: readonly number[]): number {
  return numbers.reduce((sum, number) => sum + number ** 2, 0);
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
