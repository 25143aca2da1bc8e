import { RestartableTask } from '../tasks';
import { viewport } from './viewport';

/** Long enough for a screen reader to notice the words, in ms. */
const stay = 1000;

let region: HTMLElement | undefined;

// Emptied, so that the same words can be said again, and nobody comes across old ones.
const emptying = new RestartableTask(() => region?.replaceChildren(), stay);

/** Has a screen reader say what changes on the screen without the user's touch. */
export function say(words: string): void {
  if (!region?.isConnected) {
    region = document.createElement('div');
    region.className = 'q-spoken';
    region.ariaLive = 'polite';
    viewport.element.append(region);
  }
  region.textContent = words;
  emptying.start();
}
