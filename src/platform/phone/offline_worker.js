/**
 * Keeps the files of the app in the browser, as a phone keeps an installed app, so that it opens without a
 * connection. The build writes two constants in front: `build`, its own name, and `files`.
 */

/** So long a bad connection may hold up a file that is here, in ms. */
const patience = 1500;

const own = new Set(files.map(file => new URL(file, location.href).href));

self.addEventListener('install', event => event.waitUntil(keepFiles()));
self.addEventListener('activate', event => event.waitUntil(dropOtherBuilds()));
self.addEventListener('fetch', event => {
  if (own.has(event.request.url.split(/[?#]/)[0])) event.respondWith(answer(event.request));
});

self.addEventListener('notificationclick', event => {
  event.notification.close();
  event.waitUntil(bringAppToFront(event.notification.data));
});

async function bringAppToFront(tapped) {
  const app = new URL('./', location.href);
  const windows = await clients.matchAll({ type: 'window', includeUncontrolled: true });
  const open = windows.find(({ url }) => new URL(url).pathname === app.pathname);
  if (!open) return clients.openWindow(app);
  await open.focus();
  open.postMessage({ tapped });
}

async function keepFiles() {
  const cache = await caches.open(build);
  await cache.addAll(files.map(file => new Request(file, { cache: 'no-cache' })));
}

async function dropOtherBuilds() {
  const names = await caches.keys();
  await Promise.all(names.filter(name => name !== build).map(name => caches.delete(name)));
  // The page of the very first start is served from here too, once its files are kept.
  await clients.claim();
}

async function answer(request) {
  const kept = await caches.match(request, { ignoreSearch: true, ignoreVary: true });
  // The names of the assets change with their content; all else may be newer on the server.
  if (!kept || request.url.includes('/assets/')) return kept ?? fetch(request);
  const fresh = fetch(request).then(
    reply => (reply.ok ? reply : kept),
    () => kept,
  );
  return Promise.race([fresh, new Promise(resolve => setTimeout(resolve, patience, kept))]);
}
