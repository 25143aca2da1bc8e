import type { SeededRandom } from './random';

/** One thing that a user does, or that happens to the phone. Shares from 0 to 1 pick among what is on screen. */
export type Step =
  | { do: 'tick' | 'edit' | 'remove_exercise'; exercise: number; set: number; value: number }
  | { do: 'add_exercise' }
  | { do: 'add_food' }
  | { do: 'edit_food' | 'remove_food'; food: number; value: number }
  /** The place, a piece of equipment or another answer in the settings. */
  | { do: 'change_setting'; setting: number }
  | { do: 'change_day'; by: 1 | -1 }
  | { do: 'look_around' }
  | { do: 'reload' }
  | { do: 'line'; line: Line };

/** The scripts that take in what the user changes. */
export const write_scripts = [
  'workouts_exercise_parameters_change_mobile_test2',
  'workouts_exercise_search_add_mobile',
  'workouts_delete_exercise',
  'nutrition_add_to_food_log',
  'nutrition_update_food_quantity',
  'nutrition_food_log_remove',
  'stringtest_profile_preferences_update_mobile',
];

/** How the line to the server behaves. */
export const lines = [
  'good',
  'slow',
  'flaky',
  'refusing',
  'silent',
  'offline',
  // Breaks for 1 to 5 s, and is good again.
  'gap',
  // One kind of write alone gets no answer, is refused, or gets an error page that calls itself a success.
  'one_hangs',
  'one_refused',
  'one_garbled',
  // The app dies as soon as it has the reply to one kind of write.
  'one_deadly',
] as const;
export type Line = (typeof lines)[number];

const weights: Record<Step['do'], number> = {
  tick: 30,
  edit: 15,
  add_exercise: 8,
  remove_exercise: 6,
  add_food: 10,
  edit_food: 6,
  remove_food: 4,
  change_setting: 20,
  change_day: 5,
  look_around: 6,
  reload: 5,
  line: 11,
};
const steps = Object.entries(weights).flatMap(([name, weight]) => Array(weight).fill(name)) as Step['do'][];

/** The next step of a random use of the app; `line` for a bad line only now and then stays bad. */
export function randomStep(random: SeededRandom): Step {
  const step = random.of(steps);
  switch (step) {
    case 'tick':
    case 'edit':
    case 'remove_exercise':
      return { do: step, exercise: random.next(), set: random.next(), value: random.below(100) };
    case 'edit_food':
    case 'remove_food':
      return { do: step, food: random.next(), value: 1 + random.below(8) / 2 };
    case 'change_setting':
      return { do: step, setting: random.next() };
    case 'change_day':
      return { do: step, by: random.chance(0.5) ? 1 : -1 };
    case 'line':
      return { do: step, line: random.of(lines) };
    default:
      return { do: step };
  }
}

/** What a server in trouble answers, or the gateway in front of it. */
export const randomStatus = (random: SeededRandom): number => random.of([500, 502, 503, 504]);
