/*
 * Puts the large charts of a category into a real page and taps through them as a user would. The
 * boxes are built first and then filled, and a test can fill them again to play newer data.
 * Drawing goes on over several frames, so most checks wait until the page agrees. The helpers read
 * the page that was opened last, so a test has to open one before it looks anything up. The table
 * at the end needs no page: it reads the labels out of the markup of a scale.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../../tests/neighbours';
import { viewport } from '../../platform/screen';
import type { DashboardData } from '../dashboard_data';
import { sampleData } from '../sample_data';
import { chartBox, fillBox } from './chart_box';
import { chart_list } from './chart_list';
import { frameOf } from './scale';

/**
 * Shared by the tests, so its calls have to be cleared between them.
 */
const reportUsage = vi.fn();
const samples = sampleData();
/**
 * The second name would become an image if it got into the page as markup; a test expects no img
 * element. It and the third are longer than 25 characters, where the select cuts them and adds
 * dots.
 */
const names = { 1: 'Squat', 2: '<img src=x onerror=alert(1)>', 3: 'Bench Press Of Many Letters' };
/**
 * The number is the key, so that several exercises can be spread into one object.
 */
const exercise = (id: 1 | 2 | 3, size: number) => ({ [id]: { name: names[id], size, image_exists: 'no' } });
/**
 * Exercises 2 and 3 tie at 9, and the tests expect 2 first. Of 5 + 9 + 9 = 23 a 9 is 39%. Within
 * allpower the order turns: Squat with 5 comes before exercise 3 with 4. Exercise 3 has no sets in
 * the time series.
 */
const own: DashboardData = {
  exercise_types_hierarchical: JSON.stringify({
    name: 'exercise_types',
    id: 'all',
    children: [
      { name: 'power', id: 'allpower', children: [{ name: 'chest', id: 'allpowerchest', size: 5 }] },
      {
        name: 'endurance',
        id: 'allendurance',
        children: [{ name: 'calves', id: 'allendurancecalves', size: 9 }],
      },
    ],
  }),
  exercise_totals_by_class: JSON.stringify({
    all: { ...exercise(1, 5), ...exercise(2, 9), ...exercise(3, 9) },
    allpower: { ...exercise(1, 5), ...exercise(3, 4) },
  }),
  time_series_pure_json: JSON.stringify({
    1: [{ date: '2026-03-01', prot_type: 'set_rep', primaryValue: '50', secondaryValue: '8' }],
    2: [{ date: '2026-03-01', prot_type: 'set_rep_bw', primaryValue: '12' }],
  }),
  name_values_all_ex_array: names,
};

let page: HTMLElement;

/**
 * Fills boxes that are already in the page. Called a second time it hands newer data to the same
 * boxes, with whatever the user chose in them.
 */
function show(category: 'train' | 'calories', data: DashboardData): void {
  for (const [item, chart] of Object.entries(chart_list[category].large)) {
    fillBox(query(`.dashboard_${item}`), chart, 4, { own: data, samples, is_first_day: false });
  }
}

function open(category: 'train' | 'calories', data: DashboardData): void {
  const boxes = Object.entries(chart_list[category].large).map(
    ([item, chart]) => chartBox(item, chart, 4).text,
  );
  const { element } = viewport.add({ cls: 'dashboard_large_charts', content: '' });
  // Has to be set before the boxes are filled, as show finds them through query.
  page = element;
  page.innerHTML = boxes.join('');
  show(category, data);
}

/**
 * What isn't there comes back as null in spite of the type. Within waitFor, reading from it
 * throws, which only means another try.
 */
const query = <Found extends Element = HTMLElement>(selector: string) => page.querySelector<Found>(selector)!;
/** Taps what comes with one of the next frames. */
const tap = (find: () => Element | null | undefined) =>
  vi.waitFor(() => find()!.dispatchEvent(new MouseEvent('click', { bubbles: true })));
/**
 * Compares the first line of the title alone, so a test needn't know the share that follows.
 */
