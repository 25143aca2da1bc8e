/** Names that no type checks, since they stand in markup and style sheets, or where any text may stand. */
import { readdirSync, readFileSync } from 'node:fs';
import { code, named, pages, style_sheets } from './sources';
import { syntax, textsIn } from './syntax';

const compilers = 'node_modules/@typescript';
/** What the compiler knows of browsers. */
const browser = readFileSync(`${compilers}/${readdirSync(compilers)[0]}/lib/lib.dom.d.ts`, 'utf8');

/** Their properties as attributes: "ariaLabel" is "aria-label", and "tabIndex" is "tabindex". */
const properties = named(browser, /^ {4}(?:readonly )?(\w+?)(?:Elements?)?\??: /gm).flatMap(name =>
  name.startsWith('aria') ? `aria-${name.slice(4)}` : [name, name.replace(/[A-Z]/g, '-$&')],
);
/** Those of rows say which record they show. */
const other_attributes = ['class', 'blocking', 'ex_id', 'ex_index', 'group_id'];

const known = {
  tag: new Set(named(browser, /^ {4}"([\w-]+)": (?:HTML|SVG)\w*Element;/gm)),
  event: new Set(named(browser, /^ {4}"(\w+)": \w*Event(?:<\w+>)?;/gm)),
  attribute: new Set([...properties, ...other_attributes].map(name => name.toLowerCase())),
  role: new Set(
    'alert button checkbox group heading img main navigation none progressbar status timer'.split(' '),
  ),
  key: new Set('Backspace Delete Enter Escape Tab ArrowDown ArrowLeft ArrowRight ArrowUp'.split(' ')),
};

type Texts = Iterable<readonly [path: string, text: string]>;
const start_page = ['index.html', pages.get('index.html')!] as const;
const markup: Texts = [
  ...[...syntax].map(([path, program]) => [path, textsIn(program).join('\n')] as const),
  start_page,
];

/** Tags, events and the like that no browser has. */
export function browserNameFaults(): string[] {
  const strange = (kind: keyof typeof known, texts: Texts, pattern: RegExp) =>
    [...texts].flatMap(([path, text]) =>
      named(text, pattern)
        .filter(name => !known[kind].has(kind === 'attribute' ? name.toLowerCase() : name))
        .map(name => `${path} has the ${kind} '${name}', which no browser knows`),
    );
  return [
    ...strange('tag', markup, /<\/?([a-z]\w*)(?=[\s/>])/g),
    ...strange('attribute', markup, /\s(?!data-)([a-z][\w-]*)="/gi),
    ...strange('attribute', code, /Attribute\(\s*'(?!data-)([\w-]+)'/g),
    ...strange('attribute', style_sheets, /\[(?!data-)([\w-]+)(?=[\]=~^$*|])/g),
    ...strange('event', code, /EventListener\(\s*'(\w+)'/g),
    ...strange('role', [...code, start_page], /\brole(?:="|: '| = ')(\w+)/g),
    ...strange('key', code, /\.key [!=]== '(\w\w+)'/g),
  ];
}

/** Keeps a field's content out of what a browser records. */
const for_browsers = 'recording';

/** The `data-…` of elements that are given or asked for at one place alone. */
export function dataNameFaults(): string[] {
  const found = [...code, ...style_sheets, ...pages].flatMap(([path, text]) =>
    [...text.matchAll(/\bdata-([a-z-]+)|\bdataset\.(\w+)/g)].map(([, written, read]) => ({
      path,
      name: written ?? read!.replace(/[A-Z]/g, capital => `-${capital.toLowerCase()}`),
    })),
  );
  return found
    .filter(({ name }) => name !== for_browsers && found.filter(other => other.name === name).length === 1)
    .map(({ path, name }) => `${path} has 'data-${name}', which stands nowhere else`);
}
