import { todays_date } from '../common/days';
import type { FieldsOf } from '../platform/data';
import type { Reply } from '../platform/http';
import {
  entriesOf,
  findLoggedFood,
  foodEntry,
  giveProvisionalId,
  noteServerId,
  readServerId,
  serverFoodId,
} from './food_ids';
import { changeWrite, makeWrite } from './offline_queue';
import { commonFields, decodeReply, post } from './request';
import type { WriteKind } from './write_kind';

const addition = {
  NDB_no: 'int',
  serving_number: 'number',
  serving_type: 'text',
  /** Of one serving. */
  quantity_in_grams: 'number',
  entry_source: 'text',
  nutrition_search_term: 'text',
  nutrition_search_position: 'int',
  meal_no: 'int',
  date_holder: 'text',
  /** Names the entry in the food log until the server has given it an id. */
  provisional_id: 'int',
  entry: 'value',
  /** Taken out of the log again, maybe before the server had it. */
  is_removed: 'flag',
  known_ids: 'value',
} as const;

export interface AddedFood extends FieldsOf<typeof addition> {
  /** The entry as the food log shows it. */
  entry: object | null;
  /** The entries of the same food that the log held before: they can't be this one. */
  known_ids: number[] | null;
  /** As the server may have it, though its reply didn't come. */
  last_sent?: AddedFood | null;
}

type KeptForNow = 'date_holder' | 'provisional_id' | 'entry' | 'is_removed' | 'known_ids' | 'last_sent';

interface NewFood extends Omit<AddedFood, KeptForNow> {
  /** The place of its entry in the food log. */
  food_log_position: number;
}

const edit = {
  serv_num: 'number',
  /** In grams, of all servings. */
  weight: 'number',
  meal_class_number: 'int',
  nutrition_record_id: 'int',
  date_holder: 'text',
} as const;
export type EditedFood = FieldsOf<typeof edit>;

const removal = { nutrition_record_id: 'int', date_holder: 'text' } as const;
export type RemovedFood = FieldsOf<typeof removal>;

export const edit_food: WriteKind<EditedFood> = {
  name: 'edit_food',
  fields: edit,
  script: 'nutrition_update_food_quantity.php',
  subject: ({ nutrition_record_id }) => `food ${nutrition_record_id}`,
  form: food => ({ ...commonFields(), ...food }),
};

export const remove_food: WriteKind<RemovedFood> = {
  name: 'remove_food',
  fields: removal,
  script: 'nutrition_food_log_remove.php',
  subject: ({ nutrition_record_id }) => `food ${nutrition_record_id}`,
  // An entry that never got an id isn't in the server's log.
  form: food => (food.nutrition_record_id < 0 ? undefined : { ...commonFields(), ...food }),
};

export const add_food: WriteKind<AddedFood> = {
  name: 'add_food',
  fields: addition,
  script: 'nutrition_add_to_food_log.php',
  // A second helping waits for the first one's reply: at the server they look the same.
  subject: ({ NDB_no, date_holder }) => `helpings of ${NDB_no} on ${date_holder}`,
  form({ is_removed, ...food }) {
    if (is_removed) return undefined;
    return {
      ...commonFields(),
      date_holder: food.date_holder,
      NDB_no: food.NDB_no,
      meal_of_day: food.meal_no,
      serving_number: food.serving_number,
      serving_type: food.serving_type,
      weight: food.quantity_in_grams,
      entry_source: food.entry_source,
      searchTermCleaned: food.nutrition_search_term,
      positionSelected: food.nutrition_search_position,
    };
  },
  isAnswer: reply => readServerId(reply) !== undefined,
  findLostReply: askForLoggedFood,
  accepted(sent, reply, latest) {
    const nutrition_record_id = noteServerId(sent.provisional_id, reply);
    if (!nutrition_record_id || !latest) return;
    const { serving_number, quantity_in_grams, meal_no, date_holder } = latest;
    if (latest.is_removed) {
      makeWrite(remove_food, { nutrition_record_id, date_holder });
      return;
    }
    const is_same =
      serving_number === sent.serving_number &&
      quantity_in_grams === sent.quantity_in_grams &&
      meal_no === sent.meal_no;
    if (is_same) return;
    makeWrite(edit_food, {
      serv_num: serving_number,
      weight: serving_number * quantity_in_grams,
      meal_class_number: meal_no,
      nutrition_record_id,
      date_holder,
    });
  },
};

/** Looks a food up in the server's log of its day, and gives its id there as the reply that was lost. */
async function askForLoggedFood(food: AddedFood): Promise<Reply> {
  // The app closed when it had read the reply, but not yet done with the write.
  const known_id = serverFoodId(food.provisional_id);
  if (known_id > 0) return { ok: true, status: 200, text: String(known_id) };
  const form = { ...commonFields(), date_holder: food.date_holder };
  const reply = await post('stringtest_nutrition_food_log.php', form);
  const log = reply.ok && decodeReply(reply.text);
  // Without a list nobody knows whether it is there.
  if (!Array.isArray(log)) return { ...reply, ok: false };
  return { ...reply, text: String(findLoggedFood(log, food)?.nutrition_record_id ?? '') };
}

/** Tells the server of a food that was logged on the viewed day. */
export function addFoodUpload({ food_log_position, ...food }: NewFood): void {
  const provisional_id = giveProvisionalId(food_log_position);
  makeWrite(add_food, {
    ...food,
    date_holder: todays_date,
    provisional_id,
    entry: foodEntry(provisional_id),
    is_removed: false,
    known_ids: entriesOf(food.NDB_no),
  });
}

/** Tells the server of a logged food's new number of servings and weight in grams. */
export function editFoodUpload(
  new_serving: number,
  weight: number,
  nutrition_record_id: number,
  meal_class_number: number,
): void {
  const id = serverFoodId(nutrition_record_id);
  // A food that the server doesn't know yet gets there as it is now.
  const is_new = changeWrite(
    add_food,
    food => serverFoodId(food.provisional_id) === id,
    food => ({
      serving_number: new_serving,
      quantity_in_grams: new_serving > 0 ? weight / new_serving : food.quantity_in_grams,
      meal_no: meal_class_number,
      entry: foodEntry(id) ?? food.entry,
    }),
  );
  if (is_new || id < 0) return;
  makeWrite(edit_food, {
    serv_num: new_serving,
    weight,
    meal_class_number,
    nutrition_record_id: id,
    date_holder: todays_date,
  });
}

/** Tells the server of a food that was taken out of the log. */
export function removeFoodUpload(nutrition_record_id: number): void {
  const id = serverFoodId(nutrition_record_id);
  const is_new = changeWrite(
    add_food,
    food => serverFoodId(food.provisional_id) === id,
    () => ({ is_removed: true }),
  );
  if (!is_new) makeWrite(remove_food, { nutrition_record_id: id, date_holder: todays_date });
}
