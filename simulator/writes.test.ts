/*
 * Drives the simulated settings endpoint against a fresh world to check in what order writes count
 * and which visitor they belong to. The tests go through send, which builds a call, runs the
 * endpoint on it and gives the call back, so that a later step can pass its new_cookie on.
 */
import { expect, test } from 'vitest';
import { treadmill } from '../protocol/equipment';
import { Call } from './call';
import { findEndpoint } from './endpoints';
import { equipmentAtHand, moveTo } from './equipment';
import { freshWorld, type World } from './world';

const now = new Date('2026-03-09T10:00');
const setting = 'account_settings_update_nonauth';

function send(world: World, write_number: number, option: string, cookie = '', more = {}): Call<string> {
  const fields = { write_phone: 'p', write_about: 'setting', write_number: String(write_number), ...more };
  const call = new Call<string>(world, { ...fields, setting: 'music_genre', option }, cookie, now);
  findEndpoint(setting)!(call);
  return call;
}

test('a write counts once, and none after a newer one of the same phone about the same thing', () => {
  const world = freshWorld(now);
  // Starting at 2 leaves room for an older write, 1, and a repeated one, 2: neither is above the
  // number taken, so both leave the genre at rock.
  const { new_cookie } = send(world, 2, 'rock');
  const genre = () => world.visitors[0]!.account_settings.music_genre;
  send(world, 1, 'uplifting', new_cookie);
  send(world, 2, 'uplifting', new_cookie);
  expect(genre()).toBe('rock');
  // The phone is part of the name a number is kept under, so 1 counts as new here although the
  // other phone has reached 2.
  send(world, 1, 'uplifting', new_cookie, { write_phone: 'another' });
  expect(genre()).toBe('uplifting');
  send(world, 3, 'rock', new_cookie);
  expect(genre()).toBe('rock');
});

test.each([
  ['before the first answer', false],
  ['after it', true],
])(
  'answers after a log-out are those of a new visitor, and the answers stay: the profile comes %s',
  (_, is_late) => {
    const world = freshWorld(now);
    const { new_cookie: cookie } = send(world, 1, 'rock');
    moveTo(world.visitors[0]!, 'home', '2026-01-05');
    const report = (pre_auth_identifier: string) =>
      findEndpoint('store_pre_auth_data')!(new Call<string>(world, { pre_auth_identifier }, cookie, now));
    report('first');
    if (!is_late) report('second');
    // The second identifier empties the settings. In the late case only the first has come, so
    // rock still stands.
    expect(world.visitors[0]!.account_settings).toEqual(is_late ? { music_genre: 'rock' } : {});
    send(world, 2, 'uplifting', cookie, { write_phone: 'after the log-out' });
    if (is_late) report('second');
    // The list must match in length too: one visitor, not an old and a new one side by side.
    expect(world.visitors).toMatchObject([
      { pre_auth_identifier: 'second', account_settings: { music_genre: 'uplifting' } },
    ]);
    expect(equipmentAtHand(world.visitors[0]!, 'home')).toEqual([treadmill]);
  },
);

test('a visitor whose first reply got lost gets the same cookie with the next one', () => {
  const world = freshWorld(now);
  const { new_cookie } = send(world, 1, 'rock');
  expect(new_cookie).not.toBe('');
  expect(send(world, 1, 'rock').new_cookie).toBe(new_cookie);
  // The phone's name alone finds the visitor again; number and subject may differ.
  expect(send(world, 2, 'rock', '', { write_about: 'another' }).new_cookie).toBe(new_cookie);
  expect(world.visitors).toHaveLength(1);
  // The name of a phone is no key to an account.
  world.visitors[0]!.user_id = 7;
  expect(send(world, 3, 'rock').new_cookie).not.toBe(new_cookie);
});
