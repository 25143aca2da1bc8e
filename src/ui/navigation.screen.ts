/*
 * Tests the tab bar, the screens behind it, what waits for a quiet moment and the floating bar,
 * through the functions that `ui` exports. The neighbours are bound to functions that do nothing
 * or write their name into one shared log, so a test reads from the log which screens were opened
 * and in which order. Time stands still until a test moves it. Nearly every step is therefore a
 * tap, then `settle`, then a look at the log, the marked tab and what is open.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import { viewed_day } from '../common/days';
import { setKnown } from '../common/device';
import type { EditionKey } from '../common/device/editions';
import { setFlags } from '../common/device/flags';
import { back_rank } from '../common/screen/back_rank';
import { nameConstants } from '../common/screen/constants';
import { defineRecord } from '../platform/data';
import { Container, find, openBoxes, showAlert, viewport, waysBack } from '../platform/screen';
import { readStored, writeStored } from '../platform/storage';
import { moveClock, stopClock } from '../platform/tasks';
import { at_rest, change } from '../training/session/session';
import { edit, endSet, startTimer } from '../training/session/steps';
import * as ui from '.';

const calls: string[] = [];
/**
 * Joins the name and the arguments with spaces: `note('load training')` called with
 * 'experience_switch' logs 'load training experience_switch'. The trim drops the space that an
 * empty argument leaves behind.
 */
const note =
  (name: string) =>
  (...details: unknown[]) =>
    void calls.push([name, ...details].join(' ').trim());

// Each text is its key.

const timed = startTimer(1, 1, { type: 'rest', title: '', total: 60, cue: '', is_easy: true }, 0);

beforeEach(() => {
  // Emptied in place, because the functions made by `note` hold on to this very array.
  calls.length = 0;
  stopClock();
  defineRecord('Exercise_Info', { fields: {} });
  const silent = () => {};
  setKnown({ app_horizontal_version: '', device_type: 'Phone' });
  setFlags({ dashboard_enabled: false });
  nameConstants();
  // Ignores the session before it, so that a set left in editing by one test can't block the tabs
  // in the next.
  change(() => ({ ...at_rest, was_day_shown: true }));
  bindWith({
    net: { isOnline: () => true, reportUsage: silent },
    fitness_tests: { createDueTestStore: silent },
    settings: {
      areSettingsBuilt: () => false,
      downloadSettings: silent,
      openSettings: note('settings'),
      closeSettings: note('close settings'),
    },
    notifications: {
      createInsightStores: silent,
      closeNotice: silent,
      closeInsights: silent,
      openInsights: note('insights'),
      prepareInsights: async () => {},
    },
    workout: {
      buildTrainingScreen: note('training screen'),
      returnToPlace: silent,
      openTraining: note('load training'),
      fillTraining: silent,
    } as object,
    nutrition: {
      openNutrition: note('load nutrition'),
      reopenNutrition: note('nutrition screen'),
      prepareScreen: async () => {},
    },
  });
});

/** Time for the answer of a tab, and for code that is here already. */
async function settle(): Promise<void> {
  // The clock goes first: `openTab` starts loading only after its 32 ms have passed. The real
  // timeout then lets the promises of that load run their callbacks.
  moveClock(1000);
  await new Promise(resolve => setTimeout(resolve));
}

/**
 * 'training_nav' becomes 'training', while 'more_context_button' has no such ending and stays
 * whole. The bar must have been built.
 */
const tabs = () => find('main_navbar', Container)!.items.map(tab => tab.id.replace('_nav', ''));
/**
 * Gives every marked tab, not just the first, so that two marked at once fail a test.
 */
const currentTabs = () => tabs().filter((_, place) => isCurrent(place));
const isCurrent = (place: number) =>
  find('main_navbar', Container)!.items[place]!.hasClass('current_experience');

// Each row holds the dashboard flag, the edition, what is stored, the order of the tabs and the
// current one. In the second row the dashboard was saved last, yet training is current.
test.each<[boolean, EditionKey, object, string, string]>([
  [false, '', {}, 'training nutrition settings more_context_button', 'training'],
  [
    true,
    '',
    { experience_saved: 'dashboard' },
    'training nutrition dashboard settings more_context_button',
    'training',
  ],
  [
    false,
    'nutrition',
    { experience_saved: 'nutrition' },
    'nutrition training settings more_context_button',
    'nutrition',
  ],
])(
  'the tabs of the bar and the current one %#',
  (dashboard_enabled, app_horizontal_version, stored, wanted, current) => {
    setFlags({ dashboard_enabled });
    setKnown({ app_horizontal_version });
    for (const [key, value] of Object.entries(stored)) writeStored(key, value);
    ui.prepareMainView();
    const bar = find('main_navbar');
    // A second call must leave the same bar standing, hence the comparison by identity.
    ui.prepareMainView();
    expect(find('main_navbar')).toBe(bar);
    expect([tabs().join(' '), currentTabs()]).toEqual([wanted, [current]]);
  },
);

