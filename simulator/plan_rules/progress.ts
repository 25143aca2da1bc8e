/*
 * Compares the lifts of the first week with those planned for the next one, once the first week's
 * workouts have been finished. Both rules take their pairs from one helper, which writes to the
 * plan's account for a while, and weigh them by one measure of effort.
 */
import { type Diligence, type Entry, finish, type Plan, second_monday, weekFrom } from './plans';
import { doseOf, type Rule } from './rule';

/** Each lift of the first week with how it comes again in the next one. */
function growth({ account, weeks: [week] }: Plan, diligence: Diligence): [Entry, Entry][] {
  for (const workout of week.workouts) finish(account, workout, diligence);
  const next = weekFrom(account, second_monday);
  // The finished days must stay until the next week is planned from them; left behind, they would
  // change what later rules see of this account.
  for (const { date } of week.workouts) delete account.days[date];
  // A lift that comes twice in the week is compared by its last entry.
  const done = new Map(week.lifts.map(each => [each.record.ex_id, each]));
  return next.lifts.flatMap(each => {
    const before = done.get(each.record.ex_id);
    const is_alike = before?.record.prescribed_mod === each.record.prescribed_mod;
    return is_alike ? [[before, each] as [Entry, Entry]] : [];
  });
}

/** The weight or the band that it would be for one repetition; without them the repetitions or seconds. */
export function effortOf({ weight, tension, reps, record }: Entry): number {
  const load = weight || tension;
  // 60 for 10 repetitions counts as 80, so 65 for 8, about 82, is growth although the repetitions
  // fell.
  if (load > 0) return load * (1 + reps / 30);
  return reps || Number(record.protocol['1']!.duration);
}

export const progress_rules: Rule[] = [
  {
    name: 'progress: what was done as planned never gets less, and grows by small steps',
    fault: plan => {
      for (const [before, after] of growth(plan, 'all')) {
        const leaps = after.weight > before.weight * 1.13;
        if (effortOf(after) < effortOf(before) || leaps) return `${doseOf(before)}, then ${doseOf(after)}`;
      }
      return undefined;
    },
  },
  {
    name: "progress: what wasn't done doesn't grow",
    fault: plan => {
      const grown = growth(plan, 'first').find(
        ([before, after]) => before.sets > 1 && effortOf(after) > effortOf(before),
      );
      return grown?.map(doseOf).join(', then ');
    },
  },
];
