import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import type { Task } from '../../platform/tasks';
import { forgetFormats } from './protocol_formats';

let change_to_come: Task | undefined;

/**
 * The account has other units than the sets on this phone: another device has changed them. All sets change at once, by a
 * new start. Until then the server puts into its own units what is sent and asked for here.
 */
export function changeUnits(): void {
  change_to_come?.cancel();
  change_to_come = QVApp.ui.whenUserIsFree(
    ['exercise_list', 'exercises', 'nutrition', 'dashboard', 'settings', 'insights'],
    startInNewUnits,
  );
}

async function startInNewUnits(): Promise<void> {
  await QVApp.net.whenWritesArrived();
  // The phone names the units of its sets when it sends them. The next return to the app tries again.
  if (QVApp.net.hasUnsentSets()) return;
  stored.stored_exercise_date.forget();
  forgetFormats();
  QVApp.ui.restartApp('units_changed');
}
