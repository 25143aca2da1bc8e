import type { Rule } from '../simulator/rules';
import type { SeededRandom } from './random';
import { type Line, randomStatus, write_scripts } from './random_use';

const error_page = '<!DOCTYPE html><html><body>Something went wrong</body></html>';

/** The search for foods stays in reach: without it nothing could be logged on a bad line. */
const search: Rule = { path: 'stringtest_nutrition_food_search_main' };

/** How the server answers on a line, the rule that wins last. */
export function rulesOf(line: Line, random: SeededRandom): Rule[] {
  const path = '*';
  const one = random.of(write_scripts);
  const apply = random.chance(0.5);
  switch (line) {
    case 'good':
    case 'one_deadly':
      return [];
    case 'slow':
      return [{ path, delay: 300 + random.below(3000) }, search];
    case 'refusing':
      return [{ path, then: { status: randomStatus(random) } }, search];
    case 'silent':
      return [{ path, then: 'silence', apply }, search];
    case 'one_hangs':
      return [{ path: one, then: 'silence', apply }];
    case 'one_refused':
      return [{ path: one, then: { status: randomStatus(random) } }];
    case 'one_garbled':
      return [{ path: one, then: { body: error_page }, apply }];
    case 'offline':
      return [{ path, then: 'cut' }, search];
    case 'gap':
      return [{ path, then: 'cut', lasts: 1000 + random.below(4000) }, search];
    case 'flaky':
      return [...Array.from({ length: 12 }, () => randomFault(random)), search];
  }
}

function randomFault(random: SeededRandom): Rule {
  const then = random.of([undefined, 'cut', 'cut', 'silence', { status: randomStatus(random) }] as const);
  const apply = then === undefined || random.chance(0.5);
  const delay = random.of([0, random.below(1000), 3000]);
  // The phone has given up on it by then, or was closed.
  const carried_out_after = random.of([0, 0, 2000, 12_000]);
  return { path: '*', times: 1 + random.below(3), carried_out_after, delay, apply, then };
}
