import { expect, test, vi } from 'vitest';
import { standIn } from '../../../tests/neighbours';
import { dayReply, openTrainingWith } from '../../../tests/plan_stand_ins';
import { todays_date, todays_date_real } from '../../common/days';
import { addDays } from '../../platform/dates';
import { openBoxes } from '../../platform/screen';
import { now } from '../../platform/tasks';
import { dropWorkout, keepSetDone } from '../session/kept';
import * as workout from '.';
import { goToDay } from './day_change';
import { askWhetherMissed } from './list/missed_workout';
import '../../platform/phone';

test.each<[string, () => void]>([
  ['comes back hours later', workout.returnToToday],
  ['goes to the other tab', workout.viewToday],
  ['goes on by the arrow', () => workout.changeDay('forward')],
])('who was asked about yesterday and %s is no longer asked', (_, leave) => {
  const { changes } = openTrainingWith(() => dayReply('Squat'));
  standIn({ ui: { requireConnection: () => true } });
  goToDay(addDays(todays_date_real, -1));
  askWhetherMissed();
  expect([openBoxes().length, todays_date < todays_date_real]).toEqual([1, true]);
  const [question] = openBoxes();
  leave();
  question!.close('yes');
  expect([openBoxes().length, todays_date]).toEqual([0, todays_date_real]);
  expect(vi.mocked(changes.sendNewPlan)).not.toHaveBeenCalled();
});

test('who trains past midnight stays at it, and whoever doesn’t go on with that is led to today', () => {
  openTrainingWith(() => dayReply('Squat'));
  const yesterday = addDays(todays_date_real, -1);
  goToDay(yesterday);
  keepSetDone(now());
  workout.openToday();
  expect(todays_date).toBe(yesterday);
  dropWorkout(yesterday);
  workout.openToday();
  expect(todays_date).toBe(todays_date_real);
});
