import { create, FloatingPanel } from '../../platform/screen';
import type { Section } from '../section';

export const section: Section = {
  'Two in a row': {
    layout: 'horizontal',
    item_defaults: { type: 'numpadfield', flex: 1, label_side: 'right', margin: 4 },
    items: [
      { label: 'reps', placeholder: 12 },
      { label: 'kg', placeholder: 22.5 },
    ],
  },
  'Label above': { type: 'numpadfield', label: 'Minutes', label_side: 'top', value: 30, max_length: 3 },
  'Floating panel': {
    type: 'button',
    text: 'Open',
    handler: button =>
      create(FloatingPanel, {
        width: 200,
        padding: 16,
        content: 'Stands beside what opened it; a tap ends it.',
        listeners: { tap: panel => panel.hide() },
      }).showBy(button),
  },
};
