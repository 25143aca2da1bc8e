import { beforeEach, expect, test } from 'vitest';
import { NodePhone } from '../../tests/node_phone';
import { startNet } from '../../tests/start_net';

const day = '2026-03-09';
async function start() {
  const app = await startNet(day);
  const [{ defineTabs }, { tabs }] = await Promise.all([import('./tab_screens'), import('../shell/tabs')]);
  defineTabs(tabs);
  return { ...app, ...(await import('./viewed_day')), ...(await import('../platform/idle')) };
}
let phone: NodePhone<Awaited<ReturnType<typeof start>>>;
let app: Awaited<ReturnType<typeof start>>;

beforeEach(async () => {
  phone = new NodePhone(Date.parse(`${day}T10:00`));
  app = await phone.open(start);
});

test('a start downloads the day at once, or when what was logged offline has had its replies', async () => {
  app.fillWithViewedDay('hard', 'train');
  expect(app.plan.downloadDay).toHaveBeenCalledOnce();

  app.keepWrite('delete_exercise_store', { exOrder: 1, date_holder: day });
  app.keepWrite('delete_exercise_store', { exOrder: 2, date_holder: day });
  app = await phone.open(start);
  phone.fateOf = () => ({ back: 1200, status: 500 });
  app.fillWithViewedDay('hard', 'nutrition');
  await phone.pass(1000);
  expect(app.nutrition.downloadDay).not.toHaveBeenCalled();
  await phone.pass(600);
  expect(app.nutrition.downloadDay).toHaveBeenCalledOnce();
  expect(app.notifications.downloadInsightsAtStart).not.toHaveBeenCalled();
  app.beginIdleWork();
  expect(app.notifications.downloadInsightsAtStart).toHaveBeenCalledOnce();
});

test.each(['train', 'nutrition'] as const)('a long queue keeps nobody from the day: %s', async source => {
  for (let ex_order = 0; ex_order < 30; ex_order++) {
    app.keepWrite('delete_exercise_store', { exOrder: ex_order, date_holder: day });
  }
  phone.fateOf = () => ({ back: 3000 });
  app.fillWithViewedDay('hard', source);
  const download = source === 'train' ? app.plan.downloadDay : app.nutrition.downloadDay;
  await phone.pass(7000);
  expect(download).not.toHaveBeenCalled();
  await phone.pass(1500);
  expect(download).toHaveBeenCalledOnce();
  expect(app.hasUnsentWrites()).toBe(true);
});

test('a switch uses the day that was downloaded, and no other', () => {
  app.defineRecord<{ name: string }>('Any', { fields: { name: 'text' } });
  app.createStore({ id: 'protocol_formats', record: 'Any', records: [{ name: 'set_rep' }] });
  app.writeStored('downloaded_exercise_date', day);
  app.fillWithViewedDay('experience_switch', 'train');
  expect(app.workout.fillTraining).toHaveBeenCalledOnce();
  app.writeStored('downloaded_exercise_date', '2026-03-08');
  app.fillWithViewedDay('experience_switch', 'train');
  expect(app.plan.downloadDay).toHaveBeenCalledOnce();
});

test('without a connection the stored day is shown, and the queue waits for the server', async () => {
  app.keepWrite('delete_exercise_store', { exOrder: 1, date_holder: day });
  app = await phone.open(start);
  phone.fateOf = () => ({ lost: 'request', cut: true });
  void app.post('delete_account', app.commonFields());
  await phone.pass(200);
  app.fillWithViewedDay('hard', 'train');
  expect(app.workout.fillTrainingOffline).toHaveBeenCalledWith('hard');
  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(phone.sent('workouts_delete_exercise')).toHaveLength(1);
});
