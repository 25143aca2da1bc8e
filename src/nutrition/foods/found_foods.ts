/** What the server finds for a text, and the list of it. */

import type { Food, Unread } from '../../../protocol';
import { QVApp } from '../../app';
import { current_lang, languageFields } from '../../common/device';
import * as stored from '../../common/stored';
import { secondary_languages_supported } from '../../platform/languages';
import { find } from '../../platform/screen';
import { withUnsentChanges } from '../own_foods/custom_food_sending';
import { servingOf } from '../own_foods/own_amounts';
import { create_food_row, foundFoods } from '../records';

/** The text that the list is an answer to. */
export let found_for = '';

/** What the server finds; no foods where no list comes. */
export async function findFoods(
  food_find: string,
): Promise<{ foods: Unread<Food>[] | undefined; is_lost: boolean }> {
  const { net } = QVApp;
  const reply = await net.post('stringtest_nutrition_food_search_main', {
    ...net.commonFields(),
    searching: 'yes',
    food_find,
    page_number: 1,
    ...languageFields(),
  });
  const foods = reply.ok ? net.decodeRows<Food>(reply.text, food => food.food_name) : undefined;
  return { foods, is_lost: reply.status === 0 };
}

/** Puts what was found into the list, with the row for making a food behind it. */
export function listFoods(foods: Unread<Food>[], food_find: string): void {
  const is_offered = secondary_languages_supported.has(current_lang);
  const rows = withUnsentChanges(foods, servingOf);
  foundFoods()?.replaceAll(is_offered ? [...rows, { NDB_no: create_food_row }] : rows);
  found_for = food_find;
}

/** Whoever opens the search next finds there what they log again and again, and needn't type it. */
export async function bringHabitualFoods(): Promise<void> {
  // Who has never chosen a food has no habits yet.
  if (stored.nutrition_search_term.get() === undefined) return;
  const { foods } = await findFoods('');
  const is_searching = find('food_search_sheet') !== undefined;
  if (foods?.length && !is_searching) listFoods(foods, '');
}
