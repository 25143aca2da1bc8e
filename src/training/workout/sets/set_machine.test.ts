/*
 * Checks the set state machine by feeding it exercise states and comparing the steps it returns.
 * Some cases follow a tap through the whole chain, with each timer's end fed back as the next
 * event. Others make a single call from the middle of a set, for settings or set counts that
 * changed while a timer ran. The last test looks at which sets end up recorded instead of at the
 * steps.
 */
import { expect, test } from 'vitest';
import { isRecorded } from '../../session/sets';
import { type ExerciseState, type SetEvent, tickAndNext } from './set_machine';

/**
 * The protocol is keyed from 1, and its length and `tot_inst` both come from `sets`, so the last
 * set is number 3 by default. `state` is spread last so that a case can override any default.
 */
const exercise = (state: Partial<ExerciseState>, sets = 3): ExerciseState => ({
  protocol: Object.fromEntries(Array.from({ length: sets }, (_, place) => [place + 1, { recorded: '0' }])),
  tot_inst: sets,
  protocol_type: 'set_rep',
  two_sided: false,
  timed: false,
  phase: undefined,
  performance_timers: true,
  rest_timers: true,
  ...state,
});

const timed = { timed: true, protocol_type: 'isometric_hold' } as const;
const intervals = { timed: true, protocol_type: 'cardio_intervals' } as const;
/**
 * Maps a timer step to the event that its end raises. Steps without a key here end the chain in
 * `goThrough`, and `as const` keeps the values assignable to `SetEvent`.
 */
const end_of = { performance_timer: 'performance_end', rest_timer: 'rest_end' } as const;

/** Taps a set and lets every timer that follows run out: the steps with the set and phase that each is about. */
function goThrough(state: ExerciseState, tapped: number): string {
  const steps: string[] = [];
  let now = state;
  let instance = tapped;
  let event: SetEvent = 'tap';
  // One that never ends would be a fault of the timers, and is to be seen as such.
  while (steps.length < 20) {
    const tick = tickAndNext(now, instance, event);
    // The phase has to be carried over: without one, `tickAndNext` takes a timed set to be past
    // its last phase, and a second side would never come.
    now = { ...now, protocol: tick.protocol, phase: tick.phase };
    // The set can change without a new tap: when phase 4 of interval 1 ends, the tick is already
    // about set 2 in phase 2.
    instance = tick.instance;
    // An undefined phase joins as an empty string, and `trim` drops the space it leaves, giving
    // `rest_timer 1`.
    steps.push([tick.next, instance, tick.phase].join(' ').trim());
    if (!(tick.next in end_of)) return steps.join(', ');
    event = end_of[tick.next as keyof typeof end_of];
  }
  return `${steps.join(', ')} and so on`;
}

test.each<[string, Partial<ExerciseState>, number, string]>([
  ['untimed', {}, 1, 'rest_timer 1, set_done 1'],
  ['untimed, last set', {}, 3, 'rest_timer 3, exercise_done 3'],
  ['untimed, no rests', { rest_timers: false }, 1, 'set_done 1'],
  ['untimed, no rests, last set', { rest_timers: false }, 3, 'exercise_done 3'],
  ['untimed, two sides', { two_sided: true }, 1, 'rest_timer 1, set_done 1'],
  ['timed', timed, 1, 'performance_timer 1, rest_timer 1, set_done 1'],
  ['timed, last set', timed, 3, 'performance_timer 3, rest_timer 3, exercise_done 3'],
  ['timed, no performance timers', { ...timed, performance_timers: false }, 1, 'set_done 1'],
  ['timed, no performance timers, last set', { ...timed, performance_timers: false }, 3, 'exercise_done 3'],
  ['timed, no rests', { ...timed, rest_timers: false }, 1, 'performance_timer 1, set_done 1'],
  [
    'timed, two sides',
    { ...timed, two_sided: true },
    2,
    'performance_timer 2 1, performance_timer 2 2, performance_timer 2 3, rest_timer 2, set_done 2',
  ],
  [
    'timed, two sides, last set',
    { ...timed, two_sided: true },
    3,
    'performance_timer 3 1, performance_timer 3 2, performance_timer 3 3, rest_timer 3, exercise_done 3',
  ],
  [
    'intervals: one tap runs them all',
    intervals,
    1,
    'performance_timer 1 2, performance_timer 1 4, performance_timer 2 2, performance_timer 2 4, ' +
      'performance_timer 3 2, performance_timer 3 4, rest_timer 3, exercise_done 3',
  ],
  ['intervals, no performance timers', { ...intervals, performance_timers: false }, 1, 'set_done 1'],
  [
    'intervals without formats are sets like others',
    { protocol_type: 'cardio_intervals' },
    1,
    'rest_timer 1, set_done 1',
  ],
])('%s', (_, state, tapped, steps) => {
  expect(goThrough(exercise(state), tapped)).toBe(steps);
});

// Columns are the name, the state, the set, the event and the one step expected. With
// `performance_off` in phase 2 of an interval, 2 is still below the last phase 3, so phase 2 + 2 =
// 4 follows; from phase 4 the set is done.
test.each<[string, Partial<ExerciseState>, number, SetEvent, string]>([
  [
    'a rest after the last side, which the user has switched off',
    { ...timed, phase: 3, rest_timers: false },
    3,
    'performance_end',
    'rest_timer 3',
  ],
  [
    'a set that became the last one during its rest',
    { ...timed, phase: 3 },
    3,
    'rest_end',
    'exercise_done 3',
  ],
  [
    'timers switched off in a hard part',
    { ...intervals, phase: 2 },
    1,
    'performance_off',
    'performance_timer 1 4',
  ],
  [
    'the change of sides, with timers off by then',
    { ...timed, two_sided: true, phase: 2, performance_timers: false },
    1,
    'performance_end',
    'performance_timer 1 3',
  ],
  ['timers switched off in an easy part', { ...intervals, phase: 4 }, 1, 'performance_off', 'set_done 1'],
  [
    'the end of an easy part, with timers off by then',
    { ...intervals, phase: 4, performance_timers: false },
    2,
    'performance_end',
    'set_done 2',
  ],
])('%s', (_, state, instance, event, step) => {
  const tick = tickAndNext(exercise(state), instance, event);
  expect([tick.next, tick.instance, tick.phase].join(' ').trim()).toBe(step);
  // Nobody has done the sets behind this one.
  expect(Object.values(tick.protocol).slice(instance).some(isRecorded)).toBe(false);
});

test('a tick marks its set, the last one all before it, and an interval the next one', () => {
  const done = (state: Partial<ExerciseState>, instance: number, event: SetEvent) =>
    Object.values(tickAndNext(exercise(state), instance, event).protocol).map(isRecorded);
  expect(done({}, 2, 'tap')).toEqual([false, true, false]);
  expect(done({}, 3, 'tap')).toEqual([true, true, true]);
  // The end of phase 4 marks set 1, then handles set 2 as if tapped, which marks it as its timer
  // starts.
  expect(done({ ...intervals, phase: 4 }, 1, 'performance_end')).toEqual([true, true, false]);
});
