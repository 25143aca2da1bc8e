/*
 * Runs the search, the food sheet, the log, the bars, recipes and the form for own foods in a real
 * browser page, with the server and the clock in the hands of each test. A request stays open
 * until the test calls its entry in `answers`, so replies can come late, in the wrong order or not
 * at all. The app's timers run only as far as `moveClock` takes them, while `settled` waits in
 * real time for promises and events. Tests look at writes either as calls of `makeWrite`, by
 * `hearWrites`, or as request bodies, by `catchWrites`. Before each test the screen, the stores
 * and the list of answers are emptied.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { bindWith, standIn } from '../../../tests/neighbours';
import { finger } from '../../../tests/screen_finger';
import { QVApp } from '../../app';
import { startToday } from '../../common/days';
import { setKnown } from '../../common/device';
import type { Reply } from '../../platform/http';
import { type Container, find, List, openBoxes, theKeypad, viewport } from '../../platform/screen';
import { SearchField } from '../../platform/screen/fields/search_field';
import { moveClock, stopClock } from '../../platform/tasks';
import { startStores } from '../day_state';
import { showMeal } from '../meals/meal_sheet';
import { defineNutritionWrites } from '../nutrition_writes';
import { showCustomFood } from '../own_foods/custom_food_form';
import { own_food } from '../own_foods/custom_food_write';
import { create_food_row, customFoods, foodLog, foundFoods, nutritionTargets } from '../records';
import { showTargetBars, targetsPanel } from '../targets/target_bars';
import { closeFood } from './food_frame';
import { foodLogPage } from './food_log_page';
import { openFoodSearch } from './food_search';
import { openFoodToAdd, openLoggedFood } from './food_sheet';

/**
 * The nutrients belong to the whole `quantity_in_grams`, here one large egg of 50 g, and
 * `measurement_types` gives the grams of one measure. The tags in the name show whether it is put
 * on the screen as plain text.
 */
const egg = {
  food_name: 'Egg <b>whole</b>',
  NDB_no: 1123,
  serving_number: 1,
  serving_type: 'large',
  quantity_in_grams: 50,
  nutrients: { 208: 71.5 },
  measurement_types: { cup: 243, large: 50 },
};

/**
 * One function for each request, in the order of sending: `answers[1]` completes the second one of
 * a test. What it is given goes over a successful, empty reply, so a test names only what differs.
 */
const answers: ((reply: Partial<Reply>) => void)[] = [];
const net = {
  post: vi.fn((_script: string, _form: object) => {
    return new Promise<Reply>(resolve => {
      answers.push(reply => resolve({ ok: true, status: 200, text: '', ...reply }));
    });
  }),
  reportUsage: vi.fn(),
  serverAnswers: () => Promise.resolve(true),
};

/** Hears of all writes in place of the server. Gives those of a kind. */
function hearWrites(): (kind: string) => object[] {
  // The calls are read when the returned function is called, not here, so a test can ask again
  // after further writes. Nothing is sent: what the log shows then comes from the app itself.
  const makeWrite = vi.fn((_kind: { name: string }, _values: object) => {});
  standIn({ net: { makeWrite, withdrawWrites() {} } });
  return name => makeWrite.mock.calls.flatMap(([kind, values]) => (kind.name === name ? [values] : []));
}

/** Everything has slid to its place, however busy the machine is. */
async function atRest(): Promise<void> {
  // An endless animation has no end to go to, and `finish` would throw on it.
  for (const motion of document.getAnimations())
    if (motion.effect?.getTiming().iterations !== Infinity) motion.finish();
  await settled();
}
const settled = () => new Promise(resolve => setTimeout(resolve, 20));
async function answer(place: number, reply: unknown): Promise<void> {
  // The request may go out only after some promises or timers, so its place is waited for instead
  // of being read at once.
  await vi.waitFor(() => expect(answers[place]).toBeDefined());
  // A string goes out as it is, which allows replies that aren't JSON, such as an error page.
  answers[place]!(typeof reply === 'string' ? { text: reply } : { text: JSON.stringify(reply) });
  await settled();
}

