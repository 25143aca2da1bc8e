import { expect, test } from 'vitest';
import { addDays } from '../dates';
import { joints, weekdays } from '../preferences';
import { easyDay, trainingDays } from '../schedule';
import { readyAccount, setPreference } from '../world';
import { planDay, planWeek } from './plan';
import { accountOf, personCalled } from './rules/people';
import { liftedBy } from './wanted';

test.each(['trapezius', 'deltoids'] as const)(
  'a user who chooses the %s does not do the same twice a day',
  muscle => {
    const monday = '2026-01-05';
    const account = readyAccount(100003, new Date(monday));
    setPreference(account, muscle, { text: '1', category: 'muscles' });
    for (const day of ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const)
      setPreference(account, day, { detail: '30' });
    const lifts = planWeek({ ...account, today: monday }, monday).map(({ facts }) => facts.ex_name);
    const pairs = lifts.slice(1).map((name, at) => `${lifts[at]}, ${name}`);
    expect(lifts.join()).toMatch(/Shrug|Lateral Raise/);
    expect(pairs.filter(pair => /Shrug, .*Shrug|Face Pull, .*Reverse Fly/.test(pair))).toEqual([]);
  },
);

test.each([
  ['gym', 'wrists', 'Leg Press', 'Machine Chest Press', 'Wide-Grip Lat Pulldown'],
  ['gym', 'elbows', 'Barbell Squat', 'Straight-Arm Pulldown', 'Dumbbell Lateral Raise'],
  ['gym', 'hips', 'Partial Squat', 'Leg Extension', 'Barbell Bench Press'],
  ['dumbbells', 'wrists', 'Dumbbell Squat', 'One-Arm Dumbbell Row', 'Dumbbell Bicep Curl'],
  ['dumbbells', 'elbows', 'Dumbbell Squat', 'Bent-Over Dumbbell Reverse Fly', 'Dumbbell Lateral Raise'],
  ['nothing', 'hips', 'Partial Squat', 'One-Leg Calf Raise', 'Push-Up'],
])('%s: who spares the %s still trains legs and upper body', (place, spared, ...expected) => {
  const monday = '2026-01-05';
  const account = accountOf(personCalled(`bulk,${place},some,m25,3,60,${spared}`), monday);
  const lifts = planWeek({ ...account, today: monday }, monday).map(({ facts }) => facts.ex_name);
  expect(lifts).toEqual(expect.arrayContaining(expected));
});

test('up to three spared joints leave something to train strength with on each day, without any equipment', () => {
  const monday = '2026-01-05';
  const some = joints.flatMap(one => joints.flatMap(two => joints.map(three => [one, two, three].join('+'))));
  const idle = [3, 5].flatMap(days =>
    [...new Set(some)].filter(spared => {
      const account = accountOf(personCalled(`bulk,nothing,some,m25,${days},45`), monday);
      for (const joint of spared.split('+') as typeof joints) setPreference(account, joint, { text: '1' });
      const week = trainingDays(account).map(day => planDay(account, addDays(monday, weekdays.indexOf(day))));
      return !week.every(day => day.some(({ facts }) => facts.kind === 'strength'));
    }),
  );
  expect(idle).toEqual([]);
});

test('where spared joints leave no cardio, lifts on days in a row are for other muscles', () => {
  const monday = '2026-01-05';
  const account = accountOf(personCalled('healthy,nothing,some,m25,5,30,elbows'), monday);
  setPreference(account, 'ankles', { text: '1' });
  const days = [0, 1, 2, 3, 4].map(day => planDay(account, addDays(monday, day)));
  const muscles = days.map(day => day.flatMap(({ facts }) => liftedBy(facts).slice(0, 1)));
  expect(muscles.every(each => each.length > 0)).toBe(true);
  const again = muscles.slice(1).flatMap((each, at) => each.filter(muscle => muscles[at]!.includes(muscle)));
  expect(again).toEqual([]);
});

test.each([
  ['mon', 'thu'],
  ['thu', 'wed'],
] as const)('who trains on all days, with cardio chosen for %s, has the easy day on %s', (chosen, easy) => {
  const monday = '2026-01-05';
  const account = accountOf(personCalled('bulk,gym,some,m25,7,60'), monday);
  setPreference(account, `cardio_day_${chosen}`, { text: 'steady_state' });
  const date = addDays(monday, weekdays.indexOf(chosen));
  expect(planDay(account, date).map(({ facts }) => facts.kind)).toContain('cardio');
  expect(easyDay(account)).toBe(easy);
});
