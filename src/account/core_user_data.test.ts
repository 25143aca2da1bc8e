import { expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { bind } from '../app';
import * as request from '../net/request';
import { readStored, writeStored } from '../platform/storage';
import { was_account_requested } from './auth_state';
import { syncAccount } from './core_user_data';

test('a start without sense or connection keeps what is stored, and a new push id outlives the upload', async () => {
  MemoryStorage.install();
  vi.stubGlobal('watchkit', { setDataPoint: vi.fn() });
  vi.stubGlobal('navigator', { userAgent: 'a phone' });
  const scripts: string[] = [];
  const came = { status: 200, asked_at: { place: 0 } };
  const post = async (script: string) => {
    scripts.push(script);
    if (script.startsWith('workouts')) return { ...came, ok: true, text: '<html>' };
    return { ...came, ok: false, text: '' };
  };
  const postWithRetry = async () => {
    writeStored('device_id', 'a newer id');
    return { ...came, ok: true, text: '' };
  };
  const { commonFields, decodeReply } = request;
  const whenServerIsWell = vi.fn();
  bind({
    net: { post, postWithRetry, commonFields, decodeReply, whenServerIsWell },
  });
  for (const [key, value] of Object.entries({
    user_name: 'Ann',
    frequent_added_exercises: '{}',
    device_id: 'old',
  })) {
    writeStored(key, value);
  }
  await syncAccount();
  expect(was_account_requested).toBe(true);
  expect(
    ['user_name', 'frequent_added_exercises', 'device_id', 'save_core_user_data_once'].map(readStored),
  ).toEqual(['Ann', '{}', 'a newer id', null]);
  expect(scripts).toHaveLength(3);
  expect(whenServerIsWell).toHaveBeenCalledOnce();
});
