import { RestartableTask } from '../../../platform/tasks';

/** A row that opens something looks pressed for a moment, while no row can be selected. */
export let pressed_row: Element | undefined;

const press_seen = 1500;

const let_go = new RestartableTask(() => {
  pressed_row?.classList.remove('pressed');
  pressed_row = undefined;
}, press_seen);

/** Presses the row under the finger. */
export function pressLibraryRow(row: Element): void {
  let_go.finish();
  pressed_row = row;
  row.classList.add('pressed');
  let_go.start();
}
