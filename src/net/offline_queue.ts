import { QVApp } from '../app';
import type { DataRecord, RecordId, Store } from '../platform/data';
import type { Reply } from '../platform/http';
import { readStored, storedKeys, writeStored } from '../platform/storage';
import { now, RestartableTask } from '../platform/tasks';
import {
  createOfflineStores,
  type MadeWrite,
  type OfflineWrites,
  offlineStore,
  type WriteKind,
  write_kinds,
} from './offline_stores';
import { type WriteRules, write_rules } from './offline_writes';
import { post } from './request';

/**
 * Every write that changes the user's data lies in an offline store from the moment it is made until its reply
 * is in, so an app that closes at any time loses none. Writes about one thing go one after another; a failed
 * one stays, and goes again with the next replay.
 */

type Values = OfflineWrites[WriteKind];

interface Write {
  kind: WriteKind;
  record: DataRecord<Values>;
  subject: string;
}

/** More at once would only wait for a connection, and some would time out there. */
const parallel_requests = 6;
const running_replay_delay = 10_000;
/** Between the replays of a queue that the server refuses. */
const refused_replay_delay = 5000;
const pending_setting = 'save_setting_pending_';

/** The records whose reply is due, with what they are about. */
const under_way = new Map<RecordId, string>();
/** The records of the running replay that are not settled yet. */
const replaying = new Set<RecordId>();
let replay_failed = false;
const resting = new RestartableTask(() => {}, refused_replay_delay);
const replay_later = new RestartableTask(uploadStoredData);
/** What the server has taken in during this run. A day reply may be older, however long it waits for its turn. */
const accepted: (MadeWrite & { time: number })[] = [];

/** Creates the offline stores. What is persisted stays there until `loadStoredData`. */
export function loadStoredDataStores(): void {
  createOfflineStores();
  noteReplayCount();
}

/** Reads the persisted writes of earlier runs. Those that were under way when the app closed count as failed. */
export function loadStoredData(): void {
  for (const kind of write_kinds) storeOf(kind).load();
  noteReplayCount();
}

/** The number of writes that wait for a replay or take part in one. */
export function getStoredDataCount(): number {
  const stored = write_kinds.reduce((count, kind) => count + storeOf(kind).count(), 0);
  const direct = [...under_way.keys()].filter(id => !replaying.has(id) && isStored(id));
  return stored - direct.length;
}

/** Whether the server's reply to any write is still missing. */
export function hasUnsentWrites(): boolean {
  return write_kinds.some(kind => storeOf(kind).count() > 0);
}

/** Puts one write into an offline store, such as "add_food_store". Of an exercise's sets the newest alone stay. */
export function storeInputData(store_id: string, data: object): void {
  storeWrite(store_id.replace(/_store$/, '') as WriteKind, data as Values);
}

/** Makes a write: it is stored, and sent as soon as nothing else about the same thing is under way. */
export function makeWrite<Kind extends WriteKind>(kind: Kind, values: OfflineWrites[Kind]): void {
  sendNext(storeWrite(kind, values).subject);
}

/** Sends what waits about the subject, the oldest first, unless a reply about it is due. */
export function sendNext(subject: string): void {
  if (isUnderWay(subject)) return;
  for (const write of waitingWrites()) {
    if (write.subject === subject) return send(write);
  }
}

/** Takes writes back. One that is under way can't be stopped, but won't be sent again. */
export function withdrawWrites<Kind extends WriteKind>(
  kind: Kind,
  test: (values: OfflineWrites[Kind]) => boolean,
): void {
  const records = storeOf(kind).records();
  removeWrites(
    kind,
    records.filter(record => test(record.data() as OfflineWrites[Kind])),
  );
}

/**
 * What a reply asked for at `since` may not show, in the order of its making: the writes that the server took
 * in after that, and those that it doesn't have yet.
 */
export function writesSince(since: number): MadeWrite[] {
  const stored = write_kinds.flatMap(kind =>
    storeOf(kind)
      .records()
      .map(record => ({ kind, values: record.data() }) as MadeWrite),
  );
  return [...accepted.filter(write => write.time >= since), ...stored];
}

