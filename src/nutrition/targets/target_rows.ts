/** The rows of bars, from the most important nutrients to the least. */
interface TargetRows<Target> {
  tier1: Target[];
  tier2: Target[];
  tier2_secondrow: Target[];
  tier3_firstrow: Target[];
  tier3_secondrow: Target[];
}

const most_small_bars = 9;
const widest_row = 4;

/** Places the targets, which come in the order of their priority. Those that find no room get no bar. */
export function targetRows<Target extends { priority: number }>(
  targets: readonly Target[],
): TargetRows<Target> {
  const [first = [], second = [], third = []] = [1, 2, 3].map(priority =>
    targets.filter(target => target.priority === priority),
  );
  const has_second_row = second.length > widest_row;
  const break_at = has_second_row ? Math.ceil(second.length / 2) : second.length;
  const small = has_second_row ? [] : third;
  return {
    tier1: first,
    tier2: second.slice(0, Math.min(break_at, most_small_bars)),
    tier2_secondrow: second.slice(break_at, most_small_bars),
    tier3_firstrow: small.slice(0, widest_row),
    tier3_secondrow: small.slice(widest_row, most_small_bars),
  };
}
