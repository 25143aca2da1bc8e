/*
 * Checks, on a clock moved by hand, how the status line's picture turns into that of the next
 * answer, and which glyph or title an answer gets. An answer goes into the status component's own
 * settings, settingPicture reads it from there, and the images then found in the icon are compared
 * by file name.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { find, viewport } from '../../platform/screen';
import { moveClock, stopClock } from '../../platform/tasks';
import { clueText } from './clue_text';
import { settingPicture } from './setting_picture';

const decode = vi.spyOn(HTMLImageElement.prototype, 'decode');

beforeEach(() => {
  localStorage.clear();
  stopClock();
  decode.mockResolvedValue();
  globalThis.s = new Proxy({}, { get: (_, key) => String(key) });
  // Without this tab settingPicture gives one and the same glyph for every setting.
  viewport.add({ id: 'register_tab' });
  viewport.add({
    id: 'new_notification_status',
    items: [{ type: 'component', id: 'notification_icon_status' }],
  });
});

const icon = () => find('notification_icon_status')!;

/** The pictures in the status line, from the one that goes to the one that comes. */
function shown(): string[] {
  return [...icon().element.querySelectorAll('img')].map(image => image.src.match(/(\w+)\.png$/)![1]!);
}

/** Gives an answer as the status line shows it: with a movement. */
async function answer(type: string, text: string): Promise<void> {
  Object.assign(find('new_notification_status')!.own, { type, text });
  const picture = settingPicture(undefined, undefined, true);
  if (picture) icon().setContent(picture);
  // The movement is put on the clock only once decode has settled, so these turns must pass before
  // moveClock.
  await Promise.resolve();
  await Promise.resolve();
}

test('each picture turns into the next one, and nobody cuts that short', async () => {
  await answer('gym', '1');
  expect(shown()).toEqual(['gym_empty', 'gym_1']);
  // With no picture there before, 250 ms of waiting and 500 of movement make 750.
  moveClock(749);
  // This wish for a picture at rest is refused, but remembered until the movement ends.
  expect([shown().length, settingPicture()]).toEqual([2, false]);
  moveClock(1);
  expect(shown()).toEqual(['gym_1']);

  localStorage.setItem('gender', 'female');
  await answer('height', '70');
  expect(shown()).toEqual(['gym_1', 'height_female']);
  moveClock(500);
  expect(shown()).toEqual(['height_female']);
});

test('a picture that is missing leaves the one before', async () => {
  await answer('goal', 'lean');
  moveClock(1000);
  decode.mockRejectedValue(new Error('not found'));
  await answer('goal', 'chess');
  moveClock(5000);
  // A failed decode never starts the movement, so both images stay and a picture at rest can be
  // had.
  expect([shown(), icon().query('.moving')]).toEqual([['goal_lean', 'goal_chess'], null]);
  expect(settingPicture()).not.toBe(false);
});

test.each([
  ['difficulty_level', '3', 'qv-icon-intensity3'],
  ['variation_level', '4', 'qv-icon-variety3'],
  ['tue', '1', 'ion-android-calendar'],
  ['music', 'rock', undefined],
])('the glyph of %s %s', (type, text, glyph) => {
  // A variation of 4 is capped at 3; music has neither picture nor glyph, so false comes back.
  const picture = settingPicture(type, text);
  expect(picture ? picture.text.match(/icon-font-div ([\w-]+)/)?.[1] : undefined).toBe(glyph);
});

test('the title of an answer is for those who get it', () => {
  expect(clueText('gym', '0').text).toBe('');
  localStorage.setItem('ab_test_type', 'wizard_clue_text_true');
  expect(clueText('gym', '0').text).toContain(' - wizard_option_equipment_home');
  expect(clueText('mon', '1').text).toBe('');
});