const rows = () => find('food_search_list', List)!.rowElements;
function type(food: string): void {
  find('food_search_input', SearchField)!.setValue(food);
  // Setting the value isn't typing: the search is told by the event that a key would cause.
  find('food_search_input', SearchField)!.fire('keyup');
}
/** Opens the search without what it begins with. */
function openSearch(): void {
  openFoodSearch();
  // Opening sends a request of its own. Its entry is dropped and stays unanswered, so that the
  // first text typed afterwards has place 0.
  answers.pop();
}
/** Opens the search, and finds one food. */
async function findEgg(): Promise<void> {
  openSearch();
  await atRest();
  type('egg');
  // This uses up place 0: what a test types after `findEgg` is answered at place 1.
  await answer(0, [egg]);
  await atRest();
}
function press(keys: string): void {
  // The field is looked up anew for each key, and there has to be one: the keypad must be open
  // already.
  for (const key of keys) theKeypad().field!.type(key);
}

bindWith();
defineNutritionWrites();

beforeEach(() => {
  vi.clearAllMocks();
  // The array is emptied and not replaced, as `net.post` and `catchWrites` go on adding to this
  // one.
  answers.length = 0;
  // The clock stands before `startToday` reads it, so the viewed day is 2026-05-04, the date that
  // a logged food is expected to carry.
  stopClock('2026-05-04T12:00');
  bindWith({ net });
  setKnown({ device_width: innerWidth, device_height: innerHeight });
  viewport.removeAll();
  viewport.add({ id: 'main_navbar', docked: 'bottom', height: 57 });
  startToday();
  // Besides emptying the stores this puts the row for creating a food into `customFoods`, which
  // the test of a changed food finds at place 0.
  startStores();
});

test('a search shows what belongs to the newest text, and never an error page', async () => {
  openSearch();
  type('eg');
  type('egg');
  // This answers "eg", though "egg" stands in the field by now. Its three foods would be told
  // apart from the single one that follows.
  await answer(0, [egg, egg, egg]);
  expect(rows()).toHaveLength(0);
  await answer(1, [egg]);
  moveClock(400);
  await settled();
  // One food was found, and the row that creates a food stands behind it. The texts are their keys
  // here, as no words are loaded.
  expect(rows().map(row => row.textContent?.trim())).toEqual(['Egg <b>whole</b>', 'nutrition_create_a_food']);
  type('eggs');
  // The page can't be read as a list, so the two rows of "egg" stay and the notice appears above
  // nothing else.
  await answer(2, '<html>Error</html>');
  expect([rows().length, find('food_search_offline')!.isHidden]).toEqual([2, false]);
  type('eggs!');
  answers[3]!({ ok: false, status: 0 });
  await settled();
  expect(find('food_search_offline')!.isHidden).toBe(false);
  // Only that request was lost: nobody has to type for it to go again.
  moveClock(2000);
  // Four texts were typed, at places 0 to 3. A fifth request exists only because the lost one went
  // out again by itself.
  await answer(4, [egg]);
  expect([find('food_search_offline')!.isHidden, rows()]).toEqual([
    true,
    [expect.anything(), expect.anything()],
  ]);
});

test('the search begins with what the user often eats, then with the last search, which typing replaces', async () => {
  openFoodSearch();
  const field = () => document.querySelector<HTMLInputElement>('#food_search_input input')!;
  type('');
  // The request from opening has place 0 and is left open, so the empty text is answered at place
  // 1.
  await answer(1, [egg]);
  expect([field().value, rows().length]).toEqual(['', 2]);
  type('egg');
  await answer(2, [egg, egg]);
  openFoodSearch();
  await atRest();
  // The reopened search has its text and the three rows before its new request has been answered:
  // two foods and the row to create one.
  expect([field().value, rows().length]).toEqual(['egg', 3]);
  await userEvent.click(field());
  // The result is "m" and not "eggm": the first key replaces the text that was there.
  await userEvent.keyboard('m');
  expect(field().value).toBe('m');
  await userEvent.click(find('food_search_input')!.query('.q-clear')!);
  expect(net.post.mock.lastCall![1]).toMatchObject({ food_find: '' });
});

test('a user who scrolls through the last search stays there when it comes anew, and begins another at its top', async () => {
  // Enough rows to make the list taller than the screen, or it couldn't be scrolled to 300.
  const eggs = Array(40).fill(egg);
  openFoodSearch();
  type('eggs');
  await answer(1, eggs);
  openFoodSearch();
  await atRest();
  const list = find('food_search_list', List)!;
  const scrolled = async () => {
    await settled();
    return list.scrollOffset.top;
  };
  list.scrollTo({ top: 300 });
  expect(await scrolled()).toBe(300);
  // The same search comes anew and leaves the list at 300. The reply at place 3 belongs to another
  // text, and there the list goes back to 0.
  await answer(2, eggs);
  expect(await scrolled()).toBe(300);
  type('egg');
  await answer(3, eggs);
  expect(await scrolled()).toBe(0);
});

