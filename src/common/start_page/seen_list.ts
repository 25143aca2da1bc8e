/** Today's list as it was last seen: the next start shows it until the app has drawn its own. */

import { formatYmd } from '../../platform/dates';
import { today } from '../../platform/tasks';
import { readNamed, type StoredName } from '../stored/stored_by_name';

/** Each plan has exercises with ids of their own. Once sets are done, the app opens on the exercises in place of the list. */
const shown_in_list: readonly StoredName[] = [
  'session',
  'stored_exercise_date',
  'exercises_local',
  'location_setting',
  'recovery_disabled',
  'fatigue_disabled',
  'tests_today',
];

/** The app's styles. A server for development has them in no file. */
export function appStyles(): HTMLLinkElement | null {
  return document.querySelector('#prepared ~ [rel=stylesheet]');
}

/** All that the list depends on, as one text: what was kept under another one no longer holds. */
export function listKey(current_lang: string): string {
  return JSON.stringify([
    formatYmd(today()),
    current_lang,
    appStyles()?.href,
    ...shown_in_list.map(readNamed),
  ]);
}
