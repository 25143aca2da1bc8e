/**
 * Stored values by their names in the table `stored`. For code that can't have the table itself, as the start page has no
 * room for it, or that is told the name, as the account's settings are.
 */

import { readStored, removeStored, writeStored } from '../../platform/storage';

type Table = typeof import('.');

type NamesOf<Owner extends string> = {
  [Name in keyof Table]: Table[Name] extends { owner: Owner } ? Name : never;
}[keyof Table];

export type StoredName = NamesOf<string>;

export const readNamed: (name: StoredName) => string | null = readStored;
export const writeNamed: (name: StoredName, value: string) => void = writeStored;
export const forgetNamed: (name: StoredName) => void = removeStored;

/**
 * The way of replies and defaults into the stored values; null takes one out. What `isKept` names stays as it is: for a
 * reply that is what `QVApp.net.newerThan` says, for defaults `isStored`. Tells whether something has changed.
 */
export function takeIn(
  values: Partial<Record<StoredName, string | null>>,
  isKept: (name: string) => boolean,
): boolean {
  const changes = Object.entries(values).filter(
    ([name, value]) => readStored(name) !== value && !isKept(name),
  );
  for (const [name, value] of changes) {
    if (value === null) removeStored(name);
    else writeStored(name, value);
  }
  return changes.length > 0;
}

/** Whether a value is there, and no default may take its place. */
export const isStored = (name: string): boolean => readStored(name) !== null;
