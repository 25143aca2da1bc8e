/*
 * Checks which components are covered after calls that start and stop waiting, and when the time
 * limit uncovers one. The tests share one viewport, and the limit is tested on a stopped clock
 * that is moved by hand.
 */
import { expect, test } from 'vitest';
import { find, isMasked, viewport } from '../../platform/screen';
import { moveClock, stopClock } from '../../platform/tasks';
import { endBusy, showBusy, stayBusy } from './busy_mask';

const masked = (...ids: string[]) => ids.filter(id => isMasked(find(id)!));

test('a carousel but for its first page, and whatever stops it', () => {
  viewport.add({
    id: 'training_carousel',
    items: [{ id: 'training_menu' }, { id: 'cards' }, { id: 'info' }],
  });
  showBusy('training_menu');
  showBusy('training_carousel_all');
  expect(masked('training_carousel', 'training_menu', 'cards', 'info')).toEqual([
    'training_menu',
    'cards',
    'info',
  ]);
  endBusy('training_carousel');
  expect(masked('training_menu', 'cards', 'info')).toEqual([]);
});

test('every stop frees main view and screen, and a forgotten mask goes after 10 s', () => {
  stopClock();
  viewport.add({ id: 'main_view' });
  viewport.add({ id: 'register_tab' });
  showBusy('main_view');
  showBusy('viewport');
  // No component has this id here, yet the main view and the viewport are freed.
  endBusy('no_workout');
  expect([masked('main_view'), isMasked(viewport)]).toEqual([[], false]);

  showBusy('register_tab');
  moveClock(7000);
  // The same screen waits for something else now.
  showBusy('register_tab');
  showBusy('main_view');
  endBusy();
  // The second call at 7000 ms started the 10 s afresh, so the mask lasts until 17000 ms; this
  // stops 1 ms short.
  moveClock(9999);
  expect(masked('register_tab')).toEqual(['register_tab']);
  moveClock(1);
  expect(masked('register_tab')).toEqual([]);
});

test('what covers the screen for good stays when other work stops', () => {
  showBusy('viewport');
  stayBusy();
  endBusy();
  expect(isMasked(viewport)).toBe(true);
});
