import { beforeEach, expect, test } from 'vitest';
import { dayReply, openTraining } from '../../../tests/plan_stand_ins';
import { setViewedDay, todays_date, todays_date_real } from '../../common/days';
import { addDays } from '../../platform/dates';
import { Container, find } from '../../platform/screen';
import { readDay } from '../plan/day_reply';
import { dayStore, storeDay } from '../plan/day_stores';
import { fillTrainingCardOffline } from './offline_fill';
import { fillTrainingCard } from './training_fill';
import { loadTrainingInterface } from './training_screen';

beforeEach(() => localStorage.clear());

function store(...names: string[]): void {
  dayStore()!.replaceAll(readDay(dayReply(...names).text)!.exercises);
}

const isShown = (id: string) => find(id)?.isHidden === false;

test('the card of the exercise where the user left off is built in its place', () => {
  openTraining(() => dayReply());
  store('Squat', 'Plank', 'Row');
  for (const [day, position, card] of [
    [todays_date, '2', 3],
    [todays_date, '5', 1],
    [addDays(todays_date, 1), '1', 1],
    [todays_date, '1', 2],
  ] as const) {
    localStorage.setItem('training_location_date', day);
    localStorage.setItem('training_location_exercise', position);
    fillTrainingCard();
    expect(find('exercises_carousel', Container)!.activeItem?.id).toBe(`exercise_tab${card}`);
    find('exercises_carousel')!.clearListeners();
    find('training_carousel')!.destroy();
    loadTrainingInterface();
  }
});

test('the page of a day without a workout offers what can be done on that day', () => {
  openTraining(() => dayReply());
  for (const [days, train, add] of [
    [0, true, true],
    [-1, false, true],
    [7, false, true],
    [8, false, false],
  ] as const) {
    setViewedDay(addDays(todays_date_real, days));
    fillTrainingCard();
    expect([days, isShown('exercise_today_button'), isShown('add_exercise_noworkout')]).toEqual([
      days,
      train,
      add,
    ]);
  }
  setViewedDay(todays_date_real);
  store('Squat');
  fillTrainingCard();
  expect([find('no_workout'), isShown('training_menu'), isShown('get_started_button')]).toEqual([
    undefined,
    true,
    true,
  ]);
});

test('without a connection the stored day is shown, and today also after a look at tomorrow', () => {
  const { net } = openTraining(() => dayReply());
  Object.assign(net, { loadStoredData: () => {}, getStoredDataCount: () => 0 });
  const [today, tomorrow] = [todays_date, addDays(todays_date, 1)];
  const day = (name: string) => readDay(dayReply(name).text)!.exercises;
  const shown = () => {
    fillTrainingCardOffline('offlinehandling', 'hard');
    return isShown('no_workout') ? undefined : dayStore()!.at(0)?.get('ex_name');
  };
  storeDay(day('Squat'), tomorrow);
  expect(shown()).toBeUndefined();
  find('no_workout')!.destroy();

  storeDay(day('Plank'), today);
  dayStore()!.at(0)!.set('modified_by_user', 2);
  dayStore()!.save();
  storeDay(day('Squat'), tomorrow);
  expect(shown()).toBe('Plank');
  expect(dayStore()!.at(0)!.get('modified_by_user')).toBe(2);
  expect(localStorage.getItem('downloaded_exercise_date')).toBe(today);
});
