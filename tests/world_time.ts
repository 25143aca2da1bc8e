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
  function ShiftedDate(...given: []): Date {
    return Reflect.construct(RealDate, given.length > 0 ? given : [now()], new.target);
  }
  const { prototype, parse, UTC } = RealDate;
  // A proxy would take several times as long, and plans are full of dates.
  globalThis.Date = Object.assign(ShiftedDate, { prototype, parse, UTC, now }) as unknown as DateConstructor;
}

declare global {
  /** How far the tests' world is from the real date: it begins at its own moment with each process, and runs on. */
  var world_offset: number;
}

// Several files of tests may share a process, and each one begins with this.
if (!('world_offset' in globalThis)) {
  globalThis.world_offset = Date.parse(__WORLD_BEGINS__) - Date.now();
  shiftDates(world_offset);
}
