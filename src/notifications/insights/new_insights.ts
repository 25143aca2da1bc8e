import { findStore } from '../../platform/data';
import type { Insight } from '../records';

let new_insights = new Set<unknown>();

/** An opened tab counts all as seen, yet shows until the next time which ones were new. */
export function noteNewInsights(): void {
  const all = findStore<Insight>('notifications_list')?.records() ?? [];
  new_insights = new Set(all.filter(insight => insight.get('viewed') === 0));
}

export const isNew = (insight: unknown): boolean => new_insights.has(insight);
