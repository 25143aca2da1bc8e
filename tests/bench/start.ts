/** How quickly the app is there on a slow phone's processor. Figures to read, not to pass. */

import type { Browser, Page } from 'playwright';
import { signed_in } from './accounts';
import { type Figures, slowDown } from './slowed';

type Storage = Record<string, string>;

interface Options {
  storage?: Storage;
  started?: boolean;
}

/** Runs in the page before its scripts: notes when the first exercise of the day stands, and when it was seen before. */
function watchWorkout(storage: Storage): void {
  for (const [key, value] of Object.entries(storage)) localStorage.setItem(key, value);
  const watch = (place: Node & ParentNode, row: string, name: string) =>
    new MutationObserver((_, observer) => {
      if (!place.querySelector(row)) return;
      observer.disconnect();
      requestAnimationFrame(() => {
        performance.mark(name);
        console.log(name);
      });
    }).observe(place, { childList: true, subtree: true });
  watch(document, '#training_menu .q-item', 'workout');
  // The list as it was last seen stands in a tree that no script finds.
  const attach = Element.prototype.attachShadow;
  Element.prototype.attachShadow = function (options) {
    const tree = attach.call(this, options);
    watch(tree, '.q-item', 'first_picture');
    return tree;
  };
}

/** Shows an empty page until the tab has come to rest. */
async function startTab(page: Page, address: string): Promise<void> {
  const blank = `${address}blank`;
  await page.route(blank, route => route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }));
  await page.goto(blank);
  // While anything is caught on its way, all requests wait for this program.
  await page.unroute(blank);
  await page.waitForTimeout(300);
}

/** A phone's web view has started when it is given the page; a new tab starts only then, unless `started`. */
async function open(browser: Browser, address: string, { storage, started = true }: Options = {}) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  const page = await context.newPage();
  if (started) await startTab(page, address);
  const session = await slowDown(page);
  // A script that runs before the page's own would count with the first paint.
  if (storage) await page.addInitScript(watchWorkout, storage);
  return { page, session, close: () => context.close() };
}

async function firstPaint(browser: Browser, address: string, options?: Options) {
  const { page, close } = await open(browser, address, options);
  await page.goto(address);
  await page.waitForTimeout(500);
  const paint = await page.evaluate(
    () => performance.getEntriesByName('first-contentful-paint')[0]!.startTime,
  );
  await close();
  return { paint };
}

/** The time from the start of a page to its workout, in ms. */
async function untilWorkout(page: Page, start: () => Promise<unknown>): Promise<number> {
  // A page that is asked whether it is ready yet takes longer to get there.
  const shown = page.waitForEvent('console', message => message.text() === 'workout');
  await start();
  await shown;
  return page.evaluate(() => performance.getEntriesByName('workout')[0]!.startTime);
}

async function signedInStart(browser: Browser, address: string) {
  const { page, session, close } = await open(browser, address, {
    storage: { ...signed_in, location_setting: '1' },
  });
  const first = await untilWorkout(page, () => page.goto(address));
  await page.waitForTimeout(2000);
  await page.waitForFunction(() => localStorage.getItem('seen_list'));
  const usual = await untilWorkout(page, () => page.reload());
  const seen = await page.evaluate(() => performance.getEntriesByName('first_picture')[0]!.startTime);
  await page.waitForTimeout(2000);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  await close();
  return { first, usual, seen, usedSize };
}

/** Runs it so often, and gives the middle one of each figure. */
async function middle<Name extends string>(
  times: number,
  run: () => Promise<Record<Name, number>>,
): Promise<Record<Name, number>> {
  const results: Record<Name, number>[] = [];
  for (let count = 0; count < times; count++) results.push(await run());
  const names = Object.keys(results[0]!) as Name[];
  const sorted = (name: Name) => results.map(result => result[name]).sort((one, other) => one - other);
  return Object.fromEntries(names.map(name => [name, sorted(name)[times >> 1]])) as Record<Name, number>;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const { paint } = await middle(5, () => firstPaint(browser, address));
  const with_web_view = await middle(5, () => firstPaint(browser, address, { started: false }));
  const start = await middle(9, () => signedInStart(browser, address));
  return {
    'first pane painted, ms (want: below 250)': paint,
    'the same when the web view has to start first, ms': with_web_view.paint,
    "signed-in user's workout in the first picture, ms (want: below 550)": start.seen,
    "signed-in user's workout on screen, ms (want: below 700)": start.usual,
    'the same at a first start, with nothing kept on the phone, ms (want: below 600)': start.first,
    'script memory after the start, MB (want: below 8)': start.usedSize / 1e6,
  };
}
