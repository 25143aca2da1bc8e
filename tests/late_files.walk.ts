/*
 * Opens the app while some of its scripts, styles, texts or pictures are delayed, refused or
 * replaced, and checks that it stays usable and recovers. Most walks first open a page without the
 * app, set up a route for the files in question, and only then load the app itself, since a route
 * catches nothing that was requested before it. Then either a promise lets the held files through,
 * or the route is removed and the app has to ask again. The walks with a service worker check
 * instead that a build kept by the browser can start when the newer one can't.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, inFront, portal_page, signed_in, walk } from './walk';

/** Something that arrives when the test says so. */
function heldBack() {
  let arrive = () => {};
  // The executor runs at once, so the empty function above is already replaced when both are
  // returned. Calling it more than once does no harm, as a promise settles a single time.
  const arrival = new Promise<void>(resolve => {
    arrive = resolve;
  });
  return { arrival, arrive };
}

/** Opens the app while those subsystems' later code is kept back, until `arrive` is called. */
async function openWithout(app: App, ...subsystems: string[]) {
  // The route has to stand before the app asks for its first file, hence the detour over another
  // page.
  const page = await app.open({ storage: signed_in, path: 'closed.html' });
  const { arrival, arrive } = heldBack();
  // For "exercises" and "dashboard" this matches "/exercises-1a2b.js" and "/dashboard-1a2b.js",
  // but not "/training-1a2b.js".
  await page.route(new RegExp(`/(${subsystems.join('|')})-[^/]+\\.js`), async route => {
    await arrival;
    // A request may be gone by the time it is let through, for instance when its page has closed.
    // That must not fail the walk.
    await route.continue().catch(() => {});
  });
  await page.goto('/');
  // The menu stands without the held files, so each walk starts from a usable first screen.
  await page.locator('#training_menu .q-item').first().waitFor();
  return { page, arrive };
}

const currentTab = (page: Page) => page.locator('.current_experience').getAttribute('id');

walk('what was left before its files came stays closed, and opens again', async ({ app }) => {
  const { page, arrive } = await openWithout(app, 'exercises', 'dashboard');
  await page.getByText('Add Exercise').tap();
  await page.locator('#more_context_button').tap();
  await page.locator('#training_nav').tap();
  expect(await currentTab(page)).toBe('training_nav');
  arrive();
  // That nothing opens can't be waited for, so the late files get a second in which they could do
  // it.
  await page.waitForTimeout(1000);
  for (const screen of ['#dashboard', '#ex_add_sheet', '#coming']) {
    // The name is compared along with the count, so that a failure tells which screen came up.
    expect([screen, await page.locator(screen).count()]).toEqual([screen, 0]);
  }
  await page.getByText('Add Exercise').tap();
  await page.locator('#ex_add_sheet .exercise_choice').first().waitFor();
});

walk('a timer whose code comes late counts on while its user looks at food', async ({ app }) => {
  // The times are chosen for the wait below: a hold of 1 is over within those 2.5 seconds, while
  // the rest of 20 still has most of its time to go.
  const set = { recorded: '0', duration: '1' };
  const plank = { ex_ord: 1, ex_id: 1, ex_name: 'Plank', protocol_type: 'isometric_hold' as const, rest: 20 };
  const day = { exercises: [{ ...plank, protocol: { 1: set, 2: set } }] };
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [formatYmd(new Date())]: day } }] });
  const { page, arrive } = await openWithout(app, 'workout_under_way');
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').tap();
  await page.locator('#nutrition_nav').tap();
  await page.locator('#nutrition_carousel').waitFor();
  arrive();
  await page.waitForTimeout(2500);
  await page.locator('#training_nav').tap();
  // The set is over, and its rest is on.
  await page.locator('#exercise_timer_next_up', { hasText: 'Plank' }).waitFor();
  // Cutting the rest short leads on to the second of the two sets, which shows that the late timer
  // took up the workout where it was.
  await page.locator('#exercise_timer_skip').tap();
  await inFront(page).getByText('(2/2)').waitFor();
});

