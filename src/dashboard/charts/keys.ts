/** What stands beside or below a drawing and says what is in it. */
import { type Markup, markup } from '../../platform/markup';
import { colourOf } from './colours';

/** What the colours of these kinds of exercise or groups of nutrients stand for. */
export function colourKey(kinds: string[]): Markup {
  const names = kinds.map(
    kind => markup`<li>${dot(colourOf(kind) ?? unknown_colour)}${kind.replaceAll('_', ' ')}</li>`,
  );
  return markup`<ul class="colour_key">${names}</ul>`;
}

export const unknown_colour = 'var(--outline)';

export function dot(colour: string): Markup {
  return markup`<i class="colour_dot" style="background: ${colour}"></i>`;
}

export interface Part {
  name: string;
  amount: number;
  /** A dot or a small picture, by which it is found in the drawing. */
  sign: Markup;
}

/** Names the first few parts of a whole, each with its share. */
export function shareKey(parts: Part[], count = 3): Markup {
  const whole = parts.reduce((sum, part) => sum + part.amount, 0) || 1;
  const rows = parts
    .slice(0, count)
    .map(
      ({ name, amount, sign }) =>
        markup`<li>${sign}<span>${name}</span><b>${Math.round((100 * amount) / whole)}%</b></li>`,
    );
  return markup`<ul class="share_key">${rows}</ul>`;
}

export function smallPicture(address: string | false | undefined): Markup {
  return markup`<i class="key_picture">${address && markup`<img src="${address}" alt="">`}</i>`;
}
