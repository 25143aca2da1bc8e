import type { NutrientTarget, Unread } from '../../protocol';
import { QVApp } from '../app';
import { todays_date } from '../common/days';
import { showError, tellOffline, tellOfflineOn } from '../common/dialogs';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { inTurn } from '../platform/in_turn';
import { Container, find, type MessageBox } from '../platform/screen';
import { after, today } from '../platform/tasks';
import { tellUnused } from '../platform/unused_rows';
import type { LoadType } from '../ui';
import { isDayHere, leaveDay, readStoredDay, showDayIfHere, takeInTargets } from './day_state';
import { dayFields, fetchFoodLog } from './food_log';
import { comingFoods } from './foods/recommended_foods';
import { isNutritionOpen } from './index';
import {
  downloadCustomFoods,
  downloadRecommendedFoods,
  downloadRecommendedMeals,
  recommendAnew,
  showStoredRecommendations,
} from './list_downloads';
import { showNothingStored } from './nothing_stored';
import { nameOtherDay } from './pages';
import { nutritionTargets } from './records';

/** So that what was tapped answers before the work begins. In ms. */
const paint_delay = 50;
const retry_delay = 1000;

/** Fetches everything about the viewed day. */
export function downloadDay(): void {
  downloadTargets();
  downloadFoodLog();
  void downloadRecommendedFoods();
  void downloadCustomFoods();
  void downloadRecommendedMeals();
}

/** Brings the viewed day up to date with what other devices have made of it. What was never here comes when it is opened. */
export function refreshDay(): void {
  if (!isDayHere()) return;
  downloadTargets();
  downloadFoodLog();
  void downloadCustomFoods();
  recommendAnew();
}

/** Fetches what a logged meal has changed: the day, and what would fit now. */
export function downloadAfterMeal(): void {
  downloadFoodLog();
  downloadTargets();
  recommendAnew();
}

/** Shows the nutrition of the day that is viewed now in place of another day's. */
export function showOtherDay(): void {
  nameOtherDay();
  leaveDay();
  if (!QVApp.net.isOnline()) return fillNutritionOffline('experience_switch');
  find('recommended_foods', Container)?.replaceItems([comingFoods()]);
  downloadDay();
}

/** Shows the viewed day from what is already here. */
export function fillNutrition(): void {
  if (!isDayHere()) return fillNutritionOffline('experience_switch');
  showStoredDay();
  refreshDay();
}

/** Shows the viewed day from the phone, or a page that asks for a connection. */
export function fillNutritionOffline(loadtype: LoadType): void {
  const is_switch = loadtype === 'experience_switch';
  const is_shown = showStoredDay();
  // What is stored may be of this morning.
  if (is_switch && QVApp.net.isOnline()) downloadDay();
  else if (!is_shown) {
    const page = showNothingStored();
    if (page) tellOfflineOn(page, 'dialogs_body_workout_open_offline');
  } else if (!is_switch) tellOffline('dialogs_body_workout_switch_offline');
}

function showStoredDay(): boolean {
  const is_shown = readStoredDay();
  if (is_shown) showStoredRecommendations();
  return is_shown;
}

/** Fetches the targets of the viewed day; `external_load` tells the server that the user has changed them. */
export function downloadTargets(external_load = false): void {
  after(paint_delay, () => void requestTargets(external_load));
}

const askForTargetsInTurn = inTurn();

async function requestTargets(external_load: boolean): Promise<void> {
  const day = todays_date;
  const isNews = askForTargetsInTurn();
  const reply = await QVApp.net.post('stringtest_nutrition_targets_retrieve', {
    ...dayFields(),
    ...(external_load && { external_load: 'yes' }),
  });
  // The nutrition wasn't opened yet, or the user has gone on to a day with a download of its own.
  if (!nutritionTargets() || day !== todays_date) return;
  const rows = reply.ok ? readTargets(reply.text) : undefined;
  const counter = 'download_nutrition_targets_reload';
  if (rows) {
    if (!isNews()) return;
    QVApp.net.clearFailures(counter);
    const calories = rows.find(row => Number(row.nutrient_id) === 208);
    if (calories) stored.most_recent_prescribed_calories.set(String(calories.target_value));
    if (day === formatYmd(today())) stored.stored_nutrition_targets_date.set(day);
    takeInTargets(rows, day);
  } else if (QVApp.net.countFailure(counter, 2)) {
    after(retry_delay, () => downloadTargets(external_load));
  } else {
    // The bars stand as they were, which the user may have changed.
    if (isDayHere()) QVApp.net.whenServerIsWell(downloadTargets);
    if (isNutritionOpen() && (external_load || !isDayHere())) {
      tellFailure('nutrition');
      if (!showStoredDay()) showNothingStored();
    }
  }
}

/** Fetches what was eaten on the viewed day. */
export function downloadFoodLog(is_unasked = false): void {
  after(paint_delay, () => void requestFoodLog(is_unasked));
}

/** A failure was told before: the outline of the day goes on waiting for it. */
const downloadMissedFoodLog = () => downloadFoodLog(true);

async function requestFoodLog(is_unasked: boolean): Promise<void> {
  const has_come = await fetchFoodLog();
  if (has_come === undefined) return;
  const counter = 'download_food_log_reload';
  if (has_come) {
    QVApp.net.clearFailures(counter);
    showDayIfHere();
  } else if (QVApp.net.countFailure(counter, 2)) after(retry_delay, () => downloadFoodLog(is_unasked));
  else {
    QVApp.net.whenServerIsWell(downloadMissedFoodLog);
    if (isNutritionOpen() && !isDayHere() && !is_unasked) tellFailure('nutrition_foodlog');
  }
}

function readTargets(text: string): Unread<NutrientTarget>[] | undefined {
  const isOfNutrient = (row: Unread<NutrientTarget>) => Number(row.nutrient_id) > 0;
  const hasBar = (row: Unread<NutrientTarget>) => /^[123]$/.test(String(row.priority));
  const rows = QVApp.net.decodeRows<NutrientTarget>(text, isOfNutrient);
  tellUnused(rows ?? [], hasBar, 'a target has no bar without a priority of 1, 2 or 3');
  return rows;
}

let failure_told: MessageBox | undefined;

/** Targets and foods mostly fail together, and are spoken of once. */
function tellFailure(what: 'nutrition' | 'nutrition_foodlog'): void {
  if (failure_told?.isOpen) return;
  failure_told = showError(`dialogs_header_${what}_download_failed`, `dialogs_body_${what}_download_failed`);
}
