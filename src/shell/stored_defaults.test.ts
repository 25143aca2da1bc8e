/*
 * Checks which keys each kind of first storing leaves in `localStorage`, and that values already
 * there survive. Each test starts on a newly installed memory storage, which the exact key counts
 * rely on.
 */
import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { viewed_day } from '../common/days';
import { storeFirstValues } from './stored_defaults';

beforeEach(() => void MemoryStorage.install());

test('each moment stores its own defaults, a restore all of them', async () => {
  await storeFirstValues('first_run');
  expect(localStorage.length).toBe(3);
  const [music] = JSON.parse(localStorage.getItem('music_available_files')!);
  expect(Object.values<string[]>(music).flat()).toHaveLength(84);
  const ranks = JSON.parse(localStorage.getItem('frequent_added_exercises')!);
  expect([Object.keys(ranks).length, ranks[285], ranks[913]]).toEqual([50, '1', '50']);
  await storeFirstValues('restore');
  // The five come from the sign-in part: three defaults, `experience_saved` and, as no source is
  // given, `registration_date`. The three lists of the first run are stored again under the same
  // keys, so they count once.
  expect(localStorage.length).toBe(3 + 5 + 16);
  expect(localStorage.getItem('completed_workout_counter')).toBe('9');
});

test('a login keeps the day of the registration, a sign-up sets it', () => {
  localStorage.setItem('registration_date', '2020-01-01');
  // Needs no await: for "sign_in" the function returns before its first await, so its writes are
  // done when the call comes back.
  void storeFirstValues('sign_in', 'login');
  expect(localStorage.getItem('registration_date')).toBe('2020-01-01');
  void storeFirstValues('sign_in');
  expect(localStorage.getItem('registration_date')).toBe(viewed_day);
});

test('a default takes the place of nothing that a log in has brought meanwhile', async () => {
  const brought = { music_genre: 'rock', notification_intensity: '4', workout_reminder_time: '17:30' };
  for (const [key, value] of Object.entries(brought)) localStorage.setItem(key, value);
  await storeFirstValues('restore');
  expect(Object.keys(brought).map(key => localStorage.getItem(key))).toEqual(Object.values(brought));
});
