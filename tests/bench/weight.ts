/** How much comes over the line before the first workout stands: known in seconds, and the same on every machine. */

import { gzipSync } from 'node:zlib';
import type { Browser } from 'playwright';
import { openPhone, signed_in } from './accounts';
import type { Figures } from './slowed';

/** Runs in the page before its scripts. */
function markWorkout(): void {
  new MutationObserver((_, observer) => {
    if (!document.querySelector('#training_menu .q-item')) return;
    observer.disconnect();
    performance.mark('workout');
  }).observe(document, { childList: true, subtree: true });
}

/** Runs in the page: the addresses of what was asked for before the workout stood. */
function askedBeforeWorkout(): string[] {
  const shown = performance.getEntriesByName('workout')[0]!.startTime;
  return performance
    .getEntriesByType('resource')
    .filter(each => each.startTime < shown)
    .map(each => each.name);
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openPhone(browser, { ...signed_in, location_setting: '1' });
  await page.addInitScript(markWorkout);
  const scripts = new Map<string, Promise<Buffer | string>>();
  page.on('response', response => {
    // What the app keeps itself has no body to be read here, and is measured when it first comes.
    if (response.request().resourceType() === 'script')
      scripts.set(
        response.url(),
        response.body().catch(() => ''),
      );
  });
  await page.goto(address);
  await page.waitForFunction(() => performance.getEntriesByName('workout').length > 0);
  // What comes once the workout is there holds nobody up.
  const early = await page.evaluate(askedBeforeWorkout);
  const bodies = await Promise.all(early.flatMap(url => scripts.get(url) ?? []));
  await page.context().close();
  const size = bodies.reduce((sum, body) => sum + gzipSync(body).length, 0);
  return { 'compressed scripts before the first workout, kB (want: below 100)': size / 1000 };
}
