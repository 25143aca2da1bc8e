/** What the app tells in the same words everywhere. */

import { type Markup, markup, richText } from '../../platform/markup';
import { type Component, type MessageBox, showAlert } from '../../platform/screen';
import type { TextEnd, TextKey } from '../../res';
import { error_title_dialog, error_title_icon, no_internet_connection_title_dialog } from './constants';

/** Tells something that has a title and a body in the catalogue, with a picture above them where one is given. */
export function showMessage(
  key: TextEnd<'dialogs_header_'> & TextEnd<'dialogs_body_'>,
  picture?: Markup,
): MessageBox {
  return showAlert(markup`${picture}${richText(`dialogs_header_${key}`)}`, richText(`dialogs_body_${key}`));
}

/** Tells the user under a title of its own what went wrong, or can't be done. */
export function showError(title: TextKey, body: TextKey, closed?: () => void): MessageBox {
  return showAlert(markup`${error_title_icon}${richText(title)}`, richText(body), closed);
}

/** Tells the user that something went wrong, and to try again. */
export function showBasicError(): void {
  showAlert(error_title_dialog, richText('dialogs_body_text_basic_error'));
}

/** Tells the user that this needs a connection. */
export function tellOffline(body: TextKey = 'dialogs_no_internet_connection_body'): MessageBox {
  return showAlert(no_internet_connection_title_dialog, richText(body));
}

/** Tells it as long as the page is there that waits for the connection: over what has come it would be wrong. */
export function tellOfflineOn(page: Component, body: TextKey): void {
  const notice = tellOffline(body);
  page.on('destroy', () => notice.hide());
}
