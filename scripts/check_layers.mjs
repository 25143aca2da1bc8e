/**
 * Holds the code to its plan: imports point down, never up or sideways, and nobody looks up a component of another
 * folder by its id.
 */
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

function mayImport(from, to, type_only) {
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
    /^(?:import|export)\s+(type\s)?[^'"]*?from\s+['"](\.[^'"]+)['"]|(?<!typeof )\bimport\s*\(?['"](\.[^'"]+)['"]/gm,
  );
  return [...imports]
    .map(([, type, named, bare]) => ({ to: join(dirname(path), named ?? bare), type_only: Boolean(type) }))
    .filter(
      ({ to, type_only }) => to.startsWith('src/') && !mayImport(path, to.replace(/\.ts$/, ''), type_only),
    )
    .map(({ to }) => `${path} must not import ${relative('src', to)}: call it through QVApp`);
}

/** The ids that a file gives to components, written out or with a changing end. */
function givenIds(text) {
  const written = text.matchAll(/\b(?:id: ?|\w+_id = )(['"`])([\w$]+?)(?:\$\{.*?)?\1/g);
  return [...written].map(([, , id]) => id);
}

/** The look-ups of components that only other folders make. */
function strangeLookUps(path, text, makers) {
  return [...text.matchAll(/\b(?:find|setShown)\((['"`])([\w$]+?)(?:\$\{.*?)?\1/g)]
    .map(([, , id]) => ({ id, rooms: makers.get(id) }))
    .filter(({ rooms }) => rooms && ![roomOf(path), ...lower].some(room => rooms.has(room)))
    .map(({ id, rooms }) => `${path} must not find '${id}' of ${[...rooms].join(', ')}: ask its face`);
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  const sources = readdirSync('src', { recursive: true }).filter(name =>
    /^(?!.*\.(test|screen)\.ts$).*\.ts$/.test(name),
  );
  const texts = new Map(sources.map(name => [`src/${name}`, readFileSync(`src/${name}`, 'utf8')]));
  const makers = new Map();
  for (const [path, text] of texts) {
    for (const id of givenIds(text)) makers.set(id, (makers.get(id) ?? new Set()).add(roomOf(path)));
  }
  const found = [...texts].flatMap(([path, text]) => [
    ...faults(path, text),
    ...strangeLookUps(path, text, makers),
  ]);
  for (const fault of found) console.error(fault);
  if (found.length) process.exit(1);
}
