/**
 * Holds the code to its plan: imports point down, never up or sideways, and nobody looks up a component of another
 * folder by its id. Pictures that are named have to be there.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { pathToFileURL } from 'node:url';

const nested = ['training'];
// Folders that stand below all subsystems, lowest first: each may use those before it.
const lower = ['styles', 'res', 'platform', 'common'];
// A room that those beside it stand on. It knows none of them.
const shared = 'training/session';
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
  if (room === shared) return false;
  if (target === shared) return dirname(room) === dirname(shared);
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

const look_up = /(?<![.\w])(?:find|findStore(?:<\w+>)?|setShown)\((['"`])([\w$]+?)(?:\$\{.*?)?\1/g;

/** The look-ups of components that only other folders make. */
function strangeLookUps(path, text, makers) {
  return [...text.matchAll(look_up)]
    .filter(([whole]) => !whole.startsWith('findStore')) // Everybody reads the stores.
    .map(([, , id]) => ({ id, rooms: makers.get(id) }))
    .filter(({ rooms }) => rooms && ![roomOf(path), ...lower].some(room => rooms.has(room)))
    .map(({ id, rooms }) => `${path} must not find '${id}' of ${[...rooms].join(', ')}: ask its face`);
}

/** The stores that lists name, which they look up by themselves. */
const named_store = /\bstore: (')(\w+)'/g;
/** Look-ups whose beginning changes: the end tells. */
const look_up_by_end = /(?<![.\w])(?:find|setShown)\(`\$\{[^`}]*\}(\w+)`/g;

/** The look-ups of ids that stand nowhere else, neither whole nor as a template that could give them. */
function lookUpsInVain(texts) {
  const others = [...texts.values()]
    .map(text => text.replace(look_up, '').replace(named_store, '').replace(look_up_by_end, ''))
    .join('\n');
  const words = new Set(
    [...others.matchAll(/['"]([\w$]+)['"]|\b(\w+): /g)].map(([, word, key]) => word ?? key),
  );
  const templates = [...others.matchAll(/`(\w{4,})\$\{[^`]*?\}(\w*)`/g)].map(([, start, end]) => [
    start,
    end,
  ]);
  // What a template puts in is a number, or a word that stands somewhere.
  const isPutIn = part => /^\d+$/.test(part) || words.has(part);
  const isGiven = id =>
    words.has(id) ||
    templates.some(
      ([start, end]) =>
        id.startsWith(start) && id.endsWith(end) && isPutIn(id.slice(start.length, id.length - end.length)),
    );
  const isBeginning = id =>
    [...words, ...templates.map(([start]) => start)].some(word => word.startsWith(id));
  const isEnd = id => others.includes(`}${id}\``) || [...words].some(word => word.endsWith(id));
  return [...texts].flatMap(([path, text]) =>
    [
      ...[...text.matchAll(look_up), ...text.matchAll(named_store)]
        .filter(([whole, , id]) => (whole.includes('${') ? !isBeginning(id) : !isGiven(id)))
        .map(([, , id]) => id),
      ...[...text.matchAll(look_up_by_end)].map(([, id]) => id).filter(id => !isEnd(id)),
    ].map(id => `${path} looks for '${id}', an id that nothing has`),
  );
}

/** The names in each pair of braces that a pattern finds. */
const namesIn = (text, braces) =>
  [...text.matchAll(braces)].flatMap(([, names]) =>
    [...names.matchAll(/(?:^|,)\s*(\w+)(?=\s*(?:[:,=]|$))/g)].map(([, name]) => name),
  );

const ownSet = text => [
  ...[...text.matchAll(/\bown\.(\w+) = /g)].map(([, name]) => name),
  ...namesIn(text, /\bown(?:: |, )\{(?! \.\.\.)([^{}]*)\}/g),
];

const ownRead = text => [
  ...[...text.matchAll(/\bown\??\.(\w+)\b(?! = )/g)].map(([, name]) => name),
  ...namesIn(text, /\{([^{}]*)\} = [^;]*\bown(?: \?\? \{\})?;/g),
];

/** Components' own settings that are read and never set, or set and never read. */
function ownInVain(texts) {
  const all = [...texts.values()].join('\n');
  const [set, read] = [new Set(ownSet(all)), new Set(ownRead(all))];
  return [...texts].flatMap(([path, text]) => [
    ...ownRead(text)
      .filter(name => !set.has(name))
      .map(name => `${path} reads own.${name}, which nobody sets`),
    ...ownSet(text)
      .filter(name => !read.has(name))
      .map(name => `${path} sets own.${name}, which nobody reads`),
  ]);
}

/** The pictures of the app that a file names and that aren't there. */
function missingPictures(path, text) {
  return [...text.matchAll(/resources\/images\/[\w/]+\.\w+/g)]
    .filter(([picture]) => !existsSync(`public/${picture}`))
    .map(([picture]) => `${path} shows ${picture}, which doesn't exist`);
}

/** The icons that a file names, whole or with a changing end, and that have no drawing. */
function missingIcons(path, text, drawn) {
  return [...text.matchAll(/(?<![\w-])((?:ion|qv-icon|fontello-icon)-[\w-]+)(\$\{)?/g)]
    .filter(([, icon, is_beginning]) =>
      is_beginning ? !drawn.some(name => name.startsWith(icon)) : !drawn.includes(icon),
    )
    .map(([, icon]) => `${path} shows the icon ${icon}, which scripts/icons.mjs doesn't draw`);
}

/** Code that is imported and then does something to the screen, wherever the user is by then. */
function lateCalls(path, text) {
  return [...text.matchAll(/\bvoid import\([^)]*\)\s*\.then\(/g)].map(
    () =>
      `${path} runs late code whatever has happened meanwhile: describe it by later(), open it by QVApp.ui.openLate(), or use withCode() for what opens nothing`,
  );
}

/** Kinds of writes that nobody makes known: the first one that is made would fail. */
function unknownWrites(texts) {
  const all = [...texts.values()].join('\n');
  const known = new Set(
    [...all.matchAll(/defineWrites\(([^)]*)\)/g)].flatMap(([, names]) => names.match(/\w+/g)),
  );
  const calls = new Set([...all.matchAll(/\.(define\w+Writes)\(/g)].map(([, name]) => name));
  return [...texts].flatMap(([path, text]) => [
    ...[...text.matchAll(/const (\w+): WriteKind</g)]
      .filter(([, kind]) => !known.has(kind))
      .map(([, kind]) => `${path} has a write '${kind}' that no defineWrites() names`),
    ...[...text.matchAll(/function (define\w+Writes)\(/g)]
      .filter(([, name]) => !calls.has(name))
      .map(([, name]) => `${path} has ${name}(), which shell/launch.ts must call`),
  ]);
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
  const drawn = ['icons', 'icons_later'].flatMap(sheet =>
    [...readFileSync(`src/styles/${sheet}.css`, 'utf8').matchAll(/^\.([\w-]+)::/gm)].map(([, icon]) => icon),
  );
  const found = [...texts].flatMap(([path, text]) => [
    ...faults(path, text),
    ...strangeLookUps(path, text, makers),
    ...missingPictures(path, text),
    ...missingIcons(path, text, drawn),
    ...lateCalls(path, text),
  ]);
  found.push(...lookUpsInVain(texts), ...ownInVain(texts), ...unknownWrites(texts));
  for (const fault of found) console.error(fault);
  if (found.length) process.exit(1);
}
