/**
 * What a translation consists of, Dutch (`nl`) for example. First come files of its own:
 *
 *  1. public/res/values-nl/strings               the texts, in the form of the English file; also what the first pane,
 *                                                the reminders (notification_motivation_body_1, 2, …) and the server say
 *  2. public/resources/textfiles/nl/terms.txt    and privacy.txt
 *  3. simulator/data/exercise_names/nl.json      { "285": "Wandelen", … }: every exercise of data/exercises.json
 *                                                and exercise_words/nl.json: what else people call some of them
 *  4. simulator/data/food_names/nl.json          everyday foods and what they are counted in; all others stay English
 *  5. src/fitness_tests/levels/nl.ts             the two tests after signing up: 17 levels, as in levels/en.ts
 *  6. scripts/languages/nl.ts                   where its texts follow other rules than those below, if they do;
 *                                                checks/catalogues.ts imports it
 *  7. simulator/data/movements_nl.json           how exercises are done, which instructions.ts imports,
 *                                                and exercise_instructions/nl.json: what some do otherwise
 *
 * Then it is named in files that all languages share:
 *
 *  8. simulator/data/words.json                  what only the server says: units (the app shows three letters), tests
 *                                                and exercise_notes.json: sentences of the instructions
 *  9. src/start_page/first_pane_languages.json   and first_pane.css: the first pane, before the app has loaded
 * 10. src/platform/languages.ts                  from now on phones of that language show it
 *
 * `node scripts/run.mjs translation nl` lists what is missing or wrong, with the English texts beside it; 4 and 7 to 10 are
 * yours to remember. A text keeps the tags, the classes and the part in the sentence of its English twin; line breaks go where
 * the language wants them. To see it: `PORT=8100 npm start`, with the browser's language set to it.
 */

/** Features that only the English app offers: a translation may leave their texts out. */
export const english_only = new RegExp(
  `^(${[
    '(adaptation_quality|dashboard|feedback|goal|marketing|nutrients|time_scope)_.*',
    'screenshot_(adaptive|anywhere|flexible|intelligent|personalized|responsive|tailored)',
    'app_name|app_guide_(nutrition_.*|page[45]_body)|auth_wizard_(gym|home)_prompt',
    'basic_phrases_(before_quorva|custom_.*|good_.*|(high|medium|low)_(priority|range)|read_more|sample_data)',
    'basic_words_(connect|data|default|duration_long|ingredients|last_night|meal_.|no_none)',
    'basic_words_(priority|recorded|yesterday)|biometrics_labels_sleep|buttons_set_equipment',
    'error_music_no_connection|insights_tab_(nutrition|rec_changes|steps|train)|nav_dashboard',
    'measurements_(abbrev_seconds|hours|hours_short)|notification_(pullback_firstpanel|quorva101)_.*',
    'nutrition_(cuisine_.*|custom_targets|header_add_meal|meal_.*|recommended_.*)',
    'settings_header_(cardio_schedule.*|custom_rest_time|genre|interface_type|music.*|voice_guidance)',
    'settings_(headers|music_genres|protocol_focused_interface)_.*|settings_list_audio',
    'settings_option_(cardio_type_.*|custom_targets_.*|music|voice_guidance|.*_rest_time_(label|desc))',
    'timer_completed_notification_.*|wearables_(fake|intro|nodata|sample).*',
    'wizard_(header_goal|option_goal_.*)_v2|wizard_notification_text_.*|wizard_option_weight_target',
  ].join('|')})$`,
);

/** What only translations have: pieces of their own sentences, their reminders and the words of their stores. */
export const translations_only = new RegExp(
  `^(${[
    'ad_copy_.|store_listing_.*|notification_motivation_body_.*|search_for_food',
    'basic_words_(instructions_for_2|language_(ja|ko)|workout_reminder)',
    'dialogs_header_cant_do_this_nodays|ex_info_error_instructions_none_3',
    'settings_(header_muscles_schedule_individual_day|rate_on)_2',
  ].join('|')})$`,
);

/** Pieces of sentences: the screen puts a value right before or after them, without a blank of its own. */
export const blank_before = [
  'dialogs_body_health_app_not_disabled_3',
  'dialogs_body_text_sharing_2',
  'dialogs_body_text_timer_disable_2',
  'ex_info_error_instructions_none_2',
  'ex_info_ex_perf_distance',
  'ex_info_ex_perf_set_rep_intensity_2',
  'ex_info_ex_perf_time_pace_intensity_2',
  'ex_info_video_coming_2',
  'ex_main_set_counter_2',
  'fitness_test_header_bodyweight_2',
  'fitness_test_header_bodyweight_2_time',
  'fitness_test_header_one_rep_2',
  'timer_exercise_for',
];
export const blank_after = [
  'basic_phrases_good_afternoon',
  'basic_phrases_good_evening',
  'basic_phrases_good_morning',
  'basic_words_instructions_for',
  'dialogs_body_health_app_not_disabled_1',
  'dialogs_body_health_app_not_disabled_2',
  'dialogs_body_text_sharing_1',
  'dialogs_body_text_timer_disable_1',
  'ex_info_error_instructions_none_1',
  'ex_info_ex_perf_set_rep_intensity_1',
  'ex_info_ex_perf_time_pace_intensity_1',
  'ex_info_last_perf',
  'ex_info_rest',
  'ex_info_video_coming_1',
  'ex_main_set_counter_1',
  'ex_main_set_counter_2',
  'fitness_test_header_bodyweight_1',
  'fitness_test_header_one_rep_1',
  'health_dont_adapt',
  'nutrition_food_recommendation_1',
  'nutrition_food_recommendation_2',
  'nutrition_meal_cuisine',
  'nutrition_meal_prep_time',
  'schedule_time_per_week',
  'settings_header_muscles_schedule_individual_day',
  'settings_rate_on',
];

export const placeholders: Record<string, string> = {
  dashboard_weight_and_body_fat: '[label_lbs]',
  wearables_nodata_allconnected: '[data_point]',
  wearables_nodata_connect_another: '[data_point]',
  wizard_option_impossible: '[range]',
};

/** Where a language goes its own way; its file names only what it needs. */
export interface LanguageRules {
  /** Further English texts that it leaves out. */
  lacks?: Keys;
  /** Pieces that stand right against the value, without a blank. */
  joined?: Keys;
  /** Texts with other tags than in English. */
  other_markup?: Keys;
  /** The two tests after signing up aren't offered. */
  without_levels?: boolean;
}

type Keys = readonly (string | RegExp)[];

export const includes = (keys: Keys | undefined, key: string): boolean =>
  keys?.some(each => (typeof each === 'string' ? each === key : each.test(key))) ?? false;
