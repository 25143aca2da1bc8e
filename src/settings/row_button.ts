import '../common/settings_rows.css';
import './row_button.css';
import { button_xtype } from '../common/constants';
import { markup, richText } from '../platform/markup';
import type { ButtonDescription } from '../platform/screen';
import type { TextKey } from '../res';

/** A button that stands among the cards of a page as one of them. */
export function rowButton(icon: string, words: TextKey, handler: () => void): ButtonDescription {
  return {
    type: button_xtype,
    cls: 'settings_card row_button',
    content: markup`<span class="row_sign ${icon}" aria-hidden="true"></span><span class="row_button_name">${richText(words)}</span><span class="leads_on"></span>`,
    handler,
  };
}
