import type { DialogPicture } from '../res/picture.generated';
import '../common/screen/empty_message.css';
import '../common/screen/settings_rows.css';
import './account_pane.css';
import { QVApp } from '../app';
import { dialogPicture } from '../common/screen/constants';
import * as stored from '../common/stored';
import { type Markup, markup, richText } from '../platform/markup';
import { credentials } from '../platform/phone/credentials';
import { type Description, showConfirm } from '../platform/screen';
import type { TextEnd } from '../res';
import { deleteAccount, endAutomaticSignIn, logOut } from './leaving';

/** The page of the settings where someone logs out or deletes the account. */
export function accountPage(): Description {
  return {
    id: 'my_account',
    scroll: 'vertical',
    items: [
      { cls: 'account_owner', content: owner() },
      wayOut('settings_log_out', 'log_out', logOut, warningsBeforeLogOut),
      { cls: 'sub_text account_notice', content: richText('data_management_notice') },
      wayOut('settings_delete_account', 'delete', async () => {
        await endAutomaticSignIn();
        await deleteAccount();
      }),
    ],
  };
}

/** The phone knows the name of those who signed up on it. */
function owner(): Markup {
  const name = stored.user_name.get();
  return markup`<div class="disc large_sign"><img src="resources/images/system_icons/menu/selected/my_account.png" alt=""></div>${name && markup`<h1>${name}</h1>`}`;
}

/**
 * What the server doesn't have yet goes with the log out, unless it arrives within a few seconds. And without a connection
 * nobody gets back in.
 */
function warningsBeforeLogOut(): Markup {
  const { unsentCount, hasUnsentWrites, isOnline } = QVApp.net;
  const is_unsent = hasUnsentWrites() || unsentCount() > 0;
  const warn = (key: TextEnd<'settings_log_out_'>) =>
    markup`${richText(`settings_log_out_${key}`)}<br/><br/>`;
  return markup`${is_unsent && warn('unsent')}${!isOnline() && warn('offline')}`;
}

/** A way out of the account, which is taken only after a second question. */
function wayOut(
  key: 'settings_log_out' | 'settings_delete_account',
  picture: DialogPicture,
  leave: () => Promise<void>,
  warning: () => Markup | '' = () => '',
): Description {
  return {
    type: 'button',
    cls: `framed_card account_way_out account_${picture}`,
    text: markup`<span class="disc sign_disc row_sign"><img src="resources/images/system_icons/dialog/${picture}.png" alt=""></span><span>${richText(key)}</span>`,
    handler: () => {
      credentials.initializeSecureLock(undefined, undefined, 'SETTINGS');
      const box = showConfirm(
        markup`${dialogPicture(picture)}${richText(key)}`,
        markup`${warning()}${richText(`${key}_confirm_body`)}`,
        answer => {
          if (answer === 'yes') void leave();
        },
      );
      box.toggleClass('q-box-for-good', picture === 'delete');
    },
  };
}
