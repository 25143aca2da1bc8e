import { plannedName } from '../../../../protocol/sets';
import { QVApp } from '../../../app';
import { viewed_day } from '../../../common/days';
import { a_frame } from '../../../common/screen/constants';
import * as stored from '../../../common/stored';
import type { DataRecord } from '../../../platform/data';
import { now } from '../../../platform/tasks';
import { exerciseOf, exercisesStore } from '../../session/day';
import type { ExerciseInfo, Sets } from '../../session/exercises';
import { isOver, keepPerformed, keepSetDone } from '../../session/kept';
import { change, type SetUnderWay, session } from '../../session/session';
import { asPlan, doneSets, isRecorded, setNumbers, withPart, withTimes } from '../../session/sets';
import { workOn } from '../../session/steps';
import { changeSets, followDone, keepSets, sendSetsOf } from './changed_sets';
import type { SeenSet } from './seen_set';
import { finishExercise, finishSet } from './set_finishing';
import { hasCountdown } from './set_form';
import { type SetEvent, type Tick, tickAndNext } from './set_machine';

/**
 * Ticks a set that the user has done, with the values that they saw, whatever the coach makes of it at that moment. It
 * is kept at once; `goOn` shows what follows.
 */
export function tickSeenSet(
  { ex_ord, ex_id, instance, values }: SeenSet,
  wants_countdown = false,
): Tick | undefined {
  const record = exerciseOf(ex_ord);
  // A new plan has put another exercise in its place.
  if (record?.get('ex_id') !== ex_id) return undefined;
  const seen = { ...record.get('protocol'), [instance]: values };
  const followed = followDone(record, seen, instance);
  const tick = keepTick(record, wants_countdown ? asPlan(followed) : followed, instance, 'tap');
  QVApp.changes.takeBackMissed(viewed_day);
  sendSetsOf(ex_ord, { pause: a_frame });
  return tick;
}

/** Goes on with a set of which a timer has ended. */
export function tickSet(ex_ord: number, instance: number, event: SetEvent): void {
  const record = exerciseOf(ex_ord);
  const before = record?.get('protocol');
  if (!record || !before?.[instance]) return;
  const tick = keepTick(record, before, instance, event);
  showNext(ex_ord, tick);
  // An interval that was left isn't done any more.
  if (event !== 'rest_end') sendSetsOf(ex_ord, { were_done: event === 'interval_left' ? [instance] : [] });
}

/**
 * Keeps what was done of a timed set that has ended early. Its time counts as typed, and a distance follows it. One that the user
 * had typed stays theirs.
 */
export function keepPart({ ex_ord, instance }: SetUnderWay, name: string, done: number): void {
  const record = exerciseOf(ex_ord);
  const protocol = record?.get('protocol');
  const set = protocol?.[instance];
  if (!record || !set) return;
  const part = withPart(set, name, done);
  const changed = Object.keys(set).filter(each => plannedName(each) in set);
  const typed = [...new Set([name, ...changed])].map(each => ({
    set: instance,
    name: each,
    value: String(part[each]),
  }));
  keepSets(record, { ...protocol, [instance]: part }, { typed });
}

function keepTick(record: DataRecord<ExerciseInfo>, protocol: Sets, instance: number, event: SetEvent): Tick {
  const exercise = record.data();
  const is_over = isOver(viewed_day);
  const tick = tickAndNext(
    {
      ...exercise,
      protocol,
      tot_inst: setNumbers(protocol).length,
      two_sided: exercise.two_sided === 1,
      timed: QVApp.plan.timerMeasurement(exercise.protocol_type) !== undefined,
      phase: session.set?.phase,
      performance_timers: hasCountdown({ ...exercise, protocol }, event === 'tap' ? instance : instance + 1),
      rest_timers: !is_over && !stored.timer_rest_disabled.isOn(),
    },
    instance,
    event,
  );
  const isNew = (number: number) => !isRecorded(protocol[number]);
  // A done set that is tapped again keeps its time. One that a timer counts is done when that ends.
  const ended = doneSets(tick.protocol).filter(
    number => isNew(number) || (number === instance && event.startsWith('performance')),
  );
  changeSets(record, withTimes(tick.protocol, ended, is_over ? undefined : noteTime(event)));
  return tick;
}

/** Notes when the latest set was done, and tells it. */
function noteTime(event: SetEvent): number {
  if (event === 'tap') keepSetDone(now());
  return event === 'rest_end' ? now() : keepPerformed(now());
}

/** Starts what follows a tick: a timer, the next set, or the next exercise. */
export function goOn(ex_ord: number, tick: Tick): void {
  // Another day may have come since the tap.
  if (isRecorded(exerciseOf(ex_ord)?.get('protocol')[tick.instance])) showNext(ex_ord, tick);
}

function showNext(ex_ord: number, { instance, next, phase }: Tick): void {
  if (next === 'set_done') finishSet(ex_ord);
  else if (next === 'exercise_done') finishExercise(ex_ord);
  else {
    const { set } = session;
    const follows = set !== undefined && set.instance !== instance;
    change(workOn({ ex_ord, instance, phase, follows, was_done: !follows && set?.was_done }));
    QVApp.timers.startSetTimer(next === 'rest_timer' ? 'rest' : 'performance', ex_ord, instance);
  }
  exercisesStore()?.save();
}
