/** Holds the code to the first rule of ARCHITECTURE.md: imports point down, never up, sideways or in a circle. */
import { dirname, join } from 'node:path';
import { code } from './sources';

// Folders that stand below all subsystems, lowest first: each may use those before it.
const lower = ['styles', 'res', 'platform', 'common', 'training/session'];
// Files that put the subsystems together may know them all.
const assemblers = /^src\/(main\.ts$|shell\/(launch|bindings|training_faces)\.ts$|gallery\/)/;

interface Import {
  to: string;
  /** Types are gone before anything runs. */
  is_type: boolean;
  /** Imported by `import()`, when the file that asks for it has long been there. */
  is_late: boolean;
}

const statement =
  /^(?:import|export)\s+([^'"]*?)from\s+'(\.[^']+)'|(?<!typeof )\bimport\s*(\(?)'(\.[^']+)'/gm;

const all_imports = new Map([...code].map(([path, text]) => [path, importsOf(path, text)]));

function importsOf(path: string, text: string): Import[] {
  return [...text.matchAll(statement)].map(([, names, from, late, bare]) => ({
    to: fileAt(join(dirname(path), from ?? bare!)),
    is_type: Boolean(names?.startsWith('type ')),
    is_late: late === '(',
  }));
}

function fileAt(path: string): string {
  return [`${path}.ts`, `${path}/index.ts`].find(file => code.has(file)) ?? path;
}

/** Imports that point up or sideways. */
export function layerFaults(): string[] {
  return [...all_imports].flatMap(([path, imports]) =>
    imports
      .filter(each => each.to.startsWith('src/') && !mayImport(path, each))
      .map(
        ({ to }) =>
          `${path} must not import ${to}, which stands beside or above it: subsystems call each other through QVApp`,
      ),
  );
}

function mayImport(from: string, { to, is_type }: Import): boolean {
  const [room, target] = [roomOf(from), roomOf(to)];
  if (room === target || assemblers.test(from)) return true;
  if (lower.includes(room)) return lower.slice(0, lower.indexOf(room)).includes(target);
  // Types may come from a neighbour's face.
  return lower.includes(target) || to === 'src/app.ts' || (is_type && to === `src/${target}/index.ts`);
}

/** The subsystem, or lower layer, that a file belongs to. */
function roomOf(path: string): string {
  const [, first = '', second = ''] = path.split('/');
  return first === 'training' ? `${first}/${second}` : first;
}

/** Files that need each other to load: which of them runs first is then up to the build. */
export function cycleFaults(): string[] {
  const left = new Map(
    [...all_imports].map(([path, imports]) => [
      path,
      imports.filter(each => !each.is_type && !each.is_late).map(({ to }) => to),
    ]),
  );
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
