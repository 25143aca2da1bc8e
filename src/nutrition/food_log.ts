/** The foods of a day, between the server, the phone and what the user has made of them here. It knows no screen. */

import type { Burned, LoggedFood, Unread } from '../../protocol';
import { QVApp } from '../app';
import { isTodayViewed, viewed_day } from '../common/days';
import * as stored from '../common/stored';
import { type Moment, moment } from '../platform/moment';
import { dayDownload } from './day_download';
import type { LogRow } from './log/food_ids';
import { withLocalFoods } from './log/local_foods';
import { createNutritionStores, foodLog } from './records';

/** The day that the log holds. */
let log_day = '';

/** What the training of each day has burned, as far as the server has told. */
const burned = new Map<string, Unread<Burned>>();

/** Makes the stores of foods and targets anew, empty. */
export function startFoodStores(): void {
  log_day = '';
  createNutritionStores(isLogKept);
  // A food logged before the rest of its day has come is missing in what the phone has kept of that day.
  foodLog()?.on('before_save', () => {
    if (!isLogHere() && isTodayViewed()) stored.stored_food_log_date.forget();
  });
}

/** Today's log is kept, and goes on being kept when it is left open overnight. */
function isLogKept(): boolean {
  return isLogHere() && (isTodayViewed() || stored.stored_food_log_date.isOf(viewed_day));
}

/** Whether the log holds the viewed day. */
export function isLogHere(): boolean {
  return log_day === viewed_day;
}

/** Empties the log until another day has come. */
export function leaveLog(): void {
  log_day = '';
  foodLog()?.replaceAll();
}

/** Fetches what was eaten on the viewed day. */
export const fetchFoodLog = dayDownload({
  script: 'stringtest_nutrition_food_log',
  retry: { counter: 'download_food_log_reload', resends: 2, delay: 1000 },
  read: readFoodLog,
  takeIn({ foods, ...training }, asked_at) {
    burned.set(viewed_day, training);
    takeIn(foods, asked_at);
  },
});

/** Fills the log with what the phone has kept of the viewed day. */
export function readStoredLog(): void {
  foodLog()?.load();
  QVApp.net.readKeptWrites();
  const foods = foodLog()?.records() ?? [];
  takeIn(
    foods.map(record => ({ ...record.data() })),
    moment(),
  );
}

/** On a day that has begun without the server nothing was eaten yet, as far as the phone knows. */
export function beginLog(): void {
  const last_day = stored.stored_food_log_date.get();
  if (!isTodayViewed() || !last_day || last_day >= viewed_day || isLogHere()) return;
  takeIn([], moment());
}

/** Whether the phone has kept the log of the viewed day. In a full storage it may have given way to what the user logged. */
export function isLogStored(): boolean {
  return stored.stored_food_log_date.isOf(viewed_day) && stored.food_log_local.get() !== undefined;
}

/** Takes in the foods of the viewed day, as the server had them at `asked_at`. */
function takeIn(rows: readonly LogRow[], asked_at: Moment): void {
  const log = foodLog();
  if (!log) return;
  const training = burned.get(viewed_day);
  noteBurn(stored.calories_burned, training?.calories_burned);
  noteBurn(stored.glycogen_burned, training?.glycogen_burned);
  const foods = withLocalFoods(rows, viewed_day, asked_at).map(row => {
    // An open sheet goes on with the record that it shows.
    const known = log.find('nutrition_record_id', row.nutrition_record_id);
    known?.set(row);
    return known ?? row;
  });
  log.replaceAll(foods);
  log_day = viewed_day;
  log.saveInPlaceOfAll({ [stored.stored_food_log_date.key]: viewed_day });
}

/** Besides the foods two rows tell what training has burned: without them the reply isn't whole. */
function readFoodLog(text: string): ({ foods: Unread<LoggedFood>[] } & Unread<Burned>) | undefined {
  const rows = QVApp.net.decodeRows<LoggedFood & Burned>(text) ?? [];
  const calories = rows.find(row => 'calories_burned' in row);
  const glycogen = rows.find(row => 'glycogen_burned' in row);
  return calories && glycogen && { ...calories, ...glycogen, foods: rows.filter(row => row.food_name) };
}

function noteBurn(energy: typeof stored.calories_burned, burned: unknown): void {
  if (burned === undefined || burned === null) energy.forget();
  else energy.set(String(burned));
}
