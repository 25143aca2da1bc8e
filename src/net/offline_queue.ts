import { QVApp } from '../app';
import type { RecordId } from '../platform/data';
import type { Reply } from '../platform/http';
import { readStored, writeStored } from '../platform/storage';
import { after, now, RestartableTask } from '../platform/tasks';
import { checkInternetConnection, connectionIsOnline } from './connection';
import { KeptWrites, type Values, type Write } from './kept_writes';
import { post } from './request';
import type { AnyKind, WriteKind } from './write_kind';

/**
 * Every write that changes the user's data is kept from the moment it is made until its reply is in, so an app
 * that closes at any time loses none. Writes about one thing go one after another; a failed one stays, and goes
 * again with the next replay.
 */

/** A browser opens six connections to a server: one stays free for what the user waits for. */
const places = 5;
/** Requests of one kind that hang leave room for the others. */
const places_of_one_kind = 3;
const repeat_delay = 1000;
const running_replay_delay = 10_000;
/** After failures the writes about that thing rest, each time twice as long. */
const first_pause = 5000;
const longest_pause = 300_000;
const arrival_patience = 8000;

interface Pause {
  failures: number;
  until: number;
  /** The server answered, and didn't take the write in. */
  is_refused: boolean;
}

/** In the order in which a replay sends them. */
const kinds: KeptWrites[] = [];
const under_way = new Map<RecordId, Write>();
/** Made just now, or asked to go again at once. They go before those of a replay. */
const fresh = new Set<RecordId>();
/** The records of the running replay that are not settled yet. */
const replaying = new Set<RecordId>();
const repeats = new Map<RecordId, number>();
const pauses = new Map<string, Pause>();
const replay_later = new RestartableTask(uploadStoredData, running_replay_delay);
/** What the server has taken in during this run. A day reply may be older, however long it waits for its turn. */
const accepted: (MadeWrite & { time: number })[] = [];

/** A write by the name of its kind. */
interface MadeWrite {
  kind: string;
  values: Values;
}

/** Makes kinds of writes known, once in the life of the page. A replay sends them in this order. */
export function defineWrites(...defined: AnyKind[]): void {
  kinds.push(...defined.map(kind => new KeptWrites(kind)));
  noteReplayCount();
}

/** Reads the persisted writes of earlier runs. Those that were under way when the app closed count as failed. */
export function loadStoredData(): void {
  for (const kept of kinds) kept.load();
  for (const write of storedWrites()) {
    const is_of_this_run = fresh.has(write.id) || under_way.has(write.id) || repeats.has(write.id);
    const was_sent = Boolean(lastSent(write));
    if (was_sent && !is_of_this_run && patienceOf(write) !== 'endless') remove([write]);
  }
  noteReplayCount();
}

/** The number of writes that wait for a replay or take part in one. */
export function getStoredDataCount(): number {
  return storedWrites().filter(({ id, kept }) => {
    const is_direct = under_way.has(id) || fresh.has(id);
    return !kept.kind.only_with_others && (replaying.has(id) || !is_direct);
  }).length;
}

/** Whether a write waits for the server. One that the server has refused counts no more: it may never take it. */
export function hasUnsentWrites(): boolean {
  return storedWrites().some(write => !pauses.get(write.subject)?.is_refused);
}

/** Puts one write into an offline store, such as "add_food_store", for the next replay. */
export function storeInputData(store_id: string, data: object): void {
  const kept = kinds.find(({ kind }) => `${kind.name}_store` === store_id);
  if (kept) keep(kept, data);
}

/** Makes a write: it is kept at once, and sent after the pause, as soon as nothing else about the same thing is under way. */
export function makeWrite<Fields extends object>(kind: WriteKind<Fields>, values: Fields, pause = 0): void {
  const { subject } = keep(keptOf(kind), values);
  if (pause > 0) after(pause, () => sendNow(subject));
  else sendNow(subject);
}

/** What the server doesn't have yet of one kind, in the order of its making. */
export function waitingWrites<Fields extends object>(kind: WriteKind<Fields>): Fields[] {
  return keptOf(kind)
    .all()
    .map(({ record }) => record.data() as Fields);
}

/** Changes the first waiting write that passes the test, and sends it as it is then. False when there is none. */
export function changeWrite<Fields extends object>(
  kind: WriteKind<Fields>,
  test: (values: Fields) => boolean,
  change: (values: Fields) => Partial<Fields>,
): boolean {
  const kept = keptOf(kind);
  const write = kept.all().find(({ record }) => test(record.data() as Fields));
  if (!write) return false;
  write.record.set(structuredClone(change(write.record.data() as Fields)));
  kept.save();
  sendNow(write.subject);
  return true;
}

