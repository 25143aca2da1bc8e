import { QVApp } from '../app';
import { endBusy, showBusy, stayBusy } from '../common/screen/busy_mask';
import { showBasicError } from '../common/screen/dialogs';
import * as stored from '../common/stored';
import { atMost } from '../platform/patience';
import { phone } from '../platform/phone';
import { credentials } from '../platform/phone/credentials';
import { clearStored, closeStored } from '../platform/storage';
import { after, now } from '../platform/tasks';
import { surroundings } from './surroundings';

/** The longest wait for an answer of the phone, or of the server to a log-out, in ms. */
const phone_patience = 4000;

/** Ends the sign-in on this phone and leaves nothing of the user behind. */
export async function logOut(): Promise<void> {
  stayBusy();
  await sendAll();
  // What doesn't arrive now is lost, so what has failed goes once more.
  if (QVApp.net.unsentCount() > 0 && !QVApp.net.hasUnsentWrites()) await sendAll();
  const outcome = await endAutomaticSignIn();
  await atMost(phone_patience, QVApp.net.post('log_out', QVApp.net.commonFields()));
  await leave(stored.logout, `initializeSecureLock_${outcome}`);
}

async function sendAll(): Promise<void> {
  QVApp.net.replayWrites();
  await QVApp.net.whenWritesArrived();
}

/** Deletes the account with all its data, in two attempts. Only when both have failed is there something to tell. */
export async function deleteAccount(): Promise<void> {
  showBusy('viewport');
  const { ok } = await QVApp.net.post('delete_account', QVApp.net.commonFields());
  if (ok) return leave(stored.delete_account, 'delete_account');
  if (QVApp.net.countFailure('delete_account_ajax')) return deleteAccount();
  endBusy('viewport');
  showBasicError();
}

/** Has the phone ask before it signs anybody in again. */
export function endAutomaticSignIn(): Promise<'success' | 'failure'> {
  return new Promise(resolve => {
    const fail = () => resolve('failure');
    credentials.disableAutoSignIn(() => resolve('success'), fail);
    after(phone_patience, fail);
  });
}

async function leave(reason: typeof stored.logout, load_source: string): Promise<void> {
  // The phone's own memory would sign the user in again if it lost local storage one day.
  const is_forgotten = new Promise<void>(resolve => phone.store.remove('user_id', resolve));
  await atMost(phone_patience, Promise.all([is_forgotten, surroundings.endReminders()]));
  // What was sent before is older than what the user does next, also if it arrives later.
  clearStored(stored.last_write.key, stored.phone_name.key);
  stored.deauthenticated_reload.set();
  reason.set();
  stored.signed_out_at.set(now());
  QVApp.ui.restartApp(load_source);
  closeStored();
}
