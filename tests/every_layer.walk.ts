/*
 * Opens the layers of a table in a real page, closes them in three ways, and checks by hit test
 * what is in front before and after. The areas become one test apiece whose layers share a single
 * page, so an entry starts from where the one before has ended and their order counts. The helpers
 * look at what is in front before they tap, which lets the same opening steps serve from different
 * starting points. A separate test compares the keys of both tables with the source files that
 * seem to make a layer.
 */
import { readdirSync, readFileSync } from 'node:fs';
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { swipeTo } from './questionnaire';
import { isAtRest, signed_in, walk } from './walk';

/**
 * Whatever lies over a screen opens here three times, and is closed in each way that it has: by another tab, by the back
 * key and by its own button. The source tells which files make such a layer: each needs an entry here or below.
 */
interface Layer {
  /** Goes there from the screen that its area begins on, or from where the last layer has left the user. */
  open(page: Page): Promise<unknown>;
  /**
   * The part that must come to the front and leave it again. The contents named by shows are
   * looked for inside this part, so the same text elsewhere on the page does not count.
   */
  layer: string;
  /** What shows that it is the right one and has its contents. */
  shows: string;
  /** Its own way back; none for a question whose buttons lead on. */
  close?: string;
  /** What is in front again when it has closed. */
  beneath: string;
}

/**
 * Becomes one test with one page. With a tab the user is signed in; without one no login is stored
 * and storage is not read.
 */
interface Area {
  /** On whose screen the layers open; nobody without an account has tabs. */
  tab?: keyof typeof screens;
  /**
   * Laid over the signed-in storage, so a key given here wins over the same key there.
   */
  storage?: Record<string, string>;
  /** The exercises of today, where the usual ones won't do. */
  exercises?: object[];
  /** Leads from the app's first screen to that of the layers. */
  begin?(page: Page): Promise<unknown>;
  /**
   * The keys are paths below src without the ending, because the check for forgotten layers
   * compares them with file names. They are walked in the order written.
   */
  layers: Record<string, Layer>;
}

/**
 * From the button of a tab to the screen it brings. The order of the keys is also the order in
 * which the other tabs take turns at closing layers.
 */
const screens = {
  '#more_context_button': '#dashboard',
  '#settings_nav': '#training_settings',
  '#nutrition_nav': '#nutrition_carousel',
  '#training_nav': '#training_carousel',
};

/**
 * Takes the first match where several parts fit, and waits for it as any Playwright tap does.
 */
const tap = (page: Page, part: string) => page.locator(part).first().tap();
/**
 * The name may be a part of the row's text, in upper or lower case.
 */
const row = (list: string, name: string) => `${list} .q-item:has-text("${name}")`;

/** Taps until that part shows, which an earlier visit may have left open. */
async function reach(page: Page, part: string, ...taps: string[]): Promise<void> {
  // What slides away is still seen.
  await page.waitForFunction(isAtRest);
  // The look is repeated before each tap, so the list may begin with steps that are needed only
  // from further away. Once the part is in front, the remaining taps are skipped.
  for (const next of taps) if (!(await isInFront(page, part))) await tap(page, next);
  await page.locator(part).first().waitFor();
}

/**
 * Works from the list of topics as well as from a page that an earlier round has left open.
 */
async function openTopic(page: Page, topic: string): Promise<void> {
  // It leads from a page back to the list.
  const way_back = page.locator('#settings_menu_button');
  if (await way_back.isVisible()) await way_back.tap();
  await tap(page, row('#settings_list', topic));
}

/**
 * Can be called with the search already open, as the button is then left alone and the new name
 * replaces the old one.
 */
async function findFood(page: Page, name: string): Promise<void> {
  await reach(page, '#food_search_input', '.add_food_button');
  await page.locator('#food_search_input input').fill(name);
  // Filling sets the text at once without key events; this is the one real key press that the
  // field gets.
  await page.locator('#food_search_input input').press('Space');
}

