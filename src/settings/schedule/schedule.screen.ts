/*
 * Drives the schedule, the muscle choice and the download of the best weekly time through the real
 * screen, while writes to the server land in a mock. Most checks pair what the user sees with the
 * list of answers sent, whose order matters. The stores and the viewport are made anew before each
 * test, but within a test every step relies on the state left by the ones before.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../../tests/neighbours';
import { QVApp } from '../../app';
import { setKnown } from '../../common/device';
import {
  Carousel,
  type Description,
  find,
  KeypadField,
  openBoxes,
  RecordView,
  viewport,
} from '../../platform/screen';
import { RadioField } from '../../platform/screen/fields/check_box';
import { Slider } from '../../platform/screen/fields/slider';
import { musclesPane } from '../training/muscles_page';

const makeWrite = vi.fn();
/**
 * Reads each write as "type text detail", such as "tue 1 45". An empty detail leaves a space at
 * the end, which the trim removes.
 */
const sent = () =>
  makeWrite.mock.calls.map(([, { type, text, detail }]) => `${type} ${text} ${detail}`.trim());

beforeEach(() => {
  // A known user is the default. Tests about visitors set the id to null before they open
  // anything.
  setKnown({ user_id: '7' });
  localStorage.setItem('optimal_volume', '150');
  makeWrite.mockClear();
  bindWith({
    net: { makeWrite, reportUsage: vi.fn() },
    notifications: { downloadInsight: vi.fn() },
  });
  QVApp.preferences.createPreferenceStore();
  QVApp.settings.createMuscleSchedule();
  viewport.removeAll();
});

/**
 * The pane may take a moment to appear, so a test goes on only once the named element can be
 * found.
 */
async function open(id: string, pane: object): Promise<void> {
  viewport.add({ layout: 'fit', items: [pane] });
  await vi.waitFor(() => expect(find(id)).toBeTruthy());
}

const pressed = (id: string) =>
  [...find(id)!.element.querySelectorAll('[aria-pressed="true"]')].map(button => button.id).join(' ');

/**
 * Assigning the value fires nothing by itself. The slider hears of the move only through these two
 * events.
 */
function moveSlider(place: number): void {
  const input = find('time_slider')!.element.querySelector('input')!;
  input.value = String(place);
  for (const event of ['input', 'change']) input.dispatchEvent(new Event(event, { bubbles: true }));
}

test('the questionnaire shows the stored days, and the best time until the user chooses another', async () => {
  setKnown({ user_id: null });
  QVApp.preferences.setPreference('quorva_managed_schedule', { text: '0' });
  const { scheduleQuestionsPane, showWeeklyTime } = QVApp.settings;
  await open('time_slider', scheduleQuestionsPane());
  const best = 'total_time_available 150';
  // Painting the slider sends the best time as an answer before any tap, which is why 150 leads
  // the list from here on.
  await vi.waitFor(() => expect([pressed('schedule_days'), sent()]).toEqual(['mon wed fri', [best]]));
  find('mon')!.element.click();
  find('sun')!.element.click();
  expect([pressed('schedule_days'), sent()]).toEqual(['wed fri sun', [best, 'mon 0', 'sun 1']]);

  const shown = () => find('slidervalue')!.element.querySelector('.first')!.textContent;
  localStorage.setItem('optimal_volume', '180');
  showWeeklyTime();
  await vi.waitFor(() => expect([shown(), sent().at(-1)]).toEqual(['180', 'total_time_available 180']));
  moveSlider(100);
  expect([shown(), sent().at(-1)]).toEqual(['905', 'total_time_available 905']);
  // The slider's value goes to 66 for the new best time, yet the 905 minutes the user chose are
  // still shown and nothing further is sent.
  localStorage.setItem('optimal_volume', '400');
  showWeeklyTime();
  await vi.waitFor(() => expect(find('time_slider', Slider)!.getValue()).toBe(66));
  expect([shown(), sent().at(-1)]).toEqual(['905', 'total_time_available 905']);
});

