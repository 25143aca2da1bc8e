import { QVApp } from '../app';
import { todays_date } from '../common/days';
import type { FailureCounter } from '../common/stored';
import * as stored from '../common/stored';
import type { Row } from '../net';
import { dayFields } from './day_state';
import { giveUpComingFoods, loadRecommendedFoods } from './foods/recommended_foods';
import { create_food_row, customFoods, recommendedFoods, recommendedMeals } from './records';

interface Download {
  script: string;
  /** Counts the failures; one is made good by another try, the next is left alone. */
  counter: FailureCounter;
  form?: Record<string, number>;
}

/** The reply's list goes into the store; anything else changes nothing. Tells whether it came. */
async function fill(
  findTarget: () => { replaceAll(rows: readonly Row[]): void } | undefined,
  { script, counter, form }: Download,
): Promise<boolean> {
  const day = todays_date;
  const fields = () => ({ ...dayFields(), ...form });
  const reply = await QVApp.net.postWithRetry(script, fields, { counter, resends: 1 });
  const rows = reply.ok && QVApp.net.decodeRows(reply.text);
  const store = findTarget();
  if (!store || !rows || day !== todays_date) return false;
  store.replaceAll(rows);
  return true;
}

/** Fetches the foods that the user has built. The row for making one stays behind them. */
export async function downloadCustomFoods(): Promise<void> {
  const is_new = await fill(customFoods, {
    script: 'nutrition_food_custom_display.php',
    counter: 'download_custom_foods',
  });
  if (is_new) customFoods()?.add({ NDB_no: create_food_row });
}

/** Fetches the foods that help with what is missing on the viewed day, and shows them. */
export async function downloadRecommendedFoods(): Promise<void> {
  const day = todays_date;
  const is_new = await fill(recommendedFoods, {
    script: 'stringtest_nutrition_recommendations_foods.php',
    counter: 'download_recommended_foods_reload',
  });
  if (!is_new) {
    if (day === todays_date) giveUpComingFoods();
    return;
  }
  recommendedFoods()?.saveInPlaceOfAll({ [stored.stored_recommendations_date.key]: day });
  loadRecommendedFoods();
}

/** Shows the recommended foods that are here already, or on the phone. */
export function showStoredRecommendations(): void {
  const foods = recommendedFoods();
  if (!foods?.count() && stored.stored_recommendations_date.isOf(todays_date)) foods?.load();
  loadRecommendedFoods();
}

let meals_coming: Promise<boolean> | undefined;

/** Fetches recipes that fit the targets. Tells whether they came. */
export function downloadRecommendedMeals(): Promise<boolean> {
  const coming = fill(recommendedMeals, {
    script: 'nutrition_meal_recommendation_generate.php',
    counter: 'download_recommended_meals',
    form: { max_prep_time: 300 },
  });
  meals_coming = coming;
  void coming.then(() => {
    if (meals_coming === coming) meals_coming = undefined;
  });
  return coming;
}

/** Waits for the recipes that are on their way, or asks for them. */
export function mealsArrived(): Promise<boolean> {
  return meals_coming ?? downloadRecommendedMeals();
}
