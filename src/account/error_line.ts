import type { Content } from '../platform/markup';
import { find } from '../platform/screen';

/** Writes into the one line that tells what is wrong with the form; an empty text clears it. */
export function showFormError(content: Content): void {
  const line = find('error_message');
  line?.setContent(content);
  if (line?.element.textContent) line.element.scrollIntoView({ block: 'nearest' });
}
