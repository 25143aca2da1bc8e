/*
 * Lists button looks as plain descriptions, varying class, icon, ripple and the disabled state;
 * none has a handler, so a tap on one starts no action.
 */
import type { Section } from '../section';

export const section: Section = {
  'The one thing to do next': {
    type: 'button.ripple',
    text: 'Start workout',
    cls: 'primary_button single_button',
  },
  'What else is to be done': { type: 'button.ripple', text: 'Add set', cls: 'text_button' },
  Text: { type: 'button', text: 'Add exercise' },
  'Icon and text': { type: 'button', icon: 'ion-plus', text: 'Add set' },
  Ripple: { type: 'button.ripple', icon: 'ion-play', text: 'Start' },
  Disabled: {
    type: 'button',
    text: 'Start workout',
    cls: 'primary_button single_button',
    disabled: true,
  },
};
