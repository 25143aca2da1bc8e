import type { List } from '../../platform/screen';
import { keyOf } from './new_insights';

/**
 * The card that the user reads further down, how far below the top of the list it stands, and how many are drawn from it
 * on.
 */
let read: { key: string; top: number; drawn: number } | undefined;

const topIn = (list: List, row: Element): number =>
  row.getBoundingClientRect().top - list.element.getBoundingClientRect().top;

/** Before the list is drawn anew. At its start it shows what has come; further down nothing moves for that. */
export function noteReadCard(list: List): void {
  read = undefined;
  const rows = list.rowElements;
  if (rows.length === 0 || list.scrollOffset.top === 0) return;
  const place = rows.findIndex(row => topIn(list, row) + row.offsetHeight > 0);
  if (place < 0) return;
  const drawn = rows.filter(row => row.hasChildNodes()).length - place;
  read = { key: keyOf(list.recordAt(place)!), top: topIn(list, rows[place]!), drawn };
}

/**
 * Afterwards: brings that card to where it stood. `draw` draws the cards before a place: the list can't scroll that far
 * without those below.
 */
export function returnToReadCard(list: List, draw: (place: number) => void): void {
  const place = read ? list.rowElements.findIndex((_, at) => keyOf(list.recordAt(at)!) === read!.key) : -1;
  if (!read || place < 0) return;
  draw(place + read.drawn);
  list.scrollTo({ top: list.scrollOffset.top + topIn(list, list.rowElements[place]!) - read.top });
}
