import type { Meal, OwnFood, Unread } from '../../protocol';
import { QVApp } from '../app';
import { todays_date } from '../common/days';
import type { FailureCounter } from '../common/stored';
import * as stored from '../common/stored';
import { inTurn } from '../platform/in_turn';
import { moment } from '../platform/moment';
import { find, Later, List } from '../platform/screen';
import { after, RestartableTask } from '../platform/tasks';
import { dayFields } from './food_log';
import {
  giveUpComingFoods,
  keepRoomForFoods,
  showOtherFoods,
  showRecommendedFoods,
} from './foods/recommended_foods';
import { own_food } from './own_foods/custom_food_write';
import { listedFood } from './own_foods/own_amounts';
import { create_food_row, customFoods, recommendedFoods, recommendedMeals } from './records';

/** In ms. */
const look_again = 500;

interface Download {
  script:
    | 'nutrition_food_custom_display'
    | 'stringtest_nutrition_recommendations_foods'
    | 'nutrition_meal_recommendation_generate';
  /** Counts the failures; one is made good by another try, the next is left alone. */
  counter: FailureCounter;
  /** Of several that are under way, the reply to the latest counts. */
  askInTurn: ReturnType<typeof inTurn>;
  form?: Record<string, number>;
}

const isNamed = ({ food_name, title }: Unread<OwnFood & Meal>) => food_name || title;

/** The rows of a list for the viewed day; undefined when they don't come, or no longer matter. */
async function download({ script, counter, askInTurn, form }: Download): Promise<object[] | undefined> {
  const day = todays_date;
  const isNews = askInTurn();
  const fields = () => ({ ...dayFields(), ...form });
  const reply = await QVApp.net.postWithRetry(script, fields, { counter });
  const rows = reply.ok ? QVApp.net.decodeRows(reply.text, isNamed) : undefined;
  return rows && day === todays_date && isNews() ? rows : undefined;
}

/** Nobody is offered what they may not eat: the server has to know all that the user refuses. */
const downloadRecommended = (list: Download): Promise<object[] | undefined> =>
  QVApp.net.requestWithLatest('restricted_food_group', () => download(list));

const custom_foods: Download = {
  script: 'nutrition_food_custom_display',
  counter: 'download_custom_foods',
  askInTurn: inTurn(),
};
const recommended_foods: Download = {
  script: 'stringtest_nutrition_recommendations_foods',
  counter: 'download_recommended_foods_reload',
  askInTurn: inTurn(),
};
const recommended_meals: Download = {
  script: 'nutrition_meal_recommendation_generate',
  counter: 'download_recommended_meals',
  askInTurn: inTurn(),
  form: { max_prep_time: 300 },
};

/** Whether the foods that the user has built couldn't be had: an empty list then doesn't mean that there are none. */
export let are_custom_foods_missing = false;

/** Fetches the foods that the user has built. The row for making one stays behind them. */
export async function downloadCustomFoods(): Promise<void> {
  const rows = await download(custom_foods);
  const foods = customFoods();
  are_custom_foods_missing = !rows && foods?.count() === 1;
  if (rows) foods?.replaceAll([...withUnsentChanges(rows), { NDB_no: create_food_row }]);
  if (!are_custom_foods_missing) return;
  find('custom_food_list', List)?.refresh();
  QVApp.net.whenServerIsWell(downloadCustomFoods);
}

/** Listed foods as the user has left them, which the server may not know yet. */
function withUnsentChanges(rows: readonly object[]): object[] {
  const unsent = new Map(QVApp.net.waitingWrites(own_food).map(({ number, fields }) => [number, fields]));
  return rows.map(row => {
    const fields = unsent.get(Number((row as Unread<OwnFood>).NDB_no));
    return fields ? { ...row, ...listedFood(fields) } : row;
  });
}

/** Fetches the foods that help with what is missing on the viewed day, and shows them. */
export async function downloadRecommendedFoods(): Promise<void> {
  const day = todays_date;
  keepRoomForFoods();
  if (await takeInRecommendedFoods()) showRecommendedFoods();
  else if (day === todays_date) giveUpComingFoods();
}

async function takeInRecommendedFoods(): Promise<boolean> {
  const day = todays_date;
  const rows = await downloadRecommended(recommended_foods);
  if (!rows) return false;
  const foods = recommendedFoods();
  foods?.replaceAll(rows);
  foods?.saveInPlaceOfAll({ [stored.stored_recommendations_date.key]: day });
  return true;
}

/** Whoever changes an amount digit by digit has it counted once. In ms. */
const typing_pause = 500;

const renewal = new RestartableTask(async () => {
  await QVApp.net.whenWritesArrived();
  void downloadRecommendedMeals();
  if (await takeInRecommendedFoods()) showOtherFoods();
  else QVApp.net.whenServerIsWell(recommendAnew);
}, typing_pause);

/** Other foods and meals help now: the user has eaten, or it is later in the day. */
export const recommendAnew = (): void => renewal.start();

/** Shows the recommended foods that are here already, or on the phone. */
export function showStoredRecommendations(): void {
  const foods = recommendedFoods();
  if (!foods?.count() && stored.stored_recommendations_date.isOf(todays_date)) foods?.load();
  showRecommendedFoods();
}

let meals_coming: Promise<boolean> | undefined;

/** Fetches recipes that fit the targets. Tells whether they came. */
export function downloadRecommendedMeals(): Promise<boolean> {
  const coming = downloadRecommended(recommended_meals).then(rows => {
    if (meals_coming === coming) meals_coming = undefined;
    if (!rows) return false;
    recommendedMeals()?.replaceAll(rows);
    // Its page may have given them up: on a slow line the server hears late of what the user may not eat.
    find('recommended_meals_carousel_item', Later)?.retry();
    return true;
  });
  meals_coming = coming;
  return coming;
}

/**
 * Waits for the recipes that are on their way, or asks for them. While the server can't be told of what the user may
 * not eat, they aren't asked for: they come once it knows.
 */
export async function whenMealsArrived(): Promise<boolean> {
  for (;;) {
    if (await (meals_coming ?? downloadRecommendedMeals())) return true;
    if (!QVApp.net.isOnline() || !isRefusalUntold()) return false;
    while (isRefusalUntold()) await new Promise<void>(resolve => after(look_again, resolve));
  }
}

const isRefusalUntold = (): boolean => QVApp.net.newerThan(moment())('restricted_food_group');
