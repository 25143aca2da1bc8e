/**
 * Stored values by their names in the table `stored`. For those who can't have the table itself, as the start page has
 * no room for it, or who are told the name, as the account's settings are.
 */

import { readStored, removeStored, writeStored } from '../platform/storage';

type Table = typeof import('./stored');

type NamesOf<Owner extends string> = {
  [Name in keyof Table]: Table[Name] extends { owner: Owner } ? Name : never;
}[keyof Table];

export type StoredName = NamesOf<string>;

/** What `saveAccountSetting` can set. */
export type SettingName = NamesOf<'account/account_settings'>;

export const readNamed: (name: StoredName) => string | null = readStored;
export const writeNamed: (name: StoredName, value: string) => void = writeStored;
export const forgetNamed: (name: StoredName) => void = removeStored;