walk('the way back closes what is still coming, and not the app', async ({ app }) => {
  const { page, arrive } = await openWithout(app, 'exercises', 'dashboard');
  for (const opener of ['text="Add Exercise"', '#more_context_button']) {
    await page.locator(opener).tap();
    // This layer stands in for the screen whose code is still held back, and going back has to
    // take it away and nothing else.
    await page.locator('.q-waiting.q-laid-over').waitFor();
    await page.goBack();
    await page.waitForSelector('.q-waiting.q-laid-over', { state: 'detached' });
    expect(await currentTab(page)).toBe('training_nav');
  }
  // Now the code comes after its user has turned away, and must not open the dashboard.
  arrive();
  await page.waitForTimeout(500);
  expect(await page.locator('#dashboard').count()).toBe(0);
});

walk('an extra workout starts when its questions have been there', async ({ app }) => {
  // The one set of today is already recorded, so the workout is done and the app offers more.
  const exercises = [{ ex_ord: 1, ex_id: 1, protocol: { 1: { recorded: '1', reps: '10' } } }];
  const today = formatYmd(new Date());
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
  const { page, arrive } = await openWithout(app, 'workout_under_way');
  await page.getByText('Exercise More').tap();
  // With force the tap skips the checks whether the button can take it, so it lands even while the
  // questions are missing.
  await page.locator('#floating_action_button_completedworkout').tap({ force: true });
  await page.waitForTimeout(1000);
  const asked = () => app.simulator.log({ path: 'workouts_mobile_exercise_more' });
  // No workout may be asked of the server before the user could choose its type.
  expect(await asked()).toEqual([]);
  arrive();
  await page.locator('#exercise_typecardio').tap();
  await page.locator('#floating_action_button_completedworkout').tap();
  // One request in all, with the type chosen: a request left over from the early tap would make
  // the list longer.
  await expect
    .poll(async () => (await asked()).map(({ fields }) => fields.workoutClassToAdd))
    .toEqual(['cardio']);
});

walk('a set that is done before the timers are there is followed by its rest', async ({ app }) => {
  const { page, arrive } = await openWithout(app, 'workout_under_way');
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').tap();
  // The mask shows that the tick was taken and waits for the timers. Letting the code through
  // sooner would miss the case.
  await page.locator('#training_carousel .busy_mask').first().waitFor();
  arrive();
  await page.locator('#exercise_timer_skip').tap();
  await page.locator('#exercise_timer_container').waitFor({ state: 'hidden' });
  // A mask left over the card would block the following sets.
  expect(await page.locator('.busy_mask:visible').count()).toBe(0);
});

walk('sets are ticked one after another though the code of their timers can’t be had', async ({ app }) => {
  const set = { recorded: '0', duration: '30' };
  const plank = { ex_ord: 1, ex_id: 1, ex_name: 'Plank', protocol_type: 'isometric_hold' as const, rest: 20 };
  const day = { exercises: [{ ...plank, protocol: { 1: set, 2: set, 3: set } }] };
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [formatYmd(new Date())]: day } }] });
  // The function that lets the code through isn't taken, so the timers stay away for the whole
  // walk.
  const { page } = await openWithout(app, 'workout_under_way');
  await page.locator('#get_started_button').tap();
  // The first tick leads from set 1 to "(2/3)", the second to "(3/3)". The wait between them keeps
  // the second tap from landing on the set before.
  for (const next of ['(2/3)', '(3/3)']) {
    await inFront(page, '.completed_button').tap();
    await inFront(page).getByText(next).waitFor();
  }
  expect(await page.locator('.busy_mask:visible').count()).toBe(0);
});

walk(
  'a user who signs in before the code for a workout is there comes to the workout with it',
  async ({ app }) => {
    const page = await app.open({ path: 'closed.html' });
    const workout = /\/training-[^/]+\.js/;
    // The sign-in itself works, but the code for what follows it is refused.
    await page.route(workout, route => route.abort());
    await page.goto('/');
    await page.locator('#log_in_button_hardcoded').tap();
    await page.locator('#form_email input').fill('test@example.org');
    await page.locator('#form_password input').fill('simulator');
    await page.locator('#form_password input').press('Enter');
    // The mask shows that the app is waiting for the code, so the file is given free after it was
    // missed, not before.
    await page.locator('.busy_mask').first().waitFor();
    await page.unroute(workout);
    // No tap follows, so the app has to fetch the file again by itself. It is enough that the menu
    // is in the page, even if something still covers it.
    await page.locator('#training_menu .q-item').first().waitFor({ state: 'attached', timeout: 30_000 });
  },
);

