/**
 * The phone's local storage. Every value is text. A full or blocked storage is an ordinary event: what it
 * refuses is kept in memory, read from there, and tried again whenever there may be room.
 */

/** Null stands for a key without a value. */
type Changes = Map<string, string | null>;

/**
 * When something gives way to what matters more: at once, as others can do without it; early, as it can be had
 * again; late, as the next start without a connection needs it; or never, as the user would lose it.
 */
export type GivesWay = 'at_once' | 'early' | 'late' | 'never';
const worth = { at_once: 0, early: 1, late: 2, never: 3 };

/** What storage refused, by the name under which it belongs together. */
const refused = new Map<string, Changes>();
const giving_way = new Map<string, GivesWay>();
let tellFull: (() => void) | undefined;
let told_full = false;
let is_closed = false;

/** The value stored under the key, or null. */
export function readStored(key: string): string | null {
  if (refused.size > 0) {
    const changes = [...refused.values()].find(each => each.has(key));
    if (changes) return changes.get(key)!;
  }
  return readLocal(key);
}

/** Stores the value; when storage refuses it, it lasts until the app closes or there is room again. */
export function writeStored(key: string, value: string): void {
  writeTogether(key, new Map([[key, value]]));
}

/** Removes the key and its value. */
export function removeStored(key: string): void {
  writeTogether(key, new Map([[key, null]]));
}

/**
 * Makes changes that only count together: when there is no room for all of them, storage keeps what it had. Those
 * of one name follow each other. True when they are stored, false when they are only in memory.
 */
export function writeTogether(name: string, new_changes: Changes): boolean {
  if (is_closed) return false;
  const changes = new Map([...(refused.get(name) ?? []), ...new_changes]);
  // What waits under another name must not come back over these.
  for (const waiting of refused.values()) for (const key of new_changes.keys()) waiting.delete(key);
  const is_stored =
    store(name, changes) || (takesAnything() && (makeRoom(name, changes) || store(name, changes, true)));
  if (is_stored) refused.delete(name);
  else refuse(name, changes);
  if (refused.size > 0) storeRefused();
  return is_stored;
}

/** Says when the values under a name, and under the keys that begin with it and a slash, give way. */
export function letGiveWay(name: string, when: GivesWay): void {
  giving_way.set(name, when);
}

/** All keys that have a value. */
export function storedKeys(): string[] {
  const keys = new Set(localKeys());
  for (const changes of refused.values()) {
    for (const [key, value] of changes) {
      if (value === null) keys.delete(key);
      else keys.add(key);
    }
  }
  return [...keys];
}

/** Removes everything but these keys. */
export function clearStored(...kept: readonly string[]): void {
  const values = kept.map(key => [key, readStored(key)] as const);
  refused.clear();
  told_full = false;
  unlessRefused(() => localStorage.clear(), undefined);
  for (const [key, value] of values) if (value !== null) writeStored(key, value);
}

/** What the page does from now on is stored no more: the user has left it, and its late replies change nothing. */
export function closeStored(): void {
  is_closed = true;
}

/** Whether the phone lets the app store anything at all. */
export function hasStorage(): boolean {
  return unlessRefused(() => Boolean(localStorage), false);
}

/** Whether something waits in memory for room, and would be gone after a restart. */
export function isRoomAwaited(): boolean {
  return refused.size > 0;
}

/** The handler runs once when storage first has no room for something that matters, so that the user can be told. */
export function onStorageFull(handler: () => void): void {
  tellFull = handler;
}

function worthOf(name: string): number {
  return worth[giving_way.get(name) ?? 'never'];
}

/** Makes all the changes or none. If there is room, new values come in before old ones go: a crash loses neither. */
function store(name: string, changes: Changes, lacks_room = false): boolean {
  const before: Changes = new Map();
  const turn = ([key, value]: [string, string | null]) => turnOf(name, key, value === null, lacks_room);
  for (const [key, value] of [...changes].sort((one, other) => turn(one) - turn(other))) {
    // One refused change leaves its old value by itself.
    if (changes.size > 1) before.set(key, readLocal(key));
    if (writeLocal(key, value)) continue;
    // Each step back leads to what had room a moment ago.
    for (const [changed, old] of [...before].reverse()) writeLocal(changed, old);
    return false;
  }
  return true;
}

/**
 * The app may die after any change. So the value under the name itself, which lists the entries below it, comes after
 * them and goes before them, and what is noted about the list comes last.
 */
function turnOf(name: string, key: string, is_removed: boolean, lacks_room: boolean): number {
  const is_entry = key.startsWith(`${name}/`);
  if (!is_removed) return is_entry ? 0 : key === name ? 1 : 2;
  return (is_entry ? 4 : 3) - (lacks_room ? 5 : 0);
}

/** Where the phone refuses even what it holds already, nothing that goes would make room, or could come back. */
function takesAnything(): boolean {
  return unlessRefused(() => {
    const key = localStorage.key(0);
    if (key !== null) localStorage.setItem(key, localStorage.getItem(key)!);
    return true;
  }, false);
}

/** Moves what matters less into memory until the changes fit. */
function makeRoom(name: string, changes: Changes): boolean {
  const others = [...giving_way.keys()].filter(other => worthOf(other) < worthOf(name));
  for (const other of others.sort((one, next) => worthOf(one) - worthOf(next))) {
    const keys = localKeys().filter(key => key === other || key.startsWith(`${other}/`));
    // A list goes before what it names.
    keys.sort();
    if (keys.length === 0) continue;
    const moved: Changes = new Map(keys.map(key => [key, readLocal(key)]));
    for (const key of keys) writeLocal(key, null);
    refuse(other, new Map([...moved, ...(refused.get(other) ?? [])]));
    if (store(name, changes)) return true;
  }
  return false;
}

function refuse(name: string, changes: Changes): void {
  refused.set(name, changes);
  if (told_full || !tellFull || worthOf(name) === worth.at_once) return;
  told_full = true;
  tellFull();
}

/** What matters most comes first, and nothing else takes the room that it waits for. */
function storeRefused(): void {
  const names = [...refused.keys()].sort((one, other) => worthOf(other) - worthOf(one));
  let least = 0;
  for (const name of names) {
    if (worthOf(name) < least) return;
    if (store(name, refused.get(name)!)) refused.delete(name);
    else least = worthOf(name);
  }
}

/** What a use of the phone's storage gives, also where that is full or blocked. */
function unlessRefused<Result>(use: () => Result, otherwise: Result): Result {
  try {
    return use();
  } catch {
    return otherwise;
  }
}

const localKeys = (): string[] =>
  unlessRefused(() => Array.from(localStorage, (_, place) => localStorage.key(place)!), []);

const readLocal = (key: string): string | null => unlessRefused(() => localStorage.getItem(key), null);

function writeLocal(key: string, value: string | null): boolean {
  return unlessRefused(() => {
    // A start writes much that stands there already, and a phone's storage is slow.
    if (localStorage.getItem(key) === value) return true;
    if (value === null) localStorage.removeItem(key);
    else localStorage.setItem(key, value);
    return true;
    // A storage that can't be reached holds nothing to remove.
  }, value === null);
}
