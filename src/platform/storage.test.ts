import { expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { clearStored, onStorageFull, readStored, removeStored, storedKeys, writeStored } from './storage';

test('a full storage keeps its older values, and the newer ones wait in memory for room', () => {
  const storage = MemoryStorage.install();
  const told = vi.fn();
  onStorageFull(told);
  writeStored('plan', 'old');
  writeStored('filler', 'x'.repeat(50));
  storage.room = 70;

  writeStored('plan', 'a plan that is longer than before');
  writeStored('sets', 'twelve repetitions');
  expect(told).toHaveBeenCalledTimes(1);
  expect(storage.getItem('plan')).toBe('old');
  expect(readStored('plan')).toBe('a plan that is longer than before');
  expect(storedKeys().sort()).toEqual(['filler', 'plan', 'sets']);

  removeStored('filler');
  writeStored('small', '1');
  expect(storage.getItem('plan')).toBe('a plan that is longer than before');
  expect(storage.getItem('sets')).toBe('twelve repetitions');
});

test('without any storage the app still runs', () => {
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
