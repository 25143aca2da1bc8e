import DOMPurify from 'dompurify';
import { type Markup, trusted } from './markup';

/**
 * A server text that may carry simple markup: everything beyond an allow-list is taken out. It stands apart from
 * `markup`, since the app's start doesn't need it and would have to wait for it.
 */
export function allowedMarkup(text: string): Markup {
  return trusted(
    DOMPurify.sanitize(text, {
      ALLOWED_TAGS: ['b', 'i', 'em', 'strong', 'br', 'p', 'span', 'ul', 'ol', 'li', 'sup'],
      ALLOWED_ATTR: ['class'],
    }),
  );
}
