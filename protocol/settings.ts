/** Anything that stands there says so. */
type On = true | 'true' | 'YES' | '1';

/** How the app itself behaves, by setting. What was switched off has the value "remove_setting", or none. */
export interface AccountSettings {
  /**
   * The units of sets, formats and body measures on the screen. With another choice the server converts all sets, done and
   * planned, and the tests' results that are weights; the preference `measurement_system` follows.
   */
  system_of_measurement: 'metric' | 'us_customary';
  /** English in place of the phone's language. */
  system_language: 'en';

  music_enabled: On;
  /** One of `music_load_available_files`. */
  music_genre: 'electronic' | 'rock' | 'uplifting';
  voice_guidance_enabled: On;
  timer_rest_disabled: On;
  timer_performance_disabled: On;
  timer_beep_disabled: On;

  /** Questions before and after a workout. */
  recovery_disabled: On;
  fatigue_disabled: On;
  /** From 1 for never to 4. */
  notification_intensity: number;
  /** Such as "17:30". */
  workout_reminder_time: string;
  nutrition_reminder_time: string;

  /** The user was asked for the health data, has agreed, and wants no workout to follow from them. */
  healthkit_authorized: On;
  health_data_authorized: On;
  health_data_adapt_disabled: On;

  /** Cards show the sets first. */
  exercise_card_protocol_focused_override: 'YES' | 'NO';
  /** The minutes of the last workout. */
  most_recent_workout_prescribed_duration: number;
  /** Experiments that the server chooses users for. */
  pre_workout_dashboard: On;
  dashboard_enabled: On;
  ex_list_visualization: On;
  settings_list_visualizations: On;
  protocol_in_ex_list: On;
}

export type SettingName = keyof AccountSettings;