/** Takes writes back. One that is under way can't be stopped, but won't be sent again. */
export function withdrawWrites<Fields extends object>(
  kind: WriteKind<Fields>,
  test: (values: Fields) => boolean,
): void {
  remove(
    keptOf(kind)
      .all()
      .filter(({ record }) => test(record.data() as Fields)),
  );
}

/** Sends what waits of one kind, also when no replay is due. */
export function sendWaiting<Fields extends object>(kind: WriteKind<Fields>): void {
  for (const { subject } of keptOf(kind).all()) sendNow(subject);
}

/**
 * What a reply asked for at `since` may not show, in the order of its making: the writes that the server took
 * in after that, and those that it doesn't have yet.
 */
export function writesSince(since: number): MadeWrite[] {
  const stored = storedWrites().map(({ kept, record }) => ({ kind: kept.kind.name, values: record.data() }));
  return [...accepted.filter(write => write.time >= since), ...stored];
}

/** Sends all waiting writes again, and with them what goes only with others and the viewed insights. */
export function uploadStoredData(): void {
  if (getStoredDataCount() === 0) return;
  if (replaying.size > 0) {
    replay_later.start();
    return;
  }
  const due = storedWrites().filter(({ id, subject }) => !under_way.has(id) && !isResting(subject));
  if (due.every(({ kept }) => kept.kind.only_with_others)) return;
  for (const { id, kept } of due) (kept.kind.only_with_others ? fresh : replaying).add(id);
  noteReplayCount();
  sendDue();
  if (readStored('notifications_viewed_offline') !== null) QVApp.notifications.setNotificationsAsViewed();
}

/** What got no answer before may go at once: the server has just come back. */
export function endPauses(): void {
  for (const [subject, { is_refused }] of pauses) if (!is_refused) pauses.delete(subject);
}

function sendAllWaiting(): void {
  pauses.clear();
  for (const { id } of storedWrites()) if (!under_way.has(id)) fresh.add(id);
  sendDue();
}

/**
 * Sends what waits, and resolves when the server has answered all of it, after 8 seconds at the latest. Call it
 * before a reload, a log out, a change of language or units, or a plan made anew.
 */
export async function whenArrived(patience: number = arrival_patience): Promise<void> {
  if (!connectionIsOnline()) return;
  const end = now() + patience;
  sendAllWaiting();
  while (now() < end && hasUnsentWrites()) await new Promise<void>(resolve => after(100, resolve));
}

function keptOf<Fields extends object>(kind: WriteKind<Fields>): KeptWrites {
  return kinds.find(kept => kept.kind.name === kind.name)!;
}

function storedWrites(): Write[] {
  return kinds.flatMap(kept => kept.all());
}

function keep(kept: KeptWrites, values: Values): Write {
  const { newest_only = () => false, subject } = kept.kind;
  const replaces = newest_only === true ? () => true : newest_only;
  const about = subject(values);
  return kept.change(values, older => {
    // Writes that can't be repeated say "the other way round": each of them counts.
    return older.subject === about && patienceOf(older) !== 'none' && replaces(values, older.record.data());
  });
}

function remove(writes: readonly Write[]): void {
  if (writes.length === 0) return;
  writes[0]!.kept.remove(writes.map(write => write.record));
  for (const { id } of writes) {
    fresh.delete(id);
    repeats.delete(id);
    if (!under_way.has(id)) replaying.delete(id);
  }
  noteReplayCount();
}

function drop(write: Write): void {
  const values = write.record.data();
  remove([write]);
  write.kept.kind.dropped?.(values);
}

/** What the server may have of a write that can't simply go again. */
function lastSent({ record }: Write): Values | undefined {
  return (record.data() as { last_sent?: Values }).last_sent;
}

function patienceOf({ kept, record }: Write): 'endless' | 'repeats' | 'none' {
  return kept.kind.patience?.(record.data()) ?? 'endless';
}

function isResting(subject: string): boolean {
  return (pauses.get(subject)?.until ?? 0) > now();
}

function sendNow(subject: string): void {
  for (const write of storedWrites()) {
    if (write.subject === subject && !under_way.has(write.id)) fresh.add(write.id);
  }
  sendDue();
}

function sendDue(): void {
  if (fresh.size > 0) sendSome(fresh);
  if (replaying.size > 0) sendSome(replaying);
}

