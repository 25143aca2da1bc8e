import { QVApp } from '../app';
import { todays_date } from '../common/days';
import { languageFields } from '../common/device';
import * as stored from '../common/stored';
import { type Moment, moment } from '../platform/moment';
import { find } from '../platform/screen';
import { create_food_row, createNutritionStores, customFoods, foodLog, nutritionTargets } from './records';
import { showTargetBars } from './targets/target_bars';

/** The days that the stores hold; they fill one after the other. */
let targets_day = '';
let log_day = '';

type LogRows = Parameters<typeof QVApp.net.withLocalFoods>[0];

/** Makes the stores anew, empty. */
export function startStores(): void {
  targets_day = log_day = '';
  // A food logged before the rest of its day has come is no log of that day.
  createNutritionStores(() => {
    if (log_day !== todays_date) stored.stored_food_log_date.forget();
  });
  customFoods()?.add({ NDB_no: create_food_row });
}

/** Whether both the targets and the foods of the viewed day are there: bars without the foods would mislead. */
export function isDayHere(): boolean {
  return targets_day === todays_date && log_day === todays_date;
}

/** Empties the bars and the food log until another day has come. */
export function leaveDay(): void {
  log_day = targets_day = '';
  foodLog()?.replaceAll();
  find('nutrition_targets')?.addClass('is_waiting');
}

export function takeInTargets(rows: readonly object[], day: string): void {
  const targets = nutritionTargets();
  // Those that the phone has kept may be named in the language that it spoke then.
  const nutrients = () =>
    String(
      targets
        ?.records()
        .map(target => [target.get('nutrient_id'), target.get('priority'), target.get('nutrient_name')]),
    );
  const before = nutrients();
  targets?.replaceAll(rows);
  // Others have other bars.
  if (rows.length > 0 && nutrients() !== before) find('nutrition_targets_contents')?.destroy();
  targets_day = day;
  targets?.saveInPlaceOfAll({ [stored.downloaded_nutrition_date.key]: day });
  showDayIfHere();
}

/** Takes in a day's foods, as the server had them at `asked_at`. */
export function takeInFoodLog(rows: LogRows, day: string, asked_at: Moment): void {
  const log = foodLog();
  if (!log) return;
  const foods = QVApp.net.withLocalFoods(rows, day, asked_at).map(row => {
    // An open sheet goes on with the record that it shows.
    const known = log.find('nutrition_record_id', row.nutrition_record_id);
    known?.set(row);
    return known ?? row;
  });
  log.replaceAll(foods);
  log_day = day;
  log.saveInPlaceOfAll({ [stored.stored_food_log_date.key]: day });
  showDayIfHere();
}

/** Brings the viewed day from the phone to the screen, and tells whether it was there. */
export function readStoredDay(): boolean {
  if (isDayHere()) {
    showDayIfHere();
    return true;
  }
  const is_stored = [stored.downloaded_nutrition_date, stored.stored_food_log_date].every(day =>
    day.isOf(todays_date),
  );
  // In a full storage they may have given way to what the user logged.
  if (!is_stored || stored.food_log_local.get() === undefined || !stored.nutrition_targets_local.get())
    return false;
  nutritionTargets()?.load();
  targets_day = todays_date;
  foodLog()?.load();
  QVApp.net.readKeptWrites();
  const foods = foodLog()?.records() ?? [];
  takeInFoodLog(
    foods.map(record => ({ ...record.data() })),
    todays_date,
    moment(),
  );
  return true;
}

function showDayIfHere(): void {
  if (!isDayHere()) return;
  find('nutrition_targets')?.removeClass('is_waiting');
  showTargetBars();
}

/** The fields of a request about the viewed day. */
export function dayFields() {
  return { ...QVApp.net.commonFields(), date_holder: todays_date, ...languageFields() };
}
