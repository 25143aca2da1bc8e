import { QVApp } from '../app';
import { showError, tellOfflineOn } from '../common/screen/dialogs';
import { Container, find, type MessageBox } from '../platform/screen';
import { after } from '../platform/tasks';
import { fetchTargets, isDayHere, leaveDay, readStoredDay, showDayIfHere, startStores } from './day_state';
import { beginLog, fetchFoodLog } from './food_log';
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

/** So that what was tapped answers before the work begins. In ms. */
const paint_delay = 50;

/** Fetches everything about the viewed day. */
export function downloadDay(): void {
  downloadTargets();
  downloadFoodLog();
  void downloadRecommendedFoods();
  void downloadCustomFoods();
  void downloadRecommendedMeals();
}

/** Brings the viewed day to the phone before anybody has opened it: later there may be no connection. */
export function downloadAhead(): void {
  if (isNutritionOpen() || isDayHere()) return;
  startStores();
  void fetchTargets();
  void fetchFoodLog();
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
  find('recommended_foods', Container)?.replaceItems([comingFoods()]);
  if (!QVApp.net.isOnline()) return showAndFetchDay();
  downloadDay();
}

/** Shows the viewed day from what is already here, and brings it up to date. */
export function fillNutrition(): void {
  showStoredDay();
  refreshDay();
}

/** Shows the viewed day as far as it is on the phone, and fetches it, or asks for a connection. */
export function showAndFetchDay(): void {
  if (QVApp.net.isOnline()) {
    showStoredDay();
    // What is stored may be of this morning.
    return downloadDay();
  }
  const page = showDayAlone() ? undefined : showNothingStored();
  if (page) tellOfflineOn(page, 'dialogs_body_workout_open_offline');
}

/** Shows the viewed day without the server, and tells whether it can be shown. */
function showDayAlone(): boolean {
  beginLog();
  const is_shown = showStoredDay();
  // It may know more of the day, from another device.
  if (is_shown) QVApp.net.whenServerIsWell(refreshDay);
  return is_shown;
}

function showStoredDay(): boolean {
  const is_shown = readStoredDay();
  if (is_shown) showStoredRecommendations();
  return is_shown;
}

/** Fetches the targets of the viewed day; `external_load` tells the server that the user has changed them. */
export function downloadTargets(external_load = false): void {
  after(paint_delay, async () => {
    const have_come = await fetchTargets(external_load ? { external_load: 'yes' } : {});
    if (have_come !== false) return;
    // The bars stand as they were, which the user may have changed.
    if (isDayHere()) QVApp.net.whenServerIsWell(downloadTargets);
    if (!isNutritionOpen() || (isDayHere() && !external_load)) return;
    tellFailure('nutrition');
    if (!showDayAlone()) showNothingStored();
  });
}

/** Fetches what was eaten on the viewed day. */
export function downloadFoodLog(): void {
  after(paint_delay, async () => {
    const has_failed = (await bringFoodLog()) === false;
    if (has_failed && isNutritionOpen() && !isDayHere()) tellFailure('nutrition_foodlog');
  });
}

/** Where it fails, the outline of the day goes on waiting for it. */
async function bringFoodLog(): Promise<boolean | undefined> {
  const has_come = await fetchFoodLog();
  if (has_come) showDayIfHere();
  else if (has_come === false) QVApp.net.whenServerIsWell(bringFoodLog);
  return has_come;
}

let failure_told: MessageBox | undefined;

/** Targets and foods mostly fail together, and are spoken of once. */
function tellFailure(what: 'nutrition' | 'nutrition_foodlog'): void {
  if (failure_told?.isOpen) return;
  failure_told = showError(`dialogs_header_${what}_download_failed`, `dialogs_body_${what}_download_failed`);
}
