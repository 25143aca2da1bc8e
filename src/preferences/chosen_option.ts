import { weekdays } from '../common/days';
import type { PreferenceChange } from './preference_change';

const chosen = 'image_button_selected';

/** Rows, fields and switches that show by themselves what is chosen. */
const unmarked_types = new Set([
  'variation_level',
  'circuiting',
  'notification_intensity',
  'difficulty_level',
  'experience_level',
  'total_time_available',
  ...weekdays,
  ...['height', 'age', 'weight'],
  ...['exclude_mobility', 'exclude_flexibility', 'exclude_endurance'],
]);
const unmarked_categories = new Set(['cardio_day', 'restricted_food_group', 'muscles_schedule', 'muscles']);
/** Their options are named after type and value, as "0" and "1" alone would say nothing. */
const two_choices = new Set(['quorva_managed_schedule', 'self_mng_time', 'gym', 'user_muscle_control']);

type Answer = Pick<PreferenceChange, 'type' | 'text' | 'category' | 'category_2nd_tier'>;

/** Marks the chosen one among the options of a pane, which has the preference's type as its id. */
export function markChosen({ type, text, category, category_2nd_tier }: Answer): void {
  const is_test = category === 'fitness_tests';
  const is_two_choice = category_2nd_tier === 'two_choice' || two_choices.has(type);
  if (unmarked_types.has(type) || unmarked_categories.has(category)) return;
  if (is_test && !is_two_choice) return;
  const pane = is_test ? `fitness_test_options_${type}` : type;
  for (const option of document.getElementById(pane)?.querySelectorAll(`.${chosen}`) ?? [])
    mark(option, false);
  const option = document.getElementById(is_two_choice ? `${pane}_${text}` : text);
  if (option) mark(option, true);
}

function mark(option: Element, is_chosen: boolean): void {
  option.classList.toggle(chosen, is_chosen);
  if (option instanceof HTMLButtonElement) option.setAttribute('aria-pressed', String(is_chosen));
}
