import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { type Area, isBusy, showBusy } from '../../common/screen/busy_mask';
import { find } from '../../platform/screen';
import type { Meaning } from '../plan';
import { dayOfExercises } from '../session/day';
import { is_check_shown, session } from '../session/session';
import { isListInSight } from './list/menu_rows';
import { menuStore } from './list/rows';

/**
 * Covers what a download of the viewed day is about to change. On a bad line nobody is kept from a workout that stands
 * on the screen for longer than one cover lasts, whatever is tried again.
 */
export function coverForDownload({ covers }: Meaning, is_repeated = false): void {
  if (!covers || session.is_stored_day_shown) return;
  if (isDayThere() && (is_repeated || isBusy('main_view'))) return;
  // A user who is at a set goes on with it; the new day waits for its end.
  if (session.set || session.edited) return;
  if (is_check_shown) return;
  // The first day is asked for while the screen is being built.
  queueMicrotask(() => {
    if (session.is_stored_day_shown) return;
    const area = areaOf(covers);
    // A user who looks at the food meanwhile finds the list awaited when coming back.
    if (area !== 'main_view' || !QVApp.nutrition.isNutritionOpen()) showBusy(area);
  });
}

const isDayThere = (): boolean => session.was_day_shown && dayOfExercises() === viewed_day;

/** While another day loads, or the first one, the list alone is covered: the way to other days stays open. */
function areaOf(covers: Meaning['covers']): Area {
  const is_list_awaited = isListInSight() && (!isDayThere() || !menuStore()?.count());
  if (covers !== 'list' && !is_list_awaited) return 'main_view';
  return find('no_workout') ? 'no_workout' : 'training_menu';
}
