import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { find } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { now } from '../../platform/tasks';
import { exerciseAt, exercisesStore } from './day';
import { isRecorded } from './protocol';
import { timerMeasurement } from './protocol_formats';
import { submitProtocol } from './set_editing';
import { finishExercise, finishSet } from './set_finishing';
import { type SetEvent, tickSet } from './set_machine';

/**
 * Ticks a set and starts what follows: a timer, the next set, or the next exercise. Called by the user's tap,
 * and by each timer that ends: with `bypass_timer` after a rest, with `force_rest` after a performance.
 */
export function toggleInstance(
  i: number,
  instance: number,
  _frwrd_bck: number,
  tot_inst: number,
  bypass_timer?: boolean,
  force_rest?: boolean,
): void {
  const record = exerciseAt(i);
  const exercise = record?.data();
  if (!record || !exercise?.protocol[instance]) return;
  const event: SetEvent = bypass_timer ? 'rest_end' : force_rest ? 'performance_end' : 'tap';
  const timer_measurement = timerMeasurement(exercise.protocol_type);
  const tick = tickSet(
    {
      protocol: exercise.protocol,
      tot_inst,
      protocol_type: exercise.protocol_type,
      two_sided: exercise.two_sided === 1,
      timed: timer_measurement !== undefined,
      side_count: readStored('two_sided_counter'),
      performance_timers: readStored('timer_performance_disabled') === null,
      rest_timers: readStored('timer_rest_disabled') === null,
    },
    instance,
    event,
  );
  stampWorkoutStart();
  record.set({ protocol: tick.protocol, modified_by_user: exercise.modified_by_user || 2 });
  if (tick.side_count === null) removeStored('two_sided_counter');
  else writeStored('two_sided_counter', tick.side_count);

  if (tick.next === 'set_done') finishSet(i);
  else if (tick.next === 'exercise_done') finishExercise(i);
  else {
    const type = tick.next === 'rest_timer' ? 'rest' : 'performance';
    startTimer(type, i, tick.instance, tot_inst, timer_measurement, exercise.protocol_type);
  }
  exercisesStore()?.save();

  // A tap is followed by an upload anyway. Of what a timer has ticked, the server would not know.
  const is_new = !isRecorded(exercise.protocol[tick.instance]);
  if (is_new && event !== 'tap') submitProtocol(i);
}

/** From the first tick of a day on, the workout's time counts. */
function stampWorkoutStart(): void {
  if (readStored('started_workout_real') === todays_date) return;
  writeStored('started_workout_timestamp', String(now()));
  writeStored('started_workout_real', todays_date);
}

function startTimer(
  type: 'rest' | 'performance',
  i: number,
  instance: number,
  tot_inst: number,
  timer_measurement: string | undefined,
  protocol_type: string,
): void {
  if (!find('exercise_timer_container')) QVApp.timers.createExerciseTimer();
  const side_count = readStored('two_sided_counter') ?? '';
  QVApp.timers.showExerciseTimer(
    type,
    i,
    instance,
    timer_measurement ?? '',
    protocol_type,
    side_count,
    tot_inst,
  );
}
