/*
 * Walks through the app in a browser and checks that it serves people who need large letters,
 * enlarge with two fingers, or rely on the keyboard, a screen reader or the system's own colours.
 * `judge` is the common check of a screen: it waits for stillness, looks for controls that lie
 * beneath something, then runs axe. Other helpers enlarge the letters, find words that collide and
 * part two fingers. Functions handed to `evaluate` run in the page, so they can't use values of
 * this module and give back plain data.
 */
import axe from 'axe-core';
import type { CDPSession, Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { swipeTo } from './questionnaire';
import { type App, atRest, inFront, isAtRest, type OpenOptions, signed_in, walk } from './walk';

/**
 * `more` is spread last, so a walk can replace the signed-in storage by its own, as those with the
 * questions before a workout do.
 */
const open = (app: App, more: OpenOptions = {}) => app.open({ storage: signed_in, ...more });

/** Runs in the page: whether it waits for nothing, and all that slides or fades in has come to rest. */
const isStill = (): boolean =>
  !document.querySelector('.q-waiting[aria-busy]') &&
  document.getAnimations().every(({ effect, playState }) => {
    // An endless animation has an end time of Infinity and so is not brief; without this limit a
    // turning spinner would hold up the wait for good. A slide of 300 ms does count while it runs.
    const is_brief = Number(effect!.getComputedTiming().endTime) < 5000;
    return playState !== 'running' || !is_brief;
  });

/** Runs in the page: what the tab key comes to, though it lies beneath something else. */
const reachedBeneath = (): string[] => {
  // While a modal dialog is open the browser makes the rest of the page inert, so controls outside
  // it are left out below.
  const box = document.querySelector('dialog:modal');
  const controls = [...document.querySelectorAll<HTMLElement>('button, a, input, select, div[tabindex="0"]')];
  const beneath = controls.filter(control => {
    // Without `visibilityProperty`, `checkVisibility` would take an element with `visibility:
    // hidden` for visible, though the tab key passes it over.
    if (control.tabIndex < 0 || !control.checkVisibility({ visibilityProperty: true })) return false;
    if (control.closest('[inert]') || (box && !box.contains(control))) return false;
    const { left, right, top, bottom } = control.getBoundingClientRect();
    // The middle of the control stands for the whole of it. Outside the window `elementFromPoint`
    // gives null, and such a control is not reported.
    const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
    // It does the same for a finger.
    if (hit?.closest('[aria-hidden="true"]')) return false;
    // A control scrolled under a toolbar is hit outside its scroller and passes; one covered by
    // something within the same scroller is reported, as scrolling need not free it.
    const scrolled = control.closest('.q-scroll-vertical, .q-scroll-horizontal');
    // What is scrolled out of sight comes back as soon as it is reached.
    return hit && !control.contains(hit) && !hit.contains(control) && (!scrolled || scrolled.contains(hit));
  });
  return beneath.map(({ outerHTML }) => outerHTML.slice(0, 300));
};

/** Has an outside judge look at what a page shows, and expects that it finds nothing. */
async function judge(page: Page, screen: string): Promise<void> {
  // Has to come first: something halfway through a slide or fade would be found beneath other
  // things, or judged by colours that don't last.
  await page.waitForFunction(isStill);
  await expect.poll(() => page.evaluate(reachedBeneath), { message: `beneath ${screen}` }).toEqual([]);
  // The script of axe lives in the document, so it is put in once and again after the page has
  // loaded anew.
  if (!(await page.evaluate(() => 'axe' in globalThis))) await page.evaluate(axe.source);
  const found = await page.evaluate(async () => {
    // The imported `axe` gives just its type here; the value is the one that the script has put on
    // the page's global object.
    const judge = (globalThis as unknown as { axe: typeof axe }).axe;
    const { violations } = await judge.run({ resultTypes: ['violations'] });
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 300)}`));
  });
  // A soft expectation fails the walk but lets it go on, so one run tells the findings of the
  // later screens as well.
  expect.soft(found, screen).toEqual([]);
}

walk('the ways into the app', async ({ app }) => {
  const page = await app.open();
  await judge(page, 'first pane');
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#gym_1').tap();
  await page.locator('#wizard_training_plan').waitFor();
  await judge(page, 'question and projected plan');
  await swipeTo(page);
  await judge(page, 'sign up');
  // Opens the app once more without stored data, since the first page has left the pane that holds
  // the sign-in button.
  const other = await app.open();
  await other.locator('#log_in_button_hardcoded').tap();
  await other.locator('#login_container').waitFor();
  await judge(other, 'sign in');
});

walk('the screens of a workout', async ({ app }) => {
  const page = await open(app);
  await page.locator('#get_started_button').waitFor();
  await judge(page, "the day's list");
  await page.getByText('Add Exercise').tap();
  await page.locator('#search_list .exercise_choice').first().waitFor();
  await judge(page, 'library');
  await page.locator('#back_to_trainmain').tap();
  await page.locator('#get_started_button').tap();
  await atRest(page);
  await judge(page, 'exercise');
  await inFront(page, '.performance_button').tap();
  await page.locator('.q-keypad').waitFor();
  await judge(page, 'set editor');
  // The keypad of the set editor has to be done with before the set can be completed on its card.
  await inFront(page, '.done_bar button').tap();
  await inFront(page, '.completed_button').tap();
  await page.locator('#exercise_timer_container .timer_digits').waitFor();
  // The judge knows no masks: from the second second on, it would take the ring for a disc beneath the words.
  await page.addStyleTag({ content: '.timer_dial { visibility: hidden }' });
  await judge(page, 'timer');
  await page.locator('#exercise_timer_skip').tap();
  await inFront(page, '.exercise_tab_image').tap();
  await page.locator('#exercise_options').waitFor();
  await judge(page, 'information');
});

walk('the settings and a dialog', async ({ app }) => {
  // A tablet shows the pages beside their menu.
  const page = await open(app, { viewport: { width: 1180, height: 820 } });
  await page.locator('#settings_nav').tap();
  const rows = page.locator('#settings_list .q-item');
  await rows.first().waitFor();
  // `all()` doesn't wait for rows, hence the wait for the first one above. The menu stays in view
  // beside the opened page, so the next row can be tapped without a way back.
  for (const row of await rows.all()) {
    await row.tap();
    await judge(page, await row.innerText());
  }
  await rows.filter({ hasText: 'My Account' }).tap();
  await page.getByText('Log Out').tap();
  await page.locator('dialog[open]').waitFor();
  await judge(page, 'dialog');
});

walk('foods and meals', async ({ app }) => {
  const page = await open(app);
  await page.locator('#nutrition_nav').tap();
  await page.locator('#nutrition_targets_contents').waitFor();
  await judge(page, 'nutrition');
  await page.locator('.add_food_button').tap();
  await page.locator('#food_search_input input').tap();
  await page.keyboard.type('egg');
  const egg = page.locator('#food_search_list').getByText('Egg, whole, raw, fresh');
  await egg.waitFor();
  await judge(page, 'food search');
  await egg.tap();
  await page.locator('#food_item_add').waitFor();
  await judge(page, 'food');
  await page.locator('#food_item_add').tap();
  // Until the sheet is gone, the search for a Back button in the loop below could still come upon
  // it.
  await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
  // Each round goes back to the menu, judges it and opens the next page from there, so the menu is
  // also seen after each way of coming back to it.
  for (const name of ['Food Log', 'Recommended Meals', 'Food Preferences', 'Custom Nutrient Targets']) {
    await page.getByRole('button', { name: 'Back' }).first().tap();
    await judge(page, `menu before ${name}`);
    await page.locator('#nutrition_menu').getByText(name).tap();
    await judge(page, name);
  }
});

walk('the insights and their charts', async ({ app }) => {
  await app.simulator.past();
  const page = await open(app);
  await page.locator('#get_started_button').waitFor();
  await page.locator('#more_context_button').tap();
  await page.locator('#notifications_list').waitFor();
  await judge(page, 'insights');
  for (const category of ['train', 'calories', 'steps']) {
    await page.locator(`#category_number_${category}`).tap();
    await page.locator(`.history.${category}`).waitFor();
    await judge(page, category);
  }
});

