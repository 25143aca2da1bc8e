/*
 * Puts the queue of unsent writes through lost requests, refusals, restarts and a full storage,
 * and checks what reaches the server, in which order and how often. Small helpers make a write for
 * one exercise, while `serverSets` and `phone.sent` show what became of it. A typical test sets
 * `fateOf` to fail, makes writes, lets the retry timers run with `pass`, then clears the fate and
 * looks at the account. After `reopen` the queue is empty until `readKeptWrites` has loaded what
 * the storage kept.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { SettingName } from '../../protocol';
import { type Fate, NodePhone } from '../../tests/node_phone';
import { type NetApp, startNet } from '../../tests/start_net';
import type { WriteKind } from './write_kind';

const day = '2026-03-09';
const sets_path = 'workouts_exercise_parameters_change_mobile_test2';
const add_path = 'workouts_exercise_search_add_mobile';
const delete_path = 'workouts_delete_exercise';

let phone: NodePhone<NetApp>;
let app: NetApp;

beforeEach(async () => {
  phone = new NodePhone(new Date(`${day}T10:00`).getTime());
  await reopen();
});

async function reopen(): Promise<void> {
  app = await phone.open(() => startNet(day));
}

/**
 * With `cut` a lost request fails at once. Where a test leaves it out, the request hangs without a
 * word until the app gives up on it.
 */
const offline: Fate = { lost: 'request', cut: true };
const refusing: Fate = { status: 500 };

function queued(kind: string) {
  return app.findStore<Record<string, unknown>>(`${kind}_store`)!.records();
}

function tick(ex_ord: number, reps: string, date = day, pause = 0): void {
  const protocol = { 1: { recorded: '1', reps } };
  const exercise = { ex_ord, ex_id: 187, date_holder: date, protocol_type: 'set_rep', modified_by_user: 2 };
  app.sendSets({ ...exercise, protocol }, pause);
}

function add(ex_ord: number, ex_id = 285): void {
  const sets = { 1: { recorded: '0', reps: '' } };
  app.sendAddedExercise({
    ex_id,
    ex_name: 'Squat',
    ex_ord,
    ex_type: 'power',
    date_holder: day,
    protocol_type: 'set_rep',
    protocol: sets,
    modified_by_user: 4,
    search_term: 'squ',
  });
}

/** As an earlier release kept it: the server isn't asked first. */
function remove(ex_ord: number): void {
  app.sendRemovedExercise(ex_ord, 0, day);
}

function serverSets(ex_ord: number): unknown {
  const exercises = phone.world.accounts[0]!.days[day]?.exercises;
  return exercises?.find(exercise => exercise.ex_ord === ex_ord)?.protocol;
}

test('a write that fails waits, and goes with the first answer of the server', async () => {
  phone.fateOf = () => offline;
  tick(3, '1');
  tick(3, '2');
  tick(3, '1', '2026-03-10');
  await phone.pass(1000);
  expect(queued('protocol_edited').map(record => record.get('date_holder'))).toEqual([day, '2026-03-10']);
  expect(app.isOnline()).toBe(false);

  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '2' } });
  expect(app.unsentCount()).toBe(0);
  expect(app.isOnline()).toBe(true);
});

test('a write that a silent line has swallowed goes as soon as the server answers again', async () => {
  phone.fateOf = () => ({ lost: 'request' });
  tick(3, '1');
  await phone.pass(18_000);
  phone.fateOf = () => ({});
  await phone.pass(12_000);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '1' } });
});

test('a write that was under way when the app closed goes at the next start', async () => {
  phone.fateOf = () => ({ lost: 'request' });
  tick(3, '1');
  await phone.pass(100);
  await reopen();
  // Nothing has been loaded yet, so the count is 0 although the storage holds the write.
  expect(app.unsentCount()).toBe(0);
  phone.fateOf = () => ({});
  app.readKeptWrites();
  expect(app.unsentCount()).toBe(1);
  app.replayWrites();
  await phone.pass(100);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '1' } });
});

test('a replay that gets no answers holds up no later one', async () => {
  phone.fateOf = () => offline;
  for (const ex_ord of [1, 2, 3, 4]) remove(ex_ord);
  // It waits behind the fourth removal, which has to wait for a place.
  add(4);
  await phone.pass(1000);
  app.replayWrites();
  await phone.pass(1000);
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  expect(app.unsentCount()).toBe(0);
  // Had the added exercise overtaken the removal of the same place, it would be missing here.
  expect(serverSets(4)).toEqual({ 1: { recorded: '0', reps: '' } });
});

