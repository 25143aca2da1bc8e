import { QVApp } from '../../app';
import { a_frame } from '../../common/constants';
import { flags } from '../../common/flags';
import { type Component, Container, find } from '../../platform/screen';
import { after, now } from '../../platform/tasks';
import { text } from '../../res';
import { exerciseOf } from '../session/day';
import { isCheckOffered } from '../session/kept';
import { is_check_shown, session } from '../session/session';
import { fillInformationNow } from './exercise_cards';
import { redrawOwedMenu } from './list/menu_rows';
import { leaveStartPage } from './pages/start_page';
import { markPageInFront } from './screen_parts';

/** In ms: so long a tap may still be meant for the page before. */
const late_tap = 1000;
let list_came_at = 0;

/** Whether the user has come back to the list a moment ago. */
export const hasListJustCome = (): boolean => now() - list_came_at < late_tap;

/** Follows the user from page to page of the training screen. */
export function trainingPageChanged(page: Component): void {
  if (page.id === 'training_menu_carousel_item') {
    list_came_at = now();
    QVApp.exercises.stopVideo();
    // The page sets off first.
    after(a_frame, redrawOwedMenu);
  } else if (page.id === 'exercises_carousel') {
    QVApp.exercises.stopVideo();
    leaveStartPage();
    QVApp.net.reportUsage('exercise_carousel', 'show', undefined, true);
  } else if (page.id === 'ex_info_sheet') {
    fillInformationNow();
    if (flags.exercise_card_protocol_focused) leaveStartPage();
    QVApp.net.reportUsage('exercise_details', 'open', undefined, true);
  }
  showBarOfPage();
  markPageInFront();
}

/** Gives the floating bar the title and the buttons that belong to the page in front. */
export function showBarOfPage(): void {
  const screen = find('training_carousel', Container);
  // The bar belongs to the nutrition by now.
  if (!screen) return;
  const page = screen.activeItem?.id;
  const is_focused = flags.exercise_card_protocol_focused;
  let [is_hidden, title] = [true, ''];
  let right_button: 'remove' | undefined;
  // Undefined leaves the bar as it is.
  let is_dark: boolean | undefined;
  if (page === 'exercises_carousel') {
    is_hidden = false;
    is_dark = is_check_shown;
    title = is_check_shown ? QVApp.checks.checkTitle() : '';
  } else if (page === 'ex_info_sheet') {
    is_hidden = false;
    is_dark = true;
    if (!is_focused) title = exerciseOf(session.in_front)?.get('ex_name') ?? '';
    else if (is_check_shown) title = QVApp.checks.checkTitle();
    else right_button = 'remove';
  } else if (session.is_more_asked) {
    [is_hidden, title, is_dark] = [false, text('workout_exercise_more'), true];
  } else if (page) {
    if (!session.is_completed) is_dark = false;
    else if (isCheckOffered('postworkout')) is_dark = true;
  }
  QVApp.ui.changeFloatingBar({ hidden: is_hidden, title, is_dark, right_button });
}
