import type { Section } from '../section';

export const section: Section = {
  Text: { type: 'button', text: 'Add exercise' },
  'Icon and text': { type: 'button', icon: 'ion-plus', text: 'Add set' },
  Ripple: { type: 'button.ripple', icon: 'ion-play', text: 'Start' },
  Disabled: { type: 'button', text: 'Start', disabled: true },
};