/**
 * Slides beside the current one are inert, so this finds the card that the user is on.
 */
const exercise = '.q-slot:not([inert]) > .exercise';

/** Of an exercise that others can take the place of. */
const openInformation = (page: Page) =>
  reach(
    page,
    '#ex_info_sheet',
    '#floating_backbutton_navbar_back',
    row('#training_menu', 'Cable Row'),
    `${exercise} .exercise_tab_image`,
  );

const areas: Record<string, Area> = {
  'the training': {
    tab: '#training_nav',
    storage: {
      music_enabled: 'true',
      music_genre: 'rock',
      music_available_files: '[{"rock":["wire","blast"],"uplifting":["graduation"]}]',
    },
    exercises: [
      {
        ex_ord: 1,
        ex_id: 16,
        ex_name: 'Seated Cable Row',
        protocol_type: 'set_rep',
        protocol: { 1: { recorded: '0', reps: '10', weight: '45' } },
      },
    ],
    layers: {
      'training/exercises/library/library_sheet': {
        open: page => tap(page, row('#training_menu', 'Add Exercise')),
        layer: '#ex_add_sheet',
        shows: '.exercise_choice',
        close: '#ex_add_sheet_toolbar_button',
        beneath: '#training_menu',
      },
      'training/workout/list/missed_workout': {
        open: page => tap(page, row('#training_menu', 'Missed Workout')),
        layer: 'dialog',
        shows: 'text=missed',
        close: 'dialog button:has-text("No")',
        beneath: '#training_menu',
      },
      'training/exercises/library/library_filters': {
        async open(page) {
          // After a round the library is still in front, so the row in the menu behind it is
          // tapped in the first round alone.
          await reach(page, '#search_list', row('#training_menu', 'Add Exercise'));
          await tap(page, '#filter_muscles');
        },
        layer: '#subnav_selection_panel',
        shows: 'text=Biceps',
        close: '#filter_muscles',
        beneath: '#search_list',
      },
      'training/sound/music': {
        async open(page) {
          // The filters before this leave the library open: its button closes it, then the workout
          // is started. In later rounds the exercise is already in front and neither is tapped.
          await reach(page, exercise, '#ex_add_sheet_toolbar_button', '#get_started_button');
          await tap(page, '#music_affordance');
        },
        layer: '#music_controls_sheet',
        shows: '#music_genres_uplifting_controls',
        close: '#music_controls_sheet_toolbar_button',
        beneath: exercise,
      },
      'training/exercises/library/replace_exercise': {
        async open(page) {
          // Coming from the music, this goes back to the list, picks the row and taps the picture.
          // Once the sheet has closed over the information, that is in front again and nothing of
          // this is repeated.
          await openInformation(page);
          await tap(page, '#switch_exercise_button');
        },
        layer: '#switch_ex_sheet',
        shows: '.exercise_choice',
        close: '#switch_ex_back',
        beneath: '#ex_info_sheet',
      },
      'training/exercises/information/remove_dialog': {
        async open(page) {
          await openInformation(page);
          await tap(page, '#remove_exercise_button');
        },
        layer: '#remove_exercise_msg',
        shows: 'text=Permanently',
        close: '#remove_exercise_msg button:has-text("Cancel")',
        beneath: '#ex_info_sheet',
      },
    },
  },
  'the nutrition': {
    tab: '#nutrition_nav',
    layers: {
      'nutrition/nutrition_sheet': {
        open: page => findFood(page, 'egg'),
        layer: '#nutrition_sheet',
        shows: 'text=Egg, whole, raw, fresh',
        close: '#nutrition_sheet_title button',
        beneath: '#nutrition_targets_contents',
      },
      'nutrition/own_foods/custom_food_form': {
        async open(page) {
          await findFood(page, 'grandma');
          await tap(page, 'text=Create a Food');
          // Both sheets have the same contents beneath them. With the first one gone, what is
          // checked and closed afterwards is the form alone.
          await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
        },
        layer: '#custom_food_sheet',
        shows: '[name=custom_food_builder_name]',
        close: '#custom_food_sheet_toolbar_button',
        beneath: '#nutrition_targets_contents',
      },
    },
  },
  'a completed day': {
    tab: '#training_nav',
    storage: { rate_us: 'true' },
    exercises: [
      {
        ex_ord: 1,
        ex_id: 1,
        ex_name: 'Squat',
        protocol_type: 'set_rep',
        protocol: { 1: { recorded: '1', reps: '10', weight: '45' } },
      },
    ],
    layers: {
      'training/completion/completion_panel': {
        open: page => tap(page, 'text=Exercise More'),
        layer: '#exercise_more_questions',
        shows: '#exercise_more_time_input',
        close: '#floating_backbutton_navbar_back',
        beneath: '#workout_completed_exclamation',
      },
    },
  },
  'a free day': {
    tab: '#training_nav',
    exercises: [],
    layers: {
      'training/workout/pages/create_workout_page': {
        async open(page) {
          await tap(page, '#exercise_today_button');
          // Opens the keypad, and closes it.
          await tap(page, '#workout_time');
          await page.locator('.q-keypad').waitFor();
          await tap(page, '.create_workout_page .sub_text');
          // With the keypad gone, the way back that follows is tried on the page itself and not on
          // something open above it.
          await page.locator('.q-keypad').waitFor({ state: 'hidden' });
        },
        layer: '.create_workout_page',
        shows: '#workout_time',
        close: '#leave_workout_form',
        beneath: '#exercise_today_button',
      },
    },
  },
  'the settings': {
    tab: '#settings_nav',
    layers: {
      'notifications/one_off': {
        async open(page) {
          // Closing leaves the topic open, so the list is visited only when its button is not in
          // front.
          if (!(await isInFront(page, '#settings_information_button'))) await openTopic(page, 'Adaptive');
          await tap(page, '#settings_information_button');
        },
        layer: '#notification_expanded_oneoff',
        shows: '.insight_card',
        close: '#notification_expanded_oneoff button',
        beneath: '#training_settings',
      },
      'settings/further_page': {
        async open(page) {
          if (!(await isInFront(page, '#fitness_tests_list'))) await openTopic(page, 'Fitness Tests');
          await tap(page, '.test_row');
        },
        layer: '.fitness_test',
        shows: '.fitness_test_options',
        close: '#settings_menu_button',
        beneath: '#fitness_tests_list',
      },
      'account/account_pane': {
        async open(page) {
          await openTopic(page, 'My Account');
          await tap(page, 'text=Log Out');
        },
        layer: 'dialog',
        shows: 'text=log out',
        close: 'dialog button:has-text("No")',
        beneath: '#training_settings',
      },
    },
  },
  'the insights': {
    tab: '#more_context_button',
    layers: {
      'notifications/insights/opened_insight': {
        open: page => tap(page, '.read_more'),
        layer: '#notification_expanded_list_panel',
        shows: '.footnote',
        close: '#notifications_back_button button',
        beneath: '#notifications_list',
      },
      'health/connect_pane': {
        async open(page) {
          // It is offered once.
          await page.evaluate(() => localStorage.removeItem('connect_health_data_dashboard_prompt'));
          await tap(page, '#category_number_train');
          await tap(page, '#category_number_steps');
        },
        layer: '#connect_wearables_dialog',
        shows: 'text=Fitbit',
        close: '#connect_wearables_dialog button:has-text("Close")',
        beneath: '#dashboard',
      },
    },
  },
  'the sign-up': {
    async begin(page) {
      await tap(page, '#first_pane_get_started_button_hardcoded');
      await swipeTo(page);
    },
    layers: {
      'account/terms_sheet': {
        open: page => tap(page, '#terms_privacy_check a'),
        layer: '#terms_sheet',
        shows: 'text=Terms of Service',
        close: '#back_to_trainmain',
        beneath: '#register_container',
      },
      'account/field_check': {
        async open(page) {
          // It is asked anew after a change alone.
          for (const email of ['', 'test@example.org']) {
            // From the second round on the field still holds the address. Emptying it first turns
            // the same address into a change again.
            await page.locator('#form_email input').fill(email);
            await page.locator('#form_email input').blur();
          }
        },
        layer: 'dialog',
        shows: 'text=account',
        close: 'dialog button:has-text("No")',
        beneath: '#register_container',
      },
    },
  },
  'the question about fitness tests': {
    tab: '#training_nav',
    storage: { fitness_tests_first_date: String(new Date(0)) },
    // Stands in for the usual wait for the training screen, so it has to wait for its own starting
    // point.
    begin: page => page.locator('#auth_wizard_prompt').waitFor(),
    layers: {
      'onboarding/after_sign_up/tests_prompt': {
        // Without a button to close it, the third round goes back by the history, as the second
        // does.
        open: page => tap(page, '#auth_wizard_prompt_start_workout'),
        layer: 'dialog',
        shows: 'text=remind',
        beneath: '#auth_wizard_prompt',
      },
      'onboarding/after_sign_up/tests_questionnaire': {
        open: page => tap(page, '#auth_wizard_prompt_tailor_more'),
        layer: '#wizard_carousel_sheet',
        shows: '#fit_test_prep_847',
        beneath: '#auth_wizard_prompt',
      },
    },
  },
};

