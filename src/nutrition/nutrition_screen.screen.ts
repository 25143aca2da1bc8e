/*
 * Runs the nutrition tab in a real document against a made-up server, and checks what the user
 * sees when replies are late, broken, refused or out of order. Each test passes an answer function
 * to start(), opens the tab and lets time pass. The app's clock is stopped and moved by hand,
 * while real timeouts let promises and modules settle. Stored days live in localStorage or module
 * state, so a second start() within a test acts as a restart.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import { QVApp } from '../app';
import { current_day, startToday, viewed_day } from '../common/days';
import { nutritionOfDay } from '../common/days/day_title';
import { readDevice, setKnown } from '../common/device';
import { setFlags } from '../common/device/flags';
import type { Reply } from '../platform/http';
import { type Component, Container, find, List, openBoxes, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import type { PreferenceChange } from '../preferences';
import { tabOutline } from '../ui/tab_outline';
import * as nutrition from '.';
import { foodLog } from './records';
import '../styles/shared.css';

bindWith();
nutrition.defineNutritionWrites();

/**
 * Undefined stands for a refusal, a promise for a reply that is held back, and a string for a raw
 * body. Anything else is sent as JSON.
 */
type Answer = (script: string, day: string) => unknown;

/**
 * Two targets of different priority, each written as name, number and priority and completed with
 * the fields they share.
 */
const targets = [
  ['calories', 208, 1],
  ['protein', 203, 2],
].map(([nutrient_name, nutrient_id, priority]) => ({
  nutrient_name,
  nutrient_id,
  priority,
  target_value: 100,
  unit: 'g',
  prescription_type: 'range',
}));

/**
 * The reply of the food log has the foods first and then two rows about training: calories and
 * glycogen burned.
 */
const log = (food_name: string, amount = 50, calories_burned = '20') => [
  { nutrition_record_id: 7, food_name, NDB_no: 1, nutrients: { 208: amount } },
  { calories_burned },
  { glycogen_burned: '30' },
];

/** Answers with these targets and foods unless told otherwise. */
const usual: Answer = (script, day) => {
  if (script.includes('targets')) return targets;
  return script.includes('food_log') ? log(`Bread of ${day}`) : [];
};

/**
 * Can be called again within a test to change the answers; it also starts the day and adds a main
 * view.
 */
function start(answer: Answer = usual) {
  const post = vi.fn(async (script: string, form: object): Promise<Reply> => {
    // Awaiting the answer is what lets a test hold a reply back by giving a promise.
    const text = await answer(script, String((form as Record<string, unknown>).date_holder));
    const is_text = typeof text === 'string';
    // A refusal keeps status 200, so only ok tells it apart. Strings go out unchanged, which
    // allows bodies that aren't JSON.
    return { ok: text !== undefined, status: 200, text: is_text ? text : JSON.stringify(text) };
  });
  bindWith({
    net: {
      post,
      // Posts once and makes the form at the time of the call. No retry happens here.
      postWithRetry: (script: string, form: () => object) => post(script, form()),
      isOnline: () => true,
      reportUsage: vi.fn(),
    },
    ui: { prepareMainView: vi.fn() },
  });
  startToday();
  viewport.add({ id: 'main_view', layout: 'fit', items: [] });
  return post;
}

/** Lets modules load, and time pass. */
async function pass(ms: number): Promise<void> {
  // A real timeout, which ends although the app's clock stands still. It is needed on both sides
  // of the move: first so that timers get set, then so that their results arrive.
  const settled = () => new Promise(resolve => setTimeout(resolve, 20));
  await settled();
  moveClock(ms);
  await settled();
}

/** Lets time pass until that holds: code that comes late begins with its own timers. */
const passUntil = (holds: () => void) =>
  vi.waitFor(async () => {
    // Each attempt moves the clock by another 50 ms, so timers that were set late get their turn
    // too.
    await pass(50);
    holds();
  });

async function open(): Promise<void> {
  nutrition.openNutrition();
  // The first time the code of the screens has to load.
  await vi.waitFor(() => expect(find('nutrition_carousel')).toBeInstanceOf(Container));
  // Replies and timers that follow the first drawing need this extra time.
  await pass(100);
}

