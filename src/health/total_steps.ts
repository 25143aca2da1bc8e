import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import * as stored from '../common/stored';
import { formatNumber } from '../platform/numbers';

/** Learns how many steps a linked wearable has counted on the viewed day, and shows them beside it. */
export async function downloadTotalSteps(): Promise<void> {
  const day = viewed_day;
  const form = () => ({ ...QVApp.net.commonFields(), date_holder: day });
  const reply = await QVApp.net.postWithRetry('wearables_check_total_steps', form, {
    counter: 'download_total_steps',
  });
  if (!reply.ok || day !== viewed_day) return;
  const total = Math.round(Number(reply.text));
  if (total > 0) {
    stored.download_steps_date.set(day);
    stored.wearable_total_steps.set(formatNumber(total, 0));
  }
  QVApp.workout.showCountedSteps(total > 0);
}
