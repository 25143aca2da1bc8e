/*
 * Plays through what a new user meets after signing up: the guide, the question about fitness
 * tests beneath it, and the first tests themselves. Network, notifications and account are
 * replaced in part by mocks, and the clock stands still, so delayed steps need moveClock. The
 * screen is emptied before each test, but has_greeted in the guide's module stays true once a
 * guide was shown. The order of the tests therefore matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { joints } from '../../../protocol/default_answers';
import library from '../../../simulator/data/exercises.json';
import fitness_tests from '../../../simulator/data/fitness_tests.json';
import { bindWith, standIn } from '../../../tests/neighbours';
import { QVApp } from '../../app';
import { setKnown } from '../../common/device';
import { Carousel, find, openBoxes, viewport } from '../../platform/screen';
import { writeStored } from '../../platform/storage';
import { moveClock, stopClock } from '../../platform/tasks';
import { createPreferenceStore, setPreference } from '../../preferences';
import { onBackKeyDown } from '../../shell/back_key';
import { openGuide } from './app_guide';
import { askForTests } from './tests_prompt';
import { prepareTests } from './tests_questionnaire';

const openTrainingOnce = vi.fn();
const isOnline = vi.fn(() => true);
const askWhenToRemind = vi.fn();
const saveAccountSetting = vi.fn();

beforeEach(() => {
  // Comes before the mocks are cleared: a guide that an earlier test left open calls
  // openTrainingOnce when it is destroyed, and that call must not count in the next test.
  viewport.removeAll();
  vi.clearAllMocks();
  // Clearing the mocks forgets their calls but not their return values, so the false from the test
  // without a connection would otherwise last.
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

/**
 * Relies on the carousel making the slots of all pages but the front one inert. Without a guide
 * the result is undefined.
 */
const pageInFront = () => document.querySelector('#app_guide_carousel .q-slot:not([inert]) > *')?.id;
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)!.click();
/**
 * On the first three pages this turns to the next one; on the last it schedules the reminder and
 * closes the guide.
 */
const tapNext = () => tap(`#${pageInFront()} .primary_button`);
const answerBox = (answer: string) => openBoxes().at(-1)!.close(answer);

/** Goes to the guide's last page, where the time of the reminder is asked for. */
function openReminderPage(): void {
  openGuide(openTrainingOnce);
  // Three taps lead from the first page to the fourth. One more would already schedule the
  // reminder.
  for (let page = 1; page < 4; page++) tapNext();
  expect(pageInFront()).toBe('app_guide_page_workout_reminders');
}

// First, since nobody has been greeted yet.
test('a user who signed up on another day leaves the question about tests by the back key', () => {
  // has_greeted is still false here, so the back key destroys the question instead of reopening
  // the guide.
  askForTests();
  onBackKeyDown();
  expect([find('auth_wizard_prompt'), find('app_guide_page')]).toEqual([undefined, undefined]);
});

// The back key is pressed four times: three presses lead from the fourth page to the first, and
// the last one closes the guide.
test.each([
  ['a reminder', () => tapNext(), { notification_intensity: 2, workout_reminder_time: '07:30' }],
  ['no reminder', () => tap('.app_guide_page .text_button'), { notification_intensity: 1 }],
  ['the back key', () => [1, 2, 3, 4].forEach(onBackKeyDown), { notification_intensity: 1 }],
])('the experience opens once the guide is closed, by %s', (_, close, saved) => {
  openReminderPage();
  askForTests();
  // Differs from the preset 09:00, so the saved time can only come from the field.
  document.querySelector<HTMLInputElement>('#workout_reminder_time')!.value = '07:30';
  expect(openTrainingOnce).not.toHaveBeenCalled();
  close();
  // The app opens when the guide is destroyed, which comes after it has slid out.
  moveClock(350);
  expect(openTrainingOnce).toHaveBeenCalledTimes(1);
  // Of several calls with the same key the last one wins. The 1 that openGuide saves at first thus
  // gives way to the 2 when a reminder is scheduled.
  expect(Object.fromEntries(saveAccountSetting.mock.calls)).toEqual(saved);
});

