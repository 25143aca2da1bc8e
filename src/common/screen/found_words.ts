import { say } from '../../platform/screen';
import { type TextKey, text } from '../../res';

/** Has a screen reader say how much a search has found; for nothing there are words of its own. */
export function sayFound(count: number, nothing: TextKey): void {
  say(count > 0 ? `${text('spoken_found')} ${count}` : text(nothing));
}
