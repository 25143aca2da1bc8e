/*
 * Checks how long a rest lasts, what each phase of a timed set shows and counts down, and how the
 * time left is written. Nothing is rendered: the rules get plain objects, and only the titles need
 * the texts put on `globalThis.s` beforehand. A rest goes through two steps, since `restTime`
 * takes what `userRestTime` makes of the preferences.
 */
import { beforeAll, expect, test } from 'vitest';
import type { Modality } from '../../../protocol';
import { contentText } from '../../platform/markup';
import { performancePhase, restTime, timeShown, userRestTime } from './timer_rules';

beforeAll(() => {
  globalThis.s = {
    timer_first_side: 'First side',
    timer_prepare_second_side: 'Prepare for second side',
    timer_second_side: 'Second side',
    basic_words_difficult_intense: 'intense',
    basic_words_easy: 'easy',
  };
});

/**
 * '0' is a choice, no rest at all, while an empty string counts as none and leaves the planned
 * rest. With no `hiit` entry, the day of intervals falls back to 10 seconds.
 */
const preferences: Record<string, string> = {
  strength: '120',
  hypertrophy: '0',
  cardio_sprints: '90',
  dynamic_plyometric: '',
};

test.each<[string, Modality, number, boolean, number]>([
  ['planned', 'mobility', 30, false, 30],
  ['none planned', 'mobility', 0, false, 45],
  ['chosen', 'max_strength', 30, false, 120],
  ['none wanted', 'controlled_range', 30, false, 0],
  ['an empty choice', 'dynamic', 30, false, 30],
  ['sprints', 'maximum_effort_anaerobic', 30, false, 90],
  ['a day of intervals', 'max_strength', 30, true, 10],
])('rest: %s', (_, prescribed_mod, rest, is_hiit, seconds) => {
  // The phase class matters only in the last row: a day of intervals overrides the modality in the
  // main workout alone, so the 120 for strength gives way to 10.
  const exercise = { prescribed_mod, ex_phase_class: 'main_workout' } as const;
  expect(
    restTime(
      rest,
      userRestTime(exercise, is_hiit, type => preferences[type]),
    ),
  ).toBe(seconds);
});

const rests = { user_rest: undefined, are_on: true };
const hold = { protocol_type: 'isometric_hold', two_sided: 0 } as const;
const sides = { protocol_type: 'isometric_hold', two_sided: 1 } as const;
const intervals = { protocol_type: 'cardio_intervals', two_sided: 0 } as const;

// Minutes turn 30 into 1800, but a change of sides stays at 5 seconds. When rests are off, the cue
// of a set's last phase becomes 'follow_up'.
test.each([
  ['one hold', hold, undefined, false, rests, 'A very long exerci...', 30, 'performance_timer_end'],
  ['in minutes', hold, undefined, true, rests, 'A very long exerci...', 1800, 'performance_timer_end'],
  ['no rests', hold, undefined, false, { ...rests, are_on: false }, 'A very long exerci...', 30, 'follow_up'],
  ['first side', sides, 1, true, rests, 'First side', 1800, 'performance_first_side_end'],
  ['change', sides, 2, true, rests, 'Prepare for second side', 5, 'performance_change_side_end'],
  [
    'no change',
    sides,
    2,
    true,
    { ...rests, user_rest: 0 },
    'Prepare for second side',
    0,
    'performance_change_side_end',
  ],
  ['second side', sides, 3, false, rests, 'Second side', 30, 'performance_second_side_end'],
  ['hard', intervals, 2, false, rests, '(3 / 3) intense', 30, 'interval_hard_end'],
  ['last easy one', intervals, 4, false, rests, '(3 / 3) easy', 60, 'interval_performance_end'],
] as const)('performance: %s', (_, kind, count, is_in_minutes, rest, title, seconds, cue) => {
  // Set 3 is also the last of three, so its easy part ends with 'interval_performance_end' and
  // lasts the 60 of `active_rest`, not the 30 of `time`.
  const exercise = {
    ...kind,
    ex_name: 'A very long exercise name',
    tot_inst: 3,
    protocol: { 3: { recorded: '0', time: '30', active_rest: '60' } },
  };
  const phase = performancePhase(exercise, 3, 'time', count, is_in_minutes, rest);
  expect(contentText(phase.title).replace(/<[^>]*>/g, '')).toBe(title);
  expect(phase).toMatchObject({ seconds, cue });
  expect(phase.is_easy ?? false).toBe(/Prepare|easy/.test(title));
});

// The full time decides the form, the time left the unit: 59 of 90 reads 0:59 but still says
// seconds.
test.each([
  [60, 60, '60', 'seconds'],
  [61, 61, '1:01', 'minutes'],
  [59, 90, '0:59', 'seconds'],
  [40, 40, '40', 'seconds'],
  [600, 600, '10:00', 'minutes'],
  [0, 90, '0:00', 'seconds'],
])('%i of %i s left reads %s', (left, total, time, unit) => {
  expect(timeShown(left, total)).toMatchObject({ time, unit: `measurements_full_${unit}` });
});
