/*
 * Builds the list of answers that a new user starts with. The fixed texts of `plain` come first,
 * then the units, which the caller passes in, then the weekdays, the muscles and the joints. The
 * exported lists give the types that those later records are made from.
 */
import type { AnswerGroups, Muscle, Preferences, Weekday } from './answers';
import type { Preference } from './preferences';

/** In the order of the week. */
export const weekdays = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const satisfies Weekday[];

/** The joints that can be spared. */
export const joints = [
  'shoulders',
  'elbows',
  'wrists',
  'hips',
  'knees',
  'ankles',
] as const satisfies AnswerGroups['joints_exclusion'][0][];

/**
 * `satisfies` checks each name and text against `Preferences`, so a `difficulty_level` of "6"
 * doesn't compile. An empty text passes as well: height, age and weight begin without a value.
 */
const plain = {
  gender: 'male',
  goal: 'lean',
  difficulty_level: '2',
  experience_level: '2',
  quorva_managed_schedule: '1',
  gym: '1',
  total_time_available: '0',
  self_mng_time: '0',
  height: '',
  age: '',
  weight: '',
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
} satisfies { [Type in keyof Preferences]?: `${Preferences[Type]}` | '' };

const training_days: Weekday[] = ['mon', 'wed', 'fri'];

export const upper_body: Muscle[] = [
  'biceps',
  'chest',
  'deltoids',
  'forearms',
  'latissimus_dorsi',
  'rotator_cuff',
  'trapezius',
  'triceps',
];
/**
 * `core` and `lower_back` stand neither here nor in `upper_body`, so they get no record.
 */
export const lower_body: Muscle[] = ['calves', 'glutes', 'hamstrings', 'quadriceps', 'shins', 'adductors'];

/** What holds for a new user until they say otherwise, on the phone as at the server. */
export function defaultAnswers(measurement_system: Preferences['measurement_system']): Preference[] {
  const muscle = (group: Preference['group']) => (type: Muscle) => ({
    type,
    text: '0',
    group,
    category: 'muscles',
    display_name: type.replaceAll('_', ' '),
  });
  // `Object.entries` gives its keys as plain strings, hence the cast. Days without training get a
  // record too: Tuesday has the text "0", still with "30" as its detail, and the `display_order`
  // 2, since `place` counts from 0.
  return [
    ...Object.entries(plain).map(([type, text]) => ({ type: type as keyof typeof plain, text })),
    { type: 'measurement_system', text: measurement_system },
    ...weekdays.map((type, place) => ({
      type,
      text: training_days.includes(type) ? '1' : '0',
      detail: '30',
      group: 'day_of_week' as const,
      display_order: place + 1,
    })),
    ...upper_body.map(muscle('upper body')),
    ...lower_body.map(muscle('lower body')),
    ...joints.map(type => ({ type, text: '0', category: 'joints_exclusion' })),
  ];
}
