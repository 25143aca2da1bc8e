import { ask } from './layer';

let reported: string | undefined;
let listening = false;

/** The phone's connection. */
export const network = {
  /** The connection type last reported; "none" while offline. */
  get type(): string {
    listen();
    return reported ?? currentType();
  },

  /** Asks anew. The answer becomes `type`. */
  getType(ok?: (type: string) => void): void {
    listen();
    ask('network.getType', [], currentType, type => {
      reported = type;
      ok?.(type);
    });
  },

  online(): boolean {
    return network.type !== 'none';
  },
};

function currentType(): string {
  return navigator.onLine ? 'unknown' : 'none';
}

// Without these the app would stay offline until it next asks.
function listen(): void {
  if (listening) return;
  listening = true;
  window.addEventListener('online', () => {
    reported = 'unknown';
  });
  window.addEventListener('offline', () => {
    reported = 'none';
  });
}