/** What comes unasked or once, what only leads on, and what is no layer: with the walk that goes there, if one does. */
const elsewhere = {
  'account/authenticate_screen': 'account.walk.ts',
  'account/ended_login': 'account.walk.ts',
  'account/feedback': 'comes once, after a workout',
  'account/terms_panel': 'account.walk.ts',
  'dashboard/index': 'a tab',
  'dashboard/panel': 'a tab',
  'health/authorization': 'follows a refusal of the phone',
  'health/consent': 'health.walk.ts',
  'health/phone_block': 'health.walk.ts',
  'notifications/index': 'a tab',
  'notifications/reminders/test_reminder': 'leads on from the question about fitness tests',
  'nutrition/foods/food_frame': 'asks about an amount that nobody eats',
  'nutrition/index': 'a tab',
  'nutrition/own_foods/custom_food_save': 'asks about a weight that no food can have',
  'onboarding/after_sign_up/app_guide': 'account.walk.ts',
  'onboarding/questionnaire/containers': 'questionnaire.walk.ts',
  'onboarding/questionnaire/first_run': 'questionnaire.walk.ts',
  'settings/sheet': 'a tab',
  'training/checks/checks': 'workout.walk.ts',
  'training/exercises/index': 'the place of the library',
  'training/plan/easy_workout': 'health.walk.ts',
  'training/timers/timer_controls': 'account.walk.ts',
  'training/workout/training_screen': 'a tab',
  'training/workout/unfinished_workout': 'comes after midnight',
  'ui/component_classes': 'classes alone',
  'ui/open_late': 'late_files.walk.ts',
};

