import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../../tests/neighbours';
import { answerWith } from '../../../tests/stand_ins';
import { setKnown } from '../../common/device';
import { startFlags } from '../../common/device/flags';
import { findStore } from '../../platform/data';
import type { Reply } from '../../platform/http';
import { moment } from '../../platform/moment';
import { type Container, find, List, viewport } from '../../platform/screen';
import { moveClock, stopClock } from '../../platform/tasks';
import { change } from '../../training/session/session';
import { closeCheck, openCheck } from '../../training/session/steps';
import * as notifications from '../index';
import { createInsightStores, type Insight } from '../records';
import { explainAnswer } from './answered';
import { downloadFirstInsights, downloadInsights, downloadSingle } from './downloads';
import { endCoursePlace } from './insight_order';
import { openInsights } from './insights_tab';

/**
 * Also the answer for a script that has no entry in `replies`, so a test that says nothing about a
 * request lets it fail.
 */
const lost: Reply = { ok: false, status: 0, text: '' };
const ok = (text: string): Reply => ({ ok: true, status: 200, text });
const list_script = 'notifications_display_all_mobile';

/** What the server answers, by script. */
let replies: Record<string, Reply> = {};
/**
 * Scripts in the order in which they were asked for. It is emptied by its length, as `post` keeps
 * pushing to this same array.
 */
const asked: string[] = [];
const showInsightCount = vi.fn();
let tab = 'training';
let is_online = true;
const whenServerIsBack = vi.fn();

/**
 * `more` is spread last, so it can override `viewed`, which otherwise is the text '0' and not a
 * number.
 */
const insight = (template_id: string, more: object = {}) => ({ template_id, viewed: '0', ...more });
/**
 * Read from the store, not from the screen: the place kept for the course counts here as '184'
 * even while no course has come.
 */
const listed = () =>
  findStore<Insight>('notifications_list')!
    .records()
    .map(record => record.get('template_id'));
/**
 * Holds a row for each record, drawn or not; a row still to be filled has no child nodes.
 */
const cards = () => find('notifications_list', List)!.rowElements;

async function openList(): Promise<void> {
  viewport.removeAll();
  notifications.showInsightsIn(
    viewport.add({ layout: 'vertical', full_screen: true, items: [] }) as Container,
  );
  // The list need not be there when `showInsightsIn` returns, so its id is waited for.
  await vi.waitFor(() => expect(find('notifications_list')).toBeTruthy(), { timeout: 5000 });
}

beforeEach(() => {
  stopClock();
  asked.length = 0;
  showInsightCount.mockClear();
  tab = 'training';
  is_online = true;
  setKnown({ current_lang: 'en', user_id: '7' });
  startFlags();
  const post = async (script: string) => {
    asked.push(script);
    return { ...(replies[script] ?? lost), asked_at: moment() };
  };
  bindWith({
    ui: {
      showInsightCount,
      // Read anew at each call, as is `is_online`, so a test can switch tab or connection halfway
      // by assigning the variable.
      opened: () => ({ tab, over: [] }),
    } as object,
    workout: {
      isTrainingOpen: () => true,
      areCardsInFront: () => false,
    } as object,
    dashboard: { refreshInsightsTab: () => {}, openDashboard: () => {} },
    net: {
      post,
      postWithRetry: post,
      reportUsage: () => {},
      probeServer: () => {},
      isOnline: () => is_online,
      whenServerIsBack,
    },
  });
  createInsightStores();
  // Whether the course is awaited is kept in a module variable that outlives a test. Left on, it
  // would put a place for the course into the next test's list.
  endCoursePlace();
});

test('of a year of insights only those near the reader are drawn, and no finger gets ahead of them', async () => {
  const sent = Array.from({ length: 190 }, (_, place) =>
    insight(String(place + 1), { long_text: 'Rest. '.repeat(60) }),
  );
  replies = { [list_script]: ok(JSON.stringify(sent)) };
  await downloadInsights();
  await openList();
  const list = find('notifications_list', List)!;
  const drawn = () => cards().filter(card => card.hasChildNodes()).length;
  // After the first 300 ms a step of two cards can follow every 16 ms, so five seconds have room
  // for nearly 300 steps, more than 190 cards need. Staying under 60 therefore shows that the
  // distance to the reader stops the filling, not the time.
  moveClock(5000);
  expect(drawn()).toBeLessThan(60);
  const furthest = () => list.greatestOffset.top - list.scrollOffset.top;
  while (drawn() < 190) {
    // Filling goes on until more than four screens lie ahead, so a jump of three must not reach
    // the end. The wait below asks for more than three screens again before the next jump, unless
    // all 190 are drawn; the browser reports the scrolling later, hence the waiting.
    list.scrollTo({ top: list.scrollOffset.top + 3 * innerHeight });
    expect(furthest()).toBeGreaterThan(0);
    await vi.waitFor(() => {
      moveClock(500);
      expect(drawn() === 190 || furthest() > 3 * innerHeight).toBe(true);
    });
  }
});