test('a reply takes neither the touched row nor the tap away', async () => {
  await findEgg();
  type('eggs');
  await finger.touch(rows()[0]!);
  // The empty reply comes between touch and lift. Taken in at once, it would remove the row under
  // the finger, and the tap would open nothing.
  await answer(1, []);
  await finger.lift();
  moveClock(250);
  expect(find('food_name_label')!.element.textContent).toBe('Egg <b>whole</b>');
  expect(localStorage.nutrition_search_term).toBe('eggs');
});

test('a user who finds no such food makes one of that name', async () => {
  openSearch();
  await atRest();
  // The amount, its unit and the space at the end are no part of a name: of "250 g Skyr " only
  // "Skyr" reaches the form.
  type('250 g Skyr ');
  await answer(0, []);
  await atRest();
  rows()[0]!.click();
  moveClock(250);
  expect(document.querySelector<HTMLInputElement>('[name="custom_food_builder_name"]')!.value).toBe('Skyr');
});

test('a tap takes nothing that was found for another word while the answer is due or fails to come', async () => {
  const tapFirst = async () => {
    await finger.touch(rows()[0]!);
    await finger.lift();
    moveClock(250);
  };
  await findEgg();
  // The egg is still listed while "milk" is on its way, first without a reply and then after a
  // failed one. In both states a tap has to open nothing.
  type('milk');
  await tapFirst();
  expect(find('food_item')).toBeUndefined();
  answers[1]!({ ok: false, status: 0 });
  await settled();
  await tapFirst();
  expect(find('food_item')).toBeUndefined();
});

test('a found food and its keypad slide over the list as one, and "Done" leads on to the button', async () => {
  await findEgg();
  rows()[0]!.click();
  moveClock(250);
  const moving = (id: string) => find(id)!.element.getAnimations()[0]!;
  const [food, keypad] = ['food_item', 'numfielditem'].map(moving) as [Animation, Animation];
  const frames = (motion: Animation) => (motion.effect as KeyframeEffect).getKeyframes();
  // With equal keyframes the two move as one surface. If one of them faded or went another way,
  // the list would show between them.
  expect(frames(food)).toEqual(frames(keypad));
  expect(frames(food).some(frame => 'opacity' in frame)).toBe(false);
  expect(find('food_search_list')!.element.checkVisibility()).toBe(true);
  // What is beneath the keypad while it slides isn't beneath it in the end.
  await settled();
  await atRest();
  moveClock(350);
  // `openFood` hides the search only after `page_duration`. Until then it has to stay visible,
  // since the food slides over it.
  expect(find('food_search_sheet')!.isHidden).toBe(true);
  expect(theKeypad().field!.element.closest('[inert]')).toBeNull();
  // Closing the keypad leads to the field's `action`, which moves the focus to the button that
  // adds the food.
  theKeypad().hide();
  expect(document.activeElement).toBe(find('food_item_add')!.element);
});

test('a user who goes back right after the tap on a food has none open', async () => {
  await findEgg();
  rows()[0]!.click();
  // The other tests find the food open after 250 ms. At 200 it is still to come, and the sheet
  // closes under it. The last 50 ms would bring it if the opening weren't given up.
  moveClock(200);
  find('nutrition_sheet')!.hide();
  moveClock(50);
  expect(find('food_item')).toBeUndefined();
});

test('a found food is counted from what it was opened with, and logged once', async () => {
  const writesOf = hearWrites();
  const tapBeneath = vi.fn();
  // A button that fills the page beneath the sheet. It would catch a tap that falls through once
  // the sheet is leaving.
  viewport.add({
    id: 'nutrition_carousel',
    layout: 'fit',
    height: '100%',
    items: [{ type: 'button', handler: tapBeneath }],
  });
  const food = foundFoods()!.add(egg)[0]!;
  openFoodToAdd(food);
  moveClock(250);
  press('12');
  // A user who goes back finds the food as it was.
  expect([food.get('quantity_in_grams'), foodLog()!.count()]).toEqual([50, 0]);
  await atRest();
  // The middle of the button as shares of the screen, measured before the first tap, because the
  // second has to land on the same spot while the sheet moves away.
  const { x, y, width, height } = find('food_item_add')!.bounds();
  const [across, down] = [(x + width / 2) / innerWidth, (y + height / 2) / innerHeight];
  const start = performance.now();
  for (const ms of [0, 300]) await finger.tap(viewport.element, start + ms, across, down);
  // 12 eggs of 71.5 make 858, and a second entry would mean that the second tap had logged the
  // food again.
  expect(
    foodLog()!
      .records()
      .map(entry => entry.get('nutrients')),
  ).toEqual([{ 208: 858 }]);
  // The write has the weight of one serving, 50 g, beside the number 12, while a record in the log
  // holds the weight of all servings.
  expect(writesOf('add_food')).toMatchObject([
    {
      NDB_no: 1123,
      serving_number: 12,
      serving_type: 'large',
      quantity_in_grams: 50,
      entry_source: '',
      nutrition_search_term: '',
      nutrition_search_position: 0,
      meal_no: 3,
      date_holder: '2026-05-04',
    },
  ]);
  expect(tapBeneath).not.toHaveBeenCalled();
  moveClock(350);
  expect(find('nutrition_sheet')).toBeUndefined();
});

