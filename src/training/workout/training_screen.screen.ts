import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { bindWith, standIn } from '../../../tests/neighbours';
import { setViewedDay, viewed_day } from '../../common/days';
import { setKnown } from '../../common/device';
import { setFlags } from '../../common/device/flags';
import { findStore } from '../../platform/data';
import { addDays, formatYmd } from '../../platform/dates';
import { exerciseOf, exercisesStore } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';
import '../../platform/phone';
import { finger } from '../../../tests/screen_finger';
import {
  Carousel,
  type Component,
  Form,
  find,
  type KeypadField,
  List,
  openBoxes,
  theKeypad,
  viewport,
} from '../../platform/screen';
import { readStored, writeStored } from '../../platform/storage';
import { moveClock, stopClock } from '../../platform/tasks';
import { walkToPlan } from '../../projected_plan/plan_walk';
import { refreshCompletion, refreshFigures } from '../completion';
import * as exercises from '../exercises';
import { exerciseVideo } from '../exercises/information/exercise_video';
import { createDayStores, createFormatStore } from '../plan';
import { afterEditing, at_rest, change, session } from '../session/session';
import { bringInFront } from '../session/steps';
import * as workout from '.';
import { refreshList } from './list/menu_rows';
import { createMenu } from './list/rows';
import { setSeenAt } from './sets/seen_set';
import { addSet, removeSet } from './sets/set_editing';
import { openEditor } from './sets/set_editor';
import { rebuildTrainingScreen } from './training_reload';

/**
 * A Monday, which the test of the interval day relies on: it answers for cardio_day_mon only.
 */
const day = '2026-03-09';

/**
 * Place, key and id differ on purpose: place 2 has ex_ord 98 and ex_id 3. The keys even run
 * against the order of the list, so code that takes one number for another shows the wrong
 * exercise.
 */
function exercise(place: number, more: object = {}): object {
  return {
    ex_index: place,
    ex_ord: 100 - place,
    ex_id: place + 1,
    ex_name: `Exercise ${place + 1}`,
    ex_phase: 'Main Workout',
    ex_phase_class: 'main_workout',
    img_url: 'x-noimage',
    tot_inst: 1,
    protocol: { 1: { recorded: 0 } },
    protocol_type: 'set_rep',
    ...more,
  };
}

/** Opens the training screen on a day of so many exercises. */
function openDay(count: number, more: Record<number, object> = {}): void {
  // A place without an entry in more spreads undefined, which adds nothing, so only the named
  // exercises differ from the usual one.
  const exercises = Array.from({ length: count }, (_, place) => exercise(place, more[place]));
  findStore<ExerciseInfo>('exercises_store')!.replaceAll(exercises);
  workout.buildTrainingScreen();
  refreshList();
  workout.fillTraining();
}

/**
 * Looked up anew with every call, because a rebuild destroys the carousel and a kept reference
 * would go on pointing to the old one.
 */
const cards = () => find('exercises_carousel', Carousel)!;
/**
 * Gives the ex_id of the exercise on a card, or a dash where the card has none. The names of a day
 * of two exercises are therefore "1 2 -".
 */
const nameOn = (card?: Component) => exerciseOf(card?.own.ex_ord)?.get('ex_id') ?? '-';
const names = () => cards().pages.map(nameOn).join(' ');
/**
 * Card number first, then exercise: "2: 4" means that the fourth exercise stands on the second of
 * the cards.
 */
const inFront = () => `${cards().activeItem?.own.card_number}: ${nameOn(cards().activeItem)}`;
/**
 * Takes the place in the store, counted from zero: goTo(2) brings the exercise with ex_id 3 and
 * ex_ord 98 in front.
 */
const goTo = (place: number) => workout.bringExerciseInFront(exercisesStore()!.at(place)!.get('ex_ord'));
/**
 * Only the first text node is the name. The sets follow within the same element, so the text of
 * the whole element would be longer.
 */
const rowNames = () =>
  find('training_menu', List)!.rowElements.map(
    row => row.querySelector('.workout_item_name')!.firstChild!.textContent,
  );

