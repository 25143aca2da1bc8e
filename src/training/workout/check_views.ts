import { QVApp } from '../../app';
import { menu_next_timeout_delay } from '../../common/constants';
import { showMessage } from '../../common/dialogs';
import { Container, find } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { isOffered, offerCheck, withdrawCheck } from '../session/kept';
import { type CheckIn, session } from '../session/session';
import { shownCheck } from '../session/steps';
import { exercisesStoreMenuRefresh, isMenuInFront, removeCheckRow } from './list/menu_rows';
import { selectCurrentListItem } from './list/menu_selection';
import { isWorkoutChanged } from './pages/workout_location';

/** Shows a check over the exercise cards; false when there is no connection for it. */
function showCheck(view: CheckIn, by_tap: boolean): boolean {
  if (!QVApp.ui.checkConnection('dialogs_body_text_no_internet')) return false;
  QVApp.timers.addPreWorkoutCarousel();
  QVApp.timers.setPreWorkoutView(view);
  if (by_tap && isMenuInFront()) {
    after(menu_next_timeout_delay, () => {
      if (isMenuInFront()) find('training_carousel', Container)?.next();
    });
  }
  return true;
}

/** Opens a check from the list, the last one once the workout is done; true when its row may be selected. */
export function openCheck(check: CheckIn): boolean {
  const is_last = check === 'postworkout';
  if (is_last && !QVApp.timers.checkWorkoutCompletedCore()) {
    showMessage('workout_uncompleted_tap_fatigue');
    return false;
  }
  if (!showCheck(check, true)) return false;
  if (!is_last && isMenuInFront() && isWorkoutChanged()) showMessage('workout_started_tap_calibration');
  return true;
}

/** Brings back what was in front when the user left the training. */
export function setListLocation(): void {
  if (session.check) showCheck(session.check.view, false);
  selectCurrentListItem();
}

/** Has the list offer a check today. */
export function addPreWorkoutItem(check: CheckIn): void {
  offerCheck(check);
  exercisesStoreMenuRefresh();
}

/** A check that was switched off leaves today: the list, and the screen if the user is at it. */
export function removePreWorkoutItem(check: CheckIn): void {
  const is_shown = shownCheck(session) === check;
  withdrawCheck(check);
  removeCheckRow(check);
  if (check === 'adaptive_testing_holder') QVApp.timers.removeTestCheck();
  if (is_shown && check === 'preworkout' && isOffered('adaptive_testing_holder')) {
    QVApp.timers.setPreWorkoutView('adaptive_testing_holder');
  } else if (session.check?.view === check) QVApp.timers.hideCheckIn();
}
