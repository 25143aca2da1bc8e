/**
 * How the server is asked for what no workout can be shown without. The page does so while the app is being
 * loaded, and the app in the same words whenever it needs them.
 */

import type { Sent } from '../../../protocol';
import { formatYmd } from '../../platform/dates';
import { built_edition } from '../device/built_edition';
import { readNamed } from '../stored/stored_by_name';
import { userFields } from '.';

/** The user who asks, and the language of the reply. */
interface Asker {
  user_id: string | null;
  current_lang: string;
  language: string;
}

export const day_script = 'stringtest_workouts_mobile_test_resttest';
export const formats_script = 'stringtest_mobile_protocol_formats';
export const due_tests_script = 'stringtest_fitness_tests_load_for_adaptive_workout_mobile';
type DayForm = Sent<typeof day_script>;

/** In which units the phone has its sets: those that it sends, and those that come with a reply. */
export function unitsField(): { measurement_system: string | null } {
  return { measurement_system: readNamed('protocol_formats_measurement_system') };
}

/** Asks for a day's workout. What is changed or added to it stands in `wish`. */
export function dayForm(
  { user_id, current_lang, language }: Asker,
  day: string,
  wish: Partial<DayForm> = {},
): DayForm {
  return {
    ...userFields(user_id),
    ...unitsField(),
    date_holder: day,
    app_horizontal_version: built_edition,
    type: '',
    feeling_value: '',
    time_to_add: '10',
    workoutClassToAdd: 'mobility',
    addToWorkoutType: 'fullNewWorkout',
    exercise_more_fired: readNamed('exercise_more_fired') === day ? 'YES' : 'NO',
    exercise_more_fired_exord: readNamed('exercise_more_fired_exord'),
    language: current_lang,
    locale: language,
    ...wish,
  };
}

/** Asks how the sets of each kind of exercise are measured. */
export function formatsForm(
  { user_id, current_lang, language }: Asker,
  is_metric = false,
): Sent<typeof formats_script> {
  return {
    mobileSite: 'true',
    user_id,
    measurement_system: is_metric ? 'metric' : 'us_customary',
    language: current_lang,
    locale: language,
  };
}

/** Nobody is asked for tests on the day of the sign-up, nor until the reminder that was set for them. */
export function mayTestsBeDue(day: string): boolean {
  const reminder = readNamed('fitness_tests_first_date');
  const is_reminder_ahead = reminder !== null && formatYmd(new Date(reminder)) >= day;
  return readNamed('registration_date') !== day && !is_reminder_ahead;
}

/** Asks which tests the user should take before a day's workout. */
export function dueTestsForm(
  { user_id, current_lang, language }: Asker,
  day: string,
): Sent<typeof due_tests_script> {
  return {
    ...userFields(user_id),
    date_holder: day,
    language: current_lang,
    locale: language,
    os_type: 'Android',
  };
}
