import { current_lang } from '../../../common/device';
import * as stored from '../../../common/stored';
import type { DataRecord } from '../../../platform/data';
import { send } from '../../../platform/http';
import { parseJson } from '../../../platform/json';
import { addPictureNames } from '../exercise_pictures';
import { type LibraryExercise, libraryStore } from './library_store';

type LibraryEntry = Record<string, unknown>;

/** The rank of what the user has added by hand, behind all that the app offers from the start. */
const added_by_hand = 200;

/** Fills the library, unless it is full already. False when it can't be had. */
export async function loadLibrary(): Promise<boolean> {
  const store = libraryStore()!;
  if (store.count() > 0) return true;
  const entries = await readLibrary();
  addPictureNames(entries);
  const added = addedByUser(entries);
  store.replaceAll(entries.map(entry => (added.has(entry) ? { ...entry, popular: 'recent' } : entry)));
  return entries.length > 0;
}

/** The first so many of the library stand in everybody's list until the server sends the user's own. */
const offered_at_first = 50;

function addedByUser(entries: readonly LibraryEntry[]): Set<LibraryEntry> {
  const recent = frequentExercises();
  // The labels are the server's to switch off.
  if (recent['0']) return new Set();
  const listed = entries.filter(({ ex_id }) => String(ex_id) in recent);
  const rankOf = ({ exercise_add_importance }: LibraryEntry) => Number(exercise_add_importance);
  const is_own_list = listed.filter(entry => rankOf(entry) <= offered_at_first).length < offered_at_first;
  return new Set(
    listed.filter(entry => is_own_list || Number(recent[String(entry.ex_id)]) !== rankOf(entry)),
  );
}

let reading: Promise<LibraryEntry[]> | undefined;

/** Reads the library ahead of its first opening, which may come where the connection is bad. */
export async function readLibrary(): Promise<LibraryEntry[]> {
  reading ??= readEntries();
  const entries = await reading;
  if (entries.length === 0) reading = undefined;
  return entries;
}

/** The library in the user's language, or in English where it isn't translated. */
async function readEntries(): Promise<LibraryEntry[]> {
  for (const language of new Set([current_lang, 'en'])) {
    const reply = await send(`resources/textfiles/datastores/all_exercises/${language}.txt`);
    const entries = reply.ok && parseJson(reply.text);
    if (Array.isArray(entries)) return entries;
  }
  return [];
}

function frequentExercises(): Record<string, unknown> {
  const known = parseJson(stored.frequent_added_exercises.get());
  return known && typeof known === 'object' ? { ...known } : {};
}

/** From now on the library offers an exercise among the first. */
export function noteAsRecent(exercise: DataRecord<LibraryExercise>): void {
  if (exercise.get('popular') === 'recent') return;
  const recent = { ...frequentExercises(), [exercise.get('ex_id')]: added_by_hand };
  stored.frequent_added_exercises.set(JSON.stringify(recent));
  exercise.set('popular', 'recent');
}
