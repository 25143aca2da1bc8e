/*
 * Starts the app in the ways a user may come to it, such as fresh, signed in, on the next day,
 * offline or after lost storage, and checks the screen, localStorage and the requests that reach
 * the simulator. The state before a start comes from the storage given to `app.open` or from
 * values written in the page. To look at the time before the app has loaded, a walk holds the
 * scripts with `holdScripts` and then navigates. A new day is made with `shiftDates` or with an
 * old `date_app_last_loaded`. `simulator.log` with a count also serves as the way to wait for a
 * request.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { paneInFront } from './questionnaire';
import { inFront, portal_page, walk } from './walk';
import { shiftDates } from './world_time';

/**
 * Walks that need one value to differ spread this and override or add it.
 */
const signed_in = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };

/**
 * Answers at once and doesn't wait, so a negative result means something only after a wait for
 * what should be there instead.
 */
const isShown = (page: Page, selector: string) => page.locator(selector).isVisible();
/**
 * The key is passed as an argument because the function runs in the page, where variables of the
 * test don't exist. A missing key gives null.
 */
const stored = (page: Page, key: string) => page.evaluate(name => localStorage.getItem(name), key);

/** The app's own scripts wait until the function is called. */
async function holdScripts(page: Page): Promise<() => void> {
  // A placeholder until the promise below is made. Its executor runs at once, so `load` is the
  // real resolver by the time it is returned.
  let load = () => {};
  const released = new Promise<void>(resolve => {
    load = resolve;
  });
  // Has to be in place before the navigation whose scripts it should stop. All held requests wait
  // for the same promise; once it is resolved, later ones pass without delay.
  await page.route('**/assets/*.js', async route => {
    await released;
    await route.continue();
  });
  return load;
}

/** The usage events that reached the server, as "feature/action". */
async function events(
  app: { simulator: { log(query: object): Promise<{ json: object }[]> } },
  count: number,
) {
  // `count` is a number of uploads, not of events: one upload can carry several, which are
  // flattened into one list.
  const uploads = await app.simulator.log({ path: 'sqm_data_mobile', count });
  return uploads
    .flatMap(({ json }) => (json as { sqm_data: { feature: string; action: string }[] }).sqm_data)
    .map(({ feature, action }) => `${feature}/${action}`);
}

walk('a fresh start shows the first pane at once, in the language of the phone', async ({ app }) => {
  const english = await app.open();
  expect(await english.locator('#first_run_intro_hardcoded').innerText()).toContain('Hi there!');
  const german = await app.open({ locale: 'de-DE' });
  expect(await german.locator('#log_in_button_hardcoded').innerText()).toContain('Jetzt anmelden');
  const [profile] = await app.simulator.log({ path: 'store_pre_auth_data', count: 1 });
  expect(profile!.fields.pre_auth_identifier).toMatch(/^\d+$/);

  // Where the page has no texts of its own, the questionnaire comes by itself.
  const italian = await app.open({ locale: 'it-IT' });
  // The questionnaire must be there first; before it comes, a missing pane would prove nothing.
  await italian.waitForSelector('#register_tab');
  expect(await isShown(italian, '#wizard_hardcoded')).toBe(false);
});

walk('a tap before the app has loaded is kept, and a second one changes nothing', async ({ app }) => {
  // Begins on a page without the app, so that the scripts can be held before the first of them is
  // requested.
  const page = await app.open({ path: 'closed.html' });
  const load = await holdScripts(page);
  // `commit` returns as soon as the reply begins. Waiting for the load event could hang, since the
  // scripts are held until `load()` is called.
  await page.goto('/', { waitUntil: 'commit' });
  await page.locator('#log_in_button_hardcoded').tap();
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  expect(await stored(page, 'login_button_hardcoded_clicked')).toBe('YES');
  // The first tap wins: the second button leaves no mark while the login is already noted.
  expect(await stored(page, 'get_started_hardcoded_clicked')).toBeNull();
  load();
  await page.waitForSelector('#login_container');
  expect(await isShown(page, '#wizard_hardcoded')).toBe(false);
  // The mark is used up once it has led to the login, so that a later start doesn't go there by
  // itself.
  expect(await stored(page, 'login_button_hardcoded_clicked')).toBeNull();
});

