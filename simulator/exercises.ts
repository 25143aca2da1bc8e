import rows from './data/exercises.json';
import type { Phase } from './world';

export type Kind = 'strength' | 'mobility' | 'flexibility' | 'cardio';

/** What the plan knows about an exercise. */
export interface ExerciseFacts {
  ex_id: number;
  ex_name: string;
  kind: Kind;
  protocol_type: string;
  /** The least experience it asks for, 1 to 5. */
  level: number;
  compound: boolean;
  two_sided: number;
  equipment: number[];
  /** 1 for the muscles it is for, 3 for those that help. */
  muscles: Record<string, number>;
}

export const exercises = rows as unknown as ExerciseFacts[];

const byId = new Map(exercises.map(row => [row.ex_id, row]));

const jointsOf: Record<string, string> = {
  chest: 'shoulder',
  deltoids: 'shoulder',
  latissimus_dorsi: 'shoulder',
  trapezius: 'shoulder',
  biceps: 'elbow',
  triceps: 'elbow',
  forearms: 'wrist',
  core: 'trunk',
  low_back: 'trunk',
  glutes: 'hip',
  adductors: 'hip',
  quadriceps: 'knee',
  hamstrings: 'knee',
  calves: 'ankle',
};

const planeOf: Record<string, string> = {
  deltoids: 'frontal',
  adductors: 'frontal',
  trapezius: 'frontal',
  chest: 'transverse',
  core: 'transverse',
};

const movement: Record<Kind, string> = {
  strength: 'Move through the full range: steady on the way up, slower on the way back.',
  mobility: 'Move loosely and let the range grow with each repetition.',
  flexibility: 'Ease into the stretch until you feel a light pull, then hold it and breathe.',
  cardio: 'Find a pace that you can keep, with long and even steps or strokes.',
};

const caution: Record<string, string> = {
  shoulder: 'Keep your shoulders low and your ribs down.',
  elbow: 'Keep your upper arms still.',
  wrist: 'Take less weight if your wrists hurt.',
  trunk: 'Keep your back long and your belly tight.',
  hip: 'Keep your hips level.',
  knee: 'Keep your knees over your toes.',
  ankle: 'Keep your weight on the whole foot.',
};

/** The exercise with that number, if the table has it. */
export function findExercise(exId: number): ExerciseFacts | undefined {
  return byId.get(exId);
}

/** The muscles an exercise is for. */
export function mainMuscles(row: ExerciseFacts): string[] {
  return Object.keys(row.muscles).filter(muscle => row.muscles[muscle] === 1);
}

/** The joints an exercise loads, each marked 1. */
export function jointsLoaded(row: ExerciseFacts): Record<string, number> {
  return Object.fromEntries(
    mainMuscles(row).flatMap(muscle => (jointsOf[muscle] ? [[jointsOf[muscle], 1]] : [])),
  );
}

/** The plane of movement; side to side and turning exercises are told by their muscle. */
export function movementPlane(row: ExerciseFacts): string {
  return planeOf[mainMuscles(row)[0] ?? ''] ?? 'saggital';
}

/** Instructions, by kind of paragraph; one exercise in five has none. */
export function instructions(row: ExerciseFacts): [string, string][] {
  if (row.ex_id % 5 === 0) return [];
  const joint = Object.keys(jointsLoaded(row))[0] ?? '';
  return [
    ['movement', movement[row.kind]],
    ['caution', caution[joint] ?? 'Stop when it hurts.'],
  ];
}

/** The training class that the app shows and shares by. */
export function exerciseType(kind: Kind): string {
  if (kind === 'strength') return 'power';
  return kind === 'cardio' ? 'endurance' : 'mobility_flexibility';
}

/** Phases in the order of a workout. */
export const phases: Phase[] = ['warm_up', 'main_workout', 'cool_down', 'added_exercises'];
