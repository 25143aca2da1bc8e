import type { AnswerName, Unread } from '../../protocol';
import { QVApp } from '../app';
import { app_horizontal_version, languageFields, time_zone, user_id } from '../common/device';
import * as stored from '../common/stored';
import type { SetName, WriteKind } from '../net';
import { formatYmd } from '../platform/dates';
import { guarded } from '../platform/guarded';
import type { Moment } from '../platform/moment';
import { today } from '../platform/tasks';
import { type AnswerGroup, keepAnswer, kindOf } from './answer_kinds';
import { tell } from './followers';
import type { PreferenceChange } from './preference_change';
import { type Preference, replacePreferences } from './preference_store';

const preference_change: WriteKind<
  PreferenceChange,
  | 'stringtest_profile_preferences_sessions_update_mobile_wizard'
  | 'stringtest_profile_preferences_update_mobile'
> = {
  name: 'preference_change',
  fields: {
    type: 'text',
    text: 'text',
    detail: 'text',
    category: 'text',
    category_2nd_tier: 'text',
    is_on: 'flag',
    source: 'text',
    source_page: 'text',
    bypass_plan_change: 'flag',
    time: 'number',
    given_on: 'text',
  },
  // What a visitor answered without a connection belongs to the account by the time it can be sent.
  script: () =>
    Number(user_id) === 0
      ? 'stringtest_profile_preferences_sessions_update_mobile_wizard'
      : 'stringtest_profile_preferences_update_mobile',
  subject: change => kindOf(change).subject?.(change) ?? `preference ${change.type.toLowerCase()}`,
  sets(change) {
    const { stands_apart, sets = [] } = kindOf(change);
    const type = change.type.toLowerCase();
    return [change.category, ...(stands_apart ? [] : [type]), ...sets] as SetName[];
  },
  form(change) {
    const { type, text, detail, category, is_on, source, source_page } = change;
    const date = formatYmd(today());
    // An earlier release has kept the time alone.
    const given_on = change.given_on || formatYmd(new Date(change.time));
    // How the user felt yesterday says nothing about today.
    if (kindOf(change).of_its_day && date !== given_on) return undefined;
    return {
      selectionVal: text,
      fieldName: type as AnswerName,
      detailVal: detail,
      category: category as AnswerGroup | '',
      is_on: kindOf(change).toggle ? Boolean(is_on) : '',
      mobileSite: 'true',
      user_id,
      date_holder: date,
      mobile_wiz_date: date,
      given_on,
      app_horizontal_version,
      ...languageFields(),
      time_zone,
      source_page,
      source,
      ab_test_type: stored.ab_test_type.get(),
    };
  },
  newest_only(newer, older) {
    const { toggle, outdates } = kindOf(newer);
    return !toggle && (outdates?.(newer, older) ?? true);
  },
  // The plan in the last reply then follows from every answer. Nobody waits for that of what the app has set by itself.
  one_at_a_time: change => !change.bypass_plan_change,
  repeats: () => 2,
  // The plan that follows, or that there is none. A sentence tells what went wrong.
  isAnswer(reply) {
    const plan = QVApp.net.decodeReply(reply);
    return plan === null || Array.isArray(plan);
  },
  afterwards(sent, reply) {
    guarded(() => kindOf(sent).arrived?.(sent));
    tell('arrived', sent, reply);
  },
  delayed: change => tell('delayed', change),
};

/** Makes known what the preferences keep for the server until it has it. */
export function definePreferenceWrites(): void {
  QVApp.net.defineWrites(preference_change);
}

/** Keeps a change for the server, and sends it when the tap has been dealt with. */
export function sendChange(change: PreferenceChange): void {
  QVApp.net.makeWrite(preference_change, change, 1);
}

/** Keeps what a visitor answered, and the server doesn't have yet, from the account that they sign in to. */
export function forgetVisitorAnswers(): void {
  QVApp.net.withdrawWrites(preference_change, ({ source_page }) => source_page === 'register');
}

/**
 * Gives the account that a visitor has asked for at that moment what it may have been made without: the answers that
 * still wait, and those that the server took in as the visitor's since.
 */
export function takeAnswersAlong(asked_at: Moment): void {
  const answers = QVApp.net.writesSince(asked_at).filter(({ kind }) => kind === preference_change);
  QVApp.net.makeWritesInstead(
    preference_change,
    answers.map(({ values }) => values as PreferenceChange),
  );
}

/** The types whose value the server doesn't have yet. */
export function unsentPreferences(): Set<string> {
  const changes = QVApp.net.waitingWrites(preference_change).filter(change => !kindOf(change).stands_apart);
  return new Set(changes.map(({ type }) => type.toLowerCase()));
}

/**
 * Keeps the answers of earlier runs that the server doesn't have yet. An app that closed at once, or whose phone was
 * full, may have kept them for the server alone.
 */
export function keepUnsentAnswers(): void {
  QVApp.net.readKeptWrites();
  for (const change of QVApp.net.waitingWrites(preference_change)) keepAnswer(change);
}

function isWhole(row: Unread<Preference> | null): row is Unread<Preference> & { type: string } {
  return typeof row?.type === 'string' && (row.text ?? row.detail ?? null) !== null;
}

/**
 * Takes in the server's list of preferences, asked for at that moment. What the list may not know yet stays
 * as the user has set it. Gives the types that have changed; undefined for anything that is no such list.
 */
export function takeInPreferences(list: unknown, asked_at: Moment): string[] | undefined {
  const rows = Array.isArray(list) ? list : [];
  const preferences = rows.filter(isWhole);
  if (preferences.length === 0) return undefined;
  const isNewer = QVApp.net.newerThan(asked_at);
  const told = new Set(preferences.map(({ type }) => type.toLowerCase()));
  // What a broken row was about stays as it is.
  const is_all_told = preferences.length === rows.length;
  return replacePreferences(preferences, type => isNewer(type) || (!is_all_told && !told.has(type)));
}

/**
 * Lets what is on its way arrive, for 8 seconds at most. True when the server knows every preference: a plan asked
 * for now follows from all of them.
 */
export async function whenPreferencesArrived(): Promise<boolean> {
  await QVApp.net.whenWritesArrived();
  return unsentPreferences().size === 0;
}
