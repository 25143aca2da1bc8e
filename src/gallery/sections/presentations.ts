/*
 * Shows a greeting, and parts of the app whose form depends on a flag or on logged food, both set
 * up while the module loads.
 */
import { flags, setFlags } from '../../common/device/flags';
import { startStores } from '../../nutrition/day_state';
import { mealLog } from '../../nutrition/meals/meal_log';
import { foodLog } from '../../nutrition/records';
import type { Description } from '../../platform/screen';
import { greeting } from '../../training/workout/pages/greeting';
import { navigationBar } from '../../ui/main_view';
import type { Section } from '../section';

/** What a presentation looks like that no start switches on today. */
function withFlag(flag: keyof typeof flags, describe: () => Description): Description {
  const before = flags[flag];
  setFlags({ [flag]: true });
  // Must run between the two calls of `setFlags`: the description is built at once, and code that
  // reads the flag later finds the old value again.
  const described = describe();
  setFlags({ [flag]: before });
  return described;
}

function dayOfMeals(): Description {
  startStores();
  // The stores are started first; if there is still no log, nothing is added.
  foodLog()?.add([
    { meal_class_number: 1, food_name: 'Oatmeal', nutrients: { 208: 310 } },
    { meal_class_number: 3, food_name: 'Rice with beans', nutrients: { 208: 540 } },
  ]);
  return mealLog();
}

export const section: Section = {
  'The day by meals': dayOfMeals(),
  'The dashboard as first tab': withFlag('dashboard_is_top_experience', () => ({
    ...navigationBar(),
    docked: undefined,
  })),
  'A greeting over the start button': { id: 'workout_greeting_text', content: greeting() },
};
