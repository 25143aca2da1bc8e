/*
 * Compares the lifts of the first week with those of the second, after the first was done in full,
 * only begun, or found too much. Each rule has growth play one of these through and gets pairs of
 * the same lift, before and after. It then returns the doses of the first pair that breaks it.
 * growth writes into the plan's own account, so it takes the finished days out again before it
 * returns.
 */
import { findTooMuch } from './lives';
import { type Diligence, type Entry, finish, type Plan, second_monday, weekFrom } from './plans';
import { doseOf, effortOf, type Rule } from './rule';

/** Each lift of the first week with how it comes again in the next one. */
function growth({ account, weeks: [week] }: Plan, done: Diligence | 'too_much'): [Entry, Entry][] {
  for (const workout of week.workouts) {
    finish(account, workout, done === 'too_much' ? 'all' : done);
    if (done === 'too_much') findTooMuch(account, workout);
  }
  // Planned anew while the finished days still stand in the account: plan.weeks was made before
  // anything was done.
  const next = weekFrom(account, second_monday);
  for (const { date } of week.workouts) delete account.days[date];
  const before_by_id = new Map(week.lifts.map(each => [each.record.ex_id, each]));
  return next.lifts.flatMap(each => {
    const before = before_by_id.get(each.record.ex_id);
    const is_alike = before?.record.prescribed_mod === each.record.prescribed_mod;
    return is_alike ? [[before, each] as [Entry, Entry]] : [];
  });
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
      // A lift of one set is done in full by its first, so it may grow.
      const grown = growth(plan, 'first').find(
        ([before, after]) => before.sets > 1 && effortOf(after) > effortOf(before),
      );
      return grown?.map(doseOf).join(', then ');
    },
  },
  {
    name: 'progress: what was too much gets a little easier, and no more than that',
    is_strict: true,
    fault: plan => {
      const odd = growth(plan, 'too_much').find(([before, after]) => {
        // Jumps are few anyway, and nothing is less than the lightest weight five times.
        if (before.pattern === 'power' || (before.weight <= 4 && before.reps === 5)) return false;
        // Dumbbells can't come closer than a step.
        const least = Math.min(0.8 * before.weight, before.weight - 2.5);
        // From 10 kg the least is 7.5, from 20 kg it is 16. Twelve repetitions without any load
        // may become 9, not 8.
        const is_far_less =
          before.weight > 0 ? after.weight < least : effortOf(after) < 0.75 * effortOf(before);
        return is_far_less || effortOf(after) >= effortOf(before);
      });
      return odd?.map(doseOf).join(', then ');
    },
  },
];
