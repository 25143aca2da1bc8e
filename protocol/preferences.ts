import type { AnswerGroups, AnswerName, MealFilters, Muscle, PreferenceType } from './answers';
import type { Day, Edition, HoursFromUtc, Language, Noted, Nothing, OfDay, User } from './fields';
import type { WeekExercise } from './plan';

/** What the server keeps of an answer. */
export interface Preference {
  type: PreferenceType;
  /** The value as in `answers.ts`, such as "2". */
  text?: string;
  /**
   * A second value: the minutes of a weekday, "45", or a nutrient's target,
   * `{"range_low":"50","range_high":"60","priority":2}`.
   */
  detail?: string;
  group?: 'day_of_week' | 'nutrient_target' | 'upper body' | 'lower body';
  /** The group of the type: a name of `AnswerGroups`. */
  category?: string;
  /** In English, and not shown. */
  display_name?: string;
  /** The place of a weekday, 1 for Monday. */
  display_order?: number;
  url?: string;
}

/** A muscle that is to be trained on a weekday, from 1 for Monday to 7. */
export interface ScheduledMuscle {
  type: Muscle;
  day_of_week: number;
  text: 1;
}

interface Answered extends User, Edition, Language {
  /** The type of the answer, its value, and a second one where `answers.ts` names it. */
  fieldName: AnswerName;
  selectionVal: string;
  detailVal: string;
  /** The group of the type, if it has one. */
  category: keyof AnswerGroups | '';
  /** How a piece of equipment, or a muscle of a weekday, is to be from now on; without it the answer turns it over. */
  is_on: boolean | '';
  /** When the answer is sent, which may be days after it was given: the plan from then on follows it. */
  date_holder: Day;
  mobile_wiz_date: Noted<Day>;
  /** When it was given. The history of the weight has it there. */
  given_on: Day;
  time_zone: Noted<HoursFromUtc>;
  /** "manual_input" or "healthkit" for a measure of the body, else empty. */
  source: Noted;
  /** "register" before the sign-up, "auth_wizard" for the questionnaire after it, else empty. */
  source_page: Noted;
  ab_test_type: Noted;
}

/** What the user has told the coach. */
export interface PreferenceScripts {
  /** Takes in one answer of an account. The week is then planned anew; null where no day is trained. */
  stringtest_profile_preferences_update_mobile: { sent: Answered; answer: WeekExercise[] | null };
  /** The same for a visitor. */
  stringtest_profile_preferences_sessions_update_mobile_wizard: {
    sent: Answered;
    answer: WeekExercise[] | null;
  };
  /** All answers of an account. */
  stringtest_profile_settings_load_mobile: { sent: User & Language; answer: Preference[] };
  /** Which muscles the user wants trained on which weekday. */
  profile_muscles_schedule_load_mobile: {
    sent: User & Edition & Language;
    answer: ScheduledMuscle[];
  };
  /** Which equipment there is where the user always trains: 1 or 0 for each piece, in the order of `all_equipment`. */
  profile_equipment_access_load_mobile: { sent: User; answer: (0 | 1)[] };
  /** Keeps a filter of the recommended meals: its name, and its value such as "30" or "1". */
  profile_nutrition_preferences_update_mobile: {
    sent: OfDay & Edition & { setting: keyof MealFilters; option: string };
    answer: Nothing;
  };
}
