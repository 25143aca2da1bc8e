/*
 * These tests run a real server and check, over HTTP, what a client gets under each switch and
 * what is left in the stored world. Most of them set a rule through the control client, post the
 * same record request for one day, and then read the reply, the log or the state. Reply and state
 * are checked apart, because a write may happen without an answer, or an answer come without a
 * write. The tests share one server and need it to start each time without rules and with the day
 * unrecorded.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { Rule } from './rules';
import { serverForTests, TestServer } from './test_server';

const record = 'workouts_record_mobile';
const fields = { user_id: 100001, date_holder: '2026-01-05', duration: 30 };
const server = await serverForTests();

/**
 * A missing account or day counts as not recorded, so a fresh world gives false instead of an
 * error.
 */
async function isRecorded(from = server): Promise<boolean> {
  const { accounts } = await from.simulator.state();
  return accounts[0]?.days['2026-01-05']?.completed ?? false;
}

/**
 * Each row holds a rule, the status or 'fails', and whether the day is recorded afterwards. A rule
 * that answers for itself stops the write unless `apply` is true. The last two rules must not
 * strike: the request sends duration 30, not 20, and `skip: 1` lets the first match pass.
 */
const failures: [string, Partial<Rule>, number | 'fails', boolean][] = [
  ['a status', { then: { status: 500 } }, 500, false],
  ['a status after the write', { then: { status: 500 }, apply: true }, 500, true],
  ['success without the write', { apply: false }, 200, false],
  ['a cut', { then: 'cut' }, 'fails', false],
  ['silence after the write', { then: 'silence', apply: true }, 'fails', true],
  ['another duration', { when: { duration: '20' }, then: 'cut' }, 200, true],
  ['the second one', { skip: 1, then: 'cut' }, 200, true],
];

test.each(failures)('a rule: %s', async (_, rule, outcome, recorded) => {
  await server.simulator.rule({ path: 'workouts_*', ...rule });
  // A busy machine answers late: only where no reply may come does nobody wait for it.
  const signal = outcome === 'fails' ? AbortSignal.timeout(300) : undefined;
  const reply = server.post(record, fields, { signal });
  // A cut and an abort after 300 ms both reject, so both turn into 'fails' here.
  expect(await reply.then(each => each.status).catch(() => 'fails')).toBe(outcome);
  expect(await isRecorded()).toBe(recorded);
});

test('a rule ends after its times, and the newest one wins', async () => {
  await server.simulator.rule({ path: '*', then: { status: 503 } });
  await server.simulator.rule({ path: record, then: { status: 500, body: 'no' }, times: 1 });
  const first = await server.post(record, fields);
  // The array is evaluated in order: the first post uses up the newer rule and gets 500, so the
  // second one falls to the older rule and gets 503.
  expect([first.status, await first.text(), (await server.post(record, fields)).status]).toEqual([
    500,
    'no',
    503,
  ]);
});

test('a connection that a rule is set on says that it closes', async () => {
  const body = JSON.stringify({ path: record, hold: true });
  // The rule comes into force while this very request is being answered, so its own reply must
  // already carry the header.
  const reply = await fetch(`${server.address}/__simulator/rules`, { method: 'POST', body });
  expect(reply.headers.get('connection')).toBe('close');
});

test('a delayed reply comes late, a held one when it is released', async () => {
  await server.simulator.rule({ path: record, delay: 150, times: 1 });
  await server.post(record, fields);
  const [delayed] = await server.simulator.log({ path: record });
  // Timers and clock readings are rounded, so a wait of 150 ms may measure slightly less.
  expect(delayed!.replied! - delayed!.arrived).toBeGreaterThanOrEqual(145);

  await server.simulator.rule({ path: record, hold: true });
  const held = [server.post(record, fields), server.post(record, { ...fields, duration: 40 })];
  // Three counts the delayed request and the two held ones. Without this wait, the held list might
  // be read before both had arrived.
  await server.simulator.log({ path: record, count: 3 });
  // The two posts may arrive in either order, so the entry is found by its duration, not by its
  // place.
  const second = (await server.simulator.held()).find(entry => entry.fields.duration === '40');
  await server.simulator.release(second!.n);
  expect((await held[1]!).status).toBe(200);
  expect(await server.simulator.held()).toMatchObject([{ fields: { duration: '30' }, outcome: 'held' }]);
  // The expectation is attached before the reset, so that the rejection already has a handler when
  // the reset cuts the held request.
  const cut = expect(held[0]).rejects.toThrow();
  await server.simulator.reset();
  await cut;
});

test('the log keeps what was sent, but no password', async () => {
  const body = 'login_email=a%40b.c&login_password=x&login_password=y&sqm_data=%5B1%5D';
  await fetch(`${server.address}/Scripts/stringtest_login.php`, { method: 'POST', body });
  expect((await server.post('no_such_path', {})).status).toBe(404);
  // The array must match in length too, so calls to the switches themselves may not appear in the
  // log.
  expect(await server.simulator.log()).toMatchObject([
    {
      fields: { login_email: 'a@b.c', login_password: '***' },
      json: { sqm_data: [1] },
      repeated: ['login_password'],
      outcome: 200,
    },
    { path: 'no_such_path', unknown: true, outcome: 404 },
  ]);
  await expect(server.simulator.log({ count: 3, timeout: 50 })).rejects.toThrow('2 of 3');
});

test('hostile texts reach everything a person reads, and no number, class or word', async () => {
  await server.simulator.hostile('texts');
  const [version, first] = await server.day('2026-01-05');
  expect(version.library_version).toBe('library_version_1');
  expect(first).toMatchObject({
    ex_name: expect.stringContaining('onerror'),
    ex_phase: expect.stringMatching(/^<span class='warm_up_header'>Warm Up<img.*<\/span>$/),
    ex_phase_class: 'warm_up',
    previous_performance: 'NULL',
  });
  await server.simulator.hostile('all');
  expect((await server.day('2026-01-05'))[1]!.ex_phase_class).toContain('onerror');
  // Even in the mode 'all', a reply that consists of a bare word has to stay intact.
  const name = { validation_source: 'form_user_name', validation_contents: 'Kim' };
  expect(await server.text('stringtest_registration_validation', name)).toBe('validated');
});

test('what was answered outlives the end of the server, and a broken file starts a fresh one', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'world-'));
  const file = join(folder, 'deep/world.json');
  const first = await TestServer.start(file);
  await first.text(record, { ...fields, write_phone: 'p', write_about: 'workout', write_number: 1 });
  // The second server starts while the first still runs, so the write must be in the file once it
  // is answered, not only after a stop.
  const second = await TestServer.start(file);
  await first.stop();
  expect(await isRecorded(second)).toBe(true);
  await second.stop();

  writeFileSync(file, '{"accounts":[');
  const third = await TestServer.start(file);
  expect(await isRecorded(third)).toBe(false);
  await third.stop();
  rmSync(folder, { recursive: true });
});