test('the last list stands until the server sends another; a reply that is none changes nothing', async () => {
  // Entries that are no insight, null and {}, are dropped one by one without spoiling the rest,
  // while an unknown template stays and later shows an empty title.
  replies = { [list_script]: ok(JSON.stringify([insight('2'), null, {}, insight('no such template')])) };
  await downloadInsights();
  for (const reply of [lost, ok('<html>Sign in to the hotel</html>'), ok('null'), ok('{"error":1}')]) {
    replies[list_script] = reply;
    await downloadInsights();
  }
  expect(listed()).toEqual(['2', 'no such template']);
  // New stores filled by `load` hold just what was put into the phone's storage, so the cards
  // below prove that the list was saved and outlived the four bad replies.
  createInsightStores();
  findStore('notifications_list')!.load();
  await openList();
  expect(cards().map(card => card.querySelector('h2')!.textContent)).toEqual(['Goal - Gain Muscle', '']);
  expect(cards()[0]!.querySelector('img')!.src).toContain('goal_bulk.png');
  // An empty array is a proper list, unlike 'null' or an error object, and so it does clear what
  // was there.
  replies[list_script] = ok('[]');
  await downloadInsights();
  expect(cards()).toHaveLength(0);
});

test('the number on the tab counts what is new and the course to come', async () => {
  const insights = [insight('1'), insight('2'), insight('64', { viewed: '1' })];
  replies = { [list_script]: ok(JSON.stringify(insights)) };
  viewport.removeAll();
  await downloadInsights();
  moveClock(2000);
  // Insights 1 and 2 are new and 64 is seen, which makes two; the course to come is the third.
  expect(showInsightCount).toHaveBeenLastCalledWith(3);
});

test('who reads the insights is shown no number, and what comes late was seen, too', async () => {
  replies = { [list_script]: ok(JSON.stringify([insight('1')])) };
  tab = 'insights';
  openInsights();
  showInsightCount.mockClear();
  await downloadInsights();
  moveClock(2000);
  expect(showInsightCount).not.toHaveBeenCalled();
  expect(findStore<Insight>('notifications_list')!.at(0)!.get('viewed')).toBe(1);

  tab = 'training';
  // Not awaited yet, so that the tab is opened between request and reply. The insight arrives with
  // `viewed` '0' but must count as seen; otherwise the number below would be 2.
  const late = downloadInsights();
  openInsights();
  await late;
  moveClock(2000);
  // The course is still to come.
  expect(showInsightCount).toHaveBeenLastCalledWith(1);
});

test('an empty list says why only as long as that is so, and fills when the connection is back', async () => {
  is_online = false;
  replies = {};
  findStore('notifications_list')!.replaceAll();
  await openList();
  const words = () => find('notifications_list', List)!.element.textContent;
  expect(words()).toContain('dialogs_no_internet_connection');
  is_online = true;
  replies = { [list_script]: ok(JSON.stringify([insight('2')])) };
  // Calls what the screen handed over when it was built offline. It refreshes the list at once, so
  // the words about the connection must be gone before any reply has come.
  whenServerIsBack.mock.lastCall![0]();
  expect(words()).not.toContain('dialogs_no_internet_connection');
  await vi.waitFor(() => expect(words()).toContain('Goal - Gain Muscle'));
});

// Both cases leave the list as empty as before. `refreshInsightsList` must redraw it all the same,
// which is why it skips equal lists only if they hold something; else the awaited shapes would
// stay. The second wording is what `emptyMessage` shows when it is given no text.
test.each([
  ['is refused', lost, 'dialogs_body_text_basic_error'],
  ['comes empty', ok('[]'), 'basic_words_no_none'],
])('a first list that %s is no longer awaited', async (_, reply, words) => {
  replies = { [list_script]: reply };
  findStore('notifications_list')!.replaceAll();
  await openList();
  await downloadInsights();
  const { element } = find('notifications_list', List)!;
  expect(element.querySelector('.awaited_insight')).toBeNull();
  expect(element.querySelector('.empty_message')!.textContent).toBe(words);
});

test('a list that was refused can be asked for again', async () => {
  replies = { [list_script]: lost };
  findStore('notifications_list')!.replaceAll();
  await openList();
  await downloadInsights();
  replies = { [list_script]: ok(JSON.stringify([insight('2')])) };
  find('notifications_list', List)!.query('.q-again')!.click();
  // The button asks for the course as well, whose place stands on top, so the insight is looked
  // for in the last card.
  await vi.waitFor(() => expect(cards().at(-1)?.textContent).toContain('Goal - Gain Muscle'));
});

