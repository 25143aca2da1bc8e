import type { List } from '../platform/screen';
import type { PlannedGroup } from './plan_changes';
import { foot, gap, nameColumn, type TileRoom, tileLayout } from './tile_layout';

const rooms = new WeakMap<List, TileRoom>();

/** Has the tiles of a list share its room, also when the phone is turned; `placed` runs each time. */
export function followRoom(list: List, placed: () => void): void {
  const body = list.query('.q-body')!;
  const observer = new ResizeObserver(() => {
    const { clientWidth, clientHeight } = body;
    if (!clientWidth || !clientHeight) return;
    const text = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
    rooms.set(list, {
      width: clientWidth,
      height: clientHeight - foot,
      text,
      letter: letterWidth(body),
      least: leastLetters(body),
    });
    list.element.style.setProperty('--room', `${clientHeight}px`);
    placeTiles(list);
    placed();
  });
  observer.observe(list.element);
}

/** How wide a letter of a caption is in the phone's own font, measured by its size. */
function letterWidth(element: Element): number {
  const pen = document.createElement('canvas').getContext('2d')!;
  pen.font = `100px ${getComputedStyle(element).fontFamily}`;
  // As in the style sheet: spaces take next to nothing.
  pen.wordSpacing = '-20px';
  return pen.measureText('3 × 15').width / 400;
}

/** How large the browser draws the smallest letters, in px. */
function leastLetters(element: Element): number {
  const letters = document.createElement('span');
  letters.style.fontSize = '1px';
  element.append(letters);
  const { fontSize } = getComputedStyle(letters);
  letters.remove();
  return Number.parseFloat(fontSize);
}

/** Gives the tiles the size with which most days are in sight, those of a plan that is on its way included. */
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
  ].reduce((most, caption) => Math.max(most, caption.replaceAll(' ', '').length), 0);
  const { columns, picture, caption, line, spacing, is_one_day = false } = tileLayout(days, letters, room);
  list.toggleClass('one_day', is_one_day);
  const { style } = list.element;
  style.setProperty('--columns', String(columns));
  style.setProperty('--picture', `${picture}px`);
  style.setProperty('--caption', `${caption}px`);
  style.setProperty('--caption_line', `${line}px`);
  style.setProperty('--spacing', `${spacing}px`);
  style.setProperty('--gap', `${gap}px`);
  style.setProperty('--name_column', `${nameColumn(caption)}px`);
  endWithWholeDays(list, room.height);
}

/** The week is scrolled as far as its last days stand there whole, so that no day before them is cut by the upper edge. */
function endWithWholeDays(list: List, height: number): void {
  const days = [...list.element.querySelectorAll<HTMLElement>('.q-group')];
  const last = days.at(-1);
  if (!last) return;
  // Else it is as high as the room that it filled before.
  for (const day of days) day.classList.remove('last_in_front');
  const end = last.offsetTop + last.offsetHeight;
  // Both are rounded.
  const first = days.find(({ offsetTop }) => end - offsetTop <= height + 1) ?? last;
  if (first !== days[0]) first.classList.add('last_in_front');
}
