import type { NutrientTarget, Unread } from '../../protocol';
import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { find } from '../platform/screen';
import { today } from '../platform/tasks';
import { tellUnused } from '../platform/unused_rows';
import { dayDownload } from './day_download';
import { isLogHere, isLogStored, leaveLog, readStoredLog, startFoodStores } from './food_log';
import { create_food_row, customFoods, nutritionTargets, recommendedFoods } from './records';
import { showTargetBars } from './targets/target_bars';

/** The day that the targets are of. They and the foods come one after the other. */
let targets_day = '';

/** Makes the stores anew, empty. */
export function startStores(): void {
  targets_day = '';
  startFoodStores();
  customFoods()?.add({ NDB_no: create_food_row });
}

/** Whether both the targets and the foods of the viewed day are there: bars without the foods would mislead. */
export function isDayHere(): boolean {
  return targets_day === viewed_day && isLogHere();
}

/** Empties the bars, the food log and what is recommended until another day has come. */
export function leaveDay(): void {
  targets_day = '';
  leaveLog();
  recommendedFoods()?.replaceAll();
  find('nutrition_targets')?.addClass('is_waiting');
}

/** Fetches the targets of the viewed day. */
export const fetchTargets = dayDownload({
  script: 'stringtest_nutrition_targets_retrieve',
  retry: { counter: 'download_nutrition_targets_reload', resends: 2, delay: 1000 },
  read: readTargets,
  takeIn(rows) {
    const targets = nutritionTargets();
    // The nutrition wasn't opened yet.
    if (!targets) return;
    const calories = rows.find(row => Number(row.nutrient_id) === 208);
    if (calories) stored.most_recent_prescribed_calories.set(String(calories.target_value));
    if (viewed_day === formatYmd(today())) stored.stored_nutrition_targets_date.set(viewed_day);
    // Those that the phone has kept may be named in the language that it spoke then.
    const nutrients = () =>
      targets
        .records()
        .map(target => [target.get('nutrient_id'), target.get('priority'), target.get('nutrient_name')])
        .join();
    const before = nutrients();
    targets.replaceAll(rows);
    // Others have other bars.
    if (rows.length > 0 && nutrients() !== before) find('nutrition_targets_contents')?.destroy();
    targets_day = viewed_day;
    targets.saveInPlaceOfAll({ [stored.downloaded_nutrition_date.key]: viewed_day });
    showDayIfHere();
  },
});

function readTargets(text: string): Unread<NutrientTarget>[] | undefined {
  const isOfNutrient = (row: Unread<NutrientTarget>) => Number(row.nutrient_id) > 0;
  const hasBar = (row: Unread<NutrientTarget>) => /^[123]$/.test(String(row.priority));
  const rows = QVApp.net.decodeRows<NutrientTarget>(text, isOfNutrient);
  tellUnused(rows ?? [], hasBar, 'a target has no bar without a priority of 1, 2 or 3');
  return rows;
}

/** Brings the viewed day from the phone to the screen, and tells whether it was there. */
export function readStoredDay(): boolean {
  if (isDayHere()) {
    showDayIfHere();
    return true;
  }
  // The last targets hold until others have come.
  if (stored.nutrition_targets_local.get() === undefined || !isLogStored()) return false;
  nutritionTargets()?.load();
  targets_day = viewed_day;
  readStoredLog();
  showDayIfHere();
  return true;
}

/** Shows the bars of the viewed day, once its foods have come, too. */
export function showDayIfHere(): void {
  if (!isDayHere()) return;
  find('nutrition_targets')?.removeClass('is_waiting');
  showTargetBars();
}
