/*
 * Checks what the coach plans next from what was recorded: weights, repetitions, holds, hard
 * pieces, minutes of runs, and which exercise fills a place. Most tests build an account whose one
 * workout lies on 2026-01-05, add or change days around it, and then ask for the plan on a later
 * date. What they ask reads the account as it is at that moment, so the days, ratings and
 * preferences have to be set first. Tests about a single workout rate its sets one after another
 * and look at what becomes of those still open. The expected values are exact where a rule fixes
 * them, and bounds where only the direction matters.
 */
import { expect, test } from 'vitest';
import type { SetEntry } from '../../protocol';
import { addDays } from '../dates';
import { inPlaceOf, makeExercise } from '../day';
import { exerciseCalled } from '../exercises';
import { handOn } from '../set_merging';
import { type Account, type Day, newAccount, setPreference } from '../world';
import { cardioSet, fineMinutes } from './cardio_doses';
import { Choice } from './choice';
import { nextSet } from './doses';
import { hardPart } from './hard_pieces';
import { planDay } from './plan';
import { rateSet } from './rating';
import { accountOf, personCalled } from './rules/people';

/**
 * A set that was carried out. Without a weight the key is missing altogether, since spreading
 * undefined adds nothing, so sets of push-ups look like those of an exercise that has no weight.
 */
const done = (reps: string, weight?: string): SetEntry => ({
  recorded: '1',
  reps,
  ...(weight && { weight }),
});
const hold = (duration: string): SetEntry => ({ recorded: '1', duration });
/**
 * A set that was planned and then left out: the figures are there, but recorded is '0'.
 */
const left = { ...done('10', '50'), recorded: '0' };

test.each<[string, string, SetEntry[], number, object]>([
  [
    'a heavy weight grows at once',
    'Barbell Squat',
    [done('5', '40'), done('5', '40')],
    5,
    { weight: '42.5' },
  ],
  [
    'a small one waits for repetitions',
    'Dumbbell Lateral Raise',
    [done('12', '2.5')],
    12,
    { reps: '13', weight: '2.5' },
  ],
  ['until it is ready', 'Dumbbell Lateral Raise', [done('18', '2.5')], 12, { reps: '8', weight: '5' }],
  [
    'with few repetitions at first',
    'Dumbbell Lateral Raise',
    [done('5', '2.5')],
    12,
    { reps: '6', weight: '2.5' },
  ],
  ['what was left out stays', 'Barbell Squat', [done('10', '50'), left], 10, { reps: '10', weight: '50' }],
  ['what was too heavy gets lighter', 'Barbell Squat', [done('5', '60')], 10, { reps: '10', weight: '52.5' }],
  ['fewer repetitions are heavier', 'Barbell Squat', [done('12', '50')], 5, { reps: '5', weight: '55' }],
  ['a light bar of their own is kept', 'Barbell Squat', [done('12', '15')], 12, { weight: '15' }],
  [
    'the first set is a lighter one',
    'Barbell Squat',
    [done('5', '25'), done('5', '40')],
    5,
    { weight: '42.5' },
  ],
  [
    'a mistyped weight doesn’t count',
    'Barbell Squat',
    [done('5', '47.5'), done('5', '475'), done('5', '47.5')],
    5,
    { weight: '50' },
  ],
  ['push-ups grow by one', 'Push-Up', [done('9'), done('8')], 12, { reps: '9' }],
  [
    'a stronger band comes after the most repetitions',
    'Band Row',
    [{ ...done('20'), tension: '10' }],
    12,
    { reps: '12', tension: '11' },
  ],
])('the next set: %s', (_, name, sets, reps, expected) => {
  const account = accountAfter(name, sets);
  expect(nextSet(account, '2026-01-12', exerciseCalled(name), reps)).toMatchObject(expected);
});

test.each([
  [1, '5'],
  [8, '6'],
])('who has trained for years lifts the same until it is easy: after %i times %s', (times, reps) => {
  const account = accountAfter('Deadlift', [done('5', '110')]);
  setPreference(account, 'experience_level', { text: '5' });
  // Counting begins at 1 because the workout of 2026-01-05 is the first of them: for 1 nothing is
  // added, for 8 there are seven more, each a week earlier.
  for (let week = 1; week < times; week++) {
    account.days[addDays('2026-01-05', -7 * week)] = account.days['2026-01-05']!;
  }
  // The weight stays at 110 in both cases; what eight equal workouts earn is a sixth repetition,
  // not a heavier bar.
  const next = nextSet(account, '2026-01-07', exerciseCalled('Deadlift'), 5);
  expect(next).toMatchObject({ reps, weight: '110' });
});

