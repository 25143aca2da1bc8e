import { find } from '../platform/screen';

export const panel_id = 'qvapp-feedbackpanel-1';

/** Changes what the user is asked. What stands beneath that, to close the box or to send a message, stays under the finger. */
export function changeInPlace(change: () => void): void {
  const box = find(panel_id)?.element;
  const stays = box?.querySelector('.q-box-buttons .q-button') ?? find('feedback_input')?.element;
  const top = stays?.getBoundingClientRect().top ?? 0;
  change();
  const page = find('feedback')?.element;
  if (!stays || !page) return;
  const way = top - stays.getBoundingClientRect().top;
  if (box) box.style.translate = `0 ${Math.max(way, -box.getBoundingClientRect().top)}px`;
  else page.style.marginTop = `${Math.max(way, 0)}px`;
}
