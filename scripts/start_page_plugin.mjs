/** Makes the start page show before anything has loaded: its script stands in it, the app's styles come behind. */
import { build } from 'vite';

const marker = /<script data-inline="\/([^"]+)"><\/script>/;
const style_link = /\s*<link rel="stylesheet"[^>]*>/g;
const app_script = /<script type="module"[^>]* src="([^"]+)"><\/script>/;

/** One source file with all that it imports, as a plain script. */
async function bundle(entry, { mode, env, define }) {
  const [{ output }] = await build({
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
  });
  return output[0].code.trim().replaceAll('</script', '<\\/script');
}

/**
 * The app's styles and script load at once, but neither holds up the first paint: the styles stand behind what is
 * painted, and the script runs after it. A script in the page waits for the styles before it.
 */
function paintFirst(html) {
  const [tag, address] = app_script.exec(html) ?? [];
  if (!tag) return html;
  const styles = (html.match(style_link) ?? []).join('');
  const start = `<script>requestAnimationFrame(() => setTimeout(() => import('${address}')));</script>`;
  return html
    .replace(style_link, '')
    .replace(tag, `<link rel="modulepreload" crossorigin href="${address}">`)
    .replace('</body>', () => `${styles}\n    ${start}\n  </body>`);
}

export function startPage() {
  let config;
  return [
    {
      name: 'start-page-script',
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
        async handler(html) {
          const [tag, entry] = marker.exec(html) ?? [];
          if (!tag) return html;
          const code = await bundle(entry, config);
          return html.replace(tag, () => `<script>${code}</script>`);
        },
      },
    },
    {
      name: 'start-page-order',
      apply: 'build',
      transformIndexHtml: { order: 'post', handler: paintFirst },
    },
  ];
}
