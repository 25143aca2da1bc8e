import { find, laterPanes } from '../platform/screen';

const preferences_id = 'nutrition_settings_carousel_item';

export const { preferencesPage: foodPreferencesPage } = laterPanes(() => import('./preferences_page'), {
  preferencesPage: preferences_id,
});
export const { targetsPage: customTargetsPage } = laterPanes(() => import('./targets/targets_page'), {
  targetsPage: 'nutrition_custom_targets_carousel_item',
});

/** Whether the page of the food preferences is open, in the nutrition or in the questionnaire. */
export function areFoodPreferencesOpen(): boolean {
  return find(preferences_id) !== undefined;
}
