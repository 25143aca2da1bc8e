import { device_type } from '../../common/device';
import { find } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';
import { change, follow, type Session } from '../session/session';
import { isCovered, openScreen, shownCheck } from '../session/steps';
import { selectCurrentListItem } from './list/menu_selection';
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
  if (shownCheck(now) !== shownCheck(before)) showBarOfPage();
  if (isCovered(now) !== isCovered(before)) coverCards(isCovered(now));
  if (now.is_completed !== before.is_completed || now.is_start_offered !== before.is_start_offered) {
    dressHead(now);
  }
}

/** So long, in ms, a second tap on a button of the timer's may take. */
const double_tap = 350;
const takeTaps = new RestartableTask(
  () => find('exercises_carousel')?.removeClass('timer_leaving'),
  double_tap,
);

/** Dresses the cards for the timer over them. What was meant for one that leaves doesn't touch them. */
function coverCards(is_there: boolean): void {
  const cards = find('exercises_carousel');
  cards?.toggleClass('timer_activated', is_there);
  cards?.toggleClass('timer_leaving', !is_there);
  // A busy phone shows the cards late and hears of taps late: until they are seen, none is meant for them.
  if (!is_there) requestAnimationFrame(() => setTimeout(() => takeTaps.start()));
}

/** The list's page has a coloured head while its workout is about to start, and when it is completed. */
function dressHead({ is_completed, is_start_offered }: Session): void {
  const is_start = is_start_offered && device_type !== 'Tablet';
  const header = find('training_menu_header');
  header?.toggleClass('workout_completed_header', is_completed);
  header?.toggleClass('block_blue_background', is_completed || is_start);
  find('training_menu_container')?.toggleClass('block_blue_background_trail', is_start);
}
