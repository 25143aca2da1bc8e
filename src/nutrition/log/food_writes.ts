import { QVApp } from '../../app';
import type { WriteKind } from '../../net';
import type { FieldsOf } from '../../platform/data';
import { noteServerId, readServerId, serverFoodId } from './food_ids';

/** What is kept of anything that was eaten, a food or a meal. */
export const of_eaten = {
  /** 1 breakfast, 3 lunch, 5 dinner. */
  meal_no: 'int',
  date_holder: 'text',
  /** Names its entry in the food log until the server has given it an id, or a meal's ingredients take that place. */
  provisional_id: 'int',
  entry: 'value',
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
  form(food) {
    const nutrition_record_id = serverFoodId(food.nutrition_record_id);
    return nutrition_record_id < 0
      ? undefined
      : { ...QVApp.net.commonFields(), ...food, nutrition_record_id };
  },
};

export const remove_food: WriteKind<RemovedFood, 'nutrition_food_log_remove'> = {
  name: 'remove_food',
  fields: removal,
  script: 'nutrition_food_log_remove',
  subject: ({ nutrition_record_id }) => `food ${nutrition_record_id}`,
  // Where its id never came, the server finds the food by what the write is about.
  form: food => ({
    ...QVApp.net.commonFields(),
    ...food,
    nutrition_record_id: serverFoodId(food.nutrition_record_id),
  }),
};

export const add_food: WriteKind<AddedFood, 'nutrition_add_to_food_log'> = {
  name: 'add_food',
  fields: addition,
  script: 'nutrition_add_to_food_log',
  subject: ({ provisional_id }) => `food ${provisional_id}`,
  form: food => ({
    ...QVApp.net.commonFields(),
    date_holder: food.date_holder,
    NDB_no: food.NDB_no,
    meal_of_day: food.meal_no,
    serving_number: food.serving_number,
    serving_type: food.serving_type,
    weight: food.quantity_in_grams,
    entry_source: food.entry_source,
    searchTermCleaned: food.nutrition_search_term,
    positionSelected: food.nutrition_search_position,
  }),
  isAnswer: reply => readServerId(reply) !== undefined,
  accepted: ({ provisional_id }, reply) => noteServerId(provisional_id, readServerId(reply)!),
};
