import { markup } from '../platform/markup';
import type { Description } from '../platform/screen';

/** Every kind of field: empty, filled, disabled, with its label on each side. */
export const fields: Description = {
  items: [
    {
      type: 'fieldset',
      label_width: '38%',
      items: [
        { type: 'textfield', label: 'Full name', placeholder: 'Ann Miller', autocomplete: 'name' },
        { type: 'emailfield', label: 'E-mail', value: 'ann@example.com' },
        { type: 'passwordfield', label: 'Password', value: 'not a secret' },
        { type: 'textfield', label: 'Disabled', value: 'as it was', disabled: true },
      ],
    },
    { type: 'textarea', label: 'What can we do better?', label_side: 'top', placeholder: 'Tell us' },
    {
      type: 'checkbox',
      label: markup`I agree to the <a href="#terms">terms of service</a> and the <a href="#privacy">privacy policy</a>`,
      label_side: 'right',
      value: true,
    },
    { type: 'togglefield', label: 'Voice cues', value: 1 },
    { type: 'togglefield', label: 'Music', value: 0 },
    { type: 'radiofield', name: 'gallery_place', label: 'Gym', value: true },
    { type: 'radiofield', name: 'gallery_place', label: 'Home' },
    {
      layout: 'horizontal',
      item_defaults: { type: 'numpadfield', flex: 1, label_side: 'right', margin: 4 },
      items: [
        { label: 'reps', placeholder: 12, id: 'gallery_reps' },
        { label: 'kg', placeholder: 22.5, id: 'gallery_weight' },
      ],
    },
  ],
};
