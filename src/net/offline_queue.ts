import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { Followed, onceMore } from '../platform/followed';
import { guarded } from '../platform/guarded';
import { type Moment, moment } from '../platform/moment';
import { atMost } from '../platform/patience';
import { RestartableTask, steadyTime } from '../platform/tasks';
import { isOnline, isServerAway } from './connection';
import { type Delivery, deliver } from './delivery';
import { link_followers } from './followers';
import { type Answer, KeptWrites, type MadeWrite, never, type Write } from './kept_writes';
import type { AnyKind, WriteKind } from './write_kind';

/** Keeps all writes and sends them, by the rules in `README.md`. */

/** A browser opens six connections to a server: one stays free for what the user waits for. */
const places = 5;
/** Requests of one kind that hang leave room for the others. */
const places_of_one_kind = 3;
const arrival_patience = 8000;
/** After one failure, after two and so on, in ms. */
const rests = [1000, 5000, 10_000, 20_000, 40_000, 80_000, 160_000];
const longest_rest = 300_000;
/** While the server takes other requests, what it had trouble with is tried again no more often, in ms. */
const trials_apart = 30_000;
let last_trial = 0;

/** In the order in which a replay sends them. */
const kinds: KeptWrites[] = [];
/** Whose request is out. One that was withdrawn since stays here until its reply is in. */
const under_way = new Set<Write>();
const next_due = new RestartableTask(sendDue);
/** Those of earlier runs have been read. */
let are_kept_read = false;
/** How often a write was made, sent or removed. */
const changes = new Followed(0);
/** What the server has taken in since the app was started. */
const accepted: (MadeWrite & { at: Moment })[] = [];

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

/**
 * Whether a write waits for the server. One that rests after a refusal doesn't count: the server may never take it. One that
 * has just failed goes again in a moment, and does.
 */
export function hasUnsentWrites(): boolean {
  const writes = storedWrites();
  const refused = new Set(
    writes
      .filter(write => write.answer && !isOnItsWay(write) && !goesAgainSoon(write))
      .map(write => write.subject),
  );
  return writes.some(write => !refused.has(write.subject));
}

/** Puts one write into an offline store, such as "add_food_store", for the next replay. */
export function keepWrite(store_id: string, data: object): void {
  kinds.find(({ kind }) => `${kind.name}_store` === store_id)?.add(data);
  noteChange();
}

/** Makes a write: it is kept at once, and sent after the pause, as soon as nothing else about the same thing is under way. */
export function makeWrite<Fields extends object>(kind: WriteKind<Fields>, values: Fields, pause = 0): void {
  const write = keptOf(kind).add(values);
  write.failures = 0;
  const about_the_same = storedWrites().filter(({ subject }) => subject === write.subject);
  makeDue(about_the_same, pause);
}

/** Makes writes in the place of all that wait of their kind: an app that dies meanwhile has kept these or those. */
export function makeWritesInstead<Fields extends object>(
  kind: WriteKind<Fields>,
  writes: readonly Fields[],
): void {
  keptOf(kind).replaceAll(writes);
  sendWaiting(kind);
}

/** What the server doesn't have yet of one kind, in the order of its making. */
export function waitingWrites<Fields extends object>(kind: WriteKind<Fields>): Fields[] {
  return keptOf(kind)
    .all()
    .map(({ values }) => values as Fields);
}

/** Takes writes back. One that is under way can't be stopped, but won't be sent again. */
export function withdrawWrites<Fields extends object>(
  kind: WriteKind<Fields>,
  test: (values: Fields) => boolean,
): void {
  const kept = keptOf(kind);
  kept.remove(kept.all().filter(({ values }) => test(values as Fields)));
  noteChange();
}

/** Sends what waits of one kind, however long it was to rest. */
export function sendWaiting<Fields extends object>(kind: WriteKind<Fields>): void {
  makeDue(keptOf(kind).all());
}

/**
 * What a reply asked for at `since` may not show, in the order of its making: the writes that the server took
 * in after that, and those that it doesn't have yet.
 */
export function writesSince(since: Moment): MadeWrite[] {
  const unsent = storedWrites().sort((one, other) => one.number - other.number);
  return [
    // The server had a write before its answer was here, and so before whatever was asked for at that moment.
    ...accepted.filter(({ at }) => at.place > since.place),
    ...unsent,
  ];
}

/**
 * Sends all waiting writes again, and with them the viewed insights. At the start, once the line is back, and where
 * the user waits until all is there.
 */
export function replayWrites(): void {
  const writes = storedWrites();
  const is_any_waiting = writes.some(write => !under_way.has(write));
  for (const write of writes) Object.assign(write, { failures: 1, answer: undefined });
  makeDue(writes);
  if (is_any_waiting) link_followers.replayed?.();
}

/** The server takes requests: what it had trouble with, more than once or twice, rests no longer. */
export function tryTroubled(): void {
  const troubled = storedWrites().filter(({ failures, answer }) => failures > 2 && answer !== 'no');
  if (troubled.length === 0 || steadyTime() - last_trial < trials_apart) return;
  last_trial = steadyTime();
  makeDue(troubled);
}

/**
 * Resolves when the server has answered all that is on its way, after 8 seconds at the latest. Call it before a reload, or
 * before a plan made anew. It sends nothing itself: many wait, and a server that refuses a write would get it from each.
 */
