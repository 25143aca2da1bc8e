import { current_day } from '../../common/days';
import { flags } from '../../common/device/flags';
import * as stored from '../../common/stored';
import { downloadSingle } from './downloads';
import { awaitCourse, awaitInsights } from './insight_order';

let is_under_way = false;

/** Has the server put the course among the insights, once. Without an answer it is asked again at the next look. */
export async function addCourse(): Promise<void> {
  if (!flags.comprehensive_app_guide || stored.viewed_quorva_101_full.get() || is_under_way) return;
  is_under_way = true;

  const asking = downloadSingle({ text_explanation_key: 'quorva_101_full' }, true);
  const is_answered = await awaitInsights(awaitCourse(asking));
  is_under_way = false;
  if (is_answered) stored.viewed_quorva_101_full.set(current_day);
}
