/*
 * Runs the voice on a clock that stands still until a test moves it, with the phone's audio mocked
 * so that clips land in heard and volumes in volume. countDown asks playCountdown once a second,
 * as a timer would, and the tests check at which second the words begin.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import '../../../tests/node_phone';
import { audio } from '../../platform/phone/audio';
import { clearStored, removeStored, writeStored } from '../../platform/storage';
import { moveClock, stopClock } from '../../platform/tasks';
import { playCountdown, praise, stopVoice } from './voice';

const heard: string[] = [];
const volume = vi.spyOn(audio, 'setVolume');
// Ready at once, so playCountdown has its clips scheduled by the time it returns.
vi.spyOn(audio, 'preload').mockImplementation((_id, _address, ok) => ok?.());
vi.spyOn(audio, 'play').mockImplementation((id, { completed } = {}) => {
  heard.push(id);
  completed?.();
});

beforeEach(() => {
  stopClock('2026-03-09T10:00');
  clearStored();
  // The cue lives in the module; one left by an earlier test would keep the next countdown silent.
  stopVoice();
  heard.length = 0;
  volume.mockClear();
  writeStored('voice_guidance_enabled', 'true');
});

/** Counts down second by second, and gives the one at which the voice began. */
function countDown(cue: string, from: number, to = 1): number | undefined {
  let began: number | undefined;
  for (let left = from; left >= to; left--) {
    playCountdown(cue, left);
    moveClock(0);
    if (heard.length > 0) began ??= left;
    moveClock(1000);
  }
  return began;
}

// With 4 s left the first cue has 4000 - 1024 - 2880 = 96 ms to spare. With 5 s it has 1096, which
// is a second too early.
test.each([
  ['rest_end_of_set', 'rest_end_of_set', 4],
  ['rest_end_of_exercise', 'rest_end_of_exercise', 5],
  ['performance_second_side_end', 'performance_timer_end', 4],
  ['performance_change_side_end', 'performance_change_side_end', 5],
])('%s: %s with %i seconds left, then the countdown', (cue, clip, second) => {
  expect(countDown(cue, 10)).toBe(second);
  expect(heard).toEqual([clip, 'countdown']);
});

test('a timer that is too short, has no cue or belongs to a user who wants none stays silent', () => {
  countDown('rest_end_of_set', 3);
  countDown('', 10);
  removeStored('voice_guidance_enabled');
  countDown('rest_end_of_set', 10);
  expect([heard, volume.mock.calls]).toEqual([[], []]);
});

test('a pause ends the words and brings the music back, also when the voice was switched off meanwhile', () => {
  // Stops after one second, while the countdown clip still waits for its turn at 1024 + 50 ms.
  countDown('rest_end_of_set', 4, 4);
  removeStored('voice_guidance_enabled');
  stopVoice();
  moveClock(5000);
  expect(heard).toEqual(['rest_end_of_set']);
  expect(volume.mock.calls).toEqual([
    ['music', 0.1],
    ['music', 1],
  ]);
});

test('music after the praise for a workout is as loud as before it', () => {
  praise();
  expect([heard, volume.mock.lastCall]).toEqual([['great_work'], ['music', 1]]);
});
