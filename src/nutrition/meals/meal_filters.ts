/*
 * Names the recipe filters and saves what the user chooses, first as a preference on the phone and
 * then as a write to the server. Filters left in the older storage take the same path once.
 */
import type { MealFilters } from '../../../protocol';
import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import * as stored from '../../common/stored';
import { type Content, richText } from '../../platform/markup';
import { meal_filter } from './filter_write';

export const cuisines = [
  'global',
  'american',
  'mexican',
  'italian',
  'greek',
  'asian',
  'south_american',
] as const;
export const time_filter = 'recommended_meals_prep_time_input';
export type Cuisine = (typeof cuisines)[number];
export const cuisineFilter = (cuisine: Cuisine) => `cuisine_filter_${cuisine}` as const;

/** How the filters call a recipe's cuisine. */
export function cuisineName(cuisine: string): Content {
  // Only the given name is lowercased, as the list is lowercase already: "Italian" finds
  // "italian". An unknown cuisine is shown as it came.
  const known = cuisines.find(each => each === cuisine.toLowerCase());
  return known ? richText(`nutrition_cuisine_${known}`) : cuisine;
}

/** Saves a filter of the recommended meals, here and at the server. */
export function saveNutritionPreference(setting: keyof MealFilters, option: string | number): void {
  const text = String(option);
  // Compared as text, so 30 equals a stored "30" and causes no second write.
  if (QVApp.preferences.preferenceText(setting) === text) return;
  QVApp.preferences.setPreference(setting, { text, detail: '' });
  QVApp.net.makeWrite(meal_filter, { setting, option: text, date_holder: viewed_day });
}

/** Earlier versions kept the filters on the phone alone. */
export function moveOldFilters(): void {
  // Each old value is forgotten only after it has been saved, so a later run finds nothing to
  // move.
  for (const filter of [time_filter, ...cuisines.map(cuisineFilter)] as const) {
    const kept = stored.oldMealFilter(filter);
    const value = kept.get();
    if (!value) continue;
    saveNutritionPreference(filter, value);
    kept.forget();
  }
}
