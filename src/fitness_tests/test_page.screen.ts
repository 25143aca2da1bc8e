/*
 * Renders the answer pages and the list of fitness tests in the viewport, taps and types there as
 * a user would, and compares what is shown and what is handed to makeWrite. The network is a mock,
 * while preferences and record stores are created anew or emptied before a test and then filled
 * with an earlier answer or with levels. Elements are looked up by ids that contain the id of the
 * fitness test. Several expected values are keys of texts, not their wording.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import { setKnown } from '../common/device';
import { findStore } from '../platform/data';
import type { Language } from '../platform/languages';
import { Container, find, KeypadField, List, viewport } from '../platform/screen';
import { createPreferenceStore, setPreference } from '../preferences';
import { builtInTests } from './built_in_tests';
import { SlideSelect } from './slide_select';
import { testsPage } from './test_list';
import { builtInTestPage, testPage } from './test_page';
import { createTestStores, type FitnessTest, type FitnessTestDetail } from './test_records';
import { convertWeights } from './weight_results';

const makeWrite = vi.fn();
/**
 * The second argument of a write holds the answer, so level 5 of test 148 reads "148 5". Comparing
 * the whole list also shows that nothing else was sent.
 */
const answers = () => makeWrite.mock.calls.map(([, { type, text }]) => `${type} ${text}`);

/**
 * Has neither id nor data_type, hence the cast; whoever calls open has to give both.
 */
const known = { name: 'Bench press', desc_type: [], desc_content: [] } as unknown as FitnessTest;
const open = (given: Partial<FitnessTest>) =>
  viewport.add({ layout: 'fit', items: [testPage({ ...known, ...given })] });

// The mock lives as long as the module, so its calls have to be cleared, or answers() would still
// list those of the test before.
beforeEach(() => {
  setKnown({ current_lang: 'en' });
  makeWrite.mockClear();
  bindWith({ net: { makeWrite, reportUsage: vi.fn() } });
  createPreferenceStore();
  createTestStores();
  // createTestStores keeps a details store that already exists, so rows of the previous test have
  // to be removed by hand.
  findStore('fitness_tests_details')!.replaceAll([]);
});

const strip = (id: string) => find(`fitness_test_options_${id}`, SlideSelect)!;
const button = (id: string) => find(`fit_test_selection_button_${id}`)!;
const reached = (id: string) => strip(id).element.querySelectorAll('.completed_exercise').length;
/**
 * A ring marks the level that is the stored answer, not the one that is merely in view.
 */
const isRinged = (id: string) => !find(`fit_test_selected_circle${id}`)!.isHidden;
const level = (id: string) => document.getElementById(`instructions_header_${id}`)?.textContent;

test('the strip stands at the reached level, and takes another one for this test alone', async () => {
  setPreference('148', { text: '3' });
  const pages = builtInTests();
  // The pages are built by now, so they must show their levels without help from the common store.
  findStore('fitness_tests_details')!.replaceAll([]);
  viewport.add({ items: pages });
  await vi.waitFor(() =>
    expect([level('148'), level('887')]).toEqual(['Inclined Pushup', 'Assisted Bodyweight Squat']),
  );
  // Of 12 levels the stored answer 3 marks three as reached. The button is disabled because the
  // level in view is already the answer.
  expect([strip('148').rowElements.length, reached('148'), button('148').isDisabled]).toEqual([12, 3, true]);
  expect([isRinged('148'), isRinged('887')]).toEqual([true, false]);

  // Index 4 is the fifth level. The tap just brings it into view and takes the ring away; the
  // answer changes with the button, which is why a single write, "148 5", is expected below.
  strip('148').rowElements[4]!.click();
  await vi.waitFor(() => expect(level('148')).toBe('Decline Pushup'));
  expect(isRinged('148')).toBe(false);
  button('148').element.click();
  expect(isRinged('148')).toBe(true);
  expect(answers()).toEqual(['148 5']);
  expect([reached('148'), button('148').isDisabled, reached('887')]).toEqual([5, true, 0]);
  const { left, width } = strip('148').rowElements[4]!.getBoundingClientRect();
  await vi.waitFor(() => expect(Math.abs(left + width / 2 - innerWidth / 2)).toBeLessThan(2));
});

test('levels come from the phone while the store holds those of other tests, and are shown as text', async () => {
  // The returned pages are dropped. The call matters for the rows it leaves in the common store,
  // none of which belong to test 910.
  builtInTests();
  // Name, picture and description all carry markup, so a value that is put in unescaped would show
  // up as an element.
  const row = {
    i: 1,
    id: 910,
    type: 'tier',
    order: 1,
    value: 1,
    name: '<b>Hang</b>',
    img_url: '"><i>',
    desc_type: ['lift'],
  };
  // Neither the common store nor the phone's memory has rows for 910 yet, so the notice takes the
  // place of the levels.
  open({ id: 910, data_type: 'select' });
  expect(viewport.element.textContent).toContain('dialogs_no_internet_connection');
  viewport.removeAll();

  // The same page now finds its row through the second source of rowsOf, which is asked when the
  // common store yields nothing for the test.
  localStorage.setItem('fitness_tests_details', JSON.stringify([{ ...row, desc_content: ['<i>Pull</i>'] }]));
  open({ id: 910, data_type: 'select' });
  await vi.waitFor(() => expect(level('910')).toBe('<b>Hang</b>'));
  expect(viewport.element.querySelector('i')).toBeNull();
});