test('a replay keeps its order and counts its replies', async () => {
  phone.fateOf = () => offline;
  tick(7, '1');
  remove(5);
  app.sendExcludedExercise(12);
  app.sendFinishedWorkout(day, 42);
  await phone.pass(100);
  app.writeStored('notifications_viewed_offline', '1');

  phone.requests.length = 0;
  phone.fateOf = path => (path === delete_path ? refusing : {});
  app.replayWrites();
  // All four are marked as failed once and are on their way, so all count as replayed. Afterwards
  // the count is 0 though the removal stays unsent: its second failure makes it rest for 5
  // seconds, and a resting write isn't counted.
  expect(app.readStored('upload_stored_data_count')).toBe('4');
  await phone.pass(200);
  expect(app.readStored('upload_stored_data_count')).toBe('0');
  // The writes were made in another order. A replay gives them the same failures and due time, and
  // the stable sort then leaves them in the order in which their kinds were defined.
  expect(phone.requests.slice(0, 4).map(request => request.path)).toEqual([
    'profile_exercise_exclusion_new',
    delete_path,
    sets_path,
    'workouts_record_mobile',
  ]);
  expect(phone.sent('workouts_record_mobile')).toMatchObject([
    { user_id: '100001', date_holder: day, duration: '42' },
  ]);
  expect(app.unsentCount()).toBe(1);
  expect(app.notifications.sendInsightsSeen).toHaveBeenCalledOnce();
});

test('a set changed while its write waits for its turn holds no later replay up', async () => {
  phone.fateOf = () => offline;
  for (const ex_ord of [1, 2, 3, 4, 5]) tick(ex_ord, '0');
  await phone.pass(1000);
  phone.fateOf = () => ({ there: 1000 });
  await phone.pass(5500);
  tick(5, '2');
  await phone.pass(5000);
  phone.fateOf = () => offline;
  tick(1, '2');
  await phone.pass(1000);
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  expect([serverSets(1), serverSets(5)]).toEqual(Array(2).fill({ 1: { recorded: '1', reps: '2' } }));
});

test('a page in place of a reply leaves the write where it is', async () => {
  phone.fateOf = () => ({ page: 'refused' });
  tick(3, '1');
  app.sendFinishedWorkout(day, 42);
  await phone.pass(1000);
  expect(app.unsentCount()).toBe(2);
  phone.fateOf = () => ({});
  await phone.pass(10_000);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '1' } });
  expect(phone.world.accounts[0]!.days[day]!.completed).toBe(true);
});

test('a write that the server refuses for good is tried ever more rarely, and holds nothing up', async () => {
  phone.fateOf = path => (path === delete_path ? refusing : {});
  remove(5);
  expect(app.hasUnsentWrites()).toBe(true);
  await phone.pass(2000);
  // The tries at 0 and about 1 second have both failed. From then on the write rests and no longer
  // counts as waiting, though it stays in the queue.
  expect(app.hasUnsentWrites()).toBe(false);
  tick(3, '1');
  await phone.pass(100);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '1' } });
  await phone.pass(3_600_000);
  // The rests grow from 1, 5, 10, 20, 40, 80 and 160 seconds to 300. Eight tries fit into the
  // first 316 seconds, and one per 300 seconds after that makes about 18 in the hour.
  expect(phone.sent(delete_path).length).toBeLessThan(25);
  phone.fateOf = () => ({});
  await phone.pass(300_000);
  expect(app.unsentCount()).toBe(0);
});

test.each<[string, Fate, boolean]>([
  ['had trouble', { status: 503 }, true],
  ['had too much to do', { status: 429 }, true],
  ['stood behind the page of a hotel', { status: 403, sentence: '<!doctype html>' }, true],
  ['said no', { status: 400 }, false],
])('where the server %s, its next answer ends the rest', async (_what, fate, is_ended) => {
  phone.fateOf = () => fate;
  for (const ex_ord of [3, 4, 5]) tick(ex_ord, '1');
  await phone.pass(1_200_000);
  phone.requests.length = 0;
  phone.fateOf = () => ({});
  void app.post('notifications_mark_as_viewed', { ...app.commonFields(), date_holder: day });
  await phone.pass(10_000);
  // After a plain no, the three writes stay and none is sent: that the server takes another
  // request says nothing about these. In the other cases each goes exactly once.
  expect([app.unsentCount(), phone.sent(sets_path).length]).toEqual(is_ended ? [0, 3] : [3, 0]);
});

