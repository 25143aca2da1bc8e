import { beforeEach, expect, test } from 'vitest';
import { type Fate, NodePhone } from '../../tests/node_phone';
import { type NetApp, startNet } from './testing';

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

const offline: Fate = { lost: 'request', cut: true };
const refusing: Fate = { status: 500 };

function queued(kind: string) {
  return app.findStore<Record<string, unknown>>(`${kind}_store`)!.records();
}

function tick(ex_ord: number, recorded: string, date = day): void {
  app.uploadProtocolChanges({ 1: { recorded, reps: '12' } }, ex_ord, date, 187, undefined, 'set_rep', 2);
}

function add(ex_ord: number, ex_id = 285): void {
  const sets = { 1: { recorded: '0', reps: '' } };
  app.addExerciseToServer(ex_id, 'set_rep', 'Squat', ex_ord, 'power', day, 'squ', undefined, sets, 4);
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
  expect(app.connectionIsOnline()).toBe(false);

  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(serverSets(3)).toEqual({ 1: { recorded: '2', reps: '12' } });
  expect(app.getStoredDataCount()).toBe(0);
  expect(app.connectionIsOnline()).toBe(true);
});

test('a write that was under way when the app closed goes at the next start', async () => {
  phone.fateOf = () => ({ lost: 'request' });
  tick(3, '1');
  await phone.pass(100);
  await reopen();
  expect(app.getStoredDataCount()).toBe(0);
  phone.fateOf = () => ({});
  app.loadStoredData();
  expect(app.getStoredDataCount()).toBe(1);
  app.uploadStoredData();
  await phone.pass(100);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '12' } });
});

test('a replay keeps its order and counts its replies', async () => {
  phone.fateOf = () => offline;
  tick(7, '1');
  app.deleteExerciseFromServer(5, day);
  app.excludeExerciseFromServer(12);
  app.recordWorkout(day, 42);
  await phone.pass(100);
  app.writeStored('notifications_viewed_offline', '1');

  phone.requests.length = 0;
  phone.fateOf = path => (path === delete_path ? refusing : {});
  app.uploadStoredData();
  expect(app.readStored('upload_stored_data_count')).toBe('4');
  await phone.pass(200);
  expect(app.readStored('upload_stored_data_count')).toBe('0');
  expect(phone.requests.slice(0, 4).map(request => request.path)).toEqual([
    'profile_exercise_exclusion_new',
    delete_path,
    sets_path,
    'workouts_record_mobile',
  ]);
  expect(phone.sent('workouts_record_mobile')).toEqual([
    { user_id: '100001', date_holder: day, duration: '42' },
  ]);
  expect(app.getStoredDataCount()).toBe(1);
  expect(app.notifications.setNotificationsAsViewed).toHaveBeenCalledOnce();
});

test('a write that the server refuses for good is tried ever more rarely, and holds nothing up', async () => {
  phone.fateOf = path => (path === delete_path ? refusing : {});
  app.deleteExerciseFromServer(5, day);
  expect(app.hasUnsentWrites()).toBe(true);
  await phone.pass(1000);
  expect(app.hasUnsentWrites()).toBe(false);
  tick(3, '1');
  await phone.pass(100);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '12' } });
  await phone.pass(3_600_000);
  expect(phone.sent(delete_path).length).toBeLessThan(25);
  phone.fateOf = () => ({});
  await phone.pass(300_000);
  expect(app.getStoredDataCount()).toBe(0);
});

test('loading the queue again while replies are due sends nothing twice', async () => {
  phone.fateOf = () => offline;
  add(9);
  await phone.pass(100);
  phone.fateOf = () => ({ back: 3000 });
  app.uploadStoredData();
  await phone.pass(1000);
  phone.requests.length = 0;
  app.loadStoredData();
  app.uploadStoredData();
  await phone.pass(5000);
  expect(phone.sent(add_path)).toEqual([]);
  expect(app.getStoredDataCount()).toBe(0);
});

test('an added exercise reaches the server with its latest sets, whatever is under way', async () => {
  phone.fateOf = path => (path === add_path ? { there: 2000 } : {});
  add(9);
  await phone.pass(500);
  tick(9, '1');
  await phone.pass(5000);
  expect(serverSets(9)).toEqual({ 1: { recorded: '1', reps: '12' } });

  phone.fateOf = () => offline;
  add(31);
  tick(31, '1');
  tick(1, '1');
  await phone.pass(1000);
  expect(queued('protocol_edited').map(record => record.get('ex_ord'))).toEqual([1]);
  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(serverSets(31)).toEqual({ 1: { recorded: '1', reps: '12' } });
  expect(app.getStoredDataCount()).toBe(0);
});

test('an exercise that is removed before the server knew it does not come back', async () => {
  phone.fateOf = path => (path === add_path ? { there: 2000 } : {});
  add(30);
  await phone.pass(100);
  app.deleteExerciseFromServer(30, day);
  add(30, 187);
  await phone.pass(10_000);
  const added = phone.world.accounts[0]!.days[day]!.exercises!.filter(each => each.ex_ord >= 30);
  expect(added.map(exercise => [exercise.ex_ord, exercise.ex_id])).toEqual([[30, 187]]);
});

test('a day reply that waits long for its turn undoes no set', async () => {
  const asked_at = app.now();
  await phone.pass(100);
  tick(3, '1');
  await phone.pass(70_000);
  tick(4, '1');
  await phone.pass(100);
  const reply = [3, 4].map(ex_ord => ({ ex_ord, ex_id: 187, protocol: { 1: { recorded: '0' } } }));
  const recorded = app.withLocalChanges(reply, day, asked_at).map(each => each.protocol);
  expect(recorded).toEqual([{ 1: { recorded: '1', reps: '12' } }, { 1: { recorded: '1', reps: '12' } }]);
});

test('a long queue goes a few writes at a time', async () => {
  phone.fateOf = () => offline;
  for (let ex_ord = 0; ex_ord < 500; ex_ord++) {
    app.storeInputData('protocol_edited_store', {
      exPerfs: { 1: { recorded: '1' } },
      ex_ord,
      date_holder: day,
    });
  }
  phone.fateOf = () => ({});
  app.uploadStoredData();
  expect(phone.requests.length).toBeLessThan(10);
  await phone.pass(30_000);
  expect(app.getStoredDataCount()).toBe(0);
});

test('a full storage keeps no write from the server', async () => {
  phone.fateOf = () => offline;
  phone.storage.room = 0;
  tick(3, '1');
  await phone.pass(1000);
  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(serverSets(3)).toEqual({ 1: { recorded: '1', reps: '12' } });
});