walk(
  'from the question that an early tap has led to, the back key leads to the first pane',
  async ({ app }) => {
    const page = await app.open({ path: 'closed.html' });
    const load = await holdScripts(page);
    await page.goto('/', { waitUntil: 'commit' });
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    load();
    // A trial tap does the checks of a real one (visible, at rest, not covered) without tapping.
    // The question has thus settled and is still unanswered when the back key comes.
    await page.locator('#gym_1').tap({ trial: true });
    await page.evaluate(() => history.back());
    await expect.poll(() => paneInFront(page), { timeout: 10_000 }).toBe('intro_pane');
  },
);

walk('the first workout is prepared while the app is being loaded', async ({ app }) => {
  const { simulator } = app;
  const page = await app.open({ path: 'closed.html', storage: signed_in });
  const load = await holdScripts(page);
  await page.goto('/', { waitUntil: 'commit' });
  const asked = ['stringtest_workouts_mobile_test_resttest', 'stringtest_mobile_protocol_formats'];
  // The scripts are still held, so these requests come from the page itself and not from the
  // loaded app.
  for (const path of asked) await simulator.log({ path, count: 1 });
  load();
  await page.locator('#training_menu .q-item').first().waitFor();
  // Still one request each after the menu has appeared: the app has used the prepared replies
  // instead of asking again.
  for (const path of asked) expect(await simulator.log({ path })).toHaveLength(1);
});

walk('a workout prepared before the latest writes arrived is asked for again', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  await page.locator('#training_menu .q-item').first().waitFor();
  await page.evaluate(() => {
    // Leaves a write that the server hasn't got when the app is reopened, so a workout prepared at
    // that start doesn't take the exclusion into account.
    QVApp.net.keepWrite('exclude_exercise_store', { ex_id: 53 });
    localStorage.removeItem('stored_exercise_date');
  });
  // The length of this log marks where the second start begins; `slice` drops what came before.
  const before = await app.simulator.log();
  const opened = await app.reopen(page);
  await opened.locator('#training_menu .q-item').first().waitFor();
  const requests = (await app.simulator.log()).slice(before.length).map(({ path }) => path);
  // The order is the point: the workout prepared early, then the write, then the workout again,
  // now with the exclusion known to the server.
  expect(requests.filter(path => /exclusion_new|resttest/.test(path))).toEqual([
    'stringtest_workouts_mobile_test_resttest',
    'profile_exercise_exclusion_new',
    'stringtest_workouts_mobile_test_resttest',
  ]);
});

walk('a signed-in start leads to the workout, and never past the pane for new users', async ({ app }) => {
  // The server may have put the user into no bucket at all.
  const page = await app.open({ storage: { ...signed_in, ab_test_type: '' } });
  expect(await isShown(page, '#wizard_hardcoded')).toBe(false);
  await page.waitForSelector('#training_carousel');
  expect(await isShown(page, '#main_navbar')).toBe(true);
  expect(await isShown(page, '#appLoadingIndicator')).toBe(false);
  expect(await stored(page, 'experience_saved')).toBe('training');
  // The small bodies in the rows come a little later.
  await page.waitForSelector('.exercise_visualizations img.joints_map');
  // `naturalWidth` is 0 until a picture has loaded, and stays 0 if it fails. `every` is true for
  // an empty list, which is why a first picture is awaited above.
  await page.waitForFunction(() =>
    [...document.querySelectorAll<HTMLImageElement>('.exercise_visualizations img[src]')].every(
      picture => picture.naturalWidth > 0,
    ),
  );
});

/** The texts above the tabs, each with its place, also those that no script finds. */
async function textsInSight(page: Page): Promise<[string, number[]][]> {
  // A snapshot by the browser's debugging protocol sees all laid-out text, including what DOM
  // queries from a script can't reach.
  const browser = await page.context().newCDPSession(page);
  const { documents, strings } = await browser.send('DOMSnapshot.captureSnapshot', { computedStyles: [] });
  const { text, bounds } = documents[0]!.layout;
  // The snapshot keeps each string once and refers to it by index; `bounds` runs parallel to
  // `text` as x, y, width and height. A box without text has index -1, which finds no string and
  // falls out as empty.
  return text
    .map((name, place): [string, number[]] => [strings[name] ?? '', bounds[place]!])
    .filter(([name, [x = 0, y = 0]]) => name.trim() && x < 390 && y < 780);
}

