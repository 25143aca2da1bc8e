// The muscles and the rest of the body, as outlines on the canvas of the muscle map: a man and a woman, front and back.
// They are made from the drawings of "react-native-body-highlighter" (see public/NOTICE), which are fetched when needed.
import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import type { Gender } from './figures';

export const WIDTH = 529;
export const HEIGHT = 495;

/** Where the middle of the front and of the back view stands. */
const MIDDLES = [130, 399] as const;

/** A path that the library `svgpath` changes. */
interface Path {
  abs(): Path;
  unarc(): Path;
  rel(): Path;
  round(digits: number): Path;
  scale(x: number, y?: number): Path;
  translate(x: number, y: number): Path;
  iterate(visit: (segment: [command: string, ...values: number[]]) => void): void;
}

/** An outline of the source, in the front (0) or the back view. */
interface Outline {
  slug: string;
  view: 0 | 1;
  path: Path;
}

type Outlines = Record<string, string>;

const FIGURES = {
  male: { files: ['bodyFront', 'bodyBack'], middles: [362, 1086.5] },
  female: { files: ['bodyFemaleFront', 'bodyFemaleBack'], middles: [318, 1143.5] },
};

/** What a drawing's name stands for, in the front and in the back view; all else belongs to the body. */
const MUSCLES: [Outlines, Outlines] = [
  {
    abs: 'core',
    adductors: 'adductors',
    biceps: 'biceps',
    chest: 'chest',
    deltoids: 'deltoids',
    forearm: 'forearms',
    obliques: 'core',
    quadriceps: 'quadriceps',
    tibialis: 'shins',
    trapezius: 'trapezius',
  },
  {
    adductors: 'adductors',
    calves: 'calves',
    deltoids: 'deltoids',
    forearm: 'forearms',
    gluteal: 'glutes',
    hamstring: 'hamstrings',
    'lower-back': 'lower_back',
    trapezius: 'trapezius',
    triceps: 'triceps',
    'upper-back': 'latissimus_dorsi',
  },
];

/** The parts of a muscle from left to right in the picture, first those of the front view. */
const PARTS: Record<string, number[][]> = {
  adductors: [
    [1, 2],
    [3, 4],
  ],
  biceps: [[1, 2]],
  calves: [[], [1, 2]],
  chest: [[1, 2]],
  core: [[1, 3]],
  deltoids: [
    [1, 2],
    [3, 4],
  ],
  forearms: [
    [1, 2],
    [3, 4],
  ],
  glutes: [[], [1, 1]],
  hamstrings: [[], [1, 2]],
  latissimus_dorsi: [[], [1, 2]],
  lower_back: [[], [1, 1]],
  quadriceps: [[1, 2]],
  rotator_cuff: [[], [1, 4]],
  shins: [[1, 2]],
  trapezius: [
    [1, 2],
    [3, 3],
  ],
  triceps: [[], [1, 2]],
};

const BACK_DELTOID =
  'M357 88.7c-2.9 2-6 3.9-8 6.5c-2.5 3.1-3.5 6.7-3.7 10.7c-.2 2.4-.7 3.8-2.3 5.4c-4 4-7.6 6.5-12.3 8.1c-2.7-3.3-3.8-8-3.3-13.1c1-9.7 7.6-18.6 18.7-21.2c4.2-.8 7.5 .6 10.9 3.6z';

/** What is better drawn anew, and what is its like on the other side of the back. */
const REDRAWN: Record<Gender, Outlines> = {
  male: { deltoids_3: BACK_DELTOID },
  female: {
    hair: 'M106 52c-7-24 4-41 25-41s32 17 25 41c-3-1-5-4-6.5-17.5c-4-4-9-5-13.5-5c-6 4-13 9-24 11.5c-.5 5-1.5 9-3 11zM119.5 10a11.5 10 0 1 1 23 0a11.5 10 0 1 1-23 0zM373 50c-5-24 5-39 25.5-39s30.5 15 25.5 39c-2 10-7 18-13 23q-6 4-12.5 4t-12.5-4c-6-5-11-13-13-23zM387 10a11.5 10 0 1 1 23 0a11.5 10 0 1 1-23 0z',
  },
};
const MIRRORED: Partial<Record<Gender, Outlines>> = { male: { deltoids_4: BACK_DELTOID } };

