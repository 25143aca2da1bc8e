/*
 * Builds rows with spectrumRow and checks them in the rendered page: first the mark and the value
 * handed on, then whether a word under an option can be tapped as part of it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { find, viewport } from '../../platform/screen';
import { defineOwnClasses } from '../../ui';
import { spectrumRow } from './spectrum_row';

beforeEach(defineOwnClasses);

test('a choice is marked alone in its row, and its value handed on', () => {
  const choose = vi.fn();
  viewport.add(
    spectrumRow({
      type: 'difficulty_level',
      question: 'How hard?',
      icons: ['a', 'b', 'c'],
      values: [1, 2, 3],
      texts: ['easy', 'hard'],
      choose,
    }),
  );
  for (const value of [1, 3]) find(`difficulty_level${value}`)!.element.click();
  const marked = [...document.querySelectorAll('.image_button_selected')].map(element => element.id);
  expect(marked).toEqual(['difficulty_level3']);
  // Values go in as numbers and come out as strings, since the row converts them.
  expect(choose.mock.calls).toEqual([['1'], ['3']]);
});

test('the word under a round option belongs to it', () => {
  viewport.add(
    spectrumRow({
      type: 'feeling',
      question: 'How are you?',
      icons: ['a', 'b', 'c'],
      values: [1, 2, 3],
      texts: ['bad', 'fine', 'great'],
      choose: vi.fn(),
    }),
  );
  // Text ids count positions from 0, button ids end in the value: "feeling_text_1" belongs to
  // "feeling2".
  const { x, y, width, height } = document.querySelector('#feeling_text_1')!.getBoundingClientRect();
  const hit = document.elementFromPoint(x + width / 2, y + height / 2);
  // The words stand in a container of their own, outside the buttons, so this depends on the
  // styles.
  expect(hit?.closest('button')?.id).toBe('feeling2');
});
