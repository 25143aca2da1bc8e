/** Makes the start page show before anything has loaded: its script stands in it, the app's styles come behind. */
import { build } from 'vite';

const marker = /<script data-inline="\/([^"]+)"><\/script>/;
const style_link = /\s*<link rel="stylesheet"[^>]*>/g;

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

export function startPage() {
  let config;
  return [
    {
      name: 'start-page-script',
      configResolved: resolved => {
        config = resolved;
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
      name: 'start-page-styles',
      apply: 'build',
      transformIndexHtml: {
        order: 'post',
        // In the head they would hold up the first paint. The app's script waits for them here too.
        handler(html) {
          const links = html.match(style_link) ?? [];
          return html.replace(style_link, '').replace('</body>', () => `${links.join('')}\n  </body>`);
        },
      },
    },
  ];
}