test.each(Object.entries({ cup: 244, slice: 28.35, tbsp: 15, g: 1, pinch: 0.36, bowl: 250 }))(
  'so many of "%s" are logged, whether the number or the measure comes first',
  (measure, grams) => {
    // It starts with a measure that none of the cases chooses, so each of them really changes it.
    const milk = {
      ...egg,
      serving_type: 'mug',
      quantity_in_grams: 300,
      measurement_types: { mug: 300, [measure]: grams },
    };
    const choose = () => {
      const choice = document.querySelector<HTMLSelectElement>('#food_item_serving_type_select')!;
      choice.value = measure;
      choice.dispatchEvent(new Event('change', { bubbles: true }));
    };
    const writesOf = hearWrites();
    const steps = [() => press('300'), choose];
    // Typing first leaves 300 standing when the measure changes, choosing first has the digits
    // typed for the new one. Both ways have to log the same. `toReversed` makes a copy and leaves
    // `steps` as it was.
    for (const order of [steps, steps.toReversed()]) {
      openFoodToAdd(foundFoods()!.add(milk)[0]!);
      moveClock(250);
      for (const step of order) step();
      find('food_item_add')!.element.click();
      // Nobody eats 300 cups.
      expect(openBoxes()).toHaveLength(300 * grams > 2500 ? 1 : 0);
      openBoxes()[0]?.close('yes');
      // The sheet needs this time to go: `openFood` does nothing while another food is open.
      moveClock(350);
    }
    const added = { serving_number: 300, serving_type: measure, quantity_in_grams: expect.closeTo(grams) };
    expect(writesOf('add_food')).toMatchObject([added, added]);
  },
);

// The weight decides about the new number. 14 g at 14 g a tablespoon are 1, and one cup of 244 g
// is 244 of "g". Two pats weigh 10 g, which is 1.67 slices of 6 g: 2 are proposed, and the log
// gets their 12 g.
test.each([
  { proposed: [14, 'g'], measure: 'tbsp', number: '1', grams: 14 },
  { proposed: [1, 'cup'], measure: 'g', number: '244', grams: 244 },
  { proposed: [2, 'pat'], measure: 'slice', number: '2', grams: 12 },
] as const)('$proposed of a food becomes $number $measure', ({ proposed, measure, number, grams }) => {
  const [serving_number, serving_type] = proposed;
  const measurement_types = { g: 1, tbsp: 14, cup: 244, pat: 5, slice: 6 };
  const quantity_in_grams = serving_number * measurement_types[serving_type];
  const butter = { ...egg, serving_number, serving_type, quantity_in_grams, measurement_types };
  hearWrites();
  openFoodToAdd(foundFoods()!.add(butter)[0]!);
  moveClock(250);
  find('food_item_serving_type_select_container')!.fire('change', measure, serving_type);
  // Nothing was typed, so the number stands in the placeholder, and adding the food takes it from
  // there.
  expect(find('food_item_serving_number')!.query('input')!.getAttribute('placeholder')).toBe(number);
  find('food_item_add')!.element.click();
  expect(foodLog()!.at(0)!.get('quantity_in_grams')).toBe(grams);
});