/**
 * Gives undefined for an element that doesn't exist, and an empty string for one without text.
 * Some tests rely on the difference.
 */
const shown = (id: string) => document.getElementById(id)?.textContent;
const eaten = () => find('nutrition_targets')?.element.querySelector('.current_value')?.textContent;
const foods = () => find('food_log_list', List)?.query('.name')?.textContent;

/**
 * Opens the page of the menu row at that place, counted from 0.
 */
async function openPage(place: number): Promise<void> {
  find('nutrition_menu', List)!.rowElements[place]!.click();
  // Two steps, because the tap's timer sets a second one when it runs: first the page is built,
  // then the phone's carousel moves to it.
  await pass(100);
  await pass(100);
}

// The stored answer about body measurements is set beforehand, so that this question doesn't come
// up in the tests.
beforeEach(() => {
  localStorage.setItem('body_measurement_prompted', 'yes');
  stopClock();
});

test('the day shows when both targets and foods are there, and its panel goes from page to page', async () => {
  // Collects the resolvers of the requests for targets, so that the foods arrive first and the
  // targets wait.
  const asked: ((rows: unknown) => void)[] = [];
  start((script, day) =>
    script.includes('targets') ? new Promise(resolve => asked.push(resolve)) : usual(script, day),
  );
  await open();
  await passUntil(() => expect(asked).not.toHaveLength(0));
  // The foods have been answered by now, yet nothing is drawn without the targets.
  expect(find('nutrition_targets_contents')).toBeUndefined();
  // There may be more than one request for targets, so all of them are answered.
  for (const send of asked) send(targets);
  await pass(0);
  const panel = find('nutrition_targets')!;
  expect(eaten()).toBe('50');
  // No target leaves room for more carbohydrate.
  expect(shown('training_impact_holder')).toMatch(/\+20 \D*$/);
  await openPage(1);
  expect(foods()).toBe(`Bread of ${viewed_day}`);
  expect(shown('food_log_sum')).toContain('50 ');
  // The panel found on the dashboard now has another parent: it is moved, not built a second time.
  expect(panel.parent?.id).toBe('nutrition_targets_placeholder');
  await openPage(0);
  expect(panel.parent?.id).toBe('nutrition_dashboard_carousel_item');
  // The same component comes back with its number intact.
  expect([find('nutrition_targets'), eaten()]).toEqual([panel, '50']);
});

// An empty list and a refusal must both clear the placeholder.
test.each([[[]], [undefined]])('foods to recommend have their place until the reply is %j', async reply => {
  let answer = (_: unknown) => {};
  start((script, day) =>
    script.includes('recommendations') ? new Promise(resolve => (answer = resolve)) : usual(script, day),
  );
  await open();
  expect(find('coming_foods')).toBeDefined();
  answer(reply);
  await pass(0);
  expect(find('coming_foods')).toBeUndefined();
});

test('the day stands where its outline has shown it', async () => {
  // Eight targets in three tiers of 1, 3 and 4, so that the height of the panel depends on each
  // tier.
  const tiers = [1, 2, 2, 2, 3, 3, 3, 3];
  const day = tiers.map((priority, place) => ({ ...targets[0], nutrient_id: 208 + place, priority }));
  start(script => {
    // Never answered, so that the placeholder for recommended foods stays and can be measured.
    if (script.includes('recommendations')) return new Promise(() => {});
    if (script.includes('targets')) return day;
    // No training: a note of it would stand below the day.
    return [...log('Bread').slice(0, 1), { calories_burned: null }, { glycogen_burned: null }];
  });
  readDevice();
  const never = () => new Promise(() => {});
  const outline = tabOutline(nutritionOfDay());
  // The loader never finishes, which keeps the outline on the screen until its places have been
  // read.
  QVApp.ui.openLate(never, () => {}, { cls: 'tab_to_come nutrition_to_come', outline });
  const coming = find('coming')!;
  await vi.waitFor(() => expect(coming.query('.outline_head')).not.toBeNull());
  const top = coming.query('.outline_head')!.getBoundingClientRect().bottom;
  // The card and the gap below it are pseudo-elements without bounds of their own, so their sizes
  // are read from the computed style.
  const card = Number.parseFloat(getComputedStyle(coming.element, '::before').height);
  const between = Number.parseFloat(getComputedStyle(coming.element, '::after').marginTop);
  const foot = coming.query('.outline_foot')!.getBoundingClientRect().top;
  // Hidden once it is measured, so that it takes no room from the real page.
  coming.hide();

  await open();
  await passUntil(() => expect(find('nutrition_targets_contents')).toBeDefined());
  const real = find('nutrition_targets_contents')!.bounds();
  const foods = find('coming_foods')!.bounds().top;
  const drawn = [real.top, real.height, foods, find('food_search_container')!.bounds().top];
  // Same order as the drawn places: top of the panel, its height, start of the foods, and the
  // search at the foot. The foods start at the top plus the card plus the gap.
  const outlined = [top, card, top + card + between, foot];
  const off = drawn.map((place, part) => Math.abs(place - outlined[part]!));
  // Differences below 3 pixels pass, and the message gives both lists if one is larger.
  expect(Math.max(...off), `${drawn} is drawn, ${outlined} in outline`).toBeLessThan(3);
});

