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

/** Tokens of a wrong name: a browser leaves such a line out. */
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
