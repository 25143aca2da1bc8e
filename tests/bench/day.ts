/** How soon a day's workout is on screen after its reply has come. */
import type { Browser } from 'playwright';
import { openPhone, signed_in } from './accounts';
import { type Figures, median, slowDown } from './slowed';

/**
 * Unset from just before a tap until the reply to it has been read, then a promise that settles
 * after the frame.
 */
declare global {
  /** ms from the reply of a day to its first frame. */
  var day_shown: Promise<number> | undefined;
}

const day_script = '**/stringtest_workouts_mobile_test_resttest.php';
const exercises = 20;

/**
 * `day` comes back in each exercise's name, so two days differ in their text; a request without a
 * day gives "of null".
 */
function dayReply(day: string | null): string {
  const list = Array.from({ length: exercises }, (_, place) => ({
    ex_index: place + 1,
    ex_ord: place + 1,
    ex_id: place + 1,
    ex_name: `Exercise ${place + 1} of ${day}`,
    ex_phase: "<span class='main_workout_header'>Main Workout</span>",
    ex_phase_class: 'main_workout',
    protocol_type: 'set_rep',
    protocol: Object.fromEntries([1, 2, 3, 4].map(set => [set, { recorded: '0', reps: '10', weight: '45' }])),
    tot_inst: 4,
  }));
  return JSON.stringify([{ library_version: 'library_version_1' }, ...list]);
}

/** From the arrival of a day of 20 exercises to its first frame, in ms, over a few day changes. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openPhone(browser, { ...signed_in, recovery_disabled: '1' });
  // Has to be registered before `goto`, so that `fetch` is already wrapped when the app's own
  // scripts run.
  await page.addInitScript(() => {
    const send = window.fetch;
    window.fetch = async (...request) => {
      const reply = await send(...request);
      if (!String(request[0]).includes('workouts_mobile_test_resttest')) return reply;
      // The body is read to its end before the clock starts, which keeps the transfer out of the
      // figure.
      const text = await reply.text();
      const arrived = performance.now();
      // The timeout is set inside the frame callback, so it fires once that callback is over and
      // the frame can be drawn.
      globalThis.day_shown = new Promise(resolve =>
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - arrived))),
      );
      // `text()` has used up the reply's body, so the app gets a new one with the same text and
      // status.
      return new Response(text, { status: reply.status });
    };
  });
  await page.route(day_script, route => {
    const day = new URLSearchParams(route.request().postData()!).get('date_holder');
    return route.fulfill({ body: dayReply(day) });
  });
  await page.goto(address);
  await page.locator('#get_started_button').waitFor();
  await page.waitForTimeout(3000);
  await slowDown(page);
  const times = [];
  for (const way of ['forward', 'forward', 'forward', 'backward', 'backward']) {
    // Without this the wait below would accept the promise of the previous day.
    await page.evaluate(() => {
      globalThis.day_shown = undefined;
    });
    await page.locator(`#date_header_${way}_button`).tap();
    // Goes on only after a request for a day; a change of day that sends none ends in a timeout.
    await page.waitForFunction(() => globalThis.day_shown);
    times.push((await page.evaluate(() => globalThis.day_shown))!);
    await page.waitForTimeout(2500);
  }
  await page.context().close();
  return {
    [`day of ${exercises} exercises from its reply to the screen, ms (want: below 200)`]: median(times),
  };
}