/** Sends all waiting writes again, and with them the account settings and viewed insights that are pending. */
export function uploadStoredData(): void {
  if (getStoredDataCount() === 0) return;
  if (replaying.size > 0 || resting.isPending) {
    replay_later.start(replaying.size > 0 ? running_replay_delay : refused_replay_delay);
    return;
  }
  for (const { record } of waitingWrites()) replaying.add(record.id);
  noteReplayCount();
  continueReplay();
  if (readStored('notifications_viewed_offline') !== null) QVApp.notifications.setNotificationsAsViewed();
  for (const key of storedKeys().filter(key => key.includes(pending_setting))) {
    QVApp.account.saveAccountSetting(key.replace(pending_setting, ''), readStored(key) ?? '');
  }
}

function storeOf(kind: WriteKind): Store<Values> {
  return offlineStore(kind) as unknown as Store<Values>;
}

function rulesOf(kind: WriteKind): WriteRules<Values> {
  return write_rules[kind] as WriteRules<Values>;
}

function isStored(id: RecordId): boolean {
  return write_kinds.some(kind => storeOf(kind).find('id', id));
}

function storeWrite(kind: WriteKind, values: Values): Write {
  const store = storeOf(kind);
  const [record] = store.add(structuredClone(values) as object);
  const write = asWrite(kind, record!);
  const isReplaced = (other: DataRecord<Values>) =>
    other !== record && asWrite(kind, other).subject === write.subject;
  const replaced = kind === 'protocol_edited' ? store.records().filter(isReplaced) : [];
  // One save takes the newer sets in and the older ones out, so that a crash loses neither.
  if (replaced.length > 0) removeWrites(kind, replaced);
  else store.save();
  return write;
}

function removeWrites(kind: WriteKind, records: readonly DataRecord<Values>[]): void {
  if (records.length === 0) return;
  storeOf(kind).remove(records);
  storeOf(kind).save();
  for (const { id } of records) if (!under_way.has(id)) replaying.delete(id);
  noteReplayCount();
}

function asWrite(kind: WriteKind, record: DataRecord<Values>): Write {
  return { kind, record, subject: rulesOf(kind).subject(record.data()) };
}

/** In the order of a replay, which is also the order of writes about one thing. */
function* waitingWrites(): Iterable<Write> {
  for (const kind of write_kinds) {
    for (const record of storeOf(kind).records()) {
      if (!under_way.has(record.id)) yield asWrite(kind, record);
    }
  }
}

function isUnderWay(subject: string): boolean {
  return [...under_way.values()].includes(subject);
}

function send(write: Write): void {
  const { kind, record, subject } = write;
  const rules = rulesOf(kind);
  const values = structuredClone(record.data());
  const form = rules.form(values);
  if (!form) {
    removeWrites(kind, [record]);
    sendNext(subject);
    return;
  }
  under_way.set(record.id, subject);
  void post(rules.script, form).then(reply => {
    under_way.delete(record.id);
    const follow_up = reply.ok ? settle(write, values, reply.text) : undefined;
    if (!reply.ok) rules.refused?.();
    noteReply(write, reply);
    if (reply.ok) sendNext(subject);
    if (follow_up) sendNext(follow_up.subject);
    continueReplay();
    if (reply.ok) rules.afterwards?.();
  });
}

// The server has the write. What follows from the reply is stored before the record goes.
function settle({ kind, record: { id } }: Write, values: Values, reply: string): Write | undefined {
  accepted.push({ kind, values, time: now() } as MadeWrite & { time: number });
  // The store may have been loaded anew since, with new records of the same ids.
  const record = storeOf(kind).find('id', id);
  const rest = rulesOf(kind).accepted?.(values, reply, record?.data());
  const follow_up = rest && storeWrite(rest.kind, rest.values);
  if (record) removeWrites(kind, [record]);
  return follow_up;
}

function noteReply({ record, subject }: Write, reply: Reply): void {
  if (!replaying.delete(record.id)) return;
  if (!reply.ok) {
    replay_failed = true;
    // What is about the same thing must not overtake it. Where no answer came, the others would fail too.
    for (const write of waitingWrites()) {
      if (reply.status === 0 || write.subject === subject) replaying.delete(write.record.id);
    }
  }
  noteReplayCount();
}

function continueReplay(): void {
  if (replaying.size === 0) {
    if (replay_failed) resting.start();
    replay_failed = false;
    return;
  }
  for (const write of waitingWrites()) {
    if (under_way.size >= parallel_requests) return;
    if (replaying.has(write.record.id) && !isUnderWay(write.subject)) send(write);
  }
}

function noteReplayCount(): void {
  writeStored('upload_stored_data_count', String(replaying.size));
}
