/*
 * Drives the set logging through its real cards, editor, keypad and timers in a browser, and
 * checks what the store holds, what is handed on to be sent and what the card shows. Before each
 * test the clock is stopped, the session put at rest and the same two exercises laid on the cards,
 * so a test moves time itself with moveClock. Taps go through the buttons as a user's would, while
 * sending, usage reports and messages are mocks whose calls are read afterwards. The last test
 * compares the app, step by step, with a small model of what a user expects, over many random
 * histories.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { bind } from '../../../app';
import { setViewedDay, startToday } from '../../../common/days';
import * as stored from '../../../common/stored';
import { findStore } from '../../../platform/data';
import { Carousel, find, type KeypadField, theKeypad, viewport } from '../../../platform/screen';
import { readStored, writeStored } from '../../../platform/storage';
import { moveClock, now, stopClock } from '../../../platform/tasks';
import { defineOwnClasses } from '../../../ui/component_classes';
import * as checks from '../../checks';
import * as completion from '../../completion';
import * as plan from '../../plan';
import type { ExerciseInfo } from '../../session/exercises';
import { at_rest, change, is_editing_set, is_set_timer_running } from '../../session/session';
import { bringInFront } from '../../session/steps';
import * as sound from '../../sound';
import * as timers from '../../timers';
import * as workout from '..';
import { cardTurned, showOnCard } from '../exercise_cards';
import { sendSetsOf } from './changed_sets';
import { showSetOnCard } from './set_controls';
import { addSet } from './set_editing';
import { finishEditing, openEditor } from './set_editor';
import '../../../platform/phone';
import { SeededRandom } from '../../../../tests/random';
import { raiseAppEvent } from '../../../platform/phone/app';

// Awaited at the top of the module, so that no test is registered before the timers are there.
await timers.loadTimers();

/**
 * The first argument of a call is the exercise as it is sent, with its protocol and a list of the
 * values that were typed. The tests read it from mock.calls and mock.lastCall.
 */
const sendSets = vi.fn();
const tellTimerIsRunning = vi.fn();
/**
 * With false the workout is not completed, so finishExercise goes on to the next exercise instead
 * of stopping at the completed card. Clearing the mocks in beforeEach empties the calls but keeps
 * this answer.
 */
const refreshCompletion = vi.fn(() => false);

/**
 * The print order puts the repetitions before the weight on the card and in the editor, although
 * the weight comes first here. The weight is therefore the last field, the one at which openEditor
 * starts when no place is given.
 */
const formats = [
  { protocol_type: 'set_rep', measurement_name: 'weight', print_order: 2, print_suffix: 'kg' },
  { protocol_type: 'set_rep', measurement_name: 'reps', print_order: 1, print_suffix: 'reps' },
  { protocol_type: 'cardio_intervals', measurement_name: 'time', print_order: 1, print_suffix: 'sec' },
  { protocol_type: 'cardio_intervals', measurement_name: 'active_rest', print_order: 2, print_suffix: 'sec' },
];

beforeEach(() => {
  // Its date is the day that sent sets are expected to carry in date_holder.
  stopClock('2026-03-09T10:00:00');
  vi.clearAllMocks();
  defineOwnClasses();
  // The code on trial reaches its neighbours through QVApp, so they are bound before any of it
  // runs. Workout, plan, timers, checks and sound are the real modules; completion is real but for
  // refreshCompletion.
  bind({
    workout,
    plan,
    timers,
    checks,
    sound,
    completion: { ...completion, refreshCompletion },
    exercises: { isHiitToday: () => false, showInformation: vi.fn(), removeExercise: vi.fn() },
    changes: { sendSets, takeBackMissed: vi.fn() },
    net: { reportUsage: vi.fn() },
    preferences: { preferenceText: () => undefined },
    ui: {
      changeFloatingBar: vi.fn(),
      tellTimerIsRunning,
      closeTimerMessage: vi.fn(),
    },
  });
  startToday();
  // The session belongs to a module and outlives a test: without this an editor or a timer of the
  // test before would still count as open or running here.
  change(() => at_rest);
  plan.createDayStores();
  // The interval type names the measurement that its timer counts, the other type has none. A tick
  // of exercise 7 is thus followed by a rest at most, while one of exercise 8 starts a countdown.
  const rows = formats.map(row => ({
    ...row,
    protocol_type_timer_measurement: row.protocol_type === 'set_rep' ? 'false' : 'time',
  }));
  plan.createFormatStore().replaceAll(rows);
  // Values are strings. 22.25 has more decimals than a card shows: the field offers 22.3, and the
  // tests check that the whole 22.25 is kept when nothing is typed.
  const set = { recorded: '0', reps: '12', weight: '22.25' };
  const interval = { recorded: '0', time: '20', active_rest: '10' };
  // The third set of exercise 7 lacks a weight. Once the editor saves an earlier set, it takes the
  // weight of that one, which is why later expectations have a value in the third place.
  store().replaceAll([
    {
      ex_ord: 7,
      ex_id: 70,
      ex_index: 1,
      tot_inst: 3,
      protocol_type: 'set_rep',
      protocol: { 1: set, 2: set, 3: { ...set, weight: '' } },
    },
    {
      ex_ord: 8,
      ex_id: 80,
      ex_index: 2,
      tot_inst: 2,
      protocol_type: 'cardio_intervals',
      protocol: { 1: interval, 2: interval },
    },
  ]);
  // Turning this carousel calls cardTurned, so that setActive in a test brings an exercise in
  // front as a swipe does.
  viewport.add({
    type: 'carousel.base',
    id: 'exercises_carousel',
    listeners: { turn: cardTurned },
  });
  for (const [i, record] of store().records().entries()) showOnCard(i + 1, record.data());
  // Comes before showSetOnCard, which notes a set as seen only for the exercise in front. A tap is
  // later matched to the set that was noted.
  change(bringInFront(7));
  showSetOnCard(7, 1);
});

