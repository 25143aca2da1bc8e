import { after } from '../platform/tasks';

/**
 * Downloads that nobody waits for. A browser opens few connections to a server, and on a slow line each further
 * request puts the day's workout off.
 */

type Download = () => unknown;

const at_once = 2;
/** A download that gives no promise is given this time before the next one. */
const usual_length = 300;

const waiting: Download[] = [];
let running = 0;
let has_begun = false;

/**
 * Runs a download once the day stands on the screen, when its turn comes: settings, insights, charts, health.
 * Give the promise of its end back, so that the next one waits for it.
 */
export function downloadLater(download: Download): void {
  waiting.push(download);
  runNext();
}

/** The day stands: from now on there is time for the rest. */
export function beginLaterDownloads(): void {
  has_begun = true;
  runNext();
}

function runNext(): void {
  while (has_begun && running < at_once && waiting.length > 0) void run(waiting.shift()!);
}

async function run(download: Download): Promise<void> {
  running++;
  try {
    const end = download();
    await (end instanceof Promise ? end : new Promise<void>(resolve => after(usual_length, resolve)));
  } finally {
    running--;
    runNext();
  }
}
