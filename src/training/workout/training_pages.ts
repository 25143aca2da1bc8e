import { QVApp } from '../../app';
import { device_type } from '../../common/device';
import { exercise_card_protocol_focused } from '../../common/flags';
import { type Component, Container, find } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { beginWorkout, isOffered } from '../session/kept';
import { exerciseOf, ordInFront } from './day';
import { fillInformationNow } from './exercise_cards';
import { redrawOwedMenu } from './list/menu_rows';
import { selectCurrentListItem } from './list/menu_selection';
import { setStartLook } from './pages/workout_parts';

/** A page sets off before it is drawn anew. In ms. */
const a_frame = 20;
/** Until one page has given way to the next. In ms. */
const a_slide = 250;

/** Follows the user from page to page of the training screen. */
export function trainingPageChanged(page: Component): void {
  if (page.id === 'training_menu_carousel_item') {
    QVApp.exercises.stopVideo();
    after(a_frame, redrawOwedMenu);
  } else if (page.id === 'exercises_carousel') {
    QVApp.exercises.stopVideo();
    endStartPage();
    QVApp.net.storeSQMData('exercise_carousel', 'show', undefined, true);
  } else if (page.id === 'ex_info_sheet') {
    fillInformationNow();
    if (exercise_card_protocol_focused) endStartPage();
    QVApp.net.storeSQMData('exercise_details', 'open', undefined, true);
  }
  showBarOfPage(page);
}

/** Gives the floating bar the title and the buttons that belong to the page in front. */
export function showBarOfPage(page = find('training_carousel', Container)?.activeItem): void {
  const is_focused = exercise_card_protocol_focused;
  const is_check_shown = QVApp.timers.isCheckInShown();
  let [is_hidden, title] = [true, ''];
  let right_button: 'remove' | undefined;
  // Undefined leaves the bar as it is.
  let is_dark: boolean | undefined;
  if (page?.id === 'training_menu_carousel_item') {
    if (!QVApp.timers.isCompletedViewShown()) is_dark = false;
    else if (isOffered('postworkout')) is_dark = true;
  } else if (page?.id === 'exercises_carousel') {
    is_hidden = false;
    is_dark = is_check_shown;
    title = is_check_shown ? QVApp.timers.checkInTitle() : '';
  } else if (page?.id === 'ex_info_sheet') {
    is_hidden = false;
    is_dark = true;
    if (!is_focused) title = nameInFront();
    else if (is_check_shown) title = QVApp.timers.checkInTitle();
    else right_button = 'remove';
  }
  QVApp.ui.modifyFloatingBackButton({ hidden: is_hidden, title, is_dark, right_button });
}

function nameInFront(): string {
  return exerciseOf(ordInFront())?.get('ex_name') ?? '';
}

/** The user has gone from the list to the workout: from now on this day opens on the cards. */
function endStartPage(): void {
  const start_button = find('get_started_button');
  if (!start_button) {
    endStartLook();
    return;
  }
  beginWorkout();
  // The list is drawn anew when it is out of sight: what the user goes to doesn't wait for it.
  after(a_slide, () => {
    const button = find('get_started_button');
    // Another day's may stand there by then.
    if (button && button !== start_button) return;
    button?.destroy();
    selectCurrentListItem();
    endStartLook();
  });
}

function endStartLook(): void {
  find('workout_greeting_text')?.destroy();
  if (device_type === 'Tablet' || QVApp.timers.checkWorkoutCompletedCore()) return;
  setStartLook(false);
}
