import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { formatYmd } from '../../platform/dates';
import { today } from '../../platform/tasks';
import type { State } from './progress';

/** The first and the third day on which no target is left open are good moments to ask how the user likes the app. */
export function noteCompletedDay(states: readonly State[]): void {
  const day = formatYmd(today());
  if (states.length === 0 || states.includes('neutral') || stored.nutrition_completed_today.isOf(day)) {
    return;
  }
  stored.nutrition_completed_today.set(day);
  const count = (stored.nutrition_completed_counter.get() ?? 0) + 1;
  stored.nutrition_completed_counter.set(count);
  if (![1, 3].includes(count) || stored.rate_us.isOn()) return;
  QVApp.account.askForAppRating();
  QVApp.net.reportUsage('nutrition', 'complete');
}
