import type { TypedFood } from '../../../protocol';
import { endBusy, showBusy } from '../../common/busy_mask';
import { showBasicError } from '../../common/dialogs';
import { createStore, type DataRecord } from '../../platform/data';
import { find, letBeSeen } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { showFood } from '../foods/food_sheet';
import { downloadCustomFoods } from '../list_downloads';
import { customFoods, type FoodItem } from '../records';
import { saveOwnFood } from './custom_food_write';

const pause = 1000;

/** Saves the food of the open form, new or under its number, and goes on with it; the form stays when that fails. */
export async function saveCustomFood(fields: TypedFood, known_number?: number): Promise<void> {
  const submit = find('custom_foods_submit');
  if (!submit || submit.isDisabled) return;
  submit.setDisabled(true);
  showBusy('custom_food_sheet');
  const number = await saveOwnFood({ fields, number: known_number ?? 0 });
  if (number && !known_number) await new Promise<void>(resolve => after(pause, resolve));
  const is_left = submit.isDestroyed;
  endBusy('custom_food_sheet');
  submit.setDisabled(false);
  if (number) {
    // Until the list has come anew.
    if (known_number)
      customFoods()?.find('NDB_no', number)?.set('food_name', fields.custom_food_builder_name);
    else if (!is_left && !find('custom_food_list')) offerForLogging(newFood(number, fields));
    if (!is_left) find('custom_food_sheet')?.hide();
    void downloadCustomFoods();
  } else if (!is_left) showBasicError();
}

/** It comes long after the tap that saved the form, and an impatient second one must not log it. */
function offerForLogging(food: DataRecord<FoodItem>): void {
  showFood('add', food);
  const item = find('food_item');
  if (item) letBeSeen(item.element);
}

/** The food to be logged: one serving of it. */
function newFood(NDB_no: number, fields: TypedFood) {
  const amounts = Object.entries(fields).filter(([name, amount]) => name.startsWith('nutrients_') && amount);
  const store = createStore<FoodItem>({
    record: 'Food_Item',
    records: [
      {
        food_name: fields.custom_food_builder_name,
        NDB_no,
        serving_type: fields.custom_food_builder_measurement,
        quantity_in_grams: fields.custom_food_builder_weight,
        serving_number: 1,
        nutrients: Object.fromEntries(
          amounts.map(([name, amount]) => [name.slice('nutrients_'.length), Number(amount)]),
        ),
      },
    ],
  });
  return store.at(0)!;
}