/** Goes from the cards to the list. */
async function openList(): Promise<List> {
  // Page 0 of the training carousel is the list, page 1 the cards and page 2 the information. The
  // rows are drawn later than the page is set, hence the wait.
  find('training_carousel', Carousel)!.setActive(0, false);
  const list = find('training_menu', List)!;
  await vi.waitFor(() => expect(list.rowElements).not.toHaveLength(0));
  return list;
}

beforeEach(() => {
  for (const check of ['recovery', 'fatigue']) writeStored(`${check}_disabled`, '1');
  globalThis.s = {
    workout_phase_main_workout: 'Main Workout',
    settings_option_cardio_type_hiit: 'Intervals',
  };
  // The header asks for day buttons and the text of the day while it is built. An empty
  // description is enough for it here.
  const nothing = () => ({});
  setViewedDay(day, day);
  setKnown({ device_type: 'Phone' });
  setFlags({ protocol_in_ex_list: true, exercise_card_protocol_focused: false });
  bindWith({
    preferences: { preferenceText: () => undefined },
    exercises: { showInformation: vi.fn() },
    ui: {
      changeFloatingBar: vi.fn(),
      prepareKeypad: vi.fn(),
      dayButton: nothing,
      viewedDayText: nothing,
    },
    changes: { sendSets: vi.fn(), takeBackMissed: vi.fn() },
    net: { reportUsage: vi.fn(), isOnline: () => true },
    timers: {
      bringTimerAlong: vi.fn(),
      announceTimerEnd: () => false,
      hideTimer: vi.fn(),
    } as object,
    checks: { prepareChecks: vi.fn(), showCheck: vi.fn() } as object,
    completion: { refreshCompletion: () => false, isWorkoutDone: () => false } as object,
    sound: { startMusic: vi.fn() } as object,
  });
  // The session outlives a test within the module. Without this reset, an exercise still being
  // edited or in front would leak into the next test.
  change(() => at_rest);
  createDayStores();
  createMenu();
  createFormatStore().add({ protocol_type: 'set_rep', measurement_name: 'reps' });
  viewport.add({ id: 'main_view', layout: 'fit', items: [] });
  writeStored('started_workout', day);
  // The screen opens on the page stored here: the cards, unless a test writes another index before
  // openDay.
  writeStored('training_active_index', '1');
});

/**
 * A negative distance moves the finger up and leads to the next exercise. The finger starts near
 * the edge that it moves away from, to have room for the way.
 */
async function swipe(by: number): Promise<void> {
  await finger.touch(cards().element, 0.5, by < 0 ? 0.9 : 0.1);
  await finger.move(0, by);
  await finger.lift();
}

test('a user who comes back from another tab finds the page that was left', () => {
  // Has to come before openDay, since it replaces the index that the preparation has stored.
  writeStored('training_active_index', '2');
  openDay(3);
  expect(workout.isInformationInFront()).toBe(true);
});

test('ten exercises swiped through on three cards', async () => {
  openDay(10);
  expect([inFront(), names()]).toEqual(['1: 1', '1 2 3']);
  // The first swipe only changes the card, as exercise 2 has both neighbours already. From then on
  // the three cards move along by one exercise, and the middle card is in front again: exercise 3
  // stands between 2 and 4.
  for (const [place, expected] of [
    [1, '2: 2|1 2 3'],
    [2, '2: 3|2 3 4'],
    [3, '2: 4|3 4 5'],
  ] as const) {
    await swipe(-500);
    await vi.waitFor(() => expect(`${inFront()}|${names()}`).toBe(expected));
    expect(readStored('training_location_exercise')).toBe(String(place));
  }
  await vi.waitFor(() => expect(cards().activeItem!.bounds().top).toBe(0));
  // Exercise 9 stands between 8 and 10. The swipe to 10 leaves the cards as they are, because
  // nothing follows it, so the third card is in front; the way back needs no exchange either.
  goTo(8);
  await swipe(-500);
  await vi.waitFor(() => expect([inFront(), names()]).toEqual(['3: 10', '8 9 10']));
  await swipe(500);
  await vi.waitFor(() => expect([inFront(), names()]).toEqual(['2: 9', '8 9 10']));
  expect(cards().pages).toHaveLength(3);
});

