import { text } from '../../res';
import { begin } from './layer';
import { startWorker } from './worker';

export type AppEvent = 'back' | 'pause' | 'resume';

const handlers: Record<AppEvent, Set<() => void>> = { back: new Set(), pause: new Set(), resume: new Set() };
let listening = false;
let is_escaping = false;

/** The life of the app on the phone: its back key, going to the background and coming back, its end. */
export const app = {
  /** The same handler counts once for an event. */
  on(event: AppEvent, handler: () => void): void {
    // Without plug-ins too: those that come late then find a listener.
    begin('app.on', event);
    handlers[event].add(handler);
    if (!listening) listen();
  },

  /** Keeps the app's files on the phone, so that it opens without a connection; of the pictures these first. */
  keepFiles(first: readonly string[]): void {
    if (!begin('app.keepFiles')) return;
    const { build } = document.documentElement.dataset;
    void startWorker().then(worker => worker?.active?.postMessage({ first, build }));
  },

  /** Closes the app without asking, unless it was the escape key that led here: that closes what lies in an app. */
  exit(): void {
    if (is_escaping || !begin('app.exit')) return;
    window.close();
    if (window.closed) return;
    // A browser closes only the windows that a script opened.
    sessionStorage.setItem('closed_words', text('closed_tap_to_open'));
    location.replace('closed.html');
  },

  /** Opens the start page anew and tells it why. */
  restart(source: string): void {
    if (!begin('app.restart', source)) return;
    location.replace(`${location.pathname}?s=${encodeURIComponent(source)}`);
  },
};

/** Tells the app of an event. */
export function raiseAppEvent(event: AppEvent): void {
  for (const handler of handlers[event]) handler();
}

function listen(): void {
  listening = true;
  document.addEventListener('visibilitychange', () => raiseAppEvent(document.hidden ? 'pause' : 'resume'));
  // An open dialog takes the back gesture and the escape key for itself.
  document.addEventListener('cancel', dialogLeft, { capture: true });
  document.addEventListener('keydown', leaveByKey);
  // The first pane may have been tapped before.
  if (navigator.userActivation.hasBeenActive) keepEntryOnTop();
  else document.addEventListener('click', keepEntryOnTop, { capture: true, once: true });
  window.addEventListener('popstate', event => {
    if (event.state !== 'below') return;
    keepEntryOnTop();
    raiseAppEvent('back');
  });
}

// A keyboard has no other back key.
function leaveByKey(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.isComposing || document.querySelector('dialog:modal')) return;
  event.preventDefault();
  stepBackInside();
}

function dialogLeft(event: Event): void {
  if (!(event.target instanceof HTMLDialogElement)) return;
  event.preventDefault();
  event.stopPropagation();
  stepBackInside();
}

function stepBackInside(): void {
  is_escaping = true;
  try {
    raiseAppEvent('back');
  } finally {
    is_escaping = false;
  }
}

// The back key of a browser leaves the page. An entry of our own on top of the history catches it; a browser
// honours one only after the user has touched the page.
function keepEntryOnTop(): void {
  // A page that was loaded anew still has both.
  if (history.state === 'top') return;
  history.replaceState('below', '');
  history.pushState('top', '');
}