const titled = (name: string) =>
  [...page.querySelectorAll('[role="button"]')].find(button => nameOf(button) === name);
/**
 * A function, so that tap looks the circle up anew at each try instead of holding on to one that
 * has been replaced.
 */
const power = () => titled('power');
/** What a circle says, without its share. */
const nameOf = (circle: Element) => circle.querySelector('title')?.textContent.split('\n')[0];
/** Leads into what it names. */
const row = (name: string) => () =>
  [...page.querySelectorAll('button.key_row')].find(each => each.textContent!.startsWith(name));
/**
 * Without this option an element with visibility: hidden would count as visible.
 */
const isSeen = (button: Element) => button.checkVisibility({ visibilityProperty: true });
/**
 * In the order of the document, so comparing the list checks the order of the circles, too.
 */
const exercises = () => [...page.querySelectorAll('.exercise_circle')].map(nameOf);
const chosen = () => query<HTMLSelectElement>('select').selectedOptions[0]?.text;

beforeEach(() => {
  vi.clearAllMocks();
  bindWith({ net: { reportUsage }, preferences: { weightUnit: () => 'lb' } });
});

test('a kind of exercise leads to its exercises, and the largest of them to its sets', async () => {
  open('train', own);
  // Largest first: 9, 9, 5.
  await vi.waitFor(() => expect(exercises()).toEqual([names[2], names[3], names[1]]));
  await vi.waitFor(() => expect(query('.is_chosen title').textContent).toBe(`${names[2]}\n39%`));
  // None of them has a picture: each says its name.
  expect([...page.querySelectorAll('.exercise_circle')].filter(each => !each.querySelector('text'))).toEqual(
    [],
  );
  // The long name is cut after 25 characters, and its markup has made no image.
  expect([chosen(), page.querySelector('img')]).toEqual([names[2].slice(0, 25) + '...', null]);
  await tap(power);
  // The old circles have to be gone as soon as the tap is handled; those of the group come in a
  // later frame.
  expect(exercises()).toEqual([]);
  await vi.waitFor(() => expect(exercises()).toEqual(['Squat', names[3]]));
  await vi.waitFor(() => expect(chosen()).toBe('Squat'));
  // Squat has a single set in the data, hence one bar.
  await vi.waitFor(() => expect(page.querySelectorAll('.time_series_bar')).toHaveLength(1));
  // A second tap on the open group leads out of it again.
  await tap(power);
  await vi.waitFor(() => expect(exercises()).toHaveLength(3));
  await tap(power);
  // The other way out, which has to report the same as a tap on the group.
  await tap(() => query('.way_back'));
  expect(reportUsage.mock.calls.map(([, action, detail]) => `${action} ${detail}`)).toEqual([
    'selected_exercise_hierarchical_circle allpower',
    'selected_exercise_hierarchical_circle all',
    'selected_exercise_hierarchical_circle allpower',
    'selected_exercise_hierarchical_circle all',
  ]);
});

test('an exercise that the user chose stands when another hand-over or newer data come', async () => {
  open('train', own);
  const options = () => [...page.querySelectorAll('option')].map(({ value }) => value);
  await vi.waitFor(() => expect(options()).toEqual(['1', '2', '3']));
  const select = query<HTMLSelectElement>('select');
  // Leaves the choice to the user before the circles of the group are drawn: their arrival must
  // not put Squat, the largest of them, in its place.
  await tap(power);
  select.value = '3';
  // Setting the value from a script fires no event of its own.
  select.dispatchEvent(new Event('change'));
  await vi.waitFor(() => expect(exercises()).toHaveLength(2));
  expect(chosen()).toBe('Bench Press Of Many Lette...');
  // The newer data lack exercise 3 altogether, and still the choice stands.
  show('train', {
    ...own,
    exercise_totals_by_class: JSON.stringify({ all: exercise(1, 7), allpower: exercise(1, 7) }),
  });
  await vi.waitFor(() => expect(exercises()).toEqual(['Squat']));
  expect(chosen()).toBe('Bench Press Of Many Lette...');
});

