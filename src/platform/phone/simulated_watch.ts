import { formatYmd } from '../dates';
import { readStored, writeStored } from '../storage';
import { RestartableTask, today } from '../tasks';
import { type DataPoint, store } from './store';
import { type WatchCommand, watch_key } from './watchkit';

/** The watch as the page that plays it leaves it. */
interface Watch {
  /** What it did last. */
  step: string;
  /** The day's exercises as JSON. */
  workout: string;
  /** What it still wants of the phone. */
  command: WatchCommand;
  /** Where it is: the day, and the place of the exercise in it. */
  day: string;
  exercise: number;
}

/** A watch's side calls the app by these names. */
declare global {
  var watchBlockPhoneOperations: ((seconds?: number | string) => void) | undefined;
  var watchReleasePhone: (() => void) | undefined;
  var setNewWorkoutPhase: ((phase: string) => void) | undefined;
  var syncWorkoutFromWatch: ((command?: WatchCommand) => string | undefined) | undefined;
}

const fresh: Watch = { step: '', workout: '[]', command: '', day: '', exercise: 0 };
const meet_phone = new RestartableTask(() => globalThis.syncWorkoutFromWatch?.(read()?.command), 1000);

function read(): Watch | undefined {
  const known = readStored(watch_key);
  return known === null ? undefined : { ...fresh, ...JSON.parse(known) };
}

function change(changes: Partial<Watch>): void {
  const watch = read();
  if (watch) writeStored(watch_key, JSON.stringify({ ...watch, ...changes }));
}

const steps: Record<string, (watch: Watch, copyDay: () => void) => void> = {
  connect: (_watch, copyDay) => copyDay(),
  run: () => globalThis.watchBlockPhoneOperations?.(),
  tick() {
    globalThis.watchBlockPhoneOperations?.();
    globalThis.setNewWorkoutPhase?.('Rest');
  },
  hand_over({ command }) {
    globalThis.watchReleasePhone?.();
    globalThis.syncWorkoutFromWatch?.(command);
  },
};

/** Does to the app what the watch has just done. */
export function followDay(copyDay: () => void): void {
  const watch = read();
  if (watch) steps[watch.step]?.(watch, copyDay);
  else globalThis.watchReleasePhone?.();
}

/** What the watch wants; sets that the phone doesn't have are handed over soon after. */
export function pendingCommand(): WatchCommand | 'no_watch' {
  const watch = read();
  if (!watch?.command || watch.day !== formatYmd(today())) return 'no_watch';
  meet_phone.start();
  return watch.command;
}

export function readDataPoint(key: DataPoint, answer: (value: string) => void): void {
  const watch = read();
  if (watch?.command && key === 'trainingLocationDate') answer(watch.day);
  else if (watch?.command && key === 'trainingLocationExercise') answer(String(watch.exercise));
  else store.read(key, value => answer(String(value)));
}

export function takeWorkout(workout: string | false): void {
  change({ workout: workout || '[]', command: '' });
}

export function handOver(): string {
  return read()?.workout ?? '[]';
}

/** An acknowledgement ends what the watch has asked for. */
export function obey(command: string): void {
  if (command.startsWith('completed ')) change({ command: '' });
}
