import { QVApp } from '../../app';
import { flags } from '../../common/device/flags';
import { a_frame } from '../../common/screen/constants';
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
import { finishEditing } from './sets/set_editor';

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
    // A user who is back at the list of an earlier day has entered all of a new exercise.
    if (session.edited?.has_completed) finishEditing();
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
  const usual = { hidden: true, title: '', right_button: undefined };
  QVApp.ui.changeFloatingBar({ ...usual, ...barOf(screen.activeItem?.id) });
}

/** What is unlike the usual. The background that isn't named stays as it is. */
function barOf(page: string | undefined): Parameters<typeof QVApp.ui.changeFloatingBar>[0] {
  const bar = { hidden: false, is_dark: true };
  const is_information = page === 'ex_info_sheet' && !flags.exercise_card_protocol_focused;
  if (is_information) {
    return { ...bar, is_over_named_page: true, title: exerciseOf(session.in_front)?.get('ex_name') ?? '' };
  }
  if (page === 'ex_info_sheet' || page === 'exercises_carousel') {
    if (is_check_shown) return { ...bar, title: QVApp.checks.checkTitle() };
    return page === 'ex_info_sheet'
      ? { ...bar, is_over_named_page: true, right_button: 'remove' }
      : { hidden: false, is_dark: false };
  }
  if (session.is_more_asked) return { ...bar, title: text('workout_exercise_more') };
  if (!page || (session.is_completed && !isCheckOffered('postworkout'))) return {};
  return { is_dark: session.is_completed };
}