test('the usual weekly time of a visitor gives way to the best one, and never takes its place', async () => {
  setKnown({ user_id: null });
  QVApp.preferences.setPreference('quorva_managed_schedule', { text: '0' });
  // As each start leaves it.
  localStorage.setItem('optimal_volume', '109.5');
  const { scheduleQuestionsPane, showWeeklyTime } = QVApp.settings;
  await open('time_slider', scheduleQuestionsPane());
  const shown = () => find('slidervalue')!.element.querySelector('.first')!.textContent;
  const usual = 'total_time_available 109.5';
  // The time is rounded for display only: 109.5 shows as 110 but is sent as it is stored.
  await vi.waitFor(() => expect([shown(), sent()]).toEqual(['110', [usual]]));
  // The first round replaces the usual time with 160. The second puts 109.5 back into storage, and
  // neither the screen nor the answers may follow.
  for (const best of ['160', '109.5']) {
    localStorage.setItem('optimal_volume', best);
    showWeeklyTime();
    await vi.waitFor(() => expect([shown(), sent()]).toEqual(['160', [usual, 'total_time_available 160']]));
  }
});

/** The settings as far as the page needs them: a menu, the page, and what it leads to. */
async function openInSettings(id: string, page: Description): Promise<void> {
  const cards: Description = {
    type: 'carousel',
    id: 'training_settings_contents',
    items: [{}, { layout: 'fit', items: [page] }],
  };
  // The fixed height gives the page room to be laid out, as isSeen measures real heights.
  viewport.add({ id: 'training_settings', layout: 'fit', height: 844, items: [cards] });
  // The empty first card stands where the menu would be, so the page under test is the second, at
  // index 1.
  find('training_settings_contents', Carousel)!.setActive(1, false);
  await vi.waitFor(() => expect(find(id)).toBeTruthy());
}

/**
 * A hidden element has no height. One that is merely transparent still counts as seen, so the
 * minutes of rest days are checked by their opacity instead.
 */
const isSeen = (id: string) => find(id)!.bounds().height > 0;
const rows = (id: string) => find(id, RecordView)!.rowElements.map(row => row.textContent);
const choose = (id: string) => find(id)!.element.querySelector('input')!.click();

test('in the settings the week shows what the user manages: days, their minutes, muscles and cardio', async () => {
  await openInSettings('muscles_schedule_list', QVApp.settings.schedulePane('settings'));
  expect([isSeen('quorva_managed_schedule'), isSeen('schedule_days'), sent()]).toEqual([true, false, []]);
  choose('quorva_managed_schedule_0');
  // The questions beneath are painted only once they are shown, and that painting sends the week's
  // time.
  await vi.waitFor(() => expect(sent().at(-1)).toBe('total_time_available 150'));
  choose('self_mng_time_1');
  expect([isSeen('schedule_slider_options'), isSeen('days_time_available')]).toEqual([false, true]);
  // The 150 minutes of the week are split over three training days, 50 each, and the days are sent
  // before the choice itself.
  expect(sent().slice(-4)).toEqual(['mon 1 50', 'wed 1 50', 'fri 1 50', 'self_mng_time 1']);

  find('tue')!.element.click();
  const field = find('time_available_tue', KeypadField)!;
  for (const digit of '45') field.type(digit);
  field.fire('action');
  // Each of the two digits started its own delayed entry. Confirming finishes both at once, and
  // both read the complete 45, so the same answer goes out twice.
  expect(sent().slice(-2)).toEqual(['tue 1 45', 'tue 1 45']);
  find('mon')!.element.click();
  // The first answer brings its code along, which takes a while on a busy machine.
  await vi.waitFor(() =>
    expect(rows('muscles_schedule_list')).toEqual(
      ['tuesday', 'wednesday', 'friday'].map(day => `shell_days_${day}basic_words_all`),
    ),
  );
  // What was typed stays where the choice goes back and forth.
  const answers = sent().length;
  // Tuesday's 45 and the 50 each of Wednesday and Friday make 145 for the week. Going back to the
  // days sends no new minutes, since theirs still hold.
  choose('self_mng_time_0');
  choose('self_mng_time_1');
  expect(sent().slice(answers)).toEqual(['total_time_available 145', 'self_mng_time 0', 'self_mng_time 1']);
  // Also when another day joins them meanwhile.
  choose('self_mng_time_0');
  find('sat')!.element.click();
  choose('self_mng_time_1');
  // The slice skips the three answers checked above. Saturday comes with 30 minutes, and no other
  // day is sent again.
  expect(sent().slice(answers + 3)).toEqual(['self_mng_time 0', 'sat 1 30', 'self_mng_time 1']);
  find('sat')!.element.click();
  const opacity = (day: string) => find(`time_available_${day}`)!.element.style.opacity;
  expect([opacity('mon'), opacity('tue')]).toEqual(['0', '1']);

  // The text is the weekday counted from Monday as 1, so 2 puts the chest on Tuesday, the first
  // row, and Wednesday's row must stay without it.
  QVApp.preferences.giveAnswer({ type: 'chest', kind: 'muscles_schedule', text: 2, is_on: true });
  await vi.waitFor(() => {
    const [tuesday, wednesday] = find('muscles_schedule_list', RecordView)!.rowElements;
    expect([tuesday, wednesday].map(row => row!.querySelectorAll('[src*="/chest."]').length)).toEqual([1, 0]);
  });
  const cardio = document.querySelector<HTMLSelectElement>('#cardio_day_fri_select')!;
  cardio.value = 'HIIT';
  cardio.dispatchEvent(new Event('change', { bubbles: true }));
  expect([sent().at(-1), cardio.previousElementSibling!.textContent]).toEqual([
    'cardio_day_fri HIIT true',
    'settings_option_cardio_type_hiit',
  ]);

  // Keys and screen readers come to it, too.
  find('muscles_schedule_list', RecordView)!.rowElements[1]!.querySelector('button')!.click();
  const cards = find('training_settings_contents', Carousel)!;
  expect([cards.activeItem?.id, isSeen('muscle_map_individual_day_wed')]).toEqual([
    'muscles_schedule_container',
    true,
  ]);
  // As when the server refuses a muscle: what is stored changes without a tap on the body.
  const marked = () => QVApp.bodymaps.maps.selectedMuscles('individual_day_wed');
  // Wednesday is day 3. The chest is added and then removed in the store, and the open body has to
  // follow both ways.
  for (const muscles of [['chest'], []]) {
    const is_on = muscles.length > 0;
    QVApp.preferences.giveAnswer({ type: 'chest', kind: 'muscles_schedule', text: 3, is_on });
    await vi.waitFor(() => expect(marked()).toEqual(muscles));
  }
});

