/*
 * Starts on the last training page and presses the back key three times: to page 1, to page 0,
 * then out of the app. A spy replaces the exit, so the test can count it.
 */
import { expect, test, vi } from 'vitest';
import { dayReply, openTrainingWith } from '../../../tests/plan_stand_ins';
import { phone } from '../../platform/phone';
import { Carousel, find } from '../../platform/screen';
import { onBackKeyDown } from '../../shell/back_key';

test('from page to page through the training screen to the end of the app', () => {
  const exit = vi.spyOn(phone.app, 'exit').mockImplementation(() => {});
  openTrainingWith(() => dayReply());
  const pages = find('training_carousel', Carousel)!;
  pages.setActive(2, false);
  onBackKeyDown();
  expect(pages.activeIndex).toBe(1);
  onBackKeyDown();
  expect([pages.activeIndex, exit.mock.calls.length]).toEqual([0, 0]);
  onBackKeyDown();
  expect(exit).toHaveBeenCalledOnce();
});
