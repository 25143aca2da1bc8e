/*
 * Checks the words of the greeting at the minutes where the phase of the day changes, together
 * with names that are split, cut, missing or escaped. Each case stores a name and stops the clock
 * before it asks for the greeting.
 */
import { afterEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../../../tests/memory_storage';
import { resetClock, stopClock } from '../../../platform/tasks';
import { greeting } from './greeting';

globalThis.s = {
  basic_phrases_good_morning: 'Good Morning, ',
  basic_phrases_good_afternoon: 'Good Afternoon, ',
  basic_phrases_good_evening: 'Good Evening, ',
};
afterEach(resetClock);

// Maximiliane has 11 letters, one more than fits, so 10 stay and the dots follow.
test.each([
  ['11:59', 'Ann Miller', 'Good Morning, Ann'],
  ['12:00', 'Maximiliane', 'Good Afternoon, Maximilian...'],
  ['17:59', '', 'Good Afternoon, '],
  ['18:00', '<b>', 'Good Evening, &lt;b&gt;'],
])('at %s the greeting of "%s" is "%s"', (time, user_name, words) => {
  MemoryStorage.install();
  localStorage.setItem('user_name', user_name);
  stopClock(`2026-03-09T${time}`);
  expect(greeting().text).toBe(words);
});
