/** Asks the offline worker for its own page. */
const kept_build = 'kept_build';

/** Why the page was loaded: what the app's own reload says, else the address's fragment, else "reload". */
export function sourceOfStart({ search, hash }: Pick<Location, 'search' | 'hash'>): string {
  return new URLSearchParams(search).get('s') || hash.slice(1) || 'reload';
}

/** Takes the reason out of the address, so that a reload by hand doesn't repeat it. */
export function cleanAddress(): void {
  if (location.search || location.hash) history.replaceState(history.state, '', location.pathname);
}

/** Opens the page anew and tells it why. */
export function startAnew(source: 'kept_build' | 'missing_script'): void {
  location.replace(`${location.pathname}?s=${source}`);
}

/** Opens the build that the browser keeps whole, if it does; once, since the files may be missing there, too. */
export async function openKeptBuild(): Promise<void> {
  if (!navigator.serviceWorker?.controller || globalThis.index_load_source === kept_build) return;
  // Earlier versions kept whatever a network with a log in gave them as the page.
  const page = await caches.match(location.pathname);
  if ((await page?.text())?.includes(document.title)) startAnew(kept_build);
}
