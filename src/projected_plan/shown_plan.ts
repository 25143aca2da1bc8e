import './plan_walk.css';
import { type Content, contentText, type Markup } from '../platform/markup';
import type { List } from '../platform/screen';
import { mark } from './marks';
import type { PlanChange, PlannedExercise, PlannedGroup } from './plan_changes';

/** What a list is to show of an exercise. */
interface ExerciseOfPlan extends PlannedExercise {
  /** Its row as the list draws it. */
  draw: () => Content;
}

/** A day or phase as a plan has it, with its header. */
export interface GroupOfPlan extends PlannedGroup {
  exercises: readonly ExerciseOfPlan[];
  header: Markup;
}

/** A day or phase on the screen. */
interface ShownGroup extends PlannedGroup {
  section: HTMLElement;
  rows: HTMLElement[];
}

/** Rows that begin further below the list, in px, count as out of sight. */
const out_of_sight = 100;

/** The rows of exercises, in order; what else a list offers has an icon in place of a picture. */
export function exerciseRows(within: Element): HTMLElement[] {
  return [...within.querySelectorAll<HTMLElement>('.q-item:has(img)')];
}

/** The exercises above that height as they stand, also in the middle of a change: all that are in sight. */
export function shownGroups(list: List, end = list.bounds().bottom + out_of_sight): ShownGroup[] {
  return [...list.element.querySelectorAll<HTMLElement>('.q-group')].flatMap(section => {
    const rows = exerciseRows(section).filter(row => row.getBoundingClientRect().top <= end);
    const id = rows[0] && partsOf(rows[0]).item.getAttribute('group_id')!;
    return id === undefined ? [] : [{ id, section, rows, exercises: rows.map(shownExercise) }];
  });
}

function partsOf(row: HTMLElement) {
  return {
    item: row.querySelector<HTMLElement>('.workout_item')!,
    picture: row.querySelector('img')!,
    name: row.querySelector<HTMLElement>('.name, .workout_item_name')!,
  };
}

/** The name alone: the sets may stand below it, in the same element. */
function nameIn(element: HTMLElement): string {
  return element.firstChild?.textContent ?? '';
}

function shownExercise(row: HTMLElement): PlannedExercise {
  const { item, name } = partsOf(row);
  const is_gone = row.classList.contains('hidden_opacity');
  return { ex_id: is_gone ? '' : item.getAttribute('ex_id')!, name: nameIn(name) };
}

/** Makes one change on the screen, and marks it. */
export function showChange(
  list: List,
  change: PlanChange,
  shown: ShownGroup,
  plan: GroupOfPlan | undefined,
): void {
  if (change.kind === 'title') return showTitle(shown, plan!);
  const row = shown.rows[change.place] ?? addRow(shown);
  const exercise = plan?.exercises[change.place];
  row.classList.toggle('hidden_opacity', !exercise);
  const is_emptied = shown.rows.every(({ classList }) => classList.contains('hidden_opacity'));
  shown.section.classList.toggle('emptied', is_emptied);
  if (!exercise) return;
  const { picture, name } = partsOf(row);
  const has_new_picture = change.kind !== 'name';
  const has_new_name = change.kind === 'added' || nameIn(name) !== exercise.name;
  row.innerHTML = contentText(exercise.draw());
  const drawn = partsOf(row);
  // The picture before stands until the new one is there.
  picture.src = drawn.picture.src;
  drawn.picture.replaceWith(picture);
  if (has_new_name) drawn.name.classList.add('highlighted_listitem_name');
  if (has_new_picture) mark(list, drawn.item);
}

function showTitle({ section, rows }: ShownGroup, { id, header }: GroupOfPlan): void {
  for (const row of rows) partsOf(row).item.setAttribute('group_id', id);
  const element = section.querySelector('.q-group-header');
  if (element) element.innerHTML = header.text;
}

/** A copy of the last row, which becomes another exercise. */
function addRow({ rows }: ShownGroup): HTMLElement {
  const last = rows.at(-1)!;
  const row = last.cloneNode(true) as HTMLElement;
  last.after(row);
  rows.push(row);
  return row;
}