walk(
  "a usual start shows today's exercises before the app has loaded, where they then stand",
  async ({ app }) => {
    const page = await app.open({ storage: { ...signed_in, location_setting: '1' } });
    // The next start draws its early list from this entry, so it has to be stored before the
    // reload.
    await page.waitForFunction(() => localStorage.getItem('seen_list'));
    const usual = await textsInSight(page);
    expect(usual.map(([name]) => name)).toContain('10 reps');
    // The returned function is dropped: the scripts stay held to the end, so what the reloads
    // below show comes from the page alone.
    await holdScripts(page);
    const open = () => page.reload({ waitUntil: 'domcontentloaded' });
    await open();
    await expect.poll(() => textsInSight(page)).toEqual(usual);

    const today = (await stored(page, 'stored_exercise_date'))!;
    // Each of these alone must keep the stored list from being shown: another user, a changed
    // setting, or a workout already started today.
    const changes = { session: '100002', fatigue_disabled: '1', started_workout: today };
    const isOutlined = () => page.evaluate(() => document.querySelector('#seen_list') === null);
    for (const [key, value] of Object.entries(changes)) {
      // A copy of the whole storage. It is put back after each change, and the list must then
      // return, which shows that this one change was the reason.
      const before = await page.evaluate(() => ({ ...localStorage }));
      await page.evaluate(change => Object.assign(localStorage, change), { [key]: value });
      await open();
      expect(await isOutlined(), key).toBe(true);
      await page.evaluate(before => {
        localStorage.clear();
        Object.assign(localStorage, before);
      }, before);
      await open();
      expect(await isOutlined()).toBe(false);
    }
    // An init script runs before the page's own scripts on every later navigation, so the reload
    // already finds the clock a day ahead.
    await page.addInitScript(shiftDates, 24 * 3_600_000);
    await open();
    expect(await isOutlined()).toBe(true);
  },
);

walk(
  'coming back on the next day starts the app anew, with its reason, but not on the same day',
  async ({ app }) => {
    const page = await app.open({ storage: signed_in });
    await page.waitForFunction(() => localStorage.getItem('date_app_last_loaded'));
    await page.evaluate(() => {
      // A mark on `window` lives as long as the document, so it tells whether the app was started
      // anew.
      Object.assign(window, { same_page: true });
      phone_test!.raise('resume');
    });
    // Nothing is meant to happen here, so there is no event to wait for; the pause gives an
    // unwanted restart time to show.
    await page.waitForTimeout(300);
    expect(await page.evaluate(() => 'same_page' in window)).toBe(true);

    await page.evaluate(() => {
      localStorage.setItem('date_app_last_loaded', '2020-01-01');
      phone_test!.raise('resume');
    });
    // The missing mark proves a new document, and the second condition waits until it has set its
    // reason.
    await page.waitForFunction(() => !('same_page' in window) && globalThis.index_load_source);
    expect(await page.evaluate(() => globalThis.index_load_source)).toBe('date_app_last_loaded');
    // The reason must not stay behind in the address once it has been read.
    expect(new URL(page.url()).search).toBe('');
  },
);

walk(
  'a window in sight over night begins the new day by the mouse, but not while the user types',
  async ({ app }) => {
    const page = await app.open({ storage: signed_in });
    await page.locator('#get_started_button').waitFor();
    const reason = () => page.evaluate(() => globalThis.index_load_source);
    // Shifts the clock of the running page alone. Unlike an init script, this is gone after a
    // restart, so the new start sees the real date.
    await page.evaluate(shiftDates, 24 * 3_600_000);
    // An input event counts as typing. The mouse move that follows directly must not restart the
    // app, although the day has changed.
    await page.evaluate(() => void document.dispatchEvent(new Event('input')));
    await page.mouse.move(100, 100);
    await page.waitForTimeout(300);
    expect(await reason()).not.toBe('date_app_last_loaded');
    // Moves the clock on again, so that the typing lies far enough back for the next mouse move to
    // begin the new day.
    await page.evaluate(shiftDates, 3_600_000);
    await page.mouse.move(200, 100);
    await expect.poll(reason).toBe('date_app_last_loaded');
  },
);

walk('a new day that begins in one tab of a browser has begun in the other', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  await page.locator('#get_started_button').waitFor();
  // Init scripts of a context apply to pages loaded from now on. The open tab keeps its clock, so
  // it can learn of the new day just through what the second tab does.
  await page.context().addInitScript(shiftDates, 24 * 3_600_000);
  await (await page.context().newPage()).goto('/');
  await page.waitForFunction(() => globalThis.index_load_source === 'date_app_last_loaded');
});

