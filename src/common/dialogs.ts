/** What the app tells in the same words everywhere. */

import { markup, richText } from '../platform/markup';
import { type MessageBox, showAlert } from '../platform/screen';
import type { TextKey } from '../res';
import { error_title_dialog, error_title_icon, no_internet_connection_title_dialog } from './constants';

/** Tells the user under a title of its own what went wrong, or can't be done. */
export function showError(title: TextKey, body: TextKey, closed?: () => void): MessageBox {
  return showAlert(markup`${error_title_icon}${richText(title)}`, richText(body), closed);
}

/** Tells the user that something went wrong, and to try again. */
export function showBasicError(): void {
  showAlert(error_title_dialog, richText('dialogs_body_text_basic_error'));
}

/** Tells the user that this needs a connection. */
export function noInternetConnectionDialog(): void {
  showAlert(no_internet_connection_title_dialog, richText('dialogs_no_internet_connection_body'));
}

/** Tells the user that the phone has no room for what they log. */
export function storageFullDialog(): void {
  showError('dialogs_header_storage_full', 'dialogs_body_storage_full');
}
