import { expect, test, vi } from 'vitest';
import { dayReply, openTrainingWith, settled } from '../../../tests/plan_stand_ins';
import { current_day, setViewedDay, viewed_day } from '../../common/days';
import { setKnown } from '../../common/device';
import { addDays } from '../../platform/dates';
import { Carousel, Container, find, KeypadField, List, openBoxes, viewport } from '../../platform/screen';
import { stopClock } from '../../platform/tasks';
import { readDay } from '../plan/day_reply';
import { createDayStores, storeDay } from '../plan/day_stores';
import { createFormatStore, formats } from '../plan/protocol_formats';
import { exerciseOf, exercisesStore } from '../session/day';
import { beginMore, beginWorkout, forgetPlace, keepPlace } from '../session/kept';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import { changeDay } from './day_change';
import { bringExerciseInFront } from './exercise_cards';
import { followDay } from './followed_day';
import { refreshList } from './list/menu_rows';
import { menuStore } from './list/rows';
import { fillTrainingOffline } from './offline_fill';
import { addWorkoutLengthField } from './pages/workout_length_field';
import { fillTraining } from './training_fill';
import { buildTrainingScreen } from './training_screen';

/**
 * Replaces the whole day by exercises read from a reply, so sets recorded before are gone. Without
 * names the day has no workout.
 */
function store(...names: string[]): void {
  exercisesStore()!.replaceAll(readDay(dayReply(...names).text)!.exercises);
}

/**
 * False for a hidden component and also for one that doesn't exist, since undefined isn't false.
 */
const isShown = (id: string) => find(id)?.isHidden === false;

// Squat and Row are done. Left at place 3, the workout stays with Bridge, which is open. Left at
// place 2, it moves on from the finished Row to Bridge. With no place kept it takes the first open
// exercise, Plank.
test('a workout goes on where the user left it, or else with the next exercise that is open', () => {
  openTrainingWith(() => dayReply());
  store('Squat', 'Plank', 'Row', 'Bridge');
  for (const done of [0, 2])
    exercisesStore()!
      .at(done)!
      .set({ protocol: { 1: { recorded: 1 } } });
  beginWorkout();
  for (const [left, shown] of [
    [3, 'Bridge'],
    // Its last rest has ended meanwhile.
    [2, 'Bridge'],
    [undefined, 'Plank'],
  ] as const) {
    // fillTraining keeps a place itself, so the one from the round before has to be forgotten
    // here, or Bridge would be shown again.
    if (left === undefined) forgetPlace();
    else keepPlace(left);
    fillTraining();
    expect(exerciseOf(session.in_front)?.get('ex_name')).toBe(shown);
    // Each round needs a newly built screen, without the cards of the last one.
    find('exercises_carousel')!.clearListeners();
    find('training_carousel')!.destroy();
    buildTrainingScreen();
  }
});

test('a watch hears of the day in view, and where the user stands in it', () => {
  openTrainingWith(() => dayReply());
  const tell = vi.spyOn(watchkit, 'setDataPoint');
  const day = addDays(current_day, 1);
  setViewedDay(day);
  for (const names of [['Squat', 'Plank'], []]) {
    store(...names);
    fillTraining();
    // A day without exercises has no last record, and then no card is brought in front.
    const last = exercisesStore()!.records().at(-1);
    if (last) bringExerciseInFront(last.get('ex_ord'));
    // Of several calls with one name the last counts. The calls aren't cleared between the rounds,
    // so the empty day passes only if a 0 is told after the 1 of Plank, the second exercise
    // counted from 0.
    expect(Object.fromEntries(tell.mock.calls)).toEqual({
      trainingLocationDate: day,
      trainingLocationExercise: last ? 1 : 0,
    });
  }
  tell.mockRestore();
  setViewedDay(current_day);
});

// Training is offered on the current day alone, adding an exercise from yesterday up to 7 days
// ahead, but not on the 8th.
test('the page of a day without a workout offers what can be done on that day', () => {
  openTrainingWith(() => dayReply());
  for (const [days, train, add] of [
    [0, true, true],
    [-1, false, true],
    [7, false, true],
    [8, false, false],
  ] as const) {
    setViewedDay(addDays(current_day, days));
    fillTraining();
    // The number of days stands in both arrays so that a failure tells which row it was.
    expect([days, isShown('exercise_today_button'), isShown('add_exercise_noworkout')]).toEqual([
      days,
      train,
      add,
    ]);
  }
  setViewedDay(current_day);
  // With this version the page keeps the button for training today but loses the one for adding,
  // and the list has no row for adding either.
  setKnown({ app_horizontal_version: 'circuits' });
  fillTraining();
  expect([isShown('exercise_today_button'), isShown('add_exercise_noworkout')]).toEqual([true, false]);
  store('Squat');
  followDay();
  expect(menuStore()!.find('id', 'add_exercise')).toBeUndefined();
  setKnown({ app_horizontal_version: '' });
  // The store has an exercise by now, so filling removes the page and brings back the menu with
  // its start button.
  fillTraining();
  expect([find('no_workout'), isShown('training_menu'), isShown('get_started_button')]).toEqual([
    undefined,
    true,
    true,
  ]);
});

