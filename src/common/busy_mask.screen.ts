/*
 * Masks and frees real components in the viewport by their ids, and reads back which ones are
 * masked. Time is stopped and moved by hand where a mask has to run out. The last test ends with
 * the viewport still masked.
 */
import { expect, test } from 'vitest';
import { find, isMasked, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { loading, loadingForGood, loadingStopped } from './busy_mask';

const masked = (...ids: string[]) => ids.filter(id => isMasked(find(id)!));

test('a carousel but for its first page, and whatever stops it', () => {
  viewport.add({
    id: 'training_carousel',
    items: [{ id: 'training_menu' }, { id: 'cards' }, { id: 'info' }],
  });
  loading('training_menu');
  loading('training_carousel_all');
  expect(masked('training_carousel', 'training_menu', 'cards', 'info')).toEqual([
    'training_menu',
    'cards',
    'info',
  ]);
  // Stopping the carousel also frees the menu, which was masked under its own id.
  loadingStopped('training_carousel');
  expect(masked('training_menu', 'cards', 'info')).toEqual([]);
});

test('every stop frees main view and screen, and a forgotten mask goes after 10 s', () => {
  stopClock();
  viewport.add({ id: 'main_view' });
  viewport.add({ id: 'register_tab' });
  loading('main_view');
  loading('viewport');
  loadingStopped('no_workout');
  expect([masked('main_view'), isMasked(viewport)]).toEqual([[], false]);

  loading('register_tab');
  moveClock(7000);
  // The same screen waits for something else now.
  loading('register_tab');
  loading('main_view');
  loadingStopped();
  // The 10 s count from the second call: by the first one, made 7000 ms earlier, the mask would be
  // gone 3000 ms into this step.
  moveClock(9999);
  expect(masked('register_tab')).toEqual(['register_tab']);
  moveClock(1);
  expect(masked('register_tab')).toEqual([]);
});

test('what covers the screen for good stays when other work stops', () => {
  loading('viewport');
  loadingForGood();
  loadingStopped();
  expect(isMasked(viewport)).toBe(true);
});
