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

/** How the latest request for the list has ended; nothing before the first. */
let outcome: 'come' | 'refused' | undefined;
let under_way = 0;

export function noteListOutcome(has_come: boolean): void {
  outcome = has_come ? 'come' : 'refused';
}

/** Until a request that may bring insights has ended, an empty list is awaited. */
export async function awaitInsights<Result>(request: Promise<Result>): Promise<Result> {
  under_way++;
  try {
    return await request;
  } finally {
    under_way--;
    if (findStore('notifications_list')?.count() === 0) refreshInsightsList();
  }
}

/** What stands in place of the insights: why there are none, or their shapes while they are on their way. */
export function whyEmpty(): Markup {
  if (!QVApp.net.isOnline())
    return emptyMessage('qv-icon-no-wifi', richText('dialogs_no_internet_connection'));
  const shapes = markup`<div class="awaited_insight"></div>`;
  if (under_way > 0 || !outcome) return markup`${shapes}${shapes}`;
  if (outcome === 'come') return emptyMessage('ion-lightbulb');
  return markup`${emptyMessage('ion-lightbulb', richText('dialogs_body_text_basic_error'))}
    <button type="button" class="q-button q-again primary_button single_button"><span class="q-button-text">${richText('buttons_reload')}</span></button>`;
}
