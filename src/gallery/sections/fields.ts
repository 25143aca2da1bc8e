/*
 * Shows text fields, a text area and ticks with fixed values, each field described by its class
 * instead of a type name. The fieldset sets `--label-width` once for the fields inside it, which
 * is how their labels line up.
 */
import { markup } from '../../platform/markup';
import { CheckBox, RadioField, ToggleField } from '../../platform/screen/fields/check_box';
import { EmailField, PasswordField, TextArea, TextField } from '../../platform/screen/fields/text_field';
import type { Section } from '../section';

/**
 * Both radio fields share the name 'place', which makes them one group where Gym starts as chosen.
 * The toggles take 1 and 0, while the check box takes true.
 */
export const section: Section = {
  'One label width': {
    type: 'fieldset',
    style: '--label-width: 38%',
    items: [
      { type: TextField, label: 'Full name', placeholder: 'Ann Miller', autocomplete: 'name' },
      { type: EmailField, label: 'E-mail', value: 'ann@example.com' },
      { type: PasswordField, label: 'Password', value: 'not a secret' },
      { type: TextField, label: 'Disabled', value: 'as it was', disabled: true },
    ],
  },
  'Several lines': {
    type: TextArea,
    label: 'What can we do better?',
    label_side: 'top',
    placeholder: 'Tell us',
  },
  Ticks: {
    items: [
      {
        type: CheckBox,
        label: markup`I agree to the <a href="#terms">terms of service</a> and the <a href="#privacy">privacy policy</a>`,
        label_side: 'right',
        value: true,
      },
      { type: ToggleField, label: 'Voice cues', value: 1 },
      { type: ToggleField, label: 'Music', value: 0 },
      { type: RadioField, name: 'place', label: 'Gym', value: true },
      { type: RadioField, name: 'place', label: 'Home' },
    ],
  },
};
