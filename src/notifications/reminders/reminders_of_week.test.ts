/*
 * Checks the three makers of reminders against a fixed present and fixed texts, so that ids, times
 * and the choice of text can be compared as plain lines. The time zone is set before each test, as
 * the times are local.
 */
import { beforeEach, expect, test } from 'vitest';
import { moveTo } from '../../../tests/zone';
import { formatYmdHis } from '../../platform/dates';
import type { LocalNotification } from '../../platform/phone';
import { foodReminders, motivationMessages, type Sources, workoutReminders } from './reminders_of_week';

const at = (now: string): Sources => ({
  now: new Date(now),
  encouragement: () => 'go',
  praise: () => 'done',
  pictureOf: day => `picture of ${day}`,
});
/**
 * Cuts off year and seconds: "2026-03-07 07:05:00" becomes "03-07 07:05".
 */
const shown = (reminders: readonly LocalNotification[]) =>
  reminders.map(({ id, text, time }) => `${id} ${formatYmdHis(time).slice(5, 16)} ${text}`);

beforeEach(() => moveTo('America/New_York'));

test('a workout is announced at its own time, also after the clocks have changed; a time that has passed is not', () => {
  // At 16:30 on the 6th, 07:05 has passed, so that day drops out. New York's clocks go forward on
  // 8 March 2026, between the two days that remain.
  const days = ['2026-03-06', '2026-03-07', '2026-03-11'];
  const reminders = workoutReminders(days, '07:05', 'title', at('2026-03-06T16:30'));
  expect(shown(reminders)).toEqual(['1007 03-07 07:05 go', '1011 03-11 07:05 go']);
  expect(reminders[1]!.icon).toBe('picture of 2026-03-11');
});

// Today's 09:00 stays in although it has passed. Eight reminders from id 1000 on end with 1007, a
// week later.
test('food is remembered today and for a week, at the same time of day', () => {
  const reminders = foodReminders('09:00', 'title', at('2026-03-06T16:30'), () => 'meal');
  expect([...new Set(reminders.map(({ time }) => formatYmdHis(time).slice(11)))]).toEqual(['09:00:00']);
  expect(shown(reminders).at(-1)).toBe('1007 03-13 09:00 go');
});

// Three a day make 21; today's 10:00 and 15:00 have passed, which leaves 19. Twelve a day make 84,
// less the seven from 10:00 to 16:00. Ids are given before that, so the first one left is 2002 or
// 2007.
test.each([
  ['basic', true, 19, '2002 03-06 20:00 done', '2020 03-12 20:00 go'],
  ['basic', false, 19, '2002 03-06 20:00 go', '2020 03-12 20:00 go'],
  ['nuclear', true, 77, '2007 03-06 17:00 done', '2083 03-12 21:00 go'],
] as const)('%s messages, trained today: %s', (kind, has_trained, count, first, last) => {
  const messages = shown(motivationMessages(kind, has_trained, at('2026-03-06T16:30'), 'check mark'));
  expect([messages.length, messages[0], messages.at(-1)]).toEqual([count, first, last]);
});