// From 2026-01-05 it is 14 days to the first date and 105 to the second. Two weeks take 62.5 down
// to 57.5, fifteen weeks to 40.
test.each([
  ['two weeks', '2026-01-19', '57.5'],
  ['fifteen weeks', '2026-04-20', '40'],
])('after %s without training a weight goes back', (_, date, weight) => {
  const account = accountAfter('Barbell Squat', [done('5', '62.5')]);
  const next = nextSet(account, date, exerciseCalled('Barbell Squat'), 5);
  expect(next).toMatchObject({ reps: '5', weight });
});

test('a user who trains every other week gets on, too', () => {
  const account = accountAfter('Barbell Squat', [done('5', '62.5')]);
  const facts = exerciseCalled('Barbell Squat');
  // Each plan is made before its day is stored, and then stored as done, so every round builds on
  // the one before. The seven dates lie 14 days apart, which checks that the gain of a workout
  // outweighs what two weeks off take away.
  for (let time = 1; time < 8; time++) {
    const date = addDays('2026-01-05', 14 * time);
    const protocol = { 1: { ...nextSet(account, date, facts, 5), recorded: '1' } };
    account.days[date] = { exercises: [makeExercise({ ex_id: facts.ex_id, ex_ord: 1, protocol })] };
  }
  expect(Number(nextSet(account, '2026-05-01', facts, 5).weight)).toBeGreaterThan(62.5);
});

test('a user who has chosen a lighter weight gets on from there, however long ago they had a break', () => {
  const account = accountAfter('Barbell Squat', [done('5', '70')]);
  const before = accountAfter('Barbell Squat', [done('5', '100')]).days['2026-01-05']!;
  // The 89 days between the first two dates are the old break. Neither that gap nor the three
  // workouts with 100 may count against the latest one: 70 leads to 72.5, as if the user had begun
  // there.
  Object.assign(account.days, { '2025-10-01': before, '2025-12-29': before, '2026-01-02': before });
  const next = nextSet(account, '2026-01-13', exerciseCalled('Barbell Squat'), 5);
  expect(next.weight).toBe('72.5');
});

test('a user who goes back to a weight that they have lifted often does so as often again', () => {
  const account = accountAfter('Cable Curl', [done('8', '7.5')]);
  // The older workout had 18 repetitions with the same weight, the latest only 8. Going by the
  // latest alone would give about one more than 8; the answer has to be the 12 asked for.
  account.days['2026-01-02'] = accountAfter('Cable Curl', [done('18', '7.5')]).days['2026-01-05']!;
  expect(nextSet(account, '2026-01-08', exerciseCalled('Cable Curl'), 12)).toMatchObject({
    reps: '12',
    weight: '7.5',
  });
});

test.each([
  ['Barbell Squat', 5, ['55', '92.5', '92.5'], ['82.5', '90', '92.5', '92.5']],
  ['Cable Curl', 12, ['7.5'], ['5', '7.5']],
])('%s: a bad day costs a tenth, and is soon made up for', (name, reps, weights, expected) => {
  const facts = exerciseCalled(name);
  const account = accountAfter(
    name,
    weights.map(weight => done(`${reps}`, weight)),
  );
  // A deep copy, because the loops below change the sets of this day, and those of 2026-01-05 must
  // stay as good as they were.
  account.days['2026-01-07'] = structuredClone(account.days['2026-01-05']!);
  const [exercise] = account.days['2026-01-07'].exercises!;
  const sets = Object.entries(exercise!.protocol);
  // All sets are opened before the first is rated, since a rating may change the later sets that
  // are still open. Recording and rating them one by one follows the order of a real workout.
  for (const [, set] of sets) set.recorded = '0';
  for (const [number, set] of sets) {
    set.recorded = '1';
    rateSet(account, '2026-01-07', exercise!, Number(number), '5');
  }
  // The callback stores each plan as a finished workout, so the weeks depend on each other and
  // have to run in order.
  const later = expected.map((_, time) => {
    const date = addDays('2026-01-10', 7 * time);
    const next = nextSet(account, date, facts, reps);
    const protocol = { 1: { ...next, recorded: '1' } };
    account.days[date] = { exercises: [makeExercise({ ex_id: facts.ex_id, ex_ord: 1, protocol })] };
    return next.weight;
  });
  expect(later).toEqual(expected);
});

