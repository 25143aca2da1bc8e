import type { FitnessTest, FitnessTestDetail } from '../protocol';
import { bodyOf } from './body';
import type { Endpoints } from './call';
import { serverWord, text } from './catalogue';
import rows from './data/fitness_tests.json';
import { exerciseName } from './exercise_names';
import { findExercise, instructions } from './exercises';
import { isTrainingDay } from './schedule';
import { type Account, levelOf, type Person, preference, type World } from './world';

/** Something that the user tries out: two answers, a number of levels, or a weight. */
interface KnownTest {
  id: number;
  name: string;
  family: string;
  /** What explains a good result and a poor one. */
  insights: [number, number];
  /** The muscle that a poor result asks to be trained. */
  muscle: string;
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
const fitness_tests = (rows as Row[]).map((row): KnownTest => {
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

/** Whether somebody can do an exercise of a test: by their answer, else the usual one, or one that fits their experience. */
export function canDo(person: Person, ex_id: number): boolean | undefined {
  const { id = 0, levels } = test_by_exercise.get(ex_id) ?? {};
  if (!levels) return isBeyondTests(person, ex_id) ? false : undefined;
  return levels.indexOf(ex_id) < (Number(preference(person, `${id}`)) || levelsExpected(person, ex_id));
}

/** Whether it is the next step after what one would expect of somebody who hasn't been tested, and may be tried. */
export function mayTry(person: Person, ex_id: number): boolean {
  const { id, levels = [] } = test_by_exercise.get(ex_id) ?? {};
  return (
    !!id &&
    !preference(person, `${id}`) &&
    stepsLess(person) < 2 &&
    levels.indexOf(ex_id) === levelsExpected(person, ex_id)
  );
}

/** How many levels of its test one would expect of somebody. */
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
  const steps = [is_woman, is_woman && age > 50, age > 60, isHeavy(person), isHeavy(person)];
  return steps.filter(Boolean).length;
}

/** Whether it is harder than an exercise of the same family that somebody can't do. */
function isBeyondTests(person: Person, ex_id: number): boolean {
  const { movement, level } = findExercise(ex_id)!;
  if (!has_tests.has(movement)) return false;
  const easier = tried_exercises.filter(each => each.movement === movement && each.level < level);
  return easier.some(each => canDo(person, each.ex_id) === false);
}

/** The tests, their levels and answers, and which of them are due. */
export const fitness_test_endpoints = {
  stringtest_fitness_tests_main_load_mobile: call => catalogue(call.account, call.language),
  stringtest_fitness_tests_details_load_mobile: call => details(call.language),
  fitness_test_check_passfail: call => {
    const test = findFitnessTest(call.number('test_id'));
    return test && isFailed(test, preference(call.account, `${test.id}`)) ? 'true' : 'false';
  },
  stringtest_fitness_tests_load_for_adaptive_workout_mobile: call => {
    const { account } = call;
    const due = dueTests(call.world, account, call.day());
    if (due.length === 0 || preference(account, 'disable_fitness_tests') === '1') return 'false';
    return {
      tests_today: due.map(test => ({ [test.id]: '0' })),
      test_data_main: catalogue(account, call.language),
      test_data_details: details(call.language),
    };
  },
} satisfies Partial<Endpoints>;

/** Those that the account names, else the first ones before each workout; none of them has a result yet. */
function dueTests(world: World, account: Account, date: string): KnownTest[] {
  const open = fitness_tests.filter(test => !preference(account, `${test.id}`));
  const { due_fitness_tests: named } = account;
  if (named) return open.filter(test => named.includes(test.id));
  return isTrainingDay(account, date) ? open.slice(0, world.tests_before_workout) : [];
}

function catalogue(account: Account, language: string): FitnessTest[] {
  return fitness_tests
    .map(test => inLanguage(test, language))
    .map((test, index) => {
      const sections = sectionsOf(test);
      return {
        id: test.id,
        ex_id: test.id,
        name: test.name,
        family: test.family,
        ...(test.answers && { data_type: 'two_choice', analysis_type: 'pass_fail' }),
        ...(test.levels && { data_type: 'select', analysis_type: 'tier' }),
        ...(test.partner && { data_type: 'input', analysis_type: 'complement' }),
        print_order_in_sub_family: index + 1,
        desc_type: sections.map(([type]) => serverWord(type, language)),
        desc_content: sections.map(([, content]) => serverWord(content, language)),
        failed: isFailed(test, preference(account, `${test.id}`)),
      };
    });
}

/** The test with the texts that a language has for it. */
function inLanguage(test: KnownTest, language: string): KnownTest {
  const is_exercise = test.levels || test.partner;
  const shipped = (key: string, english: string) => {
    const name = `fitness_test_${key}_${test.id}`;
    return text(name, 'en') === english ? text(name, language) : serverWord(english, language);
  };
  return {
    ...test,
    name: (is_exercise && exerciseName(test.id, language)) || serverWord(test.name, language),
    family: serverWord(test.family, language),
    ...(test.instructions && { instructions: shipped('instructions', test.instructions) }),
    ...(test.answers && {
      answers: [shipped('option_1', test.answers[0]), shipped('option_0', test.answers[1])],
    }),
  };
}

function sectionsOf(test: KnownTest): [string, string][] {
  if (test.instructions) return [['test', test.instructions]];
  if (test.levels) return [];
  return [
    ['set-up', 'Warm up with a few light sets.'],
    [
      'lift',
      'Raise the weight from set to set, with three minutes of rest, until one good repetition is all you can do.',
    ],
    ['caution', 'Have somebody stand by.'],
  ];
}

function details(language: string): FitnessTestDetail[] {
  return fitness_tests.flatMap(test => detailsOf(inLanguage(test, language), language));
}

/** One row for each level, answer or partner. */
function detailsOf(test: KnownTest, language: string): FitnessTestDetail[] {
  const first = test.first_row ?? test.id * 100;
  const row = (type: string, name: string, order: number, value: number) => ({
    i: first + order - 1,
    id: test.id,
    type,
    name,
    order,
    value,
    detail: 0,
  });
  if (test.answers)
    return test.answers.map((name, index) => row('pass_fail_options', name, index + 1, 1 - index));
  if (test.partner) return [row('complement', 'complement_id', 1, test.partner)];
  return (test.levels ?? []).map((ex_id, index) => {
    const exercise = findExercise(ex_id)!;
    const sections = instructions(exercise, language);
    return {
      ...row('tier', exerciseName(ex_id, language)!, index + 1, index + 1),
      detail: ex_id,
      img_url: String(ex_id),
      desc_type: sections.map(([type]) => type),
      desc_content: sections.map(([, content]) => content),
    };
  });
}
