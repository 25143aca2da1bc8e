import { markup } from '../../platform/markup';
import type { Section } from '../section';

export const section: Section = {
  'One label width': {
    type: 'fieldset',
    label_width: '38%',
    items: [
      { type: 'textfield', label: 'Full name', placeholder: 'Ann Miller', autocomplete: 'name' },
      { type: 'emailfield', label: 'E-mail', value: 'ann@example.com' },
      { type: 'passwordfield', label: 'Password', value: 'not a secret' },
      { type: 'textfield', label: 'Disabled', value: 'as it was', disabled: true },
    ],
  },
  'Several lines': {
    type: 'textarea',
    label: 'What can we do better?',
    label_side: 'top',
    placeholder: 'Tell us',
  },
  Ticks: {
    items: [
      {
        type: 'checkbox',
        label: markup`I agree to the <a href="#terms">terms of service</a> and the <a href="#privacy">privacy policy</a>`,
        label_side: 'right',
        value: true,
      },
      { type: 'togglefield', label: 'Voice cues', value: 1 },
      { type: 'togglefield', label: 'Music', value: 0 },
      { type: 'radiofield', name: 'place', label: 'Gym', value: true },
      { type: 'radiofield', name: 'place', label: 'Home' },
    ],
  },
};