test('a tick right after a swipe counts for the exercise that has come, though the cards have changed places', async () => {
  openDay(10);
  goTo(2);
  await finger.touch(cards().element, 0.5, 0.9);
  await finger.move(0, -500);
  // The tap below is sent after the cards have settled, but carries a time 1 ms after the finger
  // was lifted. That is how a quick tap looks whose handling comes late.
  let lifted_at = 0;
  window.addEventListener('pointerup', ({ timeStamp }) => (lifted_at = timeStamp), { once: true });
  await finger.lift();
  await vi.waitFor(() => expect([inFront(), names()]).toEqual(['2: 4', '3 4 5']));
  await vi.waitFor(() => expect(cards().activeItem!.bounds().top).toBe(0));
  // Card 2 held exercise 3 when the swipe began and holds exercise 4 now. The tick has to count
  // for 4, the one that the swipe has brought, and for no other.
  await finger.tap(find('completed_button2')!.element, lifted_at + 1);
  const ticked = exercisesStore()!
    .records()
    .filter(record => record.get('protocol')[1]!.recorded);
  expect(ticked.map(record => record.get('ex_id'))).toEqual([4]);
});

test('the last of two exercises has no card behind it; an unknown one changes nothing', async () => {
  openDay(2);
  goTo(1);
  expect([inFront(), names()]).toEqual(['2: 2', '1 2 -']);
  await swipe(-500);
  expect(inFront()).toBe('2: 2');
  // The keys of this day are 100 and 99, so 12345 belongs to no exercise. Filling the cards must
  // then keep what they show.
  change(bringInFront(12345));
  workout.fillCards();
  expect(names()).toBe('1 2 -');
});

test('an exercise that comes while a set is edited leaves the fingers alone, and is a swipe away then', async () => {
  openDay(3, { 2: { protocol: { 1: { recorded: 0, reps: '10' } } } });
  goTo(2);
  // Exercise 3 is the last one and stands on card 3. With a fourth behind it the cards would
  // change to 2 3 4, which would take the field away from under the typing fingers, so this waits
  // for the end of the editing.
  openEditor({ ex_ord: 98, instance: 1, card_number: 3, is_new: false });
  const field = find('perf_inputs3', Form)!.fields[0]!;
  field.setValue('12');
  exercisesStore()!.add(exercise(3) as ExerciseInfo);
  workout.fillCards();
  expect([inFront(), names(), field.getValue()]).toEqual(['3: 3', '1 2 3', '12']);
  // Ends the editing: the typed 12 goes into the set, and only then may the cards move, which puts
  // exercise 3 on card 2 with the new one behind it.
  find('add_ex_protocol_done3')!.query('button')!.click();
  await vi.waitFor(() => expect([inFront(), names()]).toEqual(['2: 3', '2 3 4']));
  expect(exercisesStore()!.at(2)!.get('protocol')[1]!.reps).toBe('12');
});

test('an added exercise whose first set was confirmed makes way for the next one that is opened', () => {
  openDay(3);
  exercisesStore()!.add(exercise(3, { protocol: { 1: { recorded: 0, reps: '' } } }) as ExerciseInfo);
  workout.showAddedExercise(97);
  // The card is asked for its number, because an added exercise lands on whichever card the
  // arrangement gives it.
  const card = cards().activeItem!.own.card_number;
  const field = find(`perf_inputs${card}`, Form)!.fields[0]!;
  field.setValue('60');
  field.fire('action');
  // Leaving for exercise 2, whose key is 99, ends the adding. The confirmed 60 must stay with key
  // 97, though another exercise is seen now.
  goTo(1);
  expect([inFront(), names(), setSeenAt(performance.now())!.ex_ord, workout.isAddingExercise()]).toEqual([
    '2: 2',
    '1 2 3',
    99,
    false,
  ]);
  expect(exerciseOf(97)!.get('protocol')[1]!.reps).toBe('60');
});

