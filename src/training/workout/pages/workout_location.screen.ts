import { beforeEach, expect, test } from 'vitest';
import { bindWith, standIn } from '../../../../tests/neighbours';
import { day_script, dayReply, openTrainingWith, settled } from '../../../../tests/plan_stand_ins';
import { setViewedDay, todays_date, todays_date_real } from '../../../common/days';
import { addDays } from '../../../platform/dates';
import { find, openBoxes } from '../../../platform/screen';
import { moveClock, stopClock } from '../../../platform/tasks';
import { showNewPlan, tellPlanRefused } from '../new_plans';
import { showLocation, toggleLocation } from './workout_location';

beforeEach(() => {
  localStorage.setItem('location_setting', '1');
  stopClock();
});

const isAtGym = () => [
  localStorage.getItem('location_setting') === '1',
  find('training_menu_header')!.hasClass('location_button_container_1'),
];
const at_home = {
  script: 'workouts_modify_based_on_current_location',
  date_holder: todays_date_real,
  asked_on: todays_date_real,
  wish: { gymOrHome: 'home' },
} as const;

test('another place shows at once, and its exercises when the server has planned them', async () => {
  const { net } = openTrainingWith(() => dayReply('Squat'));
  toggleLocation();
  expect(isAtGym()).toEqual([false, false]);
  expect(net.sendNewPlan).toHaveBeenCalledWith(at_home.date_holder, at_home.script, at_home.wish);
  showNewPlan(at_home, '');
  moveClock(50);
  await settled();
  expect(net.post.mock.calls.filter(([script]) => script === day_script)).toHaveLength(1);
});

test('a place that could not be planned is taken back', () => {
  openTrainingWith(() => dayReply('Squat'));
  standIn({ preferences: { preferenceText: () => '1' } });
  toggleLocation();
  tellPlanRefused(at_home);
  expect(isAtGym()).toEqual([true, true]);
  expect(localStorage.getItem('changed_location_today')).toBeNull();
  expect(openBoxes()).toHaveLength(1);
});

test('before any settings have come, the first workout is where its user has said', () => {
  localStorage.removeItem('location_setting');
  openTrainingWith(() => dayReply('Squat'));
  bindWith({ preferences: { preferenceText: () => '0' } });
  showLocation();
  expect(isAtGym()).toEqual([false, false]);
});

test('a place chosen by hand is that of today alone', () => {
  localStorage.setItem('location_setting', '0');
  openTrainingWith(() => dayReply('Squat'));
  toggleLocation();
  expect(isAtGym()).toEqual([true, true]);
  setViewedDay(addDays(todays_date, 1));
  showLocation();
  expect(isAtGym()).toEqual([true, false]);
});