// The ratings go from the latest workout back in time, a week apart. In the last row the set with
// 90 was three times the others, so the next weight is a step below 30, not a tenth below 90.
test.each<[string, string, SetEntry[], string[], object]>([
  ['cut short, but easy', 'Push-Up', [done('8'), done('4')], ['2'], { reps: '9' }],
  ['broken off, but easy', 'Forearm Plank', [hold('30'), hold('20')], ['2'], { duration: '25' }],
  ['cut short, and hard', 'Push-Up', [done('8'), done('6')], ['4'], { reps: '7' }],
  ['too much at the end', 'Barbell Squat', [done('5', '60')], ['5'], { reps: '5', weight: '52.5' }],
  ['too much at the end twice', 'Barbell Squat', [done('5', '60')], ['5', '5'], { weight: '52.5' }],
  [
    'too much, and three times the others',
    'Barbell Squat',
    [done('5', '30'), done('5', '30'), done('5', '90')],
    ['5'],
    { reps: '5', weight: '25' },
  ],
])('what was said of a set counts: %s', (_, name, sets, ratings, expected) => {
  const account = accountAfter(name, sets);
  const facts = exerciseCalled(name);
  // The first round replaces 2026-01-05 itself, the next adds the same workout a week earlier.
  // Ratings are kept by the id of the exercise, beside the exercises of the day.
  for (const [times_before, rating] of ratings.entries()) {
    const day = { ...account.days['2026-01-05'], ratings: { [facts.ex_id]: rating } };
    account.days[addDays('2026-01-05', -7 * times_before)] = day;
  }
  expect(nextSet(account, '2026-01-12', facts, 5)).toMatchObject(expected);
});

// The dates lie on both sides of the limit. After one failure, 2026-02-01 is day 27 and 2026-02-02
// is day 28; after two, 2026-03-01 is day 55 and 2026-03-02 is day 56.
test.each([
  [['2026-01-05'], '2026-02-01', 'Kneeling Push-Up'],
  [['2026-01-05'], '2026-02-02', 'Push-Up'],
  [['2025-12-01', '2026-01-05'], '2026-03-01', 'Kneeling Push-Up'],
  [['2025-12-01', '2026-01-05'], '2026-03-02', 'Push-Up'],
])(
  'a user who couldn’t do a push-up on %j gets one again after four weeks, then eight: %s',
  (failed, date, expected) => {
    const account = accountAfter('Push-Up', []);
    account.equipment = [];
    const [kneeling, push_up] = [exerciseCalled('Kneeling Push-Up'), exerciseCalled('Push-Up')];
    const of = ({ ex_id }: typeof push_up, reps: string) =>
      makeExercise({ ex_id, ex_ord: 1, protocol: { 1: done(reps) } });
    // An easier push-up every third day keeps the user in training, so that the wait after the
    // failure is what decides, not a break. Dates in this form can be compared as strings.
    for (let day = '2025-12-02'; day < date; day = addDays(day, 3))
      account.days[day] = { exercises: [of(kneeling, '15')] };
    for (const day of failed)
      account.days[day] = { exercises: [of(push_up, '1')], overdone: { [push_up.ex_id]: done('1') } };
    expect(new Choice(account, date).fill('push')?.ex_name).toBe(expected);
  },
);

