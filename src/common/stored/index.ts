/**
 * All single values that the phone keeps, each under the name of its constant: `stored.user_name.get()`. The type names the
 * folder or file beneath src/ that writes it; all others read. Record stores keep their own.
 */

import { StoredDay, StoredDayOfPage, StoredMark, StoredNumber, StoredText } from './stored_value';

// Code that needs few of these, such as the start page, gets those alone.
/* @__NO_SIDE_EFFECTS__ */
const text = <Owner extends string>(key: string) => new StoredText<Owner>(key);
/* @__NO_SIDE_EFFECTS__ */
const number = <Owner extends string>(key: string) => new StoredNumber<Owner>(key);
/* @__NO_SIDE_EFFECTS__ */
const day = <Owner extends string>(key: string) => new StoredDay<Owner>(key);
/* @__NO_SIDE_EFFECTS__ */
const mark = <Owner extends string>(key: string, on?: string) => new StoredMark<Owner>(key, on);

// The device and its user

/** The number that stands for a user without an account. */
export const pre_auth_identifier = text<'shell'>('pre_auth_identifier');
/** The app still has to report the device: at most the start page has, in part. */
export const pre_auth_identifier_partially_stored = mark<'shell'>('pre_auth_identifier_partially_stored');
/** The experiment that a new user takes part in. */
export const ab_test_type = text<'shell'>('ab_test_type');
/** The id of the signed-in user. */
export const session = text<'account/session'>('session');
export const registration_date = day<'account'>('registration_date');
export const user_name = text<'account'>('user_name');
/** The address for which this phone has asked for an account, until a user is signed in. */
export const new_account_email = text<'account'>('new_account_email');
export const biometrics_dashboard_on = text<'account'>('biometrics_dashboard_on');
export const biometrics_dashboard_on_forregistration = text<'account'>(
  'biometrics_dashboard_on_forregistration',
);
/** Where push messages reach this phone, until the server knows. */
export const device_id = text<'account'>('device_id');
export const save_user_id = mark<'account'>('save_user_id');
export const save_core_user_data_once = mark<'account'>('save_core_user_data_once', 'saved');
/** The user has rated the app. */
export const rate_us = mark<'account'>('rate_us', 'true');
/** Why nobody is signed in any more. */
export const deauthenticated_reload = mark<'account'>('deauthenticated_reload');
export const logout = mark<'account'>('logout');
export const delete_account = mark<'account'>('delete_account');
/** When that was, in ms. */
export const signed_out_at = number<'account'>('signed_out_at');

// What the server alone says of the account

export const sign_up_date = text<'account'>('sign_up_date');
export const country = text<'account'>('country');
export const android_user_notreviewed = text<'account'>('android_user_notreviewed');
export const jawbone = text<'account'>('jawbone');

// Settings of the account: `saveAccountSetting` stores them here and at the server

