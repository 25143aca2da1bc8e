import { findStore } from '../../platform/data';
import type { AnyRecord } from '../../platform/screen';
import type { Insight } from '../records';

let new_insights = new Set<string>();

/** Tells an insight from the others, also in a list that has come anew. */
export const keyOf = (insight: AnyRecord): string =>
  `${insight.get('template_id')} ${insight.get('short_text')}`;

/**
 * An opened tab counts all as seen, yet shows until the next time which ones were new: `before` keeps those that it
 * shows already.
 */
export function noteNewInsights(before?: 'before'): void {
  const all = findStore<Insight>('notifications_list')?.records() ?? [];
  const unseen = all.filter(insight => insight.get('viewed') === 0).map(keyOf);
  new_insights = new Set([...(before ? new_insights : []), ...unseen]);
}

export const isNew = (insight: AnyRecord): boolean => new_insights.has(keyOf(insight));