// The weights are those of earlier workouts, oldest first; then come the set just done and what
// the second set has to become. A tenth more than 50 is 55, but with 55 already reached after
// three times 50, the weight stays and the repetitions go to 12. From 20 a tenth would be 22, so
// it takes the whole step to 22.5.
test.each<[string, string, string[], SetEntry, string, string?]>([
  ['very easy the first times', '1', ['50'], done('10', '50'), '55'],
  ['very easy later: a tenth more', '1', ['50', '50', '50', '50'], done('10', '50'), '55'],
  ['but once a week, then repetitions', '1', ['50', '50', '50', '55'], done('10', '55'), '55', '12'],
  ['a light one by a whole step', '1', ['20', '20', '20', '20'], done('10', '20'), '22.5'],
  ['given up in the middle', '5', ['47.5'], done('4', '47.5'), '40'],
  ['hard, and done as planned', '4', ['47.5'], done('10', '47.5'), '47.5'],
  ['hard, and not done to the end', '4', ['47.5'], done('8', '47.5'), '45'],
])('a squat is rated: %s', (_, rating, weights, first, weight, reps = '10') => {
  const account = accountAfter('Barbell Squat', []);
  // Reversed, so that the last weight of the list falls on 2026-01-05 and each one before it four
  // days earlier.
  for (const [at, weight] of weights.toReversed().entries())
    account.days[addDays('2026-01-05', -4 * at)] = accountAfter('Barbell Squat', [done('10', weight)]).days[
      '2026-01-05'
    ]!;
  // The second set has the weight of the first but always ten repetitions, so a first set of 4 or
  // 8 is one that fell short of the plan.
  const open = { ...first, reps: '10', recorded: '0' };
  const exercise = makeExercise({ ex_id: 1, ex_ord: 1, protocol: { 1: first, 2: open } });
  account.days['2026-01-07'] = { exercises: [exercise] };
  // The rating changes the open sets of this very object, which is why the next line looks at the
  // exercise and not at a result.
  rateSet(account, '2026-01-07', exercise, 1, rating);
  expect(exercise.protocol[2]).toMatchObject({ weight, reps });
});

// Within the workout the open sets fall from 65 to below the 40 that was already hard. The next
// time starts from the planned 65 instead: a tenth less is 58.5, which becomes 57.5 after either
// rating.
test.each([
  ['hard', '4', ['37.5', '37.5']],
  ['too much', '5', ['35', '35']],
])(
  'a light first set that was %s costs the heavier ones no more than a tenth the next time',
  (_, rating, weights) => {
    const [light, open] = [done('10', '40'), { ...done('10', '65'), recorded: '0' }];
    const exercise = makeExercise({ ex_id: 1, ex_ord: 1, protocol: { 1: light, 2: open, 3: { ...open } } });
    const account = accountAfter('Barbell Squat', []);
    account.days = { '2026-01-05': { exercises: [exercise] } };
    rateSet(account, '2026-01-05', exercise, 1, rating);
    expect([2, 3].map(number => exercise.protocol[number]!.weight)).toEqual(weights);
    expect(nextSet(account, '2026-01-08', exerciseCalled('Barbell Squat'), 10).weight).toBe('57.5');
  },
);

test('what the user has typed for a later set stays after one that was too much, and says nothing of the next time', () => {
  const open = { ...done('10', '50'), recorded: '0' };
  // The mark in typed and the planned weight beside it tell that 60 is the user's own figure. So
  // the rating lowers set 2 from 50 to 45 and leaves set 3 alone, and as set 3 was never recorded,
  // the next plan has to stay below 50.
  const typed = { ...done('10', '60'), recorded: '0', planned_weight: '50', typed: 'weight' };
  const exercise = makeExercise({
    ex_id: 1,
    ex_ord: 1,
    protocol: { 1: done('10', '50'), 2: open, 3: typed },
  });
  const account = accountAfter('Barbell Squat', []);
  account.days = { '2026-01-05': { exercises: [exercise] } };
  rateSet(account, '2026-01-05', exercise, 1, '5');
  expect([2, 3].map(number => exercise.protocol[number]!.weight)).toEqual(['45', '60']);
  const next = nextSet(account, '2026-01-08', exerciseCalled('Barbell Squat'), 10);
  expect(Number(next.weight)).toBeLessThan(50);
});