export const music_enabled = mark<'account/account_settings'>('music_enabled');
export const music_genre = text<'account/account_settings'>('music_genre');
export const voice_guidance_enabled = mark<'account/account_settings'>('voice_guidance_enabled');
export const timer_rest_disabled = mark<'account/account_settings'>('timer_rest_disabled');
export const timer_performance_disabled = mark<'account/account_settings'>('timer_performance_disabled');
export const timer_beep_disabled = mark<'account/account_settings'>('timer_beep_disabled');
export const recovery_disabled = mark<'account/account_settings'>('recovery_disabled');
export const fatigue_disabled = mark<'account/account_settings'>('fatigue_disabled');
/** From 1 for never to 4. */
export const notification_intensity = number<'account/account_settings'>('notification_intensity');
export const workout_reminder_time = text<'account/account_settings'>('workout_reminder_time');
export const nutrition_reminder_time = text<'account/account_settings'>('nutrition_reminder_time');
export const system_language = text<'account/account_settings'>('system_language');
export const system_of_measurement = text<'account/account_settings'>('system_of_measurement');
/** "YES" or "NO" once the user has chosen the layout of the exercise cards. */
export const exercise_card_protocol_focused_override = text<'account/account_settings'>(
  'exercise_card_protocol_focused_override',
);
/** The user was asked for the health data. */
export const healthkit_authorized = mark<'account/account_settings'>('healthkit_authorized');
export const health_data_authorized = mark<'account/account_settings'>('health_data_authorized');
export const health_data_adapt_disabled = mark<'account/account_settings'>('health_data_adapt_disabled');
export const most_recent_workout_prescribed_duration = number<'account/account_settings'>(
  'most_recent_workout_prescribed_duration',
);
/** Experiments that the server has chosen the user for. */
export const pre_workout_dashboard = mark<'account/account_settings'>('pre_workout_dashboard');
export const dashboard_enabled = mark<'account/account_settings'>('dashboard_enabled');
export const ex_list_visualization = mark<'account/account_settings'>('ex_list_visualization');
export const settings_list_visualizations = mark<'account/account_settings'>('settings_list_visualizations');
export const protocol_in_ex_list = mark<'account/account_settings'>('protocol_in_ex_list');

// First run

/** The start page shows the first pane until it is tapped. */
export const block_wizard_initialize = mark<'onboarding'>('block_wizard_initialize');
export const get_started_hardcoded_clicked = mark<'onboarding'>('get_started_hardcoded_clicked');
export const login_button_hardcoded_clicked = mark<'onboarding'>('login_button_hardcoded_clicked');
export const signup_notifications_fired = mark<'onboarding'>('signup_notifications_fired');
export const skipped_workout_reminders = mark<'onboarding'>('skipped_workout_reminders');
/** A new user is being greeted. */
export const app_guide_open = mark<'onboarding'>('app_guide_open');
/** The page of the questionnaire that a visitor was on last. */
export const questionnaire_page = text<'onboarding'>('questionnaire_page');

// Preferences and settings

export const preference_selection_local = text<'platform/data'>('preference_selection_local');
export const gender = text<'preferences'>('gender');
/** The questions that a visitor has answered: of the others the preferences hold what a new user begins with. */
export const answered_questions = text<'preferences'>('answered_questions');
/** The plan is to be made anew when the settings close. */
export const changed_settings = mark<'settings'>('changed_settings', 'yes');
/** Units or layout have changed: the app starts anew when the settings close. */
export const switch_measurement_system_reload = mark<'settings'>('switch_measurement_system_reload');
export const adaptive_progression_on = mark<'settings'>('adaptive_progression_on');
/** One 1 or 0 for each piece, as JSON: where the user always trains, and as the lists of both places were last. */
export const equipment = text<'settings'>('equipment');
export const equipment_at_gym = text<'settings'>('equipment_at_gym');
export const equipment_at_home = text<'settings'>('equipment_at_home');
/** The minutes of a week that bring most. */
export const optimal_volume = number<'settings'>('optimal_volume');
/** A user who has moved the slider keeps the time, whatever the best one becomes. */
export const time_slider_manuallychanged = mark<'settings'>('time_slider_manuallychanged', 'true');

// The app as a whole

export const date_app_last_loaded = day<'shell'>('date_app_last_loaded');
export const is_iphonex = text<'shell'>('is_iphonex');
export const submit_error_report = number<'shell'>('submit_error_report');
/** What the user looked at last: "training", "nutrition" or "dashboard". */
export const experience_saved = text<'ui'>('experience_saved');
export const upload_stored_data_count = number<'net'>('upload_stored_data_count');
export const sqm_events_second_tier_logged = text<'net'>('sqm_events_second_tier_logged');
/** Tells this phone's writes from those of the user's others. */
export const phone_name = text<'net'>('phone_name');
/** The same for the user of the phone after a log-out, until the next one. */
export const visitor_name = text<'net'>('visitor_name');
/** The number of the newest write. */
export const last_write = number<'net'>('last_write');
/** Pairs of provisional ids and the server's, as JSON. */
export const food_log_server_ids = text<'nutrition'>('food_log_server_ids');

