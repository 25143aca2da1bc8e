/*
 * Downloads the exercises that the user has excluded and replaces the content of their store with
 * them. A reply is dropped when a later call or newer data has overtaken it.
 */
import type { Exercise } from '../../../protocol';
import { QVApp } from '../../app';
import { app_horizontal_version, user_id } from '../../common/device';
import { findStore } from '../../platform/data';
import { inTurn } from '../../platform/in_turn';
import type { ExerciseInfo } from '../session/exercises';
import { addPictureNames } from './exercise_pictures';

const askInTurn = inTurn();

/** Brings the list of the exercises that the user has removed for good up to date. */
export async function downloadExclusions(): Promise<void> {
  const isNews = askInTurn();
  const reply = await QVApp.net.postWithRetry(
    'profile_exercise_exclusions_load_mobile',
    () => ({ mobileSite: true, user_id, app_horizontal_version }),
    { counter: 'download_ex_exclusions_failed', resends: 2, delay: 1000 },
  );
  const excluded = reply.ok && QVApp.net.decodeRows<Exercise>(reply.text, row => row.ex_id && row.ex_name);
  // An empty list is truthy and doesn't end up here: it goes on and empties the store.
  if (!excluded) return QVApp.net.whenServerIsWell(downloadExclusions);
  if (!isNews() || QVApp.net.newerThan(reply.asked_at)('exercise_exclusions')) return;
  // Done before the store takes the records, so that they enter it with img_url already set.
  addPictureNames(excluded);
  findStore<ExerciseInfo>('exercise_exclusions_store')?.replaceAll(excluded);
}