test('somebody new whose answers did not get through has the first insights at the next look', async () => {
  const bulk_script = 'notifications_display_bulk';
  replies = { [bulk_script]: lost, [list_script]: ok('[]') };
  findStore('notifications_list')!.replaceAll();
  await downloadFirstInsights();
  await openList();
  expect(find('notifications_list', List)!.element.textContent).toContain('dialogs_body_text_basic_error');
  replies = { [bulk_script]: ok(''), [list_script]: ok(JSON.stringify([insight('2')])) };
  // The test itself asks for nothing here: opening the tab has to make up for the answers that
  // were lost and then bring the list.
  openInsights();
  await vi.waitFor(() => expect(cards().at(-1)?.textContent).toContain('Goal - Gain Muscle'));
});

test('what was new when the tab was opened is marked, though it counts as seen', async () => {
  replies = { [list_script]: ok(JSON.stringify([insight('1'), insight('64', { viewed: '1' })])) };
  await downloadInsights();
  // With this entry the course counts as had, so no place for it is added and exactly two cards
  // are compared below.
  localStorage.setItem('viewed_quorva_101_full', '2026-03-08');
  openInsights();
  await openList();
  // Opening the tab has already set `viewed` to 1 on the first insight, but `cardOf` leaves out
  // the class while `isNew` still holds. The next opening ends that, and the same card is then
  // marked as seen.
  expect(cards().map(card => card.querySelector('.viewed_list_item') === null)).toEqual([true, false]);
  openInsights();
  await openList();
  expect(cards()[0]!.querySelector('.viewed_list_item')).not.toBeNull();
});

test('praise for a workout waits until the question after it is answered', async () => {
  replies = {
    notifications_display_single: ok(JSON.stringify([insight('64', { short_text: 'Done!' })])),
  };
  const said = () => findStore<Insight>('notification_single')!.records();
  const occasion = { type: '', text: '', category: '', category_2nd_tier: '' };
  setKnown({ device_type: 'Tablet' });
  change(openCheck('postworkout'));
  viewport.add({ id: 'main_view' });
  await downloadSingle({ text_explanation_key: 'completed_workout', ...occasion });
  // A whole minute changes nothing while the check is open; once it is closed, a second is enough.
  // So it is the question that holds the praise back, not a delay.
  moveClock(60_000);
  expect(said()).toHaveLength(0);
  change(closeCheck);
  moveClock(1000);
  expect(said()[0]!.get('group_title')).toBe('Workout Completed!');
});

test('after many answers that have waited for a connection the list is asked for once', async () => {
  replies = { [list_script]: ok('[]'), notifications_display_single: ok('[]') };
  for (let answer = 0; answer < 12; answer++) {
    explainAnswer(answerWith({}));
    // Each round expects exactly one more request, so a list asked for between the answers would
    // break the count. The rounds are 100 ms apart, and the list follows only in the pause after
    // the last one.
    await vi.waitFor(() => expect(asked).toHaveLength(answer + 1));
    moveClock(100);
  }
  moveClock(2000);
  await vi.waitFor(() => expect(asked).toContain(list_script));
  moveClock(10_000);
  expect(asked.filter(script => script === list_script)).toHaveLength(1);
});

test('the course is asked for until the server has answered, and comes first', async () => {
  const single = 'notifications_display_single';
  const course = insight('184', { long_text: 'Welcome' });
  replies = { [list_script]: ok(JSON.stringify([insight('15'), insight('2'), course])) };
  await downloadInsights();
  await openList();
  // Sent as 15, 2, 184. The course is in tier 1, the goal in tier 2, and 15 falls into tier 3 as
  // its group has no tier of its own.
  expect(listed()).toEqual(['184', '2', '15']);
  const { addCourse } = await import('./course');
  await addCourse();
  expect(localStorage.getItem('viewed_quorva_101_full')).toBeNull();
  replies[single] = ok(JSON.stringify([course]));
  asked.length = 0;
  // Two calls at once share one request, and the call after them sends none, as the course has
  // come by then. The failed try before must not count as had, or nothing would be asked here.
  await Promise.all([addCourse(), addCourse()]);
  await addCourse();
  expect(asked.filter(script => script === single)).toHaveLength(1);
  await vi.waitFor(() => expect(localStorage.getItem('set_first_insights_data')).toBe('YES'));
  expect(listed()[0]).toBe('184');
});