test.each([
  ['20', '10'],
  ['17.5', '10'],
  ['17.5', '4'],
])('what was too much with %s kg in place of 60, %s times, is no more the next time', (weight, reps) => {
  const open = { recorded: '0', reps: '10', weight: '60' };
  const typed = { ...done(reps, weight), planned_weight: '60', typed: 'weight' };
  const exercise = makeExercise({ ex_id: 9, ex_ord: 1, protocol: { 1: typed, 2: open, 3: open } });
  const account = accountAfter('Barbell Bench Press', []);
  account.days = { '2026-01-05': { exercises: [exercise] } };
  // Set 1 was planned with 60, and that earlier state is handed over along with the typed one
  // before the rating comes. The next plan must then go by the 20 or 17.5 really lifted, not by
  // 60.
  handOn(exercise, { 1: open }, [exercise]);
  rateSet(account, '2026-01-05', exercise, 1, '5');
  const next = nextSet(account, '2026-01-08', exerciseCalled('Barbell Bench Press'), 10);
  expect(Number(next.weight)).toBeLessThanOrEqual(Number(weight));
  // Five is the least that is planned.
  expect(Number(next.reps)).toBeLessThanOrEqual(Math.max(5, Number(reps)));
});

test.each([1, 2, 3])(
  'what was too much in %i of 3 sets, and three times the plan, is never the next one',
  count => {
    const open = { ...done('10', '30'), recorded: '0' };
    const typed = { ...done('4', '90'), planned_weight: '30', planned_reps: '10', typed: 'weight' };
    const exercise = makeExercise({ ex_id: 9, ex_ord: 1, protocol: { 1: open, 2: open, 3: open } });
    const account = accountAfter('Barbell Bench Press', []);
    account.days = { '2026-01-05': { exercises: [exercise] } };
    for (const set of [1, 2, 3]) {
      // Looked at before each set is done: neither a typed 90 nor the rating that followed it may
      // have changed the planned 30 of the sets to come.
      expect(exercise.protocol[set]!.weight).toBe('30');
      exercise.protocol[set] = set <= count ? typed : done('10', '30');
      rateSet(account, '2026-01-05', exercise, set, set <= count ? '5' : '3');
    }
    // One step less: it may have been a slip of the finger, and the planned weight too much.
    expect(nextSet(account, '2026-01-08', exerciseCalled('Barbell Bench Press'), 10).weight).toBe('25');
  },
);

// For both ages careFor gives 2 as experience_of_lifts, where users from 18 to 65 have 5. An
// answer of '5' therefore has to lead to the same first weight as '2'. A maximum of 100 is not cut
// in this way and gives 70 for ten repetitions.
test.each(['17', '70'])(
  'at %s much experience counts as a little, but a maximum that was told is kept',
  age => {
    // Every call has a new account without any workouts, so the weight can come only from the
    // answers.
    const first = (experience: string, maximum = '') => {
      const account = newAccount(1, new Date('2026-01-01'));
      const answers = { age, experience_level: experience, 161: maximum };
      for (const [type, text] of Object.entries(answers)) setPreference(account, type as 'age', { text });
      return Number(nextSet(account, '2026-01-07', exerciseCalled('Barbell Bench Press'), 10).weight);
    };
    expect(first('5')).toBe(first('2'));
    expect(first('5', '100')).toBe(70);
  },
);

test('a sore back has no barbell on it', () => {
  const account = newAccount(1, new Date('2026-01-01'));
  const day = (sore_muscles: string[]) => {
    // The constructor of Choice turns the sore muscles of the day into its abilities, so the day
    // is set first and each case gets a Choice of its own.
    account.days['2026-01-07'] = { sore_muscles };
    return new Choice(account, '2026-01-07').fill('squat')?.ex_name;
  };
  expect([day([]), day(['lower_back'])]).toEqual(['Barbell Squat', 'Leg Press']);
});

// For each muscle, `like` first looks for a lift measured alike and no harder, then for one that
// is no harder but measured otherwise. That is how a squat with dumbbells can give way to one
// without any weight.
test.each([
  ['Barbell Squat', 'gym', 'Leg Press', 'set_rep'],
  ['Bodyweight Squat', 'gym', 'Partial Squat', 'set_rep_bw'],
  ['Dumbbell Squat', 'dumbbells', 'Bodyweight Squat', 'set_rep_bw'],
  ['One-Arm Dumbbell Row', 'dumbbells', 'Dumbbell Shrug', 'set_rep'],
  ['Toe Raise', 'nothing', 'Superman', 'set_rep_bw'],
] as const)(
  'a user who never wants a %s again gets the next best, and nothing harder: %s',
  (name, place, expected, type) => {
    const account = accountOf(personCalled(`lifting,${place},little,m25,3,60`), '2026-01-05');
    const facts = exerciseCalled(name);
    const other = new Choice(account, '2026-01-07', [facts.ex_id]).like(facts)!;
    const sets = { 1: nextSet(account, '2026-01-07', facts, 5) };
    const old = makeExercise({ ex_id: facts.ex_id, ex_ord: 1, protocol: sets });
    const { protocol_type, protocol } = inPlaceOf(account, '2026-01-07', old, other, 2);
    expect([other.ex_name, protocol_type]).toEqual([expected, type]);
    // The key itself has to be missing for an exercise without weights; an empty or old weight
    // carried over would fail here.
    expect('weight' in protocol[1]!).toBe(type === 'set_rep');
  },
);

