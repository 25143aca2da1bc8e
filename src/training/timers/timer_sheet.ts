import { QVApp } from '../../app';
import { find, letBeSeen } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';
import { change, session } from '../session/session';
import { endSet, isCovered } from '../session/steps';

const show = new RestartableTask(() => {
  const sheet = find('exercise_timer_container');
  sheet?.show();
  if (sheet) letBeSeen(sheet.element);
});

/** Shows the sheet over the card in front after so many ms, if its timer belongs to that card's exercise. */
export function showTimer(delay = 0): void {
  if (isCovered(session)) show.start(delay);
}

/** Takes the sheet away. With `set_completed` the timer's hold on its set ends. */
export function hideTimer(set_completed = false): void {
  show.cancel();
  find('exercise_timer_container')?.hide();
  if (!set_completed) return;
  change(endSet);
  QVApp.ui.closeTimerMessage();
}

/** Whether the timer covers the cards. */
export function isTimerShown(): boolean {
  return find('exercise_timer_container')?.isHidden === false;
}