test('the course has its place on top, also when it fails to come, and then offers another try', async () => {
  const insights = [insight('15'), insight('17'), insight('2')];
  replies = { [list_script]: ok(JSON.stringify(insights)) };
  await downloadInsights();
  let answer = (_: Reply) => {};
  replies.notifications_display_single = new Promise<Reply>(resolve => {
    answer = resolve;
  }) as unknown as Reply;
  openInsights();
  await openList();
  // Insight 2 moves ahead as a goal, while 15 and 17 share a tier and keep the order in which they
  // were sent.
  expect(listed()).toEqual(['184', '2', '15', '17']);
  answer(lost);
  await vi.waitFor(() => expect(cards()[0]!.textContent).toContain('dialogs_body_text_basic_error'));
  // A new list replaces the records, but the course is still awaited, so its place is added again.
  // The store then holds four records and the storage three, because `saveInsights` takes the
  // place out while saving.
  await downloadInsights();
  expect(listed()).toEqual(['184', '2', '15', '17']);
  // Each under a random id
  expect(Object.keys(JSON.parse(localStorage.getItem('notifications_list_local')!))).toHaveLength(3);

  const course = insight('184', { long_text: 'Welcome' });
  replies = {
    [list_script]: ok(JSON.stringify([course, ...insights])),
    notifications_display_single: ok(JSON.stringify([course])),
  };
  // Gives up the place and asks for both list and course. The course is in both replies, so four
  // cards at the end mean that it was neither doubled nor left beside its old place.
  cards()[0]!.querySelector<HTMLElement>('.q-again')!.click();
  await vi.waitFor(() => expect(cards()[0]!.textContent).toContain('Welcome'));
  expect(cards()).toHaveLength(4);
});

test('to who has no other insight the lost course offers another try, too', async () => {
  replies = { [list_script]: ok('[]') };
  findStore('notifications_list')!.replaceAll();
  openInsights();
  await openList();
  // The place makes the list non-empty, so the words come from its card and not from `whyEmpty`.
  await vi.waitFor(() => expect(cards()[0]?.textContent).toContain('dialogs_body_text_basic_error'));
});

test('whoever reads further down stays there when more comes', async () => {
  const insights = ['15', '17', '18', '21', '22', '23', '24', '25', '26', '27'].map(id =>
    insight(id, { long_text: 'many words '.repeat(5) }),
  );
  replies = { [list_script]: ok(JSON.stringify(insights)) };
  await downloadInsights();
  await openList();
  // Lets the rows below the first three be filled, which gives the list the height to scroll to
  // 300.
  moveClock(1000);
  const list = find('notifications_list', List)!;
  list.scrollTo({ top: 300 });
  await vi.waitFor(() => expect(list.scrollOffset.top).toBe(300));
  const topOf = (place: number) => cards()[place]!.getBoundingClientRect().top;
  const [card, top] = [cards()[4], topOf(4)];
  await downloadInsights();
  // The very same element, not just an equal one: an unchanged list isn't drawn again under the
  // reader.
  expect(cards()[4]).toBe(card);
  replies = { [list_script]: ok(JSON.stringify([insight('64', { short_text: 'Done!' }), ...insights])) };
  await downloadInsights();
  expect(cards()).toHaveLength(11);
  // The new insight stands before the card being read, which moves from place 4 to 5 but must stay
  // where it was on the screen, within two pixels.
  expect(Math.abs(topOf(5) - top)).toBeLessThan(2);
});

test('what is cut opens whole over the list, and the back key shrinks it back', async () => {
  // 70 times 11 characters make 770, beyond the 650 that the list shows, so the footnote at the
  // end is cut off there and found only in the opened insight.
  const long_text = `<p>${'many words '.repeat(70)}</p><p id="footnote1">1) The source</p>`;
  const insights = [
    insight('64', { short_text: 'Short', long_text: '<p>enough</p>' }),
    insight('64', { short_text: 'Lead', long_text }),
  ];
  replies = { [list_script]: ok(JSON.stringify(insights)) };
  await downloadInsights();
  await openList();
  const [short, long] = cards();
  short!.click();
  expect(find('notification_expanded_list_panel')).toBeUndefined();
  expect(long!.textContent).not.toContain('The source');
  long!.querySelector<HTMLElement>('.read_more')!.click();
  expect(find('notification_expanded_list_panel')!.element.textContent).toMatch(/Lead.*The source/s);
  find('contextmenu')!.settings.back!.go(undefined);
  // The panel is still shrinking when the back action returns, so the clock is moved on in steps
  // until it is gone.
  await vi.waitFor(() => {
    moveClock(250);
    expect(find('notification_expanded_list_panel')).toBeUndefined();
  });
});
