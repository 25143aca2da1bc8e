/** What is likely to be needed next is loaded while the app has nothing else to do, one after the other. */

type Load = () => Promise<unknown>;

const waiting: Load[] = [];
let first_screen_stands = false;
let is_loading = false;

/** Loads something ahead of its use, `() => import('./gym')`, once the first screen stands and nothing is to be done. */
export function whenIdle(load: Load): void {
  waiting.push(load);
  loadNext();
}

/** From now on there is time for what isn't needed yet. */
export function startIdleLoading(): void {
  first_screen_stands = true;
  loadNext();
}

function loadNext(): void {
  if (!first_screen_stands || is_loading || waiting.length === 0) return;
  is_loading = true;
  requestIdleCallback(async () => {
    // Whoever needs it loads it again then, and tells of a failure.
    await waiting.shift()!().catch(() => {});
    is_loading = false;
    loadNext();
  });
}
