/*
 * Checks on a stopped clock that quick successive results lead to a single spoken line.
 */
import { expect, test } from 'vitest';
import { viewport } from '../../platform/screen';
import { moveClock, stopClock } from '../../platform/tasks';
import { sayFound } from './found_words';

test('a word typed letter by letter is told with what it has found in the end, once', () => {
  stopClock();
  viewport.add({ id: 'found', content: 'Row' });
  const said = () => [...viewport.element.querySelectorAll('.q-spoken p')].map(line => line.textContent);
  for (const count of [354, 25, 16]) {
    sayFound('found', count, 'nutrition_search_none');
    moveClock(200);
  }
  // By now 600 ms have passed since the first count but only 200 since the last; 400 more bring
  // out 16 alone.
  expect(said()).toEqual([]);
  moveClock(400);
  expect(said()).toEqual([expect.stringContaining('16')]);
});