test.each<[string, () => void]>([
  ['another day', () => workout.changeDay('forward')],
  ['nutrition', workout.closeTraining],
])('who goes on to %s leaves date and typed values with the day that they belong to', (_, leave) => {
  const sendSets = vi.fn();
  standIn({ changes: { sendSets }, plan: { downloadDay: vi.fn() } });
  // The viewed day is the day before the current one. A step forward therefore changes viewed_day,
  // and sets that were gathered after it would carry the wrong date.
  setViewedDay(day, '2026-03-10');
  openDay(2, { 0: { protocol: { 1: { recorded: 0, reps: '10' } } } });
  writeStored('downloaded_exercise_date', day);
  expect(find('date_header_floating')).toBeDefined();
  openEditor({ ex_ord: 100, instance: 1, card_number: 1, is_new: false });
  find('perf_inputs1', Form)!.fields[0]!.setValue('12');
  leave();
  // What is sent holds the typed 12 instead of the stored 10, under the date of the day that was
  // left.
  const [{ protocol, date_holder }] = sendSets.mock.calls[0]!;
  expect([protocol[1].reps, date_holder, find('date_header_floating')]).toEqual(['12', day, undefined]);
});

test('a tap too many on the arrow back to the list leaves the day as it is', async () => {
  openDay(2);
  await openList();
  standIn({ plan: { downloadDay: vi.fn() } });
  const yesterday = addDays(day, -1);
  // The list has only just come, so this tap may still be meant for the page before and must not
  // change the day.
  workout.changeDay('backward');
  expect(viewed_day).toBe(day);
  // The limit is exclusive: after 1000 ms the difference is no longer below late_tap, and the same
  // tap counts.
  moveClock(1000);
  workout.changeDay('backward');
  expect(viewed_day).toBe(yesterday);
});

test('a card shows what is done, and an order key is never taken for another one', () => {
  // The keys 12 and 1 share a digit. A comparison by part of the text would take one for the other
  // and pass the finished look of exercise 2 on to exercise 3.
  openDay(4, { 1: { ex_ord: 12, protocol: { 1: { recorded: '1' } } }, 2: { ex_ord: 1 } });
  const isDone = (card: number) => find(`exercise_tab${card}`)!.hasClass('completed_exercise');
  expect([isDone(1), isDone(2), isDone(3)]).toEqual([false, true, false]);
  goTo(2);
  expect([inFront(), names()]).toEqual(['2: 3', '2 3 4']);
  // The look belongs to the exercise and not to the card: exercise 2 has moved from card 2 to card
  // 1 and takes it along.
  expect([isDone(1), isDone(2), isDone(3)]).toEqual([true, false, false]);
});

test('a set added to a finished workout takes all of its completed look away', () => {
  standIn({ completion: { refreshCompletion }, health: { copyDayToWatch: vi.fn() } });
  openDay(1, { 0: { protocol: { 1: { recorded: '1', reps: '10' } } } });
  const look = () => [find('completed_workout')?.id, find('training_menu_header')!.classes.join(' ')];
  expect(look()).toEqual(['completed_workout', expect.stringMatching('blue_background')]);
  addSet(100, 1);
  expect(look()).toEqual([undefined, expect.not.stringMatching(/blue_background|completed/)]);
});

test('the figures of a finished workout follow a set that is taken away', () => {
  standIn({ completion: { refreshCompletion, refreshFigures }, health: { copyDayToWatch: vi.fn() } });
  openDay(1, { 0: { protocol: { 1: { recorded: '1' }, 2: { recorded: '1' } }, tot_inst: 2 } });
  workout.followDay();
  const setsDone = () => find('completed_workout_figures')!.query('b')!.textContent;
  expect(setsDone()).toBe('2');
  removeSet(100, 1, 2);
  expect(setsDone()).toBe('1');
});

const today = () => formatYmd(new Date());

test('the list: checks of today around the exercises, and the row of what is in front', async () => {
  setViewedDay(today());
  writeStored('started_workout', today());
  writeStored('recovery_prompt_today', today());
  writeStored('recovery_prompt_today_completed', today());
  writeStored('fatigue_prompt_today', today());
  // A check asked for on an earlier date gets no row, so the expected list below has none for the
  // fit test.
  writeStored('fit_test_prompt_today', '2020-01-01');
  openDay(2, { 1: { ex_phase_class: 'cool_down' } });
  const list = await openList();
  // Only two texts are given in the preparation, so the other rows show their keys. The recovery
  // check stands before the exercises and the fatigue check after them, with the rows for adding
  // and for a missed workout at the end.
  expect(rowNames()).toEqual([
    'workout_calibration_header_recovery',
    'Exercise 1',
    'Exercise 2',
    'workout_calibration_header_fatigue',
    'workout_add_exercise',
    'workout_missed_workout',
  ]);
  expect(list.rowElements[0]!.querySelector('.completed_exercise')).not.toBeNull();
  goTo(1);
  expect(list.selected[0]!.get('ex_name')).toBe('Exercise 2');
});