test('a write that alone makes trouble goes a few times a minute at most, however much else is sent', async () => {
  phone.fateOf = path => (path === delete_path ? refusing : {});
  remove(5);
  for (let minute = 0; minute < 20; minute++) {
    for (const reps of ['1', '2', '3', '4', '5', '6']) {
      tick(3, reps);
      await phone.pass(10_000);
    }
  }
  // The 120 ticks are accepted ten seconds apart, and each could wake the refused removal. Such
  // trials keep 30 seconds between them, which makes about 40 in 20 minutes, plus the write's own
  // turns.
  expect(phone.sent(delete_path).length).toBeLessThan(60);
});

test.each([offline, refusing])(
  'a write that fails alone goes again after a second, then rests: %o',
  async fate => {
    phone.fateOf = path => (path === sets_path ? fate : {});
    tick(3, '1');
    const sent = [];
    // The looks come at 900, 1200 and 4200 ms: before the second try at about 1000 ms, after it,
    // and within the rest of at least 5 seconds that follows.
    for (const ms of [900, 300, 3000]) {
      await phone.pass(ms);
      sent.push(phone.sent(sets_path).length);
    }
    expect(sent).toEqual([1, 2, 2]);
  },
);

test('a write that is to go in a moment does, at whichever look at the clock that has gone on', async () => {
  const tasks = await import('../platform/tasks');
  const { steadyTime } = tasks;
  for (let change = 1; change < 10; change++) {
    let looks = 0;
    // The clock seems to move on by half a millisecond at look number `change`. With a pause of 1
    // ms the write then counts as due, since less than 1 ms is left; before, it does not. If one
    // pass over the queue took the time anew for each step, the write could be neither sent nor
    // given a timer.
    vi.spyOn(tasks, 'steadyTime').mockImplementation(() => steadyTime() + (++looks < change ? 0 : 0.5));
    tick(3, `${change}`, day, 1);
    vi.mocked(tasks.steadyTime).mockRestore();
    await phone.pass(500);
    expect(phone.sent(sets_path)).toHaveLength(change);
  }
});

test.each([
  ['breaks off on', 500, 60_000],
  ['says no to', 400, 300_000],
])(
  'a server that %s everything is asked rarely, and a long queue then goes at once',
  async (_, status, longest) => {
    for (let ex_ord = 0; ex_ord < 100; ex_ord++) {
      app.keepWrite('protocol_edited_store', { exPerfs: { 1: {} }, ex_ord, date_holder: day });
    }
    phone.fateOf = () => ({ status });
    app.replayWrites();
    await phone.pass(3_600_000, 200);
    // A hundred writes with rests of their own would make well over a thousand requests in an
    // hour. A failure puts the others of its kind off as well, so few go in each round.
    expect(phone.requests.length).toBeLessThan(150);
    phone.fateOf = () => ({});
    void app.post('notifications_mark_as_viewed', { ...app.commonFields(), date_holder: day });
    // After a 500 the accepted post makes the writes due at once. After a 400 it doesn't: one of
    // them has to reach its own turn, up to 300 seconds away, and its success frees the others.
    await phone.pass(longest);
    expect(app.unsentCount()).toBe(0);
  },
);

test('a refused write whose next turn comes in a tunnel goes at its end', async () => {
  phone.fateOf = () => refusing;
  tick(3, '1');
  await phone.pass(1000);
  expect(app.isOnline()).toBe(true);
  window.dispatchEvent(new Event('offline'));
  phone.fateOf = () => offline;
  // The next turn, about 5 seconds after the second refusal, falls into this minute without a
  // line.
  await phone.pass(60_000);
  window.dispatchEvent(new Event('online'));
  phone.fateOf = () => ({});
  await phone.pass(10_000);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '1' } });
});

test('loading the queue again while replies are due sends nothing twice', async () => {
  phone.fateOf = () => offline;
  add(9);
  await phone.pass(100);
  phone.fateOf = () => ({ back: 3000 });
  app.replayWrites();
  await phone.pass(1000);
  phone.requests.length = 0;
  // The request is out and its reply still 2 seconds off. What is read from the storage must not
  // pass for a new write, or the exercise would be sent twice.
  app.readKeptWrites();
  app.replayWrites();
  await phone.pass(5000);
  expect(phone.sent(add_path)).toEqual([]);
  expect(app.unsentCount()).toBe(0);
});

test('an added exercise reaches the server with its latest sets, whatever is under way', async () => {
  phone.fateOf = path => (path === add_path ? { there: 2000 } : {});
  add(9);
  await phone.pass(500);
  // The added exercise is still travelling. Both writes are about the same thing, so the sets wait
  // for it instead of arriving before the server knows the exercise.
  tick(9, '1');
  await phone.pass(5000);
  expect(serverSets(9)).toEqual({ 1: { recorded: '1', reps: '1' } });

  phone.fateOf = () => offline;
  add(31);
  tick(31, '1');
  tick(1, '1');
  await phone.pass(1000);
  expect(queued('protocol_edited').map(record => record.get('ex_ord'))).toEqual([31, 1]);
  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(serverSets(31)).toEqual({ 1: { recorded: '1', reps: '1' } });
  expect(app.unsentCount()).toBe(0);
});

