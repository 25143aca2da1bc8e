/** What becomes of an own food on its way to the server. */

import type { TypedFood, Unread } from '../../../protocol';
import { QVApp } from '../../app';
import { findStore } from '../../platform/data';
import { LateCode } from '../../platform/late_code';
import { steadyTime } from '../../platform/tasks';
import { downloadAfterMeal } from '../index';
import { foodNumber, type OwnFood, own_food } from './custom_food_write';
import { forgetDraft } from './draft';

const { downloadCustomFoods } = new LateCode(() => import('../list_downloads')).whenThere;

/** Whose form waits for the food to be saved. There is none for what an earlier run has left. */
interface Waiting {
  draft: number;
  end(number: number | undefined): void;
  readonly begun: number;
  delays: number;
}
let waiting: Waiting | undefined;

/** A line that breaks off may be back at once: what has failed twice sooner than that, in ms, isn't given up. */
const shortest_trial = 1000;

/**
 * Saves a food, new or under its number, and gives the number; undefined when it goes on failing, and the food is left
 * to its form. An app that closes meanwhile has kept it, and the next one sends it until the server has it.
 */
export async function saveOwnFood(food: OwnFood): Promise<number | undefined> {
  const number = await new Promise<number | undefined>(end => {
    waiting = { draft: food.draft, end, begun: steadyTime(), delays: 0 };
    QVApp.net.makeWrite(own_food, food);
  });
  waiting = undefined;
  return number;
}

/** The server has it. */
export function foodSaved(food: OwnFood, reply: string): void {
  forgetDraft(food.draft);
  // What was eaten of it today follows the correction.
  if (food.number && findStore('food_log')) downloadAfterMeal();
  if (waiting?.draft === food.draft) waiting.end(foodNumber(reply));
  else if (findStore('custom_foods_store')) void downloadCustomFoods();
}

/** No answer has come, or a refusal. */
export function foodDelayed(food: OwnFood): void {
  if (waiting?.draft !== food.draft) return;
  const is_over = ++waiting.delays > 1 && steadyTime() - waiting.begun >= shortest_trial;
  if (is_over) leaveOwnFood(false);
}

/** Nobody waits any more for the food that is being saved. It goes on being sent if the user wants it. */
export function leaveOwnFood(is_wanted: boolean): void {
  if (!waiting) return;
  const { draft, end } = waiting;
  if (!is_wanted) QVApp.net.withdrawWrites(own_food, each => each.draft === draft);
  end(undefined);
}

/** Rows of the server's as the user has left their own foods, which it may not know yet. */
export function withUnsentChanges(rows: readonly object[], rowOf: (fields: TypedFood) => object): object[] {
  const unsent = new Map(QVApp.net.waitingWrites(own_food).map(({ number, fields }) => [number, fields]));
  return rows.map(row => {
    const fields = unsent.get(Number((row as Unread<{ NDB_no: number }>).NDB_no));
    return fields ? { ...row, ...rowOf(fields) } : row;
  });
}
