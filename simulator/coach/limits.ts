import { type ExerciseFacts, exerciseCalled, exercises, type Movement } from '../exercises';
import { named } from './programmes';

/** What nobody should do as often as that. */
export const heavy_only = {
  reps: 10,
  exercises: named('Deadlift, Sumo Deadlift, Rack Pull, Weighted Pull-Up'),
};
export const whole_squat = exerciseCalled('Bodyweight Squat');
/** Only a user who can do the one does the other. */
export const [push_up, dip] = [exerciseCalled('Push-Up'), exerciseCalled('Bench Dip')];
/** The easier push-up for users who are not to kneel, and a bike like an armchair; others only do them by their own wish. */
export const for_sore_knees = named('Incline Push-Up, Recumbent Bike');
/** A walk does them good: one that is neither fast nor uphill. */
export const for_sore_legs = named('Walking, Treadmill Walking');
/** Soon it can be more than that. */
export const first_steps = named('Partial Squat, Wall Push-Up');
/** So many repetitions show that the user is ready for more. */
export const enough_reps = 15;
/** What waits for a user whom a test has found unable to do an exercise, until they do one so often. */
export type Preparation = Record<'tested' | 'done', ExerciseFacts> & { movements: Movement[] };
export const after_squats: Preparation = {
  tested: whole_squat,
  done: whole_squat,
  movements: ['lunge', 'side_lunge', 'split_squat', 'step_up', 'jump', 'burpee'],
};
/** The back of a user who can't hold a plank would give way under the legs. */
export const after_dead_bugs: Preparation = {
  tested: exerciseCalled('Forearm Plank'),
  done: exerciseCalled('Dead Bug'),
  movements: ['leg_raise', 'hollow_hold'],
};

/** What bends or turns the trunk. */
export const crunches: Movement[] = ['crunch', 'reverse_crunch', 'sit_up', 'twist'];

/** Up to which age and weight for height people are up to an exercise. */
type Limit = Record<'age' | 'mass_index', number>;
/** In the first two months of a user with little experience, and later. */
type Limits = [at_first: Limit, later: Limit];
const limit = (age: number, mass_index: number): Limit => ({ age, mass_index });
const always = (age: number, mass_index: number): Limits => [limit(age, mass_index), limit(age, mass_index)];
const runs: Limits = [limit(50, 30), limit(75, 36)];
const demanding: Limits = [limit(65, 33), limit(69, 38)];
const on_one_foot = always(74, 35);
const fast: Movement[] = ['jump', 'burpee', 'jump_rope', 'jumping_jack'];
/** Families of exercises, and after them single ones for which something else holds. */
const limited: [Limits, families: Movement[], exercises?: string][] = [
  [runs, ['run']],
  [[limit(45, 28), limit(49, 30)], [], 'Sprint Intervals'],
  [[limit(45, 28), limit(60, 32)], fast],
  [demanding, ['lunge', 'side_lunge', 'split_squat']],
  [always(69, 33), ['single_leg_squat']],
  [demanding, ['mountain_climber', 'swing', 'handstand_press']],
  [demanding, [], 'Close Push-Up, Hand-Release Push-Up, Decline Push-Up, Decline Close Push-Up'],
  // Hard on the back
  [always(69, 33), crunches],
  [always(74, Infinity), [], 'Barbell Squat, Smith Machine Squat, Barbell Lunge, Barbell Good Morning'],
  [always(69, 35), ['leg_raise', 'hollow_hold'], 'Plank Shoulder Tap, Pigeon Stretch'],
  [on_one_foot, ['step_up'], 'One-Leg Calf Raise, Standing Barbell Calf Raise, Standing Quad Stretch'],
  [on_one_foot, [], 'Walking Knee Hugs, Walking Quad Pulls, Walking High Kicks'],
  [always(49, 30), [], 'One-Leg Squat'],
  // On one arm, on a bar, and on the heels
  [always(Infinity, 35), ['side_plank']],
  [always(Infinity, 33), [], 'Pull-Up, Kneeling Shin Stretch'],
  [always(54, 30), [], 'Weighted Pull-Up'],
];
const limits_by_exercise = new Map(
  limited.flatMap(([limits, families, names]) => {
    const rows = exercises.filter(row => families.includes(row.movement));
    return [...rows, ...(names ? named(names) : [])].map(row => [row, limits] as const);
  }),
);

/** Whose joints and balance are up to an exercise, if not everybody's. */
export function limitFor(row: ExerciseFacts, is_new: boolean): Limit | undefined {
  return limits_by_exercise.get(row)?.[is_new ? 0 : 1];
}

export const jumps: Movement[] = ['swing', ...fast];
/** Jumps and the like stay few, however long the user trains. */
export const fast_reps = 6;
/** The share of the weight that the first set has. */
export const lighter_set = 0.6;
/** So many days a weight stays; by how much it grows then, each of the first times, and beside a beginner's ever. */
export const growth_of_loads = { days: 7, most: 1.1, first_times: 3, at_first: 1.2, ever: 4 };
/** They come after so many weeks that each had runs, on few days of one, and not for a user who is very thin. */
export const sprints = { weeks_with_runs: [1, 2, 3, 4], a_week: 2, least_mass_index: 17.5 };
/** The days of a week that may have hard training. */
export const most_days = 6;
/** A run of more minutes is no more than this share of a week's running, unless the user wants that day to be long. */
export const long_run = { minutes: 60, share: 1 / 3 };

/** They need a day until they are fresh again. */
export const slow_to_recover = 'quadriceps hamstrings glutes chest latissimus_dorsi deltoids'.split(' ');
