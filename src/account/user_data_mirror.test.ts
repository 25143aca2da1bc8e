/*
 * Runs the mirroring of account data against a storage in memory and a stubbed `fetch`, which
 * records each body. The tests share `sent` and the bound modules, while the storage is installed
 * anew before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bind } from '../app';
import { setKnown } from '../common/device';
import * as net from '../net';
import { moment } from '../platform/moment';
import { readStored, writeStored } from '../platform/storage';
import { defineAccountWrites, saveAccountSetting } from './account_settings';
import { mirrorUserData, readUserData } from './user_data_mirror';

/**
 * It isn't emptied between tests, so the exact list expected further down also needs the first
 * test to send nothing.
 */
const sent: string[] = [];

bind({ net });
setKnown({ user_id: '100001' });
defineAccountWrites();

beforeEach(() => {
  MemoryStorage.install();
  vi.stubGlobal('fetch', (_address: string, { body }: RequestInit) => {
    sent.push(String(body));
    // A request that never settles keeps the write unanswered while the test goes on.
    return new Promise(() => {});
  });
  vi.spyOn(console, 'info').mockImplementation(() => {});
});

test('the reply is mirrored as it names things, and what it leaves out stays', () => {
  const before = ['fitbit', 'jawbone', 'timer_rest_disabled', 'adaptive_progression_on'];
  for (const key of before) writeStored(key, 'before');
  // "remove_setting" becomes null and deletes the stored value, whereas the number 1 is stored as
  // the text "1".
  const account_settings = { timer_rest_disabled: 'remove_setting', recovery_disabled: 1 };
  const sign_up_date = '2026-01-02 03:04:05';
  const reply = {
    sign_up_date,
    gender: 'female',
    jawbone: null,
    adaptive_progression: '0',
    account_settings,
  };
  mirrorUserData(reply, moment());
  const keys = [
    'registration_date',
    'gender',
    'fitbit',
    'jawbone',
    'timer_rest_disabled',
    'recovery_disabled',
    'adaptive_progression_on',
  ];
  // `fitbit` is missing from the reply and stays "before"; `jawbone` is null and becomes empty;
  // progression "0" removes its key. The date loses its time of day.
  expect(keys.map(readStored)).toEqual(['2026-01-02', 'female', 'before', '', null, '1', null]);
  mirrorUserData({ adaptive_progression: 'YES' }, moment());
  expect([readStored('adaptive_progression_on'), readStored('registration_date')]).toEqual([
    'YES',
    '2026-01-02',
  ]);
});

test('a setting that the server does not have yet is sent, not overwritten', () => {
  const asked_at = moment();
  // One was left behind by an earlier run, the other is saved while the reply is on its way.
  writeStored('system_language', 'en');
  // This mark makes the language a setting still to be sent, although it wasn't changed after
  // `asked_at`.
  writeStored('save_setting_pending_system_language', 'en');
  net.readKeptWrites();
  saveAccountSetting('music_genre', 'rock');
  mirrorUserData(
    { account_settings: { system_language: 'remove_setting', music_genre: 'uplifting' } },
    asked_at,
  );
  expect([readStored('system_language'), readStored('music_genre')]).toEqual(['en', 'rock']);
  // The genre goes out when it is saved, the language only during the mirroring, hence this order.
  expect(sent.map(form => form.split('&').slice(-2))).toEqual([
    ['setting=music_genre', 'option=rock'],
    ['setting=system_language', 'option=en'],
  ]);
});

// `[[1]]` is a list, but its first element is a list too, not an object with fields.
test.each(['<html>', {}, [], [[1]], [null], null])('%j is no user data', reply => {
  expect(readUserData(reply)).toBeUndefined();
});