walk('what came to nothing for want of a file opens after "Reload", or with the line', async ({ app }) => {
  const page = await app.open({ storage: signed_in, path: 'closed.html' });
  const library = /\/exercises-[^/]+\.js/;
  const askers = new Set<string>();
  // A locator looks for its element when it is used, so it can be made before the sheet exists,
  // and serves both rounds.
  const again = page.locator('#ex_add_sheet .q-again');
  // Two ways to the same end: the user taps the button, or the browser tells that it is online
  // again.
  const ways_on = [() => again.tap(), () => page.evaluate(() => dispatchEvent(new Event('online')))];
  for (const goOn of ways_on) {
    await page.route(library, route => {
      // Notes how the file was asked for. A set suffices, as the number of tries doesn't matter.
      askers.add(route.request().resourceType());
      return route.abort();
    });
    // Loads the app anew in each round, so that the second doesn't profit from the file that the
    // first one got in the end.
    await page.goto('/');
    await page.getByText('Add Exercise').tap();
    await again.waitFor();
    await page.unroute(library);
    await goOn();
    await page.locator('#ex_add_sheet .exercise_choice').first().waitFor();
  }
  // Browsers remember what an import or a link lacked.
  expect([...askers]).toEqual(['fetch']);
});

walk(
  'the first screens speak before the texts of the others are there, and those wait for them',
  async ({ app }) => {
    const page = await app.open({ path: 'closed.html' });
    const missing: string[] = [];
    page.on('console', message => void (/no text/.test(message.text()) && missing.push(message.text())));
    // Leaves "values-en/first_strings" alone, as "strings" has to follow the slash directly. So
    // the first screens have their texts.
    const others = /values-en\/strings/;
    await page.route(others, route => route.abort());
    await page.goto('/');
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#gym_1').waitFor();
    // Signs in by writing the session straight into the storage. The app reads it after the
    // reload, with the route still in place.
    await page.evaluate(storage => Object.assign(localStorage, storage), signed_in);
    await page.reload();
    await page.locator('#get_started_button').waitFor();
    await page.getByText('Add Exercise').tap();
    await page.locator('#ex_add_sheet .q-again').waitFor();
    await page.unroute(others);
    await page.locator('#ex_add_sheet .q-again').tap();
    await page.locator('#ex_add_sheet .exercise_choice').first().waitFor();
    // Covers both starts, as the listener outlives the reload: no screen was drawn with a text
    // that it lacked.
    expect(missing).toEqual([]);
  },
);

// The same walk for three kinds of files. The last pattern takes every catalogue, those of the
// first screens included.
walk.for([
  ['script', /\/start-[^/]+\.js/],
  ['style sheet', /\/start-[^/]+\.css/],
  ['texts', /strings/],
] as const)(
  'without its %s the app says so, and starts when the line is back',
  async ([, files], { app }) => {
    const page = await app.open({ path: 'closed.html' });
    await page.route(files, route => route.abort());
    // Goes on as soon as the page begins to arrive, since the button of the first pane has to take
    // a tap before the rest is loaded.
    await page.goto('/', { waitUntil: 'commit' });
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#missing_files button').waitFor();
    // The question must not appear half-made, without its style or its texts.
    expect(await page.locator('#gym_1').count()).toBe(0);
    await page.unroute(files);
    await page.evaluate(() => dispatchEvent(new Event('online')));
    // The question comes without a second tap on the first button, so the app has remembered the
    // earlier one.
    await page.locator('#gym_1').tap();
    expect(await page.locator('#missing_files').count()).toBe(0);
  },
);

