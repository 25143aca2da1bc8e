/** The app's own files come over the line like all else: one that can't be had is asked for until it is there. */

import { send } from './http';
import { after } from './tasks';

/** In ms: the pause after the first failure. Each further one is twice as long, up to the longest. */
const first_pause = 1000;
const longest_pause = 60_000;

/** Ends each pause before a file is asked for again. */
const pauses = new Set<() => void>();
const waiting_for_line = new Set<() => void>();

/** Thrown where a file was asked for in vain. */
export class MissingFile extends Error {
  constructor(file = 'A file of the app') {
    super(`${file} can't be had`);
  }
}

/** How browsers, each in its own words, and the build say it. */
const missing_words = /dynamically imported module|Importing a module script|preload CSS/;

/** Whether something failed for want of a file: a script, or the styles that come with it. */
export function isMissingFile(error: unknown): boolean {
  if (error instanceof MissingFile) return true;
  return error instanceof Error && missing_words.test(error.message);
}

/**
 * Asks for a file until it is there: again after a second, then ever more rarely, and as soon as the line is back. What
 * fails for another reason fails at once. `ask` hears how often it has failed, and so does `noteFailure`, which may tell
 * the user.
 */
export async function untilThere<Result>(
  ask: (failures: number) => Promise<Result>,
  noteFailure: (failures: number) => void = () => {},
): Promise<Result> {
  for (let failures = 0; ; ) {
    try {
      return await ask(failures);
    } catch (error) {
      if (!isMissingFile(error)) throw error;
    }
    noteFailure(++failures);
    await pauseFor(Math.min(first_pause * 2 ** (failures - 1), longest_pause));
  }
}

/**
 * Leaves a script in the browser's cache, where the page and its imports find it. Most browsers let those ask for it only
 * once.
 */
export async function fetchScript(address: string): Promise<void> {
  const script = await fetch(address)
    // Some servers answer with a page in place of what they don't have.
    .then(async reply => reply.ok && /script/.test(reply.headers.get('content-type') ?? '') && reply.text())
    .catch(() => '');
  if (!script) throw new MissingFile(address);
}

function pauseFor(length: number): Promise<void> {
  window.addEventListener('online', noteLineBack);
  return new Promise(resolve => {
    const end = () => {
      pauses.delete(end);
      limit.cancel();
      resolve();
    };
    const limit = after(length, end);
    pauses.add(end);
  });
}

/** Ends the pauses: what is missing is needed now, or the user doesn't want to wait any longer. */
export function askForMissingFiles(): void {
  for (const end of [...pauses]) end();
}

/** Settles when the line is back, as far as the phone can tell. */
export function whenLineIsBack(): Promise<void> {
  window.addEventListener('online', noteLineBack);
  return new Promise(resolve => waiting_for_line.add(resolve));
}

/** The phone has a connection again, or the server answers again. */
export function noteLineBack(): void {
  askForMissingFiles();
  const due = [...waiting_for_line];
  waiting_for_line.clear();
  for (const goOn of due) goOn();
}

/**
 * For files that can't be had though they were asked for again: the server may have a newer build, without them, and most
 * browsers take a script that the page itself lacked for missing as long as it is open. Both need a new start, which
 * without the server would lead nowhere: then it tells false.
 */
export async function restartForFiles(): Promise<boolean> {
  const { ok } = await send(location.pathname, { method: 'HEAD' });
  if (ok) location.replace(`${location.pathname}?s=missing_script`);
  return ok;
}
