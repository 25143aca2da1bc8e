import type { DayAnswer, TrainingPlace } from '../../../protocol';
import type { RecordData } from '../../platform/data';
import { parseJson } from '../../platform/json';
import { tellUnused } from '../../platform/unused_rows';
import type { ExerciseInfo } from '../session/exercises';
import { readPhase } from './phase';

export type ExerciseData = RecordData<ExerciseInfo>;

export interface DayReply {
  library_version: string;
  location?: TrainingPlace;
  exercises: ExerciseData[];
}

/** The exercises of a JSON list, fit for a store; undefined when the text is none. */
export function readExercises(text: string): ExerciseData[] | undefined {
  const list = parseJson(text);
  return Array.isArray(list) && list.every(isMap) ? list.map(readExercise) : undefined;
}

/** What a day reply holds; undefined when it is none, such as an error page. */
export function readDay(text: string): DayReply | undefined {
  const [version, ...rows] = readExercises(text) ?? [];
  if (typeof version?.library_version !== 'string' || version.ex_id !== undefined) return undefined;
  // The card of an exercise without sets would go on with those of another one.
  const canBeDone = ({ ex_id, protocol }: ExerciseData) => Number(ex_id) > 0 && protocol;
  const exercises = rows.filter(canBeDone);
  tellUnused(rows, canBeDone, 'an exercise needs its ex_id, and its sets by number as protocol');
  tellUnused(exercises, each => each.ex_phase_class, 'an exercise needs one of the phases as ex_phase_class');
  const { library_version, location } = version as DayAnswer[0];
  return { library_version, ...(location && { location }), exercises };
}

function isMap(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function readExercise(exercise: ExerciseData): ExerciseData {
  const { protocol, tot_inst } = exercise;
  const has_sets = isMap(protocol) && Object.values(protocol).every(isMap);
  return {
    ...exercise,
    // Its picture tells, too.
    ex_name: exercise.ex_name ?? '',
    ...readPhase(exercise),
    protocol: has_sets ? protocol : undefined,
    tot_inst: has_sets && !Number(tot_inst) ? Object.keys(protocol).length : tot_inst,
  };
}
