// Who and what is drawn: the exercises of the list, the answers of the fitness tests, and a figure that stands there.
import { readFileSync } from 'node:fs';
import type { Build, Figure } from './figure';
import type { Work } from './muscles';
import { fitness_tests } from './poses/fitness_tests';
import { figures } from './poses/index';

/** The key of the picture that the app shows where it has none of its own. */
export const PLACEHOLDER = 'x-noimage';

export interface Subject extends Work {
  ex_id: number | string;
  ex_name: string;
  movement?: string;
  kind?: string;
  protocol_type?: string;
  /** Of a fitness test: 1 is its poor answer, 2 its good one. */
  answer?: number;
  figure?: Figure;
}

export const exercises: Subject[] = JSON.parse(
  readFileSync(new URL('../../simulator/data/exercises.json', import.meta.url), 'utf8'),
);

/** The man shows what works the chest; the woman makes up for it, so that each shows about half. */
export function buildOf(exercise: Subject): Build {
  const { ex_id, works } = exercise;
  const chest = works.some(muscle => muscle.startsWith('pectoralis'));
  return figureOf(exercise).build ?? (chest || Number(ex_id) % 5 < 2 ? 'man' : 'woman');
}

export const figureOf = ({ figure, ex_name, movement }: Subject): Figure =>
  figure ?? figures[ex_name] ?? figures[movement ?? '']!;

/** Each test's poor answer, then its good one; no muscle works in them. */
const answers = Object.entries(fitness_tests).flatMap(([id, pair]) =>
  pair.map((figure, i) => ({
    ex_id: Number(id),
    ex_name: `${id} ${i ? 'good' : 'poor'}`,
    movement: 'fitness_test',
    answer: i + 1,
    figure,
    works: [],
    helps: [],
  })),
);
const placeholder: Subject = { ex_id: PLACEHOLDER, ex_name: PLACEHOLDER, works: [], helps: [] };
const all: Subject[] = [...exercises, ...answers, placeholder];

/** What is called so: by name, movement or id; everything if no word is given. */
export function called(words: string[]): Subject[] {
  if (!words.length) return all;
  return words.flatMap(word => {
    const found = all.filter(({ ex_id, ex_name, movement }) =>
      [String(ex_id), ex_name, movement ?? ''].includes(word),
    );
    if (!found.length) throw Error(`No exercise is called ${word}`);
    return found;
  });
}
