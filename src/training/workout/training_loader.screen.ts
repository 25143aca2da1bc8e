import { expect, test, vi } from 'vitest';
import { standIn } from '../../../tests/neighbours';
import { dayReply, openTrainingWith } from '../../../tests/plan_stand_ins';
import { current_day, startToday, viewed_day } from '../../common/days';
import { find, openBoxes } from '../../platform/screen';
import { now, stopClock } from '../../platform/tasks';
import { keepSetDone, workoutLeftOpen } from '../session/kept';
import { openTraining } from './training_loader';

test('the day loads at once, or after the watch has answered when it may hold the workout', () => {
  const { ui } = openTrainingWith(() => dayReply());
  const load = ui.fillWithViewedDay;
  find('training_carousel')!.destroy();
  openTraining('hard');
  expect(load).toHaveBeenCalledWith(expect.anything(), true);
  expect(find('training_carousel')).toBeDefined();

  // The stored plan is now of today, so loading has to wait for the watch. The array keeps the
  // failure callbacks, and calling the first one stands for a watch that can't answer. The second
  // argument is false then, as a switch of experience isn't a start.
  const answers: (() => void)[] = [];
  vi.spyOn(watchkit, 'checkWatchCommands').mockImplementation((_, fail) => void answers.push(fail!));
  localStorage.setItem('stored_exercise_date', current_day);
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
  expect([viewed_day, current_day]).toEqual(['2026-03-09', '2026-03-10']);

  // The yes has moved viewed_day back to the 9th. Only from today again does the no prove that the
  // day stays.
  startToday();
  openTraining('hard');
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  openBoxes()[0]!.close('no');
  expect([viewed_day, workoutLeftOpen()]).toEqual(['2026-03-10', undefined]);
});

test('the openings are counted down from nine', () => {
  openTrainingWith(() => dayReply());
  const counts = Array.from({ length: 11 }, () => {
    openTraining('hard');
    return localStorage.getItem('launched_app_count');
  });
  // The first opening finds no count and stores 9, the tenth reaches 0, and the eleventh is held
  // there by Math.max.
  expect(counts.join(' ')).toBe('9 8 7 6 5 4 3 2 1 0 0');
});
