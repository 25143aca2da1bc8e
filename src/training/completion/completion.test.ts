/*
 * Checks, without a screen, when the sets of a workout count as complete, which sentence is shared
 * and which exercise gives the picture. The shared texts come from the global s, stubbed for each
 * case and put back after it.
 */
import { expect, test, vi } from 'vitest';
import type { Sets } from '../session/exercises';
import { isComplete } from '../session/sets';
import { sharedExercise, shareMessage } from './completion_share';

/**
 * Keys start at 1: sets(1, 0) gives set 1 as recorded 1 and set 2 as recorded 0.
 */
const sets = (...recorded: (string | number)[]): Sets =>
  Object.fromEntries(recorded.map((each, place) => [place + 1, { recorded: each }]));

test.each([
  ['no exercise', [], false],
  ['all sets done', [sets('1', 1), sets(1)], true],
  ['one set open', [sets('1', '1'), sets('1', '0', '1')], false],
  ['an exercise without sets', [sets(1), [''] as unknown as Sets], true],
])('a workout with %s', (_, all_sets, complete) => {
  expect(isComplete(all_sets)).toBe(complete);
});

test.each([
  ['en', 0, '(Quorva: quorva.example)'],
  ['de', 0, 'Geschafft, mit Quorva: quorva.example'],
  ['de', 0.999, 'Gewonnen, mit Quorva: quorva.example'],
] as const)('what is shared in %s', (language, draw, message) => {
  vi.stubGlobal('s', {
    workout_share_1: 'Geschafft, mit Quorva:',
    workout_share_20: 'Gewonnen, mit Quorva:',
  });
  expect(shareMessage(language, 'quorva.example', draw)).toBe(message);
  vi.unstubAllGlobals();
});

test('the shared picture is that of a strong exercise', () => {
  const exercises = ['mobility', 'endurance', 'endurance', 'power'].map((ex_type, ex_id) => ({
    ex_type,
    ex_id,
  }));
  // Each ex_id equals its place: 3 is the power exercise, 1 the first of two endurance ones, and
  // mobility is left when alone.
  expect(sharedExercise(exercises)).toBe(3);
  expect(sharedExercise(exercises.slice(0, 3))).toBe(1);
  expect(sharedExercise(exercises.slice(0, 1))).toBe(0);
});