test('no foods of another day show, whatever comes late or not at all', async () => {
  const late: Record<string, (rows: unknown) => void> = {};
  start((script, day) => {
    // Only food logs of days other than today are held back, each under its date, so the test can
    // choose the order of arrival.
    const is_log = script.includes('food_log') && day !== current_day;
    return is_log ? new Promise(resolve => (late[day] = resolve)) : usual(script, day);
  });
  await open();
  await openPage(1);
  const { changeDay } = await import('../training/workout');
  changeDay('backward');
  const yesterday = viewed_day;
  await passUntil(() => expect(late[yesterday]).toBeDefined());
  // Yesterday's log is still on its way: no foods of today may remain, the sum is empty and only
  // the button to add is left.
  expect(foods()).toBeUndefined();
  expect(shown('food_log_sum')).toBe('');
  expect(shown('food_log_list')).toBe('nutrition_add_food_button');
  changeDay('backward');
  await passUntil(() => expect(late[viewed_day]).toBeDefined());
  // Yesterday's reply arrives while the day before it is viewed, and must not be drawn there.
  late[yesterday]!(log('Late bread'));
  await pass(0);
  expect(foods()).toBeUndefined();
  late[viewed_day]!(log('Early bread'));
  await pass(0);
  expect(foods()).toBe('Early bread');
});

test.each(['the tab', 'the workout'])(
  'a user who has looked at other days finds today by %s, without a connection',
  async way => {
    start((script, day) => {
      // Different numbers for today and other days show whose training is on the screen: +20 or
      // +300.
      const burned = day === current_day ? '20' : '300';
      if (script.includes('food_log')) return log(`Bread of ${day}`, 50, burned);
      const helpful = { NDB_no: 2, food_name: `Beans of ${day}`, recommendation_target: 'protein' };
      return script.includes('recommendations_foods') ? [helpful] : usual(script, day);
    });
    await open();
    // Recommendations, training and food log come from separate replies, so each is checked to
    // belong to the viewed day.
    const isWhole = () =>
      passUntil(() => {
        expect(shown('recommended_foods')).toContain(`Beans of ${viewed_day}`);
        expect(shown('training_impact_holder')).toContain(viewed_day === current_day ? '+20 ' : '+300 ');
        expect(foodLog()!.at(0)!.get('food_name')).toBe(`Bread of ${viewed_day}`);
      });
    await isWhole();
    const { changeDay, openToday, viewToday } = await import('../training/workout');
    changeDay('forward');
    await isWhole();
    // A change to the other day's log, which must not turn up in today's.
    foodLog()!.at(0)!.set({ food_name: 'Toast' });
    foodLog()!.save();
    // From here on today has to come from what the phone has stored.
    standIn({ net: { isOnline: () => false } });
    // The tab has one call that does it all; coming from the workout, the day changes first and
    // the tab is opened again after it.
    if (way === 'the tab') openToday();
    else {
      viewToday();
      nutrition.reopenNutrition();
    }
    expect(viewed_day).toBe(current_day);
    await isWhole();
  },
);

