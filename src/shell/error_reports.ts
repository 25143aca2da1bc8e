import { QVApp } from '../app';
import { user_id } from '../common/device';
import { readStored, removeStored, writeStored } from '../platform/storage';
import { now } from '../platform/tasks';

/** Reports an uncaught script error as a usage event and to the server, and once more when that fails. */
export async function submitErrorReport(event: ErrorEvent): Promise<void> {
  if (event.message) QVApp.net.storeSQMData('javascript_error', escapeMessage(event.message));
  const { ok } = await QVApp.net.post('store_script_error.php', describe(event));
  const was_second = Number(readStored('submit_error_report')) >= 1;
  if (ok || was_second) return removeStored('submit_error_report');
  writeStored('submit_error_report', '1');
  return submitErrorReport(event);
}

function escapeMessage(message: string): string {
  return message.replace(/[\\"]/g, '\\$&').replaceAll("'", '*');
}

function describe(event: ErrorEvent): Record<string, string | number | boolean | null> {
  return {
    user_id,
    pre_auth_identifier: readStored('pre_auth_identifier'),
    does_event_bubble: event.bubbles,
    column_number: event.colno,
    is_composed: event.composed,
    error_stack: event.error?.stack ?? '',
    event_phase: event.eventPhase,
    file_name: event.filename,
    is_trusted: event.isTrusted,
    line_number: event.lineno,
    message: event.message,
    target: '',
    time_stamp: now(),
  };
}
