/** Holds the style sheets, the look-ups and what the code makes to the same classes and ids. */

import { marks } from './marks';
import { classesOf, given_texts, lookUpsOf } from './named_elements';
import { named, pages, style_sheets, tests } from './sources';
import { HOLE, syntax } from './syntax';

/** Classes that only the server names, in its insights and notices. */
const from_server = [
  '.ion-person-stalker',
  '.notification_group_fitness_tests_bad',
  '.notification_group_victory',
  '.qv-icon-kettlebell',
];

export function styleNameFaults(): string[] {
  const sheets = new Map([...style_sheets].map(([path, sheet]) => [path, selectorsOf(sheet)]));
  return [...stylesInVain(sheets), ...classesInVain(sheets), ...lookUpsInVain()];
}

/** What a sheet's rules are for, without what they say. */
function selectorsOf(sheet: string): string {
  const bare = sheet.replace(/\/\*[\s\S]*?\*\/|"[^"\n]*"/g, '');
  return named(bare, /([^{};]+)\{/g)
    .filter(each => !/^\s*@(?!scope)/.test(each))
    .join('\n');
}

/** Classes and ids that a sheet speaks of and nothing makes. */
function stylesInVain(sheets: Map<string, string>): string[] {
  return [...sheets].flatMap(([path, selectors]) =>
    namesOf(selectors)
      .filter(name => !isMade(name.slice(1)) && !from_server.includes(name))
      .map(name => `${path} speaks of ${name}, which nothing makes`),
  );
}

const namesOf = (selectors: string) => [...new Set(selectors.match(/[.#][a-zA-Z\0][\w\0-]*/g))];

const isMade = madeBy([
  ...given_texts,
  ...[...pages.values()].map(text => text.replace(/\$\{[^}]*\}/g, HOLE)),
]);

/** What a name with holes can become: `card_${number}` also "card_7". */
function shapeOf(name: string): RegExp {
  return new RegExp(`^${name.replaceAll(HOLE, '([\\w\\0-]*)')}$`);
}

/** Tells whether a name stands in the texts, as a whole or as a template that can give it. */
function madeBy(texts: string[]): (name: string) => boolean {
  const words = new Set(texts.flatMap(text => text.split(/[^\w\0-]+/)));
  const templates = [...words].filter(word => word.includes(HOLE) && word.length > 2).map(shapeOf);
  const isPutIn = (part: string) => /^[\d\0]*$/.test(part) || words.has(part);
  return name =>
    words.has(name) ||
    templates.some(each => each.exec(name)?.slice(1).every(isPutIn)) ||
    (name.includes(HOLE) && [...words].some(word => shapeOf(name).test(word)));
}

/** Classes and ids that the code looks for: nothing would be found, and nothing happen. */
function lookUpsInVain(): string[] {
  return [...syntax].flatMap(([path, program]) =>
    lookUpsOf(program)
      .flatMap(namesOf)
      .filter(name => !isMade(name.slice(1)))
      .map(name => `${path} looks for ${name.replaceAll(HOLE, '…')}, which nothing makes`),
  );
}

/** Classes that the code gives or asks for, and that no style, no look-up and no test knows. */
function classesInVain(sheets: Map<string, string>): string[] {
  const selectors = [...sheets.values(), ...[...syntax.values()].flatMap(lookUpsOf)];
  const known = new Set([
    ...marks,
    ...selectors.flatMap(namesOf).map(name => name.slice(1)),
    ...[...tests.values()].flatMap(text => text.match(/[\w-]+/g) ?? []),
  ]);
  const isKnown = (name: string) => {
    if (known.has(name) || !name.includes(HOLE)) return known.has(name);
    const shape = shapeOf(name);
    return [...known].some(each => shape.test(each));
  };
  const on_start_page = named(pages.get('index.html')!, /\bclass="([^"]*)"/g).flatMap(names =>
    names.split(' '),
  );
  const given = [...syntax].map(([path, program]) => [path, classesOf(program)] as const);
  return [...given, ['index.html', on_start_page] as const].flatMap(([path, names]) =>
    [...new Set(names)]
      .filter(name => !isKnown(name))
      .map(name => `${path} has the class '${name.replaceAll(HOLE, '…')}', which no style knows`),
  );
}
