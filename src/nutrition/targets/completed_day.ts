import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { formatYmd } from '../../platform/dates';
import { today } from '../../platform/tasks';
import type { State } from './progress';

/** The first time in a day that no target is left open, the user may be asked how they like the app. */
export function noteCompletedDay(states: readonly State[]): void {
  const day = formatYmd(today());
  if (states.length === 0 || states.includes('neutral') || stored.nutrition_completed_today.isOf(day)) {
    return;
  }
  stored.nutrition_completed_today.set(day);
  const counter = stored.nutrition_completed_counter.get();
  if (![undefined, 2].includes(counter) || stored.rate_us.isOn()) return;
  stored.nutrition_completed_counter.set((counter ?? 0) + 1);
  QVApp.account.askForAppRating();
  QVApp.net.reportUsage('nutrition', 'complete');
}
