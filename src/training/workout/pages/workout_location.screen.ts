import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../../../tests/neighbours';
import { day_script, dayReply, openTrainingWith, settled } from '../../../../tests/plan_stand_ins';
import { setViewedDay, todays_date } from '../../../common/days';
import { addDays } from '../../../platform/dates';
import type { Reply } from '../../../platform/http';
import { find, openBoxes } from '../../../platform/screen';
import { moveClock, stopClock } from '../../../platform/tasks';
import { showLocation, toggleLocation } from './workout_location';

const location_script = 'workouts_modify_based_on_current_location';

beforeEach(() => {
  localStorage.setItem('location_setting', '1');
  stopClock();
});

function openWithLocations(...answers: boolean[]) {
  const waiting: ((reply: Reply) => void)[] = [];
  const { net } = openTrainingWith((script): Reply | Promise<Reply> =>
    script === location_script ? new Promise(resolve => waiting.push(resolve)) : dayReply('Squat'),
  );
  return {
    locations: () =>
      net.post.mock.calls.filter(([script]) => script === location_script).map(([, form]) => form),
    downloads: () => net.post.mock.calls.filter(([script]) => script === day_script).length,
    async answerAll() {
      for (const ok of answers) {
        await vi.waitFor(() => expect(waiting).toHaveLength(1));
        waiting.shift()!({ ok, status: ok ? 200 : 500, text: '' });
        await settled();
      }
      moveClock(50);
      await settled();
    },
  };
}

const isAtGym = () => [
  localStorage.getItem('location_setting') === '1',
  find('training_menu_header')!.hasClass('location_button_container_1'),
];

test('two quick taps are planned one after the other, and the day comes once', async () => {
  const { locations: places, downloads, answerAll } = openWithLocations(true, true);
  toggleLocation();
  expect(isAtGym()).toEqual([false, false]);
  toggleLocation();
  await answerAll();
  expect(places()).toMatchObject([{ gymOrHome: 'home' }, { gymOrHome: 'gym' }]);
  expect(isAtGym()).toEqual([true, true]);
  expect(downloads()).toBe(1);
});

test('a place that could not be planned is taken back', async () => {
  const { downloads, answerAll } = openWithLocations(false);
  toggleLocation();
  await answerAll();
  expect(isAtGym()).toEqual([true, true]);
  expect(localStorage.getItem('changed_location_today')).toBeNull();
  expect(openBoxes()).toHaveLength(1);
  expect(downloads()).toBe(0);
});

test('before any settings have come, the first workout is where its user has said', () => {
  localStorage.removeItem('location_setting');
  openWithLocations();
  bindWith({ preferences: { preferenceText: () => '0' } });
  showLocation();
  expect(isAtGym()).toEqual([false, false]);
});

test('a place chosen by hand is that of today alone', async () => {
  localStorage.setItem('location_setting', '0');
  const { answerAll } = openWithLocations(true);
  toggleLocation();
  await answerAll();
  expect(isAtGym()).toEqual([true, true]);
  setViewedDay(addDays(todays_date, 1));
  showLocation();
  expect(isAtGym()).toEqual([true, false]);
});
