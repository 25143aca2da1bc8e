/*
 * Plays four completed days in a row and reads the running total of rating requests after each, so
 * the stored counter has to carry over between them.
 */
import { expect, test, vi } from 'vitest';
import { bindAlone } from '../../../tests/stand_ins';
import { setViewedDay, startToday } from '../../common/days';
import { writeStored } from '../../platform/storage';
import { noteCompletedDay } from './completed_day';

test('the first and the third completed day bring the question for a rating, on that day alone', () => {
  const askForAppRating = vi.fn();
  bindAlone({ account: { askForAppRating }, net: { reportUsage: vi.fn() } });
  setViewedDay('2020-01-01');
  // Another day is viewed here, so this must not count; if it did, the totals would read 1, 2, 2,
  // 2.
  noteCompletedDay(['good']);
  startToday();
  const asked = [1, 2, 3, 4].map(() => {
    writeStored('nutrition_completed_today', '');
    // Once a day.
    for (const _ of [1, 2]) noteCompletedDay(['good']);
    return askForAppRating.mock.calls.length;
  });
  expect(asked).toEqual([1, 1, 2, 2]);
});