const store = () => findStore<ExerciseInfo>('exercises_store')!;
const cards = () => find('exercises_carousel', Carousel)!;
/**
 * The index is the place in the store, not ex_ord. A set holds '0' as it came and 1 once it is
 * ticked, hence the conversion. Object.values goes through number keys in ascending order, so the
 * first result is set 1.
 */
const recorded = (i: number) =>
  Object.values(store().at(i)!.get('protocol')).map(set => Number(set.recorded));
const weights = () => Object.values(store().at(0)!.get('protocol')).map(set => set.weight);
const button = (id: string) => find(id)!.element;
/**
 * The first number on the button is that of the set: "(2/3)" gives 2. The match is an array of one
 * string, which Number turns into that number; without a match, null gives 0.
 */
const setShown = (card: number) => Number(/\d+/.exec(button(`completed_button${card}`).textContent));
/**
 * Fields exist while the editor of card 1 is open. Before that, or after it has closed, this is
 * undefined in spite of its type.
 */
const field = (name: string) => find(`protocolinputs1_perfName${name}`) as KeypadField;

test('a tick is kept and sent at once, then comes a rest, then the next set', () => {
  button('completed_button1').click();
  // The stopped clock leaves hardly any time between the two taps, so the second falls within the
  // time of a double tap and is dropped.
  button('completed_button1').click();
  expect(recorded(0)).toEqual([1, 0, 0]);
  expect(sendSets).toHaveBeenCalledTimes(1);
  expect(sendSets.mock.calls[0]![0]).toMatchObject({ ex_ord: 7, date_holder: '2026-03-09' });
  // Long enough for what a tick puts off by a frame. Loading the store then reads its kept copy,
  // which shows that the tick would survive the end of the app.
  moveClock(50);
  store().load();
  expect(recorded(0)).toEqual([1, 0, 0]);
  moveClock(700);
  expect(find('exercise_timer_container')!.isHidden).toBe(false);

  // Another exercise can be looked at meanwhile, but not ticked.
  cards().setActive(1);
  button('completed_button2').click();
  expect(tellTimerIsRunning).toHaveBeenCalledTimes(1);
  // Outlasts the rest, so the timer no longer runs. The tap on the other card has neither ticked
  // its set nor moved it on.
  moveClock(45_000);
  expect([recorded(1), setShown(2)]).toEqual([[0, 0], 1]);
  cards().setActive(0);
  showSetOnCard(7, 1);
  expect([setShown(1), is_set_timer_running]).toEqual([2, false]);
});

test('a set that is tapped again long after it was done keeps its time: the workout gets no longer', () => {
  const times = () => Object.values(store().at(0)!.get('protocol')).map(set => set.done_at);
  // A tick of set 3 records the sets before it too: all three get the same done_at, the present
  // moment as a string.
  workout.tickSet(7, 3, 'tap');
  const before = times();
  expect(before).toEqual(Array(3).fill(String(now())));
  // Ten minutes later the app has long gone on to the next exercise, so the first card has to be
  // brought back for the tap.
  moveClock(600_000);
  cards().setActive(0);
  moveClock(1000);
  button('completed_button1').click();
  moveClock(1000);
  // The repeated tap is still sent and still starts a rest; what stays as it was is done_at.
  expect([sendSets.mock.lastCall![0].ex_ord, is_set_timer_running, times()]).toEqual([7, true, before]);
});

test('the last rest of an exercise uncovers the next one, never again the one that is done', () => {
  workout.tickSet(7, 3, 'performance_end');
  moveClock(700);
  expect([cards().activeIndex, find('exercise_timer_container')!.isHidden]).toEqual([0, false]);
  // No time passes between the skip and the check. While the timer covers the card, leaveCard
  // leads on at once instead of showing the completed look for a while first.
  find('exercise_timer_skip')!.element.click();
  expect(cards().activeIndex).toBe(1);
});

test('a user who looks at the list when a rest ends is told, and finds the next set on the card', () => {
  globalThis.notifications_oneoff_display_content = { 3: {} };
  const showNotice = vi.fn();
  bind({ notifications: { showNotice } });
  // The empty page comes first and stands for the list, with the cards on the page behind it, out
  // of sight.
  viewport.add({ type: 'carousel', id: 'training_carousel', items: [{}, cards()] });
  button('completed_button1').click();
  moveClock(50_000);
  expect(showNotice.mock.calls).toEqual([['3', '7']]);
  expect([setShown(1), find('completed_button1')!.hasClass('just_ticked')]).toEqual([2, false]);
  // A global outlives the test, and later ones count on there being no notice to show.
  globalThis.notifications_oneoff_display_content = undefined;
});

