/** What the other subsystems want done on the training screen. */

import { QVApp } from '../../app';
import { device_type } from '../../common/device';
import { exercise_card_protocol_focused } from '../../common/flags';
import { Container, type Description, find } from '../../platform/screen';
import { activeCard, cardShowing, exercisesStore, ordInFront, placeOf } from './day';
import { determineExerciseCreation, switchTrainingCarouselLocation } from './exercise_cards';
import { removeStartPage } from './pages/start_page';
import { finishEditing, openEditor } from './sets/set_editor';
import { fillTrainingCard } from './training_fill';
import { reloadTrainingInterface } from './training_reload';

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

/** Brings an exercise that the user has just added in front, with its first set open. */
export function showAddedExercise(ex_ord: number): void {
  finishEditing();
  QVApp.timers.removeCompletedView();
  if (exercisesStore()?.count() === 1) fillTrainingCard();
  switchTrainingCarouselLocation(ex_ord);
  QVApp.timers.hideCheckIn();
  const card_number = cardShowing(ex_ord);
  if (exercise_card_protocol_focused) find('training_carousel', Container)?.setActive(1);
  else if (card_number !== undefined) openEditor({ ex_ord, instance: 1, card_number, is_new: true });
}

/**
 * Takes an exercise out of the day and off the screen, and tells how many are left. The one before it comes in front,
 * after the first one the next.
 */
export function takeOutExercise(ex_ord: number): number {
  const day = exercisesStore();
  const place = placeOf(ex_ord);
  if (!day || place < 0) return day?.count() ?? 0;
  const was_in_front = ordInFront() === ex_ord;
  const neighbour = day.at(place === 0 ? 1 : place - 1)?.get('ex_ord');
  day.removeAt(place);
  day.save();
  if (neighbour === undefined) {
    if (device_type === 'Tablet') reloadTrainingInterface();
    else fillTrainingCard();
    return 0;
  }
  if (was_in_front) switchTrainingCarouselLocation(neighbour);
  else determineExerciseCreation();
  // Without the last open set the workout is complete.
  QVApp.timers.checkWorkoutCompleted('user_action');
  if (device_type !== 'Tablet' && !exercise_card_protocol_focused) {
    find('training_carousel', Container)?.previous();
  }
  return day.count();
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

/** Lays a sheet over the whole training screen. */
export function addOverTraining(sheet: Description): void {
  find('training_carousel', Container)?.add(sheet);
}

/** Lays something over the page on which sets are logged. */
export function addOverSets(cover: Description): void {
  find(exercise_card_protocol_focused ? 'ex_info_sheet' : 'exercises_carousel', Container)?.add(cover);
}

/** Puts something between header and exercise list, in place of the start page. */
export function addAboveList(parts: readonly Description[]): void {
  removeStartPage();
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
  const card = activeCard();
  const picture = card?.query('.exercise_tab_image');
  const name = card?.query('.ex_information')?.firstElementChild;
  if (!picture || !name) return undefined;
  const { x, y, width } = picture.getBoundingClientRect();
  const end = name.getBoundingClientRect().top;
  const seen = document.elementsFromPoint(x + width / 2, (y + end) / 2);
  return picture.contains(seen.find(element => !notice.contains(element)) ?? null) ? end : undefined;
}
