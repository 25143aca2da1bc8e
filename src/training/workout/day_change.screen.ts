import { expect, test, vi } from 'vitest';
import { standIn } from '../../../tests/neighbours';
import { dayReply, openTrainingWith } from '../../../tests/plan_stand_ins';
import { current_day, setViewedDay, viewed_day } from '../../common/days';
import { addDays } from '../../platform/dates';
import { openBoxes, viewport } from '../../platform/screen';
import { now } from '../../platform/tasks';
import { dropWorkout, keepSetDone } from '../session/kept';
import * as workout from '.';
import { goToDay } from './day_change';
import { turnToDay } from './list/day_turn';
import { askWhetherMissed } from './list/missed_workout';
import '../../platform/phone';

// Each way out ends in `viewDay`, which closes open boxes before the day changes. The question is
// held on to beforehand, so that a late 'yes' can be given to it: it must neither send a new plan
// nor lead back to yesterday.
test.each<[string, () => void]>([
  ['comes back hours later', workout.returnToToday],
  ['goes to the other tab', workout.viewToday],
  ['goes on by the arrow', () => workout.changeDay('forward')],
])('who was asked about yesterday and %s is no longer asked', (_, leave) => {
  const { changes } = openTrainingWith(() => dayReply('Squat'));
  standIn({ ui: { requireConnection: () => true } });
  goToDay(addDays(current_day, -1));
  askWhetherMissed();
  expect([openBoxes().length, viewed_day < current_day]).toEqual([1, true]);
  const [question] = openBoxes();
  leave();
  question!.close('yes');
  expect([openBoxes().length, viewed_day]).toEqual([0, current_day]);
  expect(vi.mocked(changes.sendNewPlan)).not.toHaveBeenCalled();
});

// A set just done keeps yesterday's workout going, so `openToday` returns early. Once that workout
// is dropped, the same call leads to today.
test('who trains past midnight stays at it, and whoever doesn’t go on with that is led to today', () => {
  openTrainingWith(() => dayReply('Squat'));
  const yesterday = addDays(current_day, -1);
  goToDay(yesterday);
  keepSetDone(now());
  workout.openToday();
  expect(viewed_day).toBe(yesterday);
  dropWorkout(yesterday);
  workout.openToday();
  expect(viewed_day).toBe(current_day);
});

test('another day comes from where it lies, and the same one stays', () => {
  const list = viewport.add({});
  const comingFrom = (day: string) => {
    setViewedDay(day, '2026-03-09');
    turnToDay(list, true);
    const [motion] = list.element.getAnimations();
    const [start] = (motion?.effect as KeyframeEffect | undefined)?.getKeyframes() ?? [];
    motion?.cancel();
    return start?.transform;
  };
  // This first call only settles the day to start from, so its result is dropped. Then the same
  // day gives no motion, the 10th comes in from the right, and the 8th, being earlier, from the
  // left.
  comingFrom('2026-03-09');
  const ways = ['2026-03-09', '2026-03-10', '2026-03-08'].map(comingFrom);
  expect(ways).toEqual([undefined, 'translateX(25%)', 'translateX(-25%)']);
});
