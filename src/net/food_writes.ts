import type { FieldsOf } from '../platform/data';
import { newestFoodId, noteServerId, readServerId, serverFoodId } from './food_ids';
import { findLoggedFood, findSent, learnNewest } from './lost_additions';
import { makeWrite } from './offline_queue';
import { commonFields } from './request';
import type { WriteKind } from './write_kind';

/** What is kept of anything that was eaten, a food or a meal. */
export const of_eaten = {
  /** 1 breakfast, 3 lunch, 5 dinner. */
  meal_no: 'int',
  date_holder: 'text',
  /** Names its entry in the food log until the server has given it an id, or a meal's ingredients take that place. */
  provisional_id: 'int',
  entry: 'value',
  /** Taken out of the log again, maybe before the server had it. */
  is_removed: 'flag',
  /** The newest id of all food logs when it was sent: its own, or those of its ingredients, can only be newer. */
  newest_id: 'int',
  last_sent: 'value',
} as const;

const addition = {
  NDB_no: 'int',
  serving_number: 'number',
  serving_type: 'text',
  /** Of one serving. */
  quantity_in_grams: 'number',
  entry_source: 'text',
  nutrition_search_term: 'text',
  nutrition_search_position: 'int',
  ...of_eaten,
} as const;

export interface AddedFood extends FieldsOf<typeof addition> {
  /** The entry as the food log shows it. */
  entry: object | null;
  last_sent: AddedFood | null;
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

export const edit_food: WriteKind<EditedFood, 'nutrition_update_food_quantity'> = {
  name: 'edit_food',
  fields: edit,
  script: 'nutrition_update_food_quantity',
  subject: ({ nutrition_record_id }) => `food ${nutrition_record_id}`,
  form: food => ({ ...commonFields(), ...food }),
};

export const remove_food: WriteKind<RemovedFood, 'nutrition_food_log_remove'> = {
  name: 'remove_food',
  fields: removal,
  script: 'nutrition_food_log_remove',
  subject: ({ nutrition_record_id }) => `food ${nutrition_record_id}`,
  // An entry that never got an id isn't in the server's log.
  form: food => (food.nutrition_record_id < 0 ? undefined : { ...commonFields(), ...food }),
};

export const add_food: WriteKind<AddedFood, 'nutrition_add_to_food_log'> = {
  name: 'add_food',
  fields: addition,
  script: 'nutrition_add_to_food_log',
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
  noted: () => ({ newest_id: newestFoodId() }),
  findLostReply(food) {
    const { provisional_id, date_holder, is_removed, last_sent } = food;
    if (!last_sent) return is_removed ? undefined : learnNewest(date_holder);
    // The app closed when it had read the reply, but not yet done with the write.
    const known_id = serverFoodId(provisional_id);
    if (known_id > 0) return Promise.resolve({ ok: true, status: 200, text: String(known_id) });
    return findSent(add_food.subject(food), date_holder, rows =>
      findLoggedFood(rows, last_sent)?.nutrition_record_id?.toString(),
    );
  },
  accepted(sent, reply, latest) {
    const nutrition_record_id = noteServerId(sent.provisional_id, reply);
    if (!nutrition_record_id || !latest) return;
    const { serving_number, quantity_in_grams, meal_no, date_holder } = latest;
    if (latest.is_removed) return makeWrite(remove_food, { nutrition_record_id, date_holder });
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
