/** The parts of the training screen, for code that lays something over them or leads to them. */

import { QVApp } from '../../app';
import { flags } from '../../common/device/flags';
import { LateCode } from '../../platform/late_code';
import { Container, type Description, find, Toolbar, the, viewport } from '../../platform/screen';
import { session } from '../session/session';
import { isCovered, shownCheck } from '../session/steps';
import { activeCard } from './active_card';
import { removeStartPage } from './pages/start_page';

/** Whether a phone shows the exercise cards. */
export function areCardsInFront(): boolean {
  return find('training_carousel', Container)?.activeIndex === 1;
}

/** Leads back to the exercise list. A workout may also be completed by a timer while the user looks at food. */
export function showExerciseList(animated = true): void {
  find('training_carousel', Container)?.setActive(0, animated);
}

/** The page for what there is to know of the exercise in front. */
export function informationPage(): Container | undefined {
  return find('ex_info_sheet', Container);
}

/** Names the exercise on that page, where it has a bar. */
export function nameInformation(name: string): void {
  find('information_bar', Toolbar)?.setTitle(name);
}

/** Whether a phone shows that page. */
export function isInformationInFront(): boolean {
  const page = informationPage();
  return page !== undefined && page.parent?.activeItem === page;
}

/** Lays a sheet over the whole training screen. */
export function addOverTraining(sheet: Description): void {
  the('training_carousel', Container).add(sheet);
}

/** Lays something over the page on which sets are logged, while that is there. */
export function addOverSets(cover: Description): void {
  find(flags.exercise_card_protocol_focused ? 'ex_info_sheet' : 'exercises_carousel', Container)?.add(cover);
}

/** Puts something between header and exercise list, in place of the start page. */
export function addAboveList(parts: readonly Description[]): void {
  removeStartPage();
  the('training_menu_container', Container).addAll(parts, 1);
}

/** Tells what floats over a phone's screen whether the list or a timer is in front: neither has a way back to stand beside. */
export function markPageInFront(): void {
  const page = find('training_carousel', Container)?.activeItem?.id;
  const page_of_sets = flags.exercise_card_protocol_focused ? 'ex_info_sheet' : 'exercises_carousel';
  viewport.toggleClass(
    'workout_list_in_front',
    page === 'training_menu_carousel_item' && !session.is_more_asked && !QVApp.exercises.isLibraryOpen(),
  );
  viewport.toggleClass('timer_in_front', page === page_of_sets && isCovered(session) && !shownCheck(session));
}

/** How far a notice reaches below the button that it covers, in px. */
const below_notice = 6;
/** How far it stays from the name of the exercise, in px. */
const above_name = 8;

/**
 * Where the room for a notice ends on the exercise in front, in px, while nothing else lies over its card: with the
 * picture, and once the workout is completed with the button, which is spent. A timer has its buttons below that room.
 */
export function noticeRoomEnd(notice: Element): number | undefined {
  const isSeen = (element: Element, x: number, y: number) =>
    element.contains(document.elementsFromPoint(x, y).find(each => !notice.contains(each)) ?? null);
  const timer_buttons = find('exercise_timer_buttons')?.element;
  const row = timer_buttons?.getBoundingClientRect();
  if (timer_buttons && row && isSeen(timer_buttons, row.x + row.width / 2, row.y + row.height / 2))
    return row.y;
  const card = activeCard();
  const picture = card?.query('.exercise_tab_image');
  const name = card?.query('.ex_information')?.firstElementChild;
  if (!picture || !name) return undefined;
  const { x, y, width } = picture.getBoundingClientRect();
  const end = name.getBoundingClientRect().top;
  if (!isSeen(picture, x + width / 2, (y + end) / 2)) return undefined;
  const spent = session.is_completed ? card?.query('.completed_button')?.getBoundingClientRect() : undefined;
  return spent?.height ? spent.bottom + below_notice : end - above_name;
}

/** Where the sets of an exercise stand on its information page, for users who log them there. */
export function setsHolder(): Description {
  return { id: 'prot_holder_ex_info', items: [] };
}

export const { fillInformationSets } = new LateCode(() => import('./sets/information_sets')).whenThere;
