/*
 * Checks how a saved setting is kept on the phone, sent, sent again and finally struck off. The
 * stub for fetch puts each save into requests and leaves it open, so a test decides when it
 * succeeds or fails, while the stopped clock moves only by moveClock. Network and writes are set
 * up once for the file; storage, clock and requests are renewed before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bind } from '../app';
import { setKnown } from '../common/device';
import * as net from '../net';
import { moment } from '../platform/moment';
import { readStored } from '../platform/storage';
import { moveClock, stopClock } from '../platform/tasks';
import { defineAccountWrites, saveAccountSetting } from './account_settings';

interface Request {
  option: string;
  answer(ok: boolean): Promise<void>;
}

let requests: Request[];

vi.stubGlobal('window', new EventTarget());
vi.stubGlobal('navigator', { onLine: true });
MemoryStorage.install();
// Has to come before defineAccountWrites, which reaches the network through QVApp.net.
bind({ net });
setKnown({ user_id: '100001' });
net.startLink();
defineAccountWrites();

beforeEach(() => {
  MemoryStorage.install();
  stopClock(1000);
  requests = [];
  vi.stubGlobal('fetch', (_address: string, { method, body }: RequestInit) => {
    // The connectivity probe stays out.
    if (method === 'HEAD') return new Promise(() => {});
    return new Promise((resolve, reject) => {
      const answer = async (ok: boolean) => {
        // A failure is a rejected fetch, as with a lost connection, not a reply with an error
        // status.
        if (ok) resolve(new Response(''));
        else reject(new TypeError('Failed to fetch'));
        // Gives the code under test time to deal with the reply before the test looks at the
        // result.
        await new Promise(done => setTimeout(done, 5));
      };
      requests.push({ option: (body as URLSearchParams).get('option')!, answer });
    });
  });
  vi.spyOn(console, 'info').mockImplementation(() => {});
});

/**
 * The key is the prefix in kept_as plus the setting's name; null means that nothing waits for the
 * server.
 */
const pending = (setting: string) => readStored(`save_setting_pending_${setting}`);

test('a save that fails goes again after 1000 ms, and then rests until the next occasion', async () => {
  saveAccountSetting('music_genre', 'rock');
  expect(readStored('music_genre')).toBe('rock');
  await requests[0]!.answer(false);
  // One millisecond short of the retry there is still one request. The next millisecond brings the
  // second, and after that fails, 4000 more bring none.
  moveClock(999);
  expect([requests.length, pending('music_genre')]).toEqual([1, 'rock']);
  moveClock(1);
  await requests[1]!.answer(false);
  moveClock(4000);
  expect([requests.length, pending('music_genre')]).toEqual([2, 'rock']);

  net.replayWrites();
  await requests[2]!.answer(true);
  expect([requests.length, pending('music_genre')]).toEqual([3, null]);
});

test('the newest option wins over the retry and the late reply of an older one', async () => {
  saveAccountSetting('timer_beep_disabled', true);
  saveAccountSetting('timer_beep_disabled', 'remove_setting');
  saveAccountSetting('timer_beep_disabled', 'YES');
  expect([readStored('timer_beep_disabled'), pending('timer_beep_disabled')]).toEqual(['YES', 'YES']);
  await requests[0]!.answer(false);
  moveClock(5000);
  await requests[1]!.answer(true);
  expect(pending('timer_beep_disabled')).toBeNull();
  // Three options make two requests: remove_setting was replaced by YES while the first was still
  // under way.
  expect(requests.map(({ option }) => option)).toEqual(['true', 'YES']);
});

test('a reply that was asked for before the server had the option does not know it', async () => {
  const before = moment();
  saveAccountSetting('system_language', 'en');
  // A reload cuts the request off here: what stays is the mark.
  expect(pending('system_language')).toBe('en');
  moveClock(100);
  await requests[0]!.answer(true);
  // Against a reply asked for before the save, the phone's option is the newer one; against one
  // asked for after the server had it, it isn't.
  const is_newer = [before, moment()].map(asked_at => net.newerThan(asked_at)('system_language'));
  expect(is_newer).toEqual([true, false]);
});
