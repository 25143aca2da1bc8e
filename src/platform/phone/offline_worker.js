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

/** Those of older builds, too: one of them may stand in for this one. */
const assets = new URL('assets/', location.href).href;
const isAsset = url => url.startsWith(assets);

/** How the page asks for a build that starts. */
const isStandIn = url => url.endsWith('?s=kept_build');

self.addEventListener('install', event => event.waitUntil(keepFiles()));
// The page of the very first start is served from here too, once its files are kept.
self.addEventListener('activate', event => event.waitUntil(clients.claim()));
self.addEventListener('fetch', event => {
  const { method, url } = event.request;
  if (method === 'GET' && (isAsset(url) || own.has(url.split(/[?#]/)[0])))
    event.respondWith(answer(event.request));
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
  const abort = new AbortController();
  try {
    await Promise.all(others.map(file => keep(cache, file, { signal: abort.signal })));
  } catch (error) {
    // The rest would only hold up the app, which has to come from the server.
    abort.abort();
    throw error;
  }
  // The open app can't run with what is kept, so nothing is gained by waiting for its end.
  if (await isOlderBuildSpoilt()) await self.skipWaiting();
}

async function keep(cache, file, options) {
  if (await cache.match(file)) return;
  const request = new Request(file, { cache: 'no-cache', ...options });
  await cache.put(request, await served(request));
}

/** Earlier versions kept whatever a portal gave them. */
async function isOlderBuildSpoilt() {
  for (const name of await caches.keys()) {
    const cache = await caches.open(name);
    const scripts = (await cache.keys()).filter(({ url }) => url.includes('/assets/'));
    const are_there = await Promise.all(scripts.map(async file => isAsked(file, await cache.match(file))));
    if (are_there.includes(false)) return true;
  }
  return false;
}

/** The pictures of the coming workout first; a connection that breaks off leaves the others to the next start. */
async function keepPictures(first) {
  await forgetOlderPages();
  const cache = await caches.open(build);
  for (const file of new Set([...first.filter(file => pictures.includes(file)), ...pictures]))
    await keep(cache, file, { priority: 'low' });
  await dropOlderBuilds();
}

/** The app has started: no older build has to stand in for this one any more. */
async function forgetOlderPages() {
  for (const name of await olderBuilds()) await (await caches.open(name)).delete('./');
}

async function dropOlderBuilds() {
  for (const name of await olderBuilds()) await caches.delete(name);
}

/** A newer one may be on its way in. */
async function olderBuilds() {
  return (await caches.keys()).filter(name => Number(name) < Number(build));
}

/**
 * The names of the assets change with their content; all else may be newer on the server. The page may be so new that
 * its assets can't be had yet: then it asks for the one that is here.
 */
function answer(request) {
  return isAsset(request.url) || isStandIn(request.url)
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
  if (!(await isAsked(request, reply)))
    throw new Error(`The server gives no ${request.url}: ${reply.status}`);
  return reply;
}

async function kept(request) {
  const anyhow = { ignoreSearch: true, ignoreVary: true };
  const builds = isStandIn(request.url) ? [...(await olderBuilds()), build] : [build];
  let file;
  for (const cacheName of builds) file ??= await caches.match(request, { ...anyhow, cacheName });
  // Until all pictures are here, those of the last build are still there.
  file ??= await caches.match(request, anyhow);
  if (!file || !(await isAsked(request, file))) throw new Error('This file is not kept');
  return file;
}

/**
 * Whether a reply is the file that was asked for. A network that wants a log in first gives its own page in place of
 * everything, and some hosts give the start page for what they don't have.
 */
async function isAsked({ url }, reply) {
  if (!reply.ok) return false;
  if (/(\/|\.html)$/.test(new URL(url).pathname)) return isOwnPage(reply);
  return !/html/.test(reply.headers.get('content-type'));
}

/** All pages of the app have its name as their title. It stands at their beginning: nobody waits for the rest. */
async function isOwnPage(reply) {
  const reader = reply.clone().body.pipeThrough(new TextDecoderStream()).getReader();
  for (let beginning = ''; ; ) {
    const { value, done } = await reader.read();
    if (done) return false;
    beginning += value;
    if (!beginning.includes('<title>Quorva</title>')) continue;
    void reader.cancel();
    return true;
  }
}
