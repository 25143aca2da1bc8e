/** How quickly the app is there, with the processor slowed four times. Figures to read, not to pass. */
import { gzipSync } from 'node:zlib';

const slowed = 4;
const signed_in = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };

/** Runs in the page before its scripts: notes when the first exercise of the day stands. */
function watchWorkout(storage) {
  for (const [key, value] of Object.entries(storage)) localStorage.setItem(key, value);
  // Watches the document itself, because the page's body doesn't exist yet when this runs.
  // Disconnecting at the first match keeps it to one mark for each page load.
  new MutationObserver((_, observer) => {
    if (!document.querySelector('#training_menu .q-item')) return;
    observer.disconnect();
    requestAnimationFrame(() => performance.mark('workout'));
  }).observe(document, { childList: true, subtree: true });
}

/**
 * Both the slowing and the watcher are in place before the page is opened, so they cover its
 * loading from the start. The scripts list goes on filling after this returns, as responses come
 * in.
 */
async function open(browser, address, storage) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowed });
  await page.addInitScript(watchWorkout, storage);
  const scripts = [];
  page.on('response', response => {
    if (response.request().resourceType() === 'script') scripts.push(response.body());
  });
  await page.goto(address);
  return { page, session, scripts, close: () => context.close() };
}

/**
 * The time counts from the start of the navigation. Without a paint entry the index gives
 * undefined and this throws, so callers leave the page time to paint first.
 */
const firstPaint = page =>
  page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0].startTime);

/** The figures by name, measured on the built app at `address`. */
export async function measureStart(browser, address) {
  const fresh = await open(browser, address, {});
  await fresh.page.waitForTimeout(500);
  const first_paint = await firstPaint(fresh.page);
  await fresh.close();

  const user = await open(browser, address, signed_in);
  await user.page.waitForFunction(() => performance.getEntriesByName('workout').length);
  const workout = await user.page.evaluate(() => performance.getEntriesByName('workout')[0].startTime);
  // Gathered before the two seconds of waiting below, so scripts that arrive during them don't
  // count towards the size.
  const bodies = await Promise.all([...user.scripts]);
  await user.page.waitForTimeout(2000);
  // Collecting first leaves mostly what the app still holds in the usage read next, not garbage
  // that happens to lie about.
  await user.session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await user.session.send('Runtime.getHeapUsage');
  await user.close();
  return {
    'first pane painted, ms (want: below 250)': first_paint,
    "signed-in user's workout on screen, ms (want: below 700)": workout,
    'compressed scripts before it, kB (want: below 250)':
      bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1000,
    'script memory after the start, MB (want: below 8)': usedSize / 1e6,
  };
}
