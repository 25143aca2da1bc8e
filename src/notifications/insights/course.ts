import { todays_date_real } from '../../common/days';
import { flags } from '../../common/flags';
import * as stored from '../../common/stored';
import { downloadSingle } from './downloads';
import { awaitInsights } from './insight_order';

let is_under_way = false;

/** Has the server put the course among the insights, once. Without an answer it is asked again at the next look. */
export async function addCourse(): Promise<void> {
  if (!flags.comprehensive_app_guide || stored.viewed_quorva_101_full.get() || is_under_way) return;
  is_under_way = true;

  const is_answered = await awaitInsights(downloadSingle({ text_explanation_key: 'quorva_101_full' }, true));
  is_under_way = false;
  if (!is_answered) return;
  stored.viewed_quorva_101_full.set(todays_date_real);
  // The list that comes now is put in order anew, with the course on top.
  stored.set_first_insights_data.forget();
}
