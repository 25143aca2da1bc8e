import type { Protocol } from '../plan';
import { setNumbers, withRecorded } from './protocol';

/** What brought the set here: the user's tap, or the end of a timer that an earlier tap started. */
export type SetEvent = 'tap' | 'performance_end' | 'rest_end';

/** An exercise at the moment of the event. */
export interface ExerciseState {
  protocol: Protocol;
  tot_inst: number;
  protocol_type: string;
  /** Each set is done once for each side. */
  two_sided: boolean;
  /** Whether a performance timer can count the sets of this type. */
  timed: boolean;
  /** The phases of the set under way as stored: a number, "false" for a set without phases, null before its tap. */
  side_count: string | null;
  performance_timers: boolean;
  rest_timers: boolean;
}

export type NextStep = 'performance_timer' | 'rest_timer' | 'set_done' | 'exercise_done';

/** What the event leads to. */
export interface Tick {
  protocol: Protocol;
  /** The set that the step is about. */
  instance: number;
  /** To be stored in place of the former count; null when no set is under way any more. */
  side_count: string | null;
  next: NextStep;
}

/**
 * Decides what follows when a set is ticked, and again at the end of each timer that the tick started:
 * performance, phase by phase for two sides and for intervals; then rest; then the next set or exercise.
 */
export function tickSet(exercise: ExerciseState, instance: number, event: SetEvent): Tick {
  const { tot_inst, timed, performance_timers, rest_timers } = exercise;
  const is_interval = timed && exercise.protocol_type === 'cardio_intervals';
  const side_count = exercise.side_count ?? (exercise.two_sided || is_interval ? '0' : 'false');
  // A set without phases has a count that is no number: neither comparison holds for it.
  const has_phase_left = event !== 'performance_end' || Number(side_count) < 3;
  const is_past_phases = Number(side_count) >= 3;
  const may_perform = timed && has_phase_left && event !== 'rest_end';

  if (instance >= tot_inst) {
    // Sets that were skipped count as done with the last one.
    const numbers = setNumbers(exercise.protocol);
    const last = { protocol: withRecorded(exercise.protocol, numbers), instance: numbers.length };
    if (may_perform && performance_timers) return { ...last, side_count, next: 'performance_timer' };
    const may_rest = (!timed && rest_timers && event !== 'rest_end') || event === 'performance_end';
    return { ...last, side_count: null, next: may_rest || is_past_phases ? 'rest_timer' : 'exercise_done' };
  }

  const protocol = withRecorded(exercise.protocol, [instance]);
  const done: Tick = { protocol, instance, side_count: null, next: 'set_done' };
  if (may_perform && performance_timers) return { ...done, side_count, next: 'performance_timer' };
  if (timed && has_phase_left) return done;
  // The next interval follows without a rest.
  if (is_interval) return tickSet({ ...exercise, protocol, side_count: null }, instance + 1, event);
  if (rest_timers && event !== 'rest_end') return { ...done, side_count, next: 'rest_timer' };
  return done;
}
