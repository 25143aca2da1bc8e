/** Pictures of a menu's rows, plain and selected. */
export type MenuPicture =
  | 'adaptive_progression'
  | 'app_preferences'
  | 'audio'
  | 'connect_health'
  | 'equipment'
  | 'feedback'
  | 'fitness_tests'
  | 'food_globe'
  | 'food_log'
  | 'goal'
  | 'goal_arrow'
  | 'joints'
  | 'muscles'
  | 'my_account'
  | 'my_body'
  | 'pencil'
  | 'preferences'
  | 'recommended_meals'
  | 'recovery'
  | 'schedule'
  | 'stats'
  | 'supersets'
  | 'today';

/** Those that the settings' menu has in its colourful form, too. */
export type SettingsPicture =
  | 'adaptive_progression'
  | 'app_preferences'
  | 'audio'
  | 'connect_health'
  | 'equipment'
  | 'feedback'
  | 'fitness_tests'
  | 'goal'
  | 'goal_arrow'
  | 'joints'
  | 'muscles'
  | 'my_account'
  | 'my_body'
  | 'preferences'
  | 'recommended_meals'
  | 'recovery'
  | 'schedule'
  | 'supersets';

/** Pictures of the tabs, plain and selected. */
export type TabPicture =
  | 'analyze'
  | 'insights'
  | 'nutrition'
  | 'settings'
  | 'train';

export type DialogPicture =
  | 'check'
  | 'delete'
  | 'error'
  | 'google_fit'
  | 'log_out'
  | 'remove'
  | 'settings'
  | 'wifi';
