// Line drawings of 24 x 24 from the Tabler set, for the icons and the pictures.
import { readFileSync } from 'node:fs';

const folder = new URL('../../node_modules/@tabler/icons/icons/', import.meta.url);

/** The drawing of that name ('filled/…' for the solid form) as the data of one path. */
export function tablerPath(name) {
  const file = readFileSync(new URL(`${name.includes('/') ? '' : 'outline/'}${name}.svg`, folder), 'utf8');
  const paths = [...file.matchAll(/<path d="([^"]+)"/g)].map(match => match[1]);
  if (!paths.length) throw new Error(`${name} holds no path`);
  // A path's first move counts from the corner even in small letters, but not once it follows another path.
  return paths
    .map(path => path.replace(/^m/, 'M').trim())
    .join('')
    .replace(/ -/g, '-');
}

export const kettlebell = 'M9 10l-1.5-5a2 2 0 0 1 2-2.5h5a2 2 0 0 1 2 2.5l-1.5 5M8.5 21a7 7 0 1 1 7 0z';
