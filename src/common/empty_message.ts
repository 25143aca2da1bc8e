import './empty_message.css';
import { type Content, type Markup, markup, richText } from '../platform/markup';
import { hasText } from '../res';

/** Stands where nothing is, such as in an empty list: an icon, and the words there are for it. */
export function emptyMessage(icon: string, words: Content = none()): Markup {
  return markup`<div class="empty_message"><span class="${icon}" aria-hidden="true"></span>${words}</div>`;
}

/** Most translations have no such word. */
function none(): Markup | '' {
  return hasText('basic_words_no_none') ? richText('basic_words_no_none') : '';
}
