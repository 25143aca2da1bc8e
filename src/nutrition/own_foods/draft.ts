import type { TypedFood } from '../../../protocol';
import * as stored from '../../common/stored';
import { parseJson } from '../../platform/json';
import { now } from '../../platform/tasks';
import type { CustomFoodItem } from '../records';
import { typedFood } from './own_amounts';

/** A food that is being typed, and that the server doesn't have like this. */
export interface Draft {
  /** Tells it from other ones, whatever name is typed: the food's number, the time of its beginning for a new one. */
  readonly id: number;
  /** Of the food that is changed; 0 for a new one. */
  readonly number: number;
  /** That food as it was before anything was typed. */
  readonly opened?: TypedFood;
  typed: [name: string, value: string][];
}

const keptDraft = () => parseJson(stored.own_food_draft.get()) as Draft | undefined;

/** What was typed of a food when another tab closed its form, or the phone the app; else a fresh start. */
export function draftOf(food?: CustomFoodItem): Draft {
  const kept = keptDraft();
  const number = food?.NDB_no ?? 0;
  if (kept?.number === number) return kept;
  return { id: number || now(), number, opened: food && typedFood(food), typed: [] };
}

export function keepDraft(draft: Draft): void {
  stored.own_food_draft.set(JSON.stringify(draft));
}

/** The server has the food, or the user doesn't want it. */
export function forgetDraft(id: number): void {
  if (keptDraft()?.id === id) stored.own_food_draft.forget();
}
