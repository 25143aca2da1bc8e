/** No two files need each other to load. A file that the other one loads late, by `import()`, may import it. */
import { dirname, join } from 'node:path';
import { code } from './sources';

/** The files that import each other in a circle, by turns. */
export function cycleFaults(): string[] {
  const left = new Map([...code].map(([path, text]) => [path, importsOf(path, text)]));
  let count: number;
  do {
    count = left.size;
    const imported = new Set([...left.values()].flat());
    for (const [path, imports] of left) {
      if (!imported.has(path) || !imports.some(each => left.has(each))) left.delete(path);
    }
  } while (left.size < count);
  return [...left].map(([path, imports]) => {
    const others = imports.filter(each => left.has(each)).join(', ');
    return `${path} imports in a circle, by ${others}: put what both need into a file of its own`;
  });
}

/** What a file imports when it loads; types are gone by then. */
function importsOf(path: string, text: string): string[] {
  const imports = text.matchAll(/^(?:import|export)\s+(?!type\s)([^'"]*?)from\s+'(\.[^']+)'/gm);
  return [...imports]
    .filter(([, names = '']) => names.split(/[{},]/).some(name => /^(?!type )\S/.test(name.trim())))
    .map(([, , to]) => join(dirname(path), to!))
    .map(to => (code.has(`${to}.ts`) ? `${to}.ts` : `${to}/index.ts`));
}
