import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { app_horizontal_version } from '../../common/device';
import * as stored from '../../common/stored';
import type { WriteKind } from '../../net';
import { logged_meal } from './meal_write';

/** A filter of the recommended meals, as the server is to know it. */
interface MealFilter {
  setting: string;
  option: string;
  date_holder: string;
}

const meal_filter: WriteKind<MealFilter> = {
  name: 'meal_filter',
  fields: { setting: 'text', option: 'text', date_holder: 'text' },
  script: 'profile_nutrition_preferences_update_mobile.php',
  subject: ({ setting }) => `meal filter ${setting}`,
  newest_only: true,
  repeats: 1,
  form: ({ setting, option, date_holder }) => ({
    ...QVApp.net.commonFields(),
    app_horizontal_version,
    setting,
    option,
    date_holder,
  }),
};

/** Makes the writes of this folder known, which may wait since an earlier start. */
export function defineNutritionWrites(): void {
  QVApp.net.defineWrites(meal_filter, logged_meal);
}

/** Saves a filter of the recommended meals, here and at the server. */
export function saveNutritionPreference(setting: string, option: string | number): void {
  const text = String(option);
  if (QVApp.preferences.preferenceText(setting) === text) return;
  QVApp.preferences.setPreference(setting, { text, detail: '' });
  QVApp.net.makeWrite(meal_filter, { setting, option: text, date_holder: todays_date });
}

/** Earlier versions kept the filters on the phone alone. */
export function moveOldFilters(): void {
  const cuisines = ['global', 'american', 'mexican', 'italian', 'greek', 'asian', 'south_american'];
  const filters = ['recommended_meals_prep_time_input', ...cuisines.map(each => `cuisine_filter_${each}`)];
  for (const filter of filters) {
    const kept = stored.oldMealFilter(filter);
    const value = kept.get();
    if (!value) continue;
    saveNutritionPreference(filter, value);
    kept.forget();
  }
}
