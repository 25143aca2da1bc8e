import { hasStorage } from '../../platform/storage';
import { showError } from './dialogs';

/** Tells the user that the phone has no room for what they log, or doesn't let the app store anything. */
export function tellStorageRefuses(): void {
  if (hasStorage()) showError('dialogs_header_storage_full', 'dialogs_body_storage_full');
  else showError('dialogs_header_storage_blocked', 'dialogs_body_storage_blocked');
}
