/*
 * Drives reportScriptError with a mocked network and counts how often it posts. Replies are handed
 * out in order, one per post, and after each run the retry mark must be gone from storage.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bind } from '../app';
import { reportScriptError } from './error_reports';

const reportUsage = vi.fn();

beforeEach(() => {
  MemoryStorage.install();
  reportUsage.mockClear();
});

async function report(replies: boolean[], message = 'x is not a function'): Promise<number> {
  const post = vi.fn(async () => ({ ok: replies.shift()!, status: 0, text: '', asked_at: { place: 0 } }));
  bind({ net: { post, reportUsage } });
  await reportScriptError({ message } as ErrorEvent);
  expect(localStorage.getItem('submit_error_report')).toBeNull();
  return post.mock.calls.length;
}

test('a report is tried twice at most, and leaves no mark', async () => {
  expect(await report([true])).toBe(1);
  expect(await report([false, true])).toBe(2);
  expect(await report([false, false])).toBe(2);
  // The app was closed between the two tries of an earlier one.
  localStorage.setItem('submit_error_report', '1');
  // The stored 1 makes this first failure count as the second, so no retry follows and the mark is
  // dropped.
  expect(await report([false])).toBe(1);
});

test("a browser's notice that a size comes a frame later is no error", async () => {
  expect(await report([true], 'ResizeObserver loop completed with undelivered notifications.')).toBe(0);
});

test('the usage event carries the message without its quotes, and none goes without a message', async () => {
  await report([true], `can't read "a\\b"`);
  // The apostrophe becomes an asterisk, while each double quote and backslash gets a backslash
  // before it.
  expect(reportUsage).toHaveBeenCalledExactlyOnceWith('javascript_error', 'can*t read \\"a\\\\b\\"');
  await report([true], '');
  // Still one call: the mock is cleared between tests only, and an empty message skips the usage
  // event.
  expect(reportUsage).toHaveBeenCalledTimes(1);
});
