import { user_id } from '../common/device';
import * as stored from '../common/stored';
import {
  createStore,
  defineRecord,
  type FieldsOf,
  findStore,
  recordsAsJson,
  type Store,
} from '../platform/data';
import { formatYmdHis } from '../platform/dates';
import { phone } from '../platform/phone';
import { RestartableTask, today } from '../platform/tasks';
import { post } from './request';
import type { UsageFeature } from './usage_features';

const fields = {
  feature: 'text',
  user: 'text',
  action: 'text',
  source: 'text',
  detail: 'text',
  timestamp: 'text',
} as const;

type UsageEvent = FieldsOf<typeof fields>;

/** Their events are sent at once, with all that wait. */
const urgent_features = new Set([
  'wizard',
  'auth_wizard_prompt',
  'app_guide',
  'network',
  'open_app',
  'reload_app',
  'load_app_data',
  'capabilities_request',
  'javascript_error',
  'notification_permission',
  'shell_change',
  'audio',
  'notifications',
  'app_error',
]);
const urgent_parts = ['workout_reminder', 'schedule_notification'];
/** Of a phone that is offline for weeks the oldest events go. */
const events_kept = 1000;

/** What happens in one go, as at a start, is sent in one request. */
const upload_soon = new RestartableTask(() => void sendUsageEvents());

/** The events that the server doesn't have yet. Those of earlier runs are read at each upload. */
function usageEvents(): Store<UsageEvent> {
  const events = findStore<UsageEvent>('sqm_metrics');
  if (events) return events;
  defineRecord<UsageEvent>('SQM_Metrics', { fields });
  return createStore({
    id: 'sqm_metrics',
    record: 'SQM_Metrics',
    persistence: 'sqm_metrics_local',
    gives_way: 'at_once',
  });
}

/** Logs what the user did. The first event of its kind, or any on request, takes all waiting ones to the server. */
export function reportUsage(
  feature?: UsageFeature,
  action?: string,
  detail?: string | number | boolean | null,
  store_first_of_kind?: boolean,
  temporary_bypass?: boolean,
): void {
  const event: UsageEvent = {
    feature: feature || '',
    user: user_id || stored.pre_auth_identifier.get() || '',
    action: action || '',
    source: 'mobile',
    detail: String(detail || ''),
    timestamp: formatYmdHis(today()),
  };
  phone.report.logEvent({ ...event });
  watchkit.firebaseLogEvent(event.feature, event.action, user_id);
  if (stored.ab_test_type.get() === 'sqm_remove_on_register_true') return;

  const events = usageEvents();
  events.add(event);
  events.save();
  const is_first = Boolean(store_first_of_kind) && noteKind(event);
  if (is_first || temporary_bypass || isUrgent(event.feature)) upload_soon.start();
}

function isUrgent(feature: string): boolean {
  return urgent_features.has(feature) || urgent_parts.some(part => feature.includes(part));
}

/** Notes the event's kind; true when it was new. A kind counts as known also as part of a longer one. */
function noteKind({ feature, action, detail }: UsageEvent): boolean {
  const kind = [feature, action, ...(detail ? [detail] : [])].join('_');
  const logged = stored.sqm_events_second_tier_logged.get() ?? '';
  if (logged.includes(kind)) return false;
  stored.sqm_events_second_tier_logged.set(`${logged}, ${kind}`);
  return true;
}

async function sendUsageEvents(): Promise<void> {
  const events = usageEvents();
  events.load();
  events.remove(events.records().slice(0, -events_kept));
  const sqm_data = recordsAsJson('sqm_metrics');
  if (!sqm_data) return;
  const sent = new Set(events.records().map(event => event.id));
  const { ok } = await post('sqm_data_mobile', { sqm_data, mobileSite: 'true' });
  if (!ok) return;
  // Events logged meanwhile wait for the next upload.
  events.remove(events.records().filter(event => sent.has(event.id)));
  events.save();
}
