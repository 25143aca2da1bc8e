import './empty_message.css';
import { type Content, type Markup, markup, richText, trusted } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import { hasText, type TextKey, text } from '../../res';

/** Stands where nothing is, such as in an empty list: an icon, and the words there are for it. */
export function emptyMessage(icon: string, words: Content = none()): Markup {
  return markup`<div class="empty_message"><span class="disc large_sign ${icon}" aria-hidden="true"></span>${words}</div>`;
}

/** Below such a message: another try. The screen that shows it listens for taps within `.q-again`. */
export function reloadButton(): Markup {
  return markup`<button type="button" class="q-button q-again primary_button single_button"><span class="q-button-text">${richText('buttons_reload')}</span></button>`;
}

/** Stands in place of a day that isn't on the phone, and offers another try. */
export function dayNotStored(words: TextKey, again: () => void): Description {
  return {
    cls: 'no_workout not_stored',
    items: [
      { content: emptyMessage('qv-icon-no-wifi', reasonAndRemedy(words)) },
      {
        type: 'button.ripple',
        id: 'exercise_today_button',
        cls: 'primary_button single_button',
        text: text('buttons_reload'),
        handler: again,
      },
    ],
  };
}

/** What is missing, and below it how the sentence goes on that the button ends. */
function reasonAndRemedy(words: TextKey): Markup {
  const [reason = '', remedy = ''] = text(words).split(/<br *\/?>/);
  return markup`${trusted(reason)}<div class="empty_remedy">${trusted(remedy)}</div>`;
}

/** Most translations have no such word. */
function none(): Markup | '' {
  return hasText('basic_words_no_none') ? richText('basic_words_no_none') : '';
}
