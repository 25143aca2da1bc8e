/*
 * Tests the storage layer against an in-memory storage whose room, and number of changes still
 * taken, can be set. What doesn't fit is kept in memory, where reads find it, and a later write or
 * removal gets it stored once there is room. So the tests compare `storage.getItem`, what is
 * really stored, with `readStored`, what the app sees.
 */
import { expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import {
  clearStored,
  letGiveWay,
  onStorageFull,
  readStored,
  removeStored,
  storedKeys,
  writeStored,
  writeTogether,
} from './storage';

test('a full storage keeps its older values, and the newer ones wait in memory for room', () => {
  const storage = MemoryStorage.install();
  const told = vi.fn();
  onStorageFull(told);
  writeStored('plan', 'old');
  writeStored('filler', 'x'.repeat(50));
  storage.room = 70;

  // The filler's 50 and these 33 characters exceed the room of 70. Once the filler is gone, this
  // plan and the 18 characters of the sets fit, keys included.
  writeStored('plan', 'a plan that is longer than before');
  writeStored('sets', 'twelve repetitions');
  // Two writes found no room, but the listener is told once.
  expect(told).toHaveBeenCalledTimes(1);
  expect(storage.getItem('plan')).toBe('old');
  expect(readStored('plan')).toBe('a plan that is longer than before');
  expect(storedKeys().sort()).toEqual(['filler', 'plan', 'sets']);

  removeStored('filler');
  expect(storage.getItem('plan')).toBe('a plan that is longer than before');
  expect(storage.getItem('sets')).toBe('twelve repetitions');
});

test('without any storage the app still runs', () => {
  // `configurable` allows the property to be defined anew afterwards.
  Object.defineProperty(globalThis, 'localStorage', {
    get: () => {
      throw new DOMException('Access is denied', 'SecurityError');
    },
    configurable: true,
  });
  writeStored('user', '7');
  expect(readStored('user')).toBe('7');
  expect(storedKeys()).toEqual(['user']);
  clearStored();
  expect(readStored('user')).toBeNull();
});

test('in a full storage what matters less gives way, and comes back when there is room', () => {
  const storage = MemoryStorage.install();
  clearStored();
  letGiveWay('events', 'at_once');
  letGiveWay('foods', 'early');
  letGiveWay('day', 'late');
  // Written in the reverse of the order in which they give way, so that order can only come from
  // `letGiveWay`.
  for (const name of ['day', 'foods', 'events']) {
    writeTogether(name, new Map([name, `${name}/1`].map(key => [key, 'x'.repeat(20)])));
  }
  storage.room = 160;
  const held = () => ['events/1', 'foods/1', 'day/1'].filter(key => storage.getItem(key) !== null);
  // With keys counted, the three lists take 154 and this 24 more, which makes 178 of 160. Dropping
  // the events frees 54 and is enough; the next write needs 59 and costs the foods too.
  writeStored('sets', 'y'.repeat(20));
  expect(held()).toEqual(['foods/1', 'day/1']);
  writeStored('more_sets', 'y'.repeat(50));
  expect(held()).toEqual(['day/1']);
  // An event takes no room that something else waits for, and is read all the same.
  writeTogether('events', new Map([['events/1', 'new']]));
  expect([readStored('events/1'), readStored('foods/1')]).toEqual(['new', 'x'.repeat(20)]);
  removeStored('more_sets');
  expect(held()).toEqual(['foods/1', 'day/1']);
});

test('a phone that refuses everything keeps what it holds', () => {
  const storage = MemoryStorage.install();
  clearStored();
  letGiveWay('day', 'late');
  writeStored('day', 'squats');
  writeTogether('sets', new Map([['sets/1', 'the first']]));
  // Only `setItem` fails; `removeItem` still works. Anything removed to make room would therefore
  // be lost for nothing.
  const refuse = vi.spyOn(storage, 'setItem').mockImplementation(() => {
    throw new DOMException('The quota has been exceeded', 'QuotaExceededError');
  });
  const newer = new Map([
    ['sets/1', null],
    ['sets/2', 'the second'],
  ]);
  expect(writeTogether('sets', newer)).toBe(false);
  expect([storage.getItem('day'), storage.getItem('sets/1')]).toEqual(['squats', 'the first']);
  refuse.mockRestore();
  // This write is just the occasion on which the waiting changes are tried again.
  writeStored('any', 'value');
  expect([storage.getItem('sets/1'), storage.getItem('sets/2')]).toEqual([null, 'the second']);
});

test('changes that belong together are stored together or not at all', () => {
  const storage = MemoryStorage.install();
  clearStored();
  writeStored('old', 'x'.repeat(30));
  storage.room = 40;
  const swap = (length: number) =>
    writeTogether(
      'list',
      new Map([
        ['new', 'y'.repeat(length)],
        ['old', null],
      ]),
    );
  // 60 characters don't fit into 40 even without the old value, so the old one must stay stored,
  // though reads already give the new state.
  expect(swap(60)).toBe(false);
  expect([storage.getItem('old'), storage.getItem('new')]).toEqual(['x'.repeat(30), null]);
  expect([readStored('old'), readStored('new')]).toEqual([null, 'y'.repeat(60)]);
  // Old and new don't fit side by side, 30 and 30 in 40, so this works only if the removal makes
  // room for the new value.
  expect(swap(30)).toBe(true);
  expect([storage.getItem('old'), storage.getItem('new')]).toEqual([null, 'y'.repeat(30)]);
});

test('what waits for room does not come back over a newer value of its key', () => {
  const storage = MemoryStorage.install();
  clearStored();
  storage.room = 10;
  const log = new Map([
    ['log', 'x'.repeat(30)],
    ['day_of_log', 'monday'],
  ]);
  expect(writeTogether('log', log)).toBe(false);
  // Has to drop the waiting value too, or it would be stored as soon as there is room.
  removeStored('day_of_log');
  expect(readStored('day_of_log')).toBeNull();
  storage.room = 100;
  writeStored('any', 'value');
  expect([storage.getItem('log'), storage.getItem('day_of_log')]).toEqual(['x'.repeat(30), null]);
});

test('an app that dies while a list gives way or comes back leaves it whole or not at all', () => {
  letGiveWay('day', 'late');
  const day = new Map(['day', 'day/1', 'day/2', 'day/3'].map(key => [key, 'x'.repeat(20)]));
  for (let changes = 0; changes < 12; changes++) {
    const storage = MemoryStorage.install();
    clearStored();
    writeTogether('day', day);
    storage.room = storage.used + 10;
    // Set after the list has been stored, so only the changes from here on are counted. Each round
    // breaks off one change later.
    storage.changes_left = changes;
    writeStored('sets', 'y'.repeat(30));
    removeStored('sets');
    const held = [...day.keys()].filter(key => storage.getItem(key) !== null);
    // The key `day` vouches for the list: where it is present, all four keys must be. Without it,
    // leftover parts are allowed.
    if (held.includes('day')) expect(held, `after ${changes} changes`).toHaveLength(4);
  }
});
