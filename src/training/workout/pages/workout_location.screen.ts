import { beforeEach, expect, test } from 'vitest';
import { standIn } from '../../../../tests/neighbours';
import { day_script, dayReply, openTrainingWith, settled } from '../../../../tests/plan_stand_ins';
import { current_day, setViewedDay, viewed_day } from '../../../common/days';
import { addDays } from '../../../platform/dates';
import { find, openBoxes } from '../../../platform/screen';
import { moveClock, stopClock } from '../../../platform/tasks';
import { showNewPlan, tellPlanRefused } from '../new_plans';
import { showLocation, showPreferredLocation, takeInLocation, toggleLocation } from './workout_location';

beforeEach(() => stopClock());

/** An empty training screen of a user who always trains in a gym, or at home. */
function open(gym = '1') {
  const neighbours = openTrainingWith(() => dayReply('Squat'));
  standIn({ preferences: { preferenceText: () => gym } });
  showPreferredLocation();
  return neighbours;
}

const isAtGym = () => find('training_menu_header')!.hasClass('location_button_container_1');
const at_home = {
  script: 'workouts_modify_based_on_current_location',
  date_holder: current_day,
  asked_on: current_day,
  wish: { gymOrHome: 'home' },
} as const;

test('another place shows at once, and its exercises when the server has planned them', async () => {
  const { changes, net } = open();
  toggleLocation();
  expect([isAtGym(), localStorage.getItem('location_setting')]).toEqual([false, '0']);
  expect(changes.sendNewPlan).toHaveBeenCalledWith(at_home.date_holder, at_home.script, at_home.wish);
  showNewPlan(at_home, '');
  moveClock(50);
  await settled();
  expect(net.post.mock.calls.filter(([script]) => script === day_script)).toHaveLength(1);
});

test('a place that could not be planned is taken back', () => {
  open();
  toggleLocation();
  tellPlanRefused(at_home);
  // Going back from '0' gives '1', which is the preference again, so the note that today's place
  // was changed is dropped as well.
  expect([isAtGym(), localStorage.getItem('location_setting')]).toEqual([true, '1']);
  expect(localStorage.getItem('changed_location_today')).toBeNull();
  expect(openBoxes()).toHaveLength(1);
});

test('the head says where each day is trained: chosen by hand today, told with its workout, or as always', () => {
  open('0');
  expect(isAtGym()).toBe(false);
  toggleLocation();
  expect(isAtGym()).toBe(true);
  const view = (days: number) => {
    setViewedDay(addDays(current_day, days), current_day);
    showLocation();
    return isAtGym();
  };
  // Tomorrow has no word of its own and falls back on the preference, home. Today keeps the gym
  // that was chosen by hand.
  expect([view(1), view(0)]).toEqual([false, true]);
  view(-1);
  takeInLocation(viewed_day, 'gym');
  // The gym told for yesterday holds for that day alone: the day before it shows the preference,
  // and today its own choice.
  expect([isAtGym(), view(-2), view(0)]).toEqual([true, false, true]);
  // Another device has chosen the other place since, and this one hears of the settings afterwards.
  takeInLocation(viewed_day, 'home');
  // The preference is now the gym, but the place told for today counts as changed today, so
  // showPreferredLocation leaves it at home.
  standIn({ preferences: { preferenceText: () => '1' } });
  showPreferredLocation();
  expect(isAtGym()).toBe(false);
  // After midnight the choice of yesterday is over.
  localStorage.setItem('changed_location_today', addDays(current_day, -1));
  // The stored location is still '0', yet it no longer counts for today, and the preference '1'
  // decides.
  expect(view(0)).toBe(true);
});
