import { device_type } from '../../../common/device';
import { find, List } from '../../../platform/screen';
import { exercisesStore } from '../../session/day';
import { placeLeft } from '../../session/kept';
import { session } from '../../session/session';
import { isListInFront } from './menu_rows';
import { menuStore } from './rows';

/** Selects the row of what the user is looking at. */
export function selectCurrentListItem(): void {
  if (session.check) return selectRow(menuStore()?.findIndex('id', session.check.view));
  const exercise = exercisesStore()?.at(placeLeft() ?? 0);
  if (exercise) selectExerciseRow(exercise.get('ex_ord'));
}

/** Selects the row of an exercise of the day. */
export function selectExerciseRow(ex_ord: number): void {
  selectRow(menuStore()?.findIndex('ex_ord', ex_ord));
}

function selectRow(place = -1): void {
  // Before the workout has begun, nothing but the start button stands out.
  if (session.is_start_offered) return;
  const list = find('training_menu', List);
  if (place < 0) list?.deselect();
  else list?.select(place);
}

/** Scrolls the list to the first row that isn't done. */
export function scrollToFirstUndone(): void {
  const list = find('training_menu', List);
  const row = list?.rowElements.find(element => element.querySelector('.uncompleted_exercise'));
  if (row) list?.scrollToElement(row, headerOver(row));
}

/** The height of what stays in sight over a row when the list is scrolled, with the gap below it. */
function headerOver(row: HTMLElement): number {
  const header = row.parentElement?.querySelector<HTMLElement>('.q-group-header');
  return header ? header.offsetHeight + Number.parseFloat(getComputedStyle(header).marginBottom) : 0;
}

/** Has the list show where the user is, unless they are just reading it. */
export function bringSelectedRowInSight(): void {
  const list = find('training_menu', List);
  const row = list?.rowElements.find(element => element.classList.contains('q-selected'));
  if (!list || !row || isListInFront()) return;
  // On a phone the list of a completed day begins with what was achieved, whatever has come before it.
  if (session.is_completed && device_type === 'Phone') return;
  const [{ top, bottom, height }, shown] = [list.bounds(), row.getBoundingClientRect()];
  if (shown.top < top + headerOver(row) || shown.bottom > bottom) list.scrollToElement(row, height / 3);
}
