import { expect, test, vi } from 'vitest';
import { find, viewport } from '../../platform/screen';
import { defineOwnClasses } from '../../ui';
import { roundChoices } from './round_choices';

test('one option of a pane is marked, for the eye and for a screen reader; a button that leads on never is', () => {
  defineOwnClasses();
  const choose = vi.fn();
  const options = ['1', '0'].map(value => ({ value, label: 'basic_words_easy' as const }));
  viewport.add(roundChoices('gender', '1', options, choose));
  viewport.add(roundChoices('gym', undefined, options, choose));
  viewport.add(roundChoices('tests', false, options, choose));
  for (const id of ['gender_0', 'gym_1', 'tests_0']) find(id)!.element.click();
  const marked = (rule: string) => [...document.querySelectorAll(rule)].map(({ id }) => id);
  expect(marked('.image_button_selected')).toEqual(['gender_0', 'gym_1']);
  expect(marked('[aria-pressed=true]')).toEqual(['gender_0', 'gym_1']);
  expect(choose.mock.calls).toEqual([['0'], ['1'], ['0']]);
});
