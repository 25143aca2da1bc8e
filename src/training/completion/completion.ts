import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { device_type } from '../../common/device';
import * as stored from '../../common/stored';
import { LateCode } from '../../platform/late_code';
import { find, say } from '../../platform/screen';
import { now } from '../../platform/tasks';
import { text } from '../../res';
import { isWorkoutDone } from '../session/day';
import { keptSet, lastSet } from '../session/kept';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import { showCompletion } from './completion_panel';

// What the app is closed before is recorded at the next start.
const { recordCompletion, recordLeft } = new LateCode(() => import('./completion_record')).whenThere;

/** Takes the completed workout away from above the list, and its look from the header. */
export function removeCompletion(): void {
  find('completed_workout')?.destroy();
  find('completed_workout_panel')?.destroy();
  change(note({ is_completed: false, is_more_asked: false }));
}

/**
 * Gives the training screen the look of a completed workout, or takes it away, and tells which. A
 * startup leads to the list, a refill leaves the user on the page in front, and what the user did gets recorded. Until
 * its last rest is over, also after a restart, a workout isn't completed.
 */
export function refreshCompletion(source: 'startup' | 'refill' | 'user_action'): boolean {
  const is_resting = source !== 'user_action' && (session.set ?? keptSet()) !== undefined;
  if (is_resting || !isWorkoutDone()) {
    removeCompletion();
    return false;
  }
  const is_news = !session.is_completed;
  if (is_news) showCompletion();
  if (is_news && source === 'user_action') say(text('workout_completed_2'));
  change(note({ is_completed: true }));
  if (device_type !== 'Tablet' && source === 'startup' && is_news) QVApp.workout.showExerciseList(false);
  // The app may have been closed between the last set and the end of its rest.
  if (source === 'user_action') recordCompletion(viewed_day);
  else if (stored.unrecorded_workout.isOf(viewed_day)) recordLeft(viewed_day);
  return true;
}

/** Records the workout that was done on another day, when the app was closed before that could be told. */
export function recordLeftWorkout(): void {
  const day = stored.unrecorded_workout.get();
  // After midnight its last set may still be timed.
  if (day && day !== viewed_day && (lastSet(day) ?? 0) <= now()) recordLeft(day);
}
