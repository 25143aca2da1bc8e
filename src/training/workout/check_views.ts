import { QVApp } from '../../app';
import { menu_next_timeout_delay } from '../../common/screen/constants';
import { showMessage } from '../../common/screen/dialogs';
import { Container, the } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { isWorkoutDone } from '../session/day';
import { offerCheck, withdrawCheck } from '../session/kept';
import { type CheckIn, session } from '../session/session';
import { shownCheck } from '../session/steps';
import { isListInFront, keepRowsInPlace, refreshList } from './list/menu_rows';
import { selectCurrentListItem } from './list/menu_selection';
import { isWorkoutChanged } from './pages/workout_location';

/** Shows a check over the exercise cards; false when there is no connection for it. */
function showCheck(view: CheckIn, by_tap: boolean): boolean {
  if (!QVApp.ui.requireConnection('dialogs_body_text_no_internet')) return false;
  QVApp.checks.prepareChecks();
  QVApp.checks.showCheck(view);
  if (by_tap && isListInFront()) {
    after(menu_next_timeout_delay, () => {
      if (isListInFront()) the('training_carousel', Container).next();
    });
  }
  return true;
}

/** Opens a check from the list, the last one once the workout is done; true when its row may be selected. */
export function goToCheck(check: CheckIn): boolean {
  const is_last = check === 'postworkout';
  if (is_last && !isWorkoutDone()) {
    showMessage('workout_uncompleted_tap_fatigue');
    return false;
  }
  if (!showCheck(check, true)) return false;
  if (!is_last && isListInFront() && isWorkoutChanged()) showMessage('workout_started_tap_calibration');
  return true;
}

/** Brings back what was in front when the user left the training. */
export function returnToPlace(): void {
  if (session.check) showCheck(session.check.view, false);
  selectCurrentListItem();
}

/** Has the list offer a check today. One that comes late moves no row that the user sees. */
export function addCheck(check: CheckIn, is_late = false): void {
  offerCheck(check);
  if (is_late) keepRowsInPlace();
  refreshList();
}

/** A check that was switched off leaves today: the list, and the screen if the user is at it. */
export function removeCheck(check: CheckIn): void {
  const is_shown = shownCheck(session) === check;
  withdrawCheck(check);
  refreshList();
  if (check === 'adaptive_testing_holder') QVApp.checks.removeTestCheck();
  if (is_shown && check === 'preworkout') QVApp.checks.goOnToExercises(false);
  else if (session.check?.view === check) QVApp.checks.hideCheck();
}
