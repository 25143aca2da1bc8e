import type { Preference } from '../protocol';

/** Equipment that a gym has without asking. */
export const gym_equipment = [1, 17, 5, 2, 6, 20, 13, 21, 4, 11, 10, 12, 14, 22];

/** The treadmill or the paths outdoors, which everybody has. */
export const treadmill = 22;

/** All equipment by its number, in the order of the equipment page. */
export const equipment_rows = [1, 17, 5, 2, 15, 7, 19, 6, 20, 13, 8, 16, 9, 21, 18, 4, 11, 10, 12, 3, 14, 22];

/** Equipment that can stand at home. */
export const home_equipment = [2, 19, 13, 8, 9, 21, 4, 11, 12, 14, 22];

export const weekdays = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;

const plain: Record<string, string> = {
  gender: 'male',
  goal: 'lean',
  difficulty_level: '2',
  experience_level: '2',
  quorva_managed_schedule: '1',
  gym: '1',
  total_time_available: '0',
  self_mng_time: '0',
  measurement_system: 'metric',
  user_muscle_control: '0',
  exclude_mobility: '0',
  exclude_flexibility: '0',
  exclude_endurance: '0',
  notification_intensity: '0',
  nutrition_custom_targets: 'goal',
  recommended_meals_prep_time_input: '30',
  cuisine_filter_global: '1',
  cuisine_filter_american: '1',
  cuisine_filter_mexican: '1',
  cuisine_filter_italian: '1',
  cuisine_filter_greek: '1',
  cuisine_filter_asian: '1',
  cuisine_filter_south_american: '1',
  circuiting: '0',
  adaptive_progression: '1',
  variation_level: '2',
  disable_fitness_tests: '0',
};

const upper_body = [
  'biceps',
  'chest',
  'deltoids',
  'forearms',
  'latissimus_dorsi',
  'rotator_cuff',
  'trapezius',
  'triceps',
];
const lower_body = ['calves', 'glutes', 'hamstrings', 'quadriceps', 'shins', 'adductors'];

/** The records that a new account starts from. */
export function defaultPreferences(): Preference[] {
  const muscle = (group: string) => (type: string) => ({
    type,
    text: '0',
    group,
    category: 'muscles',
    display_name: type.replaceAll('_', ' '),
  });
  return [
    ...Object.entries(plain).map(([type, text]) => ({ type, text })),
    ...['height', 'age', 'weight'].map(type => ({ type })),
    ...weekdays.map((type, index) => ({
      type,
      text: ['mon', 'wed', 'fri'].includes(type) ? '1' : '0',
      detail: '30',
      group: 'day_of_week',
      display_order: index + 1,
    })),
    ...upper_body.map(muscle('upper body')),
    ...lower_body.map(muscle('lower body')),
    ...['shoulders', 'elbows', 'wrists', 'hips', 'knees', 'ankles'].map(type => ({
      type,
      text: '0',
      category: 'joints_exclusion',
    })),
  ];
}
