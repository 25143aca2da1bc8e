import { QVApp } from '../app';
import { kilograms_per_pound, metres_per_inch } from '../common/amounts/measures';
import { amazon_store } from '../common/device';
import { renewAppWakes } from '../common/device/app_wakes';
import { whenPluginsPresent } from '../common/device/plug_ins';
import type { FailureCounter } from '../common/stored';
import * as stored from '../common/stored';
import { phone } from '../platform/phone';
import { health } from '../platform/phone/health';
import { after, now } from '../platform/tasks';
import { askForHealthDataAgain, mayAskAgain } from './authorization';
import { sleepByDay, stepsByDay } from './day_values';
import { health_plugin_types } from './health_data';
import { type DayValues, setSeries } from './series';
import { sendHealthDays } from './upload';

type Query<Answer> = (ok: (answer: Answer) => void, fail: (error: string) => void) => void;

let newest_read = 0;

/** Reads the steps and the sleep of each day, and sends them to the coach. */
export async function syncHealthDays(end_of_workout = false): Promise<void> {
  if (!phone.plugins.present()) {
    return whenPluginsPresent('syncHealthDays', () => after(1000, () => void syncHealthDays()));
  }
  const read = ++newest_read;
  setSeries({}, {}, false);
  renewAppWakes();
  const series = await Promise.all([
    askTwice('get_steps_call', readDays('steps', stepsByDay)),
    askTwice('get_sleep_call', readDays('activity', sleepByDay)),
  ]);
  // Where the user is asked for consent again, the answer leads to a read of its own.
  if (read !== newest_read || series.includes('asked')) return;
  const [steps, sleep] = series.map(days => (typeof days === 'object' ? days : {}));
  setSeries(steps!, sleep!, true);
  await sendHealthDays(end_of_workout);
}

function readDays(type: 'steps' | 'activity', valuesOf: (json: string) => DayValues): Query<DayValues> {
  return (ok, fail) =>
    health.days(
      type,
      json => {
        stored.health_data_authorized_real.set();
        ok(valuesOf(json));
      },
      fail,
    );
}

/** What the platform answers; nothing when it fails twice, "asked" when it wants the user's consent first. */
export function askTwice<Answer>(
  key: FailureCounter,
  query: Query<Answer>,
): Promise<Answer | 'asked' | undefined> {
  return new Promise(resolve => {
    const ok = (answer: Answer) => {
      QVApp.net.clearFailures(key);
      resolve(answer);
    };
    const fail = (error: string) => {
      if (!QVApp.net.countFailure(key)) resolve(undefined);
      else if (mayAskAgain(error)) {
        askForHealthDataAgain();
        resolve('asked');
      } else query(ok, fail);
    };
    query(ok, fail);
  });
}

const units = { weight: kilograms_per_pound, height: metres_per_inch };

/** Takes weight and height of the health platform over into the profile, while the settings are open. */
export function takeOverWeightAndHeight(): void {
  if (!phone.plugins.present() || amazon_store) return;
  void takeOver('weight');
  void takeOver('height');
}

async function takeOver(type: keyof typeof units): Promise<void> {
  const samples = await askTwice<{ value: string | number }[]>(`get_${type}_call`, (ok, fail) =>
    health.samples(new Date(2014, 9, 1), new Date(now()), type, ok, fail),
  );
  const newest = typeof samples === 'object' ? samples[0] : undefined;
  if (!newest) return;
  stored.health_data_authorized_real.set();
  if (!QVApp.ui.isAt('settings')) return;
  const value = Number(newest.value) / units[type];
  const is_taken = QVApp.preferences.giveAnswer({ type, text: value, source: 'healthkit' });
  if (is_taken) stored.healthkit(type).set();
}

/** Notes whether the health platform still gives its data. */
export function noteAuthorization(): void {
  whenPluginsPresent('noteAuthorization', () =>
    health.isAuthorized(
      health_plugin_types,
      () => stored.health_data_authorized_real.set(),
      () => stored.health_data_authorized_real.forget(),
    ),
  );
}