test('without a connection today is shown also after a look at tomorrow, and tomorrow once it has come', () => {
  const { net } = openTrainingWith(() => dayReply());
  // Stands for a connection with no writes kept back, so that only the stored days decide what is
  // shown.
  Object.assign(net, { readKeptWrites: () => {}, unsentCount: () => 0 });
  const [today, tomorrow] = [viewed_day, addDays(viewed_day, 1)];
  const day = (name: string) => readDay(dayReply(name).text)!.exercises;
  // Fills the screen from storage and gives the first exercise's name, or undefined when the page
  // without a workout is up.
  const shown = () => {
    fillTrainingOffline(true);
    return isShown('no_workout') ? undefined : exercisesStore()!.at(0)?.get('ex_name');
  };
  // Only tomorrow is stored, so today has nothing to show and one notice opens. It has to close
  // together with the page.
  storeDay(day('Squat'), tomorrow);
  expect([shown(), openBoxes().length]).toEqual([undefined, 1]);
  find('no_workout')!.destroy();
  // Over what comes in its place the notice would be wrong.
  expect(openBoxes()).toEqual([]);

  storeDay(day('Plank'), today);
  // As the phone has it from an older version of the app.
  const ex_phase = "<span class='main_workout_header'>Main Workout</span>";
  exercisesStore()!.at(0)!.set({ modified_by_user: 2, ex_phase });
  exercisesStore()!.save();
  // Storing tomorrow again must not cost today its saved changes: the next fill still finds Plank
  // with modified_by_user 2, and only the tags around its phase are gone.
  storeDay(day('Squat'), tomorrow);
  expect(shown()).toBe('Plank');
  expect(exercisesStore()!.at(0)!.data()).toMatchObject({ modified_by_user: 2, ex_phase: 'Main Workout' });
  expect(localStorage.getItem('downloaded_exercise_date')).toBe(today);

  // The next day begins without a connection, too.
  createDayStores();
  setViewedDay(tomorrow, tomorrow);
  expect(shown()).toBe('Squat');
});

test('the rows of a first day are drawn once, with the formats that come along, and soon without them', async () => {
  openTrainingWith(() => dayReply());
  const redraw = vi.fn();
  find('training_menu')!.on('redraw', redraw);
  // With no formats the rows can't show their units yet, so the list has to hold back its drawing.
  formats()!.replaceAll();
  store('Squat');
  followDay();
  await settled();
  createFormatStore().add({ protocol_type: 'set_rep', measurement_name: 'reps' });
  refreshList();
  await settled();
  // The one redraw covers both followDay and refreshList. Had the rows been drawn before the
  // formats came, there would be two.
  expect(redraw).toHaveBeenCalledTimes(1);

  formats()!.replaceAll();
  refreshList();
  // Formats that stay away only delay the rows, hence the wait for a second redraw.
  await vi.waitFor(() => expect(redraw).toHaveBeenCalledTimes(2));
});

test('another day opens at the top of its list', async () => {
  openTrainingWith(() => dayReply());
  store(...Array.from({ length: 30 }, (_, place) => `Exercise ${place}`));
  followDay();
  fillTraining();
  const list = find('training_menu', List)!;
  // The list must be laid out and longer than 300 before it is scrolled, or it couldn't reach that
  // offset and the return to 0 would prove nothing.
  await vi.waitFor(() => expect(list.greatestOffset.top).toBeGreaterThan(300));
  list.scrollTo({ top: 300 });
  changeDay('forward');
  expect(list.scrollOffset.top).toBe(0);
  list.scrollTo({ top: 300 });
  // In between lies a day without a workout.
  const exercises = exercisesStore()!.records();
  // The records were taken out beforehand, so that the same day can come back after the empty one.
  exercisesStore()!.replaceAll();
  fillTraining();
  exercisesStore()!.replaceAll(exercises);
  fillTraining();
  expect(list.scrollOffset.top).toBe(0);
});