test('for three servings a recipe lists three times as much, with its weight for who counts in kilograms', () => {
  bindWith({ net, preferences: { preferenceText: () => 'metric' } });
  // `serving_weight` is that of one measure: half a cup weighs 82 g, and three servings make 1.5
  // cups with 246 g.
  const chickpeas = {
    serving_size: 0.5,
    serving_type: 'cup',
    serving_weight: 164,
    NDB_no: 16057,
    name: 'chickpeas',
  };
  const onion = {
    serving_size: 1,
    serving_type: 'medium',
    serving_weight: 110,
    NDB_no: 11282,
    name: 'onion',
  };
  // This measure begins with a number of its own. Listed as "3 1/4 cup" it would read as three and
  // a quarter, hence the "×" that is expected below.
  const oats = { serving_size: 1, serving_type: '1/4 cup', serving_weight: 20, NDB_no: 8120, name: 'oats' };
  const meal = {
    meal_id: 1,
    title: 'Stew',
    prep_time: 30,
    cuisine: 'Greek',
    nutrients: {},
    instructions: ['Stir.'],
  };
  const food_details = [chickpeas, onion, oats];
  showMeal({ ...meal, breakfast: false, lunch: true, dinner: true, food_details });
  const listed = () =>
    [...document.querySelectorAll('#meal_details li')].map(({ textContent }) => textContent);
  const gram = 'measurements_gram_short';
  expect(listed()).toEqual([
    `0.5 cup (82 ${gram}) chickpeas`,
    `1 medium (110 ${gram}) onion`,
    `1 × 1/4 cup (20 ${gram}) oats`,
  ]);
  find('food_item_serving_number')!.fire('change', '3', '');
  expect(listed()).toEqual([
    `1.5 cups (246 ${gram}) chickpeas`,
    `3 medium (330 ${gram}) onions`,
    `3 × 1/4 cup (60 ${gram}) oats`,
  ]);
});

test('after another measure the next digit begins a new number; a user who takes back too much is at the number', async () => {
  const writesOf = hearWrites();
  openFoodToAdd(foundFoods()!.add(egg)[0]!);
  moveClock(250);
  // 300 eggs of 50 g are 15,000 g, so the button opens a question first. With "no" nothing is
  // logged, and the keypad is back at the number.
  press('300');
  find('food_item_add')!.element.click();
  openBoxes()[0]!.close('no');
  expect([theKeypad().field?.id, foodLog()!.count()]).toEqual(['food_item_serving_number', 0]);
  find('food_item_serving_type_select_container')!.fire('change', 'cup', 'large');
  // The measure has changed since 300 was typed, so this digit stands alone: the food is logged
  // with 2 and not with 3002.
  press('2');
  find('food_item_add')!.element.click();
  expect(writesOf('add_food')).toMatchObject([{ serving_number: 2, serving_type: 'cup' }]);
});

test('a logged food changes with every digit, and goes', () => {
  const writesOf = hearWrites();
  const [entry] = foodLog()!.add({ ...egg, nutrition_record_id: 7, meal_class_number: 1 });
  openLoggedFood(entry!);
  // A user who is quick types before the keypad opens by itself.
  find('food_item_serving_number')!.query('input')!.click();
  // The keypad is opened by the click, and would open by itself within the next 250 ms. That must
  // not begin the number anew, or "5" would be logged in place of 0.5.
  press('0.');
  moveClock(250);
  press('5');
  // Each digit writes the food again, and the last write counts. Unlike in `add_food` the weight
  // is that of the whole amount: half of 50 g.
  expect(writesOf('edit_food').at(-1)).toMatchObject({
    serv_num: 0.5,
    weight: 25,
    nutrition_record_id: 7,
    meal_class_number: 1,
  });
  // An emptied field is no amount. The food stays at the last one, 0.5, with half of 71.5.
  theKeypad().field!.setValue('');
  expect(entry!.get('nutrients')).toEqual({ 208: 35.75 });
  find('food_item_remove')!.element.click();
  expect(writesOf('remove_food')).toMatchObject([{ nutrition_record_id: 7 }]);
  expect(foodLog()!.count()).toBe(0);
});

test('each row of the log has the energy of its own food, and the sum that of all', () => {
  foodLog()!.add([egg, { ...egg, nutrients: { 208: 100.6 } }]);
  viewport.add(foodLogPage());
  // `parseInt` takes the number at the beginning and leaves out the unit behind it.
  const energy = (selector: string) =>
    [...document.querySelectorAll(selector)].map(({ textContent }) => Number.parseInt(textContent, 10));
  expect([energy('#food_log_list .food_energy'), energy('#food_log_sum .food_energy')]).toEqual([
    [71, 101],
    [172],
  ]);
  // Only one record changes, yet both rows have to be right: 40 and 100.6 make 140.6, shown as 40
  // and 101.
  foodLog()!.at(0)!.set('nutrients', { 208: 40 });
  expect(energy('#food_log_list .food_energy')).toEqual([40, 101]);
});

