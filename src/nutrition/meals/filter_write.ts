/*
 * Describes how a changed recipe filter is kept as a write and turned into the form for the
 * server's script.
 */
import type { MealFilters } from '../../../protocol';
import { QVApp } from '../../app';
import { app_horizontal_version } from '../../common/device';
import type { WriteKind } from '../../net';

/** A filter of the recommended meals, as the server is to know it. */
interface MealFilter {
  setting: keyof MealFilters;
  option: string;
  date_holder: string;
}

export const meal_filter: WriteKind<MealFilter, 'profile_nutrition_preferences_update_mobile'> = {
  name: 'meal_filter',
  fields: { setting: 'text', option: 'text', date_holder: 'text' },
  script: 'profile_nutrition_preferences_update_mobile',
  // The setting is part of the subject, so writes of two different filters have different
  // subjects.
  subject: ({ setting }) => `meal filter ${setting}`,
  sets: ({ setting }) => [setting],
  newest_only: true,
  // The filter is spread last: its fields would win over common ones of the same name.
  form: filter => ({ ...QVApp.net.commonFields(), app_horizontal_version, ...filter }),
};
