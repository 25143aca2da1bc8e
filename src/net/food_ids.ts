import * as stored from '../common/stored';
import { type DataRecord, findStore, type Store } from '../platform/data';
import type { AddedFood } from './food_writes';

/**
 * A food gets its id from the server, with the reply to its addition. Until then its entry in the food log
 * carries a provisional one, below 0, by which it is found whatever has happened to the log meanwhile.
 */

/** A row of the food log reply. The last two hold no food, but what training has burned. */
export type LogRow = Record<string, unknown>;

interface FoodEntry {
  nutrition_record_id: number;
  NDB_no: number;
}

/** The latest pairs of provisional id and server id: a sheet opened before the reply still holds the former. */
const known_ids_kept = 50;

function foodLog(): Store<FoodEntry> | undefined {
  return findStore<FoodEntry>('food_log');
}

function setEntryId(entry: DataRecord<FoodEntry> | undefined, nutrition_record_id: number): void {
  if (!entry) return;
  entry.set({ nutrition_record_id });
  entry.store?.save();
}

function knownIds(): [number, number][] {
  return JSON.parse(stored.food_log_server_ids.get() ?? '[]');
}

/** Gives the entry at a place of the food log a provisional id. */
export function giveProvisionalId(food_log_position: number): number {
  const provisional_id = -1 - Math.floor(Math.random() * 1_000_000_000);
  setEntryId(foodLog()?.at(food_log_position), provisional_id);
  return provisional_id;
}

/** The server's id in the reply to an addition: undefined when the reply holds none. */
export function readServerId(reply: string): number | undefined {
  return /^\s*\d{1,15}\s*$/.test(reply) && Number(reply) > 0 ? Number(reply) : undefined;
}

/** Takes in the reply to an addition, and gives the server's id in it. */
export function noteServerId(provisional_id: number, reply: string): number | undefined {
  const server_id = readServerId(reply);
  if (!server_id) return undefined;
  const ids = [...knownIds().filter(([id]) => id !== provisional_id), [provisional_id, server_id]];
  stored.food_log_server_ids.set(JSON.stringify(ids.slice(-known_ids_kept)));
  setEntryId(foodLog()?.find('nutrition_record_id', provisional_id), server_id);
  return server_id;
}

/**
 * The server's id for an entry's id, which may have been read before the reply to its addition. It is below 0
 * while the server's isn't known.
 */
export function serverFoodId(nutrition_record_id: number): number {
  if (nutrition_record_id >= 0) return nutrition_record_id;
  return (
    knownIds().find(([provisional_id]) => provisional_id === nutrition_record_id)?.[1] ?? nutrition_record_id
  );
}

/** The ids under which the food log holds a food. */
export function entriesOf(NDB_no: number): number[] {
  const entries = foodLog()?.records() ?? [];
  return entries
    .filter(entry => entry.get('NDB_no') === NDB_no)
    .map(entry => entry.get('nutrition_record_id'));
}

/** Whether an id stands for an entry that has nothing to do with a lost reply. */
function isKnown(server_id: number): boolean {
  // Given by this phone, to a food that waits as well.
  if (server_id < 0) return true;
  const in_log = foodLog()?.find('nutrition_record_id', server_id) !== undefined;
  return in_log || knownIds().some(([, known]) => known === server_id);
}

/** The row of a server's log that holds a food whose reply was lost: the same food under an id that is new here. */
export function findLoggedFood(rows: readonly LogRow[], food: AddedFood): LogRow | undefined {
  const weight = food.serving_number * food.quantity_in_grams;
  return rows.find(
    row =>
      Number(row.NDB_no) === food.NDB_no &&
      Number(row.serving_number) === food.serving_number &&
      Math.abs(Number(row.quantity_in_grams) - weight) < 0.01 &&
      Number(row.meal_class_number) === food.meal_no &&
      !food.known_ids?.includes(Number(row.nutrition_record_id)) &&
      !isKnown(Number(row.nutrition_record_id)),
  );
}

/** The entry of the food log with that id as it is now, null when it isn't there. */
export function foodEntry(nutrition_record_id: number): object | null {
  return foodLog()?.find('nutrition_record_id', nutrition_record_id)?.data() ?? null;
}
