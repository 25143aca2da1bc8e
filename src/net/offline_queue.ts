import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { Followed, onceMore } from '../platform/followed';
import { guarded } from '../platform/guarded';
import { type Moment, moment } from '../platform/moment';
import { atMost } from '../platform/patience';
import { after, RestartableTask, steadyTime } from '../platform/tasks';
import { isOnline, probeAfterFailure, probeServer } from './connection';
import { type Delivery, deliver } from './delivery';
import { after_writes } from './followers';
import { KeptWrites, type Values, type Write } from './kept_writes';
import type { AnyKind, WriteKind, WriteName } from './write_kind';

/**
 * Every write that changes the user's data is kept from the moment it is made until its reply is in, so an app
 * that closes at any time loses none. Writes about one thing go one after another; a failed one stays, and goes
 * again under its number: the server carries out each number once.
 */

/** A browser opens six connections to a server: one stays free for what the user waits for. */
const places = 5;
/** Requests of one kind that hang leave room for the others. */
const places_of_one_kind = 3;
const repeat_delay = 1000;
const running_replay_delay = 10_000;
const first_pause = 5000;
const longest_pause = 300_000;
const arrival_patience = 8000;
const first_trial_pause = 8000;
const longest_trial_pause = 30_000;

/** In the order in which a replay sends them. */
const kinds: KeptWrites[] = [];
/** Whose request is out. One that was withdrawn since stays here until its reply is in. */
const under_way = new Set<Write>();
const replay_later = new RestartableTask(replayWrites, running_replay_delay);
const trials = new RestartableTask(tryTroubled);
let is_trouble_known = false;
/** Those of earlier runs have been read. */
let are_kept_read = false;
/** Since the last one that helped. */
let trials_in_vain = 0;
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
  replayWrites();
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

/** The number of writes that wait for a replay or take part in one. */
export function unsentCount(): number {
  return storedWrites().filter(write => write.is_replayed || !(write.is_fresh || under_way.has(write)))
    .length;
}

/** Whether a write waits for the server. One that the server has refused counts no more: it may never take it. */
export function hasUnsentWrites(): boolean {
  const writes = storedWrites();
  const refused = new Set(writes.filter(write => write.pause?.is_refused).map(write => write.subject));
  return writes.some(write => !refused.has(write.subject));
}

/** Puts one write into an offline store, such as "add_food_store", for the next replay. */
export function keepWrite(store_id: string, data: object): void {
  const kept = kinds.find(({ kind }) => `${kind.name}_store` === store_id);
  if (kept) keep(kept, data);
}

/** Makes a write: it is kept at once, and sent after the pause, as soon as nothing else about the same thing is under way. */
export function makeWrite<Fields extends object>(kind: WriteKind<Fields>, values: Fields, pause = 0): void {
  const { subject } = keep(keptOf(kind), values);
  if (pause > 0) after(pause, () => sendNow(subject));
  else sendNow(subject);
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
  if (unsentCount() === 0) return;
  if (isReplaying()) return replay_later.start();
  const writes = storedWrites();
  const resting = new Set(writes.filter(isResting).map(write => write.subject));
  const due = writes.filter(write => !under_way.has(write) && !resting.has(write.subject));
  if (due.length === 0) return;
  for (const write of due) write.is_replayed = true;
  sendDue();
  after_writes.replayed?.();
}

/** What got no answer before may go at once: the server has just come back. */
export function endPauses(): void {
  for (const write of storedWrites()) if (!write.pause?.is_refused) write.pause = undefined;
}

/**
 * The server takes requests again, so what it had trouble with goes soon. Where it takes others and never this one, the
 * tries become rarer.
 */
export function endTrouble(): void {
  if (!is_trouble_known || trials.isPending) return;
  is_trouble_known = storedWrites().some(isInTrouble);
  if (!is_trouble_known) return;
  trials.start(Math.min(longest_trial_pause, first_trial_pause * 2 ** Math.max(0, trials_in_vain - 2)));
}

/** Of each kind one write goes ahead: once the server has that, the others follow. */
function tryTroubled(): void {
  trials_in_vain++;
  for (const kept of kinds) {
    const [first] = kept
      .all()
      .filter(isInTrouble)
      .sort((one, other) => one.pause!.failures - other.pause!.failures);
    if (first) sendNow(first.subject);
  }
}

