import type { ExerciseFacts } from '../../exercises';

const movements = {
  squat: 'squat single_leg_squat split_squat lunge side_lunge step_up leg_press thruster',
  hinge: 'hinge deadlift swing bridge reverse_hyper back_extension glute_ham_raise clean',
  push: 'push_up bench_press chest_press standing_press dip shoulder_press handstand_press',
  pull: 'row inverted_row pulldown straight_arm_pulldown pull_up muscle_up',
  core: 'plank side_plank hollow_hold crunch reverse_crunch sit_up leg_raise twist wood_chop anti_rotation side_bend carry dead_bug bird_dog rollout mountain_climber windmill get_up superman',
  power: 'jump burpee',
};
const by_movement = new Map(
  Object.entries(movements).flatMap(([pattern, names]) =>
    names.split(' ').map(name => [name, pattern as keyof typeof movements] as const),
  ),
);

/** What an exercise is good for: one of the basic movements of the whole body, a single joint, or something else. */
export type Pattern = keyof typeof movements | 'single' | 'cardio' | 'stretch';

/** The basic movements that many muscles share in. */
export const big_lifts: Pattern[] = ['squat', 'hinge', 'push', 'pull'];

export function patternOf({ kind, movement }: ExerciseFacts): Pattern {
  if (kind === 'cardio') return 'cardio';
  if (kind === 'flexibility') return 'stretch';
  return by_movement.get(movement) ?? 'single';
}