walk('what draws the coming plan fails once, and the plan comes all the same', async ({ app }) => {
  const page = await app.open({ path: 'closed.html' });
  // The first time it is fetched ahead.
  let failures = 2;
  const { arrival, arrive } = heldBack();
  // The first two requests find 2 and 1 and are refused. The third finds 0, leaves -1, and waits
  // until the walk has measured the button.
  await page.route(/\/drawing-[^/]+\.js/, route =>
    failures-- > 0 ? route.abort() : arrival.then(() => route.continue()),
  );
  await page.goto('/');
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#gym_1').tap();
  // Rounded, so that fractions of a pixel don't count: a button from 600 to 649 has its middle at
  // 625.
  const middleOfNext = () =>
    page.locator('#wizard_next_button').evaluate(button => {
      const { top, bottom } = button.getBoundingClientRect();
      return Math.round((top + bottom) / 2);
    });
  // Measured while the plan is still held back, to be compared with the place after it has come.
  const middle = await middleOfNext();
  arrive();
  await page.locator('#wizard_training_plan').waitFor();
  // Below zero means that a third request was made, so the plan was drawn after both refusals and
  // not without them.
  expect(failures).toBeLessThan(0);
  // Nobody's finger is led astray when it comes.
  expect(await middleOfNext()).toBe(middle);
});

walk(
  'without what draws the coming plan the app says so in its place, and "Reload" brings it',
  async ({ app }) => {
    const page = await app.open({ path: 'closed.html' });
    const drawing = /\/drawing-[^/]+\.js/;
    await page.route(drawing, route => route.abort());
    await page.goto('/');
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#gym_1').tap();
    const again = page.locator('#missing_plan .q-again');
    await again.waitFor();
    // Beneath the way on, so that what was answered stays in sight.
    const notice = await page.locator('#missing_plan').boundingBox();
    const way_on = await page.locator('#wizard_next_button').boundingBox();
    // The upper edge of the notice has to lie below the lower edge of the button: with a button at
    // 500 that is 48 high, below 548.
    expect(notice!.y).toBeGreaterThan(way_on!.y + way_on!.height);
    await page.unroute(drawing);
    await again.tap();
    await page.locator('#wizard_training_plan').waitFor();
    expect(await again.count()).toBe(0);
  },
);

walk('a login waits in sight for the code of workouts, and offers another try', async ({ app }) => {
  const page = await app.open({ path: 'closed.html' });
  const workouts = /\/training-[^/]+\.js/;
  await page.route(workouts, route => route.abort());
  await page.goto('/');
  await page.locator('#log_in_button_hardcoded').tap();
  await page.locator('#form_email input').fill('test@example.org');
  await page.locator('#form_password input').fill('simulator');
  await page.locator('#form_password input').press('Enter');
  // The user sees that the login is under way although the code that should follow can't be had.
  await page.locator('.signing_in').waitFor();
  await page.locator('#missing_files button').tap();
  await page.unroute(workouts);
  await page.locator('#get_started_button').waitFor();
});

walk('the build before opens while only the page of a newer one can be had', async ({ app }) => {
  const page = await app.open({ storage: signed_in, serviceWorkers: 'allow' });
  // Until a worker controls the page, its requests go past the worker, and the reload below would
  // test nothing. Installing may take long, hence the generous limit.
  await page.waitForFunction(() => navigator.serviceWorker.controller, undefined, { timeout: 45_000 });
  const [worker] = page.context().serviceWorkers();
  // Runs within the worker and replaces the fetch that it uses from then on. The real one is kept
  // aside first, as the new one calls it.
  await worker!.evaluate(() => {
    const fetchReally = fetch;
    globalThis.fetch = async request => {
      const reply = await fetchReally(request);
      if (new URL((request as Request).url).pathname !== '/') return reply;
      // Only the page itself is changed: it now names start files that the browser has not kept,
      // as a newer release would.
      const newer = (await reply.text()).replaceAll('/assets/start-', '/assets/newer-');
      return new Response(newer, { headers: { 'content-type': 'text/html' } });
    };
  });
  await page.reload({ waitUntil: 'commit' });
  await page.locator('#get_started_button').waitFor();
  // The start button alone would not tell which build came up, so the page is asked for its
  // source.
  expect(await page.evaluate(() => globalThis.index_load_source)).toBe('kept_build');
});

/** Runs in the page: the browser keeps a newer build, too. */
async function keepNewerBuild(page_of_newer: string): Promise<void> {
  // Playwright sends this function to the page as text, so it can use nothing from around it, and
  // the page to be kept comes as its argument.
  const pages = await caches.open('pages');
  await pages.put('./?newer', new Response(page_of_newer, { headers: { 'content-type': 'text/html' } }));
}

