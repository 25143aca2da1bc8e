import { minutesOfWorkout } from '../../../protocol/sets';
import { QVApp } from '../../app';
import { current_day, viewed_day } from '../../common/days';
import * as stored from '../../common/stored';
import { after } from '../../platform/tasks';
import { dayExercises, dayOfExercises, isWorkoutDone } from '../session/day';
import { lastSet, noteCompleted } from '../session/kept';
import { afterEditing, is_check_shown, whenSession } from '../session/session';
import { shownCheck } from '../session/steps';
import { refreshFigures } from './workout_figures';

/** Records the workout of a day that the user has just completed, and leads back to the exercise list. */
export function recordCompletion(date: string): void {
  if (record(date)) after(1000, () => QVApp.sound.praise());
  else QVApp.sound.stopMusic();
  refreshFigures();
  afterEditing(() => endWorkout(date));
}

/** Records a workout that was left before its end could be told, once, and leads back to its list if that is in view. */
export function recordLeft(date: string): void {
  if (!stored.unrecorded_workout.isOf(date)) return;
  if (date === viewed_day) recordCompletion(date);
  else record(date);
}

/** Tells everybody of a day's workout, and whether it is the first one that counts. */
function record(date: string): boolean {
  const exercises = dayOfExercises() === date ? dayExercises() : [];
  const last_end = stored.completed_workout_timestamp.get();
  const end = lastSet(date);
  // What is entered for another day ends no workout that is under way.
  if (end) stored.completed_workout_timestamp.set(end);
  QVApp.notifications.scheduleNotificationsForWeek();
  // What was done since the last workout, and ends with the latest set.
  const unseen = stored.unrecorded_workout.isOf(date) ? (stored.unrecorded_minutes.get() ?? 0) : 0;
  const trained = end ? minutesOfWorkout(exercises, last_end) || unseen : 0;
  if (end && trained > 0) QVApp.health.saveWorkout(new Date(end - trained * 60_000), new Date(end));
  const is_first = noteCompleted(date);
  if (is_first) countWorkout();
  const is_new = is_first || date !== current_day;
  QVApp.changes.sendFinishedWorkout(date, is_new ? minutesOfWorkout(exercises) || trained : 0);
  return is_first;
}

/** Asks how the workout felt, or leads back to the finished day. */
function endWorkout(date: string): void {
  // A user who has added a set meanwhile, while correcting one, isn't finished.
  if (!isWorkoutDone()) return;
  const is_asked = date === current_day && !stored.fatigue_disabled.isOn();
  if (is_asked && QVApp.net.isOnline()) QVApp.checks.showCheck('postworkout', true);
  else QVApp.workout.showExerciseList();
}

/** The first and the third day with a completed workout are good moments to ask for a rating. */
function countWorkout(): void {
  const count = (stored.completed_workout_counter.get() ?? 0) + 1;
  stored.completed_workout_counter.set(count);
  if (stored.rate_us.isOn()) return;
  if (count === 1 || count === 3) askForFeedbackSoon();
  if (count === 1) QVApp.net.reportUsage('workout', 'complete');
}

/** So long, in ms, the completed workout is to be read first. */
const reading_time = 4000;
/** Between a notice that has gone and the question, in ms. */
const a_breath = 500;

/** One thing comes after the other: how the workout felt, what was achieved, what the coach says to it, and then this. */
function askForFeedbackSoon(): void {
  const ask = () => {
    if (is_check_shown) askForFeedbackSoon();
    else if (QVApp.notifications.isBannerShown()) after(a_breath, ask);
    else QVApp.ui.whenUserIsFree(['exercise_list', 'exercises'], () => QVApp.account.askForAppRating());
  };
  whenSession(
    now => !shownCheck(now),
    () => after(reading_time, ask),
  );
}
