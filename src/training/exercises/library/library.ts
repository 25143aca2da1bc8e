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

/** Fills the library, unless it is full already. */
export async function loadLibrary(): Promise<void> {
  const store = libraryStore();
  if (!store || store.count() > 0) return;
  const entries = await readLibrary();
  const recent = frequentExercises();
  addPictureNames(entries);
  const ranked = entries.filter(({ ex_id }) => String(ex_id) in recent);
  // Who has never added one has the ranks of the library itself.
  const hasOwnRank = ({ ex_id, exercise_add_importance }: LibraryEntry) =>
    Number(recent[String(ex_id)]) !== Number(exercise_add_importance);
  // The labels are the server's to switch off.
  const labelled = new Set(!recent['0'] && ranked.some(hasOwnRank) ? ranked : []);
  store.replaceAll(entries.map(entry => (labelled.has(entry) ? { ...entry, popular: 'recent' } : entry)));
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
  const recent = frequentExercises();
  const ex_id = exercise.get('ex_id');
  if (ex_id in recent && !recent['0']) return;
  stored.frequent_added_exercises.set(JSON.stringify({ ...recent, [ex_id]: added_by_hand }));
  exercise.set('popular', 'recent');
}
