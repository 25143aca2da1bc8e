/*
 * Runs the dashboard in a browser page against a server that the tests play themselves. Requests
 * with a body wait in `replies` until a test answers them, so a test decides which reply comes
 * first, fails or is broken. Most tests go through open, which leaves one request pending, and
 * answer, which settles the newest one and waits for the page to follow. The neighbours of the
 * dashboard are bound anew before each test, but the app itself lives on from test to test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { QVApp } from '../app';
import { setViewedDay } from '../common/days';
import type { Reply } from '../platform/http';
import { find, openBoxes } from '../platform/screen';
import { removeStored, writeStored } from '../platform/storage';
import type { DashboardData } from './dashboard_data';

const today = '2026-03-09';

/**
 * Holds a function per request in the order they were sent, so replies[1] answers the second one.
 * A reply is a 200 unless it says `ok: false`, which makes it a 500.
 */
let replies: ((reply: Partial<Reply>) => void)[];
const offerWearables = vi.fn();
const whenServerIsWell = vi.fn();

/**
 * Two entries are awkward on purpose: the first radar area has a name that would become an image
 * if it were put in as HTML, and exercise_types breaks off in the middle of its JSON. The pie's
 * 30, 10 and 10 make shares of 60%, 20% and 20%.
 */
const data: DashboardData = {
  train: {
    '2026-03-08': { value: 45, sleep: { value: 'sleep_dep' } },
    [today]: { value: 30 },
  },
  calories: { [today]: { value: 1800 } },
  sleep: null,
  steps: null,
  radar_data: [
    { area: '<img src=x onerror=alert(1)>', value: 100 },
    { area: 'strength', value: 150 },
    { area: 'aerobic', value: 50 },
  ],
  exercise_types: '[{"Date": "2026-03-0',
  muscle_grades: { glutes: 1 },
  nutrition_pie:
    '{"label": "Carbs", "value": 30}, {"label": "Fats", "value": 10}, {"label": "Protein", "value": 10}',
};

// The mocks outlive a test, so their calls are cleared for the counts to start at zero. The stored
// tooltip date makes the history open at its latest day; a test that wants the other case removes
// it.
beforeEach(() => {
  vi.clearAllMocks();
  replies = [];
  setViewedDay(today, today);
  writeStored('registration_date', '2026-01-01');
  writeStored('dashboard_showed_tooltip', '2026-01-01');
  // A request without a body gets an empty 200 at once and never enters `replies`, so it does not
  // disturb the counts that the tests wait for.
  vi.stubGlobal('fetch', (_address: string, { body }: RequestInit) => {
    // Whether the server is there.
    if (!body) return Promise.resolve(new Response());
    return new Promise(resolve =>
      replies.push(({ ok = true, text }) => resolve(new Response(text, { status: ok ? 200 : 500 }))),
    );
  });
  bindWith({
    net: {
      reportUsage: vi.fn(),
      reportScroll: vi.fn(),
      isOnline: () => true,
      // Resolves at once, so that no download is held up by writes.
      whenWritesArrived: async () => {},
      hasUnsentWrites: () => false,
      whenServerIsWell,
    },
    health: { areStepsCounted: () => false, offerWearables },
    notifications: { showInsightsIn: vi.fn(), closeInsights: vi.fn(), closeInsight: vi.fn() },
  });
});

/**
 * Gives null both when the dashboard is not there and when nothing in it matches.
 */
const query = (selector: string) => find('dashboard')?.query(selector) ?? null;
const pressed = () => query('[aria-pressed="true"]')?.id;
const days = () => [...(find('dashboard')?.element.querySelectorAll<HTMLElement>('.history_day') ?? [])];
const tap = (selector: string) => query(selector)!.click();

/**
 * Leaves exactly one request unanswered and some bars on the page, which may still be those of an
 * earlier test.
 */
async function open(): Promise<void> {
  QVApp.dashboard.openDashboard('train');
  // The first time the panel's code has to come.
  await vi.waitFor(() => expect(replies.length === 1 && days().length).toBeTruthy());
}

/**
 * Settles the newest request, so an older one has to be answered through `replies` directly. It
 * needs a `train` history on view, since it waits until there are as many bars as `train` has
 * days.
 */
async function answer(dashboard_data: DashboardData): Promise<void> {
  replies.at(-1)!({ text: JSON.stringify({ dashboard_data }) });
  await vi.waitFor(() => expect(query('#dashboard_muscle_map svg')).not.toBeNull());
  // Until then the page shows the days of the test before.
  await vi.waitFor(() => expect(days()).toHaveLength(Object.keys(dashboard_data.train!).length));
}

// The first two tests see the app before any reply has come.

