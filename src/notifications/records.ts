import type { InsightGroup, Insight as SentInsight } from '../../protocol';
import { createStore, defineRecord, type FieldsOf, findStore, type KindsFor } from '../platform/data';
import { loadWhenIdle } from '../platform/idle';
import { banner, insights } from './late_code';

const fields = {
  type: 'text',
  /** The setting whose picture stands for it in the list, and its value. */
  selection_type: 'text',
  selection_text: 'text',
  color: 'text',
  sub_type: 'text',
  short_text: 'text',
  long_text: 'text',
  /** 1 once it was seen. */
  viewed: 'int',
  special_text: 'text',
  template_id: 'text',
  /** Chooses the colours, and what a tap on the banner does. */
  group: 'text',
  group_title: 'text',
  /** A picture below `resources/`, two of them with a comma between, or the classes of an icon. */
  icon: 'text',
  visualization: 'text',
  icon_array: 'value',
  tier: 'int',
} as const satisfies KindsFor<SentInsight>;

/** What the coach has to say: an insight of the server, or a notice of the app's own. */
export interface Insight extends FieldsOf<typeof fields> {
  group: InsightGroup | 'timer_completed_oneoff' | 'adaptive_progression_oneoff' | '';
  icon_array: string | string[];
}

/** Makes the stores for the insights list and for what the banner shows next. */
export function createInsightStores(): void {
  defineRecord<Insight>('Notification', { fields });
  createStore({ id: 'notifications_list', record: 'Notification', persistence: 'notifications_list_local' });
  createStore({ id: 'notification_single', record: 'Notification' });
  loadWhenIdle(banner.load);
  loadWhenIdle(insights.load);
}

let has_loaded = false;

/** Brings in the insights of the last run, once: they stand until the server sends its own. */
export function readStoredInsights(): void {
  if (!has_loaded) findStore('notifications_list')?.load();
  has_loaded = true;
}
