/** Holds stored values to their table: each is known there by its key, and written by its owner alone. */
import { readFileSync } from 'node:fs';
import { code, named } from './sources';

const table = code.get('src/common/stored/index.ts')!;
const entry = /^export const (\w+) =.*?(\w+)<'([\w/]+)'>\(\s*['`]?(\w+)(?:[^),]*,\s*'(\w+)')?/gms;
const entries = [...table.matchAll(entry)].map(([, name, form, owner, key, on = '']) => {
  return { name: name!, owner: owner!, key: key!, form: `${form} ${on}`.trim() };
});
const owners = new Map(entries.map(({ name, owner }) => [name, owner]));

/** What a folder may do with a value that another one owns. */
const reading = /^\.(get|isOn|isOf|isToday)\(|^\.key\b/;
/** These files store by the key itself, since their keys are made of what they keep. */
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

/**
 * Phones go on having what earlier releases have stored: its keys and forms stay as they are. The list of them grows
 * with each new key, and nothing leaves it.
 */
function releasedFaults(): string[] {
  const list = 'src/common/stored/released.json';
  const released = new Map<string, string>(Object.entries(JSON.parse(readFileSync(list, 'utf8')).keys));
  const stores = [...code.values()].flatMap(text => named(text, /\bpersistence: '(\w+)'/g));
  const read = new Map([
    ...entries.map(({ key, form }) => [key, form] as const),
    ...stores.map(key => [key, 'store'] as const),
  ]);
  return [
    ...[...released]
      .filter(([key, form]) => read.get(key) !== form)
      .map(([key, form]) => `Phones have stored '${key}' as '${form}', and the app no longer reads that`),
    ...[...read]
      .filter(([key]) => !released.has(key))
      .map(([key, form]) => `${list} lacks "${key}": "${form}"`),
  ];
}

export function storedFaults(): string[] {
  const misnamed = entries
    .filter(({ name, key }) => name !== key && !table.includes(`export const ${name} = (`))
    .map(({ name, key }) => `common/stored/index.ts has the key '${key}' under the name ${name}`);
  const users = [...code].filter(([path]) => !/^src\/(gallery|common\/stored\/)/.test(path));
  return [...misnamed, ...releasedFaults(), ...users.flatMap(([path, text]) => faults(path, text))];
}
