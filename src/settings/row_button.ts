import '../common/screen/settings_rows.css';
import './row_button.css';
import { richText } from '../platform/markup';
import type { ButtonDescription } from '../platform/screen';
import type { TextKey } from '../res';

/** A button that stands among the cards of a page as one of them. */
export function rowButton(icon: string, words: TextKey, handler: () => void): ButtonDescription {
  return {
    type: 'button',
    cls: 'framed_card settings_card row_button leads_on',
    icon: `disc sign_disc row_sign ${icon}`,
    text: richText(words),
    handler,
  };
}
