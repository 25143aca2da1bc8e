import { bodyOf } from '../body';
import type { ExerciseFacts } from '../exercises';
import { joints } from '../preferences';
import { isOn, type Person } from '../world';

/** What age changes in how somebody trains; which exercises they may do `allowed.ts` tells. */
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
};
const past_sixty = { ...usual, gains_experience: false };
const past_sixty_five = { ...past_sixty, lifts_heavily: false };
const old = {
  regains_quickly: false,
  most_seconds: 30,
  share_of_sets: 0.7,
  least_strength: 1,
  needs_balance: true,
};
/** The first line that somebody's age is up to holds. */
const by_age: [up_to: number, typeof usual][] = [
  [17, { ...usual, lifts_heavily: false }],
  [60, usual],
  [65, past_sixty],
  [69, past_sixty_five],
  [Infinity, { ...past_sixty_five, ...old }],
];

/** What holds for somebody, with the joints that are to be spared, as exercises name them. */
export function careFor(person: Person): typeof usual & { spared: string[] } {
  const { age } = bodyOf(person);
  const [, care] = by_age.find(([most]) => age <= most)!;
  const spared = joints.filter(type => isOn(person, type)).map(type => type.slice(0, -1));
  return { ...care, needs_balance: care.needs_balance || spared.includes('hip'), spared };
}

/** Whether it loads a joint that is to be spared: who may do it all the same does it lightly, and ten times or more. */
export function isSparing(person: Person, { joints }: ExerciseFacts): boolean {
  const { spared } = careFor(person);
  return joints.some(joint => spared.includes(joint));
}
