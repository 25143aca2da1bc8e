/*
 * Checks how the strip chooses a level: first the bare arithmetic of itemInWindow, then a
 * SlideSelect laid out on the page, which the test moves by direct calls, since this list is given
 * no scroll listeners.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bind } from '../app';
import { createStore, defineRecord } from '../platform/data';
import { markup } from '../platform/markup';
import { create, find, viewport } from '../platform/screen';
import { itemInWindow, SlideSelect } from './slide_select';

beforeEach(() => {
  // Level 3 counts as taken, whatever id is asked for.
  bind({ preferences: { preferenceText: () => '3' as never } });
  defineRecord('Level', { fields: { value: 'int', name: 'text', desc_type: 'texts', img_url: 'text' } });
});

// The window is 150 to 225 and the items are 75 wide: lefts of 100 and 191 cover 25 and 34 px of
// it, 112.5 and 187.5 cover 37.5 each, and 140 covers 65 while 231 lies outside.
test.each([
  ['most of the window', [100, 191], 0, 1],
  ['the later of equals', [112.5, 187.5], 0, 1],
  ['nothing chosen yet', [100, 191], -1, 1],
  ['the chosen one while it takes most', [140, 231], 0, 0],
])('%s', (_, lefts, chosen, picked) => {
  const items = lefts.map(left => ({ left, right: left + 75 }));
  expect(itemInWindow(items, { left: 150, right: 225 }, chosen)).toBe(picked);
});

test('on a tablet too, what comes to rest in the window is chosen and shown, wherever the strip stands', async () => {
  const records = [1, 2, 3, 4, 5, 6, 7, 8].map(value => ({ id: `${value}0`, value, name: `Level ${value}` }));
  const list = create(SlideSelect, {
    width: 300,
    margin: '0 0 0 60px',
    store: createStore({ record: 'Level', records }),
    own: { test_id: 148 },
    template: record =>
      markup`<div class="workout_item" id="select_value_${record.get('value')}" style="width: 75px; height: 75px; margin-right: 16px"></div>`,
  });
  viewport.add({
    items: [
      list,
      { id: 'fitness_test_instructions_30' },
      { type: 'button', id: 'fit_test_selection_button_148' },
    ],
  });
  // (300 − 75) / 2 puts the window in the middle. The levels are 91 px apart, so at 170 level 3 is
  // 12 px past the window's start and comes to rest at 182.
  list.query('.q-body')!.style.padding = '0 112.5px';
  list.scrollTo({ left: 170 });
  list.scrollingList();
  expect(list.selected[0]?.get('value')).toBe(3);
  list.snapToSelected();
  await vi.waitFor(() => expect(Math.abs(list.scrollOffset.left - 182)).toBeLessThan(1));
  expect(find('fitness_test_instructions_30')!.element.textContent).toContain('Level 3');
  expect(find('fit_test_selection_button_148')!.isDisabled).toBe(true);
  // Place 3 is level 4, not the stored one, so the button is enabled again.
  list.select(3);
  list.snapToSelected();
  expect(find('fit_test_selection_button_148')!.isDisabled).toBe(false);
});
