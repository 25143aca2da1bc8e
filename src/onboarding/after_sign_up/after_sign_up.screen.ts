import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../../tests/neighbours';
import { setKnown } from '../../common/device';
import { find, openBoxes, viewport } from '../../platform/screen';
import { writeStored } from '../../platform/storage';
import { moveClock, stopClock } from '../../platform/tasks';
import { onBackKeyDown } from '../../shell/back_key';
import { openGuide } from './app_guide';
import { askForTests } from './tests_prompt';

const openTrainingOnce = vi.fn();
const isOnline = vi.fn(() => true);
const askWhenToRemind = vi.fn();
const saveAccountSetting = vi.fn();

beforeEach(() => {
  viewport.removeAll();
  vi.clearAllMocks();
  isOnline.mockReturnValue(true);
  setKnown({ app_horizontal_version: '', current_lang: 'en' });
  bindWith({
    net: { reportUsage: vi.fn(), isOnline },
    notifications: {
      noteTestsOffered: vi.fn(),
      forgetTestReminder: vi.fn(),
      askWhenToRemind,
      scheduleNotificationsForWeek: vi.fn(),
    },
    account: { saveAccountSetting },
  });
  stopClock();
});

const pageInFront = () => document.querySelector('#app_guide_carousel .q-slot:not([inert]) > *')?.id;
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)!.click();
const tapNext = () => tap(`#${pageInFront()} .primary_button`);
const answerBox = (answer: string) => openBoxes().at(-1)!.close(answer);

/** Goes to the guide's last page, where the time of the reminder is asked for. */
function openReminderPage(): void {
  openGuide(openTrainingOnce);
  for (let page = 1; page < 4; page++) tapNext();
  expect(pageInFront()).toBe('app_guide_page_workout_reminders');
}

// First, since nobody has been greeted yet.
test('a user who signed up on another day leaves the question about tests by the back key', () => {
  askForTests();
  onBackKeyDown();
  expect([find('auth_wizard_prompt'), find('app_guide_page')]).toEqual([undefined, undefined]);
});

test.each([
  ['a reminder', () => tapNext(), { notification_intensity: 2, workout_reminder_time: '07:30' }],
  ['no reminder', () => tap('.app_guide_page .text_button'), { notification_intensity: 1 }],
  ['the back key', () => [1, 2, 3, 4].forEach(onBackKeyDown), { notification_intensity: 1 }],
])('the experience opens once the guide is closed, by %s', (_, close, saved) => {
  openReminderPage();
  askForTests();
  document.querySelector<HTMLInputElement>('#workout_reminder_time')!.value = '07:30';
  expect(openTrainingOnce).not.toHaveBeenCalled();
  close();
  moveClock(350);
  expect(openTrainingOnce).toHaveBeenCalledTimes(1);
  expect(Object.fromEntries(saveAccountSetting.mock.calls)).toEqual(saved);
});

test('the greeting shows a first name as text, and no more than its beginning', () => {
  writeStored('user_name', '<b>Ann</b>-Margaret Miller');
  openGuide(openTrainingOnce);
  expect(find('app_guide_page_1')!.element.textContent).toContain(
    'basic_words_hello <b>Ann</b>-Marg...app_guide',
  );
});

test('from the question about tests one step back leads to the last page of the guide', () => {
  openReminderPage();
  askForTests();
  tapNext();
  moveClock(350);
  onBackKeyDown();
  expect(pageInFront()).toBe('app_guide_page_workout_reminders');
  expect(find('auth_wizard_prompt')).toBeDefined();
});

test('a user who skips the tests can be reminded of them', () => {
  for (const [answer, asked] of [
    ['no', 0],
    ['yes', 1],
  ] as const) {
    askForTests();
    tap('#auth_wizard_prompt_start_workout');
    answerBox(answer);
    moveClock(850);
    expect([askWhenToRemind.mock.calls.length, find('auth_wizard_prompt')]).toEqual([asked, undefined]);
  }
});

test('without a connection the question stays, and says why', () => {
  isOnline.mockReturnValue(false);
  askForTests();
  tap('#auth_wizard_prompt_tailor_more');
  expect(openBoxes().at(-1)?.element.textContent).toContain('dialogs_body_text_no_internet');
  expect(find('auth_wizard_prompt_tailor_more')?.isDisabled).toBe(false);
});
