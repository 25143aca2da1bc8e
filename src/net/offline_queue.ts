import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { Followed, onceMore } from '../platform/followed';
import { guarded } from '../platform/guarded';
import { type Moment, moment } from '../platform/moment';
import { atMost } from '../platform/patience';
import { RestartableTask, steadyTime } from '../platform/tasks';
import { isOnline, isServerAway } from './connection';
import { type Delivery, deliver } from './delivery';
import { after_writes } from './followers';
import { KeptWrites, never, type Values, type Write } from './kept_writes';
import type { AnyKind, WriteKind, WriteName } from './write_kind';

/**
 * Every write that changes the user's data is kept from the moment it is made until its reply is in, so an app
 * that closes at any time loses none. Each has a time when it is due, and one timer wakes the next. A failed one rests,
 * ever longer, and goes again under its number: the server carries out each number once. When the server is back all are
 * due. Writes about one thing go one after another.
 */

/** A browser opens six connections to a server: one stays free for what the user waits for. */
const places = 5;
/** Requests of one kind that hang leave room for the others. */
const places_of_one_kind = 3;
const arrival_patience = 8000;
/** After a failure, in ms. The second one doubles from failure to failure. */
const rests = { short: 1000, long: 5000, longest: 300_000 };
/** While the server takes other requests, a write rests as if it had failed no more often. */
const failures_when_well = 5;

/** In the order in which a replay sends them. */
const kinds: KeptWrites[] = [];
/** Whose request is out. One that was withdrawn since stays here until its reply is in. */
const under_way = new Set<Write>();
const next_due = new RestartableTask(sendDue);
/** Those of earlier runs have been read. */
let are_kept_read = false;
/** How often a write was made, sent or removed. */
const changes = new Followed(0);
/** No reply is taken in later than so many ms after it was asked for, however long it waits for its turn. */
const longest_reply = 3_600_000;
/** What the server has taken in since the oldest reply that may still come. */
let accepted: (MadeWrite & { at: Moment; time: number })[] = [];

/** A write by the name of its kind. */
export interface MadeWrite {
  kind: WriteName;
  values: Values;
}

/** Makes kinds of writes known, once in the life of the page. A replay sends them in this order. */
export function defineWrites(...defined: AnyKind[]): void {
  kinds.push(...defined.map(kind => new KeptWrites(kind)));
  noteChange();
  if (!are_kept_read) return;
  // It comes late, as what a new user needs only after the first question.
  readKeptWrites();
  for (const kind of defined) sendWaiting(kind);
}

/** Reads the persisted writes of earlier runs. Those that were under way when the app closed count as failed. */
export function readKeptWrites(): void {
  are_kept_read = true;
  for (const kept of kinds) kept.load();
  noteChange();
}

/** Another tab of the browser has made some, changed them or taken them out. */
export function followOtherTab({ key }: StorageEvent): void {
  const changed = kinds.filter(kept => key?.startsWith(kept.key));
  for (const kept of changed) kept.load();
  if (changed.length > 0) noteChange();
}

/** The number of writes that the server doesn't have yet, as far as they have been read. */
export function unsentCount(): number {
  return storedWrites().length;
}

/** Whether a write waits for the server. One that the server has refused counts no more: it may never take it. */
export function hasUnsentWrites(): boolean {
  const writes = storedWrites();
  const refused = new Set(writes.filter(write => write.answer).map(write => write.subject));
  return writes.some(write => !refused.has(write.subject));
}

/** Puts one write into an offline store, such as "add_food_store", for the next replay. */
export function keepWrite(store_id: string, data: object): void {
  const kept = kinds.find(({ kind }) => `${kind.name}_store` === store_id);
  if (kept) keep(kept, data);
}

/** Makes a write: it is kept at once, and sent after the pause, as soon as nothing else about the same thing is under way. */
export function makeWrite<Fields extends object>(kind: WriteKind<Fields>, values: Fields, pause = 0): void {
  const write = keep(keptOf(kind), values);
  write.is_old = false;
  sendAbout(write.subject, pause);
}

/** Makes writes in the place of all that wait of their kind: an app that dies meanwhile has kept these or those. */
export function makeWritesInstead<Fields extends object>(
  kind: WriteKind<Fields>,
  writes: readonly Fields[],
): void {
  const kept = keptOf(kind);
  kept.replaceAll(
    writes.filter((older, place) => !writes.slice(place + 1).some(newer => isOutdated(kept, older, newer))),
  );
  sendWaiting(kind);
}

/** What the server doesn't have yet of one kind, in the order of its making. */
export function waitingWrites<Fields extends object>(kind: WriteKind<Fields>): Fields[] {
  return keptOf(kind)
    .all()
    .map(({ record }) => record.data() as Fields);
}

