import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';

/** The globals that one of the app's own data scripts assigns. */
export function runShippedScript<Globals extends object>(file: string, globals: Globals): Globals {
  const scope = { ...globals };
  runInNewContext(readFileSync(`public/${file}`, 'utf8'), scope);
  return scope;
}
