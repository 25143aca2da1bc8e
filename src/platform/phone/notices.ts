/** Notices that the system shows outside the page. */

import { startWorker } from './worker';

export interface Notice {
  /** The same id replaces the one before. */
  id: string;
  title: string;
  text: string;
  /** The address of a picture beside the text. */
  icon?: string | undefined;
}

/** A notice that comes at its time. */
export interface WaitingNotification extends Notice {
  /** In ms since 1970. */
  time: number;
  progress?: number | undefined;
  /** The user has tapped on it while the app was closed. */
  is_tapped?: boolean;
}

/** Whether the user lets the app show notices. */
export function mayShowNotices(): boolean {
  return globalThis.Notification?.permission === 'granted';
}

/** Shows a notice where the user allows it; a tap on it brings the app to the front. */
export function showNotice(notice: Notice, onTap?: () => void): void {
  if (!mayShowNotices()) return;
  const { id, title, text, icon } = notice;
  const options = { body: text, tag: id, data: notice, ...(icon && { icon }) };
  try {
    const shown = new Notification(title || document.title, options);
    shown.onclick = () => {
      window.focus();
      shown.close();
      onTap?.();
    };
  } catch {
    // Phones leave notices to the service worker, which tells the page of a tap.
    void startWorker().then(worker => worker?.showNotification(title || document.title, options));
  }
}
