// Opens browsers that draw side by side; each draws with a shader in software.
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { findChromium } from '../../chromium.mjs';

const SHADER_IN_SOFTWARE = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'];

/** The page's script offers `picture`, which takes a job. `drawAll` takes a list and a function that makes a job of each item; `use` gets each picture when it is drawn. */
export async function openStudio(browsers, page_script = new URL('page.js', import.meta.url)) {
  const script = readFileSync(page_script, 'utf8');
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
          const url = await page.evaluate(job => window.picture(job), jobOf(item));
          await use(item, Buffer.from(url.split(',')[1], 'base64'));
        }
      };
      await Promise.all(opened.map(work));
    },
    close: () => Promise.all(opened.map(({ browser }) => browser.close())),
  };
}