/** Runs in the page: words in it that lie over others, or beyond its edges. */
const wordsInTheWay = (place: Element): string[] => {
  // Just the left and right edges are compared; words above or below the place are not reported,
  // as a list may well scroll.
  const { left, right } = place.getBoundingClientRect();
  const texts = document.createTreeWalker(place, NodeFilter.SHOW_TEXT);
  const words: { text: string; box: DOMRect }[] = [];
  while (texts.nextNode()) {
    const { data, parentElement } = texts.currentNode as Text;
    const range = document.createRange();
    range.selectNodeContents(texts.currentNode);
    // Blank text between elements has boxes too, and hidden words are in nobody's way.
    if (!data.trim() || !parentElement!.checkVisibility({ visibilityProperty: true })) continue;
    // A range gives a box for each line of a wrapped text. One box around the whole text would
    // also cover the free room beside a short last line, and report words there.
    for (const box of range.getClientRects()) words.push({ text: data.trim(), box });
  }
  // Boxes of neighbouring lines may touch without their letters doing so. With a height of 30, an
  // overlap of 6 px passes and one of 12 px counts, if they also share more than 1 px in width.
  const areOver = (one: DOMRect, other: DOMRect) =>
    Math.min(one.right, other.right) - Math.max(one.left, other.left) > 1 &&
    Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top) > one.height / 3;
  // Here `place` is an index and hides the element of that name. Each text is compared with those
  // after it, so a pair is reported once, under the earlier text.
  return words
    .filter(({ box }, place) => {
      const is_beyond = box.left < left - 1 || box.right > right + 1;
      return is_beyond || words.slice(place + 1).some(other => areOver(box, other.box));
    })
    .map(({ text }) => text);
};

