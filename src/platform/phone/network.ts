import { ask } from './layer';

/** What a phone calls its connection; of those that it has, the app tells none apart. */
type Connection = 'none' | 'unknown' | 'wifi' | 'cellular';

let reported: Connection | undefined;
let listening = false;

/** The phone's connection. */
export const network = {
  /** The connection type last reported; "none" while offline. */
  get type(): Connection {
    listen();
    return reported ?? currentType();
  },

  /** Asks anew. The answer becomes `type`. */
  getType(): void {
    listen();
    ask('network.getType', [], currentType, type => {
      reported = type;
    });
  },
};

function currentType(): Connection {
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
