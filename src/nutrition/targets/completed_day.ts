import { QVApp } from '../../app';
import { isTodayViewed } from '../../common/days';
import * as stored from '../../common/stored';
import type { State } from './progress';

/** The first and the third day on which no target is left open are good moments to ask how the user likes the app. */
export function noteCompletedDay(states: readonly State[]): void {
  const is_open = states.length === 0 || states.includes('neutral');
  if (is_open || !isTodayViewed() || stored.nutrition_completed_today.isToday()) return;
  stored.nutrition_completed_today.setToday();
  const count = (stored.nutrition_completed_counter.get() ?? 0) + 1;
  stored.nutrition_completed_counter.set(count);
  if (![1, 3].includes(count) || stored.rate_us.isOn()) return;
  QVApp.account.askForAppRating();
  QVApp.net.reportUsage('nutrition', 'complete');
}
