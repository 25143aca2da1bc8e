import { QVApp } from '../app';
import { isSignedOut } from '../common/device';
import { endBusy, showBusy } from '../common/screen/busy_mask';
import { showBasicError } from '../common/screen/dialogs';
import type { MeasurementSystem } from './body_units';
import { tell } from './followers';
import { setPreference } from './preference_store';

/** Changes the units of the whole app, unless that has to wait for a connection. */
export async function switchUnits(system: MeasurementSystem): Promise<void> {
  if (!isSignedOut() && (!QVApp.ui.requireConnection() || (await isSetLeft()))) return;
  setPreference('measurement_system', { text: system });
  tell('unitsChanged', system);
}

/** Whether the server lacks a set in the old units: it would take that for one in the new ones. */
async function isSetLeft(): Promise<boolean> {
  if (!QVApp.net.hasUnsentSets()) return false;
  showBusy('viewport');
  QVApp.net.replayWrites();
  await QVApp.net.whenWritesArrived();
  endBusy('viewport');
  const is_left = QVApp.net.hasUnsentSets();
  if (is_left) showBasicError();
  return is_left;
}
