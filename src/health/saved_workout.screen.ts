/*
 * Checks how saveWorkout, through askTwice, meets a refusal: a second write, or a question for
 * consent in its place.
 */
import { expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { health } from '../platform/phone/health';
import { saveWorkout } from './saved_workout';

test.each([
  ['is written once more', 'no answer', 2, 0],
  ['leads to the question for the consent that was withdrawn', 'OAuth consent missing', 1, 1],
])('a workout that the health platform refuses %s', (_, error, writes, questions) => {
  // True allows one more attempt and false ends them, so the write that keeps failing stops at
  // two.
  const countFailure = vi.fn().mockReturnValueOnce(true).mockReturnValue(false);
  bindWith({ net: { countFailure } });
  localStorage.setItem('health_data_authorized', 'YES');
  const save = vi.spyOn(health, 'save').mockReset();
  // Fails within the call itself, so the counts can be compared without waiting.
  save.mockImplementation((_sample, _ok, fail) => fail?.(error));
  const authorize = vi.spyOn(health, 'authorize').mockReset().mockReturnValue();
  saveWorkout(new Date('2026-03-09T17:30'), new Date('2026-03-09T18:00'));
  expect(save).toHaveBeenCalledTimes(writes);
  expect(authorize).toHaveBeenCalledTimes(questions);
});