test('"nothing else" needs a muscle on this very map', async () => {
  viewport.add({ id: 'sore', content: QVApp.bodymaps.maps.muscleMap('sore') });
  // A chest marked on a different map must not satisfy the check on the page under test.
  QVApp.bodymaps.maps.toggleMuscle('muscle_mapsore_chest_');
  await openInSettings(
    'user_muscle_control',
    musclesPane(() => {}),
  );
  const chest = await vi.waitFor(() => {
    const found = document.getElementById('muscle_mapoverall_focus_tap_chest_1');
    expect(found).toBeTruthy();
    return found!;
  });
  choose('user_muscle_control_1');
  // The refused choice springs back to the first option and opens one box. The final list of
  // answers shows that nothing was sent for it.
  expect([find('user_muscle_control_0', RadioField)!.getValue(), openBoxes().length]).toEqual([true, 1]);
  openBoxes()[0]!.hide();
  chest.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  choose('user_muscle_control_1');
  expect(sent()).toEqual(['chest 1 hey', 'user_muscle_control 1']);
});

test('the best weekly time is the one for the newest levels, and only a number', async () => {
  // Holds the resolver of each request, so that the test can answer them in any order it likes.
  const answers: ((reply: { ok: boolean; text: string }) => void)[] = [];
  const post = vi.fn(() => new Promise(answer => answers.push(answer)));
  standIn({ net: { post } });
  for (const _ of [1, 2, 3]) void QVApp.settings.downloadBestTime();
  await vi.waitFor(() => expect(answers).toHaveLength(3));
  const stored = async (request: number, text: string) => {
    answers[request]!({ ok: true, text });
    // The download goes on in promise callbacks after its reply. A timer runs after those, so
    // storage is read once they are through.
    await new Promise(done => setTimeout(done));
    return localStorage.getItem('optimal_volume');
  };
  // The newest request brings no number, so 150 stays and the older request 1 may still count. Its
  // 109.6 is rounded to 110. Request 0 is older than the one just taken, so its 90 is dropped.
  expect(await stored(2, '<html>')).toBe('150');
  expect(await stored(1, '"109.6"')).toBe('110');
  expect(await stored(0, '90')).toBe('110');
});