function sendSome(due: ReadonlySet<RecordId>): void {
  const busy = new Set([...under_way.values()].map(write => write.subject));
  for (const write of storedWrites()) {
    if (under_way.size >= places) return;
    // What is about the same thing must not overtake it.
    if (busy.has(write.subject)) continue;
    busy.add(write.subject);
    if (!due.has(write.id)) continue;
    const of_its_kind = [...under_way.values()].filter(({ kept }) => kept === write.kept);
    const most = write.kept.kind.one_at_a_time ? 1 : places_of_one_kind;
    if (of_its_kind.length < most) void send(write);
  }
}

async function send(write: Write): Promise<void> {
  const { kept, id } = write;
  under_way.set(id, write);
  fresh.delete(id);
  const { sent, reply } = await deliver(write);
  try {
    if (!reply || reply.ok) settle(write, sent, reply?.text);
    else fail(write, sent, reply);
  } finally {
    replaying.delete(id);
    noteReplayCount();
    sendDue();
  }
  if (reply?.ok) kept.kind.afterwards?.(sent, reply.text);
}

/** What was sent and the server's reply, undefined when there was nothing to tell it. */
async function deliver(write: Write): Promise<{ sent: Values; reply: Reply | undefined }> {
  const { kept, record, id } = write;
  const { kind } = kept;
  const last_sent = kind.findLostReply && lastSent(write);
  if (last_sent) {
    const reply = await kind.findLostReply!(last_sent);
    if (!reply.ok || reply.text) return { sent: last_sent, reply };
  }
  // While that was asked, the writes may have been loaded anew, and this one changed or withdrawn.
  const latest = last_sent ? kept.find(id) : record;
  const sent = structuredClone((latest ?? record).data());
  const form = latest && kind.form(sent);
  if (!form) return { sent, reply: undefined };
  if (kind.findLostReply || patienceOf(write) !== 'endless') {
    latest.set({ last_sent: { ...sent, last_sent: null } } as object);
    kept.save();
  }
  const reply = await post(typeof kind.script === 'string' ? kind.script : kind.script(sent), form);
  return { sent, reply };
}

/** The server has the write, or needs to hear nothing of it. What follows from the reply is kept before the record goes. */
function settle({ kept, id, subject }: Write, values: Values, reply: string | undefined): void {
  // The writes may have been loaded anew since, with new records of the same ids.
  const latest = () => kept.all().find(write => write.id === id);
  try {
    if (reply !== undefined) {
      accepted.push({ kind: kept.kind.name, values, time: now() });
      kept.kind.accepted?.(values, reply, latest()?.record.data());
    }
  } finally {
    under_way.delete(id);
    pauses.delete(subject);
    const settled = latest();
    if (settled) remove([settled]);
    for (const next of storedWrites()) if (next.subject === subject) fresh.add(next.id);
  }
}

function fail(write: Write, values: Values, reply: Reply): void {
  const { kept, id, subject } = write;
  const { kind } = kept;
  under_way.delete(id);
  kind.failed?.(values);
  const latest = kept.all().find(each => each.id === id);
  // A newer one took its place, and has its own attempts.
  if (!latest) return;
  const patience = patienceOf(latest);
  const repeated = repeats.get(id) ?? 0;
  if (patience !== 'none' && repeated < (kind.repeats ?? 0)) {
    repeats.set(id, repeated + 1);
    after(repeat_delay, () => sendNow(subject));
    return;
  }
  if (patience !== 'endless') {
    drop(latest);
    return;
  }
  rest(write, reply.status > 0);
  // Where no answer came, the others of its kind would fail too: they wait for the next replay.
  for (const other of storedWrites()) {
    if (under_way.has(other.id)) continue;
    if (other.subject !== subject && (reply.status > 0 || other.kept !== kept)) continue;
    fresh.delete(other.id);
    replaying.delete(other.id);
  }
}

function rest({ subject, kept }: Write, is_refused: boolean): void {
  const failures = (pauses.get(subject)?.failures ?? 0) + 1;
  // A single request without an answer may go again as soon as the server answers the probe.
  const doublings = is_refused ? failures - 1 : failures - 2;
  const length = doublings < 0 ? 0 : Math.min(longest_pause, first_pause * 2 ** doublings);
  const pause = { failures, until: now() + length, is_refused };
  pauses.set(subject, pause);
  if (length === 0 || kept.kind.only_with_others) return;
  after(length, () => {
    if (pauses.get(subject) !== pause) return;
    if (connectionIsOnline()) sendNow(subject);
    // The server's first answer then brings a replay.
    else checkInternetConnection();
  });
}

function noteReplayCount(): void {
  writeStored('upload_stored_data_count', String(replaying.size));
}
