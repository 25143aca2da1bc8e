import { begin, isSimulated } from './layer';

/** How often, in ms, the address of the open window is looked at. */
const look = 250;

interface OpenWindow {
  close(): void;
}

let tellPage = (_address: string): void => {};

/** A window of the phone's browser that the app can look after. */
export const browser = {
  /** `on_page` gets each page's address as it starts to load; undefined when the window can't be had. */
  open(address: string, onPage: (address: string) => void): OpenWindow | undefined {
    if (!begin('browser.open', address)) return undefined;
    tellPage = onPage;
    if (isSimulated('browser')) return { close: () => begin('browser.close') };
    const opened = window.open(address, 'pages', 'popup');
    if (!opened) return undefined;
    return watchWindow(opened, page => page && onPage(page));
  },
};

/** Tells of each other page that an open window shows, and without an address once that is closed. */
export function watchWindow(opened: Window, tell: (address?: string) => void): OpenWindow {
  let last: string | undefined = '';
  const watch = setInterval(() => {
    const page = opened.closed ? undefined : addressOf(opened);
    if (opened.closed) clearInterval(watch);
    if (page === last) return;
    last = page;
    tell(page);
  }, look);
  return {
    close() {
      clearInterval(watch);
      opened.close();
    },
  };
}

/** For tests: a page starts to load in the simulated window. */
export function startPage(address: string): void {
  tellPage(address);
}

/** Pages of other origins hide theirs, and count as not seen. */
function addressOf({ location }: Window): string {
  try {
    return location.href === 'about:blank' ? '' : location.href;
  } catch {
    return '';
  }
}
