import type { Sent } from '../../protocol';
import { QVApp } from '../app';
import { user_id } from '../common/device';
import * as stored from '../common/stored';
import { now } from '../platform/tasks';

/** Reports an uncaught script error as a usage event and to the server, and once more when that fails. */
export async function reportScriptError(event: ErrorEvent): Promise<void> {
  if (isNotice(event)) return;
  if (event.message) QVApp.net.reportUsage('javascript_error', escapeMessage(event.message));
  const { ok } = await QVApp.net.post('store_script_error', describe(event));
  const was_second = (stored.submit_error_report.get() ?? 0) >= 1;
  if (ok || was_second) return stored.submit_error_report.forget();
  stored.submit_error_report.set(1);
  return reportScriptError(event);
}

/**
 * A browser reports this where a size that is watched changes once more in the same frame. It is no fault: the next frame
 * has the new size.
 */
function isNotice({ message }: ErrorEvent): boolean {
  return message.startsWith('ResizeObserver loop');
}

function escapeMessage(message: string): string {
  return message.replace(/[\\"]/g, '\\$&').replaceAll("'", '*');
}

function describe(event: ErrorEvent): Sent<'store_script_error'> {
  return {
    user_id,
    pre_auth_identifier: stored.pre_auth_identifier.get(),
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
