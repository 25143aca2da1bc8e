import type { Preference } from '../protocol';
import { defaultAnswers } from '../protocol/default_answers';
import { all_equipment } from '../protocol/equipment';

export { joints, weekdays } from '../protocol/default_answers';

/** Equipment that a gym has without asking. */
export const gym_equipment = all_equipment.filter(({ is_in_gyms }) => is_in_gyms).map(({ id }) => id);

/** The records that a new account starts from. */
export function defaultPreferences(): Preference[] {
  return [
    ...defaultAnswers('metric'),
    { type: 'circuiting', text: '0' },
    { type: 'adaptive_progression', text: '1' },
    { type: 'variation_level', text: '2' },
    { type: 'disable_fitness_tests', text: '0' },
  ];
}