walk(
  'the build before stands in for a newer one whose start fails, also once that is kept',
  async ({ app }) => {
    const page = await app.open({ storage: signed_in, serviceWorkers: 'allow' });
    await page.waitForFunction(() => navigator.serviceWorker.controller, undefined, { timeout: 45_000 });
    const reply = await page.request.get('/');
    // Turns "/training-1a2b.js" into "/broken-1a2b.js", so that the newer page asks for a script
    // that the route below can make fail.
    const newer = (await reply.text()).replace(/\/training-([^"]+\.js)/g, '/broken-$1');
    // Set on the context, so that it reaches beyond this one page. The group is optional, which
    // lets the pattern match the bare address of the app, too.
    await page.context().route(/\/(broken-.*|training-.*\.js)?$/, route => {
      const { pathname } = new URL(route.request().url());
      if (pathname === '/') return route.fulfill({ contentType: 'text/html', body: newer });
      // The older build can't get this file from the network any more, so it has to come from what
      // the browser has kept.
      if (pathname.includes('training')) return route.fulfill({ status: 404 });
      return route.fulfill({ contentType: 'text/javascript', body: 'throw new Error("a broken release")' });
    });
    const reloadToOlderBuild = async () => {
      await page.reload({ waitUntil: 'commit' });
      await page.locator('#get_started_button').waitFor({ timeout: 30_000 });
      expect(await page.evaluate(() => globalThis.index_load_source)).toBe('kept_build');
    };
    await reloadToOlderBuild();
    // The second reload meets another case: the newer page now lies in the browser's cache as
    // well, and must not win over the older build that works.
    await page.evaluate(keepNewerBuild, newer);
    await reloadToOlderBuild();
    // The browsers close first, so that no late error is added after the list has been emptied.
    await app.closeBrowsers();
    // Both errors were meant.
    app.errors.length = 0;
  },
  120_000,
);

walk(
  'what a portal gives in place of the files that the browser is to keep spoils no start',
  async ({ app }) => {
    const page = await app.open({ path: 'closed.html', storage: signed_in, serviceWorkers: 'allow' });
    const { arrival: refusal, arrive: refuse } = heldBack();
    const context = page.context();
    await context.route('**', async route => {
      // The page's own requests and the script of the worker go through. What the worker fetches
      // to keep is answered with the portal's page instead.
      if (!route.request().serviceWorker() || route.request().url().endsWith('/offline.js'))
        return route.continue();
      await route.fulfill({ contentType: 'text/html', body: portal_page }).catch(() => {});
      // Tells the walk that the worker has been given a wrong file. Later calls change nothing.
      refuse();
    });
    await page.goto('/', { waitUntil: 'commit' });
    await refusal;
    // A worker that is being installed is named here, and the place is empty once its installation
    // has ended, be it well or badly.
    const isTrying = () =>
      page.evaluate(async () => Boolean((await navigator.serviceWorker.getRegistration())?.installing));
    await expect.poll(isTrying).toBe(false);
    // From here on the network is honest again, and the reload shows whether anything wrong was
    // kept.
    await context.unroute('**');
    await page.reload({ waitUntil: 'commit' });
    await page.locator('#get_started_button').waitFor();
  },
);

walk('food and settings open though the pictures of their menus are missing', async ({ app }) => {
  const page = await app.open({ storage: signed_in, path: 'closed.html' });
  // Refuses the pictures alone, while the code and texts of both screens arrive as usual.
  await page.route(/\/system_icons\/menu\//, route => route.abort());
  await page.goto('/');
  await page.locator('#nutrition_nav').tap();
  await page.locator('#nutrition_targets_contents').waitFor();
  await page.locator('#settings_nav').tap();
  await page.locator('#training_settings .q-item').first().waitFor();
});

walk('a new user whose first question could not be had comes to it with the next tap', async ({ app }) => {
  const page = await app.open({ path: 'closed.html' });
  const questions = /\/first_run-[^/]+\.js/;
  await page.route(questions, route => route.abort());
  await page.goto('/');
  const get_started = page.locator('#first_pane_get_started_button_hardcoded');
  await get_started.tap();
  // The failed question is reported in a dialog. Its button has to be tapped before the first pane
  // can take another tap.
  await page.locator('dialog[open] button').tap();
  await page.unroute(questions);
  await get_started.tap();
  await page.locator('#gym_1').waitFor();
});