test('an exercise that is removed before the server knew it does not come back', async () => {
  phone.fateOf = path => (path === add_path ? { there: 2000 } : {});
  add(30);
  await phone.pass(100);
  remove(30);
  add(30, 187);
  await phone.pass(10_000);
  const added = phone.world.accounts[0]!.days[day]!.exercises!.filter(each => each.ex_ord >= 30);
  expect(added.map(exercise => [exercise.ex_ord, exercise.ex_id])).toEqual([[30, 187]]);
});

test('a day reply that waits long for its turn undoes no set', async () => {
  const asked_at = app.moment();
  await phone.pass(100);
  tick(3, '1');
  await phone.pass(70_000);
  tick(4, '1');
  await phone.pass(100);
  const reply = [3, 4].map(ex_ord => ({ ex_ord, ex_id: 187, protocol: { 1: { recorded: '0' } } }));
  // The reply has both sets unrecorded, as it was asked for before them. The first was accepted 70
  // seconds ago, but still counts: what matters is that it came after `asked_at`, not how long
  // ago.
  const recorded = app.withLocalChanges(reply, day, asked_at).map(each => each.protocol);
  expect(recorded).toEqual([{ 1: { recorded: '1', reps: '1' } }, { 1: { recorded: '1', reps: '1' } }]);
  // The next reply knows both, also on a phone whose clock was put back meanwhile.
  const { stopClock } = await import('../platform/tasks');
  // Moments are compared by their `place`, not by the time of day, so going back an hour must not
  // make the accepted writes look newer than this reply.
  stopClock(phone.time - 3_600_000);
  expect(app.withLocalChanges(reply, day, app.moment())).toEqual(reply);
});

test('sets stay with their exercise when a new plan has put another one in its place', () => {
  phone.fateOf = () => offline;
  tick(3, '1');
  const planned_anew = [{ ex_ord: 3, ex_id: 285, protocol: { 1: { recorded: '0' } } }];
  expect(app.withLocalChanges(planned_anew, day, app.moment())).toEqual(planned_anew);
});

test('a long queue goes a few writes at a time', async () => {
  phone.fateOf = () => offline;
  for (let ex_ord = 0; ex_ord < 500; ex_ord++) {
    app.keepWrite('protocol_edited_store', {
      exPerfs: { 1: { recorded: '1' } },
      ex_ord,
      date_holder: day,
    });
  }
  phone.fateOf = () => ({});
  app.replayWrites();
  expect(phone.requests.length).toBeLessThan(10);
  await phone.pass(30_000);
  expect(app.unsentCount()).toBe(0);
});

test('in a full storage writes take the place of events and downloads, and survive the end of the app', async () => {
  phone.fateOf = () => offline;
  const pages = { id: 'pages', record: 'exclude_exercise', persistence: 'pages_local' };
  const store = app.createStore<{ ex_id: number }>({ ...pages, records: Array(50).fill({ ex_id: 1 }) });
  store.save();
  tick(3, '1');
  // From here nothing more fits. The second tick is no longer than the first, but the one for
  // exercise 4 needs room that has to come from something else in the storage.
  phone.storage.room = phone.storage.used;
  tick(3, '2');
  tick(4, '1');
  app.reportUsage('workout', 'tick');
  await phone.pass(1000);

  await reopen();
  phone.fateOf = () => ({});
  app.readKeptWrites();
  app.replayWrites();
  await phone.pass(1000);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '2' } });
  expect(serverSets(4)).toEqual({ 1: { recorded: '1', reps: '1' } });
});

test('sets that wait arrive also when the phone has wiped its storage meanwhile', async () => {
  phone.fateOf = () => offline;
  tick(3, '1');
  phone.storage.clear();
  // Making a write first looks for news from other tabs. Finding the storage empty must not drop
  // the sets of exercise 3, which now exist in memory alone.
  tick(4, '1');
  await phone.pass(1000);
  phone.fateOf = () => ({});
  await phone.pass(10_000);
  expect([serverSets(3), serverSets(4)]).toEqual(Array(2).fill({ 1: { recorded: '1', reps: '1' } }));
});

