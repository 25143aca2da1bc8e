import { QVApp } from '../../app';
import { isTodayViewed, todays_date } from '../../common/days';
import { formatYmd } from '../../platform/dates';
import { today } from '../../platform/tasks';
import { isLeftOpen } from '../session/kept';
import { whenSession } from '../session/session';
import { goToDay } from './day_change';

/**
 * Who comes back after a long time means today, and no longer the day that they had looked at: what they log would be lost
 * on that. A workout that they are in the middle of stays.
 */
export function returnToToday(): void {
  if (isTodayViewed() || isLeftOpen(todays_date)) return;
  // What lies over the screen is about the day that is left, but for a food of one's own.
  if (!QVApp.ui.opened().over.includes('custom_food')) QVApp.ui.closeAllLayers();
  // A rest that is long over ends first.
  whenSession(
    ({ set }) => !set,
    () => goToDay(formatYmd(today())),
  );
}
