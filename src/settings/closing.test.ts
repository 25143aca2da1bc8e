import { expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bindWith } from '../../tests/neighbours';
import { writeStored } from '../platform/storage';
import { change } from '../training/session/session';
import { note } from '../training/session/steps';
import { applyChanges } from './closing';

test.each([
  ['known to the server, are applied whatever else hangs', true, true, 1, undefined],
  ['refused, are tried again while the others are applied', false, false, 1, 'yes'],
  ['without an answer, keep nobody from the workout', false, true, 0, 'yes'],
])('changed settings, %s', async (_, has_arrived, is_unsent, downloads, kept) => {
  const storage = MemoryStorage.install();
  vi.stubGlobal('document', { getElementById: () => null });
  const downloadDay = vi.fn();
  bindWith({
    preferences: { whenPreferencesArrived: async () => has_arrived },
    net: { isOnline: () => true, hasUnsentWrites: () => is_unsent },
    workout: { isTrainingOpen: () => true },
    ui: { isAt: () => false },
    plan: { downloadDay },
  });
  change(note({ was_day_shown: true }));
  writeStored('changed_settings', 'yes');
  await applyChanges();
  expect(downloadDay).toHaveBeenCalledTimes(downloads);
  expect(storage.getItem('changed_settings')).toBe(kept ?? null);
});