test('uploads that hang leave room for others, and what just happened goes before a long queue', async () => {
  phone.fateOf = path => (path === sets_path ? { lost: 'request' } : {});
  for (let ex_ord = 1; ex_ord <= 10; ex_ord++) tick(ex_ord, '1');
  for (let ex_id = 1; ex_id <= 100; ex_id++) app.keepWrite('exclude_exercise_store', { ex_id });
  app.replayWrites();
  // The hanging sets hold three of the five places. The finished workout has not failed yet, while
  // the replayed writes count as failed once, so it goes before the exclusions that still wait.
  app.sendFinishedWorkout(day, 42);
  await phone.pass(200);
  expect(phone.sent('workouts_record_mobile')).toHaveLength(1);
  expect(phone.sent(sets_path)).toHaveLength(3);
});

test('waiting until everything has arrived takes no longer than it must', async () => {
  const wait = async () => {
    const start = app.now();
    let end = 0;
    void app.whenWritesArrived().then(() => (end = app.now()));
    await phone.pass(20_000);
    return end - start;
  };
  phone.fateOf = () => ({ there: 1000 });
  tick(3, '1');
  expect(await wait()).toBeLessThan(1500);
  phone.fateOf = path => (path === sets_path ? { lost: 'request' } : {});
  tick(3, '2');
  // The request hangs, so the wait ends by its own limit of 8 seconds, with 200 ms to spare.
  expect(await wait()).toBeLessThan(8200);
  phone.fateOf = path => (path === sets_path ? refusing : {});
  await phone.pass(60_000);
  expect(await wait()).toBeLessThan(500);
});

test('what waits until everything has arrived goes on also where the server was busy for a moment', async () => {
  let requests = 0;
  // Just the first request meets a busy server. The write goes again after a second, and until
  // then it must still count as waiting, or the count below would be 1.
  phone.fateOf = () => (requests++ === 0 ? { status: 503 } : {});
  tick(3, '1');
  const unsent = app.whenWritesArrived().then(app.unsentCount);
  await phone.pass(5000);
  expect(await unsent).toBe(0);
});

interface Answer {
  name: string;
  value: string;
}

function defineAnswers() {
  const answer: WriteKind<Answer, 'account_settings_update'> = {
    name: 'meal_filter',
    fields: { name: 'text', value: 'text' },
    script: 'account_settings_update',
    newest_only: true,
    // Two repeats, each after a second, make three attempts at about 0, 1 and 2 seconds; the rests
    // grow from there.
    repeats: () => 2,
    subject: ({ name }) => name,
    form: ({ name, value }) => ({
      ...app.commonFields(),
      date_holder: '',
      app_horizontal_version: '',
      setting: name as SettingName,
      option: value,
    }),
  };
  // Kinds live in the running app, so after a `reopen` this one has to be defined again.
  app.defineWrites(answer);
  const say = (name: string, value: string) => app.makeWrite(answer, { name, value });
  const heard = () =>
    phone.sent('account_settings_update').map(({ setting, option }) => `${setting} ${option}`);
  return { say, heard };
}

test('of an answer the newest value arrives last, whatever happens to the older ones', async () => {
  const { say, heard } = defineAnswers();
  phone.fateOf = () => ({ status: 200, back: 500 });
  say('place', 'gym');
  say('place', 'home');
  say('place', 'park');
  await phone.pass(2000);
  // 'gym' was under way and couldn't be stopped; 'home' still waited, and 'park' took its place.
  expect(heard()).toEqual(['place gym', 'place park']);

  // Each answer has three attempts of its own, then waits for the server, also over a restart.
  phone.requests.length = 0;
  phone.fateOf = () => offline;
  say('place', 'gym');
  say('goal', 'strength');
  await phone.pass(2900);
  expect(heard().sort()).toEqual([...Array(3).fill('goal strength'), ...Array(3).fill('place gym')]);
  await reopen();
  const again = defineAnswers();
  phone.requests.length = 0;
  phone.fateOf = () => ({ status: 200 });
  app.readKeptWrites();
  app.replayWrites();
  await phone.pass(200);
  expect(again.heard().sort()).toEqual(['goal strength', 'place gym']);
});

test('a kind that is made known late sends what an earlier run has kept', async () => {
  phone.fateOf = () => offline;
  defineAnswers().say('place', 'gym');
  await phone.pass(100);
  await reopen();
  phone.requests.length = 0;
  phone.fateOf = () => ({ status: 200 });
  app.readKeptWrites();
  // The stored writes were read before this kind was known. Defining it now loads and sends its
  // own, without a replay.
  const { heard } = defineAnswers();
  await phone.pass(200);
  expect(heard()).toEqual(['place gym']);
});
