/*
 * Takes newer functions away from the browser and then lets a newcomer and a signed-in user go
 * through the app without them. Both pages open at `closed.html` first, because an init script
 * acts only on pages loaded after it was added; the app itself comes with the step to `/`.
 * `forgetNews` is sent to the page as text, so it can use nothing from outside its own body.
 */
import { expect } from 'vitest';
import { paneInFront } from './questionnaire';
import { atRest, inFront, signed_in, walk } from './walk';

/** Runs in the page, as its first script: takes from the browser what Safari 17 or a web view 111 doesn't have yet. */
function forgetNews(): void {
  // The prototype that all built-in iterators share, two steps above that of arrays. Taking the
  // helpers from it also takes them from the iterators of a `Map` or `Set`.
  const iterator = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
  const news: [owner: object, names: string][] = [
    [
      window,
      'requestIdleCallback cancelIdleCallback onscrollend scheduler navigation CloseWatcher Iterator Temporal',
    ],
    [Document.prototype, 'startViewTransition onscrollend'],
    [
      Element.prototype,
      'checkVisibility moveBefore getHTML setHTML ariaLabelledByElements ariaDescribedByElements',
    ],
    [HTMLElement.prototype, 'popover showPopover hidePopover togglePopover onscrollend'],
    [HTMLDialogElement.prototype, 'closedBy requestClose'],
    [iterator, 'map filter take drop flatMap reduce toArray forEach some every find'],
    [Array, 'fromAsync'],
    [Object, 'groupBy'],
    [Map, 'groupBy'],
    [Promise, 'try withResolvers'],
    [
      Set.prototype,
      'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom',
    ],
    [AbortSignal, 'any'],
    [URL, 'canParse parse'],
    [RegExp, 'escape'],
  ];
  // Deleting doesn't follow the prototype chain, so each name must stand with the object that
  // holds it itself. A name that this browser doesn't know does no harm.
  for (const [owner, names] of news) for (const name of names.split(' ')) Reflect.deleteProperty(owner, name);
  // The browser still fires the event when its handler properties are gone. As the first capturing
  // listener on the window, this one keeps it from all that the app adds later.
  window.addEventListener('scrollend', event => event.stopImmediatePropagation(), { capture: true });
}

walk('in a browser of some years ago people sign up, answer a fitness test and train', async ({ app }) => {
  const newcomer = await app.open({ path: 'closed.html' });
  await newcomer.addInitScript(forgetNews);
  await newcomer.goto('/', { waitUntil: 'commit' });
  await newcomer.locator('#first_pane_get_started_button_hardcoded').tap();
  await expect.poll(() => paneInFront(newcomer)).toBe('gym');

  await app.simulator.reset({ accounts: [{ user_id: 100001, due_fitness_tests: [148] }] });
  const page = await app.open({ storage: signed_in, path: 'closed.html' });
  await page.addInitScript(forgetNews);
  await page.goto('/', { waitUntil: 'commit' });
  await page.locator('.fit_test_list_item').waitFor();
  await page.locator('#get_started_button').tap();
  await page.getByText('do fitness tests').tap();
  // Nobody has said yet which level it is.
  const levels = page.locator('#fitness_test_options_148');
  // A locator looks anew at each use: the same one finds nothing now and the chosen level after
  // the tap.
  const chosen = levels.getByRole('option', { selected: true });
  const strip = (await levels.boundingBox())!;
  expect(await chosen.count()).toBe(0);
  // The wheel scrolls what lies under the pointer, so that goes to the middle of the strip first.
  // The header must then follow without any `scrollend`.
  await page.mouse.move(strip.x + strip.width / 2, strip.y + strip.height / 2);
  await page.mouse.wheel(182, 0);
  const level = page.locator('#instructions_header_148');
  await expect.poll(() => level.innerText()).toBe('Incline Push-Up on a Bar');
  await page.getByText('This one').tap();
  await expect.poll(() => chosen.locator('img').getAttribute('alt')).toBe('Incline Push-Up on a Bar');
  await page.locator('#wizard_next_button').tap();

  await page.locator('.check_ins').waitFor({ state: 'hidden' });
  await atRest(page);
  await inFront(page, '.completed_button').tap();
  await page.locator('#exercise_timer_disable').tap();
  await page.getByRole('dialog', { name: 'Disable timer' }).getByText('No').tap();
  const [sent] = await app.simulator.log({
    path: 'workouts_exercise_parameters_change_mobile_test2',
    count: 1,
  });
  expect(sent).toBeDefined();
  const { preferences } = (await app.simulator.state()).accounts[0]!;
  expect(preferences.find(({ type }) => type === '148')?.text).toBe('3');
});
