import { RestartableTask } from '../tasks';

/** Long enough for a screen reader to notice the words, in ms. */
const stay = 1000;

let region: HTMLElement | undefined;

// Emptied, so that the same words can be said again, and nobody comes across old ones.
const emptying = new RestartableTask(() => region?.replaceChildren(), stay);

/** Adds the place of what is said. It is there from the start: a screen reader hears only what changes in it. */
export function addVoice(screens: HTMLElement): void {
  region = document.createElement('div');
  region.className = 'q-spoken';
  region.ariaLive = 'polite';
  screens.append(region);
}

/** Has a screen reader say what changes on the screen without the user's touch, after what it says already. */
export function say(words: string): void {
  const line = document.createElement('p');
  line.textContent = words;
  region?.append(line);
  emptying.start();
}
