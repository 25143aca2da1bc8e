import { QVApp } from '../app';
import { showError, tellOffline } from '../common/screen/dialogs';
import type { MessageBox } from '../platform/screen';
import type { TextKey } from '../res';

let timer_message: MessageBox | undefined;

/** Tells that the user can move on once the exercise timer has finished. */
export function tellTimerIsRunning(): void {
  timer_message = showError('timer_finish_rest_prompt_header', 'timer_finish_rest_prompt_body');
}

/** The timer has finished: a message that it hasn't would be wrong now. */
export function closeTimerMessage(): void {
  timer_message?.hide();
}

/** Tells that the user can move on once the open set is confirmed. */
export function tellSetIsOpen(): void {
  showError('dialogs_header_finish_exercise_edit', 'dialogs_body_finish_exercise_edit');
}

/** Whether there is a connection. Who has none is told that this needs one. */
export function requireConnection(body?: TextKey): boolean {
  const is_online = QVApp.net.isOnline();
  if (!is_online) tellOffline(body);
  return is_online;
}
