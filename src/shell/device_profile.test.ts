/*
 * Tests what a start without an account reports, and when a lost user is brought back. Each test
 * sets what the phone's memory answers, calls reportDevice, lets the phone's clock run and then
 * looks at the requests sent, the stored values and the restarts.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodePhone } from '../../tests/node_phone';
import { type NetApp, startNet } from '../../tests/start_net';

let phone: NodePhone<NetApp>;
let app: NetApp;

beforeEach(async () => {
  // The clock starts here, which is where the date_holder of the profile comes from.
  phone = new NodePhone(Date.parse('2026-03-09T10:00'));
  app = await phone.open(() => startNet('2026-03-09'));
  app.writeStored('pre_auth_identifier', '4711');
  // Without this flag reportDevice returns at once, and its first run forgets the flag.
  app.writeStored('pre_auth_identifier_partially_stored', 'YES');
});

/**
 * The module is imported at the call, so that it meets the app that beforeEach has started.
 */
async function reportDevice(): Promise<void> {
  (await import('./device_profile')).reportDevice();
}

/** What the phone's own memory answers to every question. */
function phoneRemembers(value: string | number): void {
  // One answer serves all reads, the two package dates as well as the user and the identifier.
  globalThis.phone_test!.answer('store.read', 'ok', value);
}

test('a new device reports its profile once, twice at most', async () => {
  phoneRemembers('NONE');
  // The server refuses the profile, so it is sent again. The second reportDevice finds the flag
  // gone and adds nothing: both requests stem from the first call.
  phone.fateOf = path => (path === 'store_pre_auth_data' ? { status: 500 } : {});
  await reportDevice();
  await phone.pass(500);
  await reportDevice();
  await phone.pass(500);
  const profiles = phone.sent('store_pre_auth_data');
  expect(profiles).toHaveLength(2);
  expect(profiles[0]).toMatchObject({
    pre_auth_identifier: '4711',
    os_type: 'Android',
    device_resolution: '390x844',
    date_holder: '2026-03-09 10:00:00',
  });
  // "NONE" is no number, so neither package date is reported.
  expect(phone.sent('save_package_date_information')).toEqual([]);
});

test('a user whose storage the phone has lost is signed in again', async () => {
  phoneRemembers('100001');
  await reportDevice();
  // reportDevice doesn't wait for the user to be restored, so the test has to let that work
  // finish.
  await vi.dynamicImportSettled();
  await phone.pass(100);
  expect(app.readStored('session')).toBe('100001');
  // The storage is cleared on the way, so the identifier must have been carried over.
  expect(app.readStored('pre_auth_identifier')).toBe('4711');
  expect(app.ui.restartApp).toHaveBeenCalledWith('localstorage_forcecleared', true);
  // The report of the wiped storage is kept for the next start, so the app is opened again before
  // looking for it.
  app = await phone.open(() => startNet('2026-03-09'));
  app.reportUsage('open_app');
  await phone.pass(100);
  expect(phone.sent('sqm_data_mobile').at(-1)!.sqm_data).toContain('localstorage_wiped');
});

test('a phone that stores nothing does not restart for ever', async () => {
  phoneRemembers('100001');
  phone.storage.room = 0;
  // This write finds no room, so the lack is known before the user would be restored.
  app.writeStored('ab_test_type', 'any');
  await reportDevice();
  await vi.dynamicImportSettled();
  await phone.pass(100);
  expect(app.ui.restartApp).not.toHaveBeenCalled();
});

test('a user who logged out is not signed in again', async () => {
  phoneRemembers('100001');
  // The two flags act apart: this one keeps the user from being restored, "logout" causes the
  // usage report.
  app.writeStored('deauthenticated_reload', 'YES');
  app.writeStored('logout', 'YES');
  await reportDevice();
  await phone.pass(100);
  expect(app.readStored('session')).toBeNull();
  expect(phone.sent('sqm_data_mobile_single')).toMatchObject([{ feature: 'open_app', action: 'logout' }]);
});
