import { exerciseCalled } from './exercises';
import { type Dose, named } from './programmes';

/** What nobody should do more than ten times. */
export const heavy_only = named('Deadlift, Sumo Deadlift, Rack Pull, Weighted Pull-Up');
export const whole_squat = exerciseCalled('Bodyweight Squat');
export const only_by_wish = exerciseCalled('Recumbent Bike');
/** What nobody does before that. */
export const after_squats = ['lunge', 'side_lunge', 'split_squat', 'jump', 'burpee'];

interface Limit {
  age: number;
  mass_index: number;
}
const fast: [Limit, Limit] = [
  { age: 45, mass_index: 28 },
  { age: 60, mass_index: 32 },
];
const demanding: [Limit, Limit] = [
  { age: 65, mass_index: 33 },
  { age: 75, mass_index: 38 },
];
/** Whose joints and balance are up to it: in the first two months of somebody with little experience, and later. */
export const limits: Record<string, [Limit, Limit]> = {
  run: [
    { age: 50, mass_index: 30 },
    { age: 75, mass_index: 36 },
  ],
  sprint: fast,
  lunge: demanding,
  side_lunge: demanding,
  split_squat: demanding,
  single_leg_squat: demanding,
  'hands close': demanding,
  'feet on bench': demanding,
  'feet on bench, hands together': demanding,
  jump: fast,
  burpee: fast,
  jump_rope: fast,
  jumping_jack: fast,
};
/** Instead of fewer repetitions, for who still grows or isn't young any more. */
export const gentle: Dose & { from_age: number; to_age: number } = {
  sets: 3,
  reps: 10,
  rest: 90,
  from_age: 18,
  to_age: 65,
};
/** Jumps and the like stay few, however long somebody trains. */
export const fast_reps = 6;
/** Up to so many repetitions a set is heavy. */
export const heavy_reps = 8;
/** The share of the weight that the first set of a heavy lift has. */
export const lighter_set = 0.6;

/** A hard piece in seconds, with the easy one after it, and how many there are by experience. */
export const hard_pieces = { time: 30, active_rest: 90, most: [4, 6, 8, 9, 10] };
/** So many minutes a day of hard pieces takes, with what is easy before them. */
export const hard_day = 30;

/** Who lifts on so many days a week has long days with few sets, and rests up to so many seconds longer. */
export const often = { days: 5, longer_rest: 30 };

/** They need a day until they are fresh again. */
export const slow_to_recover = [
  'quadriceps',
  'hamstrings',
  'glutes',
  'chest',
  'latissimus_dorsi',
  'deltoids',
];
