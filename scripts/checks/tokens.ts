import { named, style_sheets } from './sources';
import { syntax, textsIn } from './syntax';

const sheets = [...style_sheets].map(
  ([path, sheet]) => [path, sheet.replace(/\/\*[\s\S]*?\*\//g, '')] as const,
);
const written = [...syntax].map(([path, program]) => [path, textsIn(program).join('\n')] as const);

const use = /var\((--[\w-]+)/g;
const value = /(--[\w-]+):/g;
/** Set or read by its name, or set in a style. */
const named_in_code = /(?<!var\()(--[a-z][\w-]*)/g;

/** Names of tokens that don't exist, such as `var(--space-33)`: a browser leaves such a line out. */
export function tokenFaults(): string[] {
  const all_sheets = sheets.map(([, text]) => text).join('\n');
  const in_sheets = new Set([...named(all_sheets, value), ...named(all_sheets, use)]);
  const valued = new Set([
    ...named(all_sheets, value),
    ...written.flatMap(([, text]) => named(text, named_in_code)),
  ]);
  return [
    ...written.flatMap(([path, text]) =>
      named(text, named_in_code)
        .filter(token => !in_sheets.has(token))
        .map(token => `${path} names ${token}, which no style sheet knows`),
    ),
    ...[...sheets, ...written].flatMap(([path, text]) => [
      ...named(text, use)
        .filter(token => !valued.has(token))
        .map(token => `${path} uses ${token}, which has no value`),
    ]),
  ];
}

const all_sheets = sheets.map(([, text]) => text).join('\n');

/** Motions that no sheet describes, and those that nothing plays. */
export function motionFaults(): string[] {
  const described = named(all_sheets, /@keyframes ([\w-]+)/g);
  const played = [...sheets, ...written].flatMap(([path, text]) =>
    named(text, /(?<![\w-])animation(?:-name)?:\s*([^;}]+)/g).map(words => ({ path, words })),
  );
  const isKnown = (words: string) =>
    /^(none|inherit|unset|var\(|\0|[\d.]+m?s [a-z ]+$)/.test(words) ||
    described.some(name => holds(words, name));
  const elsewhere = [all_sheets.replace(/@keyframes [\w-]+/g, ''), ...written.map(([, text]) => text)].join(
    '\n',
  );
  return [
    ...played
      .filter(({ words }) => !isKnown(words))
      .map(({ path, words }) => `${path} plays '${words.trim()}', which no @keyframes describe`),
    ...described.filter(name => !holds(elsewhere, name)).map(name => `Nothing plays @keyframes ${name}`),
  ];
}

const holds = (text: string, name: string) => new RegExp(`(?<![\\w-])${name}(?![\\w-])`).test(text);

/** Names that a sheet asks for by `@container`, and that no container has. */
export function containerFaults(): string[] {
  const names = new Set(named(all_sheets, /\bcontainer(?:-name)?:\s*([\w-]+)/g));
  return sheets.flatMap(([path, text]) =>
    named(text, /@container ([a-z][\w-]*)(?= [(])/g)
      .filter(name => !names.has(name))
      .map(name => `${path} asks for the size of ${name}, which is no container`),
  );
}

const named_size = String.raw`var\(--(text|icon|emblem)(-[\w-]+)?\)`;
/** What a sign or a number takes of the round thing that it stands in */
const share = String.raw`[\d.]+ \* var\(--(?!text)\w+(, \w+)?\)`;
const allowed_size = new RegExp(
  `^(0|inherit|${named_size}|calc\\(${share}\\)|min\\(${named_size}, ${share}\\)|clamp\\([^;]*var\\(--letters\\)[^;]*)$`,
);

/** Sizes of letters and icons that `tokens.css` doesn't name, such as `font-size: 15px`, also in a token of the sheet's own. */
export function textSizeFaults(): string[] {
  const own_tokens = new Set(named(all_sheets, /font-size:\s*var\((--[\w-]+)/g));
  const line = new RegExp(`(?<![\\w-])(?:font|font-size|${[...own_tokens].join('|')}):\\s*([^;}]+)`, 'g');
  const sizeOf = (font: string) =>
    font
      .replace(/^var\(--weight-\w+\) | \/ var\(--leading.*$| !important$/g, '')
      .replace(/^var\(--[\w-]+, (.*)\)$/, '$1');
  return sheets
    .filter(([path]) => path !== 'src/styles/tokens.css')
    .flatMap(([path, text]) =>
      named(text, line)
        .filter(
          font =>
            !own_tokens.has(/^var\((--[\w-]+)\)$/.exec(font)?.[1] ?? '') && !allowed_size.test(sizeOf(font)),
        )
        .map(font => `${path} has letters of the size '${font}', which src/styles/tokens.css doesn't name`),
    );
}
