import { named, style_sheets } from './sources';
import { all_texts, syntax, textsIn } from './syntax';

/** Tokens of the style sheets that are used and have no value, or have one that nobody uses; motions likewise. */
export function tokenFaults(): string[] {
  const sheets = [...style_sheets].map(([path, sheet]) => ({
    path,
    text: sheet.replace(/\/\*[\s\S]*?\*\//g, ''),
  }));
  const written = [...syntax].map(([path, program]) => ({ path, text: textsIn(program).join('\n') }));
  const in_code = all_texts.join('\n');
  const all = sheets.map(({ text }) => text).join('\n');
  const valued = new Set([...named(all, value), ...named(in_code, named_in_code)]);
  const used = new Set([...named(all, use), ...named(in_code, use), ...named(in_code, named_in_code)]);
  const in_sheets = new Set([...named(all, value), ...named(all, use)]);
  const motions = new Set(named(all, motion));
  const moved = new Set(motionsOf(all));
  const strange = written.flatMap(({ path, text }) =>
    named(text, named_in_code)
      .filter(token => !in_sheets.has(token))
      .map(token => `${path} names ${token}, which no style sheet knows`),
  );
  const faults = [...sheets, ...written].flatMap(({ path, text }) => [
    ...named(text, use)
      .filter(token => !valued.has(token))
      .map(token => `${path} uses ${token}, which has no value`),
    ...named(text, value)
      .filter(token => !used.has(token))
      .map(token => `${path} gives ${token} a value that nobody uses`),
    ...motionsOf(text)
      .filter(name => !motions.has(name))
      .map(name => `${path} moves by ${name}, which no @keyframes describe`),
    ...named(text, motion)
      .filter(name => !moved.has(name) && !in_code.includes(name))
      .map(name => `${path} describes the motion ${name}, which nothing makes`),
  ]);
  return [...new Set([...faults, ...strange])];
}

const use = /var\((--[\w-]+)/g;
const value = /(--[\w-]+):/g;
/** Set or read by its name, or set in a style. */
const named_in_code = /(?<!var\()(--[a-z][\w-]*)/g;
const motion = /@keyframes ([\w-]+)/g;

/** The motions that a sheet names; beside them stand how long and in which way. */
function motionsOf(sheet: string): string[] {
  return named(sheet, /\banimation(?:-name)?:([^;]*);/g)
    .flatMap(
      motions => motions.replace(/\([^()]*(\([^()]*\))?[^()]*\)/g, '').match(/(?<![\w.-])[a-z][\w-]*/g) ?? [],
    )
    .filter(
      word =>
        !/^(none|infinite|alternate|both|backwards|forwards|linear|paused|reverse|var|calc|steps|ease.*)$/.test(
          word,
        ),
    );
}
