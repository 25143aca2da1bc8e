/**
 * The phone's local storage. Every value is text. A full or blocked storage is an ordinary event: what it
 * refuses is kept in memory, read from there, and tried again with the next write.
 */

const refused = new Map<string, string>();
const full_handlers: (() => void)[] = [];
let told_full = false;
let is_closed = false;

/** The value stored under the key, or null. */
export function readStored(key: string): string | null {
  const held = refused.get(key);
  if (held !== undefined) return held;
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

/** Stores the value; when storage refuses it, it lasts until the app closes or a later write finds room. */
export function writeStored(key: string, value: string): void {
  if (is_closed) return;
  refused.delete(key);
  if (!accepts(key, value)) {
    refused.set(key, value);
    tellFull();
    return;
  }
  for (const [waiting_key, waiting_value] of refused) {
    if (accepts(waiting_key, waiting_value)) refused.delete(waiting_key);
  }
}

/** Removes the key and its value. */
export function removeStored(key: string): void {
  if (is_closed) return;
  refused.delete(key);
  try {
    localStorage.removeItem(key);
  } catch {
    // Storage that can't be reached holds nothing to remove.
  }
}

/** All keys that have a value. */
export function storedKeys(): string[] {
  const keys = new Set(refused.keys());
  try {
    for (let place = 0; place < localStorage.length; place++) keys.add(localStorage.key(place)!);
  } catch {
    // Only what is in memory can be named.
  }
  return [...keys];
}

/** Removes everything. */
export function clearStored(): void {
  refused.clear();
  told_full = false;
  try {
    localStorage.clear();
  } catch {
    // Nothing can be stored there either.
  }
}

/** What the page does from now on is stored no more: for one that is left, whose late replies concern nobody. */
export function closeStored(): void {
  is_closed = true;
}

/** The handler runs once when storage first refuses a value, so that the user can be told. */
export function onStorageFull(handler: () => void): void {
  full_handlers.push(handler);
}

function accepts(key: string, value: string): boolean {
  try {
    localStorage.setItem(key, value);
    return true;
  } catch {
    return false;
  }
}

function tellFull(): void {
  if (told_full || full_handlers.length === 0) return;
  told_full = true;
  for (const handler of full_handlers) handler();
}
