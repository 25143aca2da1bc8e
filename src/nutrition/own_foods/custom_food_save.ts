import type { TypedFood } from '../../../protocol';
import { endBusy, showBusy } from '../../common/screen/busy_mask';
import { showBasicError } from '../../common/screen/dialogs';
import { createStore, type DataRecord } from '../../platform/data';
import { markup, richText } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { type Component, find, letBeSeen, showConfirm } from '../../platform/screen';
import { TextField } from '../../platform/screen/fields/text_field';
import { after } from '../../platform/tasks';
import { openFoodToAdd } from '../foods/food_sheet';
import { downloadCustomFoods } from '../list_downloads';
import { customFoods, type FoodItem, foundFoods } from '../records';
import { saveOwnFood } from './custom_food_sending';
import { type Draft, noteSent } from './draft';
import { listedFood, servingOf, tooMuchIn } from './own_amounts';

const pause = 1000;

/** Saves the food of the open form, new or under its number, and goes on with it; the form stays when that fails. */
export function saveCustomFood(fields: TypedFood, draft: Draft): void {
  const submit = find('custom_foods_submit');
  if (submit && !submit.isDisabled) confirmWeight(fields, () => void save(submit, fields, draft));
}

function confirmWeight(fields: TypedFood, goOn: () => void): void {
  const excess = tooMuchIn(fields);
  if (!excess) return goOn();
  const { amount, unit } = excess;
  const title = markup`${formatNumber(amount, 1)} ${richText(`measurements_${unit}_short`)} / ${fields.custom_food_builder_weight} ${richText('measurements_gram_short')}`;
  const question = richText(unit === 'kcal' ? 'dialogs_body_food_weight' : 'dialogs_body_nutrient_weight');
  showConfirm(title, question, answer => {
    if (answer === 'yes') goOn();
    else find('custom_food_builder_weight', TextField)?.focus();
  });
}

async function save(submit: Component, fields: TypedFood, draft: Draft): Promise<void> {
  submit.setDisabled(true);
  showBusy('custom_food_sheet');
  noteSent(draft, fields);
  const number = await saveOwnFood({ fields, opened: draft.opened, number: draft.number, draft: draft.id });
  draft.is_sent = !number;
  if (number && !draft.number) await new Promise<void>(resolve => after(pause, resolve));
  const is_left = submit.isDestroyed || submit.isLeaving;
  endBusy('custom_food_sheet');
  submit.setDisabled(false);
  if (number) {
    correctLists(number, fields);
    if (!draft.number && !is_left && !find('custom_food_list')) offerForLogging(newFood(number, fields));
    if (!is_left) find('custom_food_sheet')?.hide();
    void downloadCustomFoods();
  } else if (!is_left) showBasicError();
}

/** What was listed or found before would else be changed again, or logged, with its old values. */
function correctLists(number: number, fields: TypedFood): void {
  customFoods()?.find('NDB_no', number)?.set(listedFood(fields));
  foundFoods()?.find('NDB_no', number)?.set(servingOf(fields));
}

/** It comes long after the tap that saved the form, and an impatient second one must not log it. */
function offerForLogging(food: DataRecord<FoodItem>): void {
  openFoodToAdd(food);
  const item = find('food_item');
  if (item) letBeSeen(item.element);
}

/** The food to be logged: one serving of it. */
function newFood(NDB_no: number, fields: TypedFood): DataRecord<FoodItem> {
  const records = [{ NDB_no, ...servingOf(fields) }];
  return createStore<FoodItem>({ record: 'Food_Item', records }).at(0)!;
}
