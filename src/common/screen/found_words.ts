import { say } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';
import { type TextKey, text } from '../../res';

/** So long after an answer, in ms, the next letter would have brought another one. */
const typing_pause = 500;

let words = '';
const saying = new RestartableTask(() => say(words), typing_pause);

/** Has a screen reader say how much a search has found, once for a word; for nothing there are words of its own. */
export function sayFound(count: number, nothing: TextKey): void {
  words = count > 0 ? `${text('spoken_found')} ${count}` : text(nothing);
  saying.start();
}
