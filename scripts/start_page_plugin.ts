/** Makes the start page show before anything has loaded: its scripts stand in it, the app's files come behind. */
import { readFileSync } from 'node:fs';
import { build, type Plugin, type ResolvedConfig, type Rollup } from 'vite';
import { type Catalogue, readCatalogues } from './languages/catalogue';

const inline_script = /<script data-inline="\/([^"]+)"><\/script>/g;
const text_of_each_language = /<span data-each-language(="all")?>(.*?)<\/span>/g;
const app_files = /\s*<(link rel="stylesheet"|script type="module")[^>]*>(<\/script>)?/g;

/** One source file with all that it imports, as a plain script. */
async function bundle(entry: string, { mode, env, define }: ResolvedConfig): Promise<string> {
  const [built] = (await build({
    configFile: false,
    logLevel: 'error',
    mode,
    define,
    publicDir: false,
    build: {
      write: false,
      target: 'es2022',
      minify: env.PROD,
      lib: { entry, formats: ['iife'], name: 'start_page' },
    },
  })) as Rollup.RollupOutput[];
  return built!.output[0].code.trim().replaceAll('</script', '<\\/script');
}

/**
 * The build puts the app's own files into the head, where they would load at once. A signed-in user needs the code of
 * workouts, too: it brings the start along, so that both run in one go.
 */
function holdBack(html: string, start: string, training: string): string {
  const files = (html.match(app_files)?.join('') ?? '')
    .replace(`src="${start}"`, 'data-for="visitors" $&')
    .concat(`<link rel="modulepreload" data-for="users" href="${start}">`)
    .concat(`<script type="module" data-for="users" src="${training}"></script>`);
  // In this place they are on their way while the scripts behind them run.
  return html.replace(app_files, '').replace('<template id="prepared">', tag => `${tag}${files}`);
}

async function putScriptsInline(html: string, config: ResolvedConfig): Promise<string> {
  for (const [tag, entry] of html.matchAll(inline_script)) {
    const code = await bundle(entry!, config);
    html = html.replace(tag, () => `<script>${code}</script>`);
  }
  return html;
}

/**
 * What may have to be said before any catalogue is there stands in the page: the first pane once in every language that
 * has it, and "all" else in each language of the app.
 */
function putTextsInline(html: string, catalogues: Map<string, Catalogue>): string {
  const with_first_pane: string[] = JSON.parse(
    readFileSync('src/start_page/first_pane_languages.json', 'utf8'),
  );
  const inLanguage = (template: string, texts: Catalogue) =>
    template.replace(/{(\w+)}/g, (_, key) => texts.get(key)!);
  return html.replace(text_of_each_language, (_, all, template) =>
    [...catalogues]
      .filter(([language]) => all || with_first_pane.includes(language))
      .map(
        ([language, texts]) =>
          `<span class="string_${language}" lang="${language}">${inLanguage(template, texts)}</span>`,
      )
      .join(''),
  );
}

export function startPage(): Plugin[] {
  let config: ResolvedConfig;
  return [
    {
      name: 'start-page-scripts',
      configResolved: resolved => {
        config = resolved;
      },
      configureServer({ watcher, ws }) {
        // The server doesn't know these as modules, so they would need a reload by hand.
        watcher.on('change', file => {
          if (/\/(src\/start_page|public)\//.test(file)) ws.send({ type: 'full-reload' });
        });
      },
      transformIndexHtml: {
        order: 'pre',
        handler: html => putScriptsInline(putTextsInline(html, readCatalogues(config.publicDir)), config),
      },
    },
    {
      name: 'start-page-order',
      apply: 'build',
      transformIndexHtml: {
        order: 'post',
        handler: (html, { bundle = {} }) => {
          const addressOf = (chunk: string) =>
            config.base + Object.values(bundle).find(({ name }) => name === chunk)!.fileName;
          return holdBack(html, addressOf('start'), addressOf('training'));
        },
      },
    },
  ];
}