test('one tap runs all intervals; what the timers tick is sent too; then the exercise is left', () => {
  cards().setActive(1);
  button('completed_button2').click();
  // The first interval takes 20 s and its rest 10 s, with some time around them for the timer to
  // change over. The second is recorded as its countdown starts, so both count as done here
  // although it still runs.
  moveClock(1000 + 20_000 + 500 + 10_000);
  expect([recorded(1), sendSets.mock.calls.length]).toEqual([[1, 1], 3]);
  // The user looks at the other exercise as the intervals end. finishExercise then marks the
  // finished card without leading on, and card 1 must neither move nor look completed.
  cards().setActive(0);
  moveClock(120_000);
  expect(refreshCompletion).toHaveBeenCalledTimes(1);
  expect([cards().activeIndex, setShown(1), find('exercise_tab1')!.hasClass('completed_exercise')]).toEqual([
    0,
    1,
    false,
  ]);
  // Sets that are done take no time any more.
  cards().setActive(1);
  // hasCountdown is false for a set that is recorded, so this tap has no countdown to start.
  button('completed_button2').click();
  moveClock(1000);
  expect(is_set_timer_running).toBe(false);
});

test.each([
  ['counts as nothing that was typed', {}, []],
  ['stays typed where it was', { planned_distance: '3.3' }, [{ set: 1, name: 'distance', value: '3.3' }]],
])('the way of a run that was stopped early follows its time, and %s', (_, planned, also_typed) => {
  // A planned_distance beside the distance marks that as typed by the user, and so decides whether
  // it is sent among the typed values. The distance itself follows the time in both cases: 5 * 20
  // / 30 = 3.33, kept as 3.3.
  const run = { recorded: '0', time: '30', distance: '5', ...planned };
  store()
    .at(0)!
    .set({ protocol_type: 'time_distance', protocol: { 1: run } });
  workout.keepPart({ ex_ord: 7, instance: 1 }, 'time', 20);
  expect(sendSets.mock.lastCall![0]).toMatchObject({
    protocol: { 1: { time: '20', distance: '3.3' } },
    typed: [{ set: 1, name: 'time', value: '20' }, ...also_typed],
  });
});

test('what is skipped holds the time that was done, and an interval that nobody has begun stays open', () => {
  cards().setActive(1);
  // Lets the running timer go on for that long, then skips what it is at.
  const skipAfter = (ms: number) => {
    moveClock(ms);
    find('exercise_timer_skip')!.element.click();
  };
  button('completed_button2').click();
  // The skip is kept in whole seconds: 12, as the expectation at the end of the test shows. The
  // rest that is skipped after 3 s is kept as 3 in the same way.
  skipAfter(350 + 12_300);
  skipAfter(3000);
  skipAfter(3000);
  expect([recorded(1), is_set_timer_running, setShown(2)]).toEqual([[1, 0], false, 2]);
  // A user who skips the first part at once has done all of it already.
  button('completed_button2').click();
  // Skipped this early, the part keeps its planned 20 s, and the rest its 10 s, instead of the few
  // seconds that passed. The set's done_at is the moment of the last skip, not that of the tap.
  skipAfter(2100);
  skipAfter(4000);
  expect(Object.values(store().at(1)!.get('protocol'))).toMatchObject([
    { recorded: 1, time: '12', active_rest: '3' },
    { recorded: 1, time: '20', active_rest: '10', done_at: String(now()) },
  ]);
});

test('on a day that is over, an exercise is done once its numbers were entered, and no timer starts', async () => {
  // The viewed day lies before today. isOver then keeps canCount from offering a countdown, and
  // makes typed numbers count as done.
  setViewedDay('2026-03-08', '2026-03-09');
  cards().setActive(1);
  // The card was drawn in beforeEach, when its day was still today and its button started a timer.
  // It has to be drawn anew to become a plain tick.
  showSetOnCard(8, 2);
  expect(button('completed_button2').textContent).toContain('1');
  button('performance_button2').click();
  await userEvent.type(find('protocolinputs2_perfNametime')!.query('input')!, '45');
  // No set of this exercise was done before, so withEntered records all of them, not just the one
  // that was typed into.
  finishEditing();
  moveClock(1000);
  expect([recorded(1), is_set_timer_running]).toEqual([[1, 1], false]);
  cards().setActive(0);
  // A tick, unlike typed numbers, speaks for the sets up to its own and leaves the later ones
  // open.
  button('completed_button1').click();
  moveClock(1000);
  expect([recorded(0), is_set_timer_running]).toEqual([[1, 0, 0], false]);
  // A correction of what was done says nothing of the rest.
  button('performance_button1').click();
  // The editor opens at set 2, the first open one. Going back leads to set 1, which is recorded:
  // typing there is a correction and records nothing more.
  button('setnumbers_previous1').click();
  field('weight').type('9');
  finishEditing();
  expect(recorded(0)).toEqual([1, 0, 0]);
  // After a tick the next one's numbers don't, either; those of the last one say that all is done.
  for (const done of [
    [1, 1, 0],
    [1, 1, 1],
  ]) {
    // Some sets are done by now, so the typed numbers record up to their own set: first set 2,
    // then set 3, which completes the exercise.
    button('performance_button1').click();
    field('weight').type('9');
    finishEditing();
    expect(recorded(0)).toEqual(done);
  }
  // Entering numbers for a past day must not start a workout today.
  expect(readStored('started_workout_real')).toBeNull();
});

