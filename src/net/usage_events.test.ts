/*
 * Tests when logged events are uploaded and which of them go together. Each test gets a new
 * simulated phone with the app opened on it, logs through `reportUsage`, lets the phone's time
 * pass and reads the requests that were sent.
 */
import { beforeEach, expect, test } from 'vitest';
import { NodePhone } from '../../tests/node_phone';
import { type NetApp, startNet } from '../../tests/start_net';

let phone: NodePhone<NetApp>;
let app: NetApp;

beforeEach(async () => {
  phone = new NodePhone(Date.parse('2026-03-09T10:00'));
  await reopen();
});

/**
 * Opens the app again on the same phone, so that events stored by the run before are still there.
 */
async function reopen(): Promise<void> {
  app = await phone.open(() => startNet('2026-03-09'));
}

function uploads(): string[][] {
  return phone
    .sent('sqm_data_mobile')
    .map(({ sqm_data }) => JSON.parse(sqm_data!).map((event: { action: string }) => event.action));
}

test('events wait for one that is urgent, and what is logged during an upload waits for the next', async () => {
  app.reportUsage('food_item', 'show', 0);
  await reopen();
  phone.fateOf = () => ({ back: 500 });
  app.reportUsage('open_app', 'reload');
  await phone.pass(50);
  // Logged 50 ms after the urgent event, while the reply to its upload is still out: it must be
  // neither in that upload nor removed with it.
  app.reportUsage('food_item', 'edit');
  await phone.pass(1000);
  expect(uploads()).toEqual([['show', 'reload']]);
  // The failed upload keeps `edit` and `pause`, so both go again, ahead of `focus`.
  phone.fateOf = () => ({ status: 500 });
  app.reportUsage('timer', 'pause', '', false, true);
  await phone.pass(100);
  phone.fateOf = () => ({});
  app.reportUsage('workout_reminder_time_settings', 'focus');
  await phone.pass(100);
  expect(uploads().slice(1)).toEqual([
    ['edit', 'pause'],
    ['edit', 'pause', 'focus'],
  ]);
});

test('the first event of a kind is sent at once, unless its kind is part of a known one', async () => {
  app.reportUsage('settings', 'show_subpage', 'Joints', true);
  await phone.pass(50);
  app.reportUsage('settings', 'show_subpage', 'Joints', true);
  // `settings_show` is contained in the noted `settings_show_subpage_Joints`, so it counts as
  // known.
  app.reportUsage('settings', 'show', '', true);
  app.reportUsage('dashboard', 'show');
  await phone.pass(50);
  expect(uploads()).toEqual([['show_subpage']]);
});

test('a user who is left out of the reports sends none', async () => {
  // This value ends `reportUsage` before anything is stored, even with both flags set.
  app.writeStored('ab_test_type', 'sqm_remove_on_register_true');
  app.reportUsage('open_app', 'reload', '', true, true);
  await phone.pass(100);
  expect(phone.requests).toEqual([]);
});

test('an address cannot add fields to a direct event', async () => {
  const { reportUsage } = await import('../common/server/visitor_reports');
  reportUsage('open_app', 'x&feature=y');
  await phone.pass(100);
  expect(phone.sent('sqm_data_mobile_single')).toMatchObject([
    { feature: 'open_app', action: 'x&feature=y', pre_auth_identifier: '1' },
  ]);
});