// Training

/** The day whose workout is in memory, and the one whose workout is on the phone. */
export const downloaded_exercise_date = /* @__PURE__ */ new StoredDayOfPage<'training/plan'>(
  'downloaded_exercise_date',
);
export const stored_exercise_date = day<'training/plan'>('stored_exercise_date');
export const exercises_local = text<'platform/data'>('exercises_local');
/** What the keys begin with under which the workouts of coming days lie, each with its date. */
export const exercises_to_come = text<'platform/data'>('exercises_to_come');
export const exercises_store_length = number<'training'>('exercises_store_length');
export const library_version = text<'training/plan'>('library_version');
export const frequent_added_exercises = text<'training/exercises'>('frequent_added_exercises');
export const protocol_formats_store_length = number<'training/plan'>('protocol_formats_store_length');
export const protocol_formats_measurement_system = text<'training/plan'>(
  'protocol_formats_measurement_system',
);
export const protocol_formats_language = text<'training/plan'>('protocol_formats_language');
/** Today's list as it was last seen, behind all that it depends on. */
export const seen_list = text<'training/workout'>('seen_list');
/** Where the user trains on the day beneath: "1" for a gym, "0" for home. */
export const location_setting = text<'training/workout'>('location_setting');
export const changed_location_today = day<'training/workout'>('changed_location_today');
export const launched_app_count = number<'training/workout'>('launched_app_count');

// Where the user stands in a workout

/** Went from the list to the exercises. */
export const started_workout = day<'training/session'>('started_workout');
export const started_workout_real = day<'training/session'>('started_workout_real');
/** When the workout's time began to count: its first set, later by each long pause since. */
export const started_workout_timestamp = number<'training/session'>('started_workout_timestamp');
/** When the last set of that workout was done. */
export const last_set_timestamp = number<'training/session'>('last_set_timestamp');
/** All sets of that day were done here, and nobody was told yet that its workout is completed. */
export const unrecorded_workout = day<'training/session'>('unrecorded_workout');
/** How long that has taken. */
export const unrecorded_minutes = number<'training/session'>('unrecorded_minutes');
/** The user doesn't go on with the unfinished workout of that day. */
export const dropped_workout = day<'training/session'>('dropped_workout');
/** Had the workout planned anew. */
export const started_interacting_with_workout = day<'training/session'>('started_interacting_with_workout');
/** Asked for another workout after the one that was completed. */
export const started_exercise_more = day<'training/session'>('started_exercise_more');
/** Completed a workout: this is the calendar's day, whichever was viewed. */
export const workout_completed_today = day<'training/session'>('workout_completed_today');
export const exercise_more_fired = day<'training/session'>('exercise_more_fired');
export const exercise_more_fired_exord = text<'training/session'>('exercise_more_fired_exord');
export const training_active_index = number<'training/session'>('training_active_index');
export const training_location_date = day<'training/session'>('training_location_date');
export const training_location_exercise = number<'training/session'>('training_location_exercise');
export const activeprotocol = text<'training/session'>('activeprotocol');
export const two_sided_counter = text<'training/session'>('two_sided_counter');
export const timer_saved_date = day<'training/session'>('timer_saved_date');
export const timer_type = text<'training/session'>('timer_type');
export const timer_ex_ord = number<'training/session'>('timer_ex_ord');
export const timer_instance = number<'training/session'>('timer_instance');
export const timer_base_time = number<'training/session'>('timer_base_time');
export const timer_value = number<'training/session'>('timer_value');
/** When it was paused, if it is. */
export const timer_paused_at = number<'training/session'>('timer_paused_at');
/** The user has told how hard the set of that timer was. */
export const timer_is_rated = mark<'training/session'>('timer_is_rated');
export const viewing_preworkout = day<'training/session'>('viewing_preworkout');
export const viewing_postworkout = day<'training/session'>('viewing_postworkout');
export const viewing_adaptive_testing_holder = day<'training/session'>('viewing_adaptive_testing_holder');
export const recovery_prompt_today = day<'training/session'>('recovery_prompt_today');
export const fatigue_prompt_today = day<'training/session'>('fatigue_prompt_today');
export const fit_test_prompt_today = day<'training/session'>('fit_test_prompt_today');
export const recovery_prompt_today_completed = day<'training/session'>('recovery_prompt_today_completed');
export const fatigue_prompt_today_completed = day<'training/session'>('fatigue_prompt_today_completed');
export const fit_test_prompt_today_completed = day<'training/session'>('fit_test_prompt_today_completed');

