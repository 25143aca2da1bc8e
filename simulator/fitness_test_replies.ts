/*
 * Answers the app's requests about fitness tests: the catalogue, the rows of details, whether a
 * result is poor, and what is due before a workout. The catalogue leaves out tests that load a
 * spared joint, while dueTests also looks at results, the day and what the coach allows. Names and
 * texts pass through inLanguage before either list is built from them.
 */
import type { FitnessTest, FitnessTestDetail } from '../protocol';
import type { Endpoints } from './call';
import { serverWord, text } from './catalogue';
import { allowedFor, searchFor } from './coach/allowed';
import { careFor } from './coach/care';
import { resultsBefore } from './coach/results';
import { exerciseName } from './exercise_names';
import { findExercise } from './exercises';
import { findFitnessTest, fitness_tests, isFailed, type KnownTest } from './fitness_tests';
import { instructions } from './instructions';
import { isTrainingDay } from './schedule';
import { type Account, preference, type World } from './world';

/** The tests, their levels and answers, and which of them are due. */
export const fitness_test_endpoints = {
  stringtest_fitness_tests_main_load_mobile: call => catalogue(call.account, call.language),
  stringtest_fitness_tests_details_load_mobile: call => details(call.language),
  // An unknown number gives 'false', and so does a test whose result is a weight, since isFailed
  // knows poor results only for answers and levels.
  fitness_test_check_passfail: call => {
    const test = findFitnessTest(call.number('test_id'));
    return test && isFailed(test, preference(call.account, `${test.id}`)) ? 'true' : 'false';
  },
  stringtest_fitness_tests_load_for_adaptive_workout_mobile: call => {
    const { account } = call;
    const due = dueTests(call.world, account, call.day());
    // The user's refusal also holds for tests that the account names.
    if (due.length === 0 || preference(account, 'disable_fitness_tests') === '1') return 'false';
    return {
      tests_today: due.map(test => ({ [test.id]: '0' })),
      test_data_main: catalogue(account, call.language),
      test_data_details: details(call.language),
    };
  },
} satisfies Partial<Endpoints>;

/**
 * Those that the account names, else the first ones before each workout that are for this user; none of them has a result
 * yet.
 */
function dueTests(world: World, account: Account, date: string): KnownTest[] {
  // Any result closes a test, even '0', which as a text isn't empty.
  const open = fitness_tests.filter(test => !preference(account, `${test.id}`));
  const { due_fitness_tests: named } = account;
  // Named tests skip the checks of day, joints and exercise as well as the limit. They come in the
  // order of fitness_tests, not in that of the account, and an empty list means that none is due.
  if (named) return open.filter(test => named.includes(test.id));
  return isTrainingDay(account, date)
    ? open.filter(testsFor(account, date)).slice(0, world.tests_before_workout)
    : [];
}

/** Tells whether the user may do a test, as the coach has it for its exercise; a maximum is for users who lift much. */
function testsFor(account: Account, date: string): (test: KnownTest) => boolean {
  // Care, search and results are worked out once here, and the function returned uses them for
  // each test.
  const { lifts_heavily } = careFor(account);
  const sparesJoints = testsSparing(account);
  const isAllowed = allowedFor(searchFor(account, date), resultsBefore(account, date));
  // The number of such a test is also that of an exercise in the list, which is what the coach is
  // asked about.
  const isExerciseFor = ({ id, partner }: KnownTest) =>
    isAllowed(findExercise(id)!) && (lifts_heavily || !partner);
  // A test with neither levels nor a partner has only to spare the joints.
  return test => sparesJoints(test) && (!(test.levels || test.partner) || isExerciseFor(test));
}

/** Tells whether a test loads no joint that the user spares, on whatever level. */
function testsSparing(account: Account): (test: KnownTest) => boolean {
  const { spared } = careFor(account);
  // Joints given in the test's row come first. Otherwise those of all its levels count, so one
  // level that loads a spared joint rules out the whole test; without levels, the exercise with
  // the test's own number stands in.
  return ({ id, levels = [id], joints = levels.flatMap(ex_id => findExercise(ex_id)?.joints ?? []) }) =>
    !joints.some(joint => spared.includes(joint));
}

function catalogue(account: Account, language: string): FitnessTest[] {
  // The filter comes before the numbering, so print_order_in_sub_family has no gaps where a test
  // is left out.
  return fitness_tests
    .filter(testsSparing(account))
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
    // The app's translation is used only where its English text is the very one that the test has;
    // otherwise it would translate something else, and the test's own words go to serverWord.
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
  // Here the instructions come with each level, in the rows of detailsOf.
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

/**
 * Takes no account: the rows also cover tests that the catalogue leaves out for a user.
 */
function details(language: string): FitnessTestDetail[] {
  return fitness_tests.flatMap(test => detailsOf(inLanguage(test, language), language));
}

/** One row for each level, answer or partner. */
function detailsOf(test: KnownTest, language: string): FitnessTestDetail[] {
  // Without a first_row, test 148 has its rows from 14800 on. The ranges of two tests must not
  // overlap, as each row needs a number of its own.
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
  // The poor answer stands first and gets the value 1, the good one 0, which is how isFailed reads
  // them.
  if (test.answers)
    return test.answers.map((name, index) => row('pass_fail_options', name, index + 1, 1 - index));
  if (test.partner) return [row('complement', 'complement_id', 1, test.partner)];
  // Values count from 1 at the easiest level, so that isFailed can take 1 and 2 as poor and canDo
  // can compare a level's place with the answer.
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