/**
 * Changes the first waiting write that passes the test, or takes it back where nothing is left of it. False when there is
 * none that the server can't have yet: what follows is then a write of its own.
 */
export function changeWrite<Fields extends object>(
  kind: WriteKind<Fields>,
  test: (values: Fields) => boolean,
  change: (values: Fields) => Partial<Fields> | undefined,
): boolean {
  const kept = keptOf(kind);
  const write = kept.all().find(each => !kept.isSent(each) && test(each.record.data() as Fields));
  if (!write) return false;
  const changed = change(write.record.data() as Fields);
  if (changed) kept.set(write, changed);
  else remove([write]);
  sendAbout(write.subject);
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

/** Sends what waits of one kind, however long it was to rest. */
export function sendWaiting<Fields extends object>(kind: WriteKind<Fields>): void {
  for (const { subject } of keptOf(kind).all()) sendAbout(subject);
}

/**
 * What a reply asked for at `since` may not show, in the order of its making: the writes that the server took
 * in after that, and those that it doesn't have yet.
 */
export function writesSince(since: Moment): MadeWrite[] {
  const unsent = storedWrites()
    .sort((one, other) => one.number - other.number)
    .map(({ kept, record }) => ({ kind: kept.kind.name, values: record.data() }));
  // The server had a write before its answer was here, and so before whatever was asked for at that moment.
  return [...accepted.filter(write => write.at.place > since.place), ...unsent];
}

/** The names of what those writes set. */
export function namesSince(since: Moment): Set<string> {
  return new Set(
    writesSince(since).flatMap(({ kind, values }) => keptOf({ name: kind }).kind.sets?.(values) ?? []),
  );
}

/** Sends all waiting writes again, and with them the viewed insights. */
export function replayWrites(): void {
  const is_any_waiting = storedWrites().some(write => !under_way.has(write));
  sendAllWaiting();
  if (is_any_waiting) after_writes.replayed?.();
}

/** One that hangs on a line which is gone goes again as soon as it has failed. */
function sendAllWaiting(): void {
  const anew = { due: 0, failures: 0, is_old: true, answer: undefined };
  for (const write of storedWrites()) Object.assign(write, anew);
  sendDue();
}

/** The server takes requests: what it had trouble with goes soon, and often enough where it takes all others. */
export function shortenRests(): void {
  const troubled = storedWrites().filter(
    ({ failures, answer }) => failures > failures_when_well && answer !== 'no',
  );
  if (troubled.length === 0) return;
  for (const write of troubled) {
    const tried = write.due - restOf(write);
    write.failures = failures_when_well;
    write.due = tried + restOf(write);
  }
  sendDue();
}

/**
 * Sends what waits, and resolves when the server has answered all of it, after 8 seconds at the latest. Call it
 * before a reload, a log out, a change of language or units, or a plan made anew.
 */
export async function whenWritesArrived(): Promise<void> {
  if (!isOnline()) return;
  sendAllWaiting();
  await atMost(
    arrival_patience,
    new Promise<void>(resolve => changes.when(() => !hasUnsentWrites(), resolve)),
  );
}

/** Whether a replay waits for replies. */
export function isReplaying(): boolean {
  return replayed().length > 0;
}

/** Resolves when no replay waits for replies. */
export function whenReplayed(): Promise<void> {
  return new Promise(resolve => changes.when(() => !isReplaying(), resolve));
}

function keptOf(kind: { name: string }): KeptWrites {
  return kinds.find(kept => kept.kind.name === kind.name)!;
}

function storedWrites(): Write[] {
  return kinds.flatMap(kept => kept.all());
}

/** Writes that go once more, and have no reply yet. */
function replayed(): Write[] {
  return [...new Set([...storedWrites(), ...under_way])].filter(
    write => write.is_old && (under_way.has(write) || isDue(write)),
  );
}

function keep(kept: KeptWrites, values: Values): Write {
  const write = kept.change(values, older => isOutdated(kept, older.record.data(), values));
  noteChange();
  return write;
}

/** Whether a newer write takes the place of an older one of its kind. */
function isOutdated({ kind }: KeptWrites, older: Values, newer: Values): boolean {
  const { newest_only = () => false, subject } = kind;
  return subject(older) === subject(newer) && (newest_only === true || newest_only(newer, older));
}

function remove(writes: readonly Write[]): void {
  for (const kept of new Set(writes.map(write => write.kept))) {
    kept.remove(writes.filter(write => write.kept === kept));
  }
  noteChange();
}

/** A timer may wake it a fraction of a millisecond before its time. */
const isDue = ({ due }: Write, time = steadyTime()): boolean => due - time < 1;

/** Sends what waits about one thing, after the pause. */
function sendAbout(subject: string, pause = 0): void {
  const due = steadyTime() + pause;
  for (const write of storedWrites()) {
    if (write.subject === subject && !under_way.has(write)) write.due = Math.min(write.due, due);
  }
  sendDue();
}

/** What the user has just done goes before a long queue. */
function sendDue(): void {
  // One moment for all: what became due in between would be neither sent nor waited for.
  const time = steadyTime();
  const due = firstOfTheirSubjects().filter(write => isDue(write, time));
  due.sort((one, other) => Number(one.is_old) - Number(other.is_old) || one.due - other.due);
  for (const write of due) if (hasPlace(write)) void send(write);
  const next = Math.min(...storedWrites().map(write => (isDue(write, time) ? never : write.due)));
  if (next < never) next_due.start(next - time);
  noteChange();
}

function hasPlace({ kept, subject }: Write): boolean {
  // Who is new to the server is known by a cookie, which comes with the first reply.
  if (under_way.size >= (isSignedOut() ? 1 : places)) return false;
  const others = [...under_way];
  const most = kept.kind.one_at_a_time ? 1 : places_of_one_kind;
  return (
    others.every(other => other.subject !== subject) &&
    others.filter(other => other.kept === kept).length < most
  );
}

/** What is about the same thing must not overtake another write, whatever its kind. */
function firstOfTheirSubjects(): Write[] {
  const writes = storedWrites();
  const first = new Map<string, Write>();
  for (const write of writes) {
    const older = first.get(write.subject);
    if (!older || write.number < older.number) first.set(write.subject, write);
  }
  return writes.filter(write => first.get(write.subject) === write);
}

async function send(write: Write): Promise<void> {
  under_way.add(write);
  write.due = never;
  const delivery = await deliver(write).catch((error): Delivery => {
    // It can't even be put into words. It stays, and holds nothing up.
    guarded(() => {
      throw error;
    });
    return { sent: write.record.data(), is_taken: false, answer: 'no', is_final: false };
  });
  const { sent, is_taken, reply } = delivery;
  under_way.delete(write);
  try {
    if (is_taken) settle(write, sent, reply);
    else fail(write, delivery);
  } finally {
    sendDue();
  }
  if (is_taken && reply !== undefined) write.kept.kind.afterwards?.(sent, reply);
}

/** The server has the write, or needs to hear nothing of it. What follows from the reply is kept before the record goes. */
function settle(write: Write, values: Values, reply: string | undefined): void {
  const { kept } = write;
  try {
    if (reply !== undefined) {
      // What was taken back is no longer so on this phone.
      if (kept.has(write)) noteAccepted({ kind: kept.kind.name, values });
      kept.kind.accepted?.(values, reply);
    }
  } finally {
    if (kept.has(write)) remove([write]);
  }
}

function noteAccepted(write: MadeWrite): void {
  const time = steadyTime();
  accepted = accepted.filter(other => time - other.time < longest_reply);
  accepted.push({ ...write, at: moment(), time });
}

function fail(write: Write, { sent, answer, is_final }: Delivery): void {
  const { kept } = write;
  const { delayed, refused } = kept.kind;
  delayed?.(sent);
  // A newer one took its place, and has its own attempts.
  if (!kept.has(write)) return;
  write.failures++;
  write.is_old = true;
  write.answer = answer;
  if (refused && is_final && !write.may_be_there && write.failures > repeatsOf(write)) {
    remove([write]);
    return refused(sent);
  }
  write.may_be_there = !is_final;
  // Somebody has asked for it meanwhile.
  if (write.due < never) return;
  // Its return makes all due.
  const waits_for_server = isServerAway() && write.failures > repeatsOf(write);
  write.due = waits_for_server ? never : steadyTime() + restOf(write);
  if (answer !== 'no') holdBackOthers(write);
}

/** The others of its kind would fail, too. They rest as long, and go first then: it may be this one alone that fails. */
function holdBackOthers(write: Write): void {
  const { kept, failures, answer, due } = write;
  for (const other of kept.all()) {
    if (other === write || !other.is_old || under_way.has(other) || other.due >= due) continue;
    Object.assign(other, { failures: Math.max(failures, other.failures), answer, due: due - 1 });
  }
}

const repeatsOf = ({ kept, record }: Write): number => kept.kind.repeats?.(record.data()) ?? 1;

function restOf(write: Write): number {
  const doublings = write.failures - repeatsOf(write) - 1;
  return doublings < 0 ? rests.short : Math.min(rests.longest, rests.long * 2 ** doublings);
}

function noteChange(): void {
  stored.upload_stored_data_count.set(replayed().length);
  changes.change(onceMore);
}
