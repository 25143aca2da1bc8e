import { bodyOf } from '../body';
import type { ExerciseFacts } from '../exercises';
import { joints } from '../preferences';
import { isOn, type Person } from '../world';

/** What age changes in how the user trains; which exercises they may do `allowed.ts` tells. */
const usual = {
  /** Whether they do big lifts with few repetitions and much weight. */
  lifts_heavily: true,
  /** Whether days that went well add to the experience that they told of. */
  gains_experience: true,
  /** Whether what a break has taken comes back faster than it came at first. */
  regains_quickly: true,
  /** The most seconds that they hold. */
  most_seconds: 60,
  /** How much they recover from, beside others. */
  share_of_sets: 1,
  /** How much of a weight they must be able to lift to try it. */
  least_strength: 0.7,
  /** Whether each warm-up is also for their balance. */
  needs_balance: false,
  /** What is left of the strength of the best years. */
  strength: 1,
  /** Whether they begin with less of what is fast, and rather ride or walk than run. */
  runs_less: false,
  /** The most days of a week that have runs, but for those that they have chosen for cardio. */
  days_with_runs: 7,
  /** The most experience that counts for first weights: a user may have trained for a sport, and never have lifted. */
  experience_of_lifts: 5,
  /** The least experience with which they run without walks between. */
  experience_to_run: 2,
};
/** What is other than usual, or than at a younger age, from an age on. */
const by_age: [from: number, change: Partial<typeof usual>][] = [
  [0, { lifts_heavily: false, strength: 0.9, experience_of_lifts: 2 }],
  [18, usual],
  [51, { strength: 0.85, runs_less: true, days_with_runs: 5 }],
  [61, { strength: 0.75, gains_experience: false, experience_to_run: 4 }],
  [66, { lifts_heavily: false, experience_of_lifts: 2 }],
  [70, { regains_quickly: false, share_of_sets: 0.7, least_strength: 1 }],
  [70, { most_seconds: 30, needs_balance: true, experience_to_run: Infinity }],
  [76, { strength: 0.6 }],
];

/** What holds for the user, with the joints that are to be spared, as exercises name them. */
export function careFor(person: Person): typeof usual & { spared: string[]; spares_legs: boolean } {
  const { age } = bodyOf(person);
  const changes = by_age.filter(([from]) => age >= from).map(([, change]) => change);
  const care: typeof usual = Object.assign({ ...usual }, ...changes);
  const spared = joints.filter(type => isOn(person, type)).map(type => type.slice(0, -1));
  const spares_legs = ['hip', 'knee', 'ankle'].some(joint => spared.includes(joint));
  return { ...care, needs_balance: care.needs_balance || spared.includes('hip'), spared, spares_legs };
}

/** Whether it loads a joint that is to be spared: a user who has added it all the same begins lightly. */
export function isSparing(person: Person, { joints }: ExerciseFacts): boolean {
  const { spared } = careFor(person);
  return joints.some(joint => spared.includes(joint));
}
