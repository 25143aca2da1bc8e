import { afterEach, expect, test } from 'vitest';
import { addDays, formatYmd, formatYmdHis, parseYmd, utcOffsetText, weekdayOf } from './dates';

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

test('days are calendar days, also where the clock changes and at midnight', () => {
  // In Santiago the clocks skip the midnight of 2025-09-07; Kiritimati and Niue are a day apart.
  for (const place of ['Europe/Berlin', 'America/Santiago', 'Pacific/Kiritimati', 'Pacific/Niue']) {
    process.env.TZ = place;
    expect(addDays('2025-09-06', 1)).toBe('2025-09-07');
    expect(addDays('2025-09-07', -1)).toBe('2025-09-06');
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
  expect(utcOffsetText({ getTimezoneOffset: () => minutes } as Date)).toBe(hours);
});

test('texts and dates convert both ways', () => {
  expect(formatYmdHis(new Date(2026, 0, 5, 7, 4, 9))).toBe('2026-01-05 07:04:09');
  expect(parseYmd('2026-01-05 07:04:09')).toEqual(new Date(2026, 0, 5, 7, 4, 9));
  expect(parseYmd('null').getTime()).toBeNaN();
});