walk('once it was opened, the app starts anew without a connection, and behind a portal', async ({ app }) => {
  const page = await app.open({ storage: signed_in, serviceWorkers: 'allow' });
  await page.locator('#get_started_button').waitFor();
  await page.evaluate(() => navigator.serviceWorker.ready);
  const pictures = await page.evaluate(() => workout_day.picturesOfDay());
  // `caches.match` gives undefined for a file that isn't kept, so this waits until every picture
  // of the day is stored. Going offline earlier could leave the cache half filled.
  await page.waitForFunction(
    async files =>
      (await Promise.all(files.map(file => caches.match(file, { ignoreSearch: true })))).every(Boolean),
    pictures.filter(file => !file.includes('x-noimage')),
  );
  await page.context().setOffline(true);
  await page.evaluate(() => {
    localStorage.setItem('date_app_last_loaded', '2020-01-01');
    phone_test!.raise('resume');
  });
  await page.waitForFunction(() => globalThis.index_load_source === 'date_app_last_loaded');
  await page.locator('#get_started_button').waitFor();

  await page.context().setOffline(false);
  // A portal answers whatever is asked with its own HTML page, so a reply with a good status isn't
  // proof that it came from the app's server.
  await page.context().route('**', route => route.fulfill({ contentType: 'text/html', body: portal_page }));
  await page.reload({ waitUntil: 'commit' });
  await page.locator('#get_started_button').waitFor();
});

walk(
  'the app opens from the server while the browser cannot reach the files that it keeps',
  async ({ app }) => {
    const page = await app.open({ storage: signed_in, serviceWorkers: 'allow' });
    // On a busy machine it takes a while to keep them all.
    await page.waitForFunction(() => navigator.serviceWorker.controller, undefined, { timeout: 30_000 });
    const [worker] = page.context().serviceWorkers();
    await worker!.evaluate(() => {
      // A promise that never settles, neither found nor failed: the worker can't wait for the
      // cache without end and has to turn to the server.
      Cache.prototype.match = () => new Promise(() => {});
    });
    await page.reload({ waitUntil: 'commit' });
    await page.locator('#get_started_button').waitFor();
  },
);

walk('the app can be put on the home screen, where it has its icons', async ({ app }) => {
  const page = await app.open();
  const browser = await page.context().newCDPSession(page);
  // It names what is wrong with the manifest, its icons or the policy; a private window can't install anything. A browser
  // without windows has nothing to say.
  const { installabilityErrors } = await browser.send('Page.getInstallabilityErrors');
  expect(installabilityErrors.filter(({ errorId }) => errorId !== 'in-incognito')).toEqual([]);
  const { errors, data } = await browser.send('Page.getAppManifest');
  expect(errors).toEqual([]);
  for (const { src, sizes } of JSON.parse(data!).icons) {
    // `decode` rejects when the icon can't be loaded or read. The real size is then compared with
    // the declared text: a picture 192 px wide and high must be listed as "192x192".
    const size = await page.evaluate(async src => {
      const icon = Object.assign(new Image(), { src });
      await icon.decode();
      return `${icon.naturalWidth}x${icon.naturalHeight}`;
    }, src);
    expect(size).toBe(sizes);
  }
});

walk('a script that an attacker got into the page does not run', async ({ app }) => {
  const page = await app.open();
  const refused = page.evaluate(
    () =>
      new Promise(resolve => {
        // The listener has to be there before the script is appended, as that is what sets off the
        // report.
        document.addEventListener('securitypolicyviolation', event => resolve(event.effectiveDirective));
        const script = document.createElement('script');
        script.textContent = 'document.title = "harmed"';
        document.body.append(script);
      }),
  );
  expect(await refused).toBe('script-src-elem');
  // A policy that merely reports would fire the same event and let the script run, so the title is
  // checked as well.
  expect(await page.title()).not.toBe('harmed');
});

walk('a reason from the address stays one value on its way to the server', async ({ app }) => {
  // Encoded, the value is `a%26user_id%3D1`, one parameter `s`. The app decodes it and must encode
  // it again when it reports it, or the server would read a second field `user_id`.
  await app.open({ path: `?s=${encodeURIComponent('a&user_id=1')}`, storage: signed_in });
  // The last report of the walk before may arrive only now.
  const reported = async () =>
    (await app.simulator.log({ path: 'sqm_data_mobile_single' })).map(({ fields }) => fields);
  await expect
    .poll(reported)
    .toContainEqual(expect.objectContaining({ feature: 'open_app', action: 'a&user_id=1' }));
  expect((await reported()).filter(fields => 'user_id' in fields)).toEqual([]);
});

