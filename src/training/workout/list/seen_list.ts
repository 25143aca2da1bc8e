import { current_day, viewed_day } from '../../../common/days';
import { current_lang } from '../../../common/device';
import { appStyles, listKey } from '../../../common/start_page/seen_list';
import * as stored from '../../../common/stored';
import { the } from '../../../platform/screen';
import { session } from '../../session/session';
import { isListInFront } from './menu_rows';

/** Keeps how the list looks while today's workout is to begin, for the first frame of the next start. */
export function keepSeenList(): void {
  const is_first_screen = session.is_start_offered && viewed_day === current_day && isListInFront();
  if (is_first_screen && appStyles()) stored.seen_list.set(listKey(current_lang) + lookOfPage());
}

/** The page's markup as far as it is in sight, within all that its styles depend on. */
function lookOfPage(): string {
  let seen = the('training_menu_container').element;
  let copy = seen.cloneNode(true) as HTMLElement;
  const rows = seen.querySelectorAll('.q-item');
  copy.querySelectorAll('.q-item').forEach((row, place) => {
    if (rows[place]!.getBoundingClientRect().top > window.innerHeight) row.remove();
    // In the app's own list they come a little later, too.
    row.querySelector('.exercise_visualizations')?.replaceChildren();
  });
  while (seen !== document.body) {
    seen = seen.parentElement!;
    const around = seen.cloneNode() as HTMLElement;
    around.append(copy);
    copy = around;
  }
  return copy.outerHTML;
}
