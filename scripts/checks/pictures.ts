import { existsSync, readFileSync } from 'node:fs';
import { code, named, pages, style_sheets } from './sources';

/** Printed after an error of the types, or of this check, that is about a picture. */
export const drawing_hint =
  'A new picture stands in drawing/render_pictures.ts, and `node scripts/run.mjs render_pictures` draws it.';

const insight_table = 'public/resources/big_objects_general/notifications_display_content';

/** Pictures, icons and other files that are named and aren't there. */
export function pictureFaults(): string[] {
  const drawn = ['icons', 'icons_later'].flatMap(sheet =>
    named(style_sheets.get(`src/styles/${sheet}.generated.css`)!, /^\.([\w-]+)::before\b/gm),
  );
  const start_page = ['index.html', pages.get('index.html')!] as const;
  const insights = [insight_table, readFileSync(insight_table, 'utf8')] as const;
  return [...code, start_page, insights].flatMap(([path, text]) => [
    ...missingFiles(path, text),
    ...missingIcons(path, text, drawn),
  ]);
}

/** Missing files among those that are shipped as they stand, and those that the start page is made of. */
function missingFiles(path: string, text: string): string[] {
  return named(text, /["'`,]\/?((?:resources|res|src|images)\/(?:[\w.-]+\/)*(?:[\w.-]+(?=["'`,]))?)/g)
    .filter(file => !['public/', 'public/resources/', ''].some(folder => existsSync(folder + file)))
    .map(
      file => `${path} needs ${file}, which doesn't exist. ${file.includes('/images/') ? drawing_hint : ''}`,
    );
}

/** The icons that a file names, whole or with a changing end, and that have no drawing. */
function missingIcons(path: string, text: string, drawn: string[]): string[] {
  return [...text.matchAll(/(?<![\w-])((?:ion|qv|fontello)-[\w-]+)(\$\{)?/g)]
    .filter(([, icon, is_beginning]) =>
      is_beginning ? !drawn.some(name => name.startsWith(icon!)) : !drawn.includes(icon!),
    )
    .map(([, icon]) => `${path} shows the icon ${icon}, which isn't drawn: add it to drawing/icons.ts`);
}