function sendAllWaiting(): void {
  for (const write of storedWrites()) {
    write.pause = undefined;
    write.is_fresh = !under_way.has(write);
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

/** The writes of the running replay that are not settled yet. */
function replayed(): Write[] {
  return [...new Set([...storedWrites(), ...under_way])].filter(write => write.is_replayed);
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

function isResting({ pause }: Write): boolean {
  return pause !== undefined && pause.until > steadyTime();
}

function isInTrouble(write: Write): boolean {
  return write.pause?.is_in_trouble === true && isResting(write) && !under_way.has(write);
}

function sendNow(subject: string): void {
  for (const write of storedWrites()) {
    if (write.subject === subject && !under_way.has(write)) write.is_fresh = true;
  }
  sendDue();
}

function sendDue(): void {
  noteChange();
  sendSome(write => write.is_fresh);
  sendSome(write => write.is_replayed);
}

function sendSome(isDue: (write: Write) => boolean): void {
  const busy = new Set([...under_way].map(write => write.subject));
  for (const write of firstOfTheirSubjects()) {
    // Who is new to the server is known by a cookie, which comes with the first reply.
    if (under_way.size >= (isSignedOut() ? 1 : places)) return;
    if (busy.has(write.subject) || !isDue(write)) continue;
    const of_its_kind = [...under_way].filter(({ kept }) => kept === write.kept);
    const most = write.kept.kind.one_at_a_time ? 1 : places_of_one_kind;
    if (of_its_kind.length < most) void send(write);
  }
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

/** What becomes of a write that can't even be put into words. */
const unsaid = { reply: { ok: false, status: 0, text: '' }, is_refused: false, is_in_trouble: false };

async function send(write: Write): Promise<void> {
  under_way.add(write);
  write.is_fresh = false;
  const delivery = await deliver(write).catch((error): Delivery => {
    // It stays, and holds nothing up.
    guarded(() => {
      throw error;
    });
    return { sent: write.record.data(), ...unsaid };
  });
  const { sent, reply } = delivery;
  try {
    if (!reply || reply.ok) settle(write, sent, reply?.text);
    else fail(write, delivery, reply.status);
  } finally {
    write.is_replayed = false;
    sendDue();
  }
  if (reply?.ok) write.kept.kind.afterwards?.(sent, reply.text);
}

/** The server has the write, or needs to hear nothing of it. What follows from the reply is kept before the record goes. */
function settle(write: Write, values: Values, reply: string | undefined): void {
  const { kept, subject } = write;
  try {
    if (reply !== undefined) {
      // What was taken back is no longer so on this phone.
      if (kept.has(write)) noteAccepted({ kind: kept.kind.name, values });
      kept.kind.accepted?.(values, reply);
    }
  } finally {
    under_way.delete(write);
    if (write.pause?.is_in_trouble) trials_in_vain = 0;
    for (const next of storedWrites()) {
      if (next === write) continue;
      if (next.subject === subject || (next.kept === kept && isInTrouble(next))) next.is_fresh = true;
    }
    if (kept.has(write)) remove([write]);
  }
}

function noteAccepted(write: MadeWrite): void {
  const time = steadyTime();
  accepted = accepted.filter(other => time - other.time < longest_reply);
  accepted.push({ ...write, at: moment(), time });
}

function fail(write: Write, { sent, is_refused, is_in_trouble }: Delivery, status: number): void {
  const { kept, subject } = write;
  const { repeats = 0, delayed, refused } = kept.kind;
  under_way.delete(write);
  delayed?.(sent);
  // What the user has done goes as soon as the line is back: only its first answer brings a replay.
  if (status === 0) probeServer();
  // A newer one took its place, and has its own attempts.
  if (!kept.has(write)) return;
  const is_final = is_refused && isFinal(status);
  if (refused && is_final && !write.may_be_there) {
    remove([write]);
    return refused(sent);
  }
  write.may_be_there = !is_final;
  if (write.repeats < repeats) {
    write.repeats++;
    after(repeat_delay, () => {
      // A replay may have sent it meanwhile, in vain.
      if (!isResting(write)) sendNow(subject);
    });
    return;
  }
  const is_answered = status > 0;
  rest(write, is_answered, is_in_trouble);
  // Where no answer came, the others of its kind would fail too: they wait for the next replay, and so does what may
  // not overtake them.
  const alike = is_answered ? [] : kept.all().filter(other => !under_way.has(other));
  holdBack(new Set([subject, ...alike.map(other => other.subject)]));
}

/** A gateway's status says nothing of the server behind it, and after a login the same may be taken. */
const isFinal = (status: number): boolean => status <= 500 && status !== 401 && status !== 403;

/** What is about these things waits for the next replay, or until one of them goes again. */
function holdBack(subjects: Set<string>): void {
  for (const write of storedWrites()) {
    if (under_way.has(write) || !subjects.has(write.subject)) continue;
    write.is_fresh = false;
    write.is_replayed = false;
  }
}

function rest(write: Write, is_refused: boolean, is_in_trouble: boolean): void {
  const failures = (write.pause?.failures ?? 0) + 1;
  // A single request without an answer may go again as soon as the server answers the probe.
  const doublings = is_refused ? failures - 1 : failures - 2;
  const length = doublings < 0 ? 0 : Math.min(longest_pause, first_pause * 2 ** doublings);
  const pause = { failures, until: steadyTime() + length, is_refused, is_in_trouble };
  write.pause = pause;
  is_trouble_known ||= is_in_trouble;
  if (length === 0) return;
  after(length, () => {
    if (write.pause !== pause || !write.kept.has(write)) return;
    if (isOnline()) sendNow(write.subject);
    // The server's first answer then brings a replay.
    else probeAfterFailure();
  });
}

function noteChange(): void {
  stored.upload_stored_data_count.set(replayed().length);
  changes.change(onceMore);
}
