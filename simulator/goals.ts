import type { Goal, Modality } from '../protocol';

/** How much of an exercise is done. */
export interface Dose {
  modality: Modality;
  sets: number;
  reps: number;
  rest: number;
}

export interface GoalPlan {
  /** In turn on the training days of a week. */
  doses: Dose[];
  /** The kinds of cardio that end a workout, in turn as well; any kind where none is named. */
  cardio?: string[];
  /** What the sport needs first, while the user is fresh. */
  muscles?: string[];
  /** Most of the time goes to long holds, once the lifts have warmed the muscles. */
  stretches?: true;
}

const heavy: Dose = { modality: 'strength', sets: 4, reps: 5, rest: 90 };
const muscle: Dose = { modality: 'controlled_range', sets: 4, reps: 10, rest: 60 };
const varied: Dose = { modality: 'controlled_range', sets: 3, reps: 12, rest: 45 };
const fast: Dose = { modality: 'dynamic', sets: 4, reps: 6, rest: 60 };
const light: Dose = { modality: 'strength_endurance', sets: 3, reps: 15, rest: 30 };
export const hold: Dose = { modality: 'passive_stretch', sets: 3, reps: 0, rest: 15 };

const goals: Partial<Record<Goal, GoalPlan>> = {
  lifting: { doses: [heavy] },
  combat_fitness_test_tier_1: { doses: [heavy] },
  bulk: { doses: [muscle] },
  meso: { doses: [varied] },
  flexibility: { doses: [varied], stretches: true },
  cross_train: { doses: [heavy, fast, light], cardio: [] },
  football: { doses: [fast], muscles: ['quadriceps', 'glutes'] },
  basketball: { doses: [fast], muscles: ['quadriceps', 'glutes'] },
  baseball: { doses: [fast], muscles: ['glutes', 'core'] },
  soccer: { doses: [fast] },
  martial_arts: { doses: [fast] },
  running: { doses: [light], cardio: ['run'] },
  triathlon: { doses: [light], cardio: ['run', 'cycle', 'swim'] },
};

/** What a goal asks for: light weights and any cardio, if it doesn't say otherwise. */
export function planFor(goal: Goal | ''): GoalPlan {
  return (goal && goals[goal]) || { doses: [light], cardio: [] };
}
