import type { DialogPicture } from '../res/picture.generated';
import './account_pane.css';
import { QVApp } from '../app';
import { dialogPicture } from '../common/constants';
import { type Markup, markup, richText } from '../platform/markup';
import { credentials } from '../platform/phone/credentials';
import { type Description, type Length, showConfirm } from '../platform/screen';
import { deleteAccount, endAutomaticSignIn, logOut } from './leaving';

/** The page of the settings where someone logs out or deletes the account. */
export function loadAccountSettings(): Description {
  return {
    id: 'my_account',
    cls: 'register_category',
    scroll: 'vertical',
    items: [
      link('settings_log_out', 'remove', '', logOut, warnOfLoss),
      link('settings_delete_account', 'delete', 'small_print', async () => {
        await endAutomaticSignIn();
        await deleteAccount();
      }),
      { cls: 'small_print', margin: row_margin, content: richText('data_management_notice') },
    ],
  };
}

const row_margin: Length = '50 0 0 0';

/** What the server doesn't have yet goes with the log out, unless it arrives in the last seconds. */
function warnOfLoss(): Markup | '' {
  const { getStoredDataCount, hasUnsentWrites } = QVApp.net;
  const is_unsent = hasUnsentWrites() || getStoredDataCount() > 0;
  return is_unsent ? markup`${richText('settings_log_out_unsent')}<br/><br/>` : '';
}

/** A way out of the account, which is taken only after a second question. */
function link(
  key: 'settings_log_out' | 'settings_delete_account',
  picture: DialogPicture,
  cls: string,
  leave: () => Promise<void>,
  warning: () => Markup | '' = () => '',
): Description {
  return {
    cls,
    margin: row_margin,
    items: [
      {
        type: 'button',
        cls: 'underline secondary_button',
        text: richText(key),
        handler: () => {
          credentials.initializeSecureLock(undefined, undefined, 'SETTINGS');
          showConfirm(
            markup`${dialogPicture(picture)}${richText(key)}`,
            markup`${warning()}${richText(`${key}_confirm_body`)}`,
            answer => {
              if (answer === 'yes') void leave();
            },
          );
        },
      },
    ],
  };
}
