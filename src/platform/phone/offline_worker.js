/**
 * Keeps the files of the app in the browser, as a phone keeps an installed app, so that it opens without a
 * connection. The build writes two constants in front: `build`, the name that its page has for itself, and `folders`,
 * which has by folder and name the digest of each file.
 *
 * All builds share what is kept. What a file holds is part of its address there, so that a release costs what it changes,
 * and each page finds its own files, whichever worker has the word.
 */

const files_name = 'files';
/** In the order in which they came. */
const pages_name = 'pages';

/** So long a bad connection may hold up a file that is here, in ms. */
const patience_with_server = 1500;

/** So long the cache may look for a file that the server has, in ms. After the death of a page it takes half a minute. */
const patience_with_cache = 300;

const app = new URL('./', location.href).href;
const own_page = `${app}?${build}`;

/** The names of the assets change with their content by themselves. */
const isAsset = address => address.startsWith(`${app}assets/`);

/**
 * Where each file of this build is kept, by its address, and by that place its digest. The server is asked for it there, too:
 * copies on the way may still have an older file under the plain address.
 */
const places = new Map();
const digests = new Map();
for (const [folder, names] of Object.entries(folders)) {
  for (const [name, digest] of Object.entries(names)) {
    const { href } = new URL(`${folder}/${name}`.replace(/^\//, ''), app);
    const place = isAsset(href) ? href : `${href}?${digest}`;
    places.set(href, place);
    digests.set(place, digest);
  }
}

/** Texts of other languages than the phone's come when it speaks them; English ones stand in for what a translation lacks. */
function isSpoken(address) {
  const [, language] = /\/(?:values-|textfiles\/|all_exercises\/)([a-z]{2})\b/.exec(address) ?? [];
  return !language || language === 'en' || navigator.language.startsWith(language);
}

/** Signs and symbols alone are part of a build: all other pictures come later, so that it soon opens without a connection. */
const comesLater = address => /\/images\/(?!system_icons\/)/.test(address);
/** The app shows the cards' pictures as WebP, and never as JPEG. */
const isSpare = address => /\/exercises\/[^/]+\.jpg$/.test(address);

const needed = [...places.keys()].filter(address => isSpoken(address) && !isSpare(address));

/** Also those of other builds: the page may be another one's. */
const isOurs = address =>
  address === app || places.has(address) || /^(assets|res|resources)\//.test(address.slice(app.length));

/** What is kept of these serves any page. The rest has to go with the code, and may be newer on the server. */
const isLasting = address => /\/assets\/|\.(jpg|png|webp|aac)$/.test(address);

self.addEventListener('install', event => event.waitUntil(keepBuild()));
// The page of the very first start is served from here too, once its files are kept.
self.addEventListener('activate', event => event.waitUntil(clients.claim()));
self.addEventListener('fetch', event => {
  const { method, url } = event.request;
  if (method === 'GET' && isOurs(withoutQuery(url))) event.respondWith(answer(event.request));
});

let latest_start;
let keeping = Promise.resolve();

// A start that follows at once has other pictures to come first, and none is asked for twice.
self.addEventListener('message', event => {
  latest_start = event.data;
  keeping = keeping.then(() => keepRest(event.data)).catch(() => {});
  event.waitUntil(keeping);
});

self.addEventListener('notificationclick', event => {
  event.notification.close();
  event.waitUntil(bringAppToFront(event.notification.data));
});

async function bringAppToFront(tapped) {
  const windows = await clients.matchAll({ type: 'window', includeUncontrolled: true });
  const open = windows.find(({ url }) => withoutQuery(url) === app);
  if (!open) return Promise.all([keepTap(tapped), clients.openWindow(app)]);
  await open.focus();
  open.postMessage({ tapped });
}

/** Puts the notice back among those that wait, where the app finds the tap once it has started. */
function keepTap(notice) {
  return new Promise(resolve => {
    const opened = indexedDB.open('phone_native');
    opened.onsuccess = () => {
      const work = opened.result.transaction('notifications', 'readwrite');
      work.objectStore('notifications').put({ ...notice, time: 0, is_tapped: true });
      work.oncomplete = resolve;
      opened.result.close();
    };
  });
}

const withoutQuery = url => url.split(/[?#]/)[0];

async function keepBuild() {
  // The page is the last file of a release to be copied: before it, others may still be those of another build.
  const page = await ownPage();
  const cache = await caches.open(files_name);
  const abort = new AbortController();
  const files = needed.filter(address => !comesLater(address));
  try {
    await Promise.all(files.map(address => keep(cache, address, { signal: abort.signal })));
  } catch (error) {
    // The rest would only hold up the app, which has to come from the server.
    abort.abort();
    throw error;
  }
  await keepPage(page);
  // Where the app only ever starts anew, the worker before would go on giving its own pictures.
  await self.skipWaiting();
}

async function ownPage() {
  const pages = await caches.open(pages_name);
  const page = (await pages.match(own_page)) ?? (await served(new Request(app, { cache: 'no-cache' })));
  const text = await page.clone().text();
  if (!text.includes(`data-build="${build}"`)) throw new Error('The server has the page of another build');
  return page;
}

/** Once all its files are there. From then on it is the one that opens without a connection. */
async function keepPage(page) {
  const pages = await caches.open(pages_name);
  // A build that was put back comes last again.
  await pages.delete(own_page);
  await pages.put(own_page, page);
}

async function keep(cache, address, options) {
  const place = places.get(address);
  if (await cache.match(place)) return;
  const kept_before = await sameFile(place, caches.match(address, { ignoreVary: true }));
  await cache.put(place, kept_before ?? (await ownFile(address, options)));
}

/** A file of this build from the browser, which has what the page asked for before there was a worker, or from the server. */
async function ownFile(address, options) {
  const place = places.get(address);
  const loaded = fetch(address, { cache: 'only-if-cached', mode: 'same-origin' }).catch(() => undefined);
  const file =
    (await sameFile(place, loaded)) ??
    (await sameFile(place, fetch(place, { ...options, cache: 'force-cache' }))) ??
    (await sameFile(place, fetch(place, { ...options, cache: 'no-cache' })));
  // A release may just be on its way to the server. A file that was kept half would break each start.
  if (!file) throw new Error(`The server has another ${address}`);
  return file;
}

/** What is found of a file, if that is what this build has. */
async function sameFile(place, found) {
  const file = await found;
  if (file && digests.get(place) === (await digestOf(file))) return file;
}

async function digestOf(file) {
  const bytes = await crypto.subtle.digest('SHA-256', await file.clone().arrayBuffer());
  return Array.from(new Uint8Array(bytes, 0, 4), byte => byte.toString(16).padStart(2, '0')).join('');
}

/**
 * A page has started: what is missing comes, the pictures of the coming workout first. A connection that breaks off
 * leaves the others to the next start.
 */
async function keepRest(start) {
  // Another build may come while the pictures do.
  const isLatest = () => start.build === build && !registration.installing && !registration.waiting;
  if (isLatest()) await forgetOtherPages();
  const cache = await caches.open(files_name);
  const there = new Set((await cache.keys()).map(({ url }) => url));
  const first = start.first.map(file => new URL(file, app).href).filter(address => needed.includes(address));
  // The pictures of all exercises are most of what an app weighs.
  const others = needed.filter(address => !address.includes('/images/exercises/'));
  for (const address of new Set([...first, ...others, ...needed])) {
    // A newer worker takes over once this one rests.
    if (start !== latest_start || registration.waiting) return;
    if (!there.has(places.get(address))) await keep(cache, address, { priority: 'low' });
  }
  if (isLatest()) await forgetOtherFiles(cache);
}

/** The latest build has started: no other has to stand in for it any more. */
async function forgetOtherPages() {
  for (const name of await earlierCaches()) await (await caches.open(name)).delete(app);
  const pages = await caches.open(pages_name);
  for (const page of await pages.keys()) if (page.url !== own_page) await pages.delete(page);
}

/** Earlier versions had a cache for each build. */
const earlierCaches = async () =>
  (await caches.keys()).filter(name => name !== files_name && name !== pages_name);

async function forgetOtherFiles(cache) {
  const own = new Set(places.values());
  for (const file of await cache.keys()) if (!own.has(file.url)) await cache.delete(file);
  for (const name of await earlierCaches()) await caches.delete(name);
}

function answer(request) {
  const address = withoutQuery(request.url);
  if (request.url.endsWith('?s=kept_build'))
    return firstOf(firstPage(), patience_with_cache, () => served(request));
  // However long the server lets it be kept, a release is there with the next start.
  const newest = () => served(new Request(request, { cache: 'no-cache' }));
  if (address === app) return firstOf(newest(), patience_with_server, latestPage);
  const own = () => kept(places.get(address) ?? address);
  const ofAnyBuild = () => own().catch(() => kept(address, { ignoreSearch: true }));
  if (!isLasting(address)) return firstOf(newest(), patience_with_server, ofAnyBuild);
  const isPicture = places.has(address) && !isAsset(address);
  const sought = () => (isPicture ? ownFile(address).catch(() => served(request)) : served(request));
  return firstOf(own(), patience_with_cache, () => firstOf(sought(), patience_with_server, ofAnyBuild));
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

async function kept(place, options) {
  const file = await caches.match(place, { ...options, ignoreVary: true });
  if (!file || !(await isAsked({ url: place }, file))) throw new Error('This file is not kept');
  return file;
}

/** The one that has started before: those that came after it may not be able to. */
async function firstPage() {
  const [page] = await (await caches.open(pages_name)).matchAll();
  return (await kept(app).catch(() => page)) ?? Promise.reject(new Error('No page is kept'));
}

async function latestPage() {
  const pages = await (await caches.open(pages_name)).matchAll();
  return pages.at(-1) ?? kept(app);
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

/** All pages of the app have its name as their title. It stands at their beginning: the rest isn't waited for. */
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
