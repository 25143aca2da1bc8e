import { wearable_pages } from '../../protocol/addresses';
import { QVApp } from '../app';
import { dialogPicture } from '../common/screen/constants';
import { showBasicError, showError } from '../common/screen/dialogs';
import * as stored from '../common/stored';
import { markup, richText } from '../platform/markup';
import { browser } from '../platform/phone/browser';
import { showAlert } from '../platform/screen';
import { showSwitch } from './shown_switches';

/** Where the maker of the wearable leads whoever doesn't consent. */
const way_out = 'https://www.fitbit.com/';

/** What a page in the window of the link means; undefined while the user is on the way. */
export function linkOutcome(address: string, server: string): 'connected' | 'failed' | undefined {
  if (address === way_out || address.includes('error')) return 'failed';
  const { origin, pathname } = new URL(address);
  return wearable_pages.last.some(page => new URL(server + page).href === origin + pathname)
    ? 'connected'
    : undefined;
}

/** Lets the user link a wearable on the pages of the coaching server. */
export function openWearableLink(): void {
  const server = new URL(QVApp.net.serverAddress('/'), location.href).href.replace(/\/$/, '');
  const opened = browser.open(server + wearable_pages.first, page => {
    const outcome = linkOutcome(page, server);
    if (!outcome) return;
    opened?.close();
    if (outcome === 'connected') tellConnected();
    else tellFailed();
  });
  if (!opened) tellFailed();
}

function tellConnected(): void {
  showAlert(
    markup`${dialogPicture('check')}${richText('dialogs_header_wearables_connected')}`,
    richText('dialogs_body_text_wearables_connected'),
    // The next start learns of the link from the server.
    () => QVApp.ui.restartApp('wearables_connected'),
  );
}

function tellFailed(): void {
  showSwitch('wearable_switch', false);
  showError('dialogs_header_wearables_connect_failed', 'dialogs_body_text_wearables_connect_failed');
}

/** Has the server unlink the wearable. If it doesn't, the link is shown again. */
export async function endWearableLink(): Promise<void> {
  stored.fitbit.set('');
  const { ok } = await QVApp.net.postWithRetry('wearable_disconnect_user', QVApp.net.commonFields, {
    counter: 'disconnect_from_wearable_device',
  });
  if (ok) return;
  stored.fitbit.set('connected');
  showSwitch('wearable_switch', true);
  showBasicError();
}
