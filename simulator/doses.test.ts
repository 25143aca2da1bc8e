/*
 * Checks how the next set of an exercise follows from the sets done before. Rows of a table go
 * through `accountAfter`, which builds a fresh account with a single workout, and then `nextSet`
 * or `cardioSet` is asked about a day two days later. Only the fields that a row names are
 * compared, so a row may leave out the repetitions or the weight.
 */
import { expect, test } from 'vitest';
import type { SetEntry } from '../protocol';
import { makeExercise } from './day';
import { cardioSet, nextSet } from './doses';
import { exerciseCalled } from './exercises';
import { type Account, newAccount, setPreference } from './world';

/**
 * Without a weight the key is missing altogether, as for push-ups.
 */
const done = (reps: string, weight?: string): SetEntry => ({
  recorded: '1',
  reps,
  ...(weight && { weight }),
});
/**
 * `recorded` has to follow the spread, or the '1' from `done` would win.
 */
const left = { ...done('10', '50'), recorded: '0' };

// Fewer repetitions: 50 * (30 + 12) / (30 + 5) = 60. Push-ups start from the weaker set, so 9 and
// 8 give 9.
test.each<[string, string, SetEntry[], number, object]>([
  [
    'a heavy weight grows at once',
    'Barbell Squat',
    [done('5', '100'), done('5', '100')],
    5,
    { weight: '102.5' },
  ],
  [
    'a small one waits for repetitions',
    'Dumbbell Lateral Raise',
    [done('12', '5')],
    12,
    { reps: '13', weight: '5' },
  ],
  ['until it is ready', 'Dumbbell Lateral Raise', [done('18', '5')], 12, { reps: '12', weight: '7.5' }],
  ['what was left out stays', 'Barbell Squat', [done('10', '50'), left], 10, { reps: '10', weight: '50' }],
  ['what was too heavy gets lighter', 'Barbell Squat', [done('5', '60')], 10, { reps: '10', weight: '52.5' }],
  ['fewer repetitions are heavier', 'Barbell Squat', [done('12', '50')], 5, { reps: '5', weight: '60' }],
  ['a light bar of their own is kept', 'Barbell Squat', [done('12', '15')], 12, { weight: '15' }],
  ['push-ups grow by one', 'Push-Up', [done('9'), done('8')], 12, { reps: '9' }],
])('the next set: %s', (_, name, sets, reps, expected) => {
  const account = accountAfter(name, sets);
  expect(nextSet(account, '2026-01-07', exerciseCalled(name), reps)).toMatchObject(expected);
});

// At level 5 the margin is 5 / 2 - 1 = 1.5 repetitions, and 5 + 1.5 rounds to 7: six is still
// below that, seven brings the next weight.
test.each<[string, string, object]>([
  ['5', '110', { reps: '6', weight: '110' }],
  ['7', '110', { reps: '5', weight: '112.5' }],
])(
  'who has trained for years gets two repetitions stronger before a weight grows: after %s',
  (reps, weight, expected) => {
    const account = accountAfter('Deadlift', [done(reps, weight)]);
    setPreference(account, 'experience_level', { text: '5' });
    expect(nextSet(account, '2026-01-07', exerciseCalled('Deadlift'), 5)).toMatchObject(expected);
  },
);

const run = (time: string, active_rest: string, recorded = '1'): SetEntry => ({
  recorded,
  time,
  active_rest,
});

// A step is 15 more of running and 5 less of walking; one unrecorded set is enough to hold it
// back.
test.each<[string, SetEntry[], object]>([
  ['begin with more walking than running', [], { time: '60', active_rest: '90' }],
  ['run longer and walk less', [run('60', '90'), run('60', '90')], { time: '75', active_rest: '85' }],
  [
    'do the same again after they gave up',
    [run('75', '85'), run('75', '85', '0')],
    { time: '75', active_rest: '85' },
  ],
  ['run all the way in the end', [run('240', '30')], { time: '20', distance: '2.6' }],
  [
    'and never go back to walking',
    [{ recorded: '1', time: '20', distance: '3' }],
    { time: '20', distance: '3.0' },
  ],
])('who is new to running: they %s', (_, sets, expected) => {
  const account = accountAfter('Jogging', sets);
  setPreference(account, 'experience_level', { text: '1' });
  expect(cardioSet(account, '2026-01-07', exerciseCalled('Jogging'), 20)).toMatchObject(expected);
});

/** Somebody whose last workout had these sets of an exercise. */
function accountAfter(name: string, sets: SetEntry[]): Account {
  // Keys count from 1 and keep the order of the sets. An empty list still leaves the exercise in
  // the workout, with an empty protocol.
  const account = newAccount(1, new Date('2026-01-01'));
  const protocol = Object.fromEntries(sets.map((set, at) => [at + 1, set]));
  const { ex_id } = exerciseCalled(name);
  account.days['2026-01-05'] = { exercises: [makeExercise({ ex_id, ex_ord: 1, protocol })] };
  return account;
}