test('without any reply it says so once, and goes back to the insights', async () => {
  await open();
  // A reply that is no JSON leads to a second request without a message; the box comes after that
  // one fails as well.
  replies[0]!({ text: '<html>Error</html>' });
  await vi.waitFor(() => expect(replies).toHaveLength(2));
  expect(openBoxes()).toHaveLength(0);
  replies[1]!({ ok: false });
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  expect(pressed()).toBe('category_rec_changes');
});

test('the history waits for the reply; then a broken chart shows a sample, and a name is a name', async () => {
  await open();
  expect([query('.is_waiting') !== null, query('.sample_data'), openBoxes().length]).toEqual([true, null, 0]);
  await answer(data);
  expect(days()).toHaveLength(2);
  await vi.waitFor(() => expect(query('#dashboard_exercise_type_stacked_bars svg')).not.toBeNull());
  // The cut-off JSON costs its own chart alone: the page still draws it, marked as a sample.
  const samples = [...query('#dashboard_tier3_charts')!.querySelectorAll('.sample_data')].map(
    each => each.id,
  );
  expect(samples).toEqual([
    'dashboard_chart_seed_planar_map',
    'dashboard_chart_seed_exercise_type_stacked_bars',
  ]);
  // The capital S shows that the name went through the capitals for chart names and came out as
  // text; the next line makes sure that no element grew from it.
  expect(query('#dashboard_exercise_type_radar')!.textContent).toContain('<img Src=x');
  expect(query('#dashboard_exercise_type_radar img')).toBeNull();
});

test('the bar nearest the finger tells its day and what was changed', async () => {
  // Gives the words for the change and the month. The unit has none here, so its key stands in the
  // note.
  globalThis.s = { adaptation_quality_sleep_dep: 'Reduced Workout', shell_months_march: 'March' };
  await open();
  await answer(data);
  const { left, top } = days()[0]!.getBoundingClientRect();
  const holder = query('#longitudinal_meta_bar_chart_container')!;
  // The click lands 8 px left of the first bar, outside it, and still has to choose it.
  holder.dispatchEvent(new MouseEvent('click', { clientX: left - 8, clientY: top + 2 }));
  const words = query('.history_note')!.textContent!.replace(/\s+/g, ' ').trim();
  expect(words).toBe('45 measurements_min Mar 08, 2026 Reduced Workout');
  // Puts the finger down at x = 10 and moves it once, then tells whether the first bar, chosen by
  // the click before, is still the chosen one.
  const slide = (clientX: number, clientY: number) => {
    holder.dispatchEvent(new PointerEvent('pointerdown', { clientX: 10, clientY: top }));
    holder.dispatchEvent(new PointerEvent('pointermove', { clientX, clientY, buttons: 1 }));
    return days()[0]!.matches('.is_chosen');
  };
  const last = days().at(-1)!.getBoundingClientRect().right;
  // The first move goes further down than across, as in scrolling, and leaves the choice alone.
  // The second goes straight across to the last bar and takes the choice with it. The order
  // counts, as the second one changes what the first relies on.
  expect([slide(last, top + 2 * last), slide(last, top)]).toEqual([true, false]);
});

test('the arrow keys lead from bar to bar, and say its day', async () => {
  await open();
  await answer(data);
  const bars = query('[role="slider"]')!;
  const press = (key: string) => {
    bars.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
    return bars.ariaValueText;
  };
  // The presses run from left to right: from 30 to 45, then once more at the first bar, where the
  // choice stays, then End back to the latest.
  const [latest, ...others] = [bars.ariaValueText, press('ArrowLeft'), press('ArrowLeft'), press('End')];
  expect(latest).toContain('30');
  expect(others).toEqual([expect.stringContaining('45'), others[0], latest]);
  expect(query('.history_note')!.textContent).toContain('30');
});

test('a history opens at the latest day, on the first day at the latest that tells of a change', async () => {
  // Without this entry the history opens at the latest day with a change: of the 6th and 7th that
  // is the 7th, with 46, though the 8th has a newer value.
  removeStored('dashboard_showed_tooltip');
  const changed = { value: 45, sleep: { value: 'sleep_dep' } };
  const train = {
    '2026-03-06': changed,
    '2026-03-07': { ...changed, value: 46 },
    '2026-03-08': { value: 47 },
  };
  await open();
  await answer({ ...data, train });
  expect(query('.history_note')!.textContent).toContain('46');
  writeStored('dashboard_showed_tooltip', '2026-01-01');
  // Not awaited, because the download cannot finish before the test has answered the request it
  // sends.
  void QVApp.dashboard.downloadCharts();
  await vi.waitFor(() => expect(replies).toHaveLength(2));
  // Today's 0 is passed over, so the note stays with the 47 of the day before.
  await answer({ ...data, train: { ...train, [today]: { value: 0 } } });
  await vi.waitFor(() => expect(query('.history_note')!.textContent).toContain('47'));
});