test('a set added on a day that is over is open until it is entered, also where all others have just been', () => {
  setViewedDay('2026-03-08', '2026-03-09');
  // Types a weight into the set that the card shows, ends the editing in the given way, and lets
  // more time pass than a finished card takes to lead on.
  const enterAnd = (end: () => void) => {
    button('performance_button1').click();
    field('weight').type('9');
    end();
    moveClock(2000);
    return [recorded(0), cards().activeIndex];
  };
  // Saving comes before adding: the typed weight records the three sets, then the fourth joins
  // them open. With an open set the exercise isn't finished, and its card stays.
  expect(enterAnd(() => button('addset_ex1').click())).toEqual([[1, 1, 1, 0], 0]);
  expect(enterAnd(finishEditing)).toEqual([[1, 1, 1, 1], 1]);
});

test('an exercise that is added to a day that is over is done with all sets that are added to it there', () => {
  setViewedDay('2026-03-08', '2026-03-09');
  store()
    .at(0)!
    .set({ protocol: { 1: { recorded: '0', reps: '', weight: '' } }, tot_inst: 1 });
  // Opened directly, since is_new is what the adding of an exercise sets. While it holds,
  // keepTypedValues doesn't record all sets yet; finishEditing takes it back first, and the save
  // that follows records them.
  openEditor({ ex_ord: 7, instance: 1, card_number: 1, is_new: true });
  field('weight').type('50');
  button('addset_ex1').click();
  button('addset_ex1').click();
  // What is corrected meanwhile holds for them, too.
  button('setnumbers_previous1').click();
  // The sets that were added as copies at 50 follow the correction, so all three end at 25.
  field('weight').type('25');
  finishEditing();
  moveClock(2000);
  expect([recorded(0), weights(), cards().activeIndex]).toEqual([[1, 1, 1], ['25', '25', '25'], 1]);
});

test('what is still being typed as the app goes to the background says nothing of the other sets of a day that is over', () => {
  setViewedDay('2026-03-08', '2026-03-09');
  button('performance_button1').click();
  field('weight').type('3');
  // keepTyped sends the sets as if the entry were finished, but puts only the typed value into the
  // store. The half-typed 3 thus reaches no other set that the user still sees.
  raiseAppEvent('pause');
  expect(recorded(0)).toEqual([0, 0, 0]);
  // An app that is ended there has logged the exercise.
  expect(sendSets.mock.lastCall![0]).toMatchObject({ protocol: { 1: { recorded: 1 }, 3: { recorded: 1 } } });
  // Makes 30 of the 3 that still stands in the field. The sets behind take this final value, not
  // the 3.
  field('weight').type('0');
  finishEditing();
  expect([recorded(0), weights()]).toEqual([
    [1, 1, 1],
    ['30', '30', '30'],
  ]);
});

test('a user who types what they did ticks it without a countdown, and one tap still starts that', async () => {
  cards().setActive(1);
  button('performance_button2').click();
  await userEvent.type(find('protocolinputs2_perfNametime')!.query('input')!, '45');
  finishEditing();
  // A typed value in any set of the exercise takes the countdown from the tick, which now just
  // records the set.
  button('completed_button2').click();
  moveClock(1000);
  expect([recorded(1), is_set_timer_running, setShown(2)]).toEqual([[1, 0], false, 2]);
  // The button beside the tick asks for the countdown expressly. The set is recorded as that
  // starts, not when it ends.
  button('countdown_button2').click();
  moveClock(1000);
  expect([recorded(1), is_set_timer_running]).toEqual([[1, 1], true]);
});

test('a run without a time is done with its tick', () => {
  // canCount wants a time above 0, so neither button offers a countdown for this set.
  store()
    .at(1)!
    .set({ protocol: { 1: { recorded: '0', time: '0', distance: '5' } }, tot_inst: 1 });
  cards().setActive(1);
  showSetOnCard(8, 2);
  expect(find('countdown_button2')!.hasClass('is_offered')).toBe(false);
  button('completed_button2').click();
  moveClock(1000);
  expect([recorded(1), is_set_timer_running]).toEqual([[1], false]);
});

test('the last set gives the card its completed look and the next exercise its turn', () => {
  writeStored('timer_rest_disabled', 'true');
  workout.tickSet(7, 3, 'rest_end');
  expect(recorded(0)).toEqual([1, 1, 1]);
  // The completed look comes after 1 ms, the next card after 1200. At 600 ms the first is there
  // and the second isn't; the 1200 that follow lead past it.
  moveClock(600);
  expect([find('exercise_tab1')!.hasClass('completed_exercise'), cards().activeIndex]).toEqual([true, 0]);
  moveClock(1200);
  expect(cards().activeIndex).toBe(1);
});

