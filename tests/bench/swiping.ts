/** How smoothly the exercise cards follow the finger on a slow phone's processor. */

import type { Browser } from 'playwright';
import { openWorkout } from './accounts';
import { fingerOn } from './finger';
import { framesPerSecond, watchFrames } from './frames';
import { type Figures, median, slowDown } from './slowed';

/** Gives the ready account a workout of so many exercises for today. */
async function planToday(address: string, count: number): Promise<void> {
  const now = new Date();
  // toISOString gives the day in UTC, so the time is first shifted by the local offset. At 23:30
  // in UTC-5 the offset is 300 minutes: 04:30 of the next day becomes 23:30 of today.
  const today = new Date(now.getTime() - now.getTimezoneOffset() * 60_000).toISOString().slice(0, 10);
  const exercises = Array.from({ length: count }, (_, place) => ({
    ex_ord: place + 1,
    ex_id: place + 1,
    protocol_type: 'set_rep',
    protocol: Object.fromEntries([1, 2, 3].map(set => [set, { recorded: '0', reps: '10', weight: '45' }])),
  }));
  const state = { accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] };
  await fetch(`${address}__simulator/reset`, { method: 'POST', body: JSON.stringify({ state }) });
}

async function measureDayOf(count: number, browser: Browser, address: string): Promise<number> {
  // The plan has to be with the simulator before the app opens and asks for its workout.
  await planToday(address, count);
  const page = await openWorkout(browser, address);
  const session = await slowDown(page);
  const touch = fingerOn(session);
  await page.evaluate(watchFrames);
  const rates = [];
  // With -1 the finger goes from 550 to 250 in ten steps of 30, with 1 from 250 to 550. If each
  // swipe turns one card, the furthest reached is three from the first, so even a day of five
  // never runs into its end.
  for (const way of [-1, -1, -1, 1, -1, 1, 1]) {
    await page.evaluate(() => globalThis.framesSeen());
    await touch('touchStart', 400 - way * 150);
    for (let step = 1; step <= 10; step++) await touch('touchMove', 400 - way * (150 - step * 30));
    await touch('touchEnd');
    // The cards' settling after the finger has left falls into this wait and counts in the rate.
    await page.waitForTimeout(300);
    rates.push(framesPerSecond(await page.evaluate(() => globalThis.framesSeen())));
  }
  await page.context().close();
  return median(rates);
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const figures: Figures = {};
  for (const count of [5, 20]) {
    const name = `cards of a day of ${count} exercises swiped, frames a second (want: 50 and more)`;
    figures[name] = await measureDayOf(count, browser, address);
  }
  // Resets once more without a state, so that the day of 20 exercises doesn't stay behind for
  // whatever uses the simulator next.
  await fetch(`${address}__simulator/reset`, { method: 'POST', body: '{}' });
  return figures;
}