// The end of a workout, and its sound

/** When the workout ended that was recorded last. */
export const completed_workout_timestamp = number<'training/completion'>('completed_workout_timestamp');
/** How long the first workout of a day took, in minutes, and which day that was. */
export const completed_workout_counter = number<'training/completion'>('completed_workout_counter');
export const music_available_files = text<'training/sound'>('music_available_files');
export const music_paused = day<'training/sound'>('music_paused');
export const playlist_location = number<'training/sound'>('playlist_location');
/** The day on which the playlist was drawn. */
export const playlist_location_date = day<'training/sound'>('playlist_location_date');

/** How the user felt before and after a workout, from 1 to 3, and when they said so. */
export const preworkout_feeling = number<'training/checks'>('preworkout_feeling');
export const preworkout_feeling_date = day<'training/checks'>('preworkout_feeling_date');
export const postworkout_feeling = number<'training/checks'>('postworkout_feeling');
export const postworkout_feeling_date = day<'training/checks'>('postworkout_feeling_date');
/** The sore muscles with commas between them. */
export const muscles_recovery_selected = text<'training/checks'>('muscles_recovery_selected');
export const muscles_recovery_selected_date = day<'training/checks'>('muscles_recovery_selected_date');

// Fitness tests

export const tests_today = text<'fitness_tests'>('tests_today');
export const fitness_tests_adaptive = text<'fitness_tests'>('fitness_tests_adaptive');
export const fitness_tests_details = text<'fitness_tests'>('fitness_tests_details');
/** From when on a start offers the first fitness tests, until the user has taken them or said no. */
export const fitness_tests_first_date = text<'notifications'>('fitness_tests_first_date');

// Nutrition

/** The day that the targets on the phone are of, and that of the food log there. */
export const downloaded_nutrition_date = day<'nutrition'>('downloaded_nutrition_date');
export const stored_food_log_date = day<'nutrition'>('stored_food_log_date');
export const stored_nutrition_targets_date = day<'nutrition'>('stored_nutrition_targets_date');
/** The day that the recommended foods on the phone are for. */
export const stored_recommendations_date = day<'nutrition'>('stored_recommendations_date');
export const food_log_local = text<'platform/data'>('food_log_local');
export const nutrition_targets_local = text<'platform/data'>('nutrition_targets_local');
export const nutrition_active_index = number<'nutrition'>('nutrition_active_index');
export const nutrition_content_location = text<'nutrition'>('nutrition_content_location');
export const nutrition_search_term = text<'nutrition'>('nutrition_search_term');
export const nutrition_search_position = number<'nutrition'>('nutrition_search_position');
/** As JSON. */
export const own_food_draft = text<'nutrition'>('own_food_draft');
export const nutrition_completed_today = day<'nutrition'>('nutrition_completed_today');
export const nutrition_completed_counter = number<'nutrition'>('nutrition_completed_counter');
export const body_measurement_prompted = mark<'nutrition'>('body_measurement_prompted', 'yes');
export const most_recent_prescribed_calories = text<'nutrition'>('most_recent_prescribed_calories');
export const calories_burned = text<'nutrition'>('calories_burned');
export const glycogen_burned = text<'nutrition'>('glycogen_burned');
export const calories_burned_healthapp = text<'nutrition'>('calories_burned_healthapp');

