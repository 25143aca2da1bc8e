import { setTimeout as pause } from 'node:timers/promises';
import type { App } from './walk';

const minutes = Number(process.env.WALK_MINUTES ?? 0);
const any_seed = Math.floor(Math.random() * 1e6);

/** In ms. A walk that is stuck tells its story, too. */
const longest_walk = 540_000;
/** The last walk may begin just before the end. Chance finds a rare fault once: the next try would hide it. */
export const random_walk = { timeout: minutes * 60_000 + longest_walk + 60_000, retry: 0 };

/**
 * Plays so many walks, or as many as WALK_MINUTES has time for. An error tells how to play its walk again, the story that it
 * has told until then, and where to see what the phone showed.
 */
export async function playWalks(
  app: App,
  least: number,
  play: (seed: number, story: string[]) => Promise<void>,
): Promise<void> {
  // The same walks for everybody, so that a rare fault stops nobody who hasn't made it; new ones for those who look for it.
  const first_seed = Number(process.env.WALK_SEED ?? (minutes ? any_seed : 100));
  console.info(`WALK_SEED=${first_seed}`);
  const end = Date.now() + minutes * 60_000;
  for (let seed = first_seed; seed < first_seed + least || Date.now() < end; seed++) {
    const story: string[] = [];
    await Promise.race([play(seed, story), isStuck()]).catch(async error => {
      const pictures = await app.takePictures(`.cache/random_use/${seed}`);
      error.message = [`WALK_SEED=${seed}: ${error.message}`, ...story, ...pictures].join('\n');
      throw error;
    });
    await app.closeBrowsers();
  }
}

async function isStuck(): Promise<never> {
  await pause(longest_walk, undefined, { ref: false });
  throw new Error('The walk is stuck');
}
