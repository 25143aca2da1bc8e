import { QVApp } from '../../app';
import { loading } from '../../common/busy_mask';
import { find } from '../../platform/screen';
import { is_stored_day_shown } from './shown_day';

/** Covers what a download of the viewed day is about to change. The type says why it is fetched. */
export function coverForDownload(type: string): void {
  if (type === 'add_exercise' || is_stored_day_shown) return;
  if (QVApp.timers.isCheckInShown() || QVApp.nutrition.isNutritionOpen()) return;
  loading(areaOf(type));
}

/** While another day loads, the list alone is covered: the way to the next day stays open. */
function areaOf(type: string): string {
  if (type !== 'change_day') return 'main_view';
  return find('no_workout') ? 'no_workout' : 'training_menu';
}
