/*
 * Plays a server that leaves plan requests unanswered, and checks what follows once it can be
 * reached: the day is fetched, or the shown location is sent.
 */
import { beforeEach, expect, test } from 'vitest';
import { day_script, dayReply, openTrainingWith, settled } from '../../../tests/plan_stand_ins';
import { todays_date } from '../../common/days';
import { moveClock, stopClock } from '../../platform/tasks';
import { exercisesStore } from '../session/day';
import { planForLocation, planWithoutDay } from './new_plans';

beforeEach(() => {
  stopClock();
});

test('what got no answer may be done: the day comes with the next one, for the place that is shown', async () => {
  const locations: unknown[] = [];
  openTrainingWith((script, { gymOrHome }) => {
    if (script === day_script) return dayReply('Plank');
    if (gymOrHome) locations.push(gymOrHome);
    // A failure with a status below 400 counts as unanswered, which sets off the follow-up; only
    // 'gym' succeeds.
    return { ok: gymOrHome === 'gym', status: 0, text: '' };
  });
  expect(await planWithoutDay(todays_date)).toBe(false);
  await settled();
  moveClock(50);
  await settled();
  expect(exercisesStore()!.at(0)!.get('ex_name')).toBe('Plank');
  expect(await planForLocation(todays_date, 'home')).toBe(false);
  await settled();
  // 'home' is the unanswered wish, 'gym' the follow-up for the stored location.
  expect(locations).toEqual(['home', 'gym']);
});