test('two taps in a row tick one set; the next one a moment later is another', () => {
  writeStored('timer_rest_disabled', 'true');
  // Each pause follows a tap. The second tap comes 250 ms after the first and is dropped. The
  // third comes 700 ms after the first, which is what counts, as a dropped tap doesn't renew the
  // time of the last tick.
  for (const [pause, sets] of [
    [250, [1, 0, 0]],
    [450, [1, 0, 0]],
    [50, [1, 1, 0]],
  ] as const) {
    button('completed_button1').click();
    moveClock(pause);
    expect(recorded(0)).toEqual(sets);
  }
  // A busy phone hears late of a quick second tap.
  const late_tap = new MouseEvent('click');
  // The time stamp of an event can't be assigned, so a property of its own covers it. The app must
  // judge the tap by when the finger came down, not by when it hears of it.
  Object.defineProperty(late_tap, 'timeStamp', { value: performance.now() - 500 });
  moveClock(500);
  button('completed_button1').dispatchEvent(late_tap);
  moveClock(50);
  expect(recorded(0)).toEqual([1, 1, 0]);
});

test('a tick counts for the set as it was seen when the finger came down', () => {
  const touch = (type: string) =>
    button('completed_button1').dispatchEvent(new PointerEvent(type, { pointerId: 5, bubbles: true }));
  touch('pointerdown');
  const coached = { recorded: '0', reps: '12', weight: '15' };
  // New values arrive between the finger's coming down and its leaving. The ticked set keeps the
  // 22.25 that was in view, and the open one has the new 15.
  store()
    .at(0)!
    .set({ protocol: { 1: coached, 2: coached }, tot_inst: 2 });
  showSetOnCard(7, 1);
  touch('click');
  expect([weights(), recorded(0)]).toEqual([
    ['22.25', '15'],
    [1, 0],
  ]);
});

test('a tap on the picture ends the editing, and only the next one leads on', async () => {
  // The cards are the page in front, so the editor opens on the card at once instead of waiting
  // for a turn of the pages. The empty second page is where a tap on the picture leads.
  const pages = viewport.add({
    type: 'carousel',
    id: 'training_carousel',
    full_screen: true,
    items: [cards(), {}],
  }) as Carousel;
  const picture = { position: { x: 200, y: 5 } };
  button('performance_button1').click();
  field('weight').type('8');
  // With an editor open, this tap is used up by closing it and keeping the 8.
  await userEvent.click(button('exercise_tab_image1'), picture);
  moveClock(200);
  expect([weights()[0], find('perf_inputs1'), pages.activeIndex]).toEqual(['8', undefined, 0]);
  // Sooner it would be the second half of a double tap.
  await new Promise(rest => setTimeout(rest, 500));
  await userEvent.click(button('exercise_tab_image1'), picture);
  expect(pages.activeIndex).toBe(1);
});

test('the editor changes what was typed, and only that', async () => {
  // Beside the number of repetitions, as a hurried finger hits it.
  const [summary, reps] = [
    button('performance_button1'),
    button('performance_button1').querySelector('.perfVal')!,
  ];
  // 3 px to the right of the repetitions, measured from the edge of the button as the click wants
  // it. That is on no value, and valueNear has to choose the nearest.
  const x = reps.getBoundingClientRect().right - summary.getBoundingClientRect().left + 3;
  await userEvent.click(summary, { position: { x, y: 20 } });
  expect([is_editing_set, document.activeElement]).toEqual([true, field('reps').query('input')]);
  field('reps').type('8');
  button('numfielditem').querySelector<HTMLElement>('.q-key-confirm')!.click();
  expect(store().at(0)!.get('protocol')[1]).toMatchObject({ recorded: '0', reps: '8', weight: '22.25' });
  expect([is_editing_set, find('perf_inputs1'), sendSets.mock.calls.length, document.activeElement]).toEqual([
    false,
    undefined,
    1,
    button('performance_button1'),
  ]);

  button('performance_button1').click();
  // A decimal comma is kept as a point: '22,5' is stored and sent as '22.5'.
  field('weight').setValue('22,5');
  button('setnumbers_next1').click();
  // Set 2 still has its own weight, because a set that isn't done hands nothing on. The field is
  // empty and shows 22.25 rounded, as a hint.
  expect([field('weight').getValue(), field('weight').getPlaceHolder()]).toEqual(['', '22.3']);
  // Another device may have done that set meanwhile.
  expect(sendSets.mock.lastCall![0].typed).toEqual([{ set: 1, name: 'weight', value: '22.5' }]);
  field('weight').setValue('30');
  button('setnumbers_next1').click();
  expect(weights()).toEqual(['22.5', '30', '22.25']);
  expect(find('setnumbers_next1')!.isDisabled).toBe(true);
  find('add_ex_protocol_done1')!.query('button')!.click();
  expect(find('perf_inputs1')).toBeUndefined();
});

