import { QVApp } from '../../app';
import { loading, loadingStopped } from '../../common/busy_mask';
import { showBasicError } from '../../common/dialogs';
import { createStore } from '../../platform/data';
import { find } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { showFoodItem } from '../foods/food_sheet';
import { downloadCustomFoods } from '../list_downloads';
import { customFoods, type Food_Item } from '../records';
import { foodNumber } from './own_amounts';

type Fields = Record<string, string>;

/** Counts the failures of a save. */
const counter = 'save_custom_food';
const pause = 1000;

/** Saves the food of the open form, new or under its number, and goes on with it; the form stays when that fails. */
export async function saveCustomFood(fields: Fields, known_number?: number): Promise<void> {
  const submit = find('custom_foods_submit');
  if (!submit || submit.isDisabled) return;
  submit.setDisabled(true);
  loading('custom_food_sheet');
  const number = await send(fields, known_number);
  if (number && !known_number) await new Promise<void>(resolve => after(pause, resolve));
  const is_left = submit.isDestroyed;
  loadingStopped('custom_food_sheet');
  submit.setDisabled(false);
  if (number) {
    // Until the list has come anew.
    if (known_number)
      customFoods()?.find('NDB_no', number)?.set('food_name', fields.custom_food_builder_name);
    else if (!is_left && !find('custom_food_list')) showFoodItem('add', newFood(number, fields));
    if (!is_left) find('custom_food_sheet')?.hide();
    void downloadCustomFoods();
  } else if (!is_left) showBasicError();
}

/** Gives the food's number, undefined when the second try fails too. */
async function send(fields: Fields, known_number: number | undefined): Promise<number | undefined> {
  const script = `nutrition_food_builder_${known_number ? 'update' : 'create'}.php`;
  const form = { ...fields, ...QVApp.net.commonFields(), hidden_NDB_no_field: known_number ?? '' };
  const reply = await QVApp.net.post(script, form);
  const number = reply.ok ? foodNumber(reply.text) : undefined;
  if (number) QVApp.net.clearFailures(counter);
  if (number || !QVApp.net.countFailure(counter, 1)) return number;
  await new Promise<void>(resolve => after(pause, resolve));
  return find('custom_food_sheet') ? send(fields, known_number) : undefined;
}

/** The food to be logged: one serving of it. */
function newFood(NDB_no: number, fields: Fields) {
  const amounts = Object.entries(fields).filter(([name, amount]) => name.startsWith('nutrients_') && amount);
  const store = createStore<Food_Item>({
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
