/*
 * Reads the text files of the languages into maps from key to text, line by line. A line of the
 * wrong form is reported and left out, and reading goes on, so one pass finds all such faults.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { pathOf } from '../written';

const pair = /^"([a-z0-9_]+)": "((?:[^"\\]|\\["'\\]|\\u[0-9a-fA-F]{4})*)"(,?)$/;

function unescapeText(text: string): string {
  return text.replace(/\\(?:u(.{4})|(.))/g, (_, code, character) =>
    code ? String.fromCharCode(Number.parseInt(code, 16)) : character,
  );
}

/** The texts of a language by key. */
export type Catalogue = Map<string, string>;

/** The texts of all languages that a build's public folder has. */
export function readCatalogues(folder: string): Map<string, Catalogue> {
  const languages = readdirSync(`${folder}/res`).map(name => name.replace('values-', ''));
  return new Map(languages.map(language => [language, readCatalogue(language, () => {}, folder)]));
}

/** The texts of a language; what doesn't have the file's form goes to `report`. */
export function readCatalogue(
  language: string,
  report: (fault: string) => void = () => {},
  folder = pathOf('public'),
): Catalogue {
  const lines = readFileSync(`${folder}/res/values-${language}/strings`, 'utf8').trimEnd().split('\n');
  const texts: Catalogue = new Map();
  if (lines.shift() !== 's = {') report('must begin with the line "s = {"');
  if (lines.pop() !== '}') report('must end with the line "}"');
  for (const [index, line] of lines.entries()) {
    // Without a match the empty array leaves key and text undefined; an empty text is allowed.
    const [, key, text, comma] = pair.exec(line) ?? [];
    if (!key || text === undefined) {
      report(`line ${index + 2} is not a key and a text in double quotes: ${line}`);
      continue;
    }
    if (!comma !== (index === lines.length - 1)) report(`${key}: every pair but the last ends with a comma`);
    if (texts.has(key)) report(`${key} stands there twice`);
    // Of a key that stands there twice, the later text wins.
    texts.set(key, unescapeText(text));
  }
  return texts;
}
