/*
 * Runs the real rules of the flags against a made-up device and a storage in memory. `start` sets
 * the device's fields and the stored keys, empties the record of body classes, then calls
 * `startFlags` before `styleFlags`, because the second turns into classes what the first has
 * decided. Stored keys last until the next test, so several starts within one test add up.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../../tests/memory_storage';
import { flags, startFlags, styleFlags } from './flags';

/**
 * Hoisted because `vi.mock` runs before the imports and hands out this very object; what `start`
 * assigns to it later is what the rules read.
 */
const device = vi.hoisted(() => ({
  app_horizontal_version: '',
  current_lang: 'en',
  device_type: 'Phone',
  time_zone_raw: 0,
  user_id: '1',
  isPhone: (): boolean => device.device_type !== 'Tablet',
}));
vi.mock('.', () => device);

const classes = new Set<string>();
/**
 * Has just the two methods of a class list that the flags and `addBodyClass` call.
 */
const class_list = {
  add(...names: string[]) {
    for (const name of names) classes.add(name);
  },
  toggle: (name: string, on: boolean) => (on ? classes.add(name) : classes.delete(name)),
};

beforeEach(() => {
  MemoryStorage.install();
  vi.stubGlobal('document', { body: { classList: class_list } });
});

/** The flags and body classes of a signed-in user, for what differs from an English phone without stored keys. */
function start(user: Partial<typeof device>, stored: Record<string, string> = {}): typeof flags {
  // The defaults come first, so that a language or device type from an earlier start doesn't carry
  // over.
  Object.assign(device, { current_lang: 'en', device_type: 'Phone', time_zone_raw: 0, user_id: '1' }, user);
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
  classes.clear();
  startFlags();
  styleFlags();
  return flags;
}

const byId =
  (key: string) =>
  (user_id: string, user: Partial<typeof device> = {}) =>
    start({ user_id, ...user }, { [key]: '1' });

test('the pre-workout dashboard goes by the remainder of the id', () => {
  const withKey = byId('pre_workout_dashboard');
  const shown = (id: string, user = {}) => {
    const { pre_workout_dashboard, pre_workout_dashboard_hide_workout_length: hides } = withKey(id, user);
    return pre_workout_dashboard ? (hides ? 'without length' : 'with length') : 'no';
  };
  // 1650000 is divisible by 3, so these ids leave the remainders 0, 1 and 2.
  expect(['1650000', '1650001', '1650002'].map(id => shown(id))).toEqual([
    'no',
    'with length',
    'without length',
  ]);
  // The bounds belong to no range.
  expect(shown('1633507')).not.toBe('no');
  expect(shown('1633506')).toBe('no');
  expect(shown('1676568')).toBe('no');
  expect(shown('1650001', { device_type: 'Tablet' })).toBe('no');
  // Without this the key of the starts above would still be on, and 1650001 would get the
  // dashboard.
  localStorage.clear();
  expect(start({ user_id: '1650001' }).pre_workout_dashboard).toBe(false);
});

test('the other experiments keep to their ids, languages and keys', () => {
  expect(byId('dashboard_enabled')('1800001').dashboard_enabled).toBe(true);
  expect(byId('dashboard_enabled')('1800002').dashboard_enabled).toBe(false);
  // This key works the other way round: it takes the pictures from even ids within the range, and
  // everybody else on a phone keeps them.
  expect(byId('ex_list_visualization')('2400002').ex_list_visualization).toBe(false);
  expect(byId('ex_list_visualization')('2400001').ex_list_visualization).toBe(true);
  expect(byId('ex_list_visualization')('7').ex_list_visualization).toBe(true);
  expect(start({ device_type: 'Tablet' }).ex_list_visualization).toBe(false);
  const portuguese = { current_lang: 'pt' };
  expect(byId('settings_list_visualizations')('4000001', portuguese).settings_list_visualizations).toBe(true);
  expect(byId('settings_list_visualizations')('4000001').settings_list_visualizations).toBe(false);
  expect(start({ user_id: 'no number' }).protocol_in_ex_list).toBe(true);
});

test('half of the Portuguese go without sets in the exercise list', () => {
  const withKey = byId('protocol_in_ex_list');
  expect(withKey('4300000', { current_lang: 'pt' }).protocol_in_ex_list).toBe(false);
  expect(classes.has('protocol_in_ex_list')).toBe(false);
  expect(withKey('4300001', { current_lang: 'pt' }).protocol_in_ex_list).toBe(true);
  expect(classes.has('protocol_in_ex_list')).toBe(true);
});

test('the set table comes first in some time zones, and the user has the last word', () => {
  const first = (time_zone_raw: number, override = '') =>
    start({ user_id: '4490810', time_zone_raw }, { exercise_card_protocol_focused_override: override })
      .exercise_card_protocol_focused;
  expect([first(5.5), first(5.5, 'NO'), first(9), first(9, 'YES')]).toEqual([true, false, false, true]);
  // Tells of the last start alone, zone 9 with "YES", since each start empties the classes first.
  expect(classes).toContain('exercise_card_protocol_focused');
});