test('while the list walks to a new plan, each exercise stands there with its sets', async () => {
  openDay(2);
  const list = await openList();
  const texts = () =>
    list.rowElements.slice(0, 2).map(row => row.querySelector('.workout_item_name')!.textContent);
  const [first] = texts();
  expect(first).toMatch(/^Exercise 1.+/);
  stopClock();
  // The new plan differs in its second exercise only. Both have the same sets, so the second row
  // has to read like the first one with the name exchanged.
  findStore<ExerciseInfo>('exercises_store_menu')!.replaceAll([
    exercise(0, { ex_index: 1 }),
    exercise(1, { ex_index: 2, ex_id: 7, ex_name: 'Plank' }),
  ]);
  walkToPlan('training_menu');
  moveClock(1250);
  expect(texts()).toEqual([first, first!.replace('Exercise 1', 'Plank')]);
});

test('a row keeps its plane of movement when the list has walked to a new plan', async () => {
  setFlags({ ex_list_visualization: true });
  // Without repetitions there is no curve to show.
  const lift = { prescribed_mod: 'strength', movement_plane: 'frontal' };
  openDay(2, { 0: lift, 1: lift });
  const list = await openList();
  const planes = () =>
    list.rowElements.slice(0, 2).map(row => row.querySelector('.movement_planes')?.getAttribute('src'));
  // The pictures come after the rows. Without this wait, before could hold undefined values, and
  // the comparison at the end would prove nothing.
  await vi.waitFor(() => expect(planes()[1]).toContain('main_workout/frontal.png'));
  const before = planes();
  stopClock();
  walkToPlan('training_menu');
  moveClock(5000);
  expect(planes()).toEqual(before);
});

test('a tap on a row leads to its card; the next tap waits', async () => {
  openDay(5);
  const rows = (await openList()).rowElements;
  rows[3]!.click();
  // Comes at once after the first tap, while the way to the card has only begun. Exercise 4 must
  // stay in front.
  rows[1]!.click();
  expect(inFront()).toBe('2: 4');
  await vi.waitFor(() => expect(find('training_carousel', Carousel)!.activeIndex).toBe(1));
});

test('a user who opens the exercise again that has just been finished stays with it', async () => {
  writeStored('timer_rest_disabled', 'true');
  openDay(3);
  const list = await openList();
  workout.tickSet(100, 1, 'rest_end');
  list.rowElements[0]!.click();
  // The two moves of the clock make 1500 ms, more than the 1200 ms after which the next test finds
  // the following exercise in front. The tap on the row has to call that change off.
  moveClock(500);
  await vi.waitFor(() => expect(cards().activeItem!.bounds().left).toBe(0));
  moveClock(1000);
  expect(inFront()).toBe('1: 1');
});

test('a finished exercise makes way for the next one that is open, also back at the start', () => {
  writeStored('timer_rest_disabled', 'true');
  openDay(6, { 2: { protocol: { 1: { recorded: 1 } } } });
  // Exercise 3 is done from the start, so 2 leads to 4. Then 5 and 6 follow, 6 leads back to 1,
  // and after 1 nothing is open, so it stays in front. goTo is needed just for the first number,
  // as each later one is in front already.
  const order = [2, 4, 5, 6, 1].map(number => {
    if (!inFront().endsWith(` ${number}`)) goTo(number - 1);
    workout.tickSet(session.in_front!, 1, 'rest_end');
    moveClock(1200);
    return inFront();
  });
  expect(order).toEqual(['2: 4', '2: 5', '3: 6', '1: 1', '1: 1']);
});

