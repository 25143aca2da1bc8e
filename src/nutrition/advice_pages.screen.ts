/*
 * Builds the pages of targets, meals and recommended foods in a real document, types and clicks in
 * them, and checks what is drawn and what is saved. Preferences are kept in a plain object that
 * the pages read and write through the bound functions, while amounts of targets are caught by a
 * mock. Both are shared by the tests and emptied before each one. The clock stands still, so a
 * delayed save or drawing happens when a test moves the time, sends the app to the background or
 * removes the page.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { startToday } from '../common/days';
import { raiseAppEvent } from '../platform/phone/app';
import { type Description, find, KeypadField, List, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { startStores } from './day_state';
import { showRecommendedFoods } from './foods/recommended_foods';
import { mealsPage } from './meals/meals_page';
import { recommendedFoods, recommendedMeals } from './records';
import { targetsPage } from './targets/targets_page';

const stored: Record<string, string> = {};
const targets = ['208', '203', '204'].map(type => ({ type, detail: '{"range_low":"50.5","priority":"3"}' }));
const giveAnswer = vi.fn();

function open(page: Description): void {
  viewport.removeAll();
  viewport.add(page);
}

/**
 * Adds to what the field already holds, as a keypad does: '5' after '7' makes '75'.
 */
function type(id: string, amount: string): void {
  find(id, KeypadField)!.type(amount);
}

beforeEach(() => {
  vi.clearAllMocks();
  // The bound functions hold on to this object, so its keys are deleted rather than the object
  // replaced.
  for (const each of Object.keys(stored)) delete stored[each];
  stopClock();
  bindWith({
    net: { makeWrite: vi.fn(), reportUsage: vi.fn(), isOnline: () => true },
    preferences: {
      giveAnswer,
      preferenceText: (name: string) => stored[name],
      preferencesWhere: () => targets.map(data => ({ data: () => data })),
      setPreference: (name: string, { text }: { text?: unknown }) => {
        stored[name] = String(text);
      },
    },
  });
  startToday();
  // The tests fill the stores of meals and foods right away, so these have to exist by now.
  startStores();
});

test('every amount of a target is saved, however quickly another one follows and the page or the app goes', () => {
  stored.nutrition_custom_targets = 'selfManage';
  open(targetsPage());
  const names = [...document.querySelectorAll('.nutrient_target_header')].map(name => name.textContent);
  expect(names).toEqual(['nutrient_208', 'nutrient_203', 'nutrient_204']);
  expect(find('nutrient_low_range_208', KeypadField)!.getValue()).toBe('50.5');
  type('nutrient_high_range_208', '9');
  type('nutrient_high_range_203', '7');
  moveClock(500);
  type('nutrient_high_range_204', '8');
  // No time has passed since the 8 was typed: the pause itself has to save it.
  raiseAppEvent('pause');
  type('nutrient_high_range_203', '5');
  viewport.removeAll();
  // The whole list is compared, so an amount saved twice would fail as well. 203 comes again
  // because its value has changed to '75'.
  expect(giveAnswer.mock.calls.map(([{ type, text, detail }]) => [type, text, detail])).toEqual([
    ['208', '9', 'range_high'],
    ['203', '7', 'range_high'],
    ['204', '8', 'range_high'],
    ['203', '75', 'range_high'],
  ]);
});

test('recipes pass the filters from the first drawing on, and each change of them counts', async () => {
  // Set before the page is made, so that the first drawing already has to leave out the salad.
  stored.cuisine_filter_greek = '0';
  // The stew differs from the burrito in the case of its cuisine, which may not matter, and in its
  // 45 minutes, which are too long at first. The dish without a cuisine appears in neither list.
  recommendedMeals()!.replaceAll([
    { meal_id: 1, title: 'Burrito', cuisine: 'Mexican', prep_time: 20 },
    { meal_id: 2, title: 'Stew', cuisine: 'mexican', prep_time: 45 },
    { meal_id: 3, title: 'Salad', cuisine: 'Greek', prep_time: 5 },
    { meal_id: 4, title: 'Something', cuisine: '', prep_time: 5 },
  ]);
  const titles = () =>
    find('recommended_meals', List)!.rowElements.map(row => row.querySelector('.name')!.textContent);
  open(await mealsPage());
  expect(titles()).toEqual(['Burrito']);
  const time = find('recommended_meals_prep_time_input', KeypadField)!;
  // Typing only adds, so the two digits of the preset time have to go first.
  time.deleteBack();
  time.deleteBack();
  type('recommended_meals_prep_time_input', '45');
  raiseAppEvent('pause');
  expect(stored).toMatchObject({ recommended_meals_prep_time_input: '45' });
  find('cuisine_filter_greek')!.element.querySelector('input')!.click();
  moveClock(250);
  // A limit of 45 lets in the 45 minutes of the stew: the bound itself counts as within.
  expect(titles()).toEqual(['Burrito', 'Stew', 'Salad']);
  expect(stored).toMatchObject({ cuisine_filter_greek: '1' });
  // The field holds 45, so this makes 450, which the removal of the page has to save without the
  // clock moving.
  type('recommended_meals_prep_time_input', '0');
  viewport.removeAll();
  expect(stored).toMatchObject({ recommended_meals_prep_time_input: '450' });
});

test('a dish far down the list gets its picture when it comes near the screen', async () => {
  const dish = { title: 'Stew', cuisine: 'Greek', prep_time: 5 };
  recommendedMeals()!.replaceAll(Array.from({ length: 99 }, (_, place) => ({ ...dish, meal_id: place + 1 })));
  // The fitted full screen bounds the height of the list, which leaves the last of 99 rows far
  // outside it.
  open({ full_screen: true, layout: 'fit', items: [await mealsPage()] });
  const rows = find('recommended_meals', List)!.rowElements;
  const isPictured = (place: number) => rows.at(place)!.querySelector('img') !== null;
  await vi.waitFor(() => {
    // Each try moves the stopped clock by 1 ms, so that delayed work gets its turn while real time
    // passes too.
    moveClock(1);
    expect([isPictured(0), isPictured(-1)]).toEqual([true, false]);
  });
  rows.at(-1)!.scrollIntoView();
  await vi.waitFor(() => expect(isPictured(-1)).toBe(true));
});

test('three foods a target are recommended, under their names as they are, and stay while others come', () => {
  viewport.add({ id: 'recommended_foods', items: [] });
  const food = (recommendation_target: string, food_name: string) => ({ recommendation_target, food_name });
  // Four foods for one target, one more than is shown. The tag in their names has to come out as
  // plain text.
  const foods = [...'abcd'].map(name => food('saturated fat', `<i>${name}`));
  recommendedFoods()!.replaceAll([...foods, food('fiber', 'Oats')]);
  showRecommendedFoods();
  recommendedFoods()!.replaceAll([food('fiber', 'Beans')]);
  showRecommendedFoods();
  const names = [...document.querySelectorAll('#recommended_foods .name')].map(name => name.textContent);
  // The fourth food is missing, and Oats still stands although Beans has replaced it in the store:
  // a second call leaves the shown foods alone.
  expect(names).toEqual(['Oats', '<i>a', '<i>b', '<i>c']);
});
