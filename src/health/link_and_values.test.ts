/*
 * Checks three functions that turn text into a decision or into values, without a screen: the
 * outcome of a linking window's address, the values by day, and whether a reply is a message.
 */
import { expect, test } from 'vitest';
import { sleepByDay, stepsByDay } from './day_values';
import { isMessage } from './upload';
import { linkOutcome } from './wearable_link';

const server = 'https://coach.example';
/**
 * The server's address inside another site's query doesn't count, nor does a page of the same name
 * on another host.
 */
const pages: [string, ReturnType<typeof linkOutcome>][] = [
  [`${server}/Scripts/Oauth/fitbit_confirm_new_user.php?code=7`, 'connected'],
  [`${server}/Training.html`, 'connected'],
  [`${server}/Training.html?error=access_denied`, 'failed'],
  [`${server}/Scripts/Oauth/fitbit_authenticate_new_user.php`, undefined],
  [`https://maker.example/consent?next=${server}/Scripts/Oauth/fitbit_confirm_new_user.php`, undefined],
  ['https://maker.example/Training.html', undefined],
];

test.each(pages)('the page %s of the window means %s', (address, outcome) => {
  expect(linkOutcome(address, server)).toBe(outcome);
});

test('the night counts for the day it ends on, all its phases together', () => {
  const night = (end_date: string, value: object) => ({ startDate: '2026-03-08', endDate: end_date, value });
  const phases = { 'sleep.deep': { duration: 5_400_000 }, 'sleep.rem': { duration: 90_000 } };
  const activities = [
    night('2026-03-09', { ...phases, walking: { duration: 600_000 } }),
    night('2026-03-10', { walking: { duration: 600_000 } }),
  ];
  // 5,400,000 + 90,000 ms are 91.5 minutes. Walking is left out, and a day with nothing but
  // walking gets no entry instead of a zero.
  expect(sleepByDay(JSON.stringify(activities))).toEqual({ '2026-03-09': 91.5 });
  expect(stepsByDay('[{"startDate":"2026-03-09","endDate":"2026-03-10","value":"8000"}]')).toEqual({
    '2026-03-09': 8000,
  });
});

test('of the replies to an upload, a sentence alone is a message', () => {
  const replies = [
    '',
    'ok',
    'You slept well.<br>Enjoy!',
    '<!doctype html><h1>Bad gateway</h1>',
    '{"error":1}',
    'null',
  ];
  // 'ok' fails by its length, the others by how they begin or by being a bare null.
  expect(replies.filter(isMessage)).toEqual(['You slept well.<br>Enjoy!']);
});
