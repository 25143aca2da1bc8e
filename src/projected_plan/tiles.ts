import type { List } from '../platform/screen';
import type { PlannedGroup } from './plan_changes';
import { type TileRoom, tileLayout } from './tile_layout';

const rooms = new WeakMap<List, TileRoom>();

/** Has the tiles of a list share its room, also when the phone is turned. */
export function followRoom(list: List): void {
  const observer = new ResizeObserver(([entry]) => {
    const { width, height } = entry!.contentRect;
    if (!width || !height) return;
    const text_size = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
    rooms.set(list, { width, height, caption: text_size * 0.75 });
    placeTiles(list);
  });
  observer.observe(list.query('.q-body')!);
}

/** Gives the tiles the size with which all days are in sight, those of a plan that is on its way included. */
export function placeTiles(list: List, coming: readonly PlannedGroup[] = []): void {
  const room = rooms.get(list);
  if (!room) return;
  const shown = [...list.element.querySelectorAll('.q-group')].map(
    day => day.querySelectorAll('.q-item').length,
  );
  const days = shown.map((tiles, day) => Math.max(tiles, coming[day]?.exercises.length ?? 0));
  const captions = [...list.element.querySelectorAll('.name')].map(({ textContent }) => textContent);
  const letters = [
    ...captions,
    ...coming.flatMap(({ exercises }) => exercises.map(({ name }) => name)),
  ].reduce((most, { length }) => Math.max(most, length), 0);
  const { columns, picture, caption } = tileLayout(days, letters, room);
  const { style } = list.element;
  style.setProperty('--columns', String(columns));
  style.setProperty('--picture', `${picture}px`);
  style.setProperty('--caption', `${caption}px`);
}
