/*
 * Checks day arithmetic and the text forms of dates in several time zones. The functions read and
 * build dates in local time, so moveTo comes before the dates that depend on the zone.
 */
import { expect, test } from 'vitest';
import { moveTo } from '../../tests/zone';
import { addDays, formatYmd, formatYmdHis, parseYmd, utcOffset, utcOffsetText, weekdayOf } from './dates';

test('days are calendar days, also where the clock changes and at midnight', () => {
  // In Santiago the clocks skip the midnight of 2025-09-07; Kiritimati and Niue are a day apart.
  for (const place of ['Europe/Berlin', 'America/Santiago', 'Pacific/Kiritimati', 'Pacific/Niue']) {
    moveTo(place);
    expect(addDays('2025-09-06', 1)).toBe('2025-09-07');
    expect(addDays('2025-09-07', -1)).toBe('2025-09-06');
    // Berlin puts its clocks forward on 2026-03-29, so these two days last 47 hours there; setDate
    // counts days and still lands on the 30th.
    expect(addDays('2026-03-28', 2)).toBe('2026-03-30');
    expect(addDays('2024-02-28', 366)).toBe('2025-02-28');
    expect(weekdayOf('2025-09-07')).toBe(0);
    expect(formatYmd(parseYmd('2025-09-07'))).toBe('2025-09-07');
  }
});

test.each([
  [-330, '5.5'],
  [300, '-5.00'],
])('a zone %d minutes behind is told as %s hours', (minutes, hours) => {
  // utcOffset reads nothing but getTimezoneOffset, so this stub is enough: -330 becomes 330 / 60 =
  // 5.5.
  expect(utcOffsetText({ getTimezoneOffset: () => minutes } as Date)).toBe(hours);
});

test('an evening belongs to its own day, though another one has begun in London', () => {
  moveTo('America/New_York');
  const evening = new Date('2026-03-10T00:00:00Z');
  expect(formatYmdHis(evening)).toBe('2026-03-09 20:00:00');
  expect(formatYmd(evening)).toBe('2026-03-09');
  expect(utcOffset(evening)).toBe(-4);
});

test('texts and dates convert both ways', () => {
  expect(formatYmdHis(new Date(2026, 0, 5, 7, 4, 9))).toBe('2026-01-05 07:04:09');
  expect(parseYmd('2026-01-05 07:04:09')).toEqual(new Date(2026, 0, 5, 7, 4, 9));
  expect(parseYmd('null').getTime()).toBeNaN();
});
