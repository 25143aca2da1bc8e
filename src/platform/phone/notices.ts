/** Notices that the system shows outside the page. */

let asking = false;

/** Asks for the right to show notices, at the next tap, since browsers refuse the question without one. */
export function askForNotices(): void {
  if (asking || globalThis.Notification?.permission !== 'default') return;
  asking = true;
  document.addEventListener(
    'click',
    () => {
      asking = false;
      void Notification.requestPermission();
    },
    { capture: true, once: true },
  );
}

/** Shows a notice where the user allows it. The same id replaces the one before. */
export function showNotice(id: string, title: string, text: string): void {
  if (globalThis.Notification?.permission !== 'granted') return;
  const options = { body: text, tag: id };
  try {
    new Notification(title, options);
  } catch {
    // Phones leave notices to the service worker.
    void navigator.serviceWorker?.getRegistration().then(worker => worker?.showNotification(title, options));
  }
}
