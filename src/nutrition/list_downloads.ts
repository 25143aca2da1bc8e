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

/** The rows of a list, undefined when they don't come. Those of a day that was left, or overtaken, are outdated. */
type Rows = object[] | 'outdated' | undefined;

async function download({ script, counter, askInTurn, form }: Download): Promise<Rows> {
  const day = todays_date;
  const isNews = askInTurn();
  const fields = () => ({ ...dayFields(), ...form });
  const reply = await QVApp.net.postWithRetry(script, fields, { counter });
  if (day !== todays_date || !isNews()) return 'outdated';
  return reply.ok ? QVApp.net.decodeRows(reply.text, isNamed) : undefined;
}

/** Nobody is offered what they may not eat: the server has to know all that the user refuses. */
const downloadRecommended = (list: Download): Promise<Rows> =>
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
  if (rows === 'outdated') return;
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
  keepRoomForFoods();
  const have_come = await takeInRecommendedFoods();
  if (have_come) showRecommendedFoods();
  else if (have_come === false) giveUpComingFoods();
}

/** Whether they came; undefined when that no longer matters. */
async function takeInRecommendedFoods(): Promise<boolean | undefined> {
  const day = todays_date;
  const rows = await downloadRecommended(recommended_foods);
  if (rows === 'outdated' || day !== todays_date) return undefined;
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
  const have_come = await takeInRecommendedFoods();
  if (have_come) showOtherFoods();
  else if (have_come === false) QVApp.net.whenServerIsWell(recommendAnew);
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
  const coming: Promise<boolean> = downloadRecommended(recommended_meals).then(rows => {
    if (meals_coming === coming) meals_coming = undefined;
    // Others are on their way.
    if (rows === 'outdated') return meals_coming ?? false;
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
