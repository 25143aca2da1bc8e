/*
 * Builds the app into several releases, serves them one after another from a single folder, and
 * checks what a browser keeps, drops and shows of each. The builds are made once before the tests;
 * each walk then starts its own server through `serve`, with the first release in place, and swaps
 * the served files through `release`. The service worker works in the background, so the walks
 * wait for it to settle before they go on or cut the connection. What was asked for is read from
 * the server's `given` list, which grows until a walk empties it. The last test only resolves the
 * build's settings.
 */
import { cpSync, readdirSync, readFileSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import type { APIResponse, Page } from 'playwright';
import { build, resolveConfig } from 'vite';
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { FileServer } from './file_server';
import { type App, signed_in, walk } from './walk';

/**
 * The walks damage files under `served` alone; the builds beside it must stay whole, as later
 * walks copy from them and compare with them.
 */
const folder = '.cache/releases';
/** What the main button says in each release. */
const releases = { first: 'Start workout', second: 'Off we go' };
/**
 * `redrawn` changes no words on the button, so it has no entry in `releases`. Each name is also
 * that of a build's folder.
 */
type Release = keyof typeof releases | 'redrawn';
const terms = 'resources/textfiles/en/terms.txt';
/** One comes with the build, the other one after it. */
const redrawn = [
  'resources/images/app_guide/dumbbell.png',
  'resources/images/exercises/fitness_tests/819_1.jpg',
];

/** One in ten of the pictures of exercises is enough: each walk has its phone load all of them. */
const isWanted = (path: string): boolean => !/exercises\/(\w+\/)?\d*[1-9]\.\w+$/.test(path);

beforeAll(async () => {
  // Copying merges into a folder that exists, so files left by an earlier run would end up in the
  // builds.
  rmSync(folder, { recursive: true, force: true });
  const same = `${folder}/public`;
  // Of the pictures, 120.jpg stays and 121.jpg is left out; 819_1.jpg stays too, because the
  // underscore breaks the run of digits that the pattern needs.
  cpSync('public', same, { recursive: true, filter: isWanted });
  const other_texts = `${folder}/public_second`;
  cpSync(same, other_texts, { recursive: true });
  const catalogue = `${other_texts}/res/values-en/strings`;
  const texts = readFileSync(catalogue, 'utf8');
  // Replaces the first match only. If the catalogue no longer had exactly these words, nothing
  // would change here, and the walks that wait for the second release's button would fail.
  writeFileSync(catalogue, texts.replace('"start workout"', '"off we go"'));
  writeFileSync(`${other_texts}/${terms}`, 'Newer terms');
  const other_pictures = `${folder}/public_redrawn`;
  cpSync(same, other_pictures, { recursive: true });
  for (const picture of redrawn) writeFileSync(`${other_pictures}/${picture}`, 'a corrected picture');
  const public_folders = { first: same, second: other_texts, redrawn: other_pictures };
  // All builds share their sources and differ by their public folder alone. The keys become the
  // folders that `release` looks for.
  for (const [release, publicDir] of Object.entries(public_folders)) {
    const outDir = `${folder}/${release}`;
    // Under a path, as beside a company's other pages.
    await build({
      mode: 'test',
      logLevel: 'warn',
      base: '/app/',
      publicDir,
      build: { outDir, emptyOutDir: true },
    });
  }
});

/** A server with the first release. */
async function serve(app: App, headers: Record<string, string>) {
  const server = new FileServer(`${folder}/served`, app.address, headers);
  const address = await server.start();
  onTestFinished(() => server.stop());
  const release = (name: Release) => server.release(`${folder}/${name}`, 'app');
  release('first');
  // Callers spread this into `app.open`; a `path` of their own has to come after the spread to
  // win.
  return { server, release, baseURL: address, path: '/app/' };
}

const mainButton = (page: Page) => page.locator('#get_started_button');

/** Waits until the build that the page is of would open without a connection, and its worker has taken over. */
async function whenKept(page: Page): Promise<void> {
  // Runs in the page, so it can use nothing from this module.
  const isLatest = async () => {
    const worker = await navigator.serviceWorker.getRegistration();
    // Without a registration the last comparison is false, so the poll goes on.
    const has_taken_over = !worker?.installing && !worker?.waiting && worker?.active?.state === 'activated';
    const pages = await (await caches.open('pages')).keys();
    // Cache keys come in the order they were put in, so the last one is the newest page. An empty
    // cache gives undefined, which isn't true either.
    return has_taken_over && pages.at(-1)?.url.endsWith(`?${document.documentElement.dataset.build}`);
  };
  // On a busy machine all those files take their time.
  await expect.poll(() => page.evaluate(isLatest), { timeout: 120_000 }).toBe(true);
}

/** Waits until the browser has all that it keeps of the app, also the pictures that come last. */
async function whenAllIsKept(page: Page): Promise<void> {
  const isDone = async () => {
    const workers = page.context().serviceWorkers();
    // A string, because `latest_start` and `keeping` exist only in the worker's own scope. Several
    // workers may live side by side during a change; one that is done is enough.
    const done = 'serviceWorker.state === "activated" && latest_start && keeping.then(() => true)';
    return (await Promise.all(workers.map(worker => worker.evaluate(done)))).includes(true);
  };
  await expect.poll(isDone, { timeout: 120_000 }).toBe(true);
}

/** Waits until the worker of a release that isn't whole yet has left the browser again. */
async function whenGivenUp(page: Page, server: FileServer): Promise<void> {
  // The second to ask for the page is the worker: from then on it is seen until it gives up.
  await expect.poll(() => server.given.filter(({ path }) => path === '/app/').length).toBe(2);
  // Looks at `installing` alone: an older worker that is still active may stay.
  const hasGivenUp = async () => !(await navigator.serviceWorker.getRegistration())?.installing;
  await expect.poll(() => page.evaluate(hasGivenUp), { timeout: 30_000 }).toBe(true);
}

const noSniffing = { 'x-content-type-options': 'nosniff' };

walk(
  'no picture that is on the phone is asked for again, and new texts cost little',
  async ({ app }) => {
    const { server, release, ...address } = await serve(app, noSniffing);
    const page = await app.open({ ...address, path: '/app/closed.html', serviceWorkers: 'allow' });
    // An earlier version has kept one picture as it still is, and one that has changed.
    await page.evaluate(async () => {
      const cache = await caches.open('1798593716046');
      const folder = 'resources/images/exercises/fitness_tests';
      await cache.add(`${folder}/819_1.jpg`);
      // Put in without a request, unlike the picture above, which the server has now given once.
      await cache.put(`${folder}/819_2.jpg`, new Response('an older picture'));
    });
    await page.goto('/app/');
    await page.locator('#log_in_button_hardcoded').tap();
    await page.locator('#form_email input').fill('test@example.org');
    await page.locator('#form_password input').fill('simulator');
    await page.locator('#form_password input').press('Enter');
    await mainButton(page).waitFor();
    await whenAllIsKept(page);
    const pictures = server.given.map(({ path }) => path).filter(path => path.includes('/images/exercises/'));
    // Without this, the next check would also pass if hardly any picture had been loaded.
    expect(pictures.length).toBeGreaterThan(100);
    // Finds second and later requests for the same path. The request that filled the old cache
    // counts as the first for 819_1.jpg, so loading it again would show.
    expect(pictures.filter((path, place) => pictures.indexOf(path) < place)).toEqual([]);
    expect(pictures).toContain('/app/resources/images/exercises/fitness_tests/819_2.jpg');
    expect((await page.evaluate(() => caches.keys())).sort()).toEqual(['files', 'pages']);

    // From here on the list covers the reload and the new start together.
    server.given.length = 0;
    release('second');
    await page.reload();
    await whenKept(page);
    // The new build takes over when the app was closed.
    await page.close();
    const opened = await page.context().newPage();
    await opened.goto('/app/');
    await whenAllIsKept(opened);
    expect(server.given.length).toBeLessThan(40);
    expect(server.given.reduce((sum, { size }) => sum + size, 0)).toBeLessThan(300_000);
  },
  400_000,
);

const servers = {
  'says nothing of caching': noSniffing,
  'lets all be kept for a day': { ...noSniffing, 'cache-control': 'max-age=86400' },
};

walk.for(Object.entries(servers))(
  'a release, the way back and another release are there at once, where the server %s',
  { timeout: 400_000 },
  async ([, headers], { app }) => {
    const { release, ...address } = await serve(app, headers);
    const page = await app.open({ ...address, storage: signed_in, serviceWorkers: 'allow' });
    await whenKept(page);
    for (const next of ['second', 'first', 'second'] as const) {
      release(next);
      // The first pass fetches the release, the second shows that it opens from what was kept.
      // `whenKept` must have finished before the connection goes.
      for (const is_offline of [false, true]) {
        await page.context().setOffline(is_offline);
        await page.reload();
        await expect.poll(() => mainButton(page).innerText()).toBe(releases[next]);
        await whenKept(page);
      }
      await page.context().setOffline(false);
    }
  },
);

walk.for(['first', 'second'] as const)(
  'a user who opens the app while the copying of the %s release is broken off keeps nothing of that',
  { timeout: 60_000 },
  async (broken_off, { app }) => {
    const { server, release, ...address } = await serve(app, {
      ...noSniffing,
      'cache-control': 'max-age=86400',
    });
    const served = `${folder}/served/app`;
    // For `second`, this file is ahead of all others, which are still those of the first release;
    // for `first` it changes nothing, and only the cut script is broken.
    cpSync(`${folder}/${broken_off}/offline.js`, `${served}/offline.js`);
    // One that is loaded when its user opens it.
    const script = `assets/${readdirSync(`${served}/assets`).find(name => /^feedback-.*js$/.test(name))}`;
    truncateSync(`${served}/${script}`, 2000);
    const page = await app.open({ ...address, storage: signed_in, serviceWorkers: 'allow' });
    await whenGivenUp(page, server);

    release('second');
    await page.reload();
    await whenKept(page);
    await page.context().setOffline(true);
    await page.reload();
    await expect.poll(() => mainButton(page).innerText()).toBe(releases.second);
    // Still offline, so both must come from what was kept. The script's name was read from the
    // first release and must exist in the second as well.
    for (const file of [terms, script]) {
      const text = await page.evaluate(async address => (await fetch(address)).text(), file);
      expect(text).toBe(readFileSync(`${folder}/second/${file}`, 'utf8'));
    }
  },
);

walk(
  'a picture that was corrected under its name is there at the second start, past copies on the way and a broken-off release',
  async ({ app }) => {
    const { server, release, ...address } = await serve(app, noSniffing);
    const page = await app.open({
      ...address,
      path: '/app/closed.html',
      storage: signed_in,
      serviceWorkers: 'allow',
    });
    // Acts as a cache on the way that never forgets: the same full address gets its first answer
    // for good. Promises are stored, not responses, so that simultaneous requests share one fetch.
    const copies = new Map<string, Promise<APIResponse>>();
    await page.context().route('**/resources/**', async route => {
      const url = route.request().url();
      if (!copies.has(url)) copies.set(url, route.fetch());
      await route.fulfill({ response: await copies.get(url)! });
    });
    // `reload` passes by the browser's HTTP cache, but a service worker may still answer.
    const pictures = () =>
      page.evaluate(
        files => Promise.all(files.map(async file => (await fetch(file, { cache: 'reload' })).text())),
        redrawn,
      );
    await page.goto('/app/');
    // Called for its requests alone, while the old pictures are still served.
    await pictures();
    await whenKept(page);

    cpSync(`${folder}/redrawn/offline.js`, `${folder}/served/app/offline.js`);
    // `whenGivenUp` expects exactly two requests for the page, so the earlier ones must not count.
    server.given.length = 0;
    await page.reload();
    await whenGivenUp(page, server);

    release('redrawn');
    await page.reload();
    await whenKept(page);
    await page.reload();
    await expect.poll(pictures).toEqual(redrawn.map(() => 'a corrected picture'));
  },
  120_000,
);

walk(
  'a user who is in the middle of a first start when a release comes out gets to the questions',
  async ({ app }) => {
    const { release, ...address } = await serve(app, noSniffing);
    const page = await app.open({ ...address, path: '/app/closed.html' });
    let goOn = () => {};
    // The executor runs at once, so `goOn` is set before anything calls it.
    const released = new Promise<void>(resolve => {
      goOn = resolve;
    });
    await page.route('**/assets/*', route => released.then(() => route.continue()));
    // The scripts are held back, so waiting for the page to load fully would never end.
    await page.goto('/app/', { waitUntil: 'commit' });
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    // Has to come before `goOn`: the held requests then reach a server that already has the second
    // release.
    release('second');
    goOn();
    await page.locator('#gym_1').waitFor();
  },
);

// Without a pattern in the third place, the setting must be accepted.
test.for([
  ['VITE_EDITION', 'nutrtion', /is none of .*nutrition/],
  ['VITE_COACHING_SERVR', 'https://coach.example.org', /VITE_COACHING_SERVR is no setting/],
  ['VITE_COACHING_SERVER', 'https://coach.example.org/', /slash/],
  ['VITE_MEDIA_SERVER', 'media.example.org', /https/],
  ['VITE_MEDIA_SERVER', 'https://media.example.org', undefined],
] as const)('a build with %s=%s says what is wrong with it', async ([name, value, fault]) => {
  vi.stubEnv(name, value);
  onTestFinished(() => void vi.unstubAllEnvs());
  const message = await resolveConfig({}, 'build').then(
    () => undefined,
    (error: Error) => error.message,
  );
  if (fault) expect(message).toMatch(fault);
  else expect(message).toBeUndefined();
});
