import type { TypedFood } from '../../../protocol';
import * as stored from '../../common/stored';
import { parseJson } from '../../platform/json';
import { now } from '../../platform/tasks';
import { type CustomFoodItem, customFoods } from '../records';
import { aboutFood } from './custom_food_write';
import { type Fields, shownFields, typedFood } from './own_amounts';

/** A food that is being typed, and that the server doesn't have like this. */
export interface Draft {
  /** Tells it from other ones, whatever name is typed: the food's number, the time of its beginning for a new one. */
  id: number;
  /** Of the food that is changed; 0 for a new one. */
  readonly number: number;
  /** That food as it was before anything was typed. */
  readonly opened?: TypedFood;
  typed: Fields;
  /** It was sent, and no answer says that the server has it. */
  is_sent?: boolean;
  /** It was called failed, and its form left: the next new food may be the same or another one. */
  is_left?: boolean;
}

/** One of each food that was begun; an earlier release has kept a single one. */
const keptDrafts = () => [parseJson(stored.own_food_draft.get()) ?? []].flat() as Draft[];

/** What was typed of a food when another tab closed its form, or the phone the app; else a fresh start. */
export function draftOf(food?: CustomFoodItem): Draft {
  const number = food?.NDB_no ?? 0;
  const kept = keptDrafts().find(draft => draft.number === number);
  if (kept) return kept;
  const opened = food && typedFood(food);
  return { id: number || now(), number, opened, typed: opened ? shownFields(opened) : [] };
}

/**
 * The user doesn't want the food as it was typed. Where a new one was sent without an answer, the server may have it all
 * the same: the next one then takes its place.
 */
export function leaveDraft(draft: Draft): void {
  if (draft.is_sent && !draft.number) keepDraft({ ...draft, typed: [], is_left: true });
  else forgetDraft(draft.id);
}

/** Notes that a food goes to the server. Where the one that was left is there after all, another name makes another food. */
export function noteSent(draft: Draft, { custom_food_builder_name }: TypedFood): void {
  const there = draft.is_left && customFoods()?.find('write_about', aboutFood(draft.id));
  if (there && there.get('food_name') !== custom_food_builder_name.trim()) draft.id = now();
  draft.is_left = false;
  draft.is_sent = true;
  keepDraft(draft);
}

export function keepDraft(draft: Draft): void {
  const others = keptDrafts().filter(({ number }) => number !== draft.number);
  stored.own_food_draft.set(JSON.stringify([...others, draft]));
}

/** The server has the food, or needs to hear nothing of it. */
export function forgetDraft(id: number): void {
  stored.own_food_draft.set(JSON.stringify(keptDrafts().filter(draft => draft.id !== id)));
}
