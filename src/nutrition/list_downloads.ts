import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import * as stored from '../common/stored';
import { find, Later, List } from '../platform/screen';
import { RestartableTask } from '../platform/tasks';
import { dayDownload, namedRows } from './day_download';
import {
  giveUpComingFoods,
  keepRoomForFoods,
  showOtherFoods,
  showRecommendedFoods,
} from './foods/recommended_foods';
import { withUnsentChanges } from './own_foods/custom_food_sending';
import { listedFood } from './own_foods/own_amounts';
import { create_food_row, customFoods, recommendedFoods, recommendedMeals } from './records';

const fetchCustomFoods = dayDownload({
  script: 'nutrition_food_custom_display',
  retry: { counter: 'download_custom_foods' },
  read: namedRows,
  // The row for making one stays behind them.
  takeIn(rows) {
    const foods = withUnsentChanges(rows, listedFood);
    customFoods()?.replaceAll([...foods, { NDB_no: create_food_row }]);
  },
});
const fetchRecommendedFoods = dayDownload({
  script: 'stringtest_nutrition_recommendations_foods',
  retry: { counter: 'download_recommended_foods_reload' },
  heeds_refusals: true,
  read: namedRows,
  takeIn(rows) {
    const foods = recommendedFoods();
    foods?.replaceAll(rows);
    foods?.saveInPlaceOfAll({ [stored.stored_recommendations_date.key]: viewed_day });
  },
});
const fetchRecommendedMeals = dayDownload({
  script: 'nutrition_meal_recommendation_generate',
  retry: { counter: 'download_recommended_meals' },
  heeds_refusals: true,
  read: namedRows,
  takeIn(rows) {
    recommendedMeals()?.replaceAll(rows);
    // Its page may have given them up: on a slow line the server hears late of what the user may not eat.
    find('recommended_meals_carousel_item', Later)?.retry();
  },
});

/** Whether the foods that the user has built couldn't be had: an empty list then doesn't mean that there are none. */
export let are_custom_foods_missing = false;

/** Fetches the foods that the user has built. */
export async function downloadCustomFoods(): Promise<void> {
  const have_come = await fetchCustomFoods();
  if (have_come === undefined) return;
  are_custom_foods_missing = !have_come && customFoods()?.count() === 1;
  if (!are_custom_foods_missing) return;
  find('custom_food_list', List)?.refresh();
  QVApp.net.whenServerIsWell(downloadCustomFoods);
}

/** Fetches the foods that help with what is missing on the viewed day, and shows them. */
export async function downloadRecommendedFoods(): Promise<void> {
  keepRoomForFoods();
  const have_come = await fetchRecommendedFoods();
  if (have_come) showRecommendedFoods();
  else if (have_come === false) giveUpComingFoods();
}

/** An amount that is changed digit by digit is counted once. In ms. */
const typing_pause = 500;

const renewal = new RestartableTask(async () => {
  await QVApp.net.whenWritesArrived();
  void downloadRecommendedMeals();
  const have_come = await fetchRecommendedFoods();
  if (have_come) showOtherFoods();
  else if (have_come === false) QVApp.net.whenServerIsWell(recommendAnew);
}, typing_pause);

/** Other foods and meals help now: the user has eaten, or it is later in the day. */
export const recommendAnew = (): void => renewal.start();

/** Shows the recommended foods that are here already, or on the phone. */
export function showStoredRecommendations(): void {
  const foods = recommendedFoods();
  if (!foods?.count() && stored.stored_recommendations_date.isOf(viewed_day)) foods?.load();
  showRecommendedFoods();
}

let meals_coming: Promise<boolean> | undefined;

/** Fetches recipes that fit the targets. Tells whether they came. */
export function downloadRecommendedMeals(): Promise<boolean> {
  const coming: Promise<boolean> = fetchRecommendedMeals({ max_prep_time: 300 }).then(have_come => {
    if (meals_coming === coming) meals_coming = undefined;
    // Others may be on their way.
    return have_come ?? meals_coming ?? false;
  });
  meals_coming = coming;
  return coming;
}

/**
 * Waits for the recipes that are on their way, or asks for them. While the server can't be told of what the user may
 * not eat, they don't come: that answer brings them when it arrives.
 */
export const whenMealsArrived = (): Promise<boolean> => meals_coming ?? downloadRecommendedMeals();

/** For an open page without recipes, which shows them once they are there. */
export async function bringMissingMeals(): Promise<void> {
  if (!find('recommended_meals_carousel_item', Later) || (await whenMealsArrived())) return;
  QVApp.net.whenServerIsWell(bringMissingMeals);
}
