import { expect, test, vi } from 'vitest';
import { standIn } from '../../../tests/neighbours';
import { dayReply, openTrainingWith } from '../../../tests/plan_stand_ins';
import { startToday, todays_date, todays_date_real } from '../../common/days';
import { find, openBoxes } from '../../platform/screen';
import { now, stopClock } from '../../platform/tasks';
import { storeDay } from '../plan/day_stores';
import { keepSet, keepSetDone, workoutLeftOpen } from '../session/kept';
import { openTraining } from './training_loader';

test('the day loads at once, or after the watch has answered when it may hold the workout', () => {
  const { ui } = openTrainingWith(() => dayReply());
  const load = ui.fillWithViewedDay;
  find('training_carousel')!.destroy();
  openTraining('hard');
  expect(load).toHaveBeenCalledWith(expect.anything(), true);
  expect(find('training_carousel')).toBeDefined();

  const answers: (() => void)[] = [];
  vi.spyOn(watchkit, 'checkWatchCommands').mockImplementation((_, fail) => void answers.push(fail!));
  localStorage.setItem('stored_exercise_date', todays_date_real);
  openTraining('experience_switch');
  expect(load).toHaveBeenCalledTimes(1);
  answers[0]!();
  expect(load).toHaveBeenCalledWith(expect.anything(), false);
});

test('a user who comes back after midnight is led to the workout that they are in the middle of, until they say no', async () => {
  stopClock('2026-03-09T23:50');
  startToday();
  keepSetDone(now());
  stopClock('2026-03-10T00:20');
  openTrainingWith(() => dayReply());
  standIn({
    ui: {
      whenUserIsFree(_, show) {
        show();
        return { cancel: () => {} };
      },
    },
  });
  openTraining('hard');
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  openBoxes()[0]!.close('yes');
  expect([todays_date, todays_date_real]).toEqual(['2026-03-09', '2026-03-10']);

  startToday();
  openTraining('hard');
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  openBoxes()[0]!.close('no');
  expect([todays_date, workoutLeftOpen()]).toEqual(['2026-03-10', undefined]);
});

test('a set that was paused, and that nobody went on with, holds what was done of it', () => {
  const sendSets = vi.fn();
  stopClock('2026-03-09T20:00');
  openTrainingWith(() => dayReply());
  standIn({
    changes: { sendSets },
    net: { readKeptWrites: () => {} },
    plan: { timerMeasurement: () => 'time' },
  });
  const run = { ex_ord: 1, ex_id: 1, protocol_type: 'time_distance', ex_phase: 'Main Workout' } as const;
  const protocol = { 1: { recorded: '1', time: '20', distance: '3' } };
  storeDay([{ ...run, protocol }], todays_date);
  keepSetDone(now());
  const timer = { type: 'performance', title: '', total: 1200, cue: '', is_easy: false } as const;
  const countdown = { timer, base_time: now(), paused_at: now() + 480_000, shown_total: 1200 };
  keepSet({ ex_ord: 1, instance: 1, countdown });
  stopClock('2026-03-10T07:00');
  startToday();
  for (const _start of [1, 2]) openTraining('hard');
  expect(sendSets).toHaveBeenCalledOnce();
  expect(sendSets.mock.lastCall![0]).toMatchObject({
    date_holder: '2026-03-09',
    protocol: { 1: { time: '8', distance: '1.2' } },
  });
});

test('the openings are counted down from nine', () => {
  openTrainingWith(() => dayReply());
  const counts = Array.from({ length: 11 }, () => {
    openTraining('hard');
    return localStorage.getItem('launched_app_count');
  });
  expect(counts.join(' ')).toBe('9 8 7 6 5 4 3 2 1 0 0');
});
