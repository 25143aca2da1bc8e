/** Holds stored values to their table: each is known there by its key, and written by its owner alone. */
import { code } from './sources';

const table = code.get('src/common/stored/index.ts')!;
const entries = [...table.matchAll(/^export const (\w+) =.*?<'([\w/]+)'>\(\s*['`]?(\w+)/gms)];
const owners = new Map(entries.map(([, name, owner]) => [name!, owner!]));

/** What may be done with a value of somebody else. */
const reading = /^\.(get|isOn|isOf|isToday)\(|^\.key\b/;
/** Their keys are made of what they keep. */
const raw = /^src\/(platform\/|common\/stored\/|net\/kept_writes\.)/;

function isOwner(path: string, name: string): boolean {
  const owner = owners.get(name);
  return owner === undefined || path.startsWith(`src/${owner}/`) || path === `src/${owner}.ts`;
}

const use = /(?<!typeof )(?<![.\w])stored\.(\w+)(?:\([^()]*\))?/g;

function faults(path: string, text: string): string[] {
  const found = [...text.matchAll(use)]
    .filter(({ 0: whole, 1: name, index }) => {
      return !isOwner(path, name!) && !reading.test(text.slice(index + whole.length));
    })
    .map(([, name]) => `${path} may only read '${name}': ${owners.get(name!)} writes it`);
  if (/^(import|export) \{[^}]*\} from '[^']*common\/stored'/m.test(text)) {
    found.push(`${path} must import the table whole: import * as stored`);
  }
  if (!raw.test(path) && /^import \{[^}]*\b(read|write|remove)Stored\b|\blocalStorage\b/m.test(text)) {
    found.push(`${path} uses a storage key of its own: give it a place in common/stored/index.ts`);
  }
  return found;
}

export function storedFaults(): string[] {
  const misnamed = entries
    .filter(([, name, , key]) => name !== key && !table.includes(`export const ${name} = (`))
    .map(([, name, , key]) => `common/stored/index.ts has the key '${key}' under the name ${name}`);
  const users = [...code].filter(([path]) => !/^src\/(gallery|common\/stored\/)/.test(path));
  return [...misnamed, ...users.flatMap(([path, text]) => faults(path, text))];
}
