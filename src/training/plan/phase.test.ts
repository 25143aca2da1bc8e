/*
 * Reads titles from markup and from plain text, and sends each one to a watch's form and back.
 */
import { expect, test } from 'vitest';
import type { ExerciseInfo } from '../session/exercises';
import { phaseForWatch, readPhase } from './phase';

test.each([
  ["<span class='main_workout_header'>Main Workout</span>", 'Main Workout'],
  ['<span class="main_workout_header">Stretch &amp; relax</span>', 'Stretch & relax'],
  ["<span class='x' onclick='go()'>Warm<img src=x onerror=go()></span>", 'Warm'],
  ["<span class='main_workout_header'>&lt;b&gt;</span>", '<b>'],
  ['Stretch & relax', 'Stretch & relax'],
])('the phase of an exercise is read from %s', (ex_phase, title) => {
  const phase = readPhase({ ex_phase, ex_phase_class: 'main_workout' });
  expect(phase).toEqual({ ex_phase: title, ex_phase_class: 'main_workout' });
  // The title '<b>' survives this only because phaseForWatch escapes it: as a bare tag, readPhase
  // would strip it.
  expect(readPhase({ ...phase, ex_phase: phaseForWatch(phase as ExerciseInfo) })).toEqual(phase);
});
