import { endBusy, showBusy } from '../../common/busy_mask';
import { LateCode } from '../../platform/late_code';
import { after } from '../../platform/tasks';
import type { TimerType } from '../session/session';

/** So long, in ms, nobody needs to see that something is coming. */
const unnoticed = 300;

type Counting = typeof import('./exercise_timer');

/** What counts and shows a timer. No first screen needs it, and whoever has begun a workout has it. */
const counting = new LateCode(() => import('./exercise_timer'));

export const { load: loadTimers } = counting;

/** Has it do something at once, or else covers the cards until it is there. */
export function whenCounting(run: (timer: Counting) => void): void {
  if (counting.there) return run(counting.there);
  let is_covered = false;
  const wait = after(unnoticed, () => {
    is_covered = true;
    showBusy('training_carousel_all');
  });
  void counting.bring().then(timer => {
    wait.cancel();
    if (is_covered) endBusy('training_carousel');
    run(timer);
  });
}

/** Starts the timer of a set. */
export function startSetTimer(type: TimerType, ex_ord: number, instance: number): void {
  whenCounting(timer => timer.startSetTimer(type, ex_ord, instance));
}
