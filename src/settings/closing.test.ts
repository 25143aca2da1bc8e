import { expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bindWith } from '../../tests/neighbours';
import { writeStored } from '../platform/storage';
import { applyChanges } from './closing';

test.each([
  ['known to the server, are applied whatever else hangs', true, true, 1, undefined],
  ['refused, are tried again while the others are applied', false, false, 1, 'yes'],
  ['without an answer, keep nobody from the workout', false, true, 0, 'yes'],
])('changed settings, %s', async (_, has_arrived, is_unsent, downloads, kept) => {
  const storage = MemoryStorage.install();
  vi.stubGlobal('document', { getElementById: () => null });
  const downloadTrainingData = vi.fn();
  bindWith({
    preferences: { preferencesArrived: async () => has_arrived },
    net: { connectionIsOnline: () => true, hasUnsentWrites: () => is_unsent },
    workout: { forgetPlace: vi.fn(), isTrainingOpen: () => true, loaded_experience_data: true },
    ui: { isAt: () => false },
    plan: { downloadTrainingData },
  });
  writeStored('changed_settings', 'yes');
  await applyChanges();
  expect(downloadTrainingData).toHaveBeenCalledTimes(downloads);
  expect(storage.getItem('changed_settings')).toBe(kept ?? null);
});
