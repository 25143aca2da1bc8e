/*
 * Checks how the status icon goes from one answer's picture to the next, and which glyph or title
 * other answers get. Each picture test gives an answer to turnPicture, lets its promises settle,
 * moves the stopped clock and reads the images left in the icon. Decoding is mocked, so a test
 * decides whether a picture counts as there.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { find, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { settingText } from './clue_text';
import type { Answer } from './coming_plan';
import { turnPicture } from './setting_picture';

const decode = vi.spyOn(HTMLImageElement.prototype, 'decode');

beforeEach(() => {
  stopClock();
  // A later test makes decoding fail, so success has to be set again for each one.
  decode.mockResolvedValue();
  viewport.add({ type: 'component', id: 'notification_icon_status' });
});

const icon = () => find('notification_icon_status')!;

/** The pictures in the status line, from the one that goes to the one that comes. */
function shown(): string[] {
  return [...icon().element.querySelectorAll('img')].map(image => image.src.match(/(\w+)\.png$/)![1]!);
}

async function answer(type: string, text: string): Promise<void> {
  // Of the room, turnPicture reads the kind alone; another kind would give the default glyph.
  const room = { kind: 'questionnaire' } as Answer['room'];
  turnPicture({ type, text, room, work: 'tailoring', time: 0 });
  // The timer is set only after load has settled, so microtasks must run before a test moves the
  // clock.
  await Promise.resolve();
  await Promise.resolve();
}

test('each picture turns into the next one, and nobody cuts that short', async () => {
  await answer('gym', '1');
  expect(shown()).toEqual(['gym_empty', 'gym_1']);
  // The first picture waits 250 ms and moves for 500, so it stands alone at 300 + 449 + 1 = 750.
  // The repeated answer finds its picture already last and returns early.
  moveClock(300);
  await answer('gym', '1');
  moveClock(449);
  expect(shown()).toEqual(['gym_empty', 'gym_1']);
  moveClock(1);
  expect(shown()).toEqual(['gym_1']);

  localStorage.setItem('gender', 'female');
  // With a picture before it there is no wait, only the 500 ms of movement.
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
  expect([shown(), icon().query('.moving')]).toEqual([['goal_lean', 'goal_chess'], null]);
});

// Variety is capped at 3, so 4 gets the third glyph; a type without picture or glyph leaves the
// icon as it was.
test.each([
  ['difficulty_level', '3', 'qv-icon-intensity3'],
  ['variation_level', '4', 'qv-icon-variety3'],
  ['tue', '1', 'ion-android-calendar'],
  ['music', 'rock', undefined],
])('the glyph of %s %s', async (type, text, glyph) => {
  await answer(type, text);
  expect(icon().content.match(/icon-font-div ([\w-]+)/)?.[1]).toBe(glyph);
});

test('the title of an answer is for those who get it', () => {
  expect(settingText({ type: 'gym', text: '0' }).text).toBe('');
  localStorage.setItem('ab_test_type', 'wizard_clue_text_true');
  expect(settingText({ type: 'gym', text: '0' }).text).toContain(' - wizard_option_equipment_home');
  expect(settingText({ type: 'mon', text: '1' }).text).toBe('');
});
