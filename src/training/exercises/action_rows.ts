import { find, List } from '../../platform/screen';
import { after } from '../../platform/tasks';

/** A row of the exercise list that opens something looks pressed for a moment, while no row is selected. */
export let add_exercise_sheet_clicked = false;

const press_seen = 1500;

/** Presses one of the last rows of the exercise list, counted from its end. */
export function pressAddExerciseListItem(button_index: number): void {
  const row = find('training_menu', List)?.rowElements.at(-1 - button_index);
  add_exercise_sheet_clicked = true;
  row?.classList.add('pressed');
  after(press_seen, () => {
    add_exercise_sheet_clicked = false;
    row?.classList.remove('pressed');
  });
}
