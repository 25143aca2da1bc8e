/** The app's own files come over the line like all else: one that can't be had is asked for until it is there. */

import { after } from './tasks';

/** In ms: the pause after the first failure. Each further one is twice as long, up to the longest. */
const first_pause = 1000;
const longest_pause = 60_000;

const waiting = new Set<() => void>();

/** Thrown by whoever asks for a file in vain. */
export class MissingFile extends Error {}

/** Whether something failed for want of a file: a script, or the styles that come with it. */
export function isMissingFile(error: unknown): boolean {
  if (error instanceof MissingFile) return true;
  return error instanceof Error && /dynamically imported module|preload CSS/.test(error.message);
}

/**
 * Asks for a file until it is there: again after a second, then ever more rarely, and as soon as the line is back. What
 * fails for another reason fails at once.
 */
export async function untilThere<Result>(ask: () => Promise<Result>): Promise<Result> {
  for (let pause = first_pause; ; pause = Math.min(2 * pause, longest_pause)) {
    try {
      return await ask();
    } catch (error) {
      if (!isMissingFile(error)) throw error;
    }
    await nextChance(pause);
  }
}

/** Settles when the line is back, as far as the phone can tell, or after so many ms. */
export function nextChance(longest?: number): Promise<void> {
  window.addEventListener('online', askForMissingFiles);
  return new Promise(resolve => {
    const end = () => {
      waiting.delete(end);
      limit?.cancel();
      resolve();
    };
    const limit = longest === undefined ? undefined : after(longest, end);
    waiting.add(end);
  });
}

/** The line is back, or the user doesn't want to wait: what is missing is asked for at once. */
export function askForMissingFiles(): void {
  for (const end of [...waiting]) end();
}
