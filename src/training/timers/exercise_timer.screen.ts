/*
 * Runs set timers on a built page, from startSetTimer to the digits and buttons of the sheet, with
 * the clock mostly moved by hand and the workout mocked. A countdown returns its set through
 * tickSet, so most tests read what that was given. Session, stores and sheet are set up afresh
 * before each test; restart imitates a closed app by keeping the storage and dropping the sheet.
 * Expected times allow for a countdown that begins about a third of a second after the call.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../../tests/neighbours';
import { QVApp } from '../../app';
import { setViewedDay, startToday } from '../../common/days';
import { findStore } from '../../platform/data';
import { type Carousel, find, openBoxes, viewport } from '../../platform/screen';
import { readStored, writeStored } from '../../platform/storage';
import { moveClock, resetClock, stopClock } from '../../platform/tasks';
import { createDayStores } from '../plan';
import type { ExerciseInfo } from '../session/exercises';
import { at_rest, change, is_set_timer_running } from '../session/session';
import { bringInFront, workOn } from '../session/steps';
import * as timers from '.';
import { createTimerSheet } from './timer_controls';
import '../../platform/phone';

await timers.loadTimers();

const day = '2026-03-09';
const tickSet = vi.fn();
const saveAccountSetting = vi.fn();

beforeEach(() => {
  stopClock(`${day}T10:00:00`);
  vi.clearAllMocks();
  bindWith({
    workout: {
      tickSet,
      textsOfSet: () => ({ performance_button: '12 reps' }),
    },
    plan: { measurementFormat: () => ({ print_suffix_en: 'sec' }), timerMeasurement: () => 'time' },
    account: { saveAccountSetting },
    preferences: { preferenceText: () => undefined },
    net: { reportUsage: vi.fn() },
    ui: { changeFloatingBar: vi.fn() },
  });
  setViewedDay(day, day);
  change(() => at_rest);
  createDayStores();
  const exercise = (ex_ord: number, more: object) => ({
    ex_ord,
    ex_index: ex_ord,
    ex_name: `Exercise ${ex_ord}`,
    tot_inst: 2,
    rest: 90,
    prescribed_mod: 'strength',
    protocol: { 1: { recorded: 1, time: '30' }, 2: { recorded: 0, time: '30' } },
    ...more,
  });
  findStore<ExerciseInfo>('exercises_store')!.replaceAll([exercise(11, {}), exercise(12, { two_sided: 1 })]);
  // The listener keeps the session in step with the carousel, so setActive in a test also puts
  // that exercise in front.
  viewport.add({
    type: 'carousel',
    id: 'exercises_carousel',
    full_screen: true,
    items: [11, 12].map((ex_ord, place) => ({
      own: { ex_ord, card_number: place + 1 },
    })),
    listeners: { activechange: (_, card) => change(bringInFront(card.own.ex_ord)) },
  });
  change(bringInFront(11));
  createTimerSheet();
});

const cards = () => find('exercises_carousel') as Carousel;
/**
 * Looked up on each call, because some tests destroy the sheet and go on with a new one.
 */
const sheet = () => find('exercise_timer_container')!;
const digits = () => sheet().query('.timer_digits')!.textContent;
const tap = (button: string) => find(`exercise_timer_${button}`)!.element.click();
const rest = () => timers.startSetTimer('rest', 11, 1);
const after_rest = [11, 1, 'rest_end'];

// 1.5 s after the call some 88.8 s of the 90 are left, drawn as 1:29. The last minute on the clock
// runs far past the end, which must still yield a single call.
test('a rest shows over its card, counts by the clock and hands its set back once', () => {
  rest();
  moveClock(300);
  expect(sheet().isHidden).toBe(true);
  moveClock(1200);
  expect([sheet().isHidden, digits()]).toEqual([false, '1:29']);
  expect(find('exercise_timer_next_up')!.element.textContent).toContain('Exercise 11 | 12 reps');
  moveClock(88_000);
  expect([digits(), tickSet.mock.calls.length]).toEqual(['0:01', 0]);
  moveClock(60_000);
  expect(tickSet.mock.calls).toEqual([after_rest]);
  expect(readStored('timer_base_time')).toBeNull();
  tap('skip');
  expect(tickSet).toHaveBeenCalledTimes(1);
});

