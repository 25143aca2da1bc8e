/** What nobody waits for: it comes once the first screen stands. */

import { after } from './tasks';

/** In ms: after such a pause a browser that doesn't tell when it is idle has drawn what it was busy with. */
const usual_work = 100;

/** Runs something once there is nothing else to do. Safari doesn't say when. */
export function whenIdle(run: () => void): void {
  if ('requestIdleCallback' in globalThis) requestIdleCallback(run);
  else after(usual_work, run);
}

let has_begun = false;

/** The first screen stands: from now on there is time for the rest. */
export function beginIdleWork(): void {
  has_begun = true;
  downloadNext();
  loadNext();
}

const loads: (() => Promise<unknown>)[] = [];
let is_loading = false;

/** Loads something ahead of its use, `() => import('./gym')`, while nothing is to be done: one after the other. */
export function loadWhenIdle(load: () => Promise<unknown>): void {
  loads.push(load);
  loadNext();
}

function loadNext(): void {
  if (!has_begun || is_loading || loads.length === 0) return;
  is_loading = true;
  whenIdle(async () => {
    // Whoever needs it loads it again then, and tells of a failure.
    await loads.shift()!().catch(() => {});
    is_loading = false;
    loadNext();
  });
}

/** A browser opens few connections to a server, and on a slow line each further request puts the day's workout off. */
const at_once = 2;
/** A download that gives no promise is given this time before the next one. */
const usual_length = 300;

const downloads: (() => unknown)[] = [];
let running = 0;

/**
 * Runs a download when its turn comes: settings, insights, charts, health. Give the promise of its end back, so that the
 * next one waits for it.
 */
export function downloadWhenIdle(download: () => unknown): void {
  downloads.push(download);
  downloadNext();
}

function downloadNext(): void {
  while (has_begun && running < at_once && downloads.length > 0) void run(downloads.shift()!);
}

async function run(download: () => unknown): Promise<void> {
  running++;
  try {
    const end = download();
    await (end instanceof Promise ? end : new Promise<void>(resolve => after(usual_length, resolve)));
  } finally {
    running--;
    downloadNext();
  }
}