test('after a change of units a break costs as much', () => {
  const after = (weight: string) => {
    const account = accountAfter('Barbell Squat', [done('10', weight)]);
    return nextSet(account, '2026-04-20', exerciseCalled('Barbell Squat'), 10);
  };
  // The whole sets are compared, so the repetitions must agree as well: the odd fraction of 20.412
  // must not tip the rounding to another step after the fifteen weeks.
  expect(after('20.412')).toEqual(after('20'));
});

test('a user who has found a lift too much begins another one of its kind with less than they did', () => {
  const account = accountAfter('Barbell Squat', [done('5', '40')]);
  setPreference(account, 'experience_level', { text: '5' });
  const { weight } = nextSet(account, '2026-01-07', exerciseCalled('Front Squat'), 5);
  expect(Number(weight)).toBeLessThan(40);
});

test.each([
  ['Band Row', 'Inverted Row', 'set_rep_bw', ['recorded', 'reps']],
  ['Push-Up', 'Band Shoulder Press', 'set_rep_bands', ['recorded', 'reps', 'tension']],
])('%s gives way to %s, measured as %s', (old_name, name, protocol_type, measured) => {
  const account = newAccount(1, new Date('2026-01-01'));
  const { ex_id } = exerciseCalled(old_name);
  const first = nextSet(account, '2026-01-07', exerciseCalled(old_name), 12);
  const old = makeExercise({ ex_id, ex_ord: 1, protocol: { 1: first } });
  const fresh = inPlaceOf(account, '2026-01-07', old, exerciseCalled(name), 2);
  expect(fresh.protocol_type).toBe(protocol_type);
  // The list is compared in order, so neither a leftover field of the old exercise nor another
  // order of the new fields passes.
  expect(Object.keys(fresh.protocol['1']!)).toEqual(measured);
});

test('what takes the place of a lift begins with a lighter set, too', () => {
  const account = newAccount(1, new Date('2026-01-01'));
  const sets = { 1: done('5', '40'), 2: done('5', '65'), 3: done('5', '65') };
  const old = makeExercise({ ex_id: 1, ex_ord: 1, protocol: sets });
  const { protocol } = inPlaceOf(account, '2026-01-07', old, exerciseCalled('Leg Press'), 2);
  const [first, ...others] = Object.values(protocol).map(({ weight }) => Number(weight));
  // The old lift went from 40 to 65, about 0.6 of the later sets. The new one has to keep that
  // shape: equal later sets, and a first one below 0.7 of them.
  expect(others).toEqual([others[0], others[0]]);
  expect(first).toBeLessThan(0.7 * others[0]!);
});

test('a maximum that was told sets the first weights of what works the same muscles', () => {
  const account = newAccount(1, new Date('2026-01-01'));
  const first = (name: string) => Number(nextSet(account, '2026-01-07', exerciseCalled(name), 5).weight);
  // Both weights are read before the maximum is told, as the later calls use the same account. The
  // squat is the control: it works other muscles and must not move.
  const [press, squat] = [first('Barbell Bench Press'), first('Barbell Squat')];
  setPreference(account, '161', { text: '120' });
  expect(first('Barbell Bench Press')).toBeGreaterThan(2 * press);
  expect(first('Barbell Bench Press')).toBeLessThan(105);
  expect(first('Barbell Squat')).toBe(squat);
});

/**
 * Stands above the tests because a table below uses its id while the module loads. The function at
 * the end can be used earlier, as function declarations are hoisted.
 */
const sprints = exerciseCalled('Sprint Intervals');
/**
 * One piece of a run with a walk after it. The field active_rest is what makes it one:
 * Choice.planned, too, takes a first set that has it for cardio intervals, while a run without
 * walks has only a time and maybe a distance.
 */
