// The figures of the body maps, for pictures that show a body.
import { readFileSync } from 'node:fs';

export type Gender = 'male' | 'female';

/** The outlines of a gender's drawing by their name; see drawing/body_maps.ts. */
function figure(gender: Gender): Record<string, string> {
  const file = new URL(`../../src/bodymaps/drawings/${gender}.generated.svg`, import.meta.url);
  const paths = readFileSync(file, 'utf8').matchAll(/id="(.*?)" d="(.*?)"/g);
  return Object.fromEntries([...paths].map(([, name, path]) => [name, path]));
}

export const figures = { male: figure('male'), female: figure('female') };

/** The outlines of all parts of a muscle in one. */
export function muscle(gender: Gender, name: string): string {
  return Object.entries(figures[gender])
    .filter(([part]) => part.replace(/_\d$/, '') === name)
    .map(([, path]) => path)
    .join('');
}

/** A body in grey, with its muscles in a darker one if it has a colour for them. */
export function body(gender: Gender, skin: string, hair: string, muscles?: string): string {
  const outlines = figures[gender];
  const names = Object.keys(outlines).filter(name => /\d$/.test(name) && !name.startsWith('tap_'));
  const drawn = muscles && `<path fill="${muscles}" d="${names.map(name => outlines[name]).join('')}"/>`;
  return `<path fill="${skin}" d="${outlines.skin}${outlines.head}"/><path fill="${hair}" d="${outlines.hair}"/>${drawn ?? ''}`;
}
