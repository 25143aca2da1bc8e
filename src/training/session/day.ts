/** The exercises of the viewed day, for everybody to read. */

import { viewed_day } from '../../common/days';
import { largePicture } from '../../common/exercises/large_pictures';
import { exercisePicture } from '../../common/server/media';
import * as stored from '../../common/stored';
import { type DataRecord, findStore, type Store } from '../../platform/data';
import type { ExerciseInfo } from './exercises';
import { keptSet, placeLeft } from './kept';
import { session } from './session';
import { doneSets, isComplete } from './sets';

/** The day's exercises in their order on screen; undefined before training was first opened. */
export function exercisesStore(): Store<ExerciseInfo> | undefined {
  return findStore('exercises_store');
}

/** What is in it, none before that. */
export function dayExercises(): ExerciseInfo[] {
  const records = exercisesStore()?.records() ?? [];
  return records.map(record => record.data());
}

/**
 * An exercise of the day. Screens keep no more of it than its `ex_ord`, since its place changes when others come and
 * go.
 */
export function exerciseOf(ex_ord: number | undefined): DataRecord<ExerciseInfo> | undefined {
  return exercisesStore()?.find('ex_ord', ex_ord);
}

/** The same exercise after the day was planned anew, whatever number it has now. */
export function sameExercise({ ex_ord, ex_id }: Pick<ExerciseInfo, 'ex_ord' | 'ex_id'>) {
  const numbered_so = exerciseOf(ex_ord);
  return numbered_so?.get('ex_id') === ex_id ? numbered_so : exercisesStore()?.find('ex_id', ex_id);
}

/** The place of an exercise in the day; -1 when it isn't there. */
export function placeOf(ex_ord: number | undefined): number {
  return exercisesStore()?.findIndex('ex_ord', ex_ord) ?? -1;
}

/** Whether something is still to be done in an exercise. */
export const hasOpenSet = ({ protocol }: Pick<ExerciseInfo, 'protocol'>): boolean => !isComplete([protocol]);

/**
 * The exercise that comes next: the first with an open set behind this one, then from the start of the day. Undefined when
 * none is left.
 */
export function nextExercise(ex_ord?: number): ExerciseInfo | undefined {
  // Each row of the list asks: no more of the day is read than need be.
  const records = exercisesStore()?.records() ?? [];
  const place = placeOf(ex_ord);
  const others = [...records.slice(place + 1), ...records.slice(0, Math.max(0, place))];
  return others.find(record => hasOpenSet({ protocol: record.get('protocol') }))?.data();
}

/** The exercise in front, or the one that the user has left for another tab. */
export function exerciseLeft(): ExerciseInfo | undefined {
  const place = placeLeft();
  const left =
    exerciseOf(session.in_front) ?? (place === undefined ? undefined : exercisesStore()?.at(place));
  return left?.data();
}

/**
 * The exercise at which a workout goes on: that of the set under way, else the one that was left, as long as something is open
 * there, else the next one. Where all are done, the first.
 */
export function exerciseToGoOnWith(left?: ExerciseInfo): ExerciseInfo | undefined {
  const under_way = exerciseOf((session.set ?? keptSet())?.ex_ord);
  if (under_way) return under_way.data();
  if (left && hasOpenSet(left)) return left;
  return nextExercise(left?.ex_ord) ?? exercisesStore()?.at(0)?.data();
}

/** The other rounds of an exercise: in supersets and circuits each stands by itself. What the user has added has none. */
export function otherRounds(exercise: ExerciseInfo): DataRecord<ExerciseInfo>[] {
  const { ex_ord, ex_id, ex_phase_class: phase } = exercise;
  const isOther = (each: ExerciseInfo) =>
    each.ex_id === ex_id && each.ex_ord !== ex_ord && each.ex_phase_class === phase;
  const records = phase === 'added_exercises' ? undefined : exercisesStore()?.records();
  return records?.filter(record => isOther(record.data())) ?? [];
}

/** The day that these exercises belong to. The user may have gone on to another one, which isn't there yet. */
export function dayOfExercises(): string {
  return stored.downloaded_exercise_date.get() ?? viewed_day;
}

/** Whether a set of the day is done. */
export function isWorkoutBegun(): boolean {
  return dayExercises().some(({ protocol }) => doneSets(protocol).length > 0);
}

/** Whether every set of the day is done. */
export function isWorkoutDone(): boolean {
  return isComplete(dayExercises().map(({ protocol }) => protocol));
}

/** The files with the exercises' pictures, the small ones of the list first. */
export function picturesOfDay(): string[] {
  const ids = dayExercises().map(({ ex_id }) => ex_id);
  return [...new Set([...ids.map(exercisePicture), ...ids.map(largePicture)])];
}
