/*
 * Checks what is worked out from the sets of an exercise: which one comes next, how a typed value
 * spreads to later sets, how long a workout took, and what adding or removing a set does. Sets are
 * records keyed from 1, which small builders make from plain lists. The weight cases run through
 * `lifted`, which types values first and then ticks set after set, so they test several functions
 * in the order in which they depend on each other.
 */
import { expect, test } from 'vitest';
import { minutesOfWorkout, withFollowing, withTypedValue } from '../../../protocol/sets';
import type { SetEntry, Sets } from './exercises';
import { nextSet, setNumbers, shownSet, withoutSet, withRecorded, withSetAdded, withValue } from './sets';

/**
 * The repetitions equal the number a set starts with, so a test can tell which set ended up where
 * after the numbers have moved.
 */
const sets = (...recorded: (string | number)[]): Sets =>
  Object.fromEntries(recorded.map((each, place) => [place + 1, { recorded: each, reps: String(place + 1) }]));

const numbered = (sets: SetEntry[]): Sets => Object.fromEntries(sets.map((set, at) => [at + 1, set]));
const strength = (...done: SetEntry[]) =>
  ({ protocol_type: 'set_rep', rest: 45, protocol: numbered(done) }) as const;
const run = (...done: SetEntry[]) =>
  ({ protocol_type: 'time_distance', rest: 45, protocol: numbered(done) }) as const;

// The last two columns are `nextSet` and `shownSet`, which differ once all is done: with two sets
// the next is 3, but the card stays at 2. In the last row the only key is "0", which `setNumbers`
// drops, so both fall back to 1.
test.each([
  ['none done', sets('0', '0'), 1, 1],
  ['keys in any order', { 3: { recorded: '0' }, 1: { recorded: '1' }, 2: { recorded: 1 } }, 3, 3],
  ['one left out', sets('1', '0', '1'), 2, 2],
  ['all done', sets(1, '1.0'), 3, 2],
  ['a flag that is no number', sets('true'), 1, 1],
  ['twelve sets', sets(...Array.from({ length: 11 }, () => 1), 0), 12, 12],
  ['an exercise without sets', [''] as unknown as Sets, 1, 1],
])('the set to log next: %s', (_, sets, next, shown) => {
  expect(nextSet(sets)).toBe(next);
  expect(shownSet(sets)).toBe(shown);
});

test('a value goes on into the later sets that have none', () => {
  // An empty weight and a "0" stand side by side because only the last argument of `withValue`
  // decides whether "0" may be filled.
  const protocol = { 1: { weight: '' }, 2: { weight: '' }, 3: { weight: '40' }, 4: { weight: '0' } };
  const weights = (changed: Sets) => Object.values(changed).map(set => set.weight);
  // Set 2 is empty and takes the 50; the 40 stays, and so does the "0", which counts as a value
  // here.
  expect(weights(withValue(protocol, 1, 'weight', '50', false))).toEqual(['50', '50', '40', '0']);
  // Set 1 is empty too but comes before the changed one, so it stays empty. The "0" of set 4 now
  // counts as none and becomes 50.
  expect(weights(withValue(protocol, 2, 'weight', '50', true))).toEqual(['', '50', '40', '50']);
  // The sets passed in must stay as they were, since each change is made on a copy.
  expect(protocol[1].weight).toBe('');
});

/** What is logged when the sets are ticked in their order, with these weights typed first. */
function lifted(planned: string[], typed: Record<number, string[]>): string {
  let protocol: Sets = Object.fromEntries(planned.map((weight, at) => [at + 1, { recorded: '0', weight }]));
  const type = (number: number, value: string) => {
    const set = withTypedValue(protocol[number]!, 'weight', value);
    // Only later sets that are still empty are filled here. When 40 is corrected to 45 they
    // already hold 40, so the 45 that the last case expects behind it has to come from
    // `withFollowing`.
    protocol = withValue({ ...protocol, [number]: set }, number, 'weight', value, false);
  };
  // Whole-number keys are listed in rising order, so `{ 2: ['120'], 1: ['110'] }` types set 1
  // first, however the case is written.
  for (const [number, values] of Object.entries(typed))
    for (const value of values) type(Number(number), value);
  for (const number of setNumbers(protocol)) {
    // `withFollowing` gets the set while it is still open, and only then is it marked as done. It
    // takes and returns a list with the sets of several exercises, hence the brackets and the
    // `[0]`.
    protocol = withRecorded(withFollowing([protocol], number)[0]!, [number]);
  }
  return setNumbers(protocol)
    .map(number => protocol[number]!.weight)
    .join(' ');
}