test('left open overnight, the search names the day that is logged for', async () => {
  // One hour before midnight, so that the two hours passed below end on the next day.
  stopClock('2026-05-04T23:00');
  start(usual);
  await open();
  document.querySelector<HTMLElement>('.add_food_button')!.click();
  // While the day logged for is still today, the title doesn't name it. After midnight it must.
  expect(shown('nutrition_sheet_title')).not.toContain('May 4');
  await pass(2 * 3_600_000);
  expect(shown('nutrition_sheet_title')).toContain('May 4');
});

test('after a restart the stored day stands at once, and is brought up to date behind it', async () => {
  // The first download names the nutrient differently, so the name shows at the end whether the
  // targets were renewed.
  const german = targets.map(target => ({ ...target, nutrient_name: 'Kalorien' }));
  start((script, day) => (script.includes('targets') ? german : usual(script, day)));
  await open();
  nutrition.closeNutrition();
  // Requests for the log are kept in the order in which they were sent.
  const sendLog: ((rows: unknown) => void)[] = [];
  start((script, day) =>
    script.includes('food_log') ? new Promise(resolve => sendLog.push(resolve)) : usual(script, day),
  );
  await open();
  // No log has been answered since the restart, so this 50 is from the stored day.
  expect(eaten()).toBe('50');
  // A user who comes back to the app asks again, and the first reply may be the later one.
  void nutrition.refreshDay();
  await pass(100);
  for (const [place, amount] of [90, 70].entries()) {
    // Answers the second request with 90 and then the first with 70. The older request must not
    // win, so 90 stays both times.
    sendLog[1 - place]!(log('Bread', amount));
    await pass(0);
    expect(eaten()).toBe('90');
  }
  expect(shown('nutrient_target_208')).toContain('calories');
});

// In turn: no JSON, an object instead of a list, an empty list, and a row that lacks most fields.
test.each([['<html>Error</html>'], [{ error: 1 }], [[]], [[{ food_name: 'half a reply' }]]])(
  'the reply %j takes nothing away from the day, and the third one is told when there is none',
  async reply => {
    // Kept in a variable, so that a good day is stored first and the replies turn bad afterwards.
    let answer = usual;
    start((script, day) => answer(script, day));
    await open();
    answer = script => (script.includes('food_log') ? reply : []);
    void nutrition.downloadDay();
    await pass(100);
    expect(eaten()).toBe('50');
    // Together with the 100 ms above, these two waits leave room for three attempts.
    await pass(1100);
    await pass(1100);
    // A failed refresh behind a day that is already shown stays silent; the same replies after
    // showOtherDay() open one box.
    expect(openBoxes()).toHaveLength(0);
    void nutrition.showOtherDay();
    for (const wait of [100, 1100, 1100]) await pass(wait);
    expect(openBoxes()).toHaveLength(1);
  },
);

test('a broken row takes no other target or food away, wherever it stands', async () => {
  start((script, day) => {
    const rows = usual(script, day);
    // Broken rows stand before and after the good ones, so neither the first nor the last row may
    // be relied on.
    return Array.isArray(rows) ? [{}, ...rows, null, { unit: 'g' }] : rows;
  });
  await open();
  expect([eaten(), openBoxes().length]).toEqual(['50', 0]);
});

test('a server that refuses everything is spoken of once, over a page that offers another try and is no menu', async () => {
  start(() => undefined);
  await open();
  for (const wait of [100, 1100, 1100]) await pass(wait);
  // Comparing the whole list also proves that only one box is open, although targets and foods
  // were both refused.
  expect(openBoxes().map(box => box.element.textContent)).toEqual([
    expect.stringContaining('dialogs_header_nutrition_download_failed'),
  ]);
  expect(find('exercise_today_button')).toBeDefined();
  // A user who leaves it for the training comes back to the day.
  nutrition.keepPage(0);
  // Place 0 must not be remembered while the day is missing, or the user would return to the menu
  // instead of the day.
  expect(localStorage.getItem('nutrition_active_index')).not.toBe('0');
});