/**
 * Runs over the plain text of a file, so a match in a comment counts too. It has no g flag, with
 * which test() would remember its last position and could miss a match in the next file.
 */
const makes_layer =
  /type: '(sheet|panel)|create\((MessageBox|FloatingPanel)|showConfirm\(|full_screen: true|back: \{\s*rank/;

// Fails in both directions: for a file that makes a layer and has no entry, and for an entry whose
// file is gone or no longer matches. A name in both tables fails as well, since it would be there
// twice.
walk('no layer of the app is forgotten here', () => {
  // Endings such as .test.ts and .screen.ts are left out, and so is what lies in gallery or
  // platform at the top of src; a folder of that name further down would be kept.
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    file => /(?<!\.(test|screen))\.ts$/.test(file) && !/^(gallery|platform)\b/.test(file),
  );
  const found = files.filter(file => makes_layer.test(readFileSync(`src/${file}`, 'utf8')));
  const known = [
    ...Object.values(areas).flatMap(({ layers }) => Object.keys(layers)),
    ...Object.keys(elsewhere),
  ];
  expect(known.sort()).toEqual(found.map(file => file.slice(0, -3)).sort());
});

/** Whether the middle of that part is what the user sees there, and may touch. */
async function isInFront(page: Page, part: string): Promise<boolean> {
  // One match in front is enough. A middle outside the window hits nothing, which gives false, and
  // so does an element that vanishes during the look.
  for (const each of await page.locator(part).all()) {
    const is_hit = await each
      .evaluate(
        element => {
          const { left, right, top, bottom } = element.getBoundingClientRect();
          const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
          // A hit on a child counts as the part itself; a hit on something that covers it does
          // not.
          return element.contains(hit) && !element.closest('[inert]');
        },
        undefined,
        { timeout: 500 },
      )
      .catch(() => false);
    if (is_hit) return true;
  }
  return false;
}

