/** What a long queue of waiting writes costs the user on a slow phone's processor. */
import type { Browser } from 'playwright';
import { type Figures, median, slowDown } from './slowed';

declare const setKnown: typeof import('../../src/common/device').setKnown;

const waiting = 500;
const sets_script = '**/workouts_exercise_parameters_change_mobile_test2.php';

/** Runs in the page: logs the sets of so many exercises, and a few more. The times that those took, in ms. */
async function logSets(count: number): Promise<number[]> {
  const { changes, net } = globalThis.QVApp;
  setKnown({ user_id: '100001' });
  changes.defineTrainingWrites();
  net.startLink();
  const set = { recorded: '1', reps: '10', weight: '45' };
  const sets = Object.fromEntries([1, 2, 3, 4, 5].map(number => [number, set]));
  const times = [];
  for (let number = 0; number < count + 21; number++) {
    const day = new Date(Date.UTC(2026, 0, 1 + number / 10)).toISOString().slice(0, 10);
    if (number >= count) await new Promise(resolve => setTimeout(resolve, 20));
    const start = performance.now();
    changes.sendSets({
      protocol: sets,
      ex_ord: 1 + (number % 10),
      ex_id: 187,
      date_holder: day,
      protocol_type: 'set_rep',
      modified_by_user: 2,
    });
    if (number >= count) times.push(performance.now() - start);
  }
  return times;
}

/** Runs in the page: the longest time between two frames while all that waits goes to the server, in ms. */
async function sendAll(): Promise<number> {
  const { net } = globalThis.QVApp;
  let longest = 0;
  let last = performance.now();
  net.replayWrites();
  while (net.hasUnsentWrites()) {
    await new Promise(requestAnimationFrame);
    longest = Math.max(longest, performance.now() - last);
    last = performance.now();
  }
  return longest;
}

/** The figures by name, measured on a development server at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await page.route(sets_script, route => route.abort());
  await page.goto(`${address}gallery.html?section=buttons`);
  await page.locator('#gallery').waitFor();
  await slowDown(page);
  const times = await page.evaluate(logSets, waiting);
  await page.unroute(sets_script);
  const longest = await page.evaluate(sendAll);
  await page.close();
  return {
    [`sets logged while ${waiting} writes wait, ms (want: below 16)`]: median(times),
    'longest time without a new frame while they are sent, ms (want: below 100)': longest,
  };
}
