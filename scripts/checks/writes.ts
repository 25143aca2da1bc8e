import { readFileSync } from 'node:fs';
import { of_workouts, start_of_workouts } from './late_code';
import { code, named } from './sources';

const samples = 'src/net/stored_writes.json';

/**
 * Kinds of writes that no folder makes known, so that the first one that is made would fail; and those of which no test
 * sees whether they still arrive after an update.
 */
export function writeFaults(): string[] {
  const all = [...code.values()].join('\n');
  const stored = readFileSync(samples, 'utf8');
  const known = new Set(named(all, /defineWrites\(([^)]*)\)/g).flatMap(names => names.match(/\w+/g)));
  return [...code].flatMap(([path, text]) => [
    ...named(text, /const (\w+): WriteKind</g)
      .filter(kind => !known.has(kind))
      .map(kind => `${path} has a write '${kind}' that no defineWrites() names`),
    ...[...text.matchAll(/const (\w+): WriteKind<[^=]*= \{\s*name: '(\w+)'/g)]
      .filter(([, kind, name]) => kind !== name)
      .map(([, kind, name]) => `${path} keeps the write '${kind}' under the name '${name}'`),
    ...[...text.matchAll(/const (\w+): WriteKind<[\s\S]*?\n\};/g)]
      .filter(([kind, name]) => !stored.includes(`"${name}_local"`) && !kind.includes('kept_as:'))
      .map(([, name]) => `${samples} lacks a write '${name}' as phones keep it`),
    ...named(text, /function (define\w+Writes)\(/g)
      .filter(name => !code.get(launcherOf(path))!.includes(`.${name}(`))
      .map(name => `${path} has ${name}(), which ${launcherOf(path)} must call`),
  ]);
}

function launcherOf(path: string): string {
  return of_workouts.some(name => path.startsWith(`src/training/${name}/`))
    ? start_of_workouts
    : 'src/shell/bindings.ts';
}
