import { bodyOf } from './body';
import { text } from './catalogue';
import rows from './data/fitness_tests.json';
import { findExercise } from './exercises';
import { levelOf, type Person, preference } from './world';

/** Something that the user tries out: two answers, a number of levels, or a weight. */
export interface KnownTest {
  id: number;
  name: string;
  family: string;
  /** What explains a good result and a poor one. */
  insights: [number, number];
  /** The muscle that a poor result asks to be trained. */
  muscle: string;
  /** Those that a test without an exercise moves as far as they go. */
  joints?: string[];
  instructions?: string;
  /** The poor one first. */
  answers?: [string, string];
  /** Exercises from the easiest on. */
  levels?: number[];
  /** The number of its first row in the details. */
  first_row?: number;
  /** The test that it is weighed against. */
  partner?: number;
}

type Row = Omit<KnownTest, 'name'> & { name?: string };

/** Every test, with the texts that the app ships for some of them. */
export const fitness_tests = (rows as Row[]).map((row): KnownTest => {
  const name = row.name ?? findExercise(row.id)?.ex_name ?? '';
  if (row.levels || row.partner || row.answers) return { ...row, name };
  const shipped = (key: string) => text(`fitness_test_${key}_${row.id}`, 'en');
  return {
    ...row,
    name,
    instructions: shipped('instructions'),
    answers: [shipped('option_1'), shipped('option_0')],
  };
});

const tried_exercises = fitness_tests.flatMap(({ levels = [] }) => levels.map(each => findExercise(each)!));
const test_by_exercise = new Map(
  fitness_tests.toReversed().flatMap(test => (test.levels ?? []).map(ex_id => [ex_id, test] as const)),
);
const has_tests = new Set(tried_exercises.map(({ movement }) => movement));

/** The tests whose result is a weight, in the user's units. */
export const tests_of_weight = fitness_tests.filter(({ partner }) => partner);

export function findFitnessTest(id: number): KnownTest | undefined {
  return fitness_tests.find(test => test.id === id);
}

/** The first of two answers is the poor one, and so are the two easiest levels. */
export function isFailed(test: KnownTest, answer: string): boolean {
  if (test.answers) return answer === '1';
  return test.levels !== undefined && (answer === '1' || answer === '2');
}

/** The muscles that poor results ask to be stretched, or to be made stronger. */
export function weakMuscles(person: Person, wanted: 'stretched' | 'stronger'): string[] {
  const asked = fitness_tests.filter(({ levels }) => (levels ? 'stronger' : 'stretched') === wanted);
  return asked.filter(test => isFailed(test, preference(person, `${test.id}`))).map(({ muscle }) => muscle);
}

/** Whether the user can do an exercise of a test: by their answer, else the usual one, or one that fits their experience. */
export function canDo(person: Person, ex_id: number): boolean | undefined {
  const { id = 0, levels } = test_by_exercise.get(ex_id) ?? {};
  if (!levels) return isBeyondTests(person, ex_id) ? false : undefined;
  return levels.indexOf(ex_id) < (Number(preference(person, `${id}`)) || levelsExpected(person, ex_id));
}

/** Whether it is the next step after what one would expect of a user who hasn't been tested, and may be tried. */
export function mayTry(person: Person, ex_id: number): boolean {
  const { id, levels = [] } = test_by_exercise.get(ex_id) ?? {};
  return (
    !!id &&
    !preference(person, `${id}`) &&
    stepsLess(person) < 2 &&
    levels.indexOf(ex_id) === levelsExpected(person, ex_id)
  );
}

/**
 * Whether practice alone leads the user to an exercise: the weakest arms need a test for whole push-ups, and all that is
 * harder.
 */
export function mayReach(person: Person, ex_id: number): boolean {
  const is_for_arms = test_by_exercise.get(ex_id)?.family.includes('upper') && findExercise(ex_id)!.level > 1;
  return !is_for_arms || stepsLess(person) < 3 || canDo(person, ex_id) === true;
}

/** How many levels of its test one would expect of the user. */
function levelsExpected(person: Person, ex_id: number): number {
  const { id = 0, family = '', levels = [] } = test_by_exercise.get(ex_id)!;
  const experience = levelOf(person, 'experience_level');
  const usual = Math.min(levels.indexOf(id) + (experience > 3 ? 2 : 1), experience + 2);
  const less = family.includes('upper')
    ? stepsLess(person)
    : Number(experience <= 2 && (isHeavy(person) || bodyOf(person).age > 74));
  return Math.max(1, usual - less);
}

const isHeavy = (person: Person) => bodyOf(person).mass_index > 33;

/** How many steps easier it is for the arms of women, of old and of heavy people: they differ more than legs do. */
function stepsLess(person: Person): number {
  const { is_woman, age } = bodyOf(person);
  const steps = [is_woman, age > (is_woman ? 50 : 69), age > 60, isHeavy(person), isHeavy(person)];
  return steps.filter(Boolean).length;
}

/** Whether it is harder than an exercise of the same family that the user can't do. */
function isBeyondTests(person: Person, ex_id: number): boolean {
  const { movement, level } = findExercise(ex_id)!;
  if (!has_tests.has(movement)) return false;
  const easier = tried_exercises.filter(each => each.movement === movement && each.level < level);
  return easier.some(each => canDo(person, each.ex_id) === false);
}
