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
  /** Without it no share is told. */
  amount?: number;
  /** A dot or a small picture, by which it is found in the drawing. */
  sign: Markup;
  /** What it is chosen by. */
  id?: string;
  /** What it is made of, in a line below its name. */
  note?: string;
}

const most_rows = 5;

/** Names the first few parts of a whole, each with its share. */
export function shareKey(parts: Part[], chosen_id?: string): Markup {
  return markup`<ul class="share_key">${shareRows(parts, chosen_id)}</ul>`;
}

/** The chosen part always has a row: the last, when it isn't among the first. */
function shareRows(parts: Part[], chosen_id?: string): Markup {
  const chosen = parts.find(({ id }) => id !== undefined && id === chosen_id);
  const whole = parts.reduce((sum, part) => sum + (part.amount ?? 0), 0) || 1;
  const shown = parts.slice(0, most_rows);
  if (chosen && !shown.includes(chosen)) shown[most_rows - 1] = chosen;
  const rows = shown.map(part => {
    const { name, amount, sign, note } = part;
    const share = amount !== undefined && markup`<b>${percent(amount / whole)}%</b>`;
    return markup`<li class="${part === chosen && 'is_chosen'}">${sign}<span>${name}${note && markup`<small>${note}</small>`}</span>${share}</li>`;
  });
  return markup`${rows}`;
}

const percent = (share: number): number | string => Math.round(100 * share) || (share > 0 ? '<1' : 0);

const listed = new WeakMap<Element, Part[]>();

/** Puts the key below a drawing of circles, one of which can be chosen. */
export function addShareKey(place: HTMLElement, parts: Part[], chosen_id?: string): void {
  listed.set(place, parts);
  place.insertAdjacentHTML('beforeend', shareKey(parts, chosen_id).text);
}

/** Marks a circle and its row, and no other. */
export function markChosen(place: HTMLElement, id: string | undefined): void {
  for (const circle of place.querySelectorAll<SVGElement>('[data-id]')) {
    circle.classList.toggle('is_chosen', circle.dataset.id === id);
  }
  const key = place.querySelector('.share_key');
  if (key) key.innerHTML = shareRows(listed.get(place) ?? [], id).text;
}

export function smallPicture(address: string | false | undefined): Markup {
  return markup`<i class="key_picture">${address && markup`<img src="${address}" alt="">`}</i>`;
}
