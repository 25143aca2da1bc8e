/*
 * Checks the calorie estimate by writing sets straight into an account's days and reading back one
 * total for each date. The first test holds single workouts to a range, so that the effort tables
 * can be tuned a little; the second compares days with each other to see which weight was used.
 */
import { expect, test } from 'vitest';
import type { Exercise } from '../protocol';
import { caloriesBurned } from './calories';
import { readyAccount, setPreference } from './world';

const date = '2026-01-05';
const lift = { ex_id: 12, ex_type: 'power', ex_phase_class: 'main_workout', rest: 60 };
const stretch = { ex_id: 1, ex_type: 'mobility_flexibility', prescribed_mod: 'passive_stretch', rest: 5 };
const cardio = { ex_type: 'endurance', protocol_type: 'time_distance' };
const run = { ...cardio, ex_id: 284 };

// Age caps the effort: at 75 it is 0.75 * (14.7 - 0.11 * 75), about 4.8 times rest, which holds
// cycling below its usual 6.8.
test.each([
  ['half an hour of running', 35, 165, run, 1, { time: '30' }, [250, 330]],
  ['five miles in 45 minutes', 35, 165, run, 1, { time: '45', distance: '5' }, [500, 620]],
  ['half an hour of hard cycling at 75', 75, 165, { ...cardio, ex_id: 298 }, 1, { time: '30' }, [110, 160]],
  ['half an hour of walking', 35, 165, { ...cardio, ex_id: 285 }, 1, { time: '30' }, [90, 130]],
  ['the same at twice the weight', 35, 330, { ...cardio, ex_id: 285 }, 1, { time: '30' }, [180, 260]],
  ['twenty sets with weights', 35, 165, lift, 20, {}, [90, 150]],
  ['ten stretches', 35, 165, stretch, 10, {}, [5, 20]],
] as const)('the day’s calories fit after %s', (_, age, weight, exercise, sets, done, [least, most]) => {
  const account = readyAccount(1, new Date());
  // Preferences are kept as text, and the weight is in pounds: 165 is about 75 kilograms.
  setPreference(account, 'age', { text: String(age) });
  setPreference(account, 'weight', { text: String(weight) });
  const protocol = Object.fromEntries(
    Array.from({ length: sets }, (_, set) => [set, { recorded: '1', ...done }]),
  );
  account.days[date] = { exercises: [{ ...exercise, protocol } as unknown as Exercise] };
  const burned = caloriesBurned(account, date);
  expect(burned).toBeGreaterThanOrEqual(least);
  expect(burned).toBeLessThanOrEqual(most);
});

test('a day is counted with the weight that held on it', () => {
  const account = readyAccount(1, new Date());
  const days = ['2026-01-01', '2026-01-05', '2026-01-09', '2026-01-12'];
  const exercises = [{ ...run, protocol: { 1: { recorded: '1', time: '30' } } } as unknown as Exercise];
  for (const day of days) account.days[day] = { exercises };
  // Out of order on purpose, since the lookup has to sort the dates. The first day precedes both
  // and takes the earliest, 165.
  account.weights = { '2026-01-09': 330, '2026-01-03': 165 };
  const [first, second, third, fourth] = days.map(day => caloriesBurned(account, day));
  expect([first, fourth]).toEqual([second, third]);
  // Each total is rounded to whole kilocalories, so the ratio may miss 2 slightly.
  expect(third! / second!).toBeCloseTo(2, 1);
});
