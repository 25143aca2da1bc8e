/*
 * Opens panes and checks both what they mark and what they send. `stored` holds fixed answers: the
 * mocked `giveAnswer` only records its calls, so a tap never changes what `preferenceText`
 * returns, and those calls are cleared before each test. The equipment tests work through
 * `localStorage` and mocks of the network instead, and the last test through a store filled by
 * hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import { bind } from '../app';
import { setKnown } from '../common/device';
import { createStore, defineRecord, findStore } from '../platform/data';
import { find, viewport } from '../platform/screen';
import { moveClock } from '../platform/tasks';
import { createPreferenceStore } from '../preferences';
import * as ui from '../ui';
import { downloadOpenExclusions } from './closing';
import * as settings from './index';
import { exercisePreferencesPane } from './training/exercise_preferences';

const stored: Record<string, string> = { gym: '1', difficulty_level: '4', exclude_endurance: '1' };
const giveAnswer = vi.fn();
const sent = () => giveAnswer.mock.calls.map(([{ type, text }]) => `${type} ${text}`);

beforeEach(() => {
  giveAnswer.mockClear();
  const preferenceText = (type: string) => stored[type] as never;
  bind({ ui, settings, preferences: { preferenceText, answerText: preferenceText, giveAnswer } });
});

async function open(id: string, pane: object): Promise<HTMLElement> {
  viewport.removeAll();
  viewport.add({ layout: 'fit', items: [pane] });
  await vi.waitFor(() => expect(find(id)?.element.querySelector('.q-body')).toBeTruthy());
  return find(id)!.element;
}

const rows = (pane: HTMLElement) => [...pane.querySelectorAll<HTMLElement>('.q-item')];
/**
 * Places count from 1, so the index 6 tapped below is the 7 expected; an unselected row adds an
 * empty array, which `flatMap` drops.
 */
const owned = (pane: HTMLElement) =>
  rows(pane).flatMap((row, place) => (row.ariaSelected === 'true' ? [place + 1] : []));

test('the equipment stays as it was tapped, whatever the server said last', async () => {
  const makeWrite = vi.fn();
  setKnown({ user_id: '100001' });
  bindWith({ net: { makeWrite, reportUsage: vi.fn() } });
  createPreferenceStore();
  let pane = await open('gym', settings.equipmentPane('settings'));
  // Nobody can say yet what a tap would change.
  expect(find('equiplist')!.element.ariaDisabled).toBe('true');
  // One entry for each row from the top: 1 counts as owned both as a number and as text, 0
  // doesn't, which gives the places 1 and 2.
  localStorage.setItem('equipment', '[1,"1",0]');
  void settings.showStoredEquipment();
  await vi.waitFor(() => expect(find('equiplist')!.element.ariaDisabled).toBeNull());
  expect([find('gym_1')!.element.ariaPressed, owned(pane)]).toEqual(['true', [1, 2]]);
  // The code that hears of the first answers is still on its way when the row is tapped.
  find('gym_0')!.element.click();
  rows(pane)[6]!.click();
  await vi.waitFor(() => expect(owned(pane)).toEqual([7, 22]));
  pane = await open('gym', settings.equipmentPane('settings'));
  expect(owned(pane)).toEqual([7, 22]);

  find('gym_1')!.element.click();
  await vi.waitFor(() => expect(owned(pane)).toEqual([1, 2, 3, 4, 7, 8, 9, 10, 14, 16, 17, 18, 19, 21, 22]));
  // Hides the outer `sent`: here the writes are read from `makeWrite`, whose second argument holds
  // the answer.
  const sent = makeWrite.mock.calls.map(([, { type, text }]) => `${type} ${text}`);
  expect(sent).toEqual(['gym 0', 'equipment_group 19', 'gym 1']);
});

test('a list of equipment that could not be had comes for a user who has it open', async () => {
  const replies = [
    { ok: false, status: 500, text: '' },
    { ok: true, status: 200, text: '[0,1]' },
  ];
  // Hands out the replies in turn: the first request fails with 500, the second gets the list.
  const requestWithLatest = vi.fn(async () => replies.shift() as never);
  bindWith({ net: { requestWithLatest } });
  // Takes away the list that the test before has stored, so that the pane starts without one.
  localStorage.removeItem('equipment');
  const pane = await open('gym', settings.equipmentPane('settings'));
  await vi.waitFor(() => expect(requestWithLatest).toHaveBeenCalled());
  await vi.waitFor(() => {
    // Moved on within the polling: each attempt adds 3000, so it doesn't matter at which attempt
    // the retry has been scheduled.
    moveClock(3000);
    expect(find('equiplist')!.element.ariaDisabled).toBeNull();
  });
  expect(owned(pane)).toEqual([2]);
});

test('the preferences show what is stored, and opening them sends nothing', async () => {
  await open('preferences', exercisePreferencesPane());
  // Taken from the whole document, so a second pressed button anywhere would fail the test.
  const marked = [...document.querySelectorAll('[aria-pressed="true"]')].map(({ id }) => id);
  expect(marked).toEqual(['difficulty_level4']);
  expect(sent()).toEqual([]);
  for (const name of ['cardio', 'mobility']) {
    find(`${name}_toggle`)!.element.querySelector<HTMLElement>('input')!.click();
  }
  // The switches are the reverse of what is stored: 'cardio' goes from excluded, '1', to '0', and
  // 'mobility', with nothing stored, to '1'.
  expect(sent()).toEqual(['exclude_endurance 0', 'exclude_mobility 1']);
});

test('exercises removed for good are taken back, and removed again; their names are text', async () => {
  defineRecord('exercise', { fields: { ex_id: 'int', ex_name: 'text', img_url: 'text' } });
  createStore({ id: 'exercise_exclusions_store', record: 'exercise' });
  findStore<object>('exercise_exclusions_store')!.add({
    ex_id: 5,
    ex_name: '<i>Dip</i>',
    img_url: '"x',
  } as object);
  await open('preferences', exercisePreferencesPane());
  // The card at index 2 stands for a page opened earlier; it has to be gone once the list comes.
  const cards = viewport.add({
    type: 'carousel',
    id: 'training_settings_contents',
    items: [{}, {}, { id: 'older' }],
  });
  (cards as InstanceType<typeof import('../platform/screen').Carousel>).setActive(1, false);
  find('measurement_system_button')!.element.click();
  const [row] = rows(find('exercise_exclusions_list')!.element);
  // Read as markup, the name would give the text 'Dip' alone.
  expect([row!.textContent, find('older')]).toEqual(['<i>Dip</i>', undefined]);
  row!.click();
  row!.click();
  expect(sent()).toEqual(['exercise_exclusion_remove 5', 'exercise_exclusion_add 5']);
  // Left and opened again before the server knows of it, the list no longer has one that was taken back.
  row!.click();
  // This promise never settles, so the empty list below can't come from anything that waits for
  // it.
  standIn({ preferences: { whenPreferencesArrived: () => new Promise<never>(() => {}) } });
  void downloadOpenExclusions();
  find('measurement_system_button')!.element.click();
  expect(rows(find('exercise_exclusions_list')!.element)).toEqual([]);
  // Two from the first visit and one from the tap before leaving: opening the list again sent
  // nothing more.
  expect(sent()).toHaveLength(3);
});
