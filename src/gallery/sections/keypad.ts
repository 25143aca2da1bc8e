/*
 * Shows number fields in a row, with the label above and in edit, then the keypad itself. `hidden:
 * false` and `laid_over: false` let it stand in the page; the class `q-editing` gives the editing
 * look without a tap.
 */
import { Keypad } from '../../platform/screen/fields/keypad';
import type { Section } from '../section';

export const section: Section = {
  'Two in a row': {
    layout: 'horizontal',
    item_defaults: { flex: 1, label_side: 'right', margin: 4 },
    items: [
      { type: 'numpadfield', label: 'reps', placeholder: 12 },
      { type: 'numpadfield', label: 'kg', placeholder: 22.5 },
    ],
  },
  'Label above': { type: 'numpadfield', label: 'Minutes', label_side: 'top', value: 30, max_length: 3 },
  'Being edited': { type: 'numpadfield', label: 'Minutes', label_side: 'top', value: 45, cls: 'q-editing' },
  Keypad: { type: Keypad, hidden: false, laid_over: false },
};
