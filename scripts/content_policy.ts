/** Tells the browser what the app's page may load and run: its own files, and what the servers of the build send. */
import { createHash } from 'node:crypto';
import type { Plugin, ResolvedConfig } from 'vite';

const inline_script = /<script(?![^>]*\ssrc=)[^>]*>([\s\S]*?)<\/script>/g;

export function contentPolicy(): Plugin {
  let env: ResolvedConfig['env'];
  const server = (name: string) => env[name] && new URL(env[name]).origin;
  return {
    name: 'content-policy',
    configResolved: config => {
      env = config.env;
    },
    transformIndexHtml: {
      order: 'post',
      handler: html => {
        const coaching = server('VITE_COACHING_SERVER');
        const media = server('VITE_MEDIA_SERVER');
        const scripts = [...html.matchAll(inline_script)].map(([, code]) => `'sha256-${digest(code!)}'`);
        const rules = {
          'default-src': [],
          'script-src': scripts,
          // Many elements have a style of their own that says where they stand.
          'style-src': ["'unsafe-inline'"],
          'img-src': ['data:', media],
          'media-src': [media],
          // Pictures are fetched when the user shares them.
          'connect-src': [coaching, media],
          'frame-src': [coaching],
        };
        const policy = Object.entries(rules).map(([rule, sources]) =>
          [rule, "'self'", ...sources.filter(Boolean)].join(' '),
        );
        const content = [...policy, "object-src 'none'", "base-uri 'none'"].join('; ');
        return html.replace(
          /<meta charset[^>]*>/,
          charset => `${charset}\n    <meta http-equiv="Content-Security-Policy" content="${content}">`,
        );
      },
    },
  };
}

const digest = (code: string) => createHash('sha256').update(code).digest('base64');