/** The phone's letters are so large from now on, in px. */
async function enlarge(page: Page, standard: number): Promise<void> {
  // Font sizes are set through the DevTools protocol, which needs a Chromium browser. The app is
  // loaded anew under the new size, so callers have to wait for its elements again.
  const settings = await page.context().newCDPSession(page);
  // An open app would move by itself.
  await page.goto('/closed.html');
  await settings.send('Page.setFontSizes', { fontSizes: { standard } });
  await page.goto('/');
}

walk('with letters of twice the size words keep clear of each other', async ({ app }) => {
  const page = await open(app);
  await enlarge(page, 32);
  await page.locator('#get_started_button').waitFor();
  const exercise = page.locator('.workout_item_name').first();
  // Shows first that the larger letters reach the app at all; otherwise the checks for overlaps
  // would pass on letters of the usual size.
  expect.soft(await exercise.evaluate(name => getComputedStyle(name).fontSize)).toBe('32px');
  expect.soft(await page.locator('#main_navbar').evaluate(wordsInTheWay)).toEqual([]);
  await page.locator('#more_context_button').tap();
  expect.soft(await page.locator('#dashboard_category_numbers').evaluate(wordsInTheWay)).toEqual([]);
  await page.locator('#nutrition_nav').tap();
  const seek = async (food: string) => {
    await page.locator('.add_food_button').tap();
    await page.locator('#food_search_input input').fill(food);
  };
  // This search is there for the way to the form of a new food; the one for egg further on leads
  // to the page of an existing food.
  await seek('zzz');
  await page.getByText('Create a Food').tap();
  const form = page.locator('#custom_food_sheet');
  expect.soft(await form.locator('.custom_food_serving').evaluate(wordsInTheWay)).toEqual([]);
  await form.getByRole('button', { name: 'Back' }).tap();
  // The next search starts from the page beneath, so the form has to be gone before its button is
  // tapped.
  await form.waitFor({ state: 'detached' });
  await seek('egg');
  await page.locator('#food_search_list').getByText('Egg, whole, raw, fresh').tap();
  await page.locator('#food_item_add').waitFor();
  expect.soft(await page.locator('#food_item .nutrition_targets').evaluate(wordsInTheWay)).toEqual([]);
});

walk(
  'on a small phone with letters of twice the size the questions lead on above the plan',
  async ({ app }) => {
    const page = await app.open({ viewport: { width: 320, height: 568 } });
    await enlarge(page, 32);
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#gym_1').tap();
    await page.locator('#wizard_training_plan').waitFor();
    // The taps are themselves the check: Playwright waits until the element would receive the tap
    // at that point, so a button that stays covered by the plan ends in a timeout.
    await page.locator('#wizard_next_button').tap();
    await page.locator('#female').tap();
  },
);

/** Two fingers come down beside each other, so far from the upper edge, and part. */
async function partFingers(hand: CDPSession, y = 300): Promise<void> {
  // The fingers lie at 150 - gap and 150 + gap: at 110 and 190 to begin with, at 70 and 230 in the
  // end. Their distance grows from 80 to 160 px. The ids tell the browser which finger is which
  // from one event to the next.
  const move = (type: 'touchStart' | 'touchMove', gap: number) =>
    hand.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [-gap, gap].map((away, id) => ({ id, x: 150 + away, y })),
    });
  await move('touchStart', 40);
  // The way is split into eight small moves, so that the browser sees a gesture in progress and
  // not one jump.
  for (let gap = 45; gap <= 80; gap += 5) await move('touchMove', gap);
  // The protocol wants an empty list at the end: no finger touches the screen any more.
  await hand.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

