import { QVApp } from '../../app';
import { endBusy, showBusy } from '../../common/screen/busy_mask';
import { LateCode } from '../../platform/late_code';
import { atMost } from '../../platform/patience';
import { after } from '../../platform/tasks';
import type { TimerType } from '../session/session';
import type { TimerEnd } from './end_notice';

/** So long, in ms, nobody needs to see that something is coming. */
const unnoticed = 300;

type Counting = typeof import('./exercise_timer');

/** What counts and shows a timer. No first screen needs it, and it has come by the time that a workout begins. */
const counting = new LateCode(() => import('./exercise_timer'));

export const { load: loadTimers } = counting;

/** So long, in ms, a set waits for it. After the first one that has waited in vain none does. */
let patience = 5000;

/** Has it do something at once, or else covers the cards until it is there. */
export function whenCounting(run: (timer: Counting) => void): void {
  if (counting.there) run(counting.there);
  else void coverUntil(counting.bring()).then(() => run(counting.there!));
}

async function coverUntil(there: Promise<unknown>): Promise<void> {
  let is_covered = false;
  const wait = after(unnoticed, () => {
    is_covered = true;
    showBusy('training_carousel_all');
  });
  await there;
  wait.cancel();
  if (is_covered) endBusy('training_carousel');
}

/** Starts the timer of a set. Where that can't be had, as in a cellar, the set is over without one. */
export function startSetTimer(type: TimerType, ex_ord: number, instance: number): void {
  const start = (timer: Counting) => timer.startSetTimer(type, ex_ord, instance);
  if (counting.there) return start(counting.there);
  void coverUntil(atMost(patience, counting.bring())).then(() => {
    if (counting.there) return start(counting.there);
    patience = 0;
    QVApp.workout.tickSet(ex_ord, instance, type === 'rest' ? 'rest_end' : 'performance_off');
  });
}

/** Tells a user who looks at something else that a timer is done, with a way back; false when there is no need. */
export function announceTimerEnd(type: TimerEnd): boolean {
  return counting.there?.announceTimerEnd(type) ?? false;
}

/** The user has done enough, and rests no longer. */
export function endRest(): void {
  counting.there?.endRest();
}
