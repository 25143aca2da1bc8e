import { QVApp } from '../../app';
import { menu_next_timeout_delay, no_internet_connection_title_dialog } from '../../common/constants';
import { richText } from '../../platform/markup';
import { Container, find, showAlert } from '../../platform/screen';
import { removeStored } from '../../platform/storage';
import { after } from '../../platform/tasks';
import type { TextEnd } from '../../res';
import type { CheckIn } from '../timers';
import { isMenuInFront } from './list/menu_rows';
import { selectCurrentListItem, viewInFront } from './list/menu_selection';
import { isWorkoutChanged } from './pages/workout_location';

/** What the user goes to from the exercise list. */
type ListSource = 'exercise' | 'recovery' | 'fit_tests' | 'postworkout';

function tell(key: TextEnd<'dialogs_header_'> & TextEnd<'dialogs_body_'>): void {
  showAlert(richText(`dialogs_header_${key}`), richText(`dialogs_body_${key}`));
}

/** Forgets which check was in front, but for the one that the user goes to. */
export function unsetExerciseListPositions(source?: ListSource): void {
  if (source !== 'recovery') removeStored('viewing_preworkout');
  if (source !== 'fit_tests') removeStored('viewing_adaptive_testing_holder');
  if (source !== 'postworkout') removeStored('viewing_postworkout');
}

/** Clears the way for what the user goes to. */
export function tapExerciseListPreOperations(source: ListSource): void {
  unsetExerciseListPositions(source);
  if (source === 'exercise') QVApp.timers.hideCheckIn();
}

/** Shows a check over the exercise cards; false when there is no connection for it. */
function showCheck(view: CheckIn, by_tap: boolean): boolean {
  if (!QVApp.net.connectionIsOnline()) {
    const body = richText('dialogs_body_text_no_internet');
    showAlert(no_internet_connection_title_dialog, body);
    return false;
  }
  QVApp.timers.addPreWorkoutCarousel();
  QVApp.timers.setPreWorkoutView(view);
  if (by_tap && isMenuInFront()) {
    after(menu_next_timeout_delay, () => {
      if (isMenuInFront()) find('training_carousel', Container)?.next();
    });
  }
  return true;
}

/** Opens the recovery check or the fitness tests; true when their row may be selected. */
export function openPreWorkoutCheck(source: 'recovery' | 'fit_tests', by_tap: boolean): boolean {
  tapExerciseListPreOperations(source);
  if (!showCheck(source === 'recovery' ? 'preworkout' : 'adaptive_testing_holder', by_tap)) return false;
  if (by_tap && isMenuInFront() && isWorkoutChanged()) tell('workout_started_tap_calibration');
  return true;
}

/** Opens the fatigue check, once the workout is done; true when its row may be selected. */
export function openPostWorkoutCheck(by_tap: boolean): boolean {
  if (by_tap && !QVApp.timers.checkWorkoutCompletedCore()) {
    tell('workout_uncompleted_tap_fatigue');
    return false;
  }
  tapExerciseListPreOperations('postworkout');
  showCheck('postworkout', by_tap);
  return true;
}

/** Brings back what was in front when the user left the training. */
export function setListLocation(): void {
  const view = viewInFront();
  if (view === 'viewing_preworkout') openPreWorkoutCheck('recovery', false);
  else if (view === 'viewing_adaptive_testing_holder') openPreWorkoutCheck('fit_tests', false);
  else if (view === 'viewing_postworkout') openPostWorkoutCheck(false);
  else tapExerciseListPreOperations('exercise');
  selectCurrentListItem();
}