test('the question names the exercise as its language writes it within a sentence', () => {
  // The language has to be set before the page is built, since testPage puts the name into its
  // sentence form right then. Test 161 has no entry in test_names, so "Bench press" comes from the
  // record itself.
  const question = (current_lang: Language) => {
    setKnown({ current_lang });
    viewport.removeAll();
    open({ id: 161, data_type: 'input' });
    return viewport.element.querySelector('.section_header_body[role="heading"]')!.textContent;
  };
  // English writes the exercise small within a sentence; German keeps the capital of a noun.
  expect([question('en'), question('de')]).toEqual(
    ['bench press', 'Bench press'].map(
      name => `fitness_test_header_one_rep_1${name}fitness_test_header_one_rep_2`,
    ),
  );
});

test('a weight that was typed just before the page goes is sent', () => {
  // No time passes between the last digit and the removal, so the typing pause cannot have sent
  // the entry; leaving the field does.
  open({ id: 195, data_type: 'input' });
  const field = find('fitness_test_options_195', KeypadField)!;
  for (const digit of '80') field.type(digit);
  viewport.removeAll();
  expect(answers()).toEqual(['195 80']);
});

test('a weight stays as heavy in other units, and back, while its test is left out', () => {
  // With an empty catalogue, the "complement" row is the one sign that 195 is answered with a
  // weight, and convertWeights goes by it.
  findStore('fitness_tests_main')!.replaceAll([]);
  findStore<FitnessTestDetail>('fitness_tests_details')!.replaceAll([{ i: 1, id: 195, type: 'complement' }]);
  setPreference('195', { text: '100' });
  // The stored 100 counts as pounds, so metric has to come first. At 0.45359237 kg to the pound it
  // is kept as 45.359 and shown as 45.36; the way back gives 99.999, which two decimals show as
  // 100.
  const shown = (['metric', 'us_customary'] as const).map(system => {
    convertWeights(system);
    viewport.removeAll();
    open({ id: 195, data_type: 'input' });
    return find('fitness_test_options_195')!.query<HTMLInputElement>('input')!.placeholder;
  });
  expect(shown).toEqual(['45.36', '100']);
});

test('of two pictures the tapped one is the answer', () => {
  setPreference('847', { text: '0' });
  viewport.add(builtInTestPage('847'));
  // Listed in the order of the pictures: the first stands for answer 1, the second for answer 0.
  const pressed = () =>
    ['1', '0'].map(value => find(`fitness_test_options_847_${value}`)!.element.ariaPressed);
  expect(pressed()).toEqual(['false', 'true']);
  const [photos, instructions] = find('847', Container)!.items.map(item => item.bounds());
  expect(instructions!.top - photos!.bottom).toBeGreaterThan(10);
  // Unlike a level, a picture needs no button: the tap itself moves the mark and sends the answer.
  find('fitness_test_options_847_1')!.element.click();
  expect([pressed(), answers()]).toEqual([['true', 'false'], ['847 1']]);

  // Both kinds of page give their pictures the same ids, so the first page has to go before the
  // second is searched.
  viewport.removeAll();
  // Order decides which picture a name belongs to. The field i is the id of a record in this
  // store, so it must differ between the rows.
  const names = [1, 2].map(order => ({ id: 847, order, name: `Photo ${order}`, i: order }));
  findStore('fitness_tests_details')!.replaceAll(names);
  open({ id: 847, data_type: 'two_choice' });
  find('fitness_test_options_847_0')!.element.click();
  // In the questionnaire, and on the page of the test
  expect(makeWrite.mock.calls.map(([, { detail }]) => detail)).toEqual(['847', 'detail']);
});

test('the list marks poor results, and leads to the page of a test, but not from its heading', async () => {
  const openFurtherPage = vi.fn();
  standIn({ settings: { openFurtherPage } });
  const rows = [
    { id: 'list_header', name: 'Heading' },
    { id: 847, name: 'Leg <b>', family: 'flexibility', data_type: 'two_choice', failed: true },
  ];
  // With rows in the store, testsPage does not wait for the download before it returns.
  findStore('fitness_tests_main')!.replaceAll(rows);
  viewport.add(await testsPage());
  const list = find('fitness_tests_list', List)!;
  // The heading is tapped as well, yet one opened page is expected, that of 847.
  for (const row of list.rowElements) row.click();
  expect(openFurtherPage.mock.calls.map(([page, title]) => [page.id, title])).toEqual([
    ['fitness_test_847', 'Leg <b>'],
  ]);
  // The name has to come out as typed, "<b>" included, which shows that it is escaped.
  expect(list.element.querySelector('.failed_test')?.textContent).toBe('Leg <b>');
});