test('the check mark leads from one value that a new set lacks to the next, and then ends the entry', () => {
  store()
    .at(0)!
    .set({ protocol: { 1: { recorded: '0', reps: '', weight: '' } }, tot_inst: 1 });
  showSetOnCard(7, 1);
  // A click made by a script has no position, like one made by a key, so the editor starts at its
  // last field, the weight. The repetitions are still missing then, and the check mark goes there
  // before it closes the editor.
  button('performance_button1').click();
  const confirm = () => button('numfielditem').querySelector<HTMLElement>('.q-key-confirm')!.click();
  for (const name of ['weight', 'reps']) {
    expect(field(name).hasClass('q-editing')).toBe(true);
    field(name).type('8');
    confirm();
  }
  expect(is_editing_set).toBe(false);
  expect(store().at(0)!.get('protocol')[1]).toMatchObject({ recorded: '0', reps: '8', weight: '8' });
});

test('the card glides with the keypad, and a finger means what will stand where it comes down', async () => {
  const top = () => button('prot_holder_ex_1').getBoundingClientRect().top;
  // Puts running animations at their end, so that positions are measured at rest.
  const comeToRest = () => {
    for (const motion of document.getAnimations()) motion.finish();
  };
  const confirm = () => button('numfielditem').querySelector<HTMLElement>('.q-key-confirm')!.click();
  const steps = [
    () => button('performance_button1').click(),
    () => theKeypad().dismiss(),
    finishEditing,
    () => button('performance_button1').click(),
    confirm,
  ];
  for (const step of steps) {
    comeToRest();
    const before = top();
    step();
    await Promise.resolve();
    // Right after the step the card still seems to stand where it was, within half a pixel: the
    // glide starts from the old place. At rest it must stand elsewhere, or nothing has glided.
    expect(top()).toBeCloseTo(before, 0);
    comeToRest();
    expect(top()).not.toBeCloseTo(before, 0);
  }
  // The finger came down where the button has only now arrived.
  const { left: clientX } = button('performance_button1').querySelector('.perfVal')!.getBoundingClientRect();
  // No touch on the button came before this click, so editTapped has no noted value and goes by
  // the position of the click itself. A detail of 1 tells it from a key.
  button('performance_button1').dispatchEvent(
    new PointerEvent('click', { detail: 1, clientX, bubbles: true }),
  );
  expect(field('reps').hasClass('q-editing')).toBe(true);
});

test('what is typed is kept when the app goes to the background, where a phone may end it', () => {
  button('performance_button1').click();
  for (const digit of '30') field('weight').type(digit);
  raiseAppEvent('pause');
  store().load();
  // The third set stays empty: what is kept in the background is the typed value alone, while a
  // save from the editor also fills later sets that lack one.
  expect([weights(), sendSets.mock.calls.length]).toEqual([['30', '22.25', ''], 1]);
  expect(field('weight').getValue()).toBe('30');
  // Taken back after the call: the set has what the field shows again.
  field('weight').setValue('');
  // The store holds 30 by now, but the field still knows the value from before the typing.
  // Emptied, it shows that again, and the check mark saves the whole 22.25.
  expect(field('weight').getPlaceHolder()).toBe('22.3');
  button('numfielditem').querySelector<HTMLElement>('.q-key-confirm')!.click();
  expect(weights()).toEqual(['22.25', '22.25', '22.25']);
});

test('after an earlier set was corrected the next tick counts for the first open one', () => {
  workout.tickSet(7, 1, 'rest_end');
  moveClock(600);
  button('performance_button1').click();
  button('setnumbers_previous1').click();
  field('reps').type('8');
  button('numfielditem').querySelector<HTMLElement>('.q-key-confirm')!.click();
  // The save shows no particular set, so the card returns to the first open one, set 2, although
  // set 1 was edited last.
  expect([store().at(0)!.get('protocol')[1]!.reps, setShown(1)]).toEqual(['8', 2]);
  button('completed_button1').click();
  moveClock(50);
  expect(recorded(0)).toEqual([1, 1, 0]);
});

test('card and editor stay with their exercise when another one comes before it', () => {
  button('performance_button1').click();
  field('weight').setValue('30');
  // With index 0 this exercise takes the first place in the store and exercise 7 moves to the
  // second, while card 1 still shows 7. From here on recorded(0) speaks of the new exercise.
  store().add({ ...store().at(1)!.data(), id: 'new', ex_ord: 9, ex_index: 0 });
  button('addset_ex1').click();
  const weights_of_7 = Object.values(store().find('ex_ord', 7)!.get('protocol')).map(set => set.weight);
  // The third set lacked a weight and takes the typed 30, the second keeps its own, and the added
  // fourth is a copy of the last.
  expect(weights_of_7).toEqual(['30', '22.25', '30', '30']);
  button('completed_button1').click();
  moveClock(50);
  expect([recorded(0), recorded(1)]).toEqual([
    [0, 0],
    [1, 0, 0, 0],
  ]);
});

test('a weight that was lifted in place of the planned one is that of the open sets, also in other rounds', () => {
  // The same ex_id makes this another round of the same exercise, planned with the same weight.
  store()
    .at(1)!
    .set({ ex_id: 70, protocol: { 1: { recorded: '0', reps: '12', weight: '22.25' } } });
  button('performance_button1').click();
  field('weight').setValue('30');
  // The editor is still open at the tick. Its 30 is saved for the ticked set and then handed on to
  // the open sets of both rounds.
  button('completed_button1').click();
  moveClock(50);
  expect([weights(), store().at(1)!.get('protocol')[1]!.weight]).toEqual([['30', '30', '30'], '30']);
});

