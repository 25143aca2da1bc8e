/** Files, functions and values that a document names have to exist: a newcomer looks for them. */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { code, named, pages, protocol, simulator, style_sheets, tests } from './sources';

const folders = ['src', 'protocol', 'simulator', 'scripts', 'drawing', 'tests', 'public/res'];
/** Folders that a build or a walk makes. */
const made_later = /^(dist|\.cache)\//;

/** Files, functions and values that the documents name and nothing has. */
export function documentFaults(): string[] {
  // The slashes at both ends let isFile match whole path parts alone: 'checks/calls.ts' is in
  // '/scripts/checks/calls.ts/', but 'alls.ts' isn't.
  const files = folders.flatMap(folder =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map(
      name => `/${folder}/${name.replaceAll('\\', '/')}/`,
    ),
  );
  const sources = [code, style_sheets, tests, protocol, simulator, pages].flatMap(each => [...each.values()]);
  // File paths are split into words too, so early_calls, taken from a path in backquotes, counts
  // as known.
  const words = new Set([...files, ...sources].flatMap(text => text.match(/\w+/g) ?? []));
  const isFile = (name: string) =>
    made_later.test(name) ||
    existsSync(name) ||
    files.some(file => file.includes(`/${name.replace(/\/$/, '')}/`));
  const documents = [
    '/README.md/',
    '/ARCHITECTURE.md/',
    ...files.filter(file => file.endsWith('README.md/')),
  ];
  return documents.flatMap(document => {
    const path = document.slice(1, -1);
    const text = readFileSync(path, 'utf8').replace(/^```[\s\S]*?^```/gm, '');
    // Links are resolved from the document's own folder, and an anchor after '#' is left off.
    const links = named(text, /\]\((?!\w+:)([^)#]+)\)/g);
    const spoken_of = named(text, /`([^`\n]+)`/g);
    // Without a slash, a name counts as a file only if it ends in ts, css or html.
    const paths = spoken_of.filter(each => /^[\w.-]+(\/[\w.-]*)+$|^\w+\.(ts|css|html)$/.test(each));
    // Only words with an underscore or an inner capital are looked up, such as callFaults; a word
    // like 'code' could be plain English.
    const names = spoken_of.flatMap(each => each.match(/\b[a-z]+(?:_[a-z]+|[A-Z]\w*)+\b/g) ?? []);
    return [
      ...links.filter(link => !existsSync(join(dirname(path), link))),
      ...paths.filter(name => !isFile(name)),
      ...names.filter(name => !words.has(name)),
    ].map(name => `${path} speaks of ${name}, which isn't there`);
  });
}
