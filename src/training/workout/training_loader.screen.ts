import { expect, test, vi } from 'vitest';
import { dayReply, openTrainingWith } from '../../../tests/plan_stand_ins';
import { todays_date_real } from '../../common/days';
import { find } from '../../platform/screen';
import { openTraining } from './training_loader';

test('the day loads at once, or after the watch has answered when it may hold the workout', () => {
  const { ui } = openTrainingWith(() => dayReply());
  const load = ui.fillWithViewedDay;
  find('training_carousel')!.destroy();
  openTraining('hard');
  expect(load).toHaveBeenCalledWith('hard', 'train');
  expect(find('training_carousel')).toBeDefined();

  const answers: (() => void)[] = [];
  vi.spyOn(watchkit, 'checkWatchCommands').mockImplementation((_, fail) => void answers.push(fail!));
  localStorage.setItem('stored_exercise_date', todays_date_real);
  openTraining('experience_switch');
  expect(load).toHaveBeenCalledTimes(1);
  answers[0]!();
  expect(load).toHaveBeenCalledWith('experience_switch', 'train');
});

test('the openings are counted down from nine', () => {
  openTrainingWith(() => dayReply());
  const counts = Array.from({ length: 11 }, () => {
    openTraining('hard');
    return localStorage.getItem('launched_app_count');
  });
  expect(counts.join(' ')).toBe('9 8 7 6 5 4 3 2 1 0 0');
});
