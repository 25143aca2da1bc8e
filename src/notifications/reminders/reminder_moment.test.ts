import { expect, test } from 'vitest';
import { reminderMoment } from './reminder_moment';

// A Wednesday afternoon; on the last day of the month the way leads into the next one.
const now = new Date(2026, 8, 30, 15, 30, 20);

test.each([
  ['today, though it has passed', 3, '10:00', new Date(2026, 8, 30, 10, 0, 20)],
  ['tomorrow', 4, '10:00', new Date(2026, 9, 1, 10, 0, 20)],
  ['the last of the choices', 2, '00:05', new Date(2026, 9, 6, 0, 5, 20)],
])('a reminder %s', (_, weekday, time, moment) => {
  expect(reminderMoment(weekday, time, now)).toEqual(moment);
});
