import { QVApp } from '../../../app';
import { exerciseOf } from '../../session/day';
import { keepSet, setLeftPaused } from '../../session/kept';
import { isDoneAlready } from '../../session/sets';
import { keepPart } from './set_ticking';

/**
 * Whoever has paused a set and not gone on with it that day has done what was counted by then. To be called before another day
 * takes the place of that one on the phone.
 */
export function endPausedSet(): void {
  const set = setLeftPaused();
  if (!set || !QVApp.plan.readStoredDay(set.day)) return;
  const exercise = exerciseOf(set.ex_ord)?.data();
  const name = exercise && QVApp.plan.timerMeasurement(exercise.protocol_type);
  const planned = name ? Number(exercise.protocol[set.instance]?.[name]) : 0;
  const share = set.done / set.total;
  // A second side is as long as the first one took.
  const is_part = (set.phase ?? 1) === 1 && !isDoneAlready(set.done, set.total);
  if (name && planned > 0 && is_part) keepPart(set, name, planned * share, share);
  keepSet(undefined);
  QVApp.plan.createDayStores();
}
