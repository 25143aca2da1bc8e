/*
 * Follows one LateCode through failing imports until its file is there. The clock is stopped, so
 * pauses end only when the test moves it, a new call needs the code or the line returns.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LateCode } from './late_code';
import { MissingFile, noteLineBack } from './missing_files';
import { moveClock, resetClock, stopClock } from './tasks';

beforeEach(() => {
  // The pause between two attempts listens for 'online' on window.
  vi.stubGlobal('window', new EventTarget());
  stopClock();
});
afterEach(() => {
  resetClock();
  vi.unstubAllGlobals();
});

test('a missing file is asked for ever more rarely, when needed and with the line; then all happens in order', async () => {
  let is_there = false;
  let asked = 0;
  const code = new LateCode(async () => {
    asked++;
    if (!is_there) throw new MissingFile();
    return { note: (text: string) => void done.push(text) };
  });
  const done: string[] = [];
  const askedAfter = async (act: () => void) => {
    act();
    // A real timer lets the pending promise callbacks finish before the count is read.
    await new Promise(resolve => setTimeout(resolve));
    return asked;
  };
  expect(await askedAfter(() => code.whenThere.note('first'))).toBe(1);
  expect(await askedAfter(() => moveClock(1000))).toBe(2);
  // The second pause lasts 2000 ms, so half of it brings no new attempt.
  expect(await askedAfter(() => moveClock(1000))).toBe(2);
  expect(await askedAfter(() => moveClock(1000))).toBe(3);
  // This call ends the third pause, of 4000 ms, at once.
  expect(await askedAfter(() => code.whenThere.note('second'))).toBe(4);
  is_there = true;
  expect(await askedAfter(noteLineBack)).toBe(5);
  expect(done).toEqual(['first', 'second']);
  expect(await askedAfter(() => moveClock(600_000))).toBe(5);
});