const run = (time: string, active_rest: string, recorded = '1'): SetEntry => ({
  recorded,
  time,
  active_rest,
});

test.each<[string, SetEntry[], object]>([
  ['begin with more walking than running', [], { time: '60', active_rest: '90' }],
  [
    'run longer and walk less after the second time',
    [run('60', '90'), run('60', '90')],
    { time: '75', active_rest: '85' },
  ],
  [
    'do the same again after they gave up',
    [run('75', '85'), run('75', '85', '0')],
    { time: '75', active_rest: '85' },
  ],
  ['run all the way in the end', [run('240', '30')], { time: '20', distance: '2.6' }],
  [
    'nor walk again after a run beside their pieces',
    [run('60', '90'), { recorded: '1', time: '55' }],
    { time: '20' },
  ],
  [
    'and never go back to walking',
    [{ recorded: '1', time: '20', distance: '3' }],
    { time: '20', distance: '3.0' },
  ],
])('who is new to running: they %s', (_, sets, expected) => {
  const account = accountAfter('Jogging', sets);
  // Less than the 2 that careFor asks for as the least experience to run without walks, and no age
  // lowers that limit.
  setPreference(account, 'experience_level', { text: '1' });
  // They have done the same twice.
  account.days['2026-01-03'] = account.days['2026-01-05']!;
  expect(cardioSet(account, '2026-01-07', exerciseCalled('Jogging'), 20)).toMatchObject(expected);
});

// The number before is how many pieces the last workout had, the last one how many come now: 5
// lead to 6, 10 stay 10, and 10 that were too much lead to 8. From 2026-01-05 to 2026-03-16 it is
// exactly ten weeks.
test.each<[string, string, number, Partial<Day>, number]>([
  ['four at first', '2026-01-07', 0, {}, 4],
  ['one more each time', '2026-01-07', 5, {}, 6],
  ['ten at most', '2026-01-07', 10, {}, 10],
  ['fewer after what was too much', '2026-01-07', 10, { ratings: { [sprints.ex_id]: '5' } }, 8],
  ['none in the first fortnight after ten weeks off', '2026-03-16', 10, {}, 0],
])('hard pieces: %s', (_, date, before, day, count) => {
  const account = accountAfter('Sprint Intervals', Array<SetEntry>(before).fill(run('30', '90')));
  account.days['2026-01-05']!.exercises![0]!.prescribed_mod = 'below_maximum_effort_anaerobic';
  Object.assign(account.days['2026-01-05']!, day);
  setPreference(account, 'experience_level', { text: '5' });
  const choice = new Choice(account, date);
  // Where no hard pieces are due there may be no part at all, which counts as none.
  expect(hardPart(choice, ['run'], [sprints], 30)?.sets.length ?? 0).toBe(count);
});

test.each<[string, number, Record<string, string>, Record<string, string>, boolean]>([
  ['after five weeks with runs', 5, {}, {}, true],
  ['after three of them', 3, {}, {}, false],
  ['after lifts on the day before', 5, { '2026-02-03': 'Barbell Squat' }, {}, false],
  ['once more in a week', 5, { '2026-02-01': 'Sprint Intervals' }, {}, true],
  ['a third time', 5, { '2026-01-30': 'Sprint Intervals', '2026-02-01': 'Sprint Intervals' }, {}, false],
  ['for a user who is very thin', 5, {}, { height: '70', weight: '115' }, false],
])('sprints %s', (_, weeks, others, body, expected) => {
  const account = newAccount(1, new Date('2025-12-01'));
  account.today = '2026-02-04';
  const answers = Object.entries({ experience_level: '5', ...body });
  for (const [type, text] of answers) setPreference(account, type as 'age', { text });
  // The runs fall on 2026-01-29 and each week before it, so none is on the day before 2026-02-04.
  // Only the other workouts of a row can then forbid sprints for coming too soon.
  for (let week = 1; week <= weeks; week++)
    account.days[addDays('2026-02-05', -7 * week)] = accountAfter('Running', [done('')]).days['2026-01-05']!;
  for (const [date, name] of Object.entries(others))
    account.days[date] = accountAfter(name, [done('5')]).days['2026-01-05']!;
  expect(new Choice(account, '2026-02-04').free('cardio').includes(sprints)).toBe(expected);
});

