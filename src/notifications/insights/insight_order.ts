import { QVApp } from '../../app';
import { emptyMessage } from '../../common/empty_message';
import { flags } from '../../common/flags';
import * as stored from '../../common/stored';
import { findStore } from '../../platform/data';
import { type Markup, markup, richText } from '../../platform/markup';
import { find, List } from '../../platform/screen';
import type { Insight } from '../records';

const tiers: Record<string, number> = { guide: 1, goals: 2 };

/** Puts the course first and the goals next, when the list is first seen and when the course has come. */
export function orderInsights(): void {
  const list = findStore<Insight>('notifications_list');
  if (!list || !flags.insights_expanded_text || stored.set_first_insights_data.isOn()) return;
  list.each(insight => insight.set('tier', tiers[insight.get('group')] ?? 3));
  list.sort([{ by: 'tier' }]);
  stored.set_first_insights_data.set();
}

/** Shows the open list as it is now. */
export function refreshInsightsList(): void {
  const shown = find('notifications_list', List);
  if (!shown) return;
  orderInsights();
  shown.settings.empty_text = whyEmpty();
  shown.refresh();
}

let has_list_come = false;

/** From now on an empty list is empty, and no longer awaited. */
export function noteListHasCome(): void {
  has_list_come = true;
}

/** What stands in place of the insights as long as none can be had, or the first are on their way. */
export function whyEmpty(): Markup | undefined {
  if (!QVApp.net.isOnline())
    return emptyMessage('qv-icon-no-wifi', richText('dialogs_no_internet_connection'));
  const shapes = markup`<div class="awaited_insight"></div>`;
  return has_list_come ? undefined : markup`${shapes}${shapes}`;
}