test('sets go to the day that their exercise belongs to, also when another one is awaited', () => {
  // Differs from the viewed day on purpose: the sent sets must carry this date.
  stored.downloaded_exercise_date.set('2026-03-08');
  sendSetsOf(7);
  expect(sendSets.mock.calls[0]![0]).toMatchObject({ ex_ord: 7, date_holder: '2026-03-08' });
});

test('sets are added and removed', () => {
  button('performance_button1').click();
  button('addset_ex1').click();
  expect([weights(), store().at(0)!.get('tot_inst')]).toEqual([['22.25', '22.25', '22.25', '22.25'], 4]);
  workout.tickSet(7, 1, 'rest_end');
  button('performance_button1').click();
  field('weight').setValue('50');
  // The editor stands at set 2, where the 50 was typed. The value goes with its set, and set 3
  // moves up into its place. What was done before is sent along, as the numbers no longer mean the
  // same sets.
  button('removeset_ex1').click();
  expect([recorded(0), weights(), setShown(1)]).toEqual([[1, 0, 0], ['22.25', '22.25', '22.25'], 2]);
  expect(sendSets.mock.lastCall![0]).toMatchObject({ were_done: [1], is_renumbered: true });
  // As the information page does it, where no editor is open: a new plan must leave the exercise alone, too.
  addSet(8, 2);
  expect(sendSets.mock.lastCall![0]).toMatchObject({ ex_ord: 8, modified_by_user: 2 });
});

test('a set added to a finished exercise is open again; without what is left, the exercise is done', () => {
  writeStored('timer_rest_disabled', 'true');
  const card = find('exercise_tab1')!;
  workout.tickSet(7, 3, 'rest_end');
  moveClock(2000);
  cards().setActive(0);
  button('performance_button1').click();
  button('addset_ex1').click();
  expect([setShown(1), card.hasClass('completed_exercise')]).toEqual([4, false]);
  button('performance_button1').click();
  // Before the removal set 4 is the next one to do, and it is the one removed. Of the remaining
  // three all are done, so the next would be number 4 again, equal to the old count: removeSet
  // takes that as the end of the exercise and finishes it a second time.
  button('removeset_ex1').click();
  moveClock(600);
  expect([refreshCompletion.mock.calls.length, card.hasClass('completed_exercise')]).toEqual([2, true]);
  moveClock(1200);
  expect(cards().activeIndex).toBe(1);
});

test('no editor opens beneath a timer that is about to show, or is left behind when the card goes on', () => {
  button('completed_button1').click();
  // The rest has been set going by now though it may not be in view yet, and editTapped refuses to
  // open anything beneath it.
  moveClock(100);
  button('performance_button1').click();
  expect(is_editing_set).toBe(false);
  find('exercise_timer_skip')!.element.click();
  writeStored('timer_rest_disabled', 'true');
  workout.tickSet(7, 3, 'rest_end');
  moveClock(600);
  // Comes between the completed look and the moment when the card would go on. An open editor
  // keeps leaveCard from leading on, so the card and its fields are still there after 5 s.
  button('performance_button1').click();
  moveClock(5000);
  expect([cards().activeIndex, find('perf_inputs1')?.isHidden]).toEqual([0, false]);
});

test('what is typed before a busy phone has ticked the set belongs to that set', () => {
  button('completed_button1').click();
  // The follow-up of the tick waits a frame, and the editor opens for set 1 in that gap. The
  // follow-up must close it before it shows set 2, or the 30 would be taken for that one.
  button('performance_button1').click();
  field('weight').setValue('30');
  moveClock(700);
  find('exercise_timer_skip')!.element.click();
  expect([weights(), recorded(0), find('perf_inputs1')]).toEqual([['30', '30', '30'], [1, 0, 0], undefined]);
});

test('what was typed is kept when another exercise comes to the front', () => {
  button('performance_button1').click();
  field('weight').setValue('30');
  cards().setActive(1);
  // The editor belongs to an exercise that is no longer in front: it is saved and closed, with a
  // single sending.
  workout.fillCards();
  expect([weights()[0], is_editing_set, find('perf_inputs1')]).toEqual(['30', false, undefined]);
  expect(sendSets).toHaveBeenCalledTimes(1);
});

/** One set as its user knows it. */
interface OwnSet {
  weight: number;
  /**
   * The weight that the set had before the user changed anything. It tells which sets belong
   * together: a typed weight is handed on among those that were planned alike.
   */
  planned: number;
  is_typed: boolean;
  is_done: boolean;
}

/** What a user expects of the sets of an exercise, whatever they do in whichever order. */
class OwnLog {
  sets: OwnSet[];

  constructor(weights: readonly number[]) {
    this.sets = weights.map(weight => ({ weight, planned: weight, is_typed: false, is_done: false }));
  }

  /**
   * Counted from 0, unlike the sets of the app. With all sets done it is the last one.
   */
  get shown(): number {
    const open = this.sets.findIndex(set => !set.is_done);
    return open < 0 ? this.sets.length - 1 : open;
  }

