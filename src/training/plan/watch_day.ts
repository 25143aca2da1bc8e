import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import {
  dayExercises,
  type Exercise_Info,
  exercisesStore,
  type Protocol,
  type SetEntry,
} from '../session/exercises';
import { type ExerciseData, readExercises } from './day_reply';
import { storeDay } from './day_stores';
import { phaseForWatch } from './phase';

/** Puts the workout of a watch, as JSON, in place of the viewed day's; false when it is none, or of another day. */
export function takeInWatchDay(workout: string, day: string): boolean {
  const exercises = readExercises(workout);
  if (!exercises?.length || day !== todays_date) return false;
  const onPhone = (exercise: ExerciseData) =>
    exercisesStore()?.find('ex_ord', Number(exercise.ex_ord))?.data();
  storeDay(
    exercises.map(exercise => withDoneSets(exercise, onPhone(exercise))),
    day,
  );
  QVApp.workout.followDay();
  return true;
}

/** The viewed day as watches read it; false when there is nothing in it. */
export function dayForWatch(): string | false {
  const for_watch = dayExercises().map(exercise => ({ ...exercise, ex_phase: phaseForWatch(exercise) }));
  return for_watch.length > 0 && JSON.stringify(for_watch);
}

/** An exercise of the watch with the sets, too, that were done on the phone since the watch got its workout. */
export function withDoneSets(
  { id: _id, ...exercise }: ExerciseData,
  on_phone: Pick<Exercise_Info, 'ex_id' | 'protocol'> | undefined,
): ExerciseData {
  if (Number(exercise.ex_id) !== on_phone?.ex_id) return exercise;
  const protocol = { ...(exercise.protocol as Protocol | undefined) };
  for (const [number, set] of Object.entries(on_phone.protocol)) {
    // An exercise without sets holds a list with an empty text.
    if (typeof set !== 'object') continue;
    const on_watch = protocol[number];
    if (!on_watch || (isDone(set) && !isDone(on_watch))) protocol[number] = set;
  }
  return { ...exercise, protocol, tot_inst: Object.keys(protocol).length };
}

function isDone({ recorded }: SetEntry): boolean {
  return Number(recorded) === 1;
}