test('a day that is not here comes by itself once the server has it, and nothing is said meanwhile', async () => {
  let answer: Answer = () => undefined;
  start((script, day) => answer(script, day));
  const whenServerIsWell = vi.fn();
  standIn({ net: { whenServerIsWell } });
  await open();
  // Closed here, so that the later counts find only boxes that were opened since.
  openBoxes()[0]!.close('ok');
  const isMissing = () => find('exercise_today_button') !== undefined;
  const lookAgain = async () => {
    // Takes the callbacks out of the record as it reads them, so each runs once and the next round
    // finds only those registered anew.
    const lookers = whenServerIsWell.mock.calls.splice(0);
    for (const [look] of lookers) look();
    for (const wait of [100, 100]) await pass(wait);
  };
  await lookAgain();
  // The server still refuses: the page stays, without another box.
  expect([isMissing(), openBoxes().length]).toEqual([true, 0]);
  answer = usual;
  await lookAgain();
  expect([isMissing(), eaten()]).toEqual([false, '50']);
});

test('a day that begins without reception has an empty log and the last targets', async () => {
  start();
  await open();
  expect(eaten()).toBe('50');
  standIn({ net: { isOnline: () => false } });
  // The second day follows one that had no download itself, so the targets have to carry over more
  // than once.
  for (const day of [1, 2]) {
    moveClock(24 * 3_600_000);
    startToday();
    await open();
    // Nothing is eaten yet, the target of 100 remains and no error is shown. The day's number is
    // included to tell the rounds apart on failure.
    expect([day, eaten(), shown('nutrient_target_value_208'), openBoxes().length]).toEqual([
      day,
      '0',
      expect.stringContaining('100'),
      0,
    ]);
  }
});

test('the targets follow the goal and the body', async () => {
  let target_value = 100;
  start((script, day) =>
    script.includes('targets')
      ? [{ ...targets[0], prescription_type: 'min', target_value }]
      : usual(script, day),
  );
  const followed = () =>
    passUntil(() => expect(shown('nutrient_target_value_208')).toBe(`/ min ${target_value}g`));
  await open();
  await followed();
  // Each round raises the target by 100, to 200, 300 and 400, so a missed renewal would leave the
  // earlier number.
  for (const type of ['goal', 'weight', 'age']) {
    target_value += 100;
    const answer = { type, detail: '', category: '' } as PreferenceChange;
    // Calls the hook that the preferences run when a change has arrived, without going through the
    // server.
    QVApp.preferences.kindOf(answer).arrived!(answer);
    await followed();
  }
});

test('targets that could not be renewed come when the server is back', async () => {
  let reply: unknown = targets;
  start((script, day) => (script.includes('targets') ? reply : usual(script, day)));
  await open();
  const whenServerIsWell = vi.fn();
  standIn({ net: { whenServerIsWell } });
  reply = undefined;
  nutrition.renewTargets();
  for (const wait of [100, 1100, 1100]) await pass(wait);
  // The old targets stay in use after the failed renewal.
  expect(eaten()).toBe('50');
  // Another nutrient makes the renewal visible: 208 has to go and 291 has to appear.
  reply = [{ ...targets[0], nutrient_id: 291 }];
  whenServerIsWell.mock.calls[0]![0]();
  await pass(100);
  expect([find('nutrient_target_208'), find('nutrient_target_291')]).toEqual([undefined, expect.anything()]);
});

test('foods that alone fail to come are told to be missing once, and follow by themselves', async () => {
  let is_well = false;
  // Targets are answered from the start; only the food log is refused until is_well is set.
  start((script, day) => (is_well || !script.includes('food_log') ? usual(script, day) : undefined));
  const whenServerIsWell = vi.fn();
  standIn({ net: { whenServerIsWell } });
  const askAgain = async () => {
    // The last callback is the current one, as a failed attempt registers a new one.
    whenServerIsWell.mock.lastCall![0]();
    for (const wait of [100, 1100, 1100]) await pass(wait);
  };
  await open();
  for (const wait of [1100, 1100]) await pass(wait);
  await askAgain();
  // After two failed rounds there is no day, still a single box, and one registration from each
  // round.
  expect([eaten(), openBoxes().length, whenServerIsWell.mock.calls.length]).toEqual([undefined, 1, 2]);
  is_well = true;
  await askAgain();
  expect(eaten()).toBe('50');
});

