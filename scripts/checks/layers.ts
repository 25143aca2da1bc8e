/** Holds the code to its plan: imports point down, never up or sideways. */
import { dirname, join, relative } from 'node:path';
import { code } from './sources';

const nested = ['training'];
// Folders that stand below all subsystems, lowest first: each may use those before it.
export const lower = ['styles', 'res', 'platform', 'common', 'training/session'];
// What puts the subsystems together may know them all.
const assemblers = [
  /^src\/main\.ts$/,
  /^src\/shell\/(launch|bindings|training_faces)\.ts$/,
  /^src\/gallery\//,
];

/** The subsystem, or lower layer, that a file under src/ belongs to. */
export function roomOf(path: string): string {
  const [, first = '', second = ''] = path.split('/');
  return nested.includes(first) ? `${first}/${second}` : first;
}

function mayImport(from: string, to: string, type_only: boolean): boolean {
  const [room, target] = [roomOf(from), roomOf(to)];
  if (room === target || assemblers.some(pattern => pattern.test(from))) return true;
  if (lower.includes(room)) return lower.indexOf(target) >= 0 && lower.indexOf(target) < lower.indexOf(room);
  if (lower.includes(target)) return true;
  if (to === 'src/app') return true;
  // Types may come from a neighbour's face: they are gone before anything runs.
  return type_only && (to === `src/${target}` || to === `src/${target}/index`);
}

/** Imports that point up or sideways. */
export function layerFaults(): string[] {
  return [...code].flatMap(([path, text]) => [...strangeImports(path, text), ...unimported(path, text)]);
}

/** Pages of tests have `QVApp` without an import, so that the types don't tell. */
function unimported(path: string, text: string): string[] {
  const is_called = /^(?!\s*(\*|\/\/|\/\*)).*(?<![\w.`])QVApp\.\w/m.test(text);
  return is_called && !/^(import|export const) .*\bQVApp\b/m.test(text)
    ? [`${path} calls QVApp without importing it`]
    : [];
}

function strangeImports(path: string, text: string): string[] {
  const imports = text.matchAll(
    /^(?:import|export)\s+(type\s)?[^'"]*?from\s+['"](\.[^'"]+)['"]|(?<!typeof )\bimport\s*\(?['"](\.[^'"]+)['"]/gm,
  );
  return [...imports]
    .map(([, type, named, bare]) => ({ to: join(dirname(path), named ?? bare!), type_only: Boolean(type) }))
    .filter(
      ({ to, type_only }) => to.startsWith('src/') && !mayImport(path, to.replace(/\.ts$/, ''), type_only),
    )
    .map(({ to }) => `${path} must not import ${relative('src', to)}: call it through QVApp`);
}