  tick(): void {
    const place = this.shown;
    this.handOn(place);
    this.sets[place]!.is_done = true;
    if (place === this.sets.length - 1) for (const set of this.sets) set.is_done = true;
  }

  /**
   * In an open set the value waits for the tick. A correction of a done set holds for the later
   * ones at once.
   */
  type(place: number, weight: number): void {
    const set = this.sets[place]!;
    Object.assign(set, { weight, is_typed: true });
    if (set.is_done) this.handOn(place);
  }

  /**
   * The copy keeps the planned weight of the last set and so goes on following the same typed
   * weights.
   */
  add(): void {
    this.sets.push({ ...this.sets.at(-1)!, is_typed: false, is_done: false });
  }

  /** What was lifted by one's own will holds for what comes, until the next such set that is done. */
  private handOn(place: number): void {
    // With three sets planned at 50, a 60 typed into the first and ticked makes the others 60 too.
    // A later set with a typed weight of its own is passed over, and a done one planned alike ends
    // the handing on. Sets planned otherwise are left out first, so being done they don't end it.
    const { weight, planned, is_typed } = this.sets[place]!;
    if (!is_typed) return;
    for (const set of this.sets.slice(place + 1)) {
      if (set.planned !== planned) continue;
      if (set.is_done) return;
      if (!set.is_typed) set.weight = weight;
    }
  }
}

test('whatever is typed, ticked, added and taken away in any order: the log is what was done', () => {
  writeStored('timer_rest_disabled', 'true');
  // The fixed seed gives the same histories in each run, so a failure can be repeated.
  const random = new SeededRandom(7);
  // 50 stands here three times to make sets that are planned alike frequent, as those are the ones
  // that follow each other.
  const weights = [30, 40, 50, 50, 50, 60];
  for (let history = 0; history < 40; history++) {
    const own = new OwnLog(Array.from({ length: 2 + random.below(4) }, () => random.of(weights)));
    const protocol = own.sets.map(({ weight }, at) => [
      at + 1,
      { recorded: '0', reps: '8', weight: String(weight) },
    ]);
    store()
      .at(0)!
      .set({ protocol: Object.fromEntries(protocol), tot_inst: own.sets.length, modified_by_user: 0 });
    // A restart in the middle of a history loads the kept copy, which has to be this history's
    // sets from the beginning.
    store().save();
    change(bringInFront(7));
    showSetOnCard(7, 1);
    // Serves as the message of a failed expectation: the steps so far, with set and weight.
    const done: string[] = [];
    for (let step = 0; step < 12; step++) {
      const open = own.sets.findIndex(set => !set.is_done);
      const action = random.of(['tick', 'tick', 'type', 'type', 'add', 'remove', 'restart'] as const);
      const place = random.below(own.sets.length);
      const weight = random.of(weights);
      done.push(`${action} ${place + 1} ${weight}`);
      // Each tap is seen before the next one. After a finished exercise the user comes back to this one.
      moveClock(3000);
      cards().setActive(0);
      if (action === 'tick') {
        // With all sets done the model has nothing left to tick.
        if (open < 0) continue;
        own.tick();
        button('completed_button1').click();
        moveClock(3000);
      } else if (action === 'restart') {
        // What an app that starts again has: the kept store and a session at rest.
        store().load();
        change(() => at_rest);
        change(bringInFront(7));
        showSetOnCard(7, 1);
      } else {
        const from = own.shown;
        button('performance_button1').click();
        // The editor opens at the set that the card shows, and one click moves it by one set. From
        // set 1 to set 3 that is two clicks on next.
        for (let at = from; at !== place; at += Math.sign(place - at))
          button(place > at ? 'setnumbers_next1' : 'setnumbers_previous1').click();
        if (action === 'type') {
          own.type(place, weight);
          for (const digit of String(weight)) field('weight').type(digit);
          // The phone locks itself in the middle of it.
          if (random.chance(0.3)) raiseAppEvent('pause');
          finishEditing();
        } else if (action === 'add') {
          own.add();
          button('addset_ex1').click();
        } else if (own.sets.length > 1) {
          // The only set is left alone, because removing it would take the exercise off the day.
          // The editor that was opened for it is closed instead.
          own.sets.splice(place, 1);
          button('removeset_ex1').click();
        } else finishEditing();
      }
      const kept = Object.values(store().at(0)!.get('protocol'));
      const held = kept.map(set => `${Number(set.recorded)} ${set.weight}`);
      // Compares the whole log after each step, so a difference shows at the step that made it.
      expect(held, done.join(', ')).toEqual(own.sets.map(set => `${Number(set.is_done)} ${set.weight}`));
      const { protocol: sent } = sendSets.mock.lastCall?.[0] ?? { protocol: {} };
      // Once something was sent, the last sending must equal what the phone keeps. Before that
      // there is nothing to compare.
      if (sendSets.mock.calls.length > 0) expect(Object.values(sent), done.join(', ')).toEqual(kept);
    }
    // Otherwise the next history would be compared with the last sending of this one.
    sendSets.mockClear();
  }
});
