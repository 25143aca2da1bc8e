/*
 * Slides the question out to the left, waits, then puts the store request into the same panel and
 * slides it in from the right. The panel is looked up anew after the wait, since it may have been
 * closed by then.
 */
import { contentText, richText } from '../platform/markup';
import { find } from '../platform/screen';
import { after } from '../platform/tasks';
import { changeInPlace } from './panel_place';

const to_left = { kind: 'slide', edge: 'left', duration: 250 } as const;
const from_right = { kind: 'slide', edge: 'right', duration: 250 } as const;

/** Turns the open feedback panel into the request for a review in the store. */
export function showRatingStep(): void {
  const panel = find('feedback');
  if (!panel || panel.isHidden) return;
  // It must not shrink while its content changes.
  panel.setSizes({ min_height: panel.bounds().height });
  find('feedback_stars')?.hide(to_left);
  for (const id of ['feedback_input', 'feedback_input_question']) find(id)?.hide();
  const leaving = panel
    .query('.question')
    ?.animate({ translate: '-120% 0' }, { duration: 250, fill: 'forwards' });
  // Twice the 250 ms of the slide, so the old question is out of sight before its text is
  // replaced.
  after(500, () => {
    // `fill: 'forwards'` holds the question at -120%; left in force, it would push the request out
    // again once its own slide ends.
    leaving?.cancel();
    const request = find('feedback')?.query('.question_container');
    if (!request) return;
    changeInPlace(() => {
      request.innerHTML = contentText(richText('settings_rate_app_store_request'));
      find('feedback_rate_app')?.show(from_right);
    });
    request.animate({ translate: ['120% 0', '0 0'] }, { duration: 250 });
  });
}