walk('two fingers enlarge no card nor tab but what is read, which one then moves about', async ({ app }) => {
  const page = await open(app);
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').waitFor();
  await atRest(page);
  const hand = await page.context().newCDPSession(page);
  // The visual viewport tells of enlarging by fingers, which leaves the layout as it is: scale 1
  // and offset 0 mean that nothing was enlarged or moved.
  const seen = () => page.evaluate(() => [visualViewport!.scale, visualViewport!.offsetLeft] as const);
  // The first height falls on the card, the second on the row of tabs at the foot.
  for (const y of [300, 815]) {
    await partFingers(hand, y);
    expect(await seen()).toEqual([1, 0]);
  }
  await page.mouse.move(340, 300);
  await page.mouse.down();
  // A drag of 300 px to the left brings the information in. The steps between give the page moves
  // to follow before the release.
  await page.mouse.move(40, 300, { steps: 4 });
  await page.mouse.up();
  // The slot must not be inert, so this finds the sheet just while it is the one in front.
  const information = page.locator('.q-slot:not([inert]) > #ex_info_sheet');
  await information.waitFor();
  await page.waitForFunction(isAtRest);
  await partFingers(hand);
  // The scale follows the fingers with some delay, hence the poll. Their distance doubles, so 1.2
  // leaves ample room for what the browser takes off at the start of a gesture.
  await expect.poll(async () => (await seen())[0]).toBeGreaterThan(1.2);
  const [, before] = await seen();
  await hand.send('Input.synthesizeScrollGesture', { x: 150, y: 300, xDistance: -100 });
  await expect.poll(async () => (await seen())[1]).toBeGreaterThan(before);
  // The same drag to the left could have swiped to another card; the sheet still being in front
  // shows that it moved the enlarged page and nothing else.
  expect(await information.count()).toBe(1);
});

walk('two fingers enlarge the questions before a workout, which lie over its cards', async ({ app }) => {
  // Takes a copy without that key, so that the questions come before the workout. `signed_in`
  // itself stays whole for the other walks.
  const { recovery_disabled: _, ...storage } = signed_in;
  const page = await open(app, { storage });
  await page.locator('#get_started_button').tap();
  await page.locator('.feeling_sheet').waitFor();
  await atRest(page);
  await partFingers(await page.context().newCDPSession(page));
  await expect.poll(() => page.evaluate(() => visualViewport!.scale)).toBeGreaterThan(1.2);
});

walk('with large letters the kinds of an extra workout stay apart', async ({ app }) => {
  const exercises = [{ ex_ord: 1, ex_id: 1, protocol: { 1: { recorded: '1', reps: '10' } } }];
  const days = { [formatYmd(new Date())]: { exercises } };
  // The account is put in place before the app opens, so that its first download already holds
  // this day.
  await app.simulator.reset({ accounts: [{ user_id: 100001, days }] });
  const page = await open(app, { viewport: { width: 360, height: 740 }, locale: 'de-DE' });
  await enlarge(page, 21);
  await page.getByText('Mehr trainieren').tap();
  const kinds = page.locator('#exercise_type_slider');
  await kinds.waitFor();
  expect(await kinds.evaluate(wordsInTheWay)).toEqual([]);
});

walk('on a small phone with large letters the answers before a workout stay apart', async ({ app }) => {
  const { recovery_disabled: _, ...storage } = signed_in;
  const page = await open(app, { viewport: { width: 320, height: 568 }, storage });
  await enlarge(page, 21);
  await page.locator('#get_started_button').tap();
  const answers = page.locator('.feeling_sheet');
  await answers.waitFor();
  expect(await answers.evaluate(wordsInTheWay)).toEqual([]);
  const biceps = await page.locator('#muscle_map_tap_biceps_1').boundingBox();
  // The smaller side decides: a field of 40 by 23 px would fail, however wide it is.
  expect(Math.min(biceps!.width, biceps!.height)).toBeGreaterThan(23.5);
});

