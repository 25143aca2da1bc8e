/*
 * Checks the rules that the phone's operations share: when callbacks run, what happens without
 * plug-ins, what the test driver records, and how sharing copes with a slow picture. Calls answer
 * later, so the tests let pending work settle before they look at the outcome.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { credentials } from './credentials';
import { google } from './google';
import './index';
import { ask } from './layer';
import { share } from './share';
import { test_settings } from './test_driver';
import { timer } from './timer';

/**
 * A timer runs after the promise callbacks already queued, so answers that need no real waiting
 * are in by then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

afterEach(() => {
  test_settings.plugins = 'now';
});

test('an operation answers once, after the call has returned, and throws nothing', async () => {
  const answers: string[] = [];
  const ok = (value: string) => answers.push(`ok ${value}`);
  const fail = (text: string) => answers.push(`fail ${text}`);
  ask('a.works', [], () => 'done', ok, fail);
  ask(
    'a.throws',
    [],
    () => JSON.parse('{'),
    ok,
    () => fail('thrown'),
  );
  ask('a.rejects', [], () => Promise.reject(new Error('no')), ok, fail);
  // With no callback to take it, the rejection must not surface as an unhandled one, which would
  // fail the run.
  ask('a.unheard', [], () => Promise.reject(new Error('no')));
  expect(answers).toEqual([]);
  await settled();
  // Sorted, since the order in which the operations settle is not part of the rule.
  expect(answers.sort()).toEqual(['fail no', 'fail thrown', 'ok done']);
});

test('without plug-ins calls are ignored, but for the watch bridge', async () => {
  test_settings.plugins = 'never';
  const answered = vi.fn();
  credentials.initializeSecureLock(answered, answered);
  expect(timer.schedule(5)).toBe(0);
  watchkit.checkWatchCommands(answered, answered);
  await settled();
  // Both calls share one mock, so the single answer is the watch bridge's.
  expect(answered).toHaveBeenCalledTimes(1);
});

test('a test sets the answers and sees the calls, but no password', async () => {
  const account = { email: 'a@b.c', displayName: 'Ann', userId: '7', idToken: 't' };
  globalThis.successGoogleAuth = vi.fn();
  phone_test!.answer('google.signIn', 'ok', account);
  google.signIn('');
  credentials.save('a@b.c', 'secret', 'Ann', '');
  await settled();
  expect(globalThis.successGoogleAuth).toHaveBeenCalledWith(account);
  expect(phone_test!.calls('credentials').at(-1)?.operation).toBe('credentials.save');
  expect(JSON.stringify(phone_test!.calls('credentials'))).not.toContain('secret');
});

test('a picture that comes too late isn’t shared, and a second tap is no failure', async () => {
  const sheet = vi.fn().mockRejectedValue(new DOMException('One is open', 'InvalidStateError'));
  vi.stubGlobal('navigator', { share: sheet, canShare: () => true });
  // This fetch never answers and ends only when its signal aborts, after 2000 ms in
  // `fetchPicture`. The message then goes out with the picture's address instead of a file.
  vi.stubGlobal('fetch', (_: string, { signal }: RequestInit) => {
    return new Promise((_resolve, reject) => signal!.addEventListener('abort', reject));
  });
  const failed = vi.fn();
  share.post('twitter', 'Done', '/squat.jpg', undefined, failed);
  // A browser lets a page share something for five seconds after a tap.
  await vi.waitFor(() => expect(sheet).toHaveBeenCalledWith({ text: 'Done /squat.jpg' }), 4000);
  await settled();
  expect(failed).not.toHaveBeenCalled();
  vi.unstubAllGlobals();
});
