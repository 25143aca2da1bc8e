import { RestartableTask } from '../../../platform/tasks';

/** A row that opens something looks pressed for a moment, while no row can be selected. */
export let is_library_opening = false;

const press_seen = 1500;
let pressed: Element | undefined;

const let_go = new RestartableTask(() => {
  is_library_opening = false;
  pressed?.classList.remove('pressed');
}, press_seen);

/** Presses the row under the finger. */
export function pressLibraryRow(row: Element): void {
  let_go.finish();
  pressed = row;
  pressed.classList.add('pressed');
  is_library_opening = true;
  let_go.start();
}