/** For each gender the outlines by their name: "chest_1" for a part of a muscle, "head" and the like for the body. */
export function bodyParts(): Record<Gender, Outlines> {
  const folder = mkdtempSync(join(tmpdir(), 'body-'));
  try {
    const outlines = unpack(folder, 'react-native-body-highlighter@3.2.0');
    const svgpath = createRequire(import.meta.url)(unpack(folder, 'svgpath@2.6.0'));
    return { male: partsOf('male', outlines, svgpath), female: partsOf('female', outlines, svgpath) };
  } finally {
    rmSync(folder, { recursive: true });
  }
}

function unpack(folder: string, name: string): string {
  const archive = execFileSync('npm', ['pack', '--silent', name], { cwd: folder, encoding: 'utf8' }).trim();
  const target = join(folder, name.split('@')[0]!);
  execFileSync('mkdir', [target]);
  execFileSync('tar', ['xzf', archive, '-C', target], { cwd: folder });
  return join(target, 'package');
}

function partsOf(gender: Gender, outlines: string, svgpath: (path: string) => Path): Outlines {
  const { files, middles } = FIGURES[gender];
  const load = createRequire(import.meta.url);
  const shapes = files.flatMap((file, i) => {
    const exported: Record<string, unknown> = load(join(outlines, 'dist/assets', file));
    const drawn = Object.values(exported).find(Array.isArray) as {
      slug: string;
      path: Record<string, string[]>;
    }[];
    return drawn.flatMap(({ slug, path }) =>
      Object.values(path)
        .flat()
        .map((outline): Outline => ({ slug, view: i ? 1 : 0, path: svgpath(outline).abs().unarc() })),
    );
  });
  const all = extent(shapes.map(({ path }) => path));
  const scale = HEIGHT / (all.bottom - all.top);
  for (const { view, path } of shapes) {
    path.translate(-middles[view]!, -all.top).scale(scale).translate(MIDDLES[view], 0);
  }
  const names = shapes.map(shape => partName(shape, shapes));
  const parts: Outlines = {};
  shapes.forEach(({ path }, i) => {
    const name = names[i]!;
    parts[name] = (parts[name] ?? '') + path.rel().round(1);
  });
  const mirrored = ([name, path]: [string, string]) => [
    name,
    String(
      svgpath(path)
        .scale(-1, 1)
        .translate(2 * MIDDLES[1], 0)
        .round(1),
    ),
  ];
  return {
    ...parts,
    ...REDRAWN[gender],
    ...Object.fromEntries(Object.entries(MIRRORED[gender] ?? {}).map(mirrored)),
  };
}

function partName({ slug, view, path }: Outline, shapes: Outline[]): string {
  const { left, right, top, bottom } = extent([path]);
  const fromMiddle = (place: { left: number; right: number }) =>
    (place.left + place.right) / 2 - MIDDLES[view];
  const offset = fromMiddle({ left, right });
  const side = Number(offset > 0);
  if (slug === 'abs') return 'core_2';
  if (slug === 'calves' && view === 0) {
    // The muscles on the outside of the shin work with it.
    const shin = shapes.find(
      other => other.slug === 'tibialis' && Number(fromMiddle(extent([other.path])) > 0) === side,
    );
    return Math.abs(offset) > Math.abs(fromMiddle(extent([shin!.path])))
      ? `shins_${PARTS.shins![0]![side]}`
      : 'limbs';
  }
  const muscle = MUSCLES[view][slug];
  if (!muscle) return slug === 'hair' || slug === 'head' ? slug : 'limbs';
  // The source has one name for all that lies between trapezius and lower back.
  const is_small = bottom - top < HEIGHT / 10;
  const region = slug === 'upper-back' && is_small ? 'rotator_cuff' : muscle;
  return `${region}_${PARTS[region]![view]![side]}`;
}

/** How far paths reach, by the points that they go through or lean on. */
function extent(paths: Path[]): Record<'left' | 'right' | 'top' | 'bottom', number> {
  const xs: number[] = [];
  const ys: number[] = [];
  for (const path of paths) {
    path.iterate(([command, ...values]) => {
      if (command === 'H') xs.push(values[0]!);
      else if (command === 'V') ys.push(values[0]!);
      else for (const [i, value] of values.entries()) (i % 2 ? ys : xs).push(value);
    });
  }
  return { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys) };
}
