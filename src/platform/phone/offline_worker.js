/**
 * Keeps the files of the app in the browser, as a phone keeps an installed app, so that it opens without a
 * connection. The build writes two constants in front: `build`, its own name, and `files`.
 */

/** Most of what an app weighs. They come after all else, so that they hold up no start. */
const all_pictures = files.filter(file => file.startsWith('resources/images/exercises/'));

/** Without the cards' pictures as JPEG: the app shows those as WebP. */
const pictures = all_pictures.filter(file => !/exercises\/[^/]+\.jpg$/.test(file));

/** So long a bad connection may hold up a file that is here, in ms. */
const patience_with_server = 1500;

/** So long the cache may look for a file that the server has, in ms. After the death of a page it takes half a minute. */
const patience_with_cache = 300;

const own = new Set(files.map(file => new URL(file, location.href).href));

self.addEventListener('install', event => event.waitUntil(keepFiles()));
// The page of the very first start is served from here too, once its files are kept.
self.addEventListener('activate', event => event.waitUntil(clients.claim()));
self.addEventListener('fetch', event => {
  if (own.has(event.request.url.split(/[?#]/)[0])) event.respondWith(answer(event.request));
});

self.addEventListener('message', event => event.waitUntil(keepPictures(event.data.first)));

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
  const others = files.filter(file => !all_pictures.includes(file));
  await cache.addAll(others.map(file => new Request(file, { cache: 'no-cache' })));
}

/** The pictures of the coming workout first; a connection that breaks off leaves the others to the next start. */
async function keepPictures(first) {
  const cache = await caches.open(build);
  for (const file of new Set([...first.filter(file => pictures.includes(file)), ...pictures])) {
    if (await cache.match(file)) continue;
    await cache.add(new Request(file, { cache: 'no-cache', priority: 'low' }));
  }
  await dropOlderBuilds();
}

async function dropOlderBuilds() {
  const names = await caches.keys();
  // a newer one may be on its way in
  await Promise.all(names.filter(name => Number(name) < Number(build)).map(name => caches.delete(name)));
}

/**
 * The names of the assets change with their content; all else may be newer on the server. The page may be so new that
 * its assets can't be had yet: then it asks for the one that is here.
 */
function answer(request) {
  return request.url.includes('/assets/') || request.url.endsWith('?s=kept_build')
    ? firstOf(kept(request), patience_with_cache, () => served(request))
    : firstOf(served(request), patience_with_server, () => kept(request));
}

/** The file that is sought, or that of another place when it isn't there or not in time. */
async function firstOf(sought, patience, otherwise) {
  const late = new Promise(resolve => setTimeout(resolve, patience));
  return (await Promise.race([sought.catch(() => {}), late])) ?? Promise.any([sought, otherwise()]);
}

async function served(request) {
  const reply = await fetch(request);
  if (!reply.ok) throw new Error(`The server answers ${reply.status}`);
  return reply;
}

async function kept(request) {
  const cache = await caches.open(build);
  const anyhow = { ignoreSearch: true, ignoreVary: true };
  // Until all pictures are here, those of the last build are still there.
  const file = (await cache.match(request, anyhow)) ?? (await caches.match(request, anyhow));
  if (!file) throw new Error('This file is not kept');
  return file;
}
