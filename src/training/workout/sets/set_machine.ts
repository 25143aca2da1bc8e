import type { ExerciseInfo, Sets } from '../../session/exercises';
import { setNumbers, withRecorded } from '../../session/sets';

/** What brought the set here: the user's tap, or the end of a timer that an earlier tap started. */
export type SetEvent =
  | 'tap'
  | 'performance_end'
  /** The user wants no such timers any more. This set still gets those that are left of it. */
  | 'performance_off'
  /** The user has stopped, as the next interval began by itself. */
  | 'interval_left'
  | 'rest_end';

/** An exercise at the moment of the event. */
export interface ExerciseState extends Pick<ExerciseInfo, 'protocol' | 'tot_inst' | 'protocol_type'> {
  /** Each set is done once for each side. */
  two_sided: boolean;
  /** Whether a performance timer can count the sets of this type. */
  timed: boolean;
  /** The phase of the set under way, if it has phases: 1 to 3 for two sides, 2 and 4 for an interval. */
  phase: number | undefined;
  /** Whether a timer counts the set that is ticked, or the interval that would follow. */
  performance_timers: boolean;
  rest_timers: boolean;
}

type NextStep = 'performance_timer' | 'rest_timer' | 'set_done' | 'exercise_done';

/** What the event leads to. */
export interface Tick {
  protocol: Sets;
  /** The set that the step is about. */
  instance: number;
  /** The phase that a performance timer is to count. */
  phase?: number | undefined;
  next: NextStep;
}

const last_phase = 3;

/**
 * Decides what follows when a set is ticked, and again at the end of each timer that the tick started:
 * performance, phase by phase for two sides and for intervals; then rest; then the next set or exercise.
 */
export function tickAndNext(exercise: ExerciseState, instance: number, event: SetEvent): Tick {
  const { tot_inst, timed, performance_timers, rest_timers } = exercise;
  if (event === 'interval_left') {
    const open = { ...exercise.protocol[instance], recorded: 0 };
    return { protocol: { ...exercise.protocol, [instance]: open }, instance, next: 'set_done' };
  }
  const is_interval = timed && exercise.protocol_type === 'cardio_intervals';
  const has_performed = event === 'performance_end' || event === 'performance_off';
  const over = event === 'tap' ? 0 : (exercise.phase ?? last_phase);
  const is_phase_due = timed && event !== 'rest_end' && over < last_phase;
  const has_phases = exercise.two_sided || is_interval;
  const phase = has_phases ? over + (is_interval ? 2 : 1) : undefined;
  // A user who switches the timers off in the middle of a set still gets its second side.
  const goes_on_timed = performance_timers || event !== 'tap';

  if (instance >= tot_inst) {
    // Sets that were skipped count as done with the last one.
    const numbers = setNumbers(exercise.protocol);
    const last = { protocol: withRecorded(exercise.protocol, numbers), instance: numbers.length };
    if (is_phase_due && goes_on_timed) return { ...last, phase, next: 'performance_timer' };
    const may_rest = has_performed || (!timed && rest_timers && event === 'tap');
    return { ...last, next: may_rest ? 'rest_timer' : 'exercise_done' };
  }

  const protocol = withRecorded(exercise.protocol, [instance]);
  const done: Tick = { protocol, instance, next: 'set_done' };
  if (is_phase_due) return goes_on_timed ? { ...done, phase, next: 'performance_timer' } : done;
  if (is_interval) {
    // The next interval follows without a rest, as long as a timer leads through it.
    const goes_on = event === 'performance_end' && performance_timers;
    return goes_on ? tickAndNext({ ...exercise, protocol }, instance + 1, 'tap') : done;
  }
  return rest_timers && event !== 'rest_end' ? { ...done, next: 'rest_timer' } : done;
}
