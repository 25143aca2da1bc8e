import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { dayExercises } from '../session/day';
import { changed_by_user, type Sets } from '../session/exercises';
import { doneSets, withDoneSets } from '../session/sets';
import { type ExerciseData, readExercises } from './day_reply';
import { holdsDay, storeDay } from './day_stores';
import { goOnWith } from './day_taken_in';
import { phaseForWatch } from './phase';

/**
 * Takes in the workout of a watch, as JSON, and goes on at the exercise that stands at that place there; false when it
 * is none, or not of the viewed day.
 */
export function takeInWatchDay(workout: string, day: string, place_there?: number): boolean {
  const on_watch = readExercises(workout);
  if (!on_watch?.length || day !== viewed_day) return false;
  const isRemoved = (exercise: ExerciseData) =>
    QVApp.changes.isExerciseRemoved(Number(exercise.ex_ord), viewed_day);
  const wanted = on_watch.filter(exercise => !isRemoved(exercise));
  const on_phone = holdsDay(day) ? dayExercises() : undefined;
  const there = place_there === undefined ? undefined : on_watch[place_there];
  const left = on_phone?.find(({ ex_id }) => ex_id === Number(there?.ex_id));
  storeDay(on_phone ? withWatch(on_phone, wanted) : on_watch, day);
  if (left) goOnWith(left);
  QVApp.workout.followDay();
  return true;
}

/** The viewed day as watches read it; false when there is nothing in it. */
export function dayForWatch(): string | false {
  const for_watch = dayExercises().map(exercise => ({ ...exercise, ex_phase: phaseForWatch(exercise) }));
  return for_watch.length > 0 && JSON.stringify(for_watch);
}

/**
 * The phone's day with all sets that are done on the watch. What else differs was changed on the phone, since the watch
 * got its copy.
 */
export function withWatch(
  on_phone: readonly ExerciseData[],
  on_watch: readonly ExerciseData[],
): ExerciseData[] {
  const others = new Set(on_watch);
  const day = on_phone.map(exercise => {
    const same = [...others].filter(({ ex_id }) => Number(ex_id) === Number(exercise.ex_id));
    const twin = same.find(({ ex_ord }) => Number(ex_ord) === Number(exercise.ex_ord)) ?? same[0];
    if (!twin) return exercise;
    others.delete(twin);
    return withSetsOf(twin, exercise);
  });
  const begun = [...others].filter(({ protocol }) => doneSets((protocol ?? {}) as Sets).length > 0);
  const last = Math.max(0, ...day.map(({ ex_ord }) => Number(ex_ord)));
  // The place of one that a new plan has left out may be another's.
  return [
    ...day,
    ...begun.map(({ id: _id, ...exercise }, place) => ({ ...exercise, ex_ord: last + place + 1 })),
  ];
}

function withSetsOf(twin: ExerciseData, exercise: ExerciseData): ExerciseData {
  const sets = (exercise.protocol ?? {}) as Sets;
  const protocol = withDoneSets(sets, (twin.protocol ?? {}) as Sets);
  if (protocol === sets) return exercise;
  const modified_by_user = Number(exercise.modified_by_user) || changed_by_user;
  return { ...exercise, protocol, tot_inst: Object.keys(protocol).length, modified_by_user };
}
