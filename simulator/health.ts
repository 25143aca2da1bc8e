/*
 * Merges the steps and sleep that a device reports into the account by date, then decides whether
 * the day's workout is replanned. The merge comes before the checks, so the records are kept even
 * when adaptation is blocked or training has begun.
 */
import { replan } from './arranged_day';
import type { CallOf, Endpoints } from './call';
import { Sentence } from './call';
import { text } from './catalogue';
import { hasRecordedSet } from './coach/history';
import { exercisesOf } from './day';

const short_night = 300;

/** Steps and sleep from phone and wearable, and what they change. */
export const health_endpoints = {
  stringtest_healthdata_save_bulk: saveHealthData,
  wearable_disconnect_user: call => {
    call.account.fitbit = '';
    return '';
  },
  wearables_check_total_steps: call => String(call.account.steps[call.day()] ?? 0),
} satisfies Partial<Endpoints>;

/** After a short night the day's workout gets lighter, once and only before it has begun. */
function saveHealthData(call: CallOf<'stringtest_healthdata_save_bulk'>): '' | Sentence {
  const { account } = call;
  Object.assign(account.steps, call.json('steps_record'));
  Object.assign(account.sleep, call.json('sleep_record'));
  const date = call.day();
  const slept = Number(account.sleep[date]);
  const day = account.days[date];
  const exercises = exercisesOf(account, date);
  const started = day?.completed || exercises.some(hasRecordedSet) || exercises.length === 0;
  if (call.text('block_adaptation') === 'true' || started || day?.slept_badly) return '';
  // A date without a record gives NaN, which fails the comparison, so an unknown night changes
  // nothing; exactly 300 minutes don't count as short.
  if (!(slept > 0 && slept < short_night)) return '';
  replan(account, date, { slept_badly: true });
  // A tenth of an hour has 6 minutes: 270 gives 45, then 4.5.
  const hours = String(Math.round(slept / 6) / 10);
  const [before, after] = [1, 2].map(part => text(`health_data_adaptation_sleep_low_${part}`, call.language));
  return new Sentence(`${before}${hours}${after}`);
}
