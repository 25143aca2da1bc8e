import { type ExerciseFacts, exerciseCalled } from '../exercises';
import { type Dose, named } from './programmes';

/** What nobody should do as often as that. */
export const heavy_only = {
  reps: 10,
  exercises: named('Deadlift, Sumo Deadlift, Rack Pull, Weighted Pull-Up'),
};
/** After a long break the body alone is enough for so many days, and as long as anything is too much. */
export const body_first = { days: 28, exercises: named('Weighted Pull-Up') };
export const [partial_squat, whole_squat] = [
  exerciseCalled('Partial Squat'),
  exerciseCalled('Bodyweight Squat'),
];
/** Only who can do the one does the other. */
export const [push_up, dip] = [exerciseCalled('Push-Up'), exerciseCalled('Bench Dip')];
/** The easier push-up for who is not to kneel. */
export const push_up_on_bench = exerciseCalled('Incline Push-Up');
/** Soon it can be more than that. */
export const first_steps = [partial_squat, exerciseCalled('Wall Push-Up')];
export const only_by_wish = exerciseCalled('Recumbent Bike');
/** What waits for whom a test has found unable to do an exercise, until they do one so often. */
export interface Preparation {
  tested: ExerciseFacts;
  done: ExerciseFacts;
  reps: number;
  movements: string[];
}
export const after_squats: Preparation = {
  tested: whole_squat,
  done: whole_squat,
  reps: 15,
  movements: ['lunge', 'side_lunge', 'split_squat', 'step_up', 'jump', 'burpee'],
};
/** The back of who can't hold a plank would give way under the legs. */
export const after_dead_bugs: Preparation = {
  tested: exerciseCalled('Forearm Plank'),
  done: exerciseCalled('Dead Bug'),
  reps: 15,
  movements: ['leg_raise', 'hollow_hold'],
};

interface Limit {
  age: number;
  mass_index: number;
}
const hard_on_back: Limit = { age: 69, mass_index: Infinity };
const hard_on_back_when_heavy: Limit = { ...hard_on_back, mass_index: 35 };
const sitting_on_heels: Limit = { age: Infinity, mass_index: 33 };
const on_one_foot: Limit = { age: 74, mass_index: 35 };
const on_one_leg_alone: Limit = { age: 59, mass_index: 30 };
const on_a_bar: Limit = { age: Infinity, mass_index: 33 };
const on_a_bar_with_weight: Limit = { age: 54, mass_index: 30 };
const on_one_arm: Limit = { age: Infinity, mass_index: 35 };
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
  sprint: [
    { age: 45, mass_index: 28 },
    { age: 49, mass_index: 30 },
  ],
  crunch: [hard_on_back, hard_on_back],
  reverse_crunch: [hard_on_back, hard_on_back],
  sit_up: [hard_on_back, hard_on_back],
  twist: [hard_on_back, hard_on_back],
  leg_raise: [hard_on_back_when_heavy, hard_on_back_when_heavy],
  hollow_hold: [hard_on_back_when_heavy, hard_on_back_when_heavy],
  'straight arms, hand to shoulder': [hard_on_back_when_heavy, hard_on_back_when_heavy],
  'overhand, wide': [on_a_bar, on_a_bar],
  'overhand, weight at belt': [on_a_bar_with_weight, on_a_bar_with_weight],
  'one leg, standing': [on_one_foot, on_one_foot],
  'standing, knee to chest': [on_one_foot, on_one_foot],
  'standing, heel to seat': [on_one_foot, on_one_foot],
  'walking, hand to opposite foot': [on_one_foot, on_one_foot],
  'front shin on floor, back leg straight': [hard_on_back, hard_on_back],
  'sitting on heels': [sitting_on_heels, sitting_on_heels],
  'free, arms forward': [on_one_leg_alone, on_one_leg_alone],
  step_up: [on_one_foot, on_one_foot],
  side_plank: [on_one_arm, on_one_arm],
  lunge: demanding,
  side_lunge: demanding,
  split_squat: demanding,
  single_leg_squat: demanding,
  'hands close': demanding,
  'chest on floor, hands lifted': demanding,
  'feet on bench': demanding,
  'feet on bench, hands together': demanding,
  jump: fast,
  mountain_climber: demanding,
  burpee: fast,
  swing: demanding,
  jump_rope: fast,
  jumping_jack: fast,
};
/** Whoever does the most of the second is used to their weight, and may do the first whatever it is. */
export const used_to_weight = new Map([
  [exerciseCalled('Reverse Lunge'), whole_squat],
  [exerciseCalled('Bodyweight Walking Lunge'), whole_squat],
  [exerciseCalled('Hand-Release Push-Up'), push_up],
]);
/** Who trains for a race with some experience and strong legs runs at any age, after so many days of walks. */
export const runs_when_old = {
  strong_legs: exerciseCalled('Assisted One-Leg Squat'),
  experience: 3,
  days: 56,
};
/** Twice too much, and nobody jumps for so many days, nor as long as all is too much. */
export const without_jumps = {
  days: 56,
  first_days_past_fifty: 28,
  movements: ['swing', ...Object.keys(limits).filter(movement => limits[movement] === fast)],
};
/** Instead of fewer repetitions, for who still grows or isn't young any more. */
export const gentle: Dose & { below_age: number; above_age: number } = {
  sets: 3,
  reps: 10,
  rest: 90,
  below_age: 18,
  above_age: 65,
};
/** Jumps and the like stay few, however long somebody trains. */
export const fast_reps = 6;
/** From then on people recover from less, come back from a break no faster than they got there, and train their balance. */
export const old_age = 70;
/** Old people hold for fewer seconds. */
export const short_holds = [10, 30, 30] satisfies [number, number, number];
/** Up to so many repetitions a set is heavy. */
export const heavy_reps = 8;
/** The share of the weight that the first set of a heavy lift has. */
export const lighter_set = 0.6;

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
