import { gliding, page_easing, the, wantsCalm } from '../../../platform/screen';
import { session } from '../../session/session';
import { cardNumbered } from '../active_card';

/** In ms, as the keypad, which comes and goes at the same time. */
const duration = 250;

/** What a card is made of, from above: the picture lies behind the name. */
const parts = ['exercise_image', 'ex_information', 'prot_holder_ex_'];

let changing_card: number | undefined;
let glide: Animation[] = [];

/**
 * An exercise's card is about to change. Once it has, its parts glide from where they stood to their new places, and the
 * picture to its new size; unless another exercise has taken its place.
 */
export function glideOnCard(card_number: number, ex_ord: number): void {
  const isInFront = () => session.in_front === ex_ord && cardNumbered(card_number)?.own.ex_ord === ex_ord;
  if (changing_card === card_number || !isInFront() || wantsCalm()) return;
  const elements = parts.map(part => the(`${part}${card_number}`).element);
  const before = elements.map(element => element.getBoundingClientRect());
  changing_card = card_number;
  queueMicrotask(() => {
    changing_card = undefined;
    for (const motion of glide) motion.cancel();
    if (!isInFront()) return;
    // All are measured before any is moved: the browser lays the card out once.
    const now = elements.map(element => element.getBoundingClientRect());
    glide = elements.map((element, place) => {
      const [from, to] = [before[place]!, now[place]!];
      const is_picture = place === 0;
      const transform = is_picture
        ? `translateY(${middleOf(from) - middleOf(to)}px) scale(${heightOfPicture(from) / heightOfPicture(to)})`
        : `translateY(${from.top - to.top}px)`;
      return element.animate(
        { transform: [transform, 'none'] },
        { id: gliding, duration, easing: page_easing },
      );
    });
  });
}

const middleOf = ({ top, height }: DOMRect): number => top + height / 2;

/** It is shown whole, and three wide where it is four high. */
const heightOfPicture = ({ width, height }: DOMRect): number =>
  Math.max(1, Math.min(height, (width * 4) / 3));
