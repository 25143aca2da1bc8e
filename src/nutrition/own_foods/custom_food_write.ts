import type { TypedFood } from '../../../protocol';
import { QVApp } from '../../app';
import type { WriteKind } from '../../net';
import { LateCode } from '../../platform/late_code';

const { foodDelayed, foodSaved } = new LateCode(() => import('./custom_food_sending')).whenThere;

export interface OwnFood {
  /** What the user typed into the form, by the names of its fields. */
  fields: TypedFood;
  /** The food that is changed, as it was before. */
  opened?: TypedFood | null | undefined;
  /** Of the food that is changed; 0 for a new one. */
  number: number;
  /** The id of the draft that it comes from. */
  draft: number;
}

/** A food's number out of the server's reply, undefined when the reply is something else. */
export function foodNumber(reply: string): number | undefined {
  return /^\s*[1-9]\d{0,14}\s*$/.test(reply) ? Number(reply) : undefined;
}

/** The names of what was changed in a form since it was opened; all of them for a new food. */
function changedFields(typed: TypedFood, opened: TypedFood | null | undefined): string[] {
  const before = new Map(Object.entries(opened ?? {}));
  const fields = Object.entries(typed);
  return fields
    .filter(([name, value]) => !opened || value !== (before.get(name) ?? ''))
    .map(([name]) => name);
}

/** By this the server's list names the write that has made a food. */
export const aboutFood = (draft: number): string => `own food ${draft}`;

export const own_food: WriteKind<OwnFood, 'nutrition_food_builder_update' | 'nutrition_food_builder_create'> =
  {
    name: 'own_food',
    fields: { fields: 'value', opened: 'value', number: 'int', draft: 'number' },
    script: ({ number }) => (number ? 'nutrition_food_builder_update' : 'nutrition_food_builder_create'),
    subject: ({ draft }) => aboutFood(draft),
    newest_only: true,
    form: ({ fields, opened, number }) => ({
      ...fields,
      ...QVApp.net.commonFields(),
      hidden_NDB_no_field: number || '',
      changed: JSON.stringify(changedFields(fields, opened)),
    }),
    isAnswer: reply => foodNumber(reply) !== undefined,
    afterwards: foodSaved,
    delayed: foodDelayed,
  };
