/*
 * Tells a user who is looking elsewhere that a timer is over, by filling in the shared notice 3
 * and handing it to the notifications.
 */
import { QVApp } from '../../app';
import { current_lang, device_type } from '../../common/device';
import { exercisePicture } from '../../common/server/media';
import { primary_languages_supported } from '../../platform/languages';
import { text } from '../../res';
import { exerciseOf, nextExercise } from '../session/day';
import { session } from '../session/session';

declare global {
  /** The fixed notices by id, from a script of the start page. */
  var notifications_oneoff_display_content: Record<string, Record<string, string>> | undefined;
}

/** What is over with the timer. */
export type TimerEnd = 'set' | 'exercise';

/**
 * Gives false, and shows nothing, when the set under way has no exercise, the notice is missing,
 * the language isn't a primary one or the user has the exercise in view.
 */
export function announceTimerEnd(type: TimerEnd): boolean {
  const exercise = exerciseOf(session.set?.ex_ord)?.data();
  const notice = globalThis.notifications_oneoff_display_content?.['3'];
  if (!exercise || !notice || !primary_languages_supported.has(current_lang)) return false;
  const { ex_ord, ex_id } = exercise;
  const is_away =
    session.in_front !== ex_ord || (device_type === 'Phone' && !QVApp.workout.areCardsInFront());
  if (!is_away) return false;

  notice.icon = exercisePicture(ex_id).replace('resources/', '');
  notice.short_text = text(`timer_completed_notification_${type}`);
  const next = type === 'exercise' ? nextExercise(ex_ord) : undefined;
  // Without a next exercise the one under way is passed on.
  QVApp.notifications.showNotice('3', String(next?.ex_ord ?? ex_ord));
  return true;
}
