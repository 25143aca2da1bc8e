/**
 * The app's texts and notices are tables, which it loads as scripts. In a build their names change with what they hold,
 * so that none can be older or newer than the page that asks for it; the page says which versions it goes with.
 */
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin, ResolvedConfig, Rolldown } from 'vite';
import { keysOfStart } from './first_texts_plugin';
import { type Catalogue, readCatalogues } from './languages/catalogue';

const notices = 'resources/big_objects_general';

/** Sources by their names in a folder. */
type Scripts = Map<string, string>;

const readNotices = (folder: string): Scripts =>
  new Map(readdirSync(folder).map(name => [name, readFileSync(join(folder, name), 'utf8')]));

const asScript = (texts: Catalogue) => `s = ${JSON.stringify(Object.fromEntries(texts))}`;

/** All tables, by their folders. */
function readTables(context: Rolldown.PluginContext, folder: string): Map<string, Scripts> {
  const tables = new Map([[notices, readNotices(join(folder, notices))]]);
  const catalogues = readCatalogues(folder);
  const keys = new Set([...catalogues.values()].flatMap(texts => [...texts.keys()]));
  const starts = keysOfStart(context, [...keys]);
  for (const [language, texts] of catalogues) {
    const scripts: Scripts = new Map([['strings', asScript(texts)]]);
    for (const { table, first } of starts)
      scripts.set(table, asScript(new Map([...texts].filter(([key]) => first.has(key)))));
    tables.set(`res/values-${language}`, scripts);
  }
  return tables;
}

const digest = (texts: Iterable<string>) =>
  createHash('sha256')
    .update([...texts].join())
    .digest('hex')
    .slice(0, 8);

export function tables(): Plugin[] {
  const versions: string[] = [];
  let config: ResolvedConfig;
  return [
    {
      name: 'tables',
      apply: 'build',
      configResolved: resolved => {
        config = resolved;
      },
      generateBundle() {
        versions.length = 0;
        for (const [folder, scripts] of readTables(this, config.publicDir)) {
          const version = digest(scripts.values());
          versions.push(`${folder.split('/').at(-1)}:${version}`);
          for (const [name, source] of scripts)
            this.emitFile({ type: 'asset', fileName: `assets/${folder}/${name}-${version}.js`, source });
        }
      },
      transformIndexHtml: {
        order: 'post',
        handler: html => html.replace('<html', `<html data-tables="${versions.join(' ')}"`),
      },
      writeBundle({ dir = '' }) {
        // The build has also copied the tables under their plain names.
        for (const sources of ['res', notices]) rmSync(join(dir, sources), { recursive: true });
      },
    },
    {
      name: 'all-texts-at-once',
      apply: 'serve',
      configureServer({ middlewares }) {
        middlewares.use((request, _response, next) => {
          request.url = request.url?.replace(/\/(first|new_user)_strings/, '/strings');
          next();
        });
      },
    },
  ];
}
