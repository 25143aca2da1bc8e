import { setTimeout as pause } from 'node:timers/promises';
import type { BrowserContext } from 'playwright';
import type { SeededRandom } from './random';

const possible_fates = ['there', 'there', 'late', 'missing'] as const;
type Fate = (typeof possible_fates)[number];

/**
 * Some of the app's files come 3 s late, and some can't be had the first time. Gives a function that says the app
 * stands: what it has fetched until then is on the phone.
 */
export async function holdBackFiles(
  context: BrowserContext,
  random: SeededRandom,
  possible: readonly Fate[] = possible_fates,
): Promise<() => void> {
  const fates = new Map<string, Fate>();
  let stands = false;
  await context.route(/\/assets\/.+\.(js|css)$/, async route => {
    const file = route.request().url();
    const fate = fates.get(file) ?? (stands ? random.of(possible) : 'there');
    fates.set(file, 'there');
    if (fate === 'late') await pause(3000);
    // Its page may be gone by then.
    await (fate === 'missing' ? route.abort() : route.continue()).catch(() => {});
  });
  return () => {
    stands = true;
  };
}
