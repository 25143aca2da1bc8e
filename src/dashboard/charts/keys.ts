/** What stands beside or below a drawing and says what is in it. */
import { wholeParts } from '../../common/amounts/whole_parts';
import { type Markup, markup } from '../../platform/markup';
import { colourOf } from './colours';
import type { Figure } from './figures';
import type { Amount } from './packed_circles';

/** What the colours of these kinds of exercise or groups of nutrients stand for. */
export function colourKey(kinds: string[]): Markup {
  const names = kinds.map(
    kind => markup`<span>${dot(colourOf(kind) ?? unknown_colour)}${kind.replaceAll('_', ' ')}</span>`,
  );
  return markup`<span class="colour_key">${names}</span>`;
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
  sign?: Markup;
  /** What it is chosen by. */
  id?: string;
  /** What it is made of, in a line below its name. */
  note?: string | Markup;
  /** Its row is a button, and tells this number. */
  index?: number;
}

const most_rows = 5;

/** Names the first few parts of a whole, each with its share. */
export function shareKey(parts: Part[], chosen_id?: string): Markup {
  return markup`<div class="share_key">${shareRows(parts, chosen_id)}</div>`;
}

/** The chosen part always has a row: the last, when it isn't among the first. */
function shareRows(parts: Part[], chosen_id?: string): Markup {
  const chosen = parts.find(({ id }) => id !== undefined && id === chosen_id);
  const shares = sharesOf(parts.map(({ amount = 0 }) => amount));
  const shown = parts.slice(0, most_rows);
  if (chosen && !shown.includes(chosen)) shown[most_rows - 1] = chosen;
  const rows = shown.map(part => {
    const { name, amount, sign, note, index } = part;
    const share = amount !== undefined && markup`<b>${shares[parts.indexOf(part)]}</b>`;
    const inside = markup`${sign}<span class="key_words">${name}${note && markup`<small>${note}</small>`}</span>${share}`;
    const classes = `in_row key_row ${part === chosen ? 'is_chosen' : ''}`;
    return index === undefined
      ? markup`<div class="${classes}" aria-hidden="true">${inside}</div>`
      : markup`<button type="button" class="${classes}" value="${index}">${inside}</button>`;
  });
  return markup`${rows}`;
}

/** "12%" */
export const percent = (share: number): string => inPercent(Math.round(100 * share), share);

const inPercent = (whole: number, exact: number): string => `${whole || (exact > 0 ? '<1' : 0)}%`;

/** What each amount is of all together, which makes 100%. */
export function sharesOf(amounts: number[]): string[] {
  const all = amounts.reduce((sum, amount) => sum + amount, 0) || 1;
  return wholeParts(amounts.map(amount => (100 * amount) / all)).map((whole, place) =>
    inPercent(whole, amounts[place]!),
  );
}

/** The parts of a whole, each with the words for its share. */
export function withShares<Own extends Figure>(parts: Own[]): (Own & { words: string })[] {
  const shares = sharesOf(parts.map(({ amount }) => amount));
  return parts.map((part, place) => ({ ...part, words: shares[place]! }));
}

/** Puts the key of what is in view below a drawing that zooms. Its rows are easier to hit than the shapes they name. */
export function showZoomKey(holder: HTMLElement, key: Markup, goTo: (index: number) => void): void {
  const before = holder.querySelector('.share_key');
  const had_focus = before?.contains(document.activeElement);
  before?.remove();
  holder.insertAdjacentHTML('beforeend', key.text);
  const rows = holder.querySelectorAll('button');
  for (const row of rows) row.addEventListener('click', () => goTo(Number(row.value)));
  if (had_focus) (rows[0] ?? holder.querySelector<SVGElement>('.way_back'))?.focus({ preventScroll: true });
}

const listed = new WeakMap<Element, Part[]>();

/** Puts the key below a drawing of circles, one of which can be chosen. */
export function addShareKey<Entry extends Amount>(
  holder: HTMLElement,
  circles: { entry: Entry }[],
  pictureOf: (entry: Entry) => string | false | undefined,
  chosen_id?: string,
): void {
  const parts = circles.map(({ entry }) => {
    const address = pictureOf(entry);
    const sign = markup`<i class="key_picture">${address && markup`<img src="${address}" alt="">`}</i>`;
    return { ...entry, sign };
  });
  listed.set(holder, parts);
  holder.insertAdjacentHTML('beforeend', shareKey(parts, chosen_id).text);
}

/** Marks a circle and its row, and no other. */
export function markChosen(holder: HTMLElement, id: string | undefined): void {
  for (const circle of holder.querySelectorAll<SVGElement>('[data-id]')) {
    circle.classList.toggle('is_chosen', circle.dataset.id === id);
  }
  const key = holder.querySelector('.share_key');
  if (key) key.innerHTML = shareRows(listed.get(holder) ?? [], id).text;
}
