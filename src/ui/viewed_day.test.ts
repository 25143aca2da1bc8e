/*
 * Checks by which of two ways the viewed day reaches the screen, the download or the phone's own
 * data, and at what time. The app opens on a simulated phone before each test; `fateOf` settles
 * how requests fare, and `pass` lets the phone's time go by. Writes kept before the app is opened
 * again play the part of what was logged offline before a start.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodePhone } from '../../tests/node_phone';
import { startNet } from '../../tests/start_net';

const day = '2026-03-09';
async function start() {
  const app = await startNet(day);
  const [{ defineTabs }, { tabs }] = await Promise.all([import('./tab_screens'), import('../shell/tabs')]);
  // A start with a connection calls `screens.downloadRest()`, so the tabs have to be defined
  // before any test fills the day.
  defineTabs(tabs);
  return { ...app, ...(await import('./viewed_day')), ...(await import('../platform/idle')) };
}
let phone: NodePhone<Awaited<ReturnType<typeof start>>>;
let app: Awaited<ReturnType<typeof start>>;

const screen = { download: vi.fn(), fillOffline: vi.fn() };

beforeEach(async () => {
  phone = new NodePhone(Date.parse(`${day}T10:00`));
  app = await phone.open(start);
  // The mocked `screen` is shared by all tests, so its counts have to begin at zero for each.
  vi.clearAllMocks();
});

test('a start downloads the day at once, or when what was logged offline has had its replies', async () => {
  app.fillWithViewedDay(screen, true);
  expect(screen.download).toHaveBeenCalledOnce();

  app.keepWrite('delete_exercise_store', { exOrder: 1, date_holder: day });
  app.keepWrite('delete_exercise_store', { exOrder: 2, date_holder: day });
  app = await phone.open(start);
  // A failed reply ends the wait too: at 1000 ms the count is still 1 from the first start, at
  // 1600 ms, past the reply at 1200, it is 2.
  phone.fateOf = () => ({ back: 1200, status: 500 });
  app.fillWithViewedDay(screen, true);
  await phone.pass(1000);
  expect(screen.download).toHaveBeenCalledOnce();
  await phone.pass(600);
  expect(screen.download).toHaveBeenCalledTimes(2);
  expect(app.notifications.downloadInsightsAtStart).not.toHaveBeenCalled();
  app.beginIdleWork();
  expect(app.notifications.downloadInsightsAtStart).toHaveBeenCalledOnce();
});

test('the day comes also while a long queue waits', async () => {
  for (let ex_order = 0; ex_order < 30; ex_order++) {
    app.keepWrite('delete_exercise_store', { exOrder: ex_order, date_holder: day });
  }
  phone.fateOf = () => ({ back: 3000 });
  app.fillWithViewedDay(screen, true);
  // The wait is capped at 8000 ms: nothing is downloaded at 7000, but at 8500 the day comes
  // although writes are still unsent.
  await phone.pass(7000);
  expect(screen.download).not.toHaveBeenCalled();
  await phone.pass(1500);
  expect(screen.download).toHaveBeenCalledOnce();
  expect(app.hasUnsentWrites()).toBe(true);
});

test('a user who comes back from the other experience gets the day anew, whatever the phone has of it', () => {
  app.writeStored('downloaded_exercise_date', day);
  app.fillWithViewedDay(screen);
  expect(screen.download).toHaveBeenCalledOnce();
  expect(screen.fillOffline).not.toHaveBeenCalled();
});

test('without a connection the stored day is shown, and the queue waits for the server', async () => {
  app.keepWrite('delete_exercise_store', { exOrder: 1, date_holder: day });
  app = await phone.open(start);
  phone.fateOf = () => ({ lost: 'request', cut: true });
  // This lost request makes the net count as offline before the day is filled.
  void app.post('delete_account', app.commonFields());
  await phone.pass(200);
  app.fillWithViewedDay(screen, true);
  expect(screen.fillOffline).toHaveBeenCalledOnce();
  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(phone.sent('workouts_delete_exercise')).toHaveLength(1);
});
