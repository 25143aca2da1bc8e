/*
 * Runs the connection code against a simulated phone and clock: fateOf decides what becomes of a
 * request, pass lets time go by, and sent lists what went out. The tests play outages of different
 * kinds and count the requests, so they depend on the pauses in connection.ts: 5 seconds between
 * questions, up to 60 in long absences, and 15 between returns.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodePhone } from '../../tests/node_phone';
import { type NetApp, startNet } from '../../tests/start_net';

let phone: NodePhone<NetApp>;
let app: NetApp;

beforeEach(async () => {
  phone = new NodePhone(Date.parse('2026-03-09T10:00'));
  app = await phone.open(() => startNet('2026-03-09'));
});

function networkEvents(): string[] {
  return phone
    .sent('sqm_data_mobile')
    .flatMap(({ sqm_data }) => JSON.parse(sqm_data!))
    .filter(event => event.feature === 'network')
    .map(event => event.action);
}

test('an outage is noticed once, probed every 5 seconds and ends with the first answer', async () => {
  phone.fateOf = () => ({ lost: 'request' });
  for (let count = 0; count < 3; count++) void app.post('delete_account', app.commonFields());
  await phone.pass(8100);
  expect(phone.sent('server_check')).toHaveLength(1);
  // The question is out but has no answer yet, and until then the app still counts as online.
  expect(app.isOnline()).toBe(true);
  await phone.pass(8000);
  expect(app.isOnline()).toBe(false);
  const showAgain = vi.fn();
  // The same function given twice is one entry in the waiting set, hence the single call below.
  for (let count = 0; count < 2; count++) app.whenServerIsBack(showAgain);
  expect(showAgain).not.toHaveBeenCalled();

  phone.fateOf = () => ({ status: 500 });
  await phone.pass(25_000);
  expect(app.isOnline()).toBe(true);
  expect(showAgain).toHaveBeenCalledOnce();
  expect([...new Set(networkEvents())]).toEqual(['offline', 'back_online']);
  const probes = phone.sent('server_check').length;
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  expect(phone.sent('server_check')).toHaveLength(probes);
});

test('a server that is away for long is asked ever more rarely, and at once when the user taps', async () => {
  phone.fateOf = () => ({ lost: 'request', cut: true });
  const questions = () => phone.sent('server_check').length;
  app.probeServer();
  await phone.pass(600_000, 500);
  const asked = questions();
  // A fixed 5 seconds would make about 120 questions in these ten minutes; the pause is a fifth of
  // the absence instead, capped at 60 seconds from 300 seconds on.
  expect(asked).toBeLessThan(25);
  phone.fateOf = () => ({});
  window.dispatchEvent(new Event('pointerdown'));
  await phone.pass(500);
  expect([questions(), app.isOnline()]).toEqual([asked + 1, true]);
  // The return removed the listeners, so this tap asks nothing.
  window.dispatchEvent(new Event('pointerdown'));
  await phone.pass(20_000);
  expect(questions()).toBe(asked + 1);
});

test.each([80_000, 240_000])(
  'a server that was away for %i ms is found soon after its return',
  async away => {
    phone.fateOf = () => ({ lost: 'request', cut: true });
    app.probeServer();
    await phone.pass(away);
    phone.fateOf = () => ({});
    // The pause is at most a fifth of the absence, 16 s after 80 s, and the test waits a quarter,
    // 20 s.
    await phone.pass(away / 4);
    expect(app.isOnline()).toBe(true);
  },
);

test('any answer says that the server is there, and what waits for it goes a few times a minute at most', async () => {
  phone.fateOf = () => ({ lost: 'request', cut: true });
  const form = { ...app.commonFields(), date_holder: '2026-03-09' };
  const askSomethingElse = () => app.post('notifications_mark_as_viewed', form);
  const ask = vi.fn(() => {
    app.whenServerIsBack(ask);
    app.probeServer();
  });
  ask();
  await phone.pass(1000);
  expect(app.isOnline()).toBe(false);
  // Only the question itself still fails, so the app goes offline again and again, and other
  // answers bring it back.
  phone.fateOf = path => (path === 'server_check' ? { lost: 'request', cut: true } : {});
  void askSomethingElse();
  await phone.pass(1000);
  expect(app.isOnline()).toBe(true);
  for (let second = 0; second < 60; second++) {
    void askSomethingElse();
    await phone.pass(1000);
  }
  // Returns run it at least 15 s apart, about 4 times in 60 s, and the direct call counts too.
  expect(ask.mock.calls.length).toBeLessThan(7);
});

test.each([{ lost: 'request', cut: true } as const, { status: 500 }])(
  'what failed alone, and without a word, comes by itself once the server is well, and is no burden until then: %o',
  async fate => {
    phone.fateOf = path => (path === 'delete_account' ? fate : {});
    const ask = async () => {
      const { ok } = await app.post('delete_account', app.commonFields());
      if (!ok) app.whenServerIsWell(ask);
    };
    const asked = () => phone.sent('delete_account').length;
    void ask();
    await phone.pass(10_000);
    expect(asked()).toBe(2);
    await phone.pass(600_000, 500);
    // The pauses double from 8 s: tries come at about 0, 8, 24, 56, 120, 248 and 504 s, the next
    // at 1016 s.
    expect(asked()).toBeLessThan(9);
    phone.fateOf = () => ({});
    const before = asked();
    await phone.pass(1_200_000, 500);
    expect(asked()).toBe(before + 1);
  },
);

test.each([{ lost: 'request', cut: true } as const, { status: 500 }])(
  'a start at which all requests fail asks a few times whether the server is there: %o',
  async fate => {
    phone.fateOf = () => fate;
    for (let count = 0; count < 40; count++) {
      void app.post('delete_account', app.commonFields());
      await phone.pass(300);
    }
    // The 40 requests take 12 s, in which questions 5 s apart fit about three times.
    expect(phone.sent('server_check').length).toBeLessThan(4);
  },
);

test.each([
  ['once', 1, undefined, [500, 500], 2],
  ['twice', 2, 1000, [500, 500, 500], 3],
  ['until it succeeds', 2, 1000, [500, 200], 2],
] as const)('a request is sent again %s', async (_name, resends, delay, statuses, sent) => {
  let count = 0;
  // The fields are built before count goes up, so sqm_data numbers the tries and shows that the
  // form is made anew for each.
  phone.fateOf = path => (path === 'sqm_data_mobile' ? { status: statuses[count++] } : {});
  void app.postWithRetry('sqm_data_mobile', () => ({ mobileSite: 'true', sqm_data: `${count}` }), {
    counter: 'store_tap_data',
    resends,
    delay,
  });
  await phone.pass(5000);
  expect(phone.sent('sqm_data_mobile').map(fields => fields.sqm_data)).toEqual(
    ['0', '1', '2'].slice(0, sent),
  );
  expect(app.readStored('store_tap_data')).toBeNull();
});