test('own foods that could not be had are not said to be none', async () => {
  let own_foods: object[] | undefined;
  start((script, day) => (script.includes('custom_display') ? own_foods : usual(script, day)));
  await open();
  // The page of own foods is the last row of this menu.
  const page = find('nutrition_menu', List)!.rowElements.length - 1;
  await openPage(page);
  // An error has to be shown here, since an empty list would claim that the user has no foods.
  expect(shown('custom_food_list')).toContain('dialogs_body_text_basic_error');
  // The second row has neither name nor number and must be dropped.
  own_foods = [{ food_name: 'Soup', NDB_no: 900001 }, { weight: 100 }];
  // Going to another page and back is what makes the list load again.
  await openPage(0);
  await openPage(page);
  expect(shown('custom_food_list')).toContain('Soup');
  // It, and the one that makes another.
  expect(find('custom_food_list', List)!.rowElements).toHaveLength(2);
});

test('names from outside are text', async () => {
  // If it were taken as markup it would become an element and vanish from textContent, so finding
  // it there proves that it was drawn as text.
  const name = '<img src=x onerror=alert(1)>';
  start(script => {
    if (script.includes('targets')) return [{ ...targets[0], nutrient_name: name }];
    return script.includes('food_log') ? log(name) : [];
  });
  await open();
  expect(shown('nutrition_targets')).toContain(name);
  await openPage(1);
  expect(foods()).toBe(name);
});

test('the back key goes from the menu to the page, to the page of the day, and out', async () => {
  start();
  await open();
  const pages = find('nutrition_carousel', Container)!;
  // Calls the back setting directly, as the key would.
  const back = () => (pages as Component).settings.back!.go(undefined);
  await openPage(1);
  // The menu is item 0 of the carousel and the open page is item 1.
  pages.setActive(0);
  back();
  // The first step only moves the carousel; the page in it is still the food log.
  expect(pages.activeItem?.id).toBe('nutrition_food_log_carousel_item');
  back();
  await vi.waitFor(() => expect(pages.activeItem?.id).toBe('nutrition_dashboard_carousel_item'));
});

// Language, edition, number of rows, the page stored as last open, and the place of the marked
// row. In the -1 case no row is marked.
test.each([
  ['en', '', 8, 'CustomFoodList', 7],
  ['en', 'nutrition', 6, 'CustomFoodList', 5],
  ['es', '', 4, 'CustomTargets', -1],
  ['es', 'nutrition', 3, 'CustomFoodList', 2],
  ['zh', '', 3, 'FoodLog', 1],
] as const)(
  'in %s and edition "%s" the menu has %d rows; %s marks %d',
  async (current_lang, edition, rows, page, marked) => {
    start();
    setKnown({ current_lang, app_horizontal_version: edition });
    // Set before opening, since the last page is read from here.
    localStorage.setItem('nutrition_content_location', page);
    await open();
    const { rowElements } = find('nutrition_menu', List)!;
    expect([rowElements.length, rowElements.findIndex(row => row.ariaCurrent === 'true')]).toEqual([
      rows,
      marked,
    ]);
    // Language and edition outlast a test, so they are put back for those that follow.
    setKnown({ current_lang: 'en', app_horizontal_version: '' });
  },
);

test('a user who logs foods meal by meal has the food log, too', async () => {
  setFlags({ nutrition_meal_based_logging: true });
  start();
  localStorage.setItem('nutrition_content_location', 'FoodLog');
  await open();
  const { rowElements } = find('nutrition_menu', List)!;
  // One row more than the 8 of the plain English menu, with the food log at place 1.
  expect([rowElements.length, rowElements[1]!.ariaCurrent]).toEqual([9, 'true']);
  // The flag is shared by the tests and has to be switched off again.
  setFlags({ nutrition_meal_based_logging: false });
});

test('what opens anew leaves nothing behind that would stand before the training', async () => {
  start();
  await open();
  nutrition.openNutrition();
  await pass(100);
  // The second opening must replace the first one's view, not add another beside it.
  expect(find('main_view', Container)!.items).toHaveLength(1);
});
