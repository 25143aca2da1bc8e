import type { LoggedFood, Unread } from '../../../protocol';
import * as stored from '../../common/stored';
import { type DataRecord, findStore, type Store } from '../../platform/data';
import { parseList } from '../../platform/json';

/**
 * A food gets its id from the server, with the reply to its addition. Until then its entry in the food log
 * carries a provisional one, below 0, by which it is found whatever has happened to the log meanwhile. A meal has one
 * entry, too, until the server has made its ingredients of it: then that id stands for all of theirs.
 */

/** A row of the food log reply. The last two hold no food, but what training has burned. */
export type LogRow = Unread<LoggedFood>;

interface FoodEntry {
  nutrition_record_id: number;
  NDB_no: number;
}

/** The latest pairs of provisional id and server id: a sheet opened before the reply still holds the former. */
const known_ids_kept = 100;

function foodLog(): Store<FoodEntry> | undefined {
  return findStore<FoodEntry>('food_log');
}

/** The entry of the food log with that id. */
export function logEntry(nutrition_record_id: number): DataRecord<FoodEntry> | undefined {
  return foodLog()?.find('nutrition_record_id', nutrition_record_id);
}

/** The entry of the food log with that id as it is now, null when it isn't there. */
export function foodEntry(nutrition_record_id: number): object | null {
  return logEntry(nutrition_record_id)?.data() ?? null;
}

function setEntryId(entry: DataRecord<FoodEntry> | undefined, nutrition_record_id: number): void {
  if (!entry) return;
  entry.set({ nutrition_record_id });
  entry.store?.save();
}

/** Gives the entry at a place of the food log a provisional id. */
export function giveProvisionalId(food_log_position: number): number {
  const provisional_id = -1 - Math.floor(Math.random() * 1_000_000_000);
  setEntryId(foodLog()?.at(food_log_position), provisional_id);
  return provisional_id;
}

/** Puts rows of the server's in the place of an entry, where that is in the log. */
export function replaceEntry(provisional_id: number, rows: readonly LogRow[]): void {
  const log = foodLog();
  const entry = logEntry(provisional_id);
  if (!log || !entry) return;
  log.remove(entry);
  log.add(rows);
  log.save();
}

/** The server's id in the reply to an addition: undefined when the reply holds none. */
export function readServerId(reply: string): number | undefined {
  return /^\s*\d{1,15}\s*$/.test(reply) && Number(reply) > 0 ? Number(reply) : undefined;
}

/** Gives a food the id that the server has given it. */
export function noteServerId(provisional_id: number, server_id: number): void {
  noteServerIds(provisional_id, [server_id]);
  setEntryId(logEntry(provisional_id), server_id);
}

/** Notes which ids an entry has at the server. */
export function noteServerIds(provisional_id: number, server_ids: readonly number[]): void {
  const others = knownIds().filter(([id]) => id !== provisional_id);
  const ids = [...others, ...server_ids.map(id => [provisional_id, id])];
  stored.food_log_server_ids.set(JSON.stringify(ids.slice(-known_ids_kept)));
}

function knownIds(): [number, number][] {
  return parseList(stored.food_log_server_ids.get()).filter(Array.isArray) as [number, number][];
}

/** The server's ids for an entry's id, which may have been read before the reply to its addition. */
export function serverIds(nutrition_record_id: number): number[] {
  if (nutrition_record_id >= 0) return [nutrition_record_id];
  return knownIds().flatMap(([provisional_id, id]) => (provisional_id === nutrition_record_id ? [id] : []));
}

/** The server's id for that of a food's entry; below 0 while the server's isn't known. */
export function serverFoodId(nutrition_record_id: number): number {
  return serverIds(nutrition_record_id)[0] ?? nutrition_record_id;
}

/**
 * The id by which writes name a food: that of its entry before the server gave it another, so that what is told of it
 * before and after stays in order. Each ingredient of a meal goes by its own.
 */
export function firstFoodId(nutrition_record_id: number): number {
  const [entry] = knownIds().find(([, id]) => id === nutrition_record_id) ?? [nutrition_record_id];
  return serverIds(entry).length === 1 ? entry : nutrition_record_id;
}