test('a user who has a new goal does no more than half as many sets again as the last time', () => {
  const account = accountAfter('Barbell Squat', Array<SetEntry>(8).fill(done('5', '60')));
  setPreference(account, 'goal', { text: 'bulk' });
  setPreference(account, 'experience_level', { text: '3' });
  account.days['2026-01-07'] = { minutes: 90 };
  const lifts = planDay(account, '2026-01-07').filter(({ facts }) => facts.kind === 'strength');
  // The last workout had 8 sets, and half as many again are 12. The 90 minutes leave room for
  // more, so it is this limit that decides; warm-ups and cardio are not counted.
  expect(lifts.flatMap(({ sets }) => sets)).toHaveLength(12);
});

// 65 grows by a tenth to 71.5 with four runs in the week. With only two, a third of the week is
// less than an hour, so the hour is the limit. Three runs of 60 make 180 minutes; a tenth more is
// 198, and a third of that is 66. In the lighter week three quarters of 88 are left, also 66.
test.each([
  ['a week after a long run they are a tenth more', '65', 4, '2026-01-12', 71.5],
  ['but no more the next day', '55', 1, '2026-01-06', 55],
  ['and no more than an hour or a third of the week', '65', 2, '2026-01-12', 60],
  ['which may grow, so that days alike get longer', '60', 3, '2026-01-12', 66],
  ['each fourth week is lighter', '88', 3, '2026-01-06', 66],
  ['after fifteen weeks without training they begin anew', '50', 1, '2026-04-20', 16.25],
])('minutes of a run: %s', (_, time, runs, date, expected) => {
  const account = accountAfter('Running', [{ recorded: '1', time }]);
  for (let days = 1; days < runs; days++)
    account.days[addDays('2026-01-05', -days)] = account.days['2026-01-05']!;
  // Compared with a tolerance, since products such as 65 times 1.1 need not be exact in floating
  // point.
  expect(fineMinutes(account, date, exerciseCalled('Running'), 90)).toBeCloseTo(expected);
});

// A single run is the whole week, so a third of it would be far less than 50. The limit of an hour
// applies instead, and 50 may grow to 55.
test('a user who has always run once a week runs a tenth longer, and no more', () => {
  const account = accountAfter('Running', [{ recorded: '1', time: '50' }]);
  for (let weeks = 1; weeks < 8; weeks++)
    account.days[addDays('2026-01-05', -7 * weeks)] = account.days['2026-01-05']!;
  expect(fineMinutes(account, '2026-01-12', exerciseCalled('Running'), 90)).toBeCloseTo(55);
});

test('a user who has only lifted for five weeks begins to run anew, with walks in between', () => {
  const account = accountAfter('Running', [{ recorded: '1', time: '60', distance: '10' }]);
  setPreference(account, 'experience_level', { text: '3' });
  const lifted = accountAfter('Barbell Squat', [done('5', '60')]).days['2026-01-05']!;
  // Four workouts, from 2026-01-12 to 2026-02-02, leave no long gap in training as a whole. Only
  // the running has paused, for 35 days, and that alone must bring back the walks, although an
  // experience of 3 would usually do without them.
  for (let day = '2026-01-12'; day < '2026-02-09'; day = addDays(day, 7)) account.days[day] = lifted;
  // Hides the helper of the same name for the rest of this test.
  const run = exerciseCalled('Running');
  expect(fineMinutes(account, '2026-02-09', run, 90)).toBe(30);
  expect(cardioSet(account, '2026-02-09', run, 30)).toMatchObject({ time: '180', active_rest: '45' });
});

/** A user whose last workout had these sets of an exercise. */
function accountAfter(name: string, sets: SetEntry[]): Account {
  const account = newAccount(1, new Date('2026-01-01'));
  // Sets are numbered from 1. An empty list gives a workout that has the exercise but no sets,
  // which some tests use as a bare account to fill with days of their own.
  const protocol = Object.fromEntries(sets.map((set, at) => [at + 1, set]));
  const { ex_id } = exerciseCalled(name);
  // The tests count their dates from this day and also read it by its key to copy the workout to
  // other days, so another date here would break them.
  account.days['2026-01-05'] = { exercises: [makeExercise({ ex_id, ex_ord: 1, protocol })] };
  return account;
}