walk(
  'on a small phone with large letters long words leave room for what stands beside them',
  async ({ app }) => {
    const page = await open(app, { viewport: { width: 320, height: 568 }, locale: 'ru-RU' });
    await enlarge(page, 21);
    await page.locator('#nutrition_nav').tap();
    await page.locator('#nutrition_targets_contents').waitFor();
    expect.soft(await page.locator('.nutrition_targets').evaluate(wordsInTheWay)).toEqual([]);
    await page.locator('#settings_nav').tap();
    await page.locator('#settings_list').getByText('Оценка восстановления').tap();
    const card = page.locator('#settings_view .settings_rows');
    await card.waitFor();
    // Contents wider than the card make `scrollWidth` exceed `clientWidth`. Both are rounded to
    // whole pixels, so a difference of 1 is let through and 2 fails.
    expect(await card.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBeLessThan(2);
  },
);

walk('in the colours of the system icons, focus and switches still show', async ({ app }) => {
  const page = await open(app, { forcedColors: 'active' });
  await page.locator('#settings_nav').tap();
  await page.getByText('Recovery Assessments').tap();
  const toggle = page.locator('.q-toggle .q-input').first();
  // The focus comes before the first picture, so that its outline is in both and the switching
  // alone can make them differ.
  await toggle.focus();
  const before = await toggle.screenshot();
  await page.keyboard.press('Space');
  await expect.poll(async () => (await toggle.screenshot()).equals(before)).toBe(false);
  expect(await toggle.evaluate(field => getComputedStyle(field).outlineStyle)).toBe('solid');
  // The icon is painted as the background of its `::before`. Were that forced to the same system
  // colour as the page, nothing of it would be seen.
  const [icon, ground] = await page.evaluate(() => [
    getComputedStyle(document.querySelector('.ion-android-arrow-back')!, '::before').backgroundColor,
    getComputedStyle(document.body).backgroundColor,
  ]);
  expect(icon).not.toBe(ground);

  const newcomer = await app.open({ forcedColors: 'active' });
  await newcomer.locator('#first_pane_get_started_button_hardcoded').tap();
  await newcomer.locator('#gym_1').tap();
  const groundOf = (choice: string) =>
    newcomer.locator(choice).evaluate(button => getComputedStyle(button).backgroundColor);
  // The chosen answer has to differ from one not chosen. It is polled, as the colour may change a
  // moment after the tap.
  await expect.poll(() => groundOf('#gym_1')).not.toBe(await groundOf('#gym_0'));
});

walk('a workout by keyboard alone, and what a screen reader says of it', async ({ app }) => {
  const set = { recorded: '0', reps: '10', weight: '45' };
  const exercise = (ex_ord: number, ex_name: string, protocol: object) => {
    return { ex_ord, ex_id: ex_ord, ex_name, protocol_type: 'set_rep' as const, protocol, rest: 30 };
  };
  // The type stands after the spread, so it replaces `set_rep`: the plank is held for its duration
  // and not counted in repetitions.
  const plank = {
    ...exercise(2, 'Plank', { 1: { recorded: '0', duration: '20' } }),
    protocol_type: 'isometric_hold' as const,
  };
  const exercises = [exercise(1, 'Squat', { 1: set, 2: set }), plank, exercise(3, 'Row', { 1: set })];
  const days = { [formatYmd(new Date())]: { exercises } };
  await app.simulator.reset({ accounts: [{ user_id: 100001, days }] });
  const page = await open(app);
  const said: string[] = [];
  await page.exposeFunction('hear', (words: string) => said.push(words));
  await page.locator('#get_started_button').waitFor();
  await page.evaluate(() => {
    const { hear } = globalThis as unknown as { hear: (words: string) => void };
    // Catches nodes that are put directly into a live region from now on. Text changed within an
    // existing node is not noted, nor what was there before.
    new MutationObserver(changes => {
      for (const { target, addedNodes } of changes) {
        if (!(target as Element).matches('[aria-live]')) continue;
        for (const { textContent } of addedNodes) hear(textContent!);
      }
    }).observe(document.body, { childList: true, subtree: true });
  });
  /** Goes on by tab until that part has the focus, and presses it. */
  const press = async (part: string) => {
    const isThere = () => page.evaluate(selector => document.activeElement?.matches(selector), part);
    await page.locator(part).filter({ visible: true }).first().waitFor();
    // Beneath what slides away no key leads to it yet.
    await page.waitForFunction(isAtRest);
    // Looks before each press, so a part that already has the focus needs no tab. After 15 presses
    // in vain the next line fails and names the part.
    for (let tabs = 0; tabs < 15 && !(await isThere()); tabs++) await page.keyboard.press('Tab');
    expect(await isThere(), part).toBe(true);
    // Enter on a button that is still marked as disabled could be lost, so the press waits until
    // the mark is gone.
    await page.waitForFunction(() => !document.activeElement?.ariaDisabled);
    await page.keyboard.press('Enter');
  };
  // Looks at the latest announcement alone, and for a part of it: an expected phrase that is
  // followed by another before the poll sees it would be missed.
  const hear = (words: string) => expect.poll(() => said.at(-1), { timeout: 10_000 }).toContain(words);
  const skipRest = async () => {
    await hear('Rest for 30 seconds');
    await page.locator('#exercise_timer_container').waitFor();
    // Nobody hears that within the time of a double tap.
    await page.waitForTimeout(500);
    await press('#exercise_timer_skip');
  };
  await press('#training_menu .q-item');
  await atRest(page);
  await press('.completed_button');
  await skipRest();
  await hear('Set 2 of 2, 10 reps');
  await press('.completed_button');
  await skipRest();
  await hear('Plank');
  await press('.completed_button');
  await hear('Plank for 20 seconds');
  // Ends the hold of 20 seconds early; the rest after it has a timer of its own, skipped below.
  await press('#exercise_timer_skip');
  // Searches all that was said, since the announcement of the rest may already have followed. In a
  // list `toContain` wants the whole phrase, not a part of one.
  await expect.poll(() => said).toContain('How difficult was that last set?');
  await skipRest();
  await hear('Row');
});

walk('by keyboard each screen begins at its title, and Escape leads back to its opener', async ({ app }) => {
  const row = { ex_ord: 1, ex_id: 16, ex_name: 'Seated Cable Row', protocol_type: 'set_rep' as const };
  const exercises = [{ ...row, protocol: { 1: { recorded: '0', reps: '10', weight: '45' } } }];
  const days = { [formatYmd(new Date())]: { exercises } };
  await app.simulator.reset({ accounts: [{ user_id: 100001, days }] });
  const page = await open(app);
  // Id and text together tell the elements apart, also those without an id.
  const focused = () => page.locator(':focus').evaluate(element => `${element.id} ${element.textContent}`);
  const press = async (opener: string) => {
    // The day's list rests for a second after each tap.
    await page.locator('#training_menu.resting').waitFor({ state: 'detached' });
    const button = page.locator(opener).first();
    await button.focus();
    // Noted before Enter, because the focus then moves on to the title of the screen that opens.
    const name = await focused();
    await button.press('Enter');
    return name;
  };
  // Each object is one way into the app: its keys are pressed in the order written, and each value
  // is the title that must then have the focus.
  for (const way of [
    {
      '#training_menu .q-item:has-text("Cable Row")': 'Cable Row',
      '.q-slot:not([inert]) > .exercise .information_icon': 'Cable Row',
      '#switch_exercise_button': 'Replace Exercise',
    },
    { '#settings_nav': 'Tailoring', '#settings_list .q-item:has-text("Equipment")': 'Equipment' },
    { '#training_menu .q-item:has-text("Add Exercise")': 'Add Exercise' },
  ]) {
    const openers: string[] = [];
    for (const [opener, title] of Object.entries(way)) {
      openers.push(await press(opener));
      // Some titles are only heard.
      const heading = page.getByRole('heading', { name: title }).and(page.locator(':focus'));
      await heading.waitFor({ state: 'attached' });
    }
    // The last screen opened closes first. From Replace Exercise, three times Escape leads to the
    // switch button, the information icon and the row of the day's list.
    for (const opener of openers.reverse()) {
      await page.keyboard.press('Escape');
      await expect.poll(focused).toBe(opener);
    }
  }
  // The arrow stays for the page before, or goes with the one that it leads back from.
  const title = page.getByRole('heading').and(page.locator(':focus'));
  const openers: string[] = [];
  for (const opener of ['#training_menu .q-item', '.q-slot:not([inert]) > .exercise .information_icon']) {
    openers.push(await press(opener));
    await title.waitFor({ state: 'attached' });
  }
  // This opener is not kept: the first press on the arrow must bring the focus to the information
  // icon, so the video is no step of its own on the way back.
  await press('#video_play_button');
  await page.locator('#exercise_video:focus').waitFor();
  for (const opener of openers.reverse()) {
    await press('#floating_backbutton_navbar_back');
    await expect.poll(focused).toBe(opener);
  }
});
