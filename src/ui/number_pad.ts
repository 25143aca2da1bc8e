import { getNumpad } from '../platform/screen';

/** Makes the keypad that all number fields share, unless it is there. */
export function loadNumPad(): void {
  getNumpad();
}
