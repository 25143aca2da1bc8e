import { bodyOf, kilograms_in_pound } from '../body';
import { type ExerciseFacts, exerciseCalled, firstLoad, mainMuscles } from '../exercises';
import { isMetric, type Person, preference } from '../world';
import { careFor } from './care';

/** What the user lifts, beside a user who is new to it, at each experience from 1 to 5. */
const strength_by_experience = [1, 1.25, 1.8, 2.2, 2.6];
/** What a woman lifts beside a man of her weight, by the main muscle: arms differ more than backs and legs. */
const strength_of_women: Record<string, number> = {
  chest: 0.58,
  deltoids: 0.58,
  triceps: 0.58,
  biceps: 0.6,
  latissimus_dorsi: 0.75,
};
const strength_of_women_else = 0.82;
/** What works together, so that one exercise tells of the others; and the tests that tell of all: a maximum, and the body alone. */
interface Group {
  muscles: string[];
  maximum?: { test: `${number}`; like: ExerciseFacts; with_body?: true };
  /** Users who can only do its first level haven't the strength of much experience; from another one on there is some. */
  levels?: { test: `${number}`; strong: number };
}
const groups: Group[] = [
  {
    muscles: ['chest', 'deltoids', 'triceps'],
    maximum: { test: '161', like: exerciseCalled('Barbell Bench Press') },
    levels: { test: '148', strong: 5 },
  },
  {
    muscles: ['latissimus_dorsi', 'biceps', 'trapezius'],
    maximum: { test: '195', like: exerciseCalled('Wide-Grip Lat Pulldown'), with_body: true },
    levels: { test: '801', strong: 3 },
  },
  {
    muscles: ['quadriceps', 'glutes', 'hamstrings', 'adductors', 'low_back'],
    levels: { test: '887', strong: 4 },
  },
];
/** The most experience that counts for a weak user, and the least for a strong one. */
const experience_shown = { weak: 2, strong: 3 };

/** The lightest weight that there is, and what others are apart: in kilograms and in pounds. */
const weights = {
  long_bar: { metric: [20, 2.5], pounds: [45, 5] },
  short_bar: { metric: [7.5, 2.5], pounds: [15, 5] },
  kettlebell: { metric: [4, 2], pounds: [10, 5] },
  else: { metric: [2.5, 2.5], pounds: [5, 5] },
} as const;

/** The weights that there are for an exercise. */
export function weightsFor(
  person: Person,
  { equipment, movement }: ExerciseFacts,
): Record<'lightest' | 'step', number> {
  const bar = ['curl', 'triceps_extension'].includes(movement) ? 'short_bar' : 'long_bar';
  const kind = equipment.includes(1) ? bar : equipment.includes(19) ? 'kettlebell' : 'else';
  const [lightest, step] = weights[kind][isMetric(person) ? 'metric' : 'pounds'];
  return { lightest, step };
}

/** What to begin with, by body, sex, age and experience, and by a maximum that was told. */
export function firstWeight(person: Person, facts: ExerciseFacts, reps: number, experience: number): number {
  const { maximum, levels } = strengthGroupOf(facts) ?? {};
  const level = Number(levels && preference(person, levels.test)) || 0;
  const most = level === 1 ? experience_shown.weak : 5;
  const least = levels && level >= levels.strong ? experience_shown.strong : 1;
  const told = Math.min(careFor(person).experience_of_lifts, experience);
  const strength = strength_by_experience[Math.min(most, Math.max(least, told)) - 1]!;
  const usual = strength * noviceWeight(person, facts, reps);
  const lifted_once = Number(maximum && preference(person, maximum.test)) || 0;
  if (!maximum || lifted_once <= 0) return usual;
  const lifted = lifted_once + (maximum.with_body ? inUnitsOf(person, bodyOf(person).kilograms) : 0);
  // The other exercises are new, so that a tenth less is enough.
  return (0.9 * usual * lifted) / (strength * noviceWeight(person, maximum.like, 1));
}

function strengthGroupOf(facts: ExerciseFacts): Group | undefined {
  return groups.find(({ muscles }) => muscles.includes(mainMuscles(facts)[0]!));
}

/** Whether two exercises need the same strength. */
export function areRelated(one: ExerciseFacts, other: ExerciseFacts): boolean {
  return !!strengthGroupOf(one) && strengthGroupOf(one) === strengthGroupOf(other);
}

/** The weight that is as hard to lift `reps` times as another one is so many `times`. */
export function asHard(weight: number, times: number, reps: number): number {
  return (weight * (30 + times)) / (30 + reps);
}

/** What a user of that body, sex and age lifts so many times who is new to it. */
export function noviceWeight(person: Person, facts: ExerciseFacts, reps: number): number {
  const { is_woman, lifting_mass } = bodyOf(person);
  const by_sex = is_woman ? (strength_of_women[mainMuscles(facts)[0]!] ?? strength_of_women_else) : 1;
  const strength = by_sex * careFor(person).strength;
  return inUnitsOf(person, asHard(lifting_mass * firstLoad(facts) * strength, 2, reps));
}

const inUnitsOf = (person: Person, kilograms: number) =>
  isMetric(person) ? kilograms : kilograms / kilograms_in_pound;