test('a pause holds the time, also by two quick taps; the rest goes on from there', () => {
  rest();
  moveClock(50_490);
  tap('pause');
  moveClock(200);
  // This tap comes 200 ms after the first and must not resume the rest, or it would run out within
  // the ten minutes that follow.
  tap('pause');
  moveClock(600_000);
  expect([digits(), tickSet.mock.calls.length]).toEqual(['0:40', 0]);
  tap('pause');
  expect(digits()).toBe('40');
  moveClock(39_500);
  expect(tickSet).not.toHaveBeenCalled();
  moveClock(1000);
  expect(tickSet).toHaveBeenCalledTimes(1);
});

test('the phone is told in how many seconds a rest ends, in case it sleeps by then, and of each pause', () => {
  const earlier = phone_test!.calls('timer').length;
  rest();
  moveClock(50_500);
  tap('pause');
  moveClock(600_000);
  tap('pause');
  const calls = phone_test!.calls('timer').slice(earlier);
  const [notice] = calls[1]!.arguments;
  expect(calls.map(({ operation, arguments: [given] }) => [operation, given])).toEqual([
    ['timer.schedule', expect.closeTo(90, 0)],
    ['timer.cancel', notice],
    ['timer.schedule', expect.closeTo(40, 0)],
  ]);
});

test('a rest that has run out beeps, unless the user wants no beep', () => {
  const beeps = () => phone_test!.calls('timer').filter(({ operation }) => operation === 'timer.beep').length;
  const earlier = beeps();
  rest();
  moveClock(95_000);
  expect(beeps()).toBe(earlier + 1);
  writeStored('timer_beep_disabled', 'true');
  rest();
  moveClock(95_000);
  expect(beeps()).toBe(earlier + 1);
});

// The main workout comes first, so that the later false means a question that was hidden and not
// one that never loaded. The rating block is loaded late, hence the wait; hiding it happens within
// the call.
test.each(['warm_up', 'cool_down'])(
  'how hard a set was is asked in the workout proper, and not in the %s',
  async phase => {
    writeStored('adaptive_progression_on', 'true');
    const exercise = findStore<ExerciseInfo>('exercises_store')!.at(0)!;
    const isAsked = () => find('recommendation_feedback')?.isHidden === false;
    exercise.set('ex_phase_class', 'main_workout');
    rest();
    await vi.waitFor(() => expect(isAsked()).toBe(true));
    exercise.set('ex_phase_class', phase);
    rest();
    expect(isAsked()).toBe(false);
  },
);

test('the ring is as full as the rest is over, and only turns, which costs the page no frame', () => {
  const halves = () =>
    [...sheet().element.querySelectorAll('.timer_half > i, .timer_end')].map(part => {
      const { a, b } = new DOMMatrix(getComputedStyle(part).transform);
      // atan2 gives -180 to 180 degrees; adding 360 before the remainder turns -120 into 240.
      return Math.round((Math.atan2(b, a) * 180) / Math.PI + 360) % 360;
    });
  rest();
  // It begins a moment after its set.
  moveClock(30_500);
  tap('pause');
  // 30 of 90 s are 120 of 360 degrees, all in the first half. At 60 s that half stands full at 180
  // and the second has turned by 60.
  expect(halves()).toEqual([120, 0, 120]);
  moveClock(1000);
  tap('pause');
  moveClock(30_000);
  tap('pause');
  expect(halves()).toEqual([180, 60, 240]);
  const moving = sheet().element.getAnimations({ subtree: true });
  const moved = moving.flatMap(({ effect }) =>
    (effect as KeyframeEffect).getKeyframes().flatMap(Object.keys),
  );
  // Apart from transform these are keys that getKeyframes itself adds, so no other style is
  // animated.
  expect([...new Set(moved)].sort()).toEqual([
    'composite',
    'computedOffset',
    'easing',
    'offset',
    'transform',
  ]);
});

test('a clock that is put back in a rest makes it no longer', async () => {
  // Time really passes here, and Date.now is then put an hour back. A rest counted by it would
  // gain 3600 s; counted by steadyTime it reaches 1:28 a second later.
  resetClock();
  rest();
  await vi.waitFor(() => expect(digits()).toBe('1:29'), 3000);
  const an_hour_ago = Date.now() - 3_600_000;
  const clock = vi.spyOn(Date, 'now').mockReturnValue(an_hour_ago);
  await vi.waitFor(() => expect(digits()).toBe('1:28'), 2000);
  clock.mockRestore();
});

test('the message that a timer still runs leaves with the timer', () => {
  rest();
  QVApp.ui.tellTimerIsRunning();
  expect(openBoxes()).toHaveLength(1);
  timers.hideTimer(true);
  expect(openBoxes()).toEqual([]);
});

