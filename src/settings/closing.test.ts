import { expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bindWith } from '../../tests/neighbours';
import { answerWith } from '../../tests/stand_ins';
import { writeStored } from '../platform/storage';
import { tell } from '../preferences/followers';
import { change } from '../training/session/session';
import { note } from '../training/session/steps';
import { applyChanges } from './closing';

/**
 * Shared by the tests of this file, so its calls add up.
 */
const scheduleNotificationsForWeek = vi.fn();

// The values are `has_arrived`, `is_unsent`, the expected downloads and the mark that is left. In
// the second row nothing is unsent, so the server counts as having answered and the day is
// fetched, though the mark stays. In the third, neither holds and nothing is fetched.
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
    notifications: { scheduleNotificationsForWeek },
  });
  // `applyChanges` downloads the day only if one was shown; without this each row would count 0.
  change(note({ was_day_shown: true }));
  writeStored('changed_settings', 'yes');
  await applyChanges();
  expect(downloadDay).toHaveBeenCalledTimes(downloads);
  expect(storage.getItem('changed_settings')).toBe(kept ?? null);
});

test('settings changed without a connection lead to a new plan and its reminders once all have arrived', async () => {
  const storage = MemoryStorage.install();
  vi.stubGlobal('document', { getElementById: () => null });
  const refreshDay = vi.fn();
  let has_arrived = false;
  bindWith({
    preferences: { whenPreferencesArrived: async () => has_arrived },
    net: { isOnline: () => false, hasUnsentWrites: () => true },
    workout: { isTrainingOpen: () => false },
    ui: { isAt: () => false },
    plan: { refreshDay },
    notifications: { scheduleNotificationsForWeek },
  });
  writeStored('changed_settings', 'yes');
  scheduleNotificationsForWeek.mockClear();
  await applyChanges();
  // The first reply finds something still missing and the follower signs up again. The second
  // refreshes the day. The third meets no follower, so the count stays 1.
  for (const are_all_there of [false, true, true]) {
    has_arrived = are_all_there;
    tell('arrived', answerWith({}), '');
    // The follower awaits a promise before it refreshes, so the count is taken a turn later.
    await new Promise(resolve => setTimeout(resolve));
    expect(refreshDay).toHaveBeenCalledTimes(Number(are_all_there));
  }
  expect(scheduleNotificationsForWeek).toHaveBeenCalledOnce();
  expect(storage.getItem('changed_settings')).toBeNull();
});
