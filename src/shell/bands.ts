/** On a phone taller than the app's area the bands above and below it go on in the colours that they touch. */

import { a_frame } from '../common/screen/constants';
import { openBoxes, viewport } from '../platform/screen';
import { RestartableTask } from '../platform/tasks';

/** A colour may still be changing, in ms. */
const longest_change = 300;

const look_again = new RestartableTask(followScreen, longest_change);
const observer = new MutationObserver(() => look_again.start(a_frame));

/** From now on the bands follow the screen. */
export function colourBands(): void {
  observer.disconnect();
  const attributeFilter = ['class', 'style', 'hidden', 'open'];
  observer.observe(viewport.element, { subtree: true, childList: true, attributeFilter });
  followScreen();
}

let shown = '';

function followScreen(): void {
  // What lies beneath a question can't be asked, and its veil covers the bands, too.
  if (openBoxes().length > 0) return;
  const { left, top, bottom, width } = viewport.element.getBoundingClientRect();
  const above = coloursAt(left + width / 2, top + 1);
  const below = coloursAt(left + width / 2, bottom - 1);
  const layers = Array.from({ length: Math.max(above.length, below.length) }, (_, place) => {
    const [upper = 'transparent', lower = 'transparent'] = [above[place], below[place]];
    return `linear-gradient(${upper} 50%, ${lower} 50%)`;
  });
  const image = layers.join();
  const { style } = document.body;
  // Some screens give the page a ground of their own, which takes the bands away.
  if (image === shown && style.backgroundImage.includes('gradient')) return;
  shown = image;
  style.backgroundImage = image;
  look_again.start();
}

/** The colours that lie over each other at a point, down to the first that covers the rest. */
function coloursAt(x: number, y: number): string[] {
  const colours: string[] = [];
  for (const element of document.elementsFromPoint(x, y)) {
    if (element === document.body) break;
    const { backgroundColor } = getComputedStyle(element);
    if (isClear(backgroundColor)) continue;
    colours.push(backgroundColor);
    if (!isTranslucent(backgroundColor)) break;
  }
  return colours;
}

const isTranslucent = (colour: string): boolean => /^rgba|\//.test(colour);
const isClear = (colour: string): boolean => /^rgba.*, 0\)$|\/ 0\)$/.test(colour);
