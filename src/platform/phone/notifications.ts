import { whenIdle } from '../idle';
import { LateCode } from '../late_code';
import { now } from '../tasks';
import { ask, begin } from './layer';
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

type TapHandler = (notification: Notice) => void;

const waiting = new LateCode(() => import('./waiting_notifications')).whenThere;
const tap_handlers = new Set<TapHandler>();

/** The phone's reminders. They outlive the page, but a browser shows them only while one is open. */
export const notifications = {
  /** An equal id replaces the one before. A time that has passed is none. */
  schedule({ id, time, title, text, icon, progress }: LocalNotification): void {
    if (!begin('notifications.schedule', { id, time, title, text, icon, progress })) return;
    if (!(time.getTime() > now())) return;
    void waiting.keep({ id: String(id), time: time.getTime(), title, text, icon, progress });
  },

  /** Ends one or many; `ok` runs when they are gone. */
  cancel(ids: number | string | readonly (number | string)[], ok?: () => void): void {
    const unwanted = new Set([ids].flat().map(String));
    ask('notifications.cancel', [ids], () => waiting.take(({ id }) => unwanted.has(id)), ok);
  },

  /** Tells of taps on notices, those of an earlier run too. The same handler counts once. */
  onTap(handler: TapHandler): void {
    if (!begin('notifications.onTap')) return;
    tap_handlers.add(handler);
    // A start has better things to do.
    whenIdle(waiting.follow);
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
};

/** What a tap on a notice does. */
export function tapNotification(notice: Notice): void {
  for (const handler of tap_handlers) handler(notice);
}
