import './whole_words.css';
import { type Content, contentText, type Markup, markup, trusted } from '../../platform/markup';

/** The same words, but no line ends within one such as "pull-up" or "pre/post-workout". */
export function wholeWords(words: Content): Markup {
  const whole = (found: string) =>
    found.startsWith('<') ? found : markup`<span class="whole_word">${trusted(found)}</span>`.text;
  return trusted(contentText(words).replace(/<[^>]*>|[^\s<]+-[^\s<]+/g, whole));
}
