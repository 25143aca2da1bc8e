import type { MeasurementFormat } from '../../../protocol';
import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { current_country, current_lang, language, user_id } from '../../common/device';
import { formats_script, formatsForm } from '../../common/server/first_requests';
import * as stored from '../../common/stored';
import { LateCode } from '../../platform/late_code';
import { after } from '../../platform/tasks';
import { session } from '../session/session';
import { hasFormats, keepFormats, unitsOf } from './protocol_formats';

const { changeUnits } = new LateCode(() => import('./unit_change')).whenThere;

const attempts_apart = 1000;
const missing_attempts_apart = 20_000;

type Asked = ReturnType<typeof QVApp.net.post>;

let asked_early: Asked | undefined;

/** On a phone without formats: asks for them ahead of the day, which can't be shown without them. */
export function requestFormatsEarly(): void {
  const is_due = stored.protocol_formats_store_length.get() === undefined && QVApp.net.isOnline();
  if (is_due) asked_early = requestFormats(false);
}

function requestFormats(is_first_run: boolean): Asked {
  const is_metric = is_first_run && current_country.toLowerCase() !== 'us';
  const asker = { user_id: is_first_run ? '1' : user_id, current_lang, language };
  return QVApp.net.post(formats_script, formatsForm(asker, is_metric));
}

/**
 * Downloads the formats for this library version, then fills the training screen. When they can't be had, the
 * day is shown with the ones that are stored.
 */
export async function downloadFormats(library_version: string): Promise<void> {
  const { net } = QVApp;
  const is_first_run = library_version === 'no_auth';
  if (is_first_run) stored.protocol_formats_measurement_system.set('us_customary');
  const early = is_first_run ? undefined : asked_early;
  asked_early = undefined;
  const have_come = await takeInFormats(library_version, early ?? requestFormats(is_first_run));
  if (have_come) net.clearFailures('protocol_formats_download');
  else if (net.countFailure('protocol_formats_download', 2)) {
    after(attempts_apart, () => void downloadFormats(library_version));
  } else if (!is_first_run) {
    if (!hasFormats()) QVApp.workout.tellNotLoaded();
    fillScreen();
    fetchMissingFormats(library_version);
  }
}

/** Without formats the cards can't say what a set is, so they are asked for until they are there. */
function fetchMissingFormats(library_version: string): void {
  after(missing_attempts_apart, async () => {
    if (hasFormats() || (await takeInFormats(library_version, requestFormats(false)))) return;
    fetchMissingFormats(library_version);
  });
}

/** Tells whether the formats have come. */
async function takeInFormats(library_version: string, asked: Asked): Promise<boolean> {
  const is_first_run = library_version === 'no_auth';
  const { ok, text: reply, asked_at } = await asked;
  // A user who has signed in meanwhile needs the account's own.
  if (is_first_run && Number(stored.session.get() ?? 0) > 0) return true;
  const rows = QVApp.net.decodeRows<MeasurementFormat>(reply, row => row.protocol_type);
  // An error page can come with a success status.
  if (!ok || !rows?.length) return false;
  const system = unitsOf(rows);
  const known_system = stored.protocol_formats_measurement_system.get();
  const fits_sets = is_first_run || known_system === undefined || known_system === system;
  if (fits_sets) {
    keepFormats(rows);
    stored.library_version.set(library_version);
  } else void changeUnits();
  if (is_first_run) return true;
  // The settings, which say so as well, come later or not at all.
  if (!QVApp.net.newerThan(asked_at)('measurement_system')) {
    QVApp.preferences.setPreference('measurement_system', { text: system });
  }
  if (fits_sets || !session.was_day_shown) fillScreen();
  return true;
}

function fillScreen(): void {
  // A day that is still on its way fills the screen itself.
  const is_day_there = stored.downloaded_exercise_date.isOf(viewed_day);
  if (!QVApp.workout.isTrainingOpen() || !is_day_there) return;
  QVApp.workout.refreshList();
  QVApp.workout.fillTraining();
}

/** Downloads the formats again when they are in other units than the user's. */
export function matchFormatsToUnits(): void {
  const chosen = QVApp.preferences.preferenceText('measurement_system');
  if (!chosen || chosen === stored.protocol_formats_measurement_system.get()) return;
  void downloadFormats('switched_measurement_system');
}
