/** What the other subsystems want done on the training screen. */

import { exercise_card_protocol_focused } from '../../common/flags';
import { Container, type Description, find } from '../../platform/screen';
import { switchTrainingCarouselLocation } from './exercise_cards';

/** Whether a phone shows the exercise cards. */
export function areCardsInFront(): boolean {
  return find('training_carousel', Container)?.activeIndex === 1;
}

/** Leads back to the exercise list. */
export function showExerciseList(animated = true): void {
  find('training_carousel', Container)?.setActive(0, animated);
}

/** Leads to an exercise of the day from wherever the training stands. */
export function showExercise(ex_ord: number): void {
  switchTrainingCarouselLocation(ex_ord);
  find('training_carousel', Container)?.setActive(1);
}

/** The page for what there is to know of the exercise in front. */
export function informationPage(): Container | undefined {
  return find('ex_info_sheet', Container);
}

/** Whether a phone shows that page. */
export function isInformationInFront(): boolean {
  const page = informationPage();
  return page !== undefined && page.parent?.activeItem === page;
}

/** Lays something over the page on which sets are logged. */
export function addOverSets(cover: Description): void {
  find(exercise_card_protocol_focused ? 'ex_info_sheet' : 'exercises_carousel', Container)?.add(cover);
}

/** Tells the cards whether a timer covers them. */
export function setTimerOverCards(is_there: boolean): void {
  find('exercises_carousel')?.toggleClass('timer_activated', is_there);
}

/** Gives the list's header the look of a completed workout, or takes it away. */
export function setCompletedLook(is_completed: boolean): void {
  const header = find('training_menu_header');
  header?.toggleClass('workout_completed_header', is_completed);
  // The start page looks the same.
  if (is_completed || !find('get_started_button')) header?.toggleClass('block_blue_background', is_completed);
}

/** Puts something between header and exercise list, in place of the start page. */
export function addAboveList(parts: readonly Description[]): void {
  for (const id of ['get_started_button', 'workout_greeting_text']) find(id)?.destroy();
  find('training_menu_container', Container)?.addAll(parts, 1);
}

/** Gives the list's place to a form above it; the bar that leads back lies over the header then. */
export function giveListPlace(to_form: boolean): void {
  const list = find('training_menu');
  if (to_form) list?.hide();
  else list?.show();
  find('training_menu_header')?.toggleClass('toolbar_spacer', to_form);
}

/** Where the picture of the exercise in front ends, in px, while nothing but a notice lies over its card. */
export function pictureEnd(notice: Element): number | undefined {
  const card = find('exercises_carousel', Container)?.activeItem;
  const picture = card?.query('.exercise_tab_image');
  const name = card?.query('.ex_information')?.firstElementChild;
  if (!picture || !name) return undefined;
  const { x, y, width } = picture.getBoundingClientRect();
  const end = name.getBoundingClientRect().top;
  const seen = document.elementsFromPoint(x + width / 2, (y + end) / 2);
  return picture.contains(seen.find(element => !notice.contains(element)) ?? null) ? end : undefined;
}
