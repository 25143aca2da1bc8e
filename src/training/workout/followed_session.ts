import { current_day, viewed_day } from '../../common/days';
import { device_type } from '../../common/device';
import { find, List, setShown, the } from '../../platform/screen';
import { change, follow, type Session, session } from '../session/session';
import { isCovered, openScreen, shownCheck } from '../session/steps';
import { selectCurrentListItem } from './list/menu_selection';
import { holdStart, isStartAwaited } from './pages/start_page';
import { markPageInFront } from './screen_parts';
import { showBarOfPage } from './training_pages';

let stopFollowing = (): void => {};

/** From now on the training screen, which is about to be built, shows where the user stands. */
export function followSession(): void {
  endSession();
  stopFollowing = follow(show);
}

/** The training screen goes. */
export function endSession(): void {
  stopFollowing();
  change(openScreen);
}

function show(now: Session, before: Session): void {
  if (now.check !== before.check) selectCurrentListItem();
  if (shownCheck(now) !== shownCheck(before)) {
    showBarOfPage();
    the('training_menu_container').toggleClass('check_after_shown', shownCheck(now) === 'postworkout');
  }
  if (now.is_more_asked !== before.is_more_asked) giveListPlace(now.is_more_asked);
  if (now.is_stored_day_shown !== before.is_stored_day_shown) holdStart();
  find('exercises_carousel')?.toggleClass('timer_activated', isCovered(now));
  markPageInFront();
  const is_dressed_anew =
    now.is_completed !== before.is_completed ||
    now.is_start_offered !== before.is_start_offered ||
    now.was_day_shown !== before.was_day_shown;
  if (is_dressed_anew) dressHead(now);
  // What was achieved stands at the top, and all of the list below it is done.
  if (now.is_completed && !before.is_completed) the('training_menu', List).scrollTo({ top: 0 });
}

/** Gives the list's place to a form above it; the bar that leads back lies over the header then. */
function giveListPlace(to_form: boolean): void {
  setShown('training_menu', !to_form);
  the('training_menu_header').toggleClass('toolbar_spacer', to_form);
  the('training_menu_container').toggleClass('with_form', to_form);
  showBarOfPage();
}

/** Dresses the training screen for the viewed day. */
export function dressForDay(): void {
  const is_other_day = viewed_day !== current_day;
  const screen = find('training_carousel');
  screen?.toggleClass('other_day', is_other_day);
  screen?.toggleClass('before_today', viewed_day < current_day);
  the('training_menu_header').toggleClass('not_today', is_other_day);
  dressHead();
}

/** The list's page has a coloured head while its workout is about to start, and when it is completed. */
function dressHead({ is_completed, is_start_offered } = session): void {
  const is_phone = device_type !== 'Tablet';
  const is_start = is_start_offered && is_phone;
  const is_awaited = isStartAwaited();
  const is_dark = is_completed || is_start || (is_awaited && is_phone);
  const header = find('training_menu_header');
  header?.toggleClass('start_awaited', is_awaited);
  header?.toggleClass('workout_completed_header', is_completed);
  header?.toggleClass('block_blue_background', is_dark);
  const page = find('training_menu_container');
  page?.toggleClass('block_blue_background_trail', is_start);
  page?.toggleClass('with_completion', is_completed);
  page?.toggleClass('with_dark_head', is_dark);
}
