import { expect, test } from 'vitest';
import { addDays } from '../dates';
import { weekdays } from '../preferences';
import { easyDay } from '../schedule';
import { readyAccount, setPreference } from '../world';
import { planDay, planWeek } from './plan';
import { accountOf, personCalled } from './rules/people';

test.each(['trapezius', 'deltoids'] as const)(
  'who chooses the %s does not do the same twice a day',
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
  ['gym', 'elbows', 'Barbell Squat', 'Seated Cable Row', 'Dumbbell Lateral Raise'],
  ['gym', 'hips', 'Partial Squat', 'Leg Extension', 'Barbell Bench Press'],
  ['dumbbells', 'wrists', 'Dumbbell Squat', 'One-Arm Dumbbell Row', 'Dumbbell Bicep Curl'],
  ['dumbbells', 'elbows', 'Dumbbell Squat', 'One-Arm Dumbbell Row', 'Dumbbell Lateral Raise'],
  ['nothing', 'hips', 'Partial Squat', 'One-Leg Calf Raise', 'Push-Up'],
])('%s: who spares the %s still trains legs and upper body', (place, spared, ...expected) => {
  const monday = '2026-01-05';
  const account = accountOf(personCalled(`bulk,${place},some,m25,3,60,${spared}`), monday);
  const lifts = planWeek({ ...account, today: monday }, monday).map(({ facts }) => facts.ex_name);
  expect(lifts).toEqual(expect.arrayContaining(expected));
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
