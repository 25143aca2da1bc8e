import { QVApp } from '../../../app';
import { current_day, viewed_day } from '../../../common/days';
import { canChooseExercises, device_type } from '../../../common/device';
import { afterPainting, Container, find, List } from '../../../platform/screen';
import { dayExercises, dayOfExercises, isWorkoutBegun, isWorkoutDone } from '../../session/day';
import { isCheckOffered, noteAnswered } from '../../session/kept';
import { type CheckIn, session } from '../../session/session';
import { type Action, actions, checks, menuStore } from './rows';

/** The rows have changed since the list was drawn. */
let is_redraw_owed = false;
/** The user has seen the day's rows. */
let is_seen = false;

/** Leaves nothing in the exercise list until another day is there. */
export function emptyMenu(): void {
  menuStore()?.replaceAll([]);
  find('training_menu', List)?.refresh();
}

/** A workout is missed as long as nothing of it is done. After that only its rest can be left out. */
const is_offered: Readonly<Record<Action, () => boolean>> = {
  add_exercise: canChooseExercises,
  missed_workout: () => !isWorkoutBegun(),
  leave_out_rest: () => isWorkoutBegun() && !isWorkoutDone(),
};

/** Brings the list up to date with the day's exercises, the checks that it offers, and what can be done besides. */
export function refreshList(): void {
  // While another day is awaited, these are still the exercises of the one before.
  if (dayOfExercises() !== viewed_day) return;
  const exercises = dayExercises();
  const is_today = viewed_day === current_day;
  const others = [
    ...Object.entries(checks).filter(([check]) => is_today && isCheckOffered(check as CheckIn)),
    ...Object.entries(actions).filter(([action]) => is_offered[action as Action]()),
  ].map(([id, { ex_index }]) => ({ id, ex_index }));
  menuStore()?.replaceAll(exercises.length > 0 ? [...exercises, ...others] : []);
  if (exercises.length === 0) return;
  QVApp.exercises.markHiit();
  redrawMenu();
}

/** Has the list drawn anew: before the next picture on the screen, or when it comes into view. */
function redrawMenu(): void {
  is_redraw_owed = true;
  // A new day changes the rows more than once in one go. They are drawn once.
  queueMicrotask(() => {
    const is_empty = find('training_menu', List)?.rowElements.length === 0;
    if (!isListInSight() && !is_empty) return;
    if (session.toggle_location_running && !is_empty) QVApp.projected_plan.walkToNewDay();
    // A phone's first formats, which say what a set is, mostly come along with its first day.
    else if (!QVApp.plan.hasFormats()) requestAnimationFrame(redrawOwedMenu);
    else redrawOwedMenu();
  });
}

/** What the next redraw puts above rows that the user sees, comes to lie out of sight. */
export function keepRowsInPlace(): void {
  const list = find('training_menu', List);
  const first = list?.recordAt(0);
  if (!list || !first || !is_seen || !isListInSight()) return;
  const topOfFirst = () =>
    list.rowElements.find((_, place) => list.recordAt(place)?.id === first.id)?.getBoundingClientRect().top;
  const before = topOfFirst()!;
  // Another day has rows of its own.
  const scroll = () => list.scrollTo({ top: list.scrollOffset.top + (topOfFirst() ?? before) - before });
  list.on('redraw', scroll, { once: true });
}

/** Whether a phone shows the exercise list. */
export function isListInFront(): boolean {
  return device_type !== 'Tablet' && find('training_carousel', Container)?.activeIndex === 0;
}

/** Whether the training screen shows the exercise list, be it beside the cards. */
export function isListInSight(): boolean {
  return device_type === 'Tablet' || isListInFront();
}

/** Draws the list anew if that is owed. */
export function redrawOwedMenu(): void {
  if (is_redraw_owed) find('training_menu', List)?.refresh();
}

/** The list has been drawn: nothing is owed any more. */
export function noteMenuDrawn(): void {
  is_redraw_owed = false;
  afterPainting(() => {
    is_seen = (find('training_menu', List)?.rowElements.length ?? 0) > 0;
  });
}

/** Marks a check as done for today. */
export function completeCheck(check: CheckIn): void {
  noteAnswered(check);
  redrawMenu();
}