test('a new plan leaves the questions about an extra workout their page, and a look at the cards their bar', () => {
  const { ui } = openTrainingWith(() => dayReply());
  store('Squat');
  fillTraining();
  // While this is set, showWorkout keeps the menu hidden, even on a refill.
  change(note({ is_more_asked: true }));
  fillTraining('refill');
  expect(isShown('training_menu')).toBe(false);
  // Goes to the cards and back, after which the bar must be visible and dark again.
  for (const page of [1, 0]) find('training_carousel', Container)!.setActive(page, false);
  expect(ui.changeFloatingBar.mock.lastCall).toMatchObject([{ hidden: false, is_dark: true }]);
  // The change of the session alone brings the menu back, without another fill.
  change(note({ is_more_asked: false }));
  expect(isShown('training_menu')).toBe(true);
});

test('on a tablet the list waits for the welcome to go', () => {
  setKnown({ device_type: 'Tablet' });
  openTrainingWith(() => dayReply());
  store('Squat');
  fillTraining();
  expect(isShown('training_menu')).toBe(false);
  // Removing the welcome is enough to show the list; nothing is filled again.
  find('workout_intro')!.destroy();
  expect(isShown('training_menu')).toBe(true);
  setKnown({ device_type: 'Phone' });
});

test('on a tablet nobody is welcomed to a workout that they left for a look at another day', () => {
  setKnown({ device_type: 'Tablet' });
  openTrainingWith(() => dayReply());
  beginWorkout();
  // The workout has begun, so neither the look at tomorrow nor the return to today may bring up
  // the welcome.
  for (const day of [addDays(current_day, 1), current_day]) {
    setViewedDay(day);
    store('Squat', 'Plank');
    fillTraining();
    expect([day, find('workout_intro')]).toEqual([day, undefined]);
    find('exercises_carousel', Carousel)!.next();
  }
  setKnown({ device_type: 'Phone' });
});

test.each(['Phone', 'Tablet'] as const)(
  'on a %s a workout goes on that another device has begun, and an extra one is still to start',
  device_type => {
    setKnown({ device_type });
    openTrainingWith(() => dayReply());
    store('Squat', 'Plank', 'Row');
    exercisesStore()!
      .at(0)!
      .set({ protocol: { 1: { recorded: 1 } } });
    // An extra workout of the viewed day counts as this device's own, so the recorded set of Squat
    // doesn't begin it and the start button stays.
    beginMore(1);
    fillTraining();
    expect(isShown('get_started_button')).toBe(true);
    // Without this mark the recorded set must come from another device. The refill then begins the
    // workout and brings Plank in front, whose ex_ord is 2.
    localStorage.removeItem('exercise_more_fired');
    fillTraining('refill');
    expect([isShown('get_started_button'), session.in_front]).toEqual([false, 2]);
    setKnown({ device_type: 'Phone' });
  },
);

test('a length that is emptied plans the workout for the last one', async () => {
  stopClock();
  const { changes } = openTrainingWith(() => ({ ok: true, status: 200, text: '' }));
  addWorkoutLengthField();
  const field = find('pre_workout_dashboard_workout_length', KeypadField)!;
  // Enters a length and gives the lengths sent with new plans since then. A plan without a length
  // adds nothing to the result.
  const minutes = async (entry: string) => {
    changes.sendNewPlan.mockClear();
    field.setValue(entry);
    field.fire('action');
    await import('./list/missed_workout');
    await settled();
    return changes.sendNewPlan.mock.calls.flatMap(([, , wish]) => wish.time_available ?? []);
  };
  expect(await minutes('')).toEqual([]);
  expect(await minutes('45')).toEqual(['45']);
  // The same empty entry sent no length at first, but now repeats the 45 entered before.
  expect(await minutes('')).toEqual(['45']);
});

test('the insights can be opened again after a day that could not be had', () => {
  openTrainingWith(() => dayReply());
  const tab = viewport.add({ id: 'insights_tab', cls: 'more_context_button' });
  // The option makes an element with hidden visibility count as unseen, too, and not just one that
  // isn't laid out.
  const isTabSeen = () => tab.element.checkVisibility({ visibilityProperty: true });
  const fill = () => {
    fillTrainingOffline();
    return isTabSeen();
  };
  // Filled twice on purpose: removing the carousel once must bring the tab back, however often it
  // was hidden.
  expect([fill(), fill()]).toEqual([false, false]);
  find('training_carousel')!.destroy();
  expect(isTabSeen()).toBe(true);
});
