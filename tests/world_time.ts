declare const __WORLD_BEGINS__: string;

/**
 * Every date that a script reads from now on is later by so many ms; timers keep their pace. It also runs in pages, so
 * that it needs nothing from outside.
 */
export function shiftDates(by: number): void {
  const RealDate = Date;
  const now = () => RealDate.now() + by;
  Object.defineProperty(performance, 'timeOrigin', {
    value: performance.timeOrigin + by,
    configurable: true,
  });
  globalThis.Date = new Proxy(RealDate, {
    construct: (_, given, made) => Reflect.construct(RealDate, given.length > 0 ? given : [now()], made),
    apply: () => new RealDate(now()).toString(),
    get: (_, name) => (name === 'now' ? now : Reflect.get(RealDate, name)),
  });
}

/** How far the tests' world is from the real date: it begins at its own moment with each file, and runs on. */
export const world_offset = Date.parse(__WORLD_BEGINS__) - Date.now();

shiftDates(world_offset);
