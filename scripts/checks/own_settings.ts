import { code, named } from './sources';

/** What screens remember on components in `own`, and read without setting it, or set without reading it. */
export function ownSettingFaults(): string[] {
  const all = [...code.values()].join('\n');
  const [set, read] = [new Set(ownSet(all)), new Set(ownRead(all))];
  return [...code].flatMap(([path, text]) => [
    ...ownRead(text)
      .filter(name => !set.has(name))
      .map(name => `${path} reads own.${name}, which nobody sets`),
    ...ownSet(text)
      .filter(name => !read.has(name))
      .map(name => `${path} sets own.${name}, which nobody reads`),
  ]);
}

/** The names in each pair of braces that a pattern finds. */
const namesIn = (text: string, braces: RegExp) =>
  named(text, braces).flatMap(names => named(names, /(?:^|,)\s*(\w+)(?=\s*(?:[:,=]|$))/g));

const ownSet = (text: string) => [
  ...named(text, /\bown\.(\w+) = /g),
  ...namesIn(text, /\bown(?:: |, )\{(?! \.\.\.)([^{}]*)\}/g),
];

const ownRead = (text: string) => [
  ...named(text, /\bown\??\.(\w+)\b(?! = )/g),
  ...namesIn(text, /\{([^{}]*)\} = [^;]*\bown(?: \?\? \{\})?;/g),
];
