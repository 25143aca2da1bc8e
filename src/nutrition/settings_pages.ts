import { type Description, find, later } from '../platform/screen';

const preferences_id = 'nutrition_settings_carousel_item';

/** The page of the foods that the user doesn't eat, for the nutrition, the settings and the questionnaire. */
export function foodPreferencesPage(): Description {
  return later(() => import('./preferences_page').then(page => page.preferencesPage()), {
    id: preferences_id,
  });
}

/** Whether the page of the food preferences is open, in the nutrition or in the questionnaire. */
export function areFoodPreferencesOpen(): boolean {
  return find(preferences_id) !== undefined;
}

/** The page of the user's own targets, for the nutrition and the settings. */
export function customTargetsPage(): Description {
  return later(() => import('./targets/targets_page').then(page => page.targetsPage()), {
    id: 'nutrition_custom_targets_carousel_item',
  });
}
