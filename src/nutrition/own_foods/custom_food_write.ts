import type { TypedFood } from '../../../protocol';
import { QVApp } from '../../app';
import type { WriteKind } from '../../net';
import { findStore } from '../../platform/data';
import { LateCode } from '../../platform/late_code';
import { foodNumber } from './own_amounts';

const { downloadCustomFoods } = new LateCode(() => import('../list_downloads')).whenThere;

interface OwnFood {
  /** What the user typed into the form, by the names of its fields. */
  fields: TypedFood;
  /** Of the food that is changed; 0 for a new one. */
  number: number;
}

/** Whose form waits for the food to be saved. There is none for what an earlier run has left. */
interface Waiting {
  name: string;
  end(number: number | undefined): void;
  failures: number;
}
let waiting: Waiting | undefined;

const nameOf = ({ fields }: OwnFood) => fields.custom_food_builder_name;

/** The server knows a food that it gets again. */
export const own_food: WriteKind<OwnFood, 'nutrition_food_builder_update' | 'nutrition_food_builder_create'> =
  {
    name: 'own_food',
    fields: { fields: 'value', number: 'int' },
    script: ({ number }) => (number ? 'nutrition_food_builder_update' : 'nutrition_food_builder_create'),
    subject: food => `own food ${nameOf(food)}`,
    newest_only: true,
    repeats: 1,
    gives_up: true,
    form: ({ fields, number }) => ({
      ...fields,
      ...QVApp.net.commonFields(),
      hidden_NDB_no_field: number || '',
    }),
    isAnswer: reply => foodNumber(reply) !== undefined,
    afterwards(food, reply) {
      if (waiting?.name === nameOf(food)) waiting.end(foodNumber(reply));
      else if (findStore('custom_foods_store')) void downloadCustomFoods();
    },
    failed(food) {
      if (waiting?.name === nameOf(food) && ++waiting.failures > 1) waiting.end(undefined);
    },
  };

/**
 * Saves a food, new or under its number, and gives the number; undefined when the second try fails, too. Until then it is
 * kept for an app that closes.
 */
export async function saveOwnFood(food: OwnFood): Promise<number | undefined> {
  const name = nameOf(food);
  const number = await new Promise<number | undefined>(end => {
    waiting = { name, end, failures: 0 };
    QVApp.net.makeWrite(own_food, food);
  });
  waiting = undefined;
  if (!number) QVApp.net.withdrawWrites(own_food, each => nameOf(each) === name);
  return number;
}

/** The form was left: what hasn't been saved yet is not tried again. */
export function leaveOwnFood(): void {
  waiting?.end(undefined);
}
