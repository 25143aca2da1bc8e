import { find } from '../../platform/screen';
import { exerciseOf } from '../session/day';
import { dropKeptSet, keptSet } from '../session/kept';
import { type Countdown, change, type SetUnderWay, session } from '../session/session';
import { isCovered, noteLeft, workOn } from '../session/steps';
import { whenCounting } from './late_timer';
import { hideTimer, isTimerShown, showTimer } from './timer_sheet';

/**
 * Has the timer follow the user to the exercise that has come in front: a running one shows over its own exercise and
 * goes on unseen over the others. Without one, the timer goes on that ran on the viewed day when the app was closed.
 */
export function bringTimerAlong(): void {
  if (session.set?.countdown) return keepUp(session.set, session.set.countdown);
  const kept = keptSet();
  if (!kept || !exerciseOf(kept.ex_ord)?.get('protocol')[kept.instance]) {
    // Nobody will end the set that was under way: the next one starts with its first phase.
    return dropKeptSet();
  }
  const { type, base_time, paused_at, ...set } = kept;
  whenCounting(timer => {
    // The user may have begun another set meanwhile.
    if (session.set) return;
    change(workOn(set));
    timer.startSetTimer(type, set.ex_ord, set.instance, { base_time, paused_at });
  });
}

function keepUp(set: SetUnderWay, countdown: Countdown): void {
  change(noteLeft(!isCovered(session)));
  if (find('exercise_timer_container')) {
    if (!isCovered(session)) hideTimer();
    else if (!isTimerShown()) showTimer();
    // The training screen was built anew.
  } else whenCounting(timer => timer.moveToNewSheet(set, countdown));
}
