import type { OwnFood as ListedFood, TypedFood, Unread } from '../../../protocol';
import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { languageFields } from '../../common/device';
import type { WriteKind } from '../../net';
import { findStore } from '../../platform/data';
import { LateCode } from '../../platform/late_code';
import { forgetDraft } from './draft';
import { listedFood, typedFood, withLatest } from './own_amounts';

const { downloadCustomFoods } = new LateCode(() => import('../list_downloads')).whenThere;

interface OwnFood {
  /** What the user typed into the form, by the names of its fields. */
  fields: TypedFood;
  /** The food that is changed, as it was before. */
  opened?: TypedFood | null | undefined;
  /** Of the food that is changed; 0 for a new one. */
  number: number;
  /** The id of the draft that it comes from. */
  draft: number;
}

/** Whose form waits for the food to be saved. There is none for what an earlier run has left. */
interface Waiting {
  draft: number;
  end(number: number | undefined): void;
  delays: number;
}
let waiting: Waiting | undefined;

/** A food's number out of the server's reply, undefined when the reply is something else. */
export function foodNumber(reply: string): number | undefined {
  return /^\s*[1-9]\d{0,14}\s*$/.test(reply) ? Number(reply) : undefined;
}

/** The server knows a food that it gets again. */
export const own_food: WriteKind<OwnFood, 'nutrition_food_builder_update' | 'nutrition_food_builder_create'> =
  {
    name: 'own_food',
    fields: { fields: 'value', opened: 'value', number: 'int', draft: 'number' },
    script: ({ number }) => (number ? 'nutrition_food_builder_update' : 'nutrition_food_builder_create'),
    subject: ({ draft }) => `own food ${draft}`,
    newest_only: true,
    repeats: 1,
    form: ({ fields, number }) => ({
      ...fields,
      ...QVApp.net.commonFields(),
      hidden_NDB_no_field: number || '',
    }),
    findNews: ({ fields, opened, number }) =>
      opened ? findOthersChanges(fields, opened, number) : undefined,
    isAnswer: reply => foodNumber(reply) !== undefined,
    afterwards(food, reply) {
      forgetDraft(food.draft);
      if (waiting?.draft === food.draft) waiting.end(foodNumber(reply));
      else if (findStore('custom_foods_store')) void downloadCustomFoods();
    },
    delayed(food) {
      if (waiting?.draft === food.draft && ++waiting.delays > 1) leaveOwnFood(false);
    },
  };

/** Listed foods as the user has left them, which the server may not know yet. */
export function withUnsentChanges(rows: readonly object[]): object[] {
  const unsent = new Map(QVApp.net.waitingWrites(own_food).map(({ number, fields }) => [number, fields]));
  return rows.map(row => {
    const fields = unsent.get(Number((row as Unread<ListedFood>).NDB_no));
    return fields ? { ...row, ...listedFood(fields) } : row;
  });
}

/** What another device has changed of the food meanwhile stays. */
async function findOthersChanges(
  fields: TypedFood,
  opened: TypedFood,
  number: number,
): Promise<Partial<OwnFood> | undefined> {
  const reply = await QVApp.net.post('nutrition_food_custom_display', {
    ...QVApp.net.commonFields(),
    date_holder: todays_date,
    ...languageFields(),
  });
  const rows = reply.ok ? QVApp.net.decodeRows<ListedFood>(reply.text) : undefined;
  const food = rows?.find(({ NDB_no }) => Number(NDB_no) === number);
  if (!food) return rows && {};
  const latest = typedFood(food);
  return { fields: withLatest(fields, opened, latest), opened: latest };
}

/**
 * Saves a food, new or under its number, and gives the number; undefined when the second try fails, too, and the food is
 * left to its form. An app that closes meanwhile has kept it, and the next one sends it until the server has it.
 */
export async function saveOwnFood(food: OwnFood): Promise<number | undefined> {
  const number = await new Promise<number | undefined>(end => {
    waiting = { draft: food.draft, end, delays: 0 };
    QVApp.net.makeWrite(own_food, food);
  });
  waiting = undefined;
  return number;
}

/** Nobody waits any more for the food that is being saved. It goes on being sent if the user wants it. */
export function leaveOwnFood(is_wanted: boolean): void {
  if (!waiting) return;
  const { draft, end } = waiting;
  if (!is_wanted) QVApp.net.withdrawWrites(own_food, each => each.draft === draft);
  end(undefined);
}
