import { QVApp } from '../../../app';
import * as stored from '../../../common/stored';
import { now } from '../../../platform/tasks';
import { keepFirstTick } from '../../session/kept';
import { change, session } from '../../session/session';
import { workOn } from '../../session/steps';
import { exerciseOf, exercisesStore } from '../day';
import { isRecorded } from './protocol';
import { timerMeasurement } from './protocol_formats';
import { submitProtocol } from './set_editing';
import { finishExercise, finishSet } from './set_finishing';
import { type SetEvent, tickSet } from './set_machine';

/**
 * Ticks a set and starts what follows: a timer, the next set, or the next exercise. Called by the user's tap, and
 * by each timer that ends.
 */
export function toggleInstance(ex_ord: number, instance: number, event: SetEvent = 'tap'): void {
  const record = exerciseOf(ex_ord);
  const exercise = record?.data();
  if (!record || !exercise?.protocol[instance]) return;
  const tick = tickSet(
    {
      ...exercise,
      two_sided: exercise.two_sided === 1,
      timed: timerMeasurement(exercise.protocol_type) !== undefined,
      phase: session.set?.phase,
      performance_timers: !stored.timer_performance_disabled.isOn(),
      rest_timers: !stored.timer_rest_disabled.isOn(),
    },
    instance,
    event,
  );
  keepFirstTick(now());
  record.set({ protocol: tick.protocol, modified_by_user: exercise.modified_by_user || 2 });
  if (tick.next === 'set_done') finishSet(ex_ord);
  else if (tick.next === 'exercise_done') finishExercise(ex_ord);
  else {
    change(workOn({ ex_ord, instance: tick.instance, phase: tick.phase }));
    const type = tick.next === 'rest_timer' ? 'rest' : 'performance';
    QVApp.timers.showExerciseTimer(type, ex_ord, tick.instance);
  }
  exercisesStore()?.save();

  // A tap is followed by an upload anyway. Of what a timer has ticked, the server would not know.
  const is_new = !isRecorded(exercise.protocol[tick.instance]);
  if (is_new && event !== 'tap') submitProtocol(ex_ord);
}