// Health data, watch and wearables

/** "connected" as long as the wearable is linked. */
export const fitbit = text<'health'>('fitbit');
export const health_data_authorized_real = mark<'health'>('health_data_authorized_real');
export const health_data_requested_count = number<'health'>('health_data_requested_count');
/** The user has refused the health data once, or the platform has. */
export const request_authorization_health = mark<'health'>('request_authorization_health', '1');
export const download_steps_date = day<'health'>('download_steps_date');
export const wearable_total_steps = text<'health'>('wearable_total_steps');
/** For how many seconds the phone is held while the workout goes on at the watch. */
export const watch_block_phone = number<'health'>('watch_block_phone');

// Insights and the dashboard

/** The day on which the server was asked for the course. */
export const viewed_quorva_101_full = day<'notifications'>('viewed_quorva_101_full');
export const show_quorva_101 = mark<'notifications'>('show_quorva_101');
/** The list of insights was put in order. */
export const set_first_insights_data = mark<'notifications'>('set_first_insights_data');
export const dashboard_showed_tooltip = day<'dashboard'>('dashboard_showed_tooltip');
export const connect_health_data_dashboard_prompt = mark<'dashboard'>('connect_health_data_dashboard_prompt');

// Known to a user who has seen the app before

export const quorva_101_welcome = day<'shell'>('quorva_101_welcome');
export const quorva_101_intelligent_progression = day<'shell'>('quorva_101_intelligent_progression');
export const quorva_101_training_modalities = day<'shell'>('quorva_101_training_modalities');
export const quorva_101_movement_planes = day<'shell'>('quorva_101_movement_planes');
export const quorva_101_muscles_and_joints = day<'shell'>('quorva_101_muscles_and_joints');
export const quorva_101_nutrition = day<'shell'>('quorva_101_nutrition');
export const quorva_101_recap_and_summary = day<'shell'>('quorva_101_recap_and_summary');
export const viewed_nutrition_guide = mark<'shell'>('viewed_nutrition_guide');
export const local_notifications_request = mark<'health'>('local_notifications_request', 'true');

// Values of which there are several of a kind

/** The body's measure came from the health platform. */
export const healthkit = (measure: 'weight' | 'height' | 'age' | 'gender') =>
  mark<'health'>(`healthkit_${measure}`, 'recorded');

/** The filters of the meals as earlier versions kept them. */
export const oldMealFilter = (filter: string) => text<'nutrition'>(filter);

/** How often an operation has failed in a row. */
export const failuresOf = (counter: FailureCounter) => number<'net'>(counter);

export type FailureCounter =
  | 'check_body_data_recorded'
  | 'check_notification_single'
  | 'delete_account_ajax'
  | 'disconnect_from_wearable_device'
  | 'download_calorie_data'
  | 'download_custom_foods'
  | 'download_dashboard_data'
  | 'download_ex_exclusions_failed'
  | 'download_exercise_reload'
  | 'download_fit_test_details'
  | 'download_food_log_reload'
  | 'download_notification_single'
  | 'download_notifications_bulk'
  | 'download_notifications_list'
  | 'download_nutrition_targets_reload'
  | 'download_recommended_foods_reload'
  | 'download_recommended_meals'
  | 'download_total_steps'
  | 'download_training_data_week'
  | `get_${'steps' | 'sleep' | 'weight' | 'height'}_call`
  | 'get_one_rm_range'
  | 'notification_deviceid_upload'
  | 'notifications_viewed_offline'
  | 'protocol_formats_download'
  | 'store_scroll_data'
  | 'store_tap_data'
  | 'store_workout'
  | 'upload_healthdata_bulk'
  | 'upload_pre_auth_data';