export async function whenWritesArrived(): Promise<void> {
  if (!isOnline()) return;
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

/** With what another tab has made in this moment, and is heard of a little later. */
function keptOf(kind: { name: string }): KeptWrites {
  const kept = kinds.find(each => each.kind.name === kind.name)!;
  kept.loadNews();
  return kept;
}

function storedWrites(): Write[] {
  return kinds.flatMap(kept => kept.all());
}

/** Writes that go once more, and have no reply yet. */
function replayed(): Write[] {
  return storedWrites().filter(write => write.failures > 0 && isOnItsWay(write));
}

const isOnItsWay = (write: Write): boolean => under_way.has(write) || isDue(write);

/** A timer may wake it a fraction of a millisecond before its time. */
const isDue = ({ due }: Write, time = steadyTime()): boolean => due - time < 1;

/** One that is under way goes again as soon as it has failed: its line may be gone. */
function makeDue(writes: readonly Write[], pause = 0): void {
  const due = steadyTime() + pause;
  for (const write of writes) write.due = Math.min(write.due, due);
  sendDue();
}

/** What the user has just done goes before a long queue. */
function sendDue(): void {
  // One moment for all: what became due in between would be neither sent nor waited for.
  const time = steadyTime();
  const due = firstOfTheirSubjects().filter(write => isDue(write, time));
  due.sort((one, other) => one.failures - other.failures || one.due - other.due);
  for (const write of due) if (hasPlace(write)) void send(write);
  const next = Math.min(...storedWrites().map(write => (isDue(write, time) ? never : write.due)));
  if (next < never) next_due.start(next - time);
  noteChange();
}

function hasPlace(write: Write): boolean {
  // The server knows a new user by a cookie, which comes with the first reply.
  if (under_way.size >= (isSignedOut() ? 1 : places)) return false;
  const others = [...under_way];
  const of_its_kind = others.filter(({ kind }) => kind === write.kind);
  const most = [write, ...of_its_kind].some(goesAlone) ? 1 : places_of_one_kind;
  return others.every(({ subject }) => subject !== write.subject) && of_its_kind.length < most;
}

function goesAlone({ kind: { one_at_a_time }, values }: Write): boolean {
  return typeof one_at_a_time === 'function' ? one_at_a_time(values) : one_at_a_time === true;
}

/** What is about the same thing must not overtake another write, whatever its kind. */
function firstOfTheirSubjects(): Write[] {
  const first = new Map<string, Write>();
  for (const write of storedWrites()) {
    const older = first.get(write.subject);
    if (!older || write.number < older.number) first.set(write.subject, write);
  }
  return [...first.values()];
}

async function send(write: Write): Promise<void> {
  under_way.add(write);
  write.due = never;
  const { answer, reply } = await deliver(write).catch((error): Delivery => {
    // It can't even be put into words. It stays, and holds nothing up.
    guarded(() => {
      throw error;
    });
    return { answer: 'no' };
  });
  under_way.delete(write);
  guarded(() => (answer === 'taken' ? settle(write, reply) : fail(write, answer)));
  sendDue();
  if (reply !== undefined) write.kind.afterwards?.(write.values, reply);
}

/** The server has the write, or needs to hear nothing of it. What follows from the reply is kept before the record goes. */
function settle(write: Write, reply: string | undefined): void {
  const { kept, kind, values } = write;
  if (reply !== undefined) {
    // What was taken back is no longer so on this phone.
    if (kept.has(write)) accepted.push({ kind, values, at: moment() });
    guarded(() => kind.accepted?.(values, reply));
  }
  if (kept.has(write)) kept.remove([write]);
  // The server may have said no to everything, and does no more.
  if (write.answer !== 'no') return;
  const refused = kept.all().filter(other => other.answer === 'no' && !under_way.has(other));
  for (const other of refused) other.due = steadyTime();
}

function fail(write: Write, answer: Answer | undefined): void {
  const { kept, kind, values, answer: last_answer } = write;
  kind.delayed?.(values);
  // A newer one took its place, and has its own attempts.
  if (!kept.has(write)) return;
  write.failures++;
  write.answer = answer;
  // The server may have it from a try that got no answer: the next refusal says nothing of that.
  if (kind.refused && isFinal(answer) && isFinal(last_answer) && write.failures > repeatsOf(write)) {
    kept.remove([write]);
    return kind.refused(values);
  }
  // The user has asked for it meanwhile.
  if (write.due < never) return;
  write.due = steadyTime() + restOf(write);
  holdBackOthers(write);
}

/**
 * The others of its kind would fail, too; after a no, those that were refused as well. They rest as long, and go first then,
 * each in its turn: it may be this one alone that fails.
 */
function holdBackOthers({ kept, failures, answer, due }: Write): void {
  const others = kept
    .all()
    .filter(other => other.failures > 0 && other.due < due && (answer !== 'no' || other.answer === 'no'))
    .sort((one, other) => one.due - other.due);
  for (const [place, other] of others.entries()) {
    const turn = due - 1 + place / others.length;
    Object.assign(other, { failures: Math.max(failures, other.failures), answer, due: turn });
  }
}

const isFinal = (answer: Answer | undefined): boolean => answer === 'no' || answer === 'error';

/** After a second. Where the server has said no, that is for the user's sake alone, and nobody waits for it. */
const goesAgainSoon = (write: Write): boolean => write.answer !== 'no' && write.failures <= repeatsOf(write);

const repeatsOf = ({ kind, values }: Write): number => kind.repeats?.(values) ?? 1;

function restOf(write: Write): number {
  const further = write.failures - repeatsOf(write);
  // Its return makes all due.
  if (further > 0 && isServerAway()) return never;
  return rests[Math.max(0, further)] ?? longest_rest;
}

function noteChange(): void {
  stored.upload_stored_data_count.set(replayed().length);
  changes.change(onceMore);
}
