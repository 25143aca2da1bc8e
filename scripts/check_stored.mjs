/** Holds stored values to their table: each is known there by its key, and written by its owner alone. */
import { readdirSync, readFileSync } from 'node:fs';

const table = readFileSync('src/common/stored.ts', 'utf8');
const entries = [...table.matchAll(/^export const (\w+) =.*?<'([\w/]+)'>\(\s*['`]?(\w+)/gms)];
const owners = new Map(entries.map(([, name, owner]) => [name, owner]));

/** What may be done with a value of somebody else. */
const reading = /^\.(get|isOn|isOf|isToday)\(|^\.key\b/;
/** They write what they are told by name, or before the owners are there. */
const by_name =
  /^src\/(start_page\/|account\/(account_settings|user_data_mirror)\.|shell\/(stored_defaults|first_lists)\.)/;
/** Their keys are made of what they keep. */
const raw = /^src\/(platform\/|common\/stored_|net\/kept_writes\.)/;

function isOwner(path, name) {
  const owner = owners.get(name);
  return owner === undefined || path.startsWith(`src/${owner}/`) || path === `src/${owner}.ts`;
}

const use = /(?<!typeof )(?<![.\w])stored\.(\w+)(?:\([^()]*\))?/g;

function faults(path, text) {
  const found = [...text.matchAll(use)]
    .filter(({ 0: whole, 1: name, index }) => {
      return !isOwner(path, name) && !reading.test(text.slice(index + whole.length));
    })
    .map(([, name]) => `${path} may only read '${name}': ${owners.get(name)} writes it`);
  if (/^(import|export) \{[^}]*\} from '[^']*common\/stored'/m.test(text)) {
    found.push(`${path} must import the table whole: import * as stored`);
  }
  if (!raw.test(path) && /^import \{[^}]*\b(read|write|remove)Stored\b|\blocalStorage\b/m.test(text)) {
    found.push(`${path} uses a storage key of its own: give it a place in common/stored.ts`);
  }
  if (!by_name.test(path) && /^import \{[^}]*\b(writeNamed|forgetNamed|takeIn)\b/m.test(text)) {
    found.push(`${path} must not write stored values by name`);
  }
  return found;
}

const wrong = entries
  .filter(([, name, , key]) => name !== key && !table.includes(`export const ${name} = (`))
  .map(([, name, , key]) => `common/stored.ts has the key '${key}' under the name ${name}`);
const sources = readdirSync('src', { recursive: true }).filter(name =>
  /^(?!gallery|common\/stored\.|.*\.(test|screen)\.ts$).*\.ts$/.test(name),
);
wrong.push(...sources.flatMap(name => faults(`src/${name}`, readFileSync(`src/${name}`, 'utf8'))));
for (const fault of wrong) console.error(fault);
if (wrong.length) process.exit(1);
