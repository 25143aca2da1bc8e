// Line drawings of 24 x 24 from the Tabler set, for the icons and the pictures.
import { readFileSync } from 'node:fs';

const folder = new URL('../../node_modules/@tabler/icons/icons/', import.meta.url);

/** The drawing of that name ('filled/…' for the solid form) as the data of one path. */
export function tablerPath(name: string): string {
  const file = readFileSync(new URL(`${name.includes('/') ? '' : 'outline/'}${name}.svg`, folder), 'utf8');
  const paths = [...file.matchAll(/<path d="([^"]+)"/g)].map(match => match[1]!);
  if (!paths.length) throw new Error(`${name} holds no path`);
  // A path's first move counts from the corner even in small letters, but not once it follows another path.
  return paths
    .map(path => path.replace(/^m/, 'M').trim())
    .join('')
    .replace(/ -/g, '-');
}

export const kettlebell = 'M9 10l-1.5-5a2 2 0 0 1 2-2.5h5a2 2 0 0 1 2 2.5l-1.5 5M8.5 21a7 7 0 1 1 7 0z';

export const arm =
  'M8.5 8.5l-1.8-2.3a1.5 1.5 0 0 1 .3-2.1l1.7-1.2a2 2 0 0 1 1.2-.4h2.1a2 2 0 0 1 2 2v1.5a2 2 0 0 1-2 2h-1.5l.4 4.5c2.6-2.6 7.6-2.2 9.1 1.5M8.5 8.5c-2.5 2.5-4.5 6.5-4.5 9.5a3 3 0 0 0 3 3h7c2.8 0 5-1 7-3';

export const abdominals =
  'M6 3c.5 3-.5 5-1 7c0 4 1 7 2 11M18 3c-.5 3 .5 5 1 7c0 4-1 7-2 11M12 5v14M9 8.5h6M9 12.5h6M9.5 16.5h5';

export const splitClean =
  'M4 5h16M4 2.5v5M20 2.5v5M9 5l1.5 5.5M15 5l-1.5 5.5M12 7.5h.01M10.5 10.5h3l-.5 4.5h-2zM11 15l-4.5 2v4M13 15l3 2.5l3 3.5';
