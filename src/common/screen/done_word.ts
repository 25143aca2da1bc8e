import { type Markup, trusted } from '../../platform/markup';
import { text } from '../../res';

/** "Done" without the check mark that its text begins with: it is drawn as an icon. */
export function doneWord(): Markup {
  return trusted(text('buttons_done').replace(/^✓\s*/, ''));
}
