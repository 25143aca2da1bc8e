import { QVApp } from '../../app';
import type { Task } from '../../platform/tasks';
import { forgetKeptDays } from './day_stores';
import { forgetFormats } from './protocol_formats';

let change_to_come: Task | undefined;

/** Another device has changed the account's units: this one follows by a new start, as `net/README.md` says. */
export function changeUnits(): void {
  change_to_come?.cancel();
  change_to_come = QVApp.ui.whenUserIsFree('anywhere', () =>
    QVApp.changes.hasUnsentSets() ? void sendSetsFirst() : startInNewUnits(),
  );
}

/** The phone names the units of its sets when it sends them. Where that fails, the next return to the app tries again. */
async function sendSetsFirst(): Promise<void> {
  await QVApp.net.whenWritesArrived();
  // Meanwhile the user may have begun another set.
  if (!QVApp.changes.hasUnsentSets()) changeUnits();
}

function startInNewUnits(): void {
  forgetKeptDays();
  forgetFormats();
  QVApp.ui.restartApp('units_changed');
}