test('the greeting shows a first name as text, and no more than its beginning', () => {
  // The first word has 19 characters and is cut to 15, "<b>Ann</b>-Marg", before the dots are
  // added. The second word is dropped at the space.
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
  // "no" has to come first, since the calls add up over both rounds: 0 after the first, 1 after
  // the second.
  for (const [answer, asked] of [
    ['no', 0],
    ['yes', 1],
  ] as const) {
    askForTests();
    tap('#auth_wizard_prompt_start_workout');
    answerBox(answer);
    // After "yes" the question is hidden only 500 ms later and then slides out; 850 ms cover both.
    moveClock(850);
    expect([askWhenToRemind.mock.calls.length, find('auth_wizard_prompt')]).toEqual([asked, undefined]);
  }
});

test('joints can be left out beneath the question, and a user who then skips the tests trains without them', async () => {
  const downloadDay = vi.fn();
  standIn({ plan: { downloadDay }, preferences: { whenPreferencesArrived: () => Promise.resolve(true) } });
  askForTests();
  tap('#joints_before_tests .text_button');
  await vi.waitFor(() => expect(find('joints_toggle_hips')).toBeDefined());
  tap('#auth_wizard_prompt_start_workout');
  answerBox('no');
  moveClock(350);
  // The download starts when the joints' field is destroyed along with the question, and then
  // waits for a promise, which moving the clock does not settle.
  await vi.waitFor(() => expect(downloadDay).toHaveBeenCalled());
});

test('without a connection the question stays, and says why', () => {
  isOnline.mockReturnValue(false);
  askForTests();
  tap('#auth_wizard_prompt_tailor_more');
  expect(openBoxes().at(-1)?.element.textContent).toContain('dialogs_body_text_no_internet');
  // The button must stay usable, so that the user can try again once there is a connection.
  expect(find('auth_wizard_prompt_tailor_more')?.isDisabled).toBe(false);
});

/** Opens the first tests for a user who spares these joints, and tells which of them are asked. */
async function testsAsked(spared: readonly string[]): Promise<number[]> {
  // Fresh stores for each call, since one test calls this twice and compares the results.
  createPreferenceStore();
  QVApp.fitness_tests.createTestStores();
  for (const joint of joints) setPreference(joint, { text: spared.includes(joint) ? '1' : '0' });
  const openTests = await prepareTests();
  openTests();
  const panes = find('wizard_carousel', Carousel)!.own.questions.map(({ pane }) => `${pane.id}`);
  // Only the page before each test has such an id: "fit_test_prep_847" gives 847, while the tests
  // themselves and the last page give nothing.
  return panes.flatMap(id => /^fit_test_prep_(\d+)/.exec(id)?.slice(1).map(Number) ?? []);
}

test.each(joints)('the first tests load no %s that are spared, as the server has it', async joint => {
  const all = await testsAsked([]);
  expect(all).toEqual([847, 854, 148, 887]);
  // Works out the expected result from the simulator's data instead of the table in the
  // questionnaire. A test without joints of its own takes those of the exercises at its levels.
  // The data names joints in the singular, so "hips" is cut to "hip".
  const isHarmless = (id: number) => {
    const { levels = [], joints } = fitness_tests.find(each => each.id === id)!;
    const loaded = joints ?? library.flatMap(row => (levels.includes(row.ex_id) ? row.joints : []));
    return !loaded.includes(joint.slice(0, -1));
  };
  expect(await testsAsked([joint])).toEqual(all.filter(isHarmless));
});

test('where every test loads a spared joint, the way leads to the last page and ends there', async () => {
  // Hips rule out 847 and 887, shoulders 854 and 148, so only the closing page is left.
  expect(await testsAsked(['hips', 'shoulders'])).toEqual([]);
  const sheet = find('wizard_carousel_sheet')!;
  expect(sheet.hasClass('wizard_next_button_container_finish')).toBe(true);
  expect(find('wizard_questions_carousel')!.hasClass('wizard_questions_darkbackground')).toBe(false);
});
