import { gliding, page_easing, the, wantsCalm } from '../../../platform/screen';

/** In ms, as the keypad, which comes up at the same time. */
const duration = 250;

/** What a card is made of, from above: the picture lies behind the name. */
const parts = ['exercise_image', 'ex_information', 'prot_holder_ex_'];

/** Makes a change to a card. Its parts glide from where they stood to their new places, and the picture to its new size. */
export function glideOnCard(card_number: number, change: () => void): void {
  const elements = parts.map(part => the(`${part}${card_number}`).element);
  const before = elements.map(element => element.getBoundingClientRect());
  change();
  if (wantsCalm()) return;
  // All are measured before any is moved: the browser lays the card out once.
  const now = elements.map(element => element.getBoundingClientRect());
  for (const [place, element] of elements.entries()) {
    const [from, to] = [before[place]!, now[place]!];
    const is_picture = place === 0;
    const transform = is_picture
      ? `translateY(${middleOf(from) - middleOf(to)}px) scale(${heightOfPicture(from) / heightOfPicture(to)})`
      : `translateY(${from.top - to.top}px)`;
    element.animate({ transform: [transform, 'none'] }, { id: gliding, duration, easing: page_easing });
  }
}

const middleOf = ({ top, height }: DOMRect): number => top + height / 2;

/** It is shown whole, and three wide where it is four high. */
const heightOfPicture = ({ width, height }: DOMRect): number =>
  Math.max(1, Math.min(height, (width * 4) / 3));
