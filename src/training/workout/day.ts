import { todays_date } from '../../common/days';
import { largePicture } from '../../common/large_pictures';
import { exercisePicture } from '../../common/media';
import * as stored from '../../common/stored';
import type { DataRecord } from '../../platform/data';
import { type Component, Container, find } from '../../platform/screen';
import type { ExerciseInfo } from '../plan';
import { dayExercises, exercisesStore } from '../session/exercises';
import { session } from '../session/session';
import { isExerciseDone } from './sets/protocol';

export { exercisesStore };

/**
 * An exercise of the viewed day. Screens keep no more of it than its `ex_ord`, since its place changes when others
 * come and go.
 */
export function exerciseOf(ex_ord: number | undefined): DataRecord<ExerciseInfo> | undefined {
  return exercisesStore()?.find('ex_ord', ex_ord);
}

/** The place of an exercise in the day; -1 when it isn't there. */
export function placeOf(ex_ord: number | undefined): number {
  return exercisesStore()?.findIndex('ex_ord', ex_ord) ?? -1;
}

/** The exercise that follows this one; undefined after the last one. */
export function exerciseAfter(ex_ord: number): DataRecord<ExerciseInfo> | undefined {
  const place = placeOf(ex_ord);
  return place < 0 ? undefined : exercisesStore()?.at(place + 1);
}

/** The day that these exercises belong to. The user may have gone on to another one, which isn't there yet. */
export function dayOfExercises(): string {
  return stored.downloaded_exercise_date.get() ?? todays_date;
}

/** The first exercise of the day that isn't done. */
export function firstOpenExercise(): ExerciseInfo | undefined {
  // Each row of the list asks: no more of the day is read than need be.
  const records = exercisesStore()?.records();
  return records?.find(record => !isExerciseDone(record.data()))?.data();
}

/** The exercise card in front. */
export function activeCard(): Component | undefined {
  return find('exercises_carousel', Container)?.activeItem;
}

/** The `ex_ord` of the exercise in front; undefined while that is another page or an empty card. */
export function ordInFront(): number | undefined {
  return session.in_front;
}

/** The number of the card in front, if that is the one of this exercise. */
export function cardShowing(ex_ord: number): number | undefined {
  return ordInFront() === ex_ord ? activeCard()?.own.card_number : undefined;
}

/** The files with the pictures of the day's exercises, the small ones of the list first. */
export function picturesOfDay(): string[] {
  const names = dayExercises().map(({ img_url }) => img_url);
  return [...new Set([...names.map(exercisePicture), ...names.map(largePicture)])];
}
