/*
 * Opens the schedule of the first questionnaire on a real viewport, with the network replaced by a
 * mock, and compares what is shown with what would be sent. One test runs through days and weekly
 * time in order, so each expectation builds on the taps before it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { QVApp } from '../app';
import { find, viewport } from '../platform/screen';
import { Slider } from '../platform/screen/slider';
import { defineOwnClasses } from '../ui';

const makeWrite = vi.fn();
/**
 * Turns each write into "type text detail". The trim drops the space left by an empty detail, so a
 * day reads "mon 0".
 */
const sent = () =>
  makeWrite.mock.calls.map(([, { type, text, detail }]) => `${type} ${text} ${detail}`.trim());

beforeEach(() => {
  localStorage.clear();
  localStorage.setItem('optimal_volume', '150');
  // Any key looked up in the global texts gives its own name, so no catalogue is needed.
  globalThis.s = new Proxy({}, { get: (_, key) => String(key) });
  defineOwnClasses();
  makeWrite.mockClear();
  bindWith({
    net: { makeWrite, storeSQMData: vi.fn() },
    onboarding: { isSignedOut: () => true, showWizardNextButton: vi.fn() },
    notifications: { downloadNotificationSingle: vi.fn() },
  });
  QVApp.preferences.createPreferenceStore();
  viewport.removeAll();
});

async function open(id: string, pane: object): Promise<void> {
  viewport.add({ layout: 'fit', items: [pane] });
  await vi.waitFor(() => expect(find(id)).toBeTruthy());
}

const pressed = (id: string) =>
  [...find(id)!.element.querySelectorAll('[aria-pressed="true"]')].map(button => button.id).join(' ');

/**
 * Setting the value of an input by code fires no events, so both that a drag would cause are sent
 * by hand.
 */
function moveSlider(place: number): void {
  const input = find('time_slider')!.element.querySelector('input')!;
  input.value = String(place);
  for (const event of ['input', 'change']) input.dispatchEvent(new Event(event, { bubbles: true }));
}

test('the questionnaire shows the stored days, and the best time until the user chooses another', async () => {
  QVApp.preferences.setPreference('quorva_managed_schedule', { text: '0' });
  const { loadSchedule2, loadSchedule2Container, updateSchedTime } = QVApp.settings;
  await open('time_slider', loadSchedule2Container('register', loadSchedule2('register')));
  // Opening alone sends nothing here.
  expect([pressed('schedule_days'), sent()]).toEqual(['mon wed fri', []]);
  find('mon')!.element.click();
  find('sun')!.element.click();
  expect([pressed('schedule_days'), sent()]).toEqual(['wed fri sun', ['mon 0', 'sun 1']]);

  const shown = () => find('slidervalue')!.element.querySelector('.first')!.textContent;
  localStorage.setItem('optimal_volume', '180');
  updateSchedTime();
  await vi.waitFor(() => expect([shown(), sent().at(-1)]).toEqual(['180', 'total_time_available 180']));
  moveSlider(100);
  expect([shown(), sent().at(-1)]).toEqual(['905', 'total_time_available 905']);
  // After the user's own choice a new best time of 400 still moves the slider to 66, but the
  // minutes shown and the last answer stay at 905.
  localStorage.setItem('optimal_volume', '400');
  updateSchedTime();
  await vi.waitFor(() => expect(find('time_slider', Slider)!.getValue()).toBe(66));
  expect([shown(), sent().at(-1)]).toEqual(['905', 'total_time_available 905']);
});
