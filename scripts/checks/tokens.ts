import { named, style_sheets } from './sources';
import { all_texts } from './syntax';

/** Tokens of the style sheets that are used and have no value, or have one that nobody uses; motions likewise. */
export function tokenFaults(): string[] {
  const sheets = [...style_sheets].map(([path, sheet]) => ({ path, text: withoutComments(sheet) }));
  const all = sheets.map(({ text }) => text).join('\n');
  const in_code = all_texts.flatMap(text => text.match(/--[a-z][\w-]*/g) ?? []);
  const valued = new Set([...in_code, ...named(all, value)]);
  const used = new Set([...in_code, ...named(all, use)]);
  const moved = new Set(
    named(all, /animation(?:-name)?:([^;]*);/g).flatMap(motion => motion.match(/[\w-]+/g) ?? []),
  );
  const faults = sheets.flatMap(({ path, text }) => [
    ...named(text, use)
      .filter(token => !valued.has(token))
      .map(token => `${path} uses ${token}, which has no value`),
    ...named(text, value)
      .filter(token => !used.has(token))
      .map(token => `${path} gives ${token} a value that nobody uses`),
    ...named(text, /@keyframes ([\w-]+)/g)
      .filter(motion => !moved.has(motion) && !all_texts.some(each => each.includes(motion)))
      .map(motion => `${path} has the motion ${motion}, which nothing does`),
  ]);
  return [...new Set(faults)];
}

const use = /var\((--[\w-]+)/g;
const value = /(--[\w-]+):/g;

const withoutComments = (sheet: string) => sheet.replace(/\/\*[\s\S]*?\*\//g, '');
