import { QVApp } from '../../app';
import { formatYmd } from '../../platform/dates';
import { readStored, writeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';
import type { State } from './progress';

/** The first time in a day that no target is left open, the user may be asked how they like the app. */
export function noteCompletedDay(states: readonly State[]): void {
  const day = formatYmd(today());
  if (states.length === 0 || states.includes('neutral') || readStored('nutrition_completed_today') === day) {
    return;
  }
  writeStored('nutrition_completed_today', day);
  const counter = readStored('nutrition_completed_counter');
  if (![null, '2'].includes(counter) || readStored('rate_us') === 'true') return;
  writeStored('nutrition_completed_counter', String(Number(counter) + 1));
  QVApp.account.showFeedbackDialog();
  QVApp.net.storeSQMData('nutrition', 'complete');
}
