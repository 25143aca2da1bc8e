import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../tests/memory_storage';
import { sourceOfStart } from './address';
import { chooseFirstPane, identifyDevice } from './new_device';

beforeEach(() => void MemoryStorage.install());

test('why the page was loaded', () => {
  expect(sourceOfStart({ search: '', hash: '' })).toBe('reload');
  expect(sourceOfStart({ search: '?s=', hash: '' })).toBe('reload');
  expect(sourceOfStart({ search: '', hash: '#widget' })).toBe('widget');
  expect(sourceOfStart({ search: '?s=a%26b%3Dc', hash: '#widget' })).toBe('a&b=c');
});

test('a fresh start gets the first pane and an identity, in the languages that have one', () => {
  chooseFirstPane('it');
  expect(identifyDevice()).toBe(false);
  expect(localStorage.length).toBe(0);

  chooseFirstPane('de');
  expect(identifyDevice()).toBe(true);
  const identity = localStorage.getItem('pre_auth_identifier')!;
  expect(identity).toMatch(/^\d{1,9}$/);
  expect(identifyDevice()).toBe(false);
  expect(localStorage.getItem('pre_auth_identifier')).toBe(identity);

  // A pane without a word in the phone's new language would be a dead end.
  chooseFirstPane('zh');
  expect(localStorage.getItem('block_wizard_initialize')).toBeNull();

  // Once a bucket is stored, whatever it is, the pane never comes back by itself.
  chooseFirstPane('de');
  expect(localStorage.getItem('block_wizard_initialize')).toBeNull();
});
