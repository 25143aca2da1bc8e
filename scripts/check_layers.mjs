/** Holds the imports to the plan of the code (they point down, never up or sideways), and counts what isn't built. */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { pathToFileURL } from 'node:url';

const nested = ['training'];
// Folders that stand below all subsystems, lowest first: each may use those before it.
const lower = ['styles', 'res', 'platform', 'common'];
// What puts the subsystems together may know them all.
const assemblers = [/^src\/main\.ts$/, /^src\/shell\/(launch|bindings)\.ts$/, /^src\/gallery\//];

/** The subsystem, or lower layer, that a file under src/ belongs to. */
function roomOf(path) {
  const [, first = '', second = ''] = path.split('/');
  return nested.includes(first) ? `${first}/${second}` : first;
}

export function mayImport(from, to, type_only) {
  const [room, target] = [roomOf(from), roomOf(to)];
  if (room === target || assemblers.some(pattern => pattern.test(from))) return true;
  if (lower.includes(room)) return lower.indexOf(target) >= 0 && lower.indexOf(target) < lower.indexOf(room);
  if (lower.includes(target)) return true;
  if (to === 'src/app') return true;
  // Types may come from a neighbour's face: they are gone before anything runs.
  return type_only && (to === `src/${target}` || to === `src/${target}/index`);
}

function faults(path, text) {
  const imports = text.matchAll(
    /^(?:import|export)\s+(type\s)?[^'"]*?from\s+['"](\.[^'"]+)['"]|\bimport\s*\(?['"](\.[^'"]+)['"]/gm,
  );
  return [...imports]
    .map(([, type, named, bare]) => ({ to: join(dirname(path), named ?? bare), type_only: Boolean(type) }))
    .filter(
      ({ to, type_only }) => to.startsWith('src/') && !mayImport(path, to.replace(/\.ts$/, ''), type_only),
    )
    .map(({ to }) => `${path} must not import ${relative('src', to)}: call it through QVApp`);
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  let unbuilt = 0;
  const sources = readdirSync('src', { recursive: true }).filter(name =>
    /^(?!.*\.(test|screen)\.ts$).*\.ts$/.test(name),
  );
  const found = sources.flatMap(name => {
    const path = `src/${name}`;
    const text = readFileSync(path, 'utf8');
    unbuilt += text.match(/\bnotBuilt\(['"`]/g)?.length ?? 0;
    return faults(path, text);
  });
  for (const fault of found) console.error(fault);
  console.log(`${unbuilt} functions are not built yet`);
  if (found.length) process.exit(1);
}