/** Runs in the page: whether the phone's own memory, which is slow to write, holds the user by now. */
function isUserKnownToPhone(): Promise<boolean> {
  return new Promise(resolve => {
    const request = indexedDB.open('phone_native');
    request.onsuccess = () => {
      // A key that isn't there is no error in IndexedDB: the request succeeds with undefined,
      // which counts here as not known yet.
      const found = request.result.transaction('data_points').objectStore('data_points').get('user_id');
      found.onsuccess = () => resolve(found.result !== undefined);
    };
  });
}

walk('a user whose storage the phone has lost is signed in again', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  await page.waitForFunction(() => localStorage.getItem('date_app_last_loaded'));
  await page.evaluate(() => watchkit.setDataPoint('user_id', '100001'));
  // The storage may be cleared once the phone's memory holds the user; before that there would be
  // nothing to sign in from.
  await expect.poll(() => page.evaluate(isUserKnownToPhone), { timeout: 10_000 }).toBe(true);
  // Nothing of the running app may store anything after this.
  await page.goto('closed.html');
  await page.evaluate(() => localStorage.clear());
  await page.goto('/');
  await page.waitForFunction(() => localStorage.getItem('session') === '100001');
  const [report] = await app.simulator.log({ path: 'store_localstorage_forcecleared', count: 1 });
  expect(report!.fields.user_id).toBe('100001');
  // The storage was emptied above, so this value, too, has been written by the new start.
  expect(await stored(page, 'completed_workout_counter')).toBe('9');
});

walk('an error in a script is reported once, with a second try when the first fails', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  await page.waitForFunction(() => localStorage.getItem('date_app_last_loaded'));
  // Fails the first report; the rule is then spent and the second try goes through. Both are in
  // the log.
  await app.simulator.rule({ path: 'store_script_error', times: 1, then: { status: 500 } });
  await page.evaluate(() => {
    // Thrown from a timer, the error is uncaught in the page. Thrown directly, it would reject
    // `evaluate` and never reach the app's error handler.
    setTimeout(() => {
      throw new Error('a broken screen');
    });
  });
  const reports = await app.simulator.log({ path: 'store_script_error', count: 2 });
  expect(reports.map(({ fields }) => fields.message)).toEqual(
    Array(2).fill('Uncaught Error: a broken screen'),
  );
  // Leaves time for a third report, which must not come.
  await page.waitForTimeout(300);
  expect(await app.simulator.log({ path: 'store_script_error' })).toHaveLength(2);
  expect(await events(app, 1)).toContain('javascript_error/Uncaught Error: a broken screen');

  // `void` keeps `evaluate` from awaiting the promise, so the rejection stays unhandled in the
  // page, as the app should see it.
  await page.evaluate(() => void Promise.reject(new Error('a broken reply')));
  const [, , rejection] = await app.simulator.log({ path: 'store_script_error', count: 3 });
  expect(rejection!.fields.message).toBe('Uncaught Error: a broken reply');
  // The browsers are closed before the list is emptied, so that no late error can be added to it
  // afterwards.
  await app.closeBrowsers();
  // Both errors were meant.
  app.errors.length = 0;
});

walk('the way back of the browser is the back key of the phone', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  // True while a card is in front: the menu has then moved more than 100 px past the left edge.
  const index = () =>
    page.evaluate(() => document.querySelector('#training_menu')!.getBoundingClientRect().left < -100);
  await page.locator('#training_menu .q-item').nth(2).tap();
  await expect.poll(index).toBe(true);
  const card = inFront(page);
  await card.locator('.performance_button').tap();
  await page.locator('#numfielditem').getByText('7', { exact: true }).tap();
  // Each way back undoes one layer: first the number field closes, the next one leaves the editor
  // with the 7 kept, and the third returns to the menu.
  await page.goBack();
  await page.locator('#numfielditem').waitFor({ state: 'hidden' });
  await page.goBack();
  await expect.poll(() => card.locator('.performance_button').innerText()).toContain('7');
  await page.goBack();
  await expect.poll(index).toBe(false);
  // Escape closes what lies in the app, and never the app itself.
  await page.keyboard.press('Escape');
  expect(await isShown(page, '#training_menu')).toBe(true);
  // With nothing left to close, the way back leaves the app for the page that offers to open it
  // again.
  await page.goBack();
  await page.waitForURL('**/closed.html');
  await page.getByRole('link', { name: 'Tap to open Quorva again' }).tap();
  await page.waitForSelector('#training_menu');
});
