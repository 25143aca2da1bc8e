/*
 * Moves a stopped clock past the 8000 ms wait for a plan, to check when the message about the
 * delay opens and closes.
 */
import { beforeEach, expect, test } from 'vitest';
import { dayReply, openTrainingWith } from '../../../tests/plan_stand_ins';
import { current_day } from '../../common/days';
import { openBoxes } from '../../platform/screen';
import { moveClock, stopClock } from '../../platform/tasks';
import { awaitPlan, showNewPlan } from './new_plans';

const plan = {
  script: 'workouts_build_new',
  date_holder: current_day,
  asked_on: current_day,
  wish: { time_available: '20' },
} as const;

beforeEach(() => {
  stopClock();
  openTrainingWith(() => dayReply('Squat'));
});

test('a user who waits long for another plan is told so until it comes', () => {
  awaitPlan(current_day);
  moveClock(8000);
  expect(openBoxes()).toHaveLength(1);
  showNewPlan(plan, '');
  moveClock(1000);
  expect(openBoxes()).toHaveLength(0);
});

test('a plan that has come ends its own wait, and no later one', () => {
  awaitPlan(current_day);
  moveClock(5000);
  showNewPlan(plan, '');
  awaitPlan(current_day);
  // The clock now stands at 10000: the first wait would have run out at 8000, while the second,
  // begun at 5000, lasts until 13000.
  moveClock(5000);
  expect(openBoxes()).toHaveLength(0);
  moveClock(3000);
  expect(openBoxes()).toHaveLength(1);
});
