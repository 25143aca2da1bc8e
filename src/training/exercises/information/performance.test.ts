/*
 * Checks the lines that tell what to aim for, what was done last time and how long to rest. One
 * planned exercise is the base, and each case changes a few of its fields. Texts without a
 * translation come out as their keys, which is why keys stand in the expected lines.
 */
import { expect, test, vi } from 'vitest';
import { performanceLines } from './performance';

/**
 * Unchanged, this gives 8 reps plus an intensity of 2, so the aim names 10.
 */
const planned: Parameters<typeof performanceLines>[0] = {
  protocol_type: 'set_rep',
  prescribed_mod: 'strength',
  intensity_param: '2',
  protocol: { 1: { reps: '8' } },
  previous_performance: 'NULL',
  rest: 45,
};
const weight = 'ex_info_ex_perf_set_rep_intensity';
const no_aim: string[] = [];

test('a language can name the pace last', () => {
  // The blank at the end puts the pace after the words, and leaves "suave" without a capital.
  vi.stubGlobal('s', { ex_info_ex_perf_distance: ' Ritmo de hoy: ' });
  const [line] = performanceLines(
    { ...planned, protocol_type: 'time_distance', intensity_param: 'suave' },
    'kg',
  );
  // Undone before the expectation, so that a failure does not leave the stub to later tests.
  vi.unstubAllGlobals();
  expect(line!.text.text).toBe(' Ritmo de hoy: <b>suave</b>');
});

test.each<[string, Partial<typeof planned>, string[]]>([
  ['reps and what is to be left', {}, [`weight_kg ${weight}_1<b>10</b>${weight}_2`]],
  ['no intensity', { intensity_param: '-1' }, no_aim],
  ['no number of reps', { protocol: { 1: { reps: '' } } }, no_aim],
  ['speed', { prescribed_mod: 'speed_and_rate_of_force_development' }, no_aim],
  [
    'fast lifting',
    { prescribed_mod: 'dynamic', intensity_param: 'NULL' },
    ['weight_kg ex_info_ex_perf_dynamic'],
  ],
  [
    'a distance',
    { protocol_type: 'time_distance', intensity_param: 'easy' },
    ['speedometer <b>Easy</b>ex_info_ex_perf_distance'],
  ],
  ['a distance without a pace', { protocol_type: 'time_distance', intensity_param: 'NULL' }, no_aim],
  [
    'last time',
    { protocol_type: 'isometric_hold', previous_performance: '<i>' },
    ['previous_day ex_info_last_perf<b>&lt;i&gt;</b>'],
  ],
])('what to aim for: %s', (_, change, lines) => {
  const shown = performanceLines({ ...planned, ...change }, 'kg').map(({ icon, text }) => `${icon} ${text}`);
  expect(shown).toEqual([...lines, 'clock ex_info_rest<b>45 measurements_full_seconds</b>']);
});
