/** One clock for tasks and dates. Tests can stop it, set it and move it; the app only reads it. */

export interface Task {
  cancel(): void;
}

interface Waiting extends Task {
  due: number;
  run: () => void;
}

const waiting: Waiting[] = [];
let wall_offset = 0;
let task_offset = 0;
let stopped_at: { wall: number; task: number } | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

/** The time in ms since 1970. */
export function now(): number {
  return (stopped_at ? stopped_at.wall : Date.now()) + wall_offset;
}

/** The time stamp of an event by the same clock: a busy phone hears late of what has happened. */
export function momentOf(time_stamp: number): number {
  return now() - (performance.now() - time_stamp);
}

/** The present moment as a date. */
export function today(): Date {
  return new Date(now());
}

// Tasks count on the monotonic clock, so that a phone that corrects its time neither delays nor repeats them.
function taskTime(): number {
  return (stopped_at ? stopped_at.task : performance.now()) + task_offset;
}

let last_read: { steady: number; task: number } | undefined;

/**
 * The time in ms for all that measures how long something lasts: it goes on while the phone sleeps, and when its clock is
 * put back.
 */
export function steadyTime(): number {
  const task = taskTime();
  const steady = Math.max(now(), last_read ? last_read.steady + task - last_read.task : 0);
  last_read = { steady, task };
  return steady;
}

/** Runs once after `delay` ms, at 0 after the current event. Equal times run in the order of scheduling. */
export function after(delay: number, run: () => void): Task {
  const task: Waiting = {
    due: taskTime() + Math.max(0, delay),
    run,
    cancel() {
      const place = waiting.indexOf(task);
      if (place >= 0) waiting.splice(place, 1);
    },
  };
  let place = waiting.length;
  while (place > 0 && waiting[place - 1]!.due > task.due) place--;
  waiting.splice(place, 0, task);
  if (place === 0) arm();
  return task;
}

/** At most one run is pending: a new start drops it, and may bring another delay. */
export class RestartableTask {
  private pending: Task | undefined;

  constructor(
    private readonly run: () => void,
    private readonly delay = 0,
  ) {}

  start(delay: number = this.delay): void {
    this.cancel();
    this.pending = after(delay, () => {
      this.pending = undefined;
      this.run();
    });
  }

  cancel(): void {
    this.pending?.cancel();
    this.pending = undefined;
  }

  /** Runs at once if a run is pending. */
  finish(): void {
    if (!this.isPending) return;
    this.cancel();
    this.run();
  }

  get isPending(): boolean {
    return this.pending !== undefined;
  }
}

function arm(): void {
  clearTimeout(timer);
  const next = waiting[0];
  if (next && !stopped_at) timer = setTimeout(runDue, Math.max(0, next.due - taskTime()));
}

function runDue(): void {
  // Taken one by one: a task may cancel the next one, and one that throws must not hold up the others.
  // What a task schedules for at once waits for the next event.
  const until = taskTime();
  try {
    while (waiting[0] && waiting[0].due <= until) waiting.shift()!.run();
  } finally {
    arm();
  }
}

/** For tests: the clock stands still at `wall` (or now) until it is moved. */
export function stopClock(wall: number | string | Date = now()): void {
  stopped_at = { wall: new Date(wall).getTime(), task: taskTime() };
  wall_offset = task_offset = 0;
  last_read = undefined;
  clearTimeout(timer);
}

/** For tests: time passes at once, and what falls due meanwhile runs at its own moment. */
export function moveClock(ms: number): void {
  const end = taskTime() + ms;
  const step = (to: number) => {
    const by = Math.max(0, to - taskTime());
    wall_offset += by;
    task_offset += by;
  };
  while (waiting[0] && waiting[0].due <= end) {
    const next = waiting.shift()!;
    step(next.due);
    next.run();
  }
  step(end);
  arm();
}

/** For tests: real time again; pending tasks are dropped. */
export function resetClock(): void {
  stopped_at = undefined;
  wall_offset = task_offset = 0;
  last_read = undefined;
  waiting.length = 0;
  clearTimeout(timer);
}