test('a user who opens a food and goes to another tab at once has no keypad there', () => {
  // The food may come after that tap.
  standIn({ ui: { opened: () => ({ tab: 'insights' }) } });
  openFoodToAdd(foundFoods()!.add(egg)[0]!);
  // By now the keypad would be open. `openKeypad` asks for the tab when the food has arrived, not
  // when it was tapped, and finds the insights there.
  moveClock(250);
  expect(theKeypad().field).toBeUndefined();
});

test('the bars go into the sheet and back, and show what the food brings, also when the day comes anew', () => {
  hearWrites();
  const page = viewport.add({
    id: 'nutrition_dashboard_carousel_item',
    scroll: 'vertical',
    height: '100%',
    items: [targetsPanel(), { height: 3000 }],
  }) as Container;
  nutritionTargets()!.replaceAll([{ nutrient_id: 208, target_value: 2000, priority: 1 }]);
  showTargetBars();
  const change = () => find('nutrition_targets')!.query('#nutrient_value_change_208')!.textContent;
  const place = () => find('nutrition_targets')?.parent?.id;
  const food = foundFoods()!.add(egg)[0]!;
  openFoodToAdd(food);
  // Closed before the sheet has come to rest. The bars must not move into it afterwards, or they
  // would be lost with it.
  closeFood();
  moveClock(300);
  expect(place()).toBe('nutrition_dashboard_carousel_item');
  openFoodToAdd(food);
  moveClock(250);
  // The egg's 71.5 is shown rounded. The bars get it from `on_bars` of the open food.
  expect([place(), change()]).toEqual(['food_item', '+72']);
  // This happens when the targets of the day are downloaded again. The bars are drawn anew and
  // must still count the open food.
  showTargetBars();
  expect(change()).toBe('+72');
  closeFood();
  // As long as `bars_after_closing`: only then are the bars drawn without the food, and the change
  // is empty.
  moveClock(50);
  expect([place(), change()]).toEqual(['nutrition_dashboard_carousel_item', '']);

  // A user who has added a food from further down sees how far the day has come.
  page.scrollTo({ top: 500 });
  openFoodToAdd(food);
  moveClock(250);
  // The handler of the button scrolls the page up before it closes the food, so 500 becomes 0
  // without waiting.
  find('food_item_add')!.element.click();
  expect(page.scrollOffset.top).toBe(0);
});

test('with many targets of their own people still see the calories, which are not important to them, and the unit of a limit', () => {
  viewport.add({ items: [targetsPanel()] });
  // Ten targets, 301 to 310, come before the calories in priority. The calories must be among the
  // bars even so.
  const medium = Array.from({ length: 10 }, (_, place) => ({ nutrient_id: 301 + place, priority: 2 }));
  const limit = { target_value: 36, range_high: '36', prescription_type: 'max', unit: 'mg' } as const;
  nutritionTargets()!.replaceAll(
    [...medium, { nutrient_id: 208, priority: 3 }].map(each => ({ ...limit, ...each })),
  );
  showTargetBars();
  const [calories, other] = [208, 301].map(id => find('nutrition_targets')!.query(`#nutrient_target_${id}`));
  expect(calories?.querySelector('.target_value')?.textContent).toBe('/ 36mg max ');
  expect(other?.querySelector<HTMLElement>('.current_value')?.dataset.unit).toBe('mg');
});

/** What the queue sends, with an answer for each. */
function catchWrites(): Record<string, string>[] {
  const sent: Record<string, string>[] = [];
  // Replaces the browser's own `fetch`, so the queue of writes runs as it is. Its requests share
  // `answers` with `net.post`: places count both kinds, while `sent` has only these.
  vi.stubGlobal('fetch', (_address: string, { body }: RequestInit) => {
    // A request without a body writes nothing. It is answered at once and takes no place.
    if (!body) return Promise.resolve(new Response());
    sent.push(Object.fromEntries(body as URLSearchParams));
    return new Promise<Response>(resolve => {
      answers.push(({ text, status }) => resolve(new Response(text, { status })));
    });
  });
  return sent;
}

