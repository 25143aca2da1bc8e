/*
 * Drives a Followed value through series of changes and compares what its followers and waiting
 * callbacks noticed.
 */
import { expect, test, vi } from 'vitest';
import { Followed } from './followed';
import { moveClock, stopClock } from './tasks';

test('a follower that throws holds up no other, and one that has stopped hears nothing more', () => {
  const report = vi.fn();
  // guarded rethrows a follower's error in a microtask; the stub counts these and never runs them,
  // so no error reaches the test runner.
  vi.stubGlobal('queueMicrotask', report);
  const value = new Followed('rest');
  const heard: string[] = [];
  value.follow(() => {
    throw new Error('no screen');
  });
  const stop = value.follow((now, before) => heard.push(`${before} to ${now}`));
  for (const next of ['set', 'set', 'rest']) value.change(() => next);
  stop();
  value.change(() => 'end');
  // The second 'set' is no change. The throwing follower still hears 'end' after the other has
  // stopped, hence three reports.
  expect([heard, report.mock.calls.length]).toEqual([['rest to set', 'set to rest'], 3]);
  vi.unstubAllGlobals();
});

test('what waits for a value runs once, and not for what it is only in passing', () => {
  stopClock();
  const open_editors = new Followed(1);
  const run = vi.fn();
  open_editors.when(count => count === 0, run);
  // The 0 only schedules another look; by the time the clock moves the value is 1, so the wait
  // starts afresh.
  for (const count of [0, 1]) open_editors.change(() => count);
  moveClock(0);
  expect(run).not.toHaveBeenCalled();
  for (const count of [0, 2, 0]) open_editors.change(() => count);
  moveClock(0);
  expect(run).toHaveBeenCalledOnce();
});
