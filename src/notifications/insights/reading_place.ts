import type { List } from '../../platform/screen';
import { first_cards } from './insight_text';
import { keyOf } from './new_insights';

/** The card that somebody reads further down, and how far below the top of the list it stands. */
let read: { key: string; top: number } | undefined;

const topIn = (list: List, row: Element): number =>
  row.getBoundingClientRect().top - list.element.getBoundingClientRect().top;

/** Before the list is drawn anew. At its start it shows what has come; further down nothing moves for that. */
export function noteReadCard(list: List): void {
  read = undefined;
  const rows = list.rowElements;
  if (rows.length === 0 || list.scrollOffset.top === 0) return;
  const place = rows.findIndex(row => topIn(list, row) + row.offsetHeight > 0);
  if (place >= 0) read = { key: keyOf(list.recordAt(place)!), top: topIn(list, rows[place]!) };
}

/** Afterwards: brings that card to where it stood. `draw` draws the cards before a place. */
export function returnToReadCard(list: List, draw: (place: number) => void): void {
  const place = read ? list.rowElements.findIndex((_, at) => keyOf(list.recordAt(at)!) === read!.key) : -1;
  if (!read || place < 0) return;
  draw(place + first_cards);
  list.scrollTo({ top: list.scrollOffset.top + topIn(list, list.rowElements[place]!) - read.top });
}