test('an own food is complete with its required amounts; what fails keeps the form', async () => {
  const sent = catchWrites();
  showCustomFood();
  const submit = find('custom_foods_submit')!;
  const fill = (name: string, value: string) => {
    // A value that is set by code causes no event. It has to be sent along, or the form wouldn't
    // notice the change.
    const input = document.querySelector<HTMLInputElement>(`[name="${name}"]`)!;
    input.value = value;
    input.dispatchEvent(new InputEvent('input', { bubbles: true }));
  };
  fill('custom_food_builder_name', 'Oat bread');
  fill('custom_food_builder_measurement', 'slice');
  fill('custom_food_builder_weight', '45');
  expect(find('custom_food_amount')!.element.textContent).toMatch(/^1 slice \(45 /);
  // A decimal comma is taken as a point: the write below has 5.5.
  fill('nutrients_203', '5,5');
  const marked = () =>
    [...document.querySelectorAll<HTMLInputElement>('[aria-invalid="true"]')].map(input => input.name);
  submit.element.click();
  // The calories are missing, so the button is blocked, nothing is sent and just that field is
  // marked.
  expect([submit.isDisabled, sent.length, marked()]).toEqual([true, 0, ['nutrients_208']]);
  // Zero is an amount, unlike an empty field: the mark goes, and the button works again.
  fill('nutrients_208', '0');
  expect([submit.isDisabled, marked()]).toEqual([false, []]);
  submit.element.click();
  // The first reply can't be understood, and the same food is sent once more after a second. The
  // "0" that answers it ends in a message, with the form still open and ready.
  await answer(0, 'Database error');
  moveClock(1000);
  await settled();
  await answer(1, '0');
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  expect([submit.isDisabled, sent.length]).toEqual([false, 2]);
  expect(sent.at(-1)).toMatchObject({ nutrients_203: '5.5', nutrients_606: '' });

  // The server may have it all the same: what is corrected then must not become a second food.
  const taken = { NDB_no: 900001, food_name: 'Oat bread', default_measurement: 'slice', weight: 45 };
  foundFoods()!.replaceAll([{ ...taken, serving_number: 1, serving_type: 'slice', quantity_in_grams: 45 }]);
  fill('nutrients_208', '95');
  submit.element.click();
  await settled();
  // The corrected food carries the same `write_about` as the first attempt, which ties both to one
  // food.
  expect(sent.at(-1)).toMatchObject({ nutrients_208: '95', write_about: sent[0]!.write_about });
  await answer(2, '900001');
  moveClock(1000);
  await settled();
  expect(find('food_name_label')!.element.textContent).toBe('Oat bread');
  expect(foundFoods()!.at(0)!.get('nutrients')).toMatchObject({ 208: 95 });
});

test('the search has an own food as it was changed, also while the server does not know it yet', async () => {
  catchWrites();
  const fields = {
    custom_food_builder_name: 'Rye bread',
    custom_food_builder_measurement: 'slice',
    custom_food_builder_weight: '50',
    nutrients_208: '120',
  };
  // This write takes place 0 and stays open during the search, whose typed text therefore has
  // place 1.
  QVApp.net.makeWrite(own_food, { fields, number: 900001, draft: 900001 });
  openSearch();
  type('bread');
  // The server still gives the old values under this number. The list has to show those of the
  // waiting write instead.
  await answer(1, [{ ...egg, NDB_no: 900001 }]);
  expect(foundFoods()!.at(0)!.data()).toMatchObject({
    food_name: 'Rye bread',
    quantity_in_grams: 50,
    nutrients: { 208: 120 },
  });
  // Answered only after the check, so that what was seen above can't have come from a saved food.
  await answer(0, '900001');
});

/** Opens the form for a new food. */
function openForm(): HTMLInputElement[] {
  // Closes a form that is open, as another tab would do. The fields come in the order of the page:
  // name, measure, weight, then the nutrients.
  find('custom_food_sheet')?.destroy();
  showCustomFood();
  return [...document.querySelectorAll<HTMLInputElement>('#custom_food_form .q-field input')];
}
function saveNewFood(): void {
  // Everything but the weight gets 45, also the name, by which a test recognizes the food in the
  // next form.
  for (const input of openForm()) {
    // As much as all that is in it
    input.value = input.name.endsWith('weight') ? '450' : '45';
    input.dispatchEvent(new InputEvent('input', { bubbles: true }));
  }
  find('custom_foods_submit')!.element.click();
}

test('a weight that was typed in ounces is asked about before the food is saved', async () => {
  const sent = catchWrites();
  const [name, measure, weight, ...nutrients] = openForm();
  for (const input of [name!, measure!, ...nutrients]) input.value = '420';
  // Next to amounts of 420 a food of 12.5 g is too light. The question comes before anything is
  // sent, and its first button leads back to the weight.
  weight!.value = '12.5';
  weight!.dispatchEvent(new InputEvent('input', { bubbles: true }));
  find('custom_foods_submit')!.element.click();
  openBoxes()[0]!.element.querySelector('button')!.click();
  await vi.waitFor(() => expect(document.activeElement).toBe(weight));
  expect(sent).toEqual([]);
});

test('a food whose form another tab closes is still saved, and stands in the next form until then', async () => {
  catchWrites();
  saveNewFood();
  // The first form was destroyed while its write waits, so the name comes from what was kept.
  // After the reply the next form is empty.
  expect(openForm()[0]!.value).toBe('45');
  await answer(0, '900001');
  expect(openForm()[0]!.value).toBe('');
  // The list comes anew with it.
  await answer(1, []);
});

test('a user who leaves the form just as its food is saved has no food open', async () => {
  catchWrites();
  saveNewFood();
  await answer(0, '900001');
  // The empty draft tells that the reply has been taken in, and from here the time until the food
  // opens is counted.
  await vi.waitFor(() => expect(localStorage.own_food_draft).toBe('[]'));
  await settled();
  // A saved food opens after 1000 ms. The form is left 50 ms before that, and the remaining time
  // must not bring the food.
  moveClock(950);
  find('custom_food_sheet')!.hide();
  moveClock(50);
  await settled();
  expect(find('food_item')).toBeUndefined();
});

test('the keyboard of a phone ends at the last number and saves, the tab key leads on to more nutrients', async () => {
  const sent = catchWrites();
  showCustomFood();
  const inputs = [...document.querySelectorAll<HTMLInputElement>('#custom_food_form input')];
  for (const input of inputs) input.value = input.name.endsWith('weight') ? '450' : '45';
  const last = inputs.at(-1)!;
  last.focus();
  expect(last.enterKeyHint).toBe('done');
  expect(document.querySelector<HTMLElement>('#add_nutrient_select_obj_custom_food')!.tabIndex).toBe(0);
  // Nobody clicks the button here: Enter in the last field has to save, and the food must go out
  // once, not again with the steps that follow.
  last.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  moveClock(200);
  await answer(0, '900001');
  moveClock(1000);
  // Lists may come anew beside it.
  expect(sent.filter(each => each.custom_food_builder_name)).toHaveLength(1);
});

test('a nutrient that the form has is offered no second time', async () => {
  catchWrites();
  const doubles = () => {
    const offered = [...document.querySelectorAll('#add_nutrient_select_obj_custom_food option')];
    const labels = [...document.querySelectorAll('#custom_food_nutrients .q-field')];
    // Makes sure that there are choices and fields to compare, as an empty list would have no
    // doubles either.
    expect([offered.length > 20, labels.length > 3]).toEqual([true, true]);
    // A label has more than the name of the nutrient, so only its beginning is compared.
    return offered.filter(({ textContent }) =>
      labels.some(label => label.textContent!.startsWith(textContent!)),
    );
  };
  showCustomFood();
  expect(doubles()).toEqual([]);
  const choice = document.querySelector<HTMLSelectElement>('#add_nutrient_select_obj_custom_food')!;
  choice.selectedIndex = 1;
  choice.dispatchEvent(new Event('change'));
  // The chosen nutrient has its field at the end. It gets an amount, so that the next form has
  // something to restore.
  const [added] = [...document.querySelectorAll<HTMLInputElement>('#custom_food_nutrients input')].slice(-1);
  added!.value = '5';
  added!.dispatchEvent(new InputEvent('input', { bubbles: true }));
  find('custom_food_sheet')!.destroy();
  // What was typed stands there again.
  showCustomFood();
  expect(doubles()).toEqual([]);
});

test('a changed food sends exactly what was left alone', async () => {
  const sent = catchWrites();
  const bread = {
    food_name: 'Bread',
    default_measurement: 'slice',
    weight: 37,
    NDB_no: 900001,
    nutrients: { 208: 2.7, 203: 10 },
  };
  const [food] = customFoods()!.add(bread);
  expect(customFoods()!.at(0)!.get('NDB_no')).toBe(create_food_row);
  showCustomFood(food);
  const input = document.querySelector<HTMLInputElement>('[name="nutrients_208"]')!;
  // Nutrients are kept for 100 g, and the form shows them for one slice: 2.7 / 100 × 37 is 0.999.
  // A nutrient that the food lacks has no field.
  expect([input.value, document.querySelector('[name="nutrients_204"]')]).toEqual(['0.999', null]);
  find('custom_foods_submit')!.element.click();
  await answer(0, [bread]);
  // The field was left alone, so the unrounded product is sent and not the text that it shows.
  // Rounding at each save would change the food little by little.
  await vi.waitFor(() =>
    expect(sent.at(-1)).toMatchObject({
      nutrients_208: String((2.7 / 100) * 37),
      hidden_NDB_no_field: '900001',
    }),
  );
});