test('a skip counts once, even in the first half second, and the next one needs a moment', () => {
  rest();
  tap('skip');
  // This rest starts in the same instant as the skip before it, so the tap that follows is
  // ignored. 2.5 s later a skip counts again.
  rest();
  tap('skip');
  moveClock(1500);
  expect(tickSet).toHaveBeenCalledTimes(1);
  moveClock(1000);
  tap('skip');
  expect(tickSet).toHaveBeenCalledTimes(2);
  timers.hideTimer(true);
  moveClock(100_000);
  expect([tickSet.mock.calls.length, sheet().isHidden, is_set_timer_running]).toEqual([2, true, false]);
});

test('timers can be switched off, in the open settings too; a late answer leaves the next timer alone', () => {
  const renewPage = vi.fn();
  standIn({ settings: { renewPage } });
  rest();
  moveClock(1000);
  tap('disable');
  // The question stays open while the rest runs out and a performance timer starts. A yes still
  // saves the setting, but the old rest can't be ended again: endCountdown finds no set for a
  // timer that isn't the current one.
  moveClock(100_000);
  timers.startSetTimer('performance', 11, 2);
  moveClock(1000);
  openBoxes()[0]!.close('yes');
  expect(saveAccountSetting.mock.calls).toEqual([['timer_rest_disabled', 'true']]);
  expect(renewPage).toHaveBeenCalledOnce();
  expect(tickSet.mock.calls).toEqual([after_rest]);
  writeStored('timer_rest_disabled', 'true');
  rest();
  expect(tickSet).toHaveBeenCalledTimes(2);
});

test('no rest wanted means no pause between two sides', () => {
  standIn({ preferences: { preferenceText: type => (type === 'strength' ? '0' : undefined) } });
  cards().setActive(1, false);
  const perform = (phase: number) => {
    change(workOn({ ex_ord: 12, instance: 1, phase }));
    timers.startSetTimer('performance', 12, 1);
  };
  perform(1);
  moveClock(700);
  expect(digits()).toBe('30');
  moveClock(30_000);
  tickSet.mockClear();
  // Phase 2 is the pause between the sides; it has to end within the call, with the clock unmoved.
  perform(2);
  expect(tickSet.mock.calls).toEqual([[12, 1, 'performance_end']]);
});

// Skipped at 20.5 s, the set has run for about 20.2 s, which is rounded to 20 and kept. At 2.5 s
// it counts as done and keepPart isn't called; switching off returns performance_off before it
// gets there.
test.each<[string, string, number | undefined, number, unknown[]]>([
  ['a set that is skipped holds what was done', 'skip', undefined, 20_500, [20]],
  ['a user who skips at once had done it', 'skip', undefined, 2500, []],
  ['so does a second side', 'skip', 3, 20_500, [20]],
  ['which counts as the first if it is skipped at once', 'skip', 3, 2500, []],
  ['a user who wants no timers goes on without', 'disable', undefined, 20_500, []],
])('%s', (_, button, phase, time, kept) => {
  const keepPart = vi.fn();
  standIn({ workout: { keepPart, fillCards: vi.fn() }, settings: { renewPage: vi.fn() } });
  change(workOn({ ex_ord: 11, instance: 1, phase }));
  timers.startSetTimer('performance', 11, 1);
  moveClock(time);
  tap(button);
  openBoxes()[0]?.close('yes');
  expect([keepPart.mock.calls.map(([, , done]) => done), tickSet.mock.calls.length]).toEqual([kept, 1]);
});

/** What a restart leaves: storage, and new screens. */
function restart(): void {
  // Copied first, since the end of a timer removes stored keys such as timer_base_time. Written
  // back last, they are what the next start finds.
  const stored = { ...localStorage };
  timers.hideTimer(true);
  tap('skip');
  sheet().destroy();
  tickSet.mockClear();
  for (const [key, value] of Object.entries(stored)) writeStored(key, value);
}

test('a rest goes on after a restart, also one that had hardly begun, and one that has run out ends', () => {
  rest();
  moveClock(100);
  restart();
  moveClock(30_400);
  timers.bringTimerAlong();
  timers.bringTimerAlong();
  moveClock(0);
  expect([digits(), sheet().isHidden]).toEqual(['1:00', false]);

  restart();
  moveClock(100_000);
  timers.bringTimerAlong();
  // An overdue timer from before a restart stands at 0:00 for 1000 ms before it ends, so there is
  // no call after 900 ms and one after 1900.
  moveClock(900);
  expect([digits(), tickSet.mock.calls.length]).toEqual(['0:00', 0]);
  moveClock(1000);
  expect(tickSet.mock.calls).toEqual([after_rest]);
});

