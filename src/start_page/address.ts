/** Why the page was loaded: what the app's own reload says, else the address's fragment, else "reload". */
export function sourceOfStart({ search, hash }: Pick<Location, 'search' | 'hash'>): string {
  return new URLSearchParams(search).get('s') || hash.slice(1) || 'reload';
}

/** Takes the reason out of the address, so that a reload by hand doesn't repeat it. */
export function cleanAddress(): void {
  if (location.search || location.hash) history.replaceState(history.state, '', location.pathname);
}
