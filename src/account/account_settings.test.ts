import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bind } from '../app';
import { readStored } from '../platform/storage';
import { moveClock, stopClock } from '../platform/tasks';
import { isNewerThanReply, saveAccountSetting } from './account_settings';

interface Request {
  option: string;
  answer(ok: boolean): Promise<void>;
}

let requests: Request[];

beforeEach(() => {
  MemoryStorage.install();
  stopClock(1000);
  requests = [];
  const post = (_script: string, { option }: Record<string, string>) =>
    new Promise(resolve => {
      const answer = async (ok: boolean) => {
        resolve({ ok, status: ok ? 200 : 0, text: '' });
        await new Promise(done => setImmediate(done));
      };
      requests.push({ option: option!, answer });
    });
  bind({ net: { post, commonFields: () => ({}) }, shell: { todays_date: '2026-03-02' } } as never);
  vi.spyOn(console, 'info').mockImplementation(() => {});
});

const pending = (setting: string) => readStored(`save_setting_pending_${setting}`);

test('a save that fails goes again after 1000 ms, and then waits for the next occasion', async () => {
  saveAccountSetting('music_genre', 'rock');
  expect(readStored('music_genre')).toBe('rock');
  await requests[0]!.answer(false);
  moveClock(999);
  expect([requests.length, pending('music_genre')]).toEqual([1, 'rock']);
  moveClock(1);
  await requests[1]!.answer(false);
  moveClock(60_000);
  expect([requests.length, pending('music_genre')]).toEqual([2, 'rock']);

  saveAccountSetting('music_genre', 'rock');
  await requests[2]!.answer(false);
  moveClock(60_000);
  expect(requests).toHaveLength(3);
  saveAccountSetting('music_genre', 'rock');
  await requests[3]!.answer(true);
  expect(pending('music_genre')).toBeNull();
});

test('the newest option wins over the retry and the late reply of an older one', async () => {
  saveAccountSetting('timer_beep_disabled', true);
  await requests[0]!.answer(false);
  saveAccountSetting('timer_beep_disabled', 'remove_setting');
  expect([readStored('timer_beep_disabled'), pending('timer_beep_disabled')]).toEqual([
    null,
    'remove_setting',
  ]);
  moveClock(5000);
  saveAccountSetting('timer_beep_disabled', true);
  await requests[1]!.answer(true);
  expect(pending('timer_beep_disabled')).toBe('true');
  await requests[2]!.answer(true);
  expect(pending('timer_beep_disabled')).toBeNull();
  expect(requests.map(({ option }) => option)).toEqual(['true', 'remove_setting', 'true']);
});

test('a reply that was asked for before the server had the option does not know it', async () => {
  saveAccountSetting('system_language', 'en');
  // A reload cuts the request off here: what stays is the mark.
  expect(pending('system_language')).toBe('en');
  moveClock(100);
  await requests[0]!.answer(true);
  moveClock(100);
  expect([1050, 1150].map(asked_at => isNewerThanReply('system_language', asked_at))).toEqual([true, false]);
});