test.each([
  ['nothing', '', 3],
  ['a value', '60', 4],
])('back from a new exercise with %s typed into it', (_, typed, count) => {
  standIn({ exercises: { removeExercise: workout.takeOutExercise } });
  openDay(3);
  exercisesStore()!.add(exercise(3, { protocol: { 1: { recorded: '0', reps: '' } } }) as ExerciseInfo);
  workout.showAddedExercise(97);
  find(`perf_inputs${cards().activeItem!.own.card_number}`, Form)!.fields[0]!.setValue(typed);
  // With an empty field the exercise is taken out again and three remain, with the first in front.
  // A typed value makes the answer false, and the exercise stays in the store and under the
  // editor.
  expect([workout.takeBackNewExercise(), session.edited?.ex_ord]).toEqual(
    typed ? [false, 97] : [true, undefined],
  );
  expect([exercisesStore()!.count(), inFront()]).toEqual([count, typed ? '3: 4' : '1: 1']);
});

test('a user who goes back to the list of an earlier day has entered all sets of a new exercise', async () => {
  // The current day is one later, so the viewed day is an earlier one. There the sets are entered
  // afterwards instead of being ticked during training.
  setViewedDay(day, addDays(day, 1));
  openDay(3);
  exercisesStore()!.add(exercise(3, { protocol: { 1: { recorded: '0', reps: '' } } }) as ExerciseInfo);
  workout.showAddedExercise(97);
  const { card_number } = cards().activeItem!.own;
  find(`perf_inputs${card_number}`, Form)!.fields[0]!.setValue('12');
  find(`addset_ex${card_number}`)!.element.click();
  const sets = () => Object.values(exerciseOf(97)!.get('protocol')).map(set => `${set.reps} ${set.recorded}`);
  // Adding a set records the one before it and hands its value on: the second set starts with 12
  // but isn't recorded yet. Going to the list finishes the editing, which records that one too.
  expect(sets()).toEqual(['12 1', '12 0']);
  await openList();
  expect(sets()).toEqual(['12 1', '12 1']);
});

test('a day of intervals names its main phase so, by the calendar of that day', async () => {
  standIn({ preferences: { preferenceText: type => (type === 'cardio_day_mon' ? 'HIIT' : undefined) } });
  openDay(1);
  const list = await openList();
  const phase = () => list.query('.q-group-header')!.textContent;
  expect(phase()).toBe('Intervals');
  setViewedDay('2026-03-08', day);
  refreshList();
  await vi.waitFor(() => expect(phase()).toBe('Main Workout'));
});

test('sets logged on the information page: what is typed in several rows is kept, then one is ticked', async () => {
  standIn({ exercises: { showInformation: exercises.showInformation } });
  setFlags({ exercise_card_protocol_focused: true });
  writeStored('timer_rest_disabled', 'true');
  const set = { recorded: 0, reps: '10' };
  openDay(2, { 0: { tot_inst: 2, protocol: { 1: set, 2: set } } });
  // On the information page each set has a form of its own, numbered from 11: row 1 is
  // perf_inputs11 and row 2 is perf_inputs12.
  const fields = () => [1, 2].map(row => find(`perf_inputs${10 + row}`, Form)?.fields[0]);
  await vi.waitFor(() => expect(fields()[1]).toBeDefined());
  for (const [place, field] of fields().entries()) field!.setValue(`${place + 5}`);
  theKeypad().showBy(fields()[1] as unknown as KeypadField);
  const leaveOn = vi.fn();
  // What waits for the end of the editing may not run while the keypad is open, even when a set of
  // exercise 2 is ticked in between.
  afterEditing(leaveOn);
  // The rest of another exercise ends meanwhile.
  workout.tickSet(99, 1, 'rest_end');
  // That nothing happens can't be waited for, so a fixed time passes before the callback and the
  // keypad are looked at.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect([leaveOn.mock.calls.length, theKeypad().isHidden]).toEqual([0, false]);
  theKeypad().hide();
  await vi.waitFor(() => expect(leaveOn).toHaveBeenCalled());
  const sets = () => Object.values(findStore<ExerciseInfo>('exercises_store')!.at(0)!.get('protocol'));
  expect(sets().map(({ reps }) => reps)).toEqual(['5', '6']);
  // The stored value appears as the placeholder once the rows are drawn again. Typing before that
  // could go into fields about to be replaced.
  await vi.waitFor(() => expect(fields()[1]!.getPlaceHolder()).toBe('6'));
  theKeypad().showBy(fields()[0] as unknown as KeypadField);
  theKeypad().field!.type('7');
  // The tap closes the keypad, and ticks what was typed.
  await userEvent.click(find('completed_button10')!.element);
  // With set 1 ticked, the next open set is the one seen. Its value stays 6 and unrecorded, so the
  // tick has touched the first row alone.
  await vi.waitFor(() => expect(setSeenAt(performance.now())!.instance).toBe(2));
  expect(sets().map(({ reps, recorded }) => [reps, recorded])).toEqual([
    ['7', 1],
    ['6', 0],
  ]);
  workout.closeTraining();
  expect(find('exercises_carousel')).toBeUndefined();
});

