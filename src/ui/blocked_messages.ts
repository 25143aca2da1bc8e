import { error_title_icon } from '../common/constants';
import { markup, richText } from '../platform/markup';
import { showAlert } from '../platform/screen';

function showBlocked(title: string, body: string): void {
  showAlert(markup`${error_title_icon}${richText(title)}`, richText(body));
}

/** Tells that the user can move on once the exercise timer has finished. */
export function showTimerBlockedMessage(): void {
  showBlocked('timer_finish_rest_prompt_header', 'timer_finish_rest_prompt_body');
}

/** Tells that the user can move on once the open set is confirmed. */
export function showProtocolBlockedMessage(): void {
  showBlocked('dialogs_header_finish_exercise_edit', 'dialogs_body_finish_exercise_edit');
}