test('a pause holds after a restart, for as long as the user likes', () => {
  rest();
  moveClock(30_500);
  tap('pause');
  restart();
  // The moment of the pause comes back with the timer, so the hour away isn't counted: about 59.8
  // s are left, drawn as 1:00 until the tap.
  moveClock(3_600_000);
  timers.bringTimerAlong();
  moveClock(5000);
  expect([digits(), sheet().isHidden, tickSet.mock.calls.length]).toEqual(['1:00', false, 0]);
  tap('pause');
  moveClock(10_000);
  expect(digits()).toBe('50');
});

/**
 * Gives exercise 11 two intervals of 30 s work and 30 s active rest. Its protocol type lets a
 * phase begin where the last one ended, and not when the app wakes.
 */
function beIntervals(): void {
  const set = { recorded: 1, time: '30', active_rest: '30' };
  const intervals = {
    protocol_type: 'cardio_intervals',
    protocol: { 1: set, 2: { ...set, recorded: 0 } },
  } as const;
  findStore<ExerciseInfo>('exercises_store')!.at(0)!.set(intervals);
}

test('intervals have gone on while the phone slept, and are found in the one that is due', () => {
  beIntervals();
  const perform = () => {
    change(workOn({ ex_ord: 11, instance: 1, phase: 2 }));
    timers.startSetTimer('performance', 11, 1);
  };
  perform();
  moveClock(5000);
  restart();
  // phase_end is set only while tickSet runs, so the next phase has to start inside it to take
  // over that time.
  tickSet.mockImplementation(perform);
  // 80 s in, two phases are over. The third runs from about 61 s to 91 s, so at 81.5 s some 9.5 s
  // are left, drawn as 10.
  moveClock(75_000);
  timers.bringTimerAlong();
  moveClock(1000);
  moveClock(500);
  // Each phase takes 30 s, and begins half a second after the one before.
  expect([tickSet.mock.calls.length, digits()]).toEqual([2, '10']);
});

test.each([
  ['within an hour those behind it follow', 0.9, 'performance_end'],
  ['hours later it alone counts', 1.1, 'performance_off'],
])('of an interval whose end nobody saw: %s', (_, hours, event) => {
  beIntervals();
  change(workOn({ ex_ord: 11, instance: 1, phase: 4 }));
  timers.startSetTimer('performance', 11, 1);
  moveClock(5000);
  restart();
  moveClock(hours * 3_600_000);
  timers.bringTimerAlong();
  moveClock(1000);
  expect(tickSet.mock.calls[0]).toEqual([11, 1, event]);
});

test('after a restart a rest belongs to its exercise, wherever that stands by then', () => {
  rest();
  moveClock(5000);
  restart();
  const store = findStore<ExerciseInfo>('exercises_store')!;
  // The newcomer takes index 0, ahead of exercise 11, so the rest has to be matched by ex_ord and
  // not by place.
  store.add({ ...store.at(0)!.data(), id: 'new', ex_ord: 13, ex_index: 0 });
  timers.bringTimerAlong();
  moveClock(100_000);
  expect(tickSet.mock.calls).toEqual([after_rest]);
});

test('a running timer takes the new sheet when the screen is built anew', () => {
  rest();
  moveClock(20_500);
  // Without a restart the countdown is still in memory and needs just a sheet. 21.5 s after the
  // call about 68.8 s are left, drawn as 1:09.
  sheet().destroy();
  timers.bringTimerAlong();
  moveClock(1000);
  expect([digits(), sheet().isHidden]).toEqual(['1:09', false]);
});

test.each<[string, () => void]>([
  ['the next day', () => [moveClock(86_400_000), startToday()]],
  ['without its exercise', () => findStore('exercises_store')!.removeAt(0)],
])('nothing comes back %s, and the next set starts afresh', (_, change) => {
  rest();
  moveClock(5000);
  restart();
  // The parameter hides the imported change: this runs the step of the row, not a change to the
  // session.
  change();
  timers.bringTimerAlong();
  moveClock(1000);
  expect([readStored('timer_ex_ord'), readStored('two_sided_counter'), is_set_timer_running]).toEqual([
    null,
    null,
    false,
  ]);
});
