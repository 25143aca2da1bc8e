import { whenIdle } from '../idle';
import { LateCode } from '../late_code';
import { now, RestartableTask } from '../tasks';
import { ask, begin } from './layer';
import { inNativeStore } from './native_store';
import type { Notice } from './notices';

/** A reminder that the phone shows at its time, whatever the app does then. */
export interface LocalNotification {
  id: number | string;
  title: string;
  text: string;
  /** The address of a picture beside the text. */
  icon?: string;
  time: Date;
  /** How much of what it reminds of is done, in percent. */
  progress?: number;
}

export interface WaitingNotification extends Notice {
  /** In ms since 1970. */
  time: number;
  progress?: number | undefined;
  /** The user has tapped on it while the app was closed. */
  is_tapped?: boolean;
}

type TapHandler = (notification: Notice) => void;

/** So long, in ms, a clock that was set or a phone that slept may hold up a notice. */
const longest_wait = 60_000;

const { showReminder } = new LateCode(() => import('./notice_card')).whenThere;
const tap_handlers = new Set<TapHandler>();
const watch = new RestartableTask(() => void showDue());
let is_watching = false;

/** The phone's reminders. They outlive the page, but a browser shows them only while one is open. */
export const notifications = {
  /** An equal id replaces the one before. A time that has passed is none. */
  schedule({ id, time, title, text, icon, progress }: LocalNotification): void {
    if (!begin('notifications.schedule', { id, time, title, text, icon, progress })) return;
    if (!(time.getTime() > now())) return;
    follow();
    const waiting = { id: String(id), time: time.getTime(), title, text, icon, progress };
    void inNativeStore('notifications', table => table.put(waiting)).then(() => watch.start(0), ignore);
  },

  /** Ends one or many; `ok` runs when they are gone. */
  cancel(ids: number | string | readonly (number | string)[], ok?: () => void): void {
    const unwanted = new Set([ids].flat().map(String));
    ask('notifications.cancel', [ids], () => take(({ id }) => unwanted.has(id)), ok);
  },

  /** Tells of taps on notices, those of an earlier run too. The same handler counts once. */
  onTap(handler: TapHandler): void {
    if (!begin('notifications.onTap')) return;
    tap_handlers.add(handler);
    // A start has better things to do.
    whenIdle(follow);
  },

  /**
   * Asks a browser for the right to show notices outside the page. Only for taps that are about reminders: anywhere else
   * browsers refuse the question.
   */
  askPermission(): void {
    if (!begin('notifications.askPermission')) return;
    if (globalThis.Notification?.permission === 'default') void Notification.requestPermission();
  },

  /** Has the phone wake the closed app now and then, which a browser can't. */
  scheduleAppWakes(users: readonly string[]): void {
    begin('notifications.scheduleAppWakes', users);
  },

  cancelAppWakes(): void {
    begin('notifications.cancelAppWakes');
  },

  /** For tests: those that wait. */
  scheduled(): Promise<WaitingNotification[]> {
    return inNativeStore<WaitingNotification[]>('notifications', table => table.getAll());
  },
};

/** What a tap on a notice does. */
export function tapNotification(notice: Notice): void {
  for (const handler of tap_handlers) handler(notice);
}

/** Waits for the next one from now on. Of those that fell due before, only a tap counts. */
function follow(): void {
  if (is_watching) return;
  is_watching = true;
  navigator.serviceWorker?.addEventListener('message', ({ data }) => {
    if (data?.tapped) tapNotification(data.tapped);
  });
  followSimulatedPhone();
  void take(isDue).then(earlier => {
    for (const notice of earlier) if (notice.is_tapped) tapNotification(notice);
    watch.start(0);
  }, ignore);
}

/** The page from which the phone can be used, too, tells of taps; without an answer it opens the app. */
function followSimulatedPhone(): void {
  const channel = new BroadcastChannel('phone');
  channel.onmessage = ({ data }) => {
    if (!data.tapped) return;
    channel.postMessage({ heard: data.tapped.id });
    tapNotification(data.tapped);
  };
}

/** A browser that keeps nothing for the app reminds of nothing. */
function ignore(): void {}

function isDue({ time }: WaitingNotification): boolean {
  return time <= now();
}

/** Takes out those that are wanted. Of several open pages only one gets each. */
async function take(isWanted: (waiting: WaitingNotification) => boolean): Promise<WaitingNotification[]> {
  const taken: WaitingNotification[] = [];
  await inNativeStore<WaitingNotification[]>('notifications', table => {
    const all = table.getAll();
    all.addEventListener('success', () => {
      taken.push(...all.result.filter(isWanted));
      for (const { id } of taken) table.delete(id);
    });
    return all;
  });
  return taken;
}

async function showDue(): Promise<void> {
  for (const notice of await take(isDue)) showReminder(notice, () => tapNotification(notice));
  const times = (await notifications.scheduled()).map(({ time }) => time);
  if (times.length > 0) watch.start(Math.min(longest_wait, Math.min(...times) - now()));
}
