import { QVApp } from '../app';
import { isPhone } from '../common/device';
import { flags } from '../common/device/flags';
import * as stored from '../common/stored';
import type { Container } from '../platform/screen';
import { is_check_shown, is_editing_set, is_set_timer_running, session } from '../training/session/session';

/** From page to page, and out of what lies over the first one. */
function goBack(): void {
  const is_training = QVApp.workout.isTrainingOpen();
  if (is_training && QVApp.workout.takeBackNewExercise()) return;
  if (is_training && is_editing_set) QVApp.ui.tellSetIsOpen();
  else if (session.is_more_asked) QVApp.completion.closeExtraWorkoutForm();
  else if (isPhone()) {
    QVApp.ui.currentPages()?.previous();
    QVApp.net.reportUsage(`floating_navbar_${is_training ? 'train' : 'nutrition'}`, 'back_button_press');
  }
}

/** What each page chose for it. */
function pressRight(): void {
  const pages = QVApp.ui.currentPages();
  if (QVApp.workout.isTrainingOpen()) {
    if (pages?.activeIndex !== 1 || !isPhone() || is_check_shown) return;
    if (flags.exercise_card_protocol_focused) removeExercise();
    else showInformation(pages);
  } else if (pages && stored.nutrition_content_location.get() === 'NutritionDashboard') {
    QVApp.nutrition.openFoodHistory();
    QVApp.net.reportUsage('floating_navbar_nutrition', 'load_longitudinal_nutrition');
  }
}

function removeExercise(): void {
  if (is_set_timer_running) return QVApp.ui.tellTimerIsRunning();
  QVApp.exercises.askWhetherToRemove();
  QVApp.net.reportUsage('floating_navbar_train', 'remove_button_press');
}

function showInformation(pages: Container): void {
  if (is_editing_set) return QVApp.ui.tellSetIsOpen();
  pages.next();
  QVApp.net.reportUsage('floating_navbar_train', 'info_button_press');
}

/** What the bar does that floats over the pages of training and nutrition. */
export const floating_buttons = {
  // Over the cards the timer takes the whole page.
  isInWay: () => QVApp.timers.isTimerShown(),
  goBack,
  pressRight,
};