test('only English has insights, and the tab that leads to them', () => {
  setKnown({ current_lang: 'fr' });
  ui.prepareMainView();
  const is_shown = find('more_context_button')!.element.checkVisibility();
  // Put back before the check, since `beforeEach` doesn't set the language and a failure would
  // leave French to the tests that follow.
  setKnown({ current_lang: 'en' });
  expect(is_shown).toBe(false);
});

test('the user can not leave a set that is being edited, nor for nutrition one that is timed', () => {
  ui.prepareMainView();
  // Gives the titles of the boxes that the tap brought up, or an empty text if there were none. It
  // closes them too, or the next call would count them again.
  const refused = (tab: 'nutrition' | 'settings') => {
    ui.openTab(tab);
    moveClock(1000);
    const boxes = openBoxes();
    for (const box of boxes) box.close('ok');
    return boxes.map(box => box.element.querySelector('.q-box-title')!.textContent).join();
  };
  change(timed);
  expect(refused('nutrition')).toBe('timer_finish_rest_prompt_header');
  change(edit({ ex_ord: 1, instance: 1, card_number: 1, is_new: false }));
  // `isRefused` looks at editing before the timer, so this title comes whether or not the rest is
  // still running.
  expect(refused('nutrition')).toBe('dialogs_header_finish_exercise_edit');
  expect(refused('settings')).toBe('dialogs_header_finish_exercise_edit');
  // The connection is checked before the open set, so the same tap on settings now gets another
  // answer.
  standIn({ net: { isOnline: () => false } });
  expect(refused('settings')).toBe('dialogs_no_internet_connection');
  expect([calls, currentTabs()]).toEqual([[], ['training']]);
});

test('a tab closes what lies over the experience, then opens its own; a second tap does nothing', async () => {
  ui.prepareMainView();
  standIn({ settings: { areSettingsBuilt: () => true } });
  ui.openTab('insights');
  // The first tap has already marked the tab, so this one returns early and 'insights' is logged
  // once.
  ui.openTab('insights');
  await settle();
  expect([calls, currentTabs()]).toEqual([['close settings', 'insights'], ['more_context_button']]);
});

test('a screen whose code comes late opens only while the user still waits for it', async () => {
  ui.prepareMainView();
  ui.showExperience({ id: 'training_carousel' });
  // What the user does while the code is on its way: waits, taps another tab, or goes back from
  // the topmost layer, which is the place held for the screen.
  const ways: [act: () => void, opened: string[], tab: string][] = [
    [() => {}, ['insights'], 'more_context_button'],
    [() => ui.openTab('training'), [], 'training'],
    [() => waysBack()[0]!.go(undefined), [], 'training'],
  ];
  for (const [act, opened, tab] of ways) {
    // The first round ends on insights, and a tap on the current tab would load nothing.
    ui.openTab('training');
    await settle();
    calls.length = 0;
    // Gets the real resolver only when `prepareInsights` is called, so `arrive` has to come after
    // the tap has settled.
    let arrive = () => {};
    standIn({ notifications: { prepareInsights: () => new Promise<void>(resolve => (arrive = resolve)) } });
    ui.openTab('insights');
    await settle();
    expect([calls, currentTabs(), ui.opened().over]).toEqual([[], ['more_context_button'], ['coming']]);
    act();
    await settle();
    arrive();
    await settle();
    expect([calls, currentTabs(), ui.opened().over]).toEqual([opened, [tab], []]);
  }
});

test('a screen whose code can not be had says so, and a second try brings it', async () => {
  ui.prepareMainView();
  const report = vi.spyOn(window, 'reportError').mockReturnValue();
  const prepareInsights = vi.fn().mockRejectedValueOnce(new Error('no such file')).mockResolvedValue([]);
  standIn({ notifications: { prepareInsights } });
  ui.openTab('insights');
  await settle();
  expect([calls, find('coming')!.query('[role=alert]') !== null]).toEqual([[], true]);
  // The first promise is used up, so this asks `prepareInsights` anew, and its second answer
  // succeeds.
  find('coming')!.query('.q-again')!.click();
  await settle();
  expect([calls, find('coming')]).toEqual([['insights'], undefined]);
  report.mockRestore();
});

