/*
 * Clicks real buttons built by roundChoices and reads the outcome from the document. The first
 * test covers the three kinds of `chosen`: a value, undefined for no answer yet, and false for
 * buttons that never keep a mark. The second covers the picture, which depends on the stored test
 * group and on nobody being signed in.
 */
import { expect, test, vi } from 'vitest';
import { find, viewport } from '../../platform/screen';
import { defineOwnClasses } from '../../ui';
import { setKnown } from '../device';
import * as stored from '../stored';
import { roundChoices } from './round_choices';

test('one option of a pane is marked, for the eye and for a screen reader; a button that leads on never is', () => {
  defineOwnClasses();
  const choose = vi.fn();
  const options = ['1', '0'].map(value => ({ value, label: 'basic_words_easy' as const }));
  viewport.add(roundChoices('gender', '1', options, choose));
  viewport.add(roundChoices('gym', undefined, options, choose));
  viewport.add(roundChoices('tests', false, options, choose));
  // "gender_1" was marked from the start, so this click has to move the mark.
  for (const id of ['gender_0', 'gym_1', 'tests_0']) find(id)!.element.click();
  const marked = (rule: string) => [...document.querySelectorAll(rule)].map(({ id }) => id);
  expect(marked('.image_button_selected')).toEqual(['gender_0', 'gym_1']);
  expect(marked('[aria-pressed=true]')).toEqual(['gender_0', 'gym_1']);
  expect(choose.mock.calls).toEqual([['0'], ['1'], ['0']]);
});

test('some users see a picture of their answer between the options, but not in the settings', () => {
  defineOwnClasses();
  stored.ab_test_type.set('wizard_visualizations_true');
  const options = ['1', '0'].map(value => ({ value, label: 'basic_words_easy' as const }));
  const pictureOf = (type: string) => {
    viewport.add(roundChoices(type, undefined, options, vi.fn()));
    find(`${type}_1`)!.element.click();
    // Nothing was chosen at first, so this picture comes from the click.
    return find(`wizard_visualization_${type}`)!.element.querySelector('img')?.getAttribute('src');
  };
  expect(pictureOf('gym')).toBe('resources/images/visualizations/settings/gym_1.png');
  setKnown({ user_id: '7' });
  viewport.add(roundChoices('tests', false, options, vi.fn()));
  // The test group is still stored; being signed in alone keeps the picture away.
  expect(find('wizard_visualization_tests')).toBeUndefined();
  setKnown({ user_id: null });
});
