/*
 * Gathers what other code may use of the timers, and loads the rating code through a dynamic
 * import.
 */
import { LateCode } from '../../platform/late_code';

export { announceTimerEnd, endRest, loadTimers, startSetTimer } from './late_timer';
export { bringTimerAlong } from './timer_restore';
export {
  hideTimer,
  isTimerShown,
} from './timer_sheet';

export const { takeInRating } = new LateCode(() => import('./rating/set_rating')).whenThere;