// Columns: name, planned weights, what is typed into which set, and the weights in the end. In the
// second case 52.5 replaces a planned 50 in set 2, so sets 3 and 5, also planned at 50, follow;
// the 30 before it and the 45 don't.
test.each<[string, string, Record<number, string[]>, string]>([
  ['as planned', '30 50 50', {}, '30 50 50'],
  [
    'another weight holds for the sets behind it that were planned alike',
    '30 50 50 45 50',
    { 2: ['52.5'] },
    '30 52.5 52.5 45 52.5',
  ],
  [
    'a typed weight stays, whichever set is done before',
    '50 50 50',
    { 1: ['60', '50'], 2: ['60'] },
    '50 60 60',
  ],
  ['a lighter first set says nothing of the others', '30 50 50', { 1: ['35'] }, '35 50 50'],
  ['of several the last one typed counts', '50 50 50', { 1: ['52.5', '55'] }, '55 55 55'],
  [
    'a typed weight that equals the plan of another set stays, too',
    '30 50 50',
    { 1: ['32.5'], 3: ['30'] },
    '32.5 50 30',
  ],
  ['the latest one that was lifted counts', '95 95 95', { 2: ['120'], 1: ['110'] }, '110 120 120'],
  ['a slip holds for none', '70 70', { 1: ['210'] }, '210 70'],
  ['what nobody had planned holds for all', '0 0 20', { 1: ['12'] }, '12 12 20'],
  [
    'nor had anybody planned what is empty, and corrected before it is done',
    ' , , ',
    { 1: ['40', '45'] },
    '45 45 45',
  ],
])('%s', (_, planned, typed, weights) => {
  // Empty weights can't be told apart between spaces, so a plan that has them uses commas: ' , , '
  // gives three blanks, trimmed to ''.
  expect(
    lifted(
      planned.split(planned.includes(',') ? ',' : ' ').map(weight => weight.trim()),
      typed,
    ),
  ).toBe(weights);
});

test('repetitions that were entered for each set of an own exercise stay, whatever was done in one', () => {
  const entered = withTypedValue({ recorded: '0', reps: '' }, 'reps', '8');
  // The 8 fills sets 2 and 3 as well, as both are empty. Set 2 is then retyped as 6, and set 3
  // must still hold 8 after set 2 is followed.
  const filled = withValue({ 1: entered, 2: { reps: '' }, 3: { reps: '' } }, 1, 'reps', '8', true);
  const sets = { ...filled, 2: withTypedValue(filled[2]!, 'reps', '6') };
  expect(withFollowing([sets], 2)[0]![3]!.reps).toBe('8');
});

test('a correction leaves the sets alone that are done, also those that were entered with it', () => {
  const done = { recorded: '1', weight: '50' };
  const corrected = withTypedValue(done, 'weight', '45');
  const [sets] = withFollowing([{ 1: corrected, 2: done, 3: { recorded: '0', weight: '50' } }], 1);
  expect(Object.values(sets!).map(({ weight }) => weight)).toEqual(['45', '50', '50']);
});

const minute = 60_000;
/**
 * Times are in milliseconds, kept as strings. Only their distances matter to the cases, so the
 * starting point is arbitrary.
 */
const done = (at: number, values = {}) => ({ recorded: 1, done_at: String(1e12 + at * minute), ...values });
// A lone set counts one minute. The first case adds 2 minutes to the next set and 5 for the pause
// of 30, which makes 8. In the second, the 33 minutes between the two ends hold a run of 30 and a
// pause of 3, so all of them count: 34.
test.each<[string, Parameters<typeof minutesOfWorkout>[0], number]>([
  ['from set to set, and no more than five minutes of a pause', [strength(done(0), done(2), done(32))], 8],
  ['a run in full, after a pause', [strength(done(0)), run(done(33, { time: '30' }))], 34],
  ['a run that a timer has measured', [run(done(30, { time: '30' })), strength(done(32))], 32],
  [
    'what was entered later',
    [strength({ recorded: '1' }, { recorded: '1' }), run({ recorded: '1', time: '20' })],
    23,
  ],
  ['a single set', [strength(done(0))], 1],
  ['nothing done', [strength({ recorded: '0' })], 0],
])('how long a workout took: %s', (_, exercises, minutes) => {
  expect(minutesOfWorkout(exercises)).toBe(minutes);
});

// After set 2 is removed, the repetitions '1', '3' and '4' show that sets 3 and 4 moved down to 2
// and 3 with their own values.
test('a new set copies the last one; a removed one leaves no gap', () => {
  const three = sets(1, 1, 1);
  expect(withSetAdded(three)).toEqual({ ...three, 4: { recorded: 0, reps: '3' } });
  expect(withoutSet(sets(1, 0, 1, 0), 2)).toEqual({
    1: { recorded: 1, reps: '1' },
    2: { recorded: 1, reps: '3' },
    3: { recorded: 0, reps: '4' },
  });
});
