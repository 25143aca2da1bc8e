import { markup } from '../../platform/markup';
import { loadSpectrumRadioButtons } from '../../ui';
import type { Section } from '../section';

const levels = [1, 2, 3, 4, 5];
const icons = (name: string, count = 5) => levels.slice(0, count).map(level => `${name}${level}`);
const choose = () => {};

export const section: Section = {
  'Two ends, one chosen': loadSpectrumRadioButtons(
    'difficulty_level',
    icons('qv-icon-intensity'),
    levels,
    ['Easy', 'Very hard'],
    { choose, chosen: '3' },
  ),
  'A text for each, with details': loadSpectrumRadioButtons(
    'recommendation_feedback',
    icons('qv-icon-intensity'),
    levels,
    ['Too light', 'Light', 'Right', 'Heavy', 'Too heavy'].map(
      text => markup`${text}<span class="parenthetical">for me today</span>`,
    ),
    {
      choose,
      header: markup`How was this set? <span class="ion-arrow-down-c"></span><span class="ion-arrow-up-c"></span>`,
      expandable: true,
    },
  ),
  'Three between placeholders': loadSpectrumRadioButtons(
    'variation_level',
    ['empty', 'qv-icon-intensity1', 'qv-icon-intensity3', 'qv-icon-intensity5', 'empty'],
    ['', 1, 2, 4, ''],
    ['Same exercises', 'Always new'],
    { choose },
  ),
  Stars: loadSpectrumRadioButtons(
    'exercise_type',
    levels.map(() => 'ion-star-outline'),
    levels,
    ['Not good', 'Great'],
    { choose, button_type: 'button.circle.icononly' },
  ),
};
