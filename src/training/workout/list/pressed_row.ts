import { RestartableTask } from '../../../platform/tasks';

/** A row that opens something looks pressed for a moment, while no row can be selected. */
export let add_exercise_sheet_clicked = false;

const press_seen = 1500;
let pressed: Element | undefined;

const letGo = new RestartableTask(() => {
  add_exercise_sheet_clicked = false;
  pressed?.classList.remove('pressed');
}, press_seen);

/** Presses the row under the finger. */
export function pressAddExerciseListItem(row: Element): void {
  letGo.finish();
  pressed = row;
  pressed.classList.add('pressed');
  add_exercise_sheet_clicked = true;
  letGo.start();
}
