// @ts-nocheck
// Opens browsers that draw side by side; each draws with a shader in software. What was drawn before lies in
// .cache/drawn, so that a long run can be broken off and only what has changed is drawn anew.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { findChromium } from '../../chromium';

const SHADER_IN_SOFTWARE = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'];

const kept = new URL('../../../.cache/drawn/', import.meta.url);

/**
 * The page's script offers `picture`, which takes a job and gives the files drawn. `drawAll` takes a list and a function
 * that makes a job of each item; `use` gets the files of each when they are drawn.
 */
export async function openStudio(browsers, page_script = new URL('page.js', import.meta.url)) {
  const script = readFileSync(page_script, 'utf8');
  mkdirSync(kept, { recursive: true });
  const opened = await Promise.all(
    Array.from({ length: browsers }, async () => {
      const browser = await chromium.launch({ executablePath: findChromium(), args: SHADER_IN_SOFTWARE });
      const page = await browser.newPage();
      await page.addScriptTag({ content: script });
      return { browser, page };
    }),
  );
  return {
    page: opened[0].page,
    async drawAll(items, jobOf, use) {
      const waiting = [...items];
      const work = async ({ page }) => {
        while (waiting.length) {
          const item = waiting.shift();
          const job = jobOf(item);
          const place = new URL(
            createHash('sha1').update(script).update(JSON.stringify(job)).digest('hex'),
            kept,
          );
          if (!existsSync(place)) {
            const urls = await page.evaluate(given => window.picture(given), job);
            writeFileSync(place, urls.map(url => url.split(',')[1]).join('\n'));
          }
          const files = readFileSync(place, 'utf8').split('\n');
          await use(item, ...files.map(file => Buffer.from(file, 'base64')));
        }
      };
      await Promise.all(opened.map(work));
    },
    close: () => Promise.all(opened.map(({ browser }) => browser.close())),
  };
}