test('what the user reads of a day stays when newer data come', async () => {
  await open();
  await answer(data);
  const { left, top } = days()[1]!.getBoundingClientRect();
  const holder = query('#longitudinal_meta_bar_chart_container')!;
  holder.dispatchEvent(new MouseEvent('click', { clientX: left + 2, clientY: top + 2 }));
  expect(query('.history_note')!.textContent).toContain('30');
  void QVApp.dashboard.downloadCharts();
  await vi.waitFor(() => expect(replies).toHaveLength(2));
  // The number of bars stays at two, so waiting for the bars would not show that the new data are
  // in; the wait for 35 does.
  replies[1]!({
    text: JSON.stringify({ dashboard_data: { ...data, train: { ...data.train, [today]: { value: 35 } } } }),
  });
  await vi.waitFor(() => expect(query('.history_note')!.textContent).toContain('35'));
});

test('a later reply changes what is new in it, and nothing else', async () => {
  await open();
  await answer(data);
  // Keeps the elements themselves: toBe compares identity, so a chart that was drawn again would
  // differ even if it looked the same.
  const before = [query('#dashboard_muscle_map svg'), query('#dashboard_exercise_type_radar svg')];
  const small_chart = query('#category_number_calories svg');
  expect(small_chart).not.toBeNull();
  void QVApp.dashboard.downloadCharts();
  await vi.waitFor(() => expect(replies).toHaveLength(2));
  const radar_data = [{ area: 'speed', value: 100 }];
  await answer({ ...data, radar_data, train: { [today]: { value: 60 } } });
  await vi.waitFor(() => expect(query('#dashboard_exercise_type_radar')!.textContent).toContain('Speed'));
  expect(days()).toHaveLength(1);
  expect(query('#dashboard_muscle_map svg')).toBe(before[0]);
  expect(query('#category_number_calories svg')).toBe(small_chart);
  expect(query('#dashboard_exercise_type_radar svg')).not.toBe(before[1]);
});

test('a reply that has been overtaken changes nothing', async () => {
  await open();
  void QVApp.dashboard.downloadCharts();
  await vi.waitFor(() => expect(replies).toHaveLength(2));
  // Answers the second request while the first is still open; the older reply then arrives last.
  await answer(data);
  replies[0]!({ text: JSON.stringify({ dashboard_data: { ...data, train: { [today]: { value: 5 } } } }) });
  // Nothing visible is expected to happen, so there is nothing to wait for but a little time in
  // which a wrong update would show. The late reply has one day, so two bars mean it was ignored.
  await new Promise(resolve => setTimeout(resolve, 20));
  expect(days()).toHaveLength(2);
});

test('what was logged without reception is in the open charts once the server answers again', async () => {
  await open();
  await answer(data);
  void QVApp.dashboard.downloadCharts();
  // The download is tried twice, and both attempts have to fail before the dashboard asks to be
  // told when the server is well.
  for (const place of [1, 2]) {
    await vi.waitFor(() => expect(replies).toHaveLength(place + 1));
    replies[place]!({ ok: false });
  }
  await vi.waitFor(() => expect(whenServerIsWell).toHaveBeenCalledOnce());
  // Plays the server's recovery by calling the function that the dashboard handed over, which
  // sends the fourth request.
  whenServerIsWell.mock.calls[0]![0]();
  await vi.waitFor(() => expect(replies).toHaveLength(4));
  await answer({ ...data, train: { [today]: { value: 75 } } });
  await vi.waitFor(() => expect(query('.history_note')!.textContent).toContain('75'));
});

test('tabs that are tapped quickly leave nothing of each other, and steps are offered a source once', async () => {
  await open();
  await answer(data);
  // The taps follow each other without a pause, so charts of the earlier tabs may still be on
  // their way when the calories open.
  for (const tab of ['steps', 'train', 'steps', 'calories']) tap(`#category_number_${tab}`);
  await vi.waitFor(() => expect(query('#dashboard_nutrients_stacked svg')).not.toBeNull());
  const charts = [...find('dashboard')!.element.querySelectorAll('.dashboard_chart_seed')].map(
    ({ id }) => id,
  );
  expect(charts.filter(id => !id.includes('nutri'))).toEqual([]);
  expect(offerWearables).toHaveBeenCalledTimes(1);
  expect(query('.ring_share')!.textContent).toBe('20%');
  // A click on the first slice, the carbs, moves the figure to 30 of 50.
  query('.ring_slice')!.dispatchEvent(new MouseEvent('click'));
  expect(query('.ring_share')!.textContent).toBe('60%');
});