walk.for(Object.entries(areas))('%s', { timeout: 120_000 }, async ([, area], { app }) => {
  const { tab, exercises, layers } = area;
  // An empty list passes here too: the free day needs a day without exercises, which differs from
  // leaving the usual ones.
  if (exercises)
    await app.simulator.reset({
      accounts: [{ user_id: 100001, days: { [formatYmd(new Date())]: { exercises } } }],
    });
  const page = await app.open(
    tab ? { storage: { ...signed_in, ...area.storage } } : { timezoneId: 'Europe/Berlin', locale: 'en-GB' },
  );
  // Asks again for up to 20 seconds, since parts slide in and out. With false as the last argument
  // it waits until the part is no longer in front.
  const expectFront = (part: string, when: string, is_there = true) =>
    expect.poll(() => isInFront(page, part), { message: `${when}: ${part}`, timeout: 20_000 }).toBe(is_there);
  await (area.begin?.(page) ?? expectFront(screens['#training_nav'], 'at first'));
  if (tab && tab !== '#training_nav') await tap(page, tab);
  const others = (Object.keys(screens) as (keyof typeof screens)[]).filter(other => other !== tab);
  for (const [name, { open, layer, shows, close, beneath }] of Object.entries(layers)) {
    // Taken before the first opening and compared after the third closing, so a listener left
    // behind by one of the rounds shows.
    const listeners = await page.evaluate(() => living_listeners);
    for (const way of ['another tab', 'the back key', 'its button']) {
      await open(page);
      const when = `${name}, to be closed by ${way}`;
      await expect
        .poll(() => page.locator(layer).locator(shows).first().isVisible(), {
          message: when,
          timeout: 10_000,
        })
        .toBe(true);
      await expectFront(layer, when);
      const other = others[0]!;
      // If the layer covers the other tab, or there are no tabs, this round falls through to the
      // back key.
      if (tab && way === 'another tab' && (await isInFront(page, other))) {
        // The tab just used goes to the end: of more, settings and nutrition the next round takes
        // settings, then nutrition, then more again.
        others.push(others.shift()!);
        await tap(page, other);
        await expectFront(screens[other], when);
        await tap(page, tab);
        // It may have been covered.
        await expectFront(`${screens[tab]}, ${layer}`, when);
        // A layer may outlast the change of tabs. Then its own button has to close it, or the
        // check below would wait in vain.
        if (await isInFront(page, layer)) await tap(page, close!);
      } else if (way === 'its button' && close) await tap(page, close);
      else await page.evaluate(() => history.back());
      await expectFront(layer, `${when}, and closed`, false);
      // After a change of tabs the screen may have started afresh, so what lies beneath is not
      // asked for.
      if (way !== 'another tab') await expectFront(beneath, `beneath ${when}`);
    }
    // Gives what has been added since; listeners that have gone meanwhile do not matter.
    const newListeners = async () =>
      (await page.evaluate(() => living_listeners)).filter(each => !listeners.includes(each));
    await expect
      .poll(newListeners, { message: `${name} is closed, and follows`, timeout: 10_000 })
      .toEqual([]);
  }
});
