import { viewed_day, weekdays } from '../common/days';
import { weekdayOf } from '../platform/dates';
import type { List } from '../platform/screen';
import { planChanges } from './plan_changes';
import { type GroupOfPlan, shownGroups } from './shown_plan';

/**
 * Where not all days have room, shows the one whose workout the user is about to do. Of a plan on its way it is
 * the first that changes, unless that one does.
 */
export function bringUpDay(list: List, plan?: readonly GroupOfPlan[]): void {
  const days = shownGroups(list, Number.POSITIVE_INFINITY);
  const changed = plan && new Set(planChanges(days, plan).map(({ group }) => days[group]!));
  const candidates = changed ? days.filter(day => changed.has(day)) : days;
  const viewed = weekdays[(weekdayOf(viewed_day) + 6) % 7];
  const day = candidates.find(({ id }) => id === viewed) ?? candidates[0];
  if (!day) return;
  const { offsetTop, offsetHeight } = day.section;
  const is_seen_from_top = offsetTop + offsetHeight <= list.query('.q-body')!.clientHeight;
  list.scrollTo({ top: is_seen_from_top ? 0 : offsetTop });
}

let day_in_front: string | undefined;

/** Before a redraw, notes the day to which the week is scrolled. */
export function noteDayInFront(list: List): void {
  const { top } = list.scrollOffset;
  const days = top > 0 ? shownGroups(list, Number.POSITIVE_INFINITY) : [];
  day_in_front = days.find(({ section }) => section.offsetTop + section.offsetHeight / 2 > top)?.id;
}

/** After it, that day stands there still, however those before it have grown or shrunk. */
export function keepDayInFront(list: List): void {
  if (!day_in_front) return;
  const day = shownGroups(list, Number.POSITIVE_INFINITY).find(({ id }) => id === day_in_front);
  if (day) list.scrollTo({ top: day.section.offsetTop });
}
