/*
 * Adds up the stored insights not yet viewed and the course still to come, and hands the sum to
 * the tab.
 */
import { QVApp } from '../../app';
import { current_lang } from '../../common/device';
import { flags } from '../../common/device/flags';
import * as stored from '../../common/stored';
import { findStore } from '../../platform/data';
import { primary_languages_supported } from '../../platform/languages';
import type { Insight } from '../records';

/** Shows on the tab how many insights are new. Who looks at them needs no number. */
export function showNewInsightCount(): void {
  if (QVApp.ui.opened().tab === 'insights') return;
  const insights = findStore<Insight>('notifications_list')?.records() ?? [];
  // Only the number 0 counts as unread; sendInsightsSeen sets it to 1.
  const unread = insights.filter(insight => insight.get('viewed') === 0).length;
  const has_course_to_come = flags.comprehensive_app_guide && !stored.viewed_quorva_101_full.get();
  const is_offered = primary_languages_supported.has(current_lang);
  // Three unread insights and a course to come give 4; a language without insights gives 0.
  QVApp.ui.showInsightCount(is_offered ? unread + Number(has_course_to_come) : 0);
}