test('the sets of the first workout take the place of the samples that were there before', async () => {
  // Without data of the user's the charts show samples.
  open('train', {});
  await vi.waitFor(() => expect(chosen()).toBe('Jogging'));
  // Goes into a group, so that the samples leave both an open group and an exercise behind.
  await tap(() => titled('mobility'));
  await vi.waitFor(() => expect(chosen()).toBe('Glute Bridge'));
  show('train', own);
  // Three circles mean that the view is back at the whole and not within the group opened among
  // the samples.
  await vi.waitFor(() => expect(exercises()).toHaveLength(3));
  await vi.waitFor(() => expect(chosen()).toBe(names[2].slice(0, 25) + '...'));
  await vi.waitFor(() => expect(page.querySelectorAll('.time_series_bar')).toHaveLength(1));
});

test('a tapped food is named, and has a row even when it is the smallest', async () => {
  open('calories', {});
  await vi.waitFor(() => expect(page.querySelectorAll('.food_circle')).toHaveLength(12));
  // Circles are drawn from the largest to the smallest, so the last is the smallest.
  const smallest = [...page.querySelectorAll('.food_circle')].at(-1)!;
  await tap(() => smallest);
  expect(query('.chart_choice').textContent).toBe(nameOf(smallest));
  // The key has five rows. The smallest of twelve foods isn't among the first five, so it takes
  // the place of the fifth.
  expect(query('.share_key .is_chosen span').textContent).toBe(nameOf(smallest));
});

test('a nutrient leads to its foods, a group without a number only into its ring', async () => {
  // The text isn't valid JSON on purpose: the chart has to fall back to its sample as if nothing
  // had come.
  open('calories', { nutrition_probable_starburst: '{"name": "x", "size": }' });
  const shown = () => query('#dashboard_flat_nutrition_circles_container_title .chart_choice').textContent;
  // The line break ends the name, so a longer name with the same beginning doesn't match. The
  // title's parent is the path to tap.
  const slice = (name: string) => () =>
    [...page.querySelectorAll('.rings title')].find(title => title.textContent!.startsWith(`${name}\n`))
      ?.parentElement;
  const foods = () => page.querySelectorAll('.dashboard_flat_nutrition_circles_container circle').length;
  await vi.waitFor(() => expect(foods()).toBe(12));
  expect([page.querySelectorAll('.sample_data').length, shown()]).toEqual([2, 'calories']);
  // The first tap chooses the food, the second gives the choice up, and the title names the
  // nutrient again.
  for (const name of ['Broccoli', 'calories']) {
    await tap(() => titled('Broccoli'));
    expect(shown()).toBe(name);
  }
  await tap(slice('vitamins(10x)'));
  // The sign appears once the zoom has arrived, so by then the foods would have changed if they
  // were going to.
  await vi.waitFor(() => expect(query('.ring_words').textContent).toContain('B3'));
  expect(foods()).toBe(12);
  await tap(slice('protein'));
  // Comes while the zoom to protein may still run. The vitamins have no number and so leave the
  // waiting foods of protein in place, which are shown on arrival.
  await tap(slice('vitamins(10x)'));
  await vi.waitFor(() => expect([shown(), foods()]).toEqual(['Protein', 6]));
  expect(reportUsage).toHaveBeenCalledWith('dashboard', 'selected_nutrient_starburst_item', 203, true);
});

test('a row of the key leads into its nutrient, and the way back out of it step by step', async () => {
  open('calories', {});
  // At the top there is no choice to read, which gives undefined.
  const way = () => page.querySelector('#dashboard_nutrients_starburst_title .chart_choice')?.textContent;
  await tap(row('Fat'));
  await tap(row('Saturated Fat'));
  // A single nutrient has no ring of its own: it is marked among its neighbours.
  await vi.waitFor(() => expect(query('button.is_chosen').textContent).toBe('Saturated Fat'));
  expect(way()).toBe('Fat, Saturated Fat');
  // One step leads to the group, the next to the whole.
  for (const left of ['Fat', undefined]) {
    await tap(() => query('.way_back'));
    expect(way()).toBe(left);
  }
});

