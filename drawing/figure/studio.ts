// Opens browsers that draw side by side; each draws with a shader in software. What was drawn before lies in
// .cache/drawn, so that a long run can be broken off and only what has changed is drawn anew.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { chromium, type Page } from 'playwright';
import { findChromium } from '../../scripts/chromium';

const SHADER_IN_SOFTWARE = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'];

const kept = new URL('../../.cache/drawn/', import.meta.url);

declare global {
  interface Window {
    /** What the page's script offers: draws a job, and gives its files as data URLs. */
    picture: (job: unknown) => Promise<string[]>;
  }
}

export interface Studio {
  page: Page;
  /** Draws one job. */
  draw(job: unknown): Promise<Buffer[]>;
  /** Makes a job of each item; `use` gets the files of each when they are drawn. */
  drawAll<Item>(
    items: Iterable<Item>,
    jobOf: (item: Item) => unknown,
    use: (item: Item, ...files: Buffer[]) => unknown,
  ): Promise<void>;
  close(): Promise<unknown>;
}

export async function openStudio(
  browsers: number,
  page_script: URL = new URL('page.js', import.meta.url),
): Promise<Studio> {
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
  const drawOn = async (page: Page, job: unknown) => {
    const place = new URL(createHash('sha1').update(script).update(JSON.stringify(job)).digest('hex'), kept);
    if (!existsSync(place)) {
      const urls = await page.evaluate(given => window.picture(given), job);
      writeFileSync(place, urls.map(url => url.split(',')[1]).join('\n'));
    }
    const files = readFileSync(place, 'utf8').split('\n');
    return files.map(file => Buffer.from(file, 'base64'));
  };
  const [{ page }] = opened as [(typeof opened)[0]];
  return {
    page,
    draw: job => drawOn(page, job),
    async drawAll(items, jobOf, use) {
      const waiting = [...items];
      const work = async (page: Page) => {
        for (let item = waiting.shift(); item; item = waiting.shift()) {
          await use(item, ...(await drawOn(page, jobOf(item))));
        }
      };
      await Promise.all(opened.map(each => work(each.page)));
    },
    close: () => Promise.all(opened.map(({ browser }) => browser.close())),
  };
}
