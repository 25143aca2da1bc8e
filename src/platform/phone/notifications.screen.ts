/*
 * Drives the phone's reminders as a user meets them: they are scheduled through `notifications`,
 * appear as a card in the document, and are tapped there. What still waits is read from the native
 * store, which the tests share, so each one ends by clearing both the card and the store.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { phone } from './index';
import { emptyNativeStore, inNativeStore } from './native_store';
import { all } from './waiting_notifications';

const { notifications } = phone;
const at = (ms: number) => new Date(Date.now() + ms);
const card = () => document.querySelector<HTMLElement>('.notice_card');
/**
 * The second test's reminder is due after 1500 ms, longer than the 1000 ms that `vi.waitFor`
 * allows by default.
 */
const patient = { timeout: 5000 };
/** Those of this file: the pages of other tests share the phone's store. */
const waiting = async () => (await all()).map(({ id }) => id).filter(id => ['1', '3', '10000'].includes(id));

afterEach(async () => {
  card()?.remove();
  await emptyNativeStore();
});

test('a reminder shows at its time, as text, and a tap on it tells which it was', async () => {
  const tapped = vi.fn();
  notifications.onTap(tapped);
  // Handlers are kept in a set, so one tap must still give one call.
  notifications.onTap(tapped);
  notifications.schedule({ id: 1, title: 'Almost <b>there</b>', text: 'Go on', time: at(100), progress: 40 });
  notifications.schedule({ id: '10000', title: '', text: 'Test day', time: at(60_000) });
  // `schedule` returns before it keeps a time that has passed, so "3" never joins those that wait.
  notifications.schedule({ id: 3, title: 'Too late', text: '', time: at(-1000) });
  await vi.waitFor(() => expect(card()?.textContent).toContain('Almost <b>there</b>'), patient);
  card()!.querySelector('button')!.click();
  expect(tapped.mock.calls.map(([{ id }]) => id)).toEqual(['1']);
  expect(card()).toBeNull();
  expect(await waiting()).toEqual(['10000']);
  await new Promise<void>(resolve => notifications.cancel([1, 10000], resolve));
  expect(await waiting()).toEqual([]);
});

test('after a restart those of the past are dropped and the others still come', async () => {
  // Writes past `schedule`, which would refuse the missed reminder.
  const put = (id: string, time: Date) =>
    inNativeStore('notifications', table => table.put({ id, title: id, text: '', time: time.getTime() }));
  await put('missed', at(-1000));
  await put('to come', at(1500));
  // The same code once more, as a new page has it.
  const again = './waiting_notifications.ts?again';
  const restarted = (await import(/* @vite-ignore */ again)) as typeof import('./waiting_notifications');
  restarted.follow();
  await vi.waitFor(() => expect(card()?.textContent).toContain('to come'), patient);
  expect(document.querySelectorAll('.notice_card')).toHaveLength(1);
});
