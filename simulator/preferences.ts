import type { Muscle, Preference, Preferences, PreferenceType } from '../protocol';
import { all_equipment } from '../protocol/equipment';

/** Equipment that a gym has without asking. */
export const gym_equipment = all_equipment.filter(({ is_in_gyms }) => is_in_gyms).map(({ id }) => id);

export const weekdays = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;

const plain: { [Type in keyof Preferences]?: `${Preferences[Type]}` } = {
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

const upper_body: Muscle[] = [
  'biceps',
  'chest',
  'deltoids',
  'forearms',
  'latissimus_dorsi',
  'rotator_cuff',
  'trapezius',
  'triceps',
];
const lower_body: Muscle[] = ['calves', 'glutes', 'hamstrings', 'quadriceps', 'shins', 'adductors'];

/** The joints that can be spared. */
export const joints = ['shoulders', 'elbows', 'wrists', 'hips', 'knees', 'ankles'] as const;

/** The records that a new account starts from. */
export function defaultPreferences(): Preference[] {
  const muscle =
    (group: Preference['group']) =>
    (type: Muscle): Preference => ({
      type,
      text: '0',
      group,
      category: 'muscles',
      display_name: type.replaceAll('_', ' '),
    });
  return [
    ...Object.entries(plain).map(([type, text]) => ({ type: type as PreferenceType, text })),
    { type: 'height' },
    { type: 'age' },
    { type: 'weight' },
    ...weekdays.map(
      (type, index): Preference => ({
        type,
        text: ['mon', 'wed', 'fri'].includes(type) ? '1' : '0',
        detail: '30',
        group: 'day_of_week',
        display_order: index + 1,
      }),
    ),
    ...upper_body.map(muscle('upper body')),
    ...lower_body.map(muscle('lower body')),
    ...joints.map(type => ({
      type,
      text: '0',
      category: 'joints_exclusion',
    })),
  ];
}
