/**
 * The worker that keeps the app's files and shows its notices. A browser may refuse it, and the development server has no
 * such script.
 */
export async function startWorker(): Promise<ServiceWorkerRegistration | undefined> {
  try {
    await navigator.serviceWorker.register('offline.js');
    return await navigator.serviceWorker.ready;
  } catch {
    return undefined;
  }
}
