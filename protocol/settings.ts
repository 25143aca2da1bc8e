/** Any value means "on". What was switched off has the value "remove_setting", or none. */
type On = true | 'true' | 'YES' | '1';

/** How the app itself behaves, by setting. On the way each value is a text. */
export interface AccountSettings {
  /**
   * The units of sets, formats and body measures on the screen. With another choice the server converts all sets, done and
   * planned, and the tests' results that are weights; the preference `measurement_system` follows.
   */
  system_of_measurement: 'metric' | 'us_customary';
  /** Set where the user wants English in place of the phone's language. */
  system_language: 'en';

  music_enabled: On;
  /** One of `music_load_available_files`. */
  music_genre: 'electronic' | 'rock' | 'uplifting';
  voice_guidance_enabled: On;
  timer_rest_disabled: On;
  timer_performance_disabled: On;
  timer_beep_disabled: On;

  /** Before a workout nobody is asked for sore muscles and how they feel. */
  recovery_disabled: On;
  /** After a workout nobody is asked how they feel. */
  fatigue_disabled: On;
  /** How many reminders come, from 1 for none to 4. */
  notification_intensity: number;
  /** "17:30", in 24 hours. */
  workout_reminder_time: string;
  nutrition_reminder_time: string;

  /** The user was asked for the health data. */
  healthkit_authorized: On;
  /** The user has agreed. */
  health_data_authorized: On;
  /** No workout may change because of them. */
  health_data_adapt_disabled: On;

  /** Whether exercise cards show the sets first. */
  exercise_card_protocol_focused_override: 'YES' | 'NO';
  /** In minutes: how long the latest workout was planned to take. */
  most_recent_workout_prescribed_duration: number;
  /** Experiments that the server chooses users for. */
  pre_workout_dashboard: On;
  dashboard_enabled: On;
  ex_list_visualization: On;
  settings_list_visualizations: On;
  protocol_in_ex_list: On;
}

export type SettingName = keyof AccountSettings;