test('without a connection a check stays closed, and its row is not selected', async () => {
  standIn({
    net: { isOnline: () => false },
  });
  setViewedDay(today());
  for (const key of ['started_workout', 'recovery_prompt_today']) writeStored(key, today());
  openDay(2);
  const list = await openList();
  list.rowElements[0]!.click();
  expect(openBoxes()).toHaveLength(1);
  // The tap opens a box instead of the check. The selection has to stay with exercise 1, which is
  // still the one in front.
  expect(list.selected[0]!.get('ex_name')).toBe('Exercise 1');
});

test('two reloads at once build one new screen, and no card comes in between', () => {
  stopClock();
  openDay(5);
  const prepareMainView = vi.fn(() => viewport.add({ id: 'main_view', layout: 'fit', items: [] }));
  standIn({ ui: { prepareMainView } });
  goTo(3);
  rebuildTrainingScreen();
  // Returns at once, because the first call has set dont_create_exercises. A second pair of timers
  // would build another screen.
  rebuildTrainingScreen();
  // Exercise 5 comes to the front on card 3. With its listeners cleared, the old carousel no
  // longer tells the session, so the cards don't move, and the new screen opens on exercise 4
  // again.
  cards().setActive(2, false);
  expect(names()).toBe('3 4 5');
  moveClock(1000);
  expect(prepareMainView).toHaveBeenCalledTimes(1);
  expect([inFront(), names()]).toEqual(['2: 4', '3 4 5']);
});

// Each case gives the changes to the exercise, the connection, the expected url and the words
// shown. The url holds a marker instead of an address when nothing can be played, and for a
// cool-down the explanation is a different one.
test.each<[string, object, boolean, string, string]>([
  ['a video', { video: true }, true, `${location.origin}/Videos/AndroidExport/1.mp4`, 'ex_info_video_play'],
  ['no connection', { video: true }, false, 'NO_INTERNET', 'ex_info_video_no_connection'],
  ['no video', {}, true, 'NO_VIDEO', 'ex_info_video_coming_1Exercise 1ex_info_video_coming_2'],
  [
    'a stretch',
    { ex_phase_class: 'cool_down' },
    true,
    'NO_VIDEO',
    'Exercise 1 workout_no_video_explanation_static',
  ],
])('the video of an exercise: %s', (_, more, online, url, words) => {
  standIn({ net: { isOnline: () => online } });
  openDay(1, { 0: more });
  const video = exerciseVideo(1, true)!;
  expect([video.url, viewport.add({ content: video.display_html }).element.textContent]).toEqual([
    url,
    words,
  ]);
  // The day has one exercise, so the id 2 is unknown and gives no description at all.
  expect(exerciseVideo(2, true)).toBeUndefined();
});

test('texts of the server stay texts', async () => {
  // Holds a tag and both kinds of quotes, so it would show up as an element or break out of an
  // attribute if it were put into the markup unescaped. It is used as name, picture and phase to
  // reach the different places.
  const bad = '<img src=x onerror="document.title = 1">"\'';
  openDay(1, { 0: { ex_name: bad, img_url: bad, ex_phase: bad } });
  await openList();
  expect(find('name_ex1')!.element.textContent).toBe(bad);
  expect(rowNames()[0]).toBe(bad);
  expect(document.querySelector('[onerror]')).toBeNull();
});
