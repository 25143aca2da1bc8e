/*
 * Runs the checks before and after a workout on a real training screen, with the network replaced
 * by a mock. Each test starts from a day of one exercise, shows a check or stores a date, and then
 * looks at the bar, the front page or the buttons. The questions load late, so tests that use
 * their buttons have to wait for them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../../tests/neighbours';
import { QVApp } from '../../app';
import { startToday } from '../../common/days';
import { setKnown } from '../../common/device';
import { findStore } from '../../platform/data';
import { formatYmd } from '../../platform/dates';
import type { ExerciseInfo } from '../session/exercises';
import '../../platform/phone';
import { find } from '../../platform/screen';
import { writeStored } from '../../platform/storage';
import { createDayStores } from '../plan';
import { createTimerSheet } from '../timers/timer_controls';

const post = vi.fn(async () => ({ ok: true, status: 200, text: 'false' }));
const today = formatYmd(new Date());

beforeEach(() => {
  // The tests share this mock, and its calls would otherwise add up from one to the next.
  post.mockClear();
  setKnown({ device_type: 'Phone' });
  bindWith({
    // Nothing of what has time comes before these tests end.
    net: { post, reportUsage: vi.fn(), isOnline: () => true },
    preferences: { preferenceText: () => undefined },
    exercises: { showInformation: vi.fn() },
  });
  startToday();
  QVApp.fitness_tests.createTestStores();
  createDayStores();
  const day = findStore<ExerciseInfo>('exercises_store')!;
  // Without an exercise in the day, `showCheck` returns before it shows anything.
  day.add({ ex_ord: 1, ex_name: 'Squat', tot_inst: 1, protocol: { 1: { recorded: '0' } } });
  QVApp.ui.prepareMainView();
  QVApp.workout.buildTrainingScreen();
  QVApp.workout.showExercise(1);
});

/** What the bar over the cards says; nothing while it is away. */
function bar(): string | undefined {
  const shown = find('floating_backbutton_navbar')!;
  return shown.isHidden ? undefined : shown.query('.q-title')!.textContent!;
}

test('a user who starts at once is offered the tests of the day, too', () => {
  // The setup alone has led to this request: `prepareChecks` asks for due tests as it makes the
  // place for the checks, before one is shown.
  expect(post).toHaveBeenCalledWith(expect.stringContaining('fitness_tests'), expect.anything());
});

test('the bar names a check, also over a rest, and lets go of it when the check is switched off', () => {
  const title = 'workout_calibration_header_recovery';
  QVApp.checks.showCheck('preworkout');
  expect(bar()).toBe(title);
  QVApp.checks.hideCheck();
  // The bar stays, with no title; `undefined` would mean that it is hidden, as during the rest
  // below.
  expect(bar()).toBe('');
  createTimerSheet();
  find('exercise_timer_container')!.show();
  expect(bar()).toBeUndefined();
  QVApp.checks.showCheck('preworkout');
  expect(bar()).toBe(title);
});

test('a question that waits behind the exercise list has no room for the plan', () => {
  QVApp.workout.showExerciseList();
  QVApp.checks.showCheck('preworkout');
  // `roomForPlan` gives a page only while the check is in front, even on a phone where one is
  // shown.
  expect(QVApp.checks.roomForPlan()).toBeUndefined();
});

test('the tests of the day wait behind the question before them, also while that is still coming', () => {
  QVApp.checks.showCheck('preworkout');
  QVApp.checks.addTestCheck({ content: 'Do fitness tests' });
  // The page of the question holds this id while its code is still loading, and `addTestCheck`
  // brings the tests forward only if they are the check asked for.
  expect(QVApp.checks.checkPage()?.id).toBe('feeling_sheet');
});

test.each([
  ['due', {}, 'adaptive_testing_holder'],
  ['taken', { fit_test_prompt_today_completed: today }, undefined],
])('who skips the question comes to what is next, with tests that are %s', async (_, more, next) => {
  // Stored before the skip, because `goOnToExercises` decides only then whether tests are due.
  for (const [key, value] of Object.entries({ fit_test_prompt_today: today, ...more }))
    writeStored(key, value);
  // Asked for twice, the question comes at once.
  for (const _time of [1, 2]) QVApp.checks.showCheck('preworkout');
  await vi.waitFor(() => expect(find('skip_check_in')).toBeDefined());
  find('skip_check_in')!.element.click();
  // With the tests taken, the check closes and there is no page at all.
  await vi.waitFor(() => expect(QVApp.checks.checkPage()?.id).toBe(next));
});

test.each([
  ['postworkout', 'postworkout_feeling_date'],
  ['preworkout', 'muscles_recovery_selected_date'],
] as const)('who comes back to the question with an answer for the %s may go on', async (view, answered) => {
  writeStored(answered, today);
  // The first call opens the check, the second finds it open and loads the questions without
  // waiting for idle time.
  for (const _time of [1, 2]) QVApp.checks.showCheck(view);
  await vi.waitFor(() => expect(find('wizard_next_button')).toBeDefined());
  // Today's stored answer puts the button to go on where skipping was offered.
  expect(find('skip_check_in')).toBeUndefined();
});
