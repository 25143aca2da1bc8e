/** What the app tells in the same words everywhere. */

import { markup, richText } from '../platform/markup';
import { showAlert } from '../platform/screen';
import { error_title_dialog, error_title_icon, no_internet_connection_title_dialog } from './constants';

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
  const title = markup`${error_title_icon}${richText('dialogs_header_storage_full')}`;
  showAlert(title, richText('dialogs_body_storage_full'));
}
