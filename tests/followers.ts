interface Listener {
  target: EventTarget;
  type: string;
  listener: unknown;
  capture: boolean;
  /** The line of the app that it comes from. */
  line: string;
}

declare global {
  /** What a screen has the window and the document tell it, as long as it wants to know. */
  var living_listeners: string[];
}

/**
 * Runs in the page, and keeps `living_listeners`. Calls `tellFollower` when the same line of the app has a further one
 * while those before still listen: what a screen adds whenever it opens, and never takes away.
 */
export function watchFollowers(): void {
  /** One may leave while the next one comes. */
  const most = 2;
  /** The phone's line is followed for good from the first question about it on. */
  const of_the_phone = ['online', 'offline'];
  const { addEventListener, removeEventListener } = EventTarget.prototype;
  let living: Listener[] = [];

  Object.defineProperty(globalThis, 'living_listeners', {
    get: () =>
      living
        .filter(({ type }) => !of_the_phone.includes(type))
        .map(({ type, listener, line }) => `${type}: ${listener} ${line}`),
  });

  const isCapturing = (options: unknown) =>
    typeof options === 'object' ? Boolean((options as AddEventListenerOptions)?.capture) : Boolean(options);
  const isSame = (one: Omit<Listener, 'line'>) => (other: Listener) =>
    other.target === one.target &&
    other.type === one.type &&
    other.listener === one.listener &&
    other.capture === one.capture;

  EventTarget.prototype.addEventListener = function (this: EventTarget | undefined, type, listener, options) {
    const target = this ?? window;
    addEventListener.call(target, type, listener, options);
    if (!listener || !(target === window || target === document || target === visualViewport)) return;
    const line = new Error().stack!.split('\n').slice(2, 4).join();
    // The browser's driver listens too, and comes from no file.
    if (!line.includes('http')) return;
    const added = { target, type, listener, capture: isCapturing(options), line };
    if (living.some(isSame(added))) return;
    living.push(added);
    const forget = () => (living = living.filter(other => other !== added));
    const { once, signal } = typeof options === 'object' ? options : {};
    if (once) addEventListener.call(target, type, forget, { once, capture: added.capture });
    if (signal) addEventListener.call(signal, 'abort', forget);
    const alike = living.filter(other => other.line === line && other.type === type).length;
    if (alike > most) tellFollower(`${alike} for ${type}: ${listener} ${line}`);
  };

  EventTarget.prototype.removeEventListener = function (
    this: EventTarget | undefined,
    type,
    listener,
    options,
  ) {
    const target = this ?? window;
    removeEventListener.call(target, type, listener, options);
    const isGone = isSame({ target, type, listener, capture: isCapturing(options) });
    living = living.filter(other => !isGone(other));
  };
}

declare const tellFollower: (follower: string) => void;
