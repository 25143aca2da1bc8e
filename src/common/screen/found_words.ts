import { find, say } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';
import { type TextKey, text } from '../../res';

/** So long after an answer, in ms, the next letter would have brought another one. */
const typing_pause = 500;

let words = '';
let list = '';
const saying = new RestartableTask(() => {
  // The user may have chosen something meanwhile.
  if (find(list)?.element.getClientRects().length) say(words);
}, typing_pause);

/** Has a screen reader say how much a search has found, once for a word; for nothing there are words of its own. */
export function sayFound(list_id: string, count: number, nothing: TextKey): void {
  list = list_id;
  words = count > 0 ? `${text('spoken_found')} ${count}` : text(nothing);
  saying.start();
}