test('what comes unasked waits until the user is free, and at a place that it may cover', async () => {
  ui.prepareMainView();
  const show = vi.fn();
  change(timed);
  const box = showAlert('', '');
  ui.whenUserIsFree(['exercise_list'], show);
  const shown = () => {
    moveClock(1000);
    return show.mock.calls.length;
  };
  // Two things are in the way, the running rest and the box. Each is taken away alone to show that
  // the other still blocks.
  expect(shown()).toBe(0);
  change(endSet);
  expect(shown()).toBe(0);
  box.close('ok');
  const form = viewport.add({ back: { rank: back_rank.extra_workout, go: () => {} } });
  expect(shown()).toBe(0);
  form.destroy();
  ui.openTab('nutrition');
  await settle();
  expect(shown()).toBe(0);
  const pages = ui.showExperience({ id: 'training_carousel', type: 'carousel', items: [{}, {}, {}] })!;
  // `training_pages` names only places 0 and 1, so on this page there is no spot that could match.
  const information = 2;
  pages.setActive(information, false);
  ui.openTab('training');
  await settle();
  expect(shown()).toBe(0);
  pages.setActive(0, false);
  // Leaving and coming back changes `in_front`, which makes the waiting code look again, now with
  // the list in front.
  ui.openTab('nutrition');
  ui.openTab('training');
  await settle();
  // The second look finds nothing left waiting, so the count stays at 1.
  expect([shown(), shown()]).toEqual([1, 1]);
});

test('of two quick taps the second one decides which experience shows', async () => {
  ui.prepareMainView();
  ui.showExperience({ id: 'training_carousel' });
  // Both waits exceed the 32 ms of `answer_time`, so the step for nutrition has already begun when
  // the second tap comes.
  for (const wait of [50, 250]) {
    ui.openTab('nutrition');
    moveClock(wait);
    ui.openTab('training');
    await settle();
    expect([calls, currentTabs(), readStored('experience_saved')]).toEqual([[], ['training'], 'training']);
  }
});

test('the switch keeps the page that was left, and loads what is not of this day', async () => {
  ui.prepareMainView();
  const training = ui.showExperience({
    type: 'carousel.fullscreen',
    id: 'training_carousel',
    items: [{}, {}],
  }) as Container;
  training.setActive(1, false);
  ui.openTab('nutrition');
  await settle();
  expect([readStored('training_active_index'), readStored('experience_saved')]).toEqual(['1', 'nutrition']);
  // Without its pages the training can't just be shown again, and the log below has it loaded.
  training.destroy();
  ui.openTab('training');
  await settle();
  // With both dates on the viewed day, the next two switches build the screens without loading.
  writeStored('downloaded_exercise_date', viewed_day);
  writeStored('downloaded_nutrition_date', viewed_day);
  for (const tab of ['nutrition', 'training'] as const) {
    ui.openTab(tab);
    await settle();
  }
  expect(calls.filter(call => !call.startsWith('loading'))).toEqual([
    'load nutrition',
    'load training experience_switch',
    'nutrition screen',
    'training screen',
  ]);
});

test('the floating bar keeps what it is not told to change, and stays away where it would be in the way', () => {
  ui.prepareMainView();
  const bar = () => find('floating_backbutton_navbar')!;
  expect(bar().isHidden).toBe(true);
  ui.changeFloatingBar({ title: 'Squat', is_over_named_page: true });
  ui.changeFloatingBar({ hidden: false });
  expect(bar().hasClass('over_named_page')).toBe(true);
  // A new title without `is_over_named_page` drops that class, whereas the call with `hidden`
  // alone kept it.
  ui.changeFloatingBar({ title: 'Squat', is_dark: true, right_button: 'remove' });
  ui.changeFloatingBar({ hidden: false });
  expect([bar().element.textContent, bar().hasClass('over_named_page')]).toEqual(['Squat', false]);
  expect([bar().isHidden, bar().hasClass('toolbar_dark_background')]).toEqual([false, true]);
  expect(find('floating_backbutton_navbar_rightbutton')!.content).toContain('role="img"');
  // A key given as undefined empties the button; a key left out would keep it.
  ui.changeFloatingBar({ right_button: undefined });
  expect(find('floating_backbutton_navbar_rightbutton')!.content).toBe('');

  setKnown({ device_type: 'Tablet' });
  ui.changeFloatingBar({ hidden: false });
  expect(bar().isHidden).toBe(true);
  // On a tablet the session outweighs `hidden`: the bar shows although the call asks to hide it.
  change(session => ({ ...session, is_more_asked: true }));
  ui.changeFloatingBar({ hidden: true });
  expect(bar().isHidden).toBe(false);
});

test('a bar that is built anew still says how many insights are new', () => {
  ui.prepareMainView();
  ui.showInsightCount(12);
  // Takes the docked bar away with its badge, so the 12 can only come from `insight_count`.
  viewport.removeAll({ docked: true });
  ui.prepareMainView();
  const badge = find('more_context_button')!.query('#active_notification_count')!;
  expect([badge.textContent, badge.checkVisibility()]).toEqual(['12', true]);
});