test('all nutrients are one stop for the tab key, and arrows lead on among those that are seen', async () => {
  open('calories', {});
  const slices = () => [...page.querySelectorAll<SVGElement>('.rings [role="button"]')];
  await vi.waitFor(() => expect(slices().length).toBeGreaterThan(9));
  // Sent to whatever has the focus, and bubbling, so that a listener further up hears it.
  const press = (key: string) =>
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  slices()[0]!.focus();
  // It scrolls into sight.
  await vi.waitFor(() => expect(slices()[0]!.getBoundingClientRect().width).toBeGreaterThan(0));
  press('ArrowRight');
  // A key event made by a script moves no focus, so the slice that the arrow led to still has it
  // below.
  press('Tab');
  const stops = slices().filter(({ tabIndex }) => tabIndex === 0);
  expect(stops).toEqual([document.activeElement]);
  // The arrow has moved the stop away from the first slice.
  expect(slices().indexOf(stops[0]!)).toBeGreaterThan(0);

  // Another group takes its place.
  const left = stops[0]!;
  await tap(row('Fat'));
  await vi.waitFor(() => expect(isSeen(left)).toBe(false));
  // If the only stop were a hidden slice, the tab key could no longer get into the rings.
  expect(slices().filter(each => isSeen(each) && each.tabIndex === 0)).not.toEqual([]);
});

test('the way back passes its focus to the part that it leads out of', async () => {
  open('calories', {});
  await tap(row('Fat'));
  const way_back = query<SVGElement>('.dashboard_nutrients_starburst .way_back');
  // A hidden element takes no focus, so the button has to be seen first.
  await vi.waitFor(() => expect(isSeen(way_back)).toBe(true));
  way_back.focus();
  await tap(() => way_back);
  await vi.waitFor(() => expect(isSeen(way_back)).toBe(false));
  // Lower case, as the title of a slice has the name from the data, while the row shows it with
  // capitals.
  expect(nameOf(document.activeElement!)).toBe('fat');
});

test('a food shows its picture, or else its name; two that are much alike have names that tell them apart', async () => {
  // The names differ in their third part alone, so shortening them to the first would make them
  // equal.
  const egg = (kind: string) => ({
    name: `Egg, whole, ${kind}, large, from hens that run about a farm all day long`,
    size: 5,
  });
  const foods = { 1123: egg('raw'), 1128: egg('fried'), 900000001: { name: 'Granola', size: 5 } };
  open('calories', { nutrient_totals_by_food: JSON.stringify({ 208: foods }) });
  const chart = '.dashboard_flat_nutrition_circles_container';
  // Sorted, because foods of equal size have no order that matters here.
  const words = () => [...page.querySelectorAll(`${chart} text`)].map(each => each.textContent).sort();
  await vi.waitFor(() => expect(words()).toEqual(['Egg, fried', 'Egg, raw', 'Granola']));
  await vi.waitFor(() => expect(page.querySelectorAll(`${chart} image`)).toHaveLength(2));
});

// Covers days of two years, a single day, which is named once, and two days of one year.
test.each([
  ['2024-12-31', '2026-05-12', 'Dec 31 2024 … May 12 2026'],
  ['2025-02-01', '2025-02-01', 'Feb 1 2025'],
  ['2026-04-01', '2026-05-12', 'Apr 1 … May 12'],
])('below a chart from %s to %s stands "%s"', (first, last, words) => {
  const { text } = frameOf({ width: 300, height: 100 }, { days: [first, last] }).shapes;
  // Takes the words of each text element and drops the empty ones.
  const below = [...text.matchAll(/>([^<]*)<\/text>/g)].map(([, day]) => day).filter(Boolean);
  expect(below.join(' … ')).toBe(words);
});
