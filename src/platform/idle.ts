/** What the user doesn't wait for: it comes once the first screen stands. */

import { after } from './tasks';

/** In ms: after such a pause a browser that doesn't tell when it is idle has drawn what it was busy with. */
const usual_work = 100;

/** Runs something once there is nothing else to do. Safari doesn't say when. */
export function whenIdle(run: () => void): void {
  if ('requestIdleCallback' in globalThis) requestIdleCallback(run);
  else after(usual_work, run);
}

let has_begun = false;

/** Work that waits for the first screen, and then for its turn: so much of it runs at a time. */
class Turns {
  private readonly waiting: (() => Promise<unknown>)[] = [];
  private running = 0;

  constructor(private readonly at_once: number) {}

  add(work: () => Promise<unknown>): void {
    this.waiting.push(work);
    this.goOn();
  }

  goOn(): void {
    while (has_begun && this.running < this.at_once && this.waiting.length > 0) {
      this.running++;
      void this.waiting.shift()!().finally(() => {
        this.running--;
        this.goOn();
      });
    }
  }
}

const loads = new Turns(1);
/** A browser opens few connections to a server, and on a slow line each further request puts the day's workout off. */
const downloads = new Turns(2);

/** The first screen stands: from now on there is time for the rest. */
export function beginIdleWork(): void {
  has_begun = true;
  downloads.goOn();
  loads.goOn();
}

/** Loads something ahead of its use, `() => import('./gym')`, while nothing is to be done: one after the other. */
export function loadWhenIdle(load: () => Promise<unknown>): void {
  loads.add(async () => {
    await new Promise<void>(whenIdle);
    // The code that needs it loads it again then, and tells of a failure.
    await load().catch(() => {});
  });
}

/** A download that gives no promise is given this time, in ms, before the next one. */
const usual_length = 300;

/**
 * Runs a download when its turn comes: settings, insights, charts, health. Give the promise of its end back, so that the
 * next one waits for it.
 */
export function downloadWhenIdle(download: () => unknown): void {
  downloads.add(async () => {
    const end = download();
    await (end instanceof Promise ? end : new Promise<void>(resolve => after(usual_length, resolve)));
  });
}
