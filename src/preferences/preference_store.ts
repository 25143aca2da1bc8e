import type { Preferences, PreferenceType, Preference as SentPreference } from '../../protocol';
import { defaultAnswers } from '../../protocol/default_answers';
import { current_country, isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import {
  createStore,
  type DataRecord,
  defineRecord,
  type FieldsOf,
  findStore,
  type KindsFor,
  type RecordData,
} from '../platform/data';
import type { Known } from '../platform/known_name';
import { RestartableTask } from '../platform/tasks';

const fields = {
  type: 'text',
  text: 'text',
  /** A second value: the minutes of a weekday, the ranges of a nutrient target. */
  detail: 'text',
  group: 'text',
  category: 'text',
  url: 'text',
  display_name: 'text',
  display_order: 'int',
} as const satisfies KindsFor<SentPreference>;

/** One choice of the user's profile or plan. */
export type Preference = FieldsOf<typeof fields>;
type PreferenceRecord = DataRecord<Preference>;

const store_id = 'preference_selection';

/** Makes the store "preference_selection" anew: with what is stored, or for a new user with the defaults. */
export function createPreferenceStore(): void {
  defineRecord<Preference>('Settings_Selections', { fields });
  const is_american = current_country.toLowerCase() === 'us';
  const measurement_system = is_american ? 'us_customary' : 'metric';
  const store = createStore<Preference>({
    id: store_id,
    record: 'Settings_Selections',
    persistence: stored.preference_selection_local.key,
    gives_way: 'late',
    group: { by: 'group' },
  });
  if (stored.preference_selection_local.get()) store.load();
  else store.add(defaultAnswers(measurement_system));
  if (!store.find('type', 'measurement_system')) {
    store.add({ type: 'measurement_system', text: measurement_system });
  }
}

/** The record of a type, in whatever case it is written. */
export function findPreference(type: string): PreferenceRecord | undefined {
  return preferencesWhere('type', type)[0];
}

/** All records of a group or category, such as "day_of_week" or "muscles", in the order of the store. */
export function preferencesWhere(field: 'type' | 'group' | 'category', value: string): PreferenceRecord[] {
  const wanted = value.toLowerCase();
  const records = findStore<Preference>(store_id)?.records() ?? [];
  return records.filter(record => record.get(field).toLowerCase() === wanted);
}

type PreferenceText<Type extends string> = Type extends PreferenceType ? `${Preferences[Type]}` : string;

/** What the user has chosen for a type of preference. */
export function preferenceText<Type extends string>(
  type: Known<Type, PreferenceType>,
): PreferenceText<Type> | undefined {
  return findPreference(type)?.get('text') as PreferenceText<Type> | undefined;
}

const answeredQuestions = (): string[] => stored.answered_questions.get()?.split(' ') ?? [];

/** What the user has chosen, as `preferenceText`; undefined where a visitor has yet to be asked. */
export function answerText<Type extends string>(
  type: Known<Type, PreferenceType>,
): PreferenceText<Type> | undefined {
  return isSignedOut() && !answeredQuestions().includes(type) ? undefined : preferenceText(type);
}

/** Notes that a visitor has answered a question, be it with what holds anyway. */
export function noteAnswered(type: string): void {
  if (isSignedOut()) stored.answered_questions.set([...new Set([...answeredQuestions(), type])].join(' '));
}

// The first save writes every record, which may take longer than a frame: what was chosen is painted before.
const saving = new RestartableTask(() => findStore(store_id)?.save(), 50);

/** Sets fields of a preference on this phone alone; a type that isn't there yet is added. */
export function setPreference(type: string, values: RecordData<Preference>): void {
  const record = findPreference(type);
  if (record) record.set(values);
  else findStore<Preference>(store_id)?.add({ type, ...values });
  if (!saving.isPending) saving.start();
}

/** Puts the server's list in place of all records but those whose type is newer here. Gives the types that have changed. */
export function replacePreferences(
  list: readonly RecordData<Preference>[],
  isNewer: (type: string) => boolean,
): string[] {
  const store = findStore<Preference>(store_id);
  const valuesOf = () =>
    new Map(
      store?.records().map(record => [record.get('type'), `${record.get('text')} ${record.get('detail')}`]),
    );
  const before = valuesOf();
  const isKept = (type: unknown) => isNewer(String(type).toLowerCase());
  const own = store?.records().filter(record => isKept(record.get('type'))) ?? [];
  store?.replaceAll([...list.filter(({ type }) => !isKept(type)), ...own]);
  store?.save();
  const now = valuesOf();
  return [...new Set([...before.keys(), ...now.keys()])].filter(type => before.get(type) !== now.get(type));
}

/** Takes a preference out on this phone. */
export function removePreference(type: string): void {
  const record = findPreference(type);
  if (record) findStore<Preference>(store_id)?.remove(record);
  if (!saving.isPending) saving.start();
}
