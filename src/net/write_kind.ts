import type { AnswerGroups, PreferenceType, Script, Sent } from '../../protocol';
import type { StoredName } from '../common/stored/stored_by_name';
import type { FieldKind } from '../platform/data';

/** The kinds of writes by their names; a new one is named here, too. */
export type WriteName =
  | 'account_setting'
  | 'add_exercise'
  | 'add_food'
  | 'delete_exercise'
  | 'edit_food'
  | 'exclude_exercise'
  | 'logged_meal'
  | 'meal_filter'
  | 'new_plan'
  | 'own_food'
  | 'preference_change'
  | 'protocol_edited'
  | 'rated_set'
  | 'remove_food'
  | 'replaced_exercise'
  | 'workout_completed';

/** What a write can set: a stored value, an answer or a group of them, or a list of the server's. */
export type SetName = StoredName | PreferenceType | keyof AnswerGroups | 'exercise_exclusions';

/**
 * One kind of change that the server must hear of. A folder describes its kinds as constants and makes them known
 * at launch by `defineWrites`; `makeWrite` then keeps each write until the server has it.
 */
export interface WriteKind<Values extends object, Name extends Script = Script> {
  /** Such as "add_food": its writes lie in `add_food_store`, on the phone under "add_food_local". */
  name: WriteName;
  fields: Record<keyof Values, FieldKind>;
  /** The server's. */
  script: Name | ((values: Values) => Name);
  /** What the write is about. Writes about one thing are sent one after another, in the order of their making. */
  subject(values: Values): string;
  /** What it sets: a reply that doesn't know the write yet leaves that alone. */
  sets?(values: Values): readonly SetName[];
  /** The fields to post, undefined when there is nothing left to tell the server. */
  form(values: Values): Sent<Name> | undefined;
  /** Only the newest value counts: whether a newer write takes the place of an older one about the same thing. */
  newest_only?: true | ((newer: Values, older: Values) => boolean);
  /**
   * The reply must know what was sent before, and what comes after it this one: such a write goes when no other one of its
   * kind is under way.
   */
  one_at_a_time?: true | ((values: Values) => boolean);
  /** How often a failed write goes again after a second, before it rests for longer: once unless stated. */
  repeats?(values: Values): 1 | 2;
  /** Keeps each write as one text under a key of its own, prefix and name, and not as records. */
  kept_as?: { prefix: string; name: keyof Values & string; value: keyof Values & string };
  /**
   * Whether a reply says that the server has the write. A page in its place never does; any other reply does when
   * not given.
   */
  isAnswer?(reply: string): boolean;
  /** Takes in the reply, and makes the writes that follow from it. */
  accepted?(sent: Values, reply: string): void;
  /** What the rest of the app does once the write is through and no longer kept. */
  afterwards?(sent: Values, reply: string): void;
  /** The user is kept waiting: no reply has come for 8 seconds, or an attempt failed. The write is still kept. */
  delayed?(values: Values): void;
  /** For what the user can ask for again: the server goes on saying no, and the write is kept no longer. */
  refused?(values: Values): void;
}

// biome-ignore lint/suspicious/noExplicitAny: a kind of any values
export type AnyKind = WriteKind<any>;
