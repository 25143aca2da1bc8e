import { QVApp } from '../../../app';
import { a_frame } from '../../../common/constants';
import { todays_date } from '../../../common/days';
import * as stored from '../../../common/stored';
import type { DataRecord } from '../../../platform/data';
import { now } from '../../../platform/tasks';
import { exerciseOf, exercisesStore } from '../../session/day';
import type { ExerciseInfo, Sets } from '../../session/exercises';
import { keepPerformed, keepSetDone } from '../../session/kept';
import { change, session } from '../../session/session';
import { isRecorded, setNumbers } from '../../session/sets';
import { workOn } from '../../session/steps';
import { changeSets, followDone, sendSetsOf } from './changed_sets';
import type { SeenSet } from './seen_set';
import { finishExercise, finishSet } from './set_finishing';
import { type SetEvent, type Tick, tickAndNext } from './set_machine';

/**
 * Ticks a set that the user has done, with the values that they saw, whatever the coach makes of it at that moment. It
 * is kept at once; `goOn` shows what follows.
 */
export function tickSeenSet({ ex_ord, ex_id, instance, values }: SeenSet): Tick | undefined {
  const record = exerciseOf(ex_ord);
  // A new plan has put another exercise in its place.
  if (record?.get('ex_id') !== ex_id) return undefined;
  const seen = { ...record.get('protocol'), [instance]: values };
  const { entered } = session;
  const sets = entered?.ex_ord === ex_ord ? followDone(record, seen, values, entered.planned) : seen;
  const tick = keepTick(record, sets, instance, 'tap');
  QVApp.net.takeBackMissed(todays_date);
  sendSetsOf(ex_ord, { pause: a_frame });
  return tick;
}

/** Goes on with a set of which a timer has ended. */
export function tickSet(ex_ord: number, instance: number, event: SetEvent): void {
  const record = exerciseOf(ex_ord);
  const before = record?.get('protocol');
  if (!record || !before?.[instance]) return;
  const tick = keepTick(record, before, instance, event);
  goOn(ex_ord, tick);
  if (!isRecorded(before[tick.instance])) sendSetsOf(ex_ord);
}

function keepTick(record: DataRecord<ExerciseInfo>, protocol: Sets, instance: number, event: SetEvent): Tick {
  const exercise = record.data();
  const timed = QVApp.plan.timerMeasurement(exercise.protocol_type) !== undefined;
  const performance_timers =
    !stored.timer_performance_disabled.isOn() && session.entered?.ex_ord !== exercise.ex_ord;
  const tick = tickAndNext(
    {
      ...exercise,
      protocol,
      tot_inst: setNumbers(protocol).length,
      two_sided: exercise.two_sided === 1,
      timed,
      phase: session.set?.phase,
      performance_timers,
      rest_timers: !stored.timer_rest_disabled.isOn(),
    },
    instance,
    event,
  );
  if (event === 'tap') keepSetDone(now(), timed && !performance_timers);
  else if (event !== 'rest_end') keepPerformed(now());
  changeSets(record, tick.protocol);
  return tick;
}

/** Starts what follows a tick: a timer, the next set, or the next exercise. */
export function goOn(ex_ord: number, { instance, next, phase }: Tick): void {
  // Another day may have come since the tap.
  if (!isRecorded(exerciseOf(ex_ord)?.get('protocol')[instance])) return;
  if (next === 'set_done') finishSet(ex_ord);
  else if (next === 'exercise_done') finishExercise(ex_ord);
  else {
    change(workOn({ ex_ord, instance, phase }));
    QVApp.timers.startSetTimer(next === 'rest_timer' ? 'rest' : 'performance', ex_ord, instance);
  }
  exercisesStore()?.save();
}
