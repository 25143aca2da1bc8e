/*
 * Shows rows of choices in four shapes, with icons and values paired by their place in two arrays
 * of equal length. The texts may be fewer: two stand for the ends of the row, five name each
 * choice.
 */
import { spectrumRow } from '../../common/screen/spectrum_row';
import { markup } from '../../platform/markup';
import type { Section } from '../section';

const levels = [1, 2, 3, 4, 5];
/**
 * Level 3 gives `qv-icon-intensity3`.
 */
const icons = levels.map(level => `qv-icon-intensity${level}`);
/**
 * A choice has no effect beyond the row itself.
 */
const choose = () => {};

/**
 * Where three share the row, the outer places are filled with 'empty' icons, so that both arrays
 * still have five items.
 */
export const section: Section = {
  'Two ends, one chosen': spectrumRow({
    type: 'difficulty_level',
    question: 'How was this set?',
    icons,
    values: levels,
    texts: ['Easy', 'Very hard'],
    choose,
    chosen: '3',
  }),
  'A text for each, with details': spectrumRow({
    type: 'recommendation_feedback',
    question: 'How was this set?',
    icons,
    values: levels,
    texts: ['Too light', 'Light', 'Right', 'Heavy', 'Too heavy'].map(
      text => markup`${text}<span class="parenthetical">for me today</span>`,
    ),
    choose,
    header: markup`How was this set? <span class="ion-chevron-right"></span>`,
    expandable: true,
  }),
  'Three that share the row': spectrumRow({
    type: 'variation_level',
    question: 'How was this set?',
    icons: ['empty', 'qv-icon-intensity1', 'qv-icon-intensity3', 'qv-icon-intensity5', 'empty'],
    values: ['', 1, 2, 4, ''],
    texts: ['Same exercises', 'Always new'],
    choose,
  }),
  Stars: spectrumRow({
    type: 'exercise_type',
    question: 'How was this set?',
    icons: levels.map(() => 'ion-star-outline'),
    values: levels,
    texts: ['Not good', 'Great'],
    choose,
    button_cls: 'button_light_background button_circle_icononly',
  }),
};
