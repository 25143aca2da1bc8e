import type { Exercise, Phase, ProtocolType } from '../protocol';
import rows from './data/exercises.json';
import movements from './data/movements.json';
import { muscleGroups } from './muscles';

export type Kind = 'strength' | 'mobility' | 'flexibility' | 'cardio';
export type Movement = keyof typeof movements;

/** An exercise of the list. The list stands in the order in which people look for exercises. */
export interface ExerciseFacts {
  ex_id: number;
  ex_name: string;
  kind: Kind;
  protocol_type: ProtocolType;
  /** The least experience it asks for, 1 to 5. */
  level: number;
  two_sided: number;
  /** The numbers of `protocol/equipment.ts`, and of `equipment.ts` for what it doesn't list. */
  equipment: number[];
  /** The family, and what tells the exercise from the others in it. */
  movement: Movement;
  variant: string;
  /** The single muscles it is for, and those that help. */
  works: string[];
  helps: string[];
  /** The same by group: 1 for those it is for, 3 for those that help. */
  muscles: Record<string, number>;
  /** The joints that bend against a load, carry or hold it, or rest on the floor; the first one is to be warm before. */
  joints: string[];
}

export const exercises = (rows as Omit<ExerciseFacts, 'muscles'>[]).map(
  (row): ExerciseFacts => ({ ...row, muscles: gradedGroups(row.works, row.helps) }),
);

const by_id = new Map(exercises.map(row => [row.ex_id, row]));

function gradedGroups(works: string[], helps: string[]): Record<string, number> {
  const main = muscleGroups(works);
  const others = muscleGroups(helps).filter(group => !main.includes(group));
  return Object.fromEntries([...main.map(group => [group, 1]), ...others.map(group => [group, 3])]);
}

/** The exercise with that number, if the list has it. */
export function findExercise(ex_id: number): ExerciseFacts | undefined {
  return by_id.get(ex_id);
}

/** The exercise with that name, which the list must have. */
export function exerciseCalled(name: string): ExerciseFacts {
  const found = exercises.find(row => row.ex_name === name);
  if (!found) throw Error(`No exercise is called "${name}"`);
  return found;
}

const main_muscles = new Map(
  exercises.map(row => [row, Object.keys(row.muscles).filter(muscle => row.muscles[muscle] === 1)]),
);

/** The muscles an exercise is for. */
export function mainMuscles(row: ExerciseFacts): string[] {
  return main_muscles.get(row)!;
}

/** Whether their sets are measured alike, but for the band that one of them may have. */
export function areAlike(one: ExerciseFacts, other: ExerciseFacts): boolean {
  const [type, other_type] = [one, other].map(({ protocol_type }) =>
    protocol_type === 'set_rep_bands' ? 'set_rep_bw' : protocol_type,
  );
  return type === other_type;
}

/** The joints an exercise loads, each marked 1. */
export function jointsLoaded(row: ExerciseFacts): Record<string, number> {
  return Object.fromEntries(row.joints.map(joint => [joint, 1]));
}

/** The plane of movement. */
export function movementPlane(row: ExerciseFacts): string {
  return movements[row.movement].plane;
}

/**
 * What a man who is new to it begins with for two repetitions, as a share of his weight; in each hand where each has its
 * own.
 */
export function firstLoad(row: ExerciseFacts): number {
  const is_steep = row.movement === 'bench_press' && row.variant.endsWith('incline');
  const is_of_one_hand = isInHands(row) || hasOneInEachHand(row);
  return (is_steep ? 0.85 : 1) * movements[row.movement].load * (is_of_one_hand ? 0.4 : 1);
}

/** Whether it is done with dumbbells or a kettlebell. */
export function isInHands({ equipment }: ExerciseFacts): boolean {
  return equipment.includes(2) || equipment.includes(19);
}

/** Whether there is a dumbbell, a kettlebell or a cable in each hand: its weight is that of one. */
export function hasOneInEachHand({ variant }: ExerciseFacts): boolean {
  return /dumbbells|two kettlebells|cables/.test(variant);
}

/** The training class that the app shows and shares by. */
export function exerciseType(kind: Kind): Exercise['ex_type'] {
  if (kind === 'strength') return 'power';
  return kind === 'cardio' ? 'endurance' : 'mobility_flexibility';
}

/** Phases in the order of a workout. */
export const phases: Phase[] = ['warm_up', 'main_workout', 'cool_down', 'added_exercises'];
