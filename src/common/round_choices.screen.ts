/*
 * Checks in a rendered page that a tap moves the mark within its own pane, by class and by
 * aria-pressed alike, and that every tap reaches its action.
 */
import { expect, test, vi } from 'vitest';
import { find, viewport } from '../platform/screen';
import { defineOwnClasses } from '../ui';
import { roundChoices } from './round_choices';

test('one option of a pane is marked, for the eye and for a screen reader; a button that leads on never is', () => {
  defineOwnClasses();
  const choose = vi.fn();
  const choice = (id: string, is_chosen?: boolean) => ({ id, icon: '', label: id, is_chosen, choose });
  viewport.add(roundChoices([choice('female', true), choice('male', false)]));
  viewport.add(roundChoices([choice('gym_1', false), choice('gym_0', false)]));
  viewport.add(roundChoices([choice('continue'), choice('skip')]));
  // "male" takes the mark from "female", "gym_1" gets the first mark of its pane, and "skip",
  // which has no is_chosen, stays unmarked.
  for (const id of ['male', 'gym_1', 'skip']) find(id)!.element.click();
  const marked = (rule: string) => [...document.querySelectorAll(rule)].map(({ id }) => id);
  expect(marked('.image_button_selected')).toEqual(['male', 'gym_1']);
  expect(marked('[aria-pressed=true]')).toEqual(['male', 'gym_1']);
  expect(choose).toHaveBeenCalledTimes(3);
});
