import { QVApp } from '../app';
import { endBusy, showBusy } from '../common/busy_mask';
import { isSignedOut } from '../common/device';
import { showBasicError } from '../common/dialogs';
import type { PaneHost } from '../common/pane_host';
import { richText } from '../platform/markup';
import { Button, Container, find } from '../platform/screen';
import type { MeasurementSystem } from './body_units';
import { tell } from './followers';
import { bodyQuestions } from './panes';
import { setPreference } from './preference_store';

/** Changes the units of the whole app, from the body measurements of that source or from the "account_settings". */
export async function switchUnits(
  source: PaneHost | 'account_settings',
  type: MeasurementSystem,
): Promise<void> {
  const is_first_run = isSignedOut();
  const is_refused = !is_first_run && (!QVApp.ui.requireConnection() || (await isSetLeft()));
  const shown = is_refused ? otherSystem(type) : type;
  if (source === 'account_settings') nameOtherSystem(shown);
  else showQuestions(source, shown);
  if (is_refused) return;
  setPreference('measurement_system', { text: type });
  tell('unitsChanged', type);
}

/** The questions in these units, in the place of those in the other ones. The page stays where it is. */
function showQuestions(source: PaneHost, type: MeasurementSystem): void {
  const page = find('my_body', Container);
  const shown = page?.items[0];
  if (shown) page.exchange(shown, bodyQuestions(source, type, shown.bounds().height));
}

/** Whether the server lacks a set in the old units: it would take that for one in the new ones. */
async function isSetLeft(): Promise<boolean> {
  if (!QVApp.net.hasUnsentSets()) return false;
  showBusy('viewport');
  await QVApp.net.whenWritesArrived();
  endBusy('viewport');
  const is_left = QVApp.net.hasUnsentSets();
  if (is_left) showBasicError();
  return is_left;
}

const otherSystem = (type: MeasurementSystem): MeasurementSystem =>
  type === 'metric' ? 'us_customary' : 'metric';

function nameOtherSystem(type: MeasurementSystem): void {
  const other = type === 'metric' ? 'uscustomary' : 'metric';
  find('measurement_system_button', Button)?.setText(richText(`wizard_option_measurement_${other}`));
}
