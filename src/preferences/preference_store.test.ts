/*
 * Starts the preference store under different countries, over a storage installed before each
 * test, and checks whether it fills from the defaults or from what was saved.
 */
import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { setKnown } from '../common/device';
import { findStore } from '../platform/data';
import { createPreferenceStore, type Preference } from './preference_store';

const preferences = () => findStore<Preference>('preference_selection')!;
const value = (type: string) => preferences().find('type', type)?.get('text');

function start(current_country: string): void {
  setKnown({ current_country });
  createPreferenceStore();
}

beforeEach(() => void MemoryStorage.install());

test('a new user starts from the defaults, in the units of their country', () => {
  start('US');
  expect([preferences().count(), value('measurement_system'), value('wed')]).toEqual([
    53,
    'us_customary',
    '1',
  ]);
  // Nothing was saved since the first start, so the defaults are taken again, now with the units
  // of the new country.
  start('DE');
  expect(value('measurement_system')).toBe('metric');
});

test('what was saved comes back whole, and gets the units that an older set lacks', () => {
  start('US');
  preferences().replaceAll([{ type: 'goal', text: 'bulk' }]);
  preferences().save();
  start('DE');
  expect(
    preferences()
      .records()
      .map(record => record.get('type'))
      .sort(),
  ).toEqual(['goal', 'measurement_system']);
  // The saved set holds only the goal, so the units follow the country of this start, not the "US"
  // of the first one.
  expect([value('goal'), value('measurement_system')]).toEqual(['bulk', 'metric']);
});
