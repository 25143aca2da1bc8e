/** How quick the screen layer is on a slow phone's processor. Figures to read, not to pass. */
import type { Browser, CDPSession, Page } from 'playwright';
import type { Container, Description } from '../../src/platform/screen';
import { framesPerSecond, watchFrames } from './frames';
import { type Figures, slowDown } from './slowed';

/** Runs in the page: 200 components, created and shown in one go. */
async function createScreen(): Promise<number> {
  const layer: string = '/src/platform/screen/index.ts';
  const { create, viewport }: typeof import('../../src/platform/screen') = await import(layer);
  const rows = Array.from(
    { length: 66 },
    (_, place): Description => ({
      layout: 'horizontal',
      items: [{ content: `Set ${place}` }, { type: 'button', text: 'Done' }],
    }),
  );
  const runs = [];
  for (let run = 0; run < 5; run++) {
    const start = performance.now();
    const screen = viewport.add(create({ items: rows, scroll: 'vertical' })) as Container;
    screen.bounds();
    runs.push(performance.now() - start);
    screen.destroy();
  }
  return runs.sort((one, other) => one - other)[2]!;
}

/** Runs in the page: what a thousand openings of a sheet leave behind. */
async function openSheets(): Promise<number> {
  const layer: string = '/src/platform/screen/index.ts';
  const { livingCount, viewport }: typeof import('../../src/platform/screen') = await import(layer);
  const count = () => livingCount() + document.querySelectorAll('*').length;
  const before = count();
  for (let opened = 0; opened < 1000; opened++) {
    const sheet = viewport.add({ type: 'sheet', items: [{ type: 'button', text: 'Close' }] });
    sheet.hide(false);
    sheet.destroy();
  }
  // Their places are kept until they could be seen to go.
  await new Promise(resolve => setTimeout(resolve, 500));
  return count() - before;
}

/** Runs in the page: a full screen slides in; the times of its frames. */
async function slideSheet(): Promise<number[]> {
  const layer: string = '/src/platform/screen/index.ts';
  const { viewport }: typeof import('../../src/platform/screen') = await import(layer);
  const items = Array.from(
    { length: 100 },
    (_, place): Description => ({ type: 'button', text: `Row ${place}` }),
  );
  const sheet = viewport.add({ type: 'sheet.fullscreen', items });
  // The frame that builds it comes before the slide.
  await new Promise(requestAnimationFrame);
  globalThis.framesSeen();
  await new Promise(resolve => setTimeout(resolve, 250));
  const frames = globalThis.framesSeen();
  sheet.destroy();
  return frames;
}

async function dragCarousel(page: Page, session: CDPSession): Promise<number> {
  const { x, y, width, height } = (await page.locator('.q-carousel').first().boundingBox())!;
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', points: number[]) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: points.map(at => ({ x: at, y: y + height / 2 })),
    });
  await send('touchStart', [x + width / 2]);
  await page.evaluate(() => globalThis.framesSeen());
  for (let step = 0; step < 120; step++) {
    await send('touchMove', [x + width / 2 + Math.sin(step / 10) * (width / 3)]);
  }
  const frames = await page.evaluate(() => globalThis.framesSeen());
  await send('touchEnd', []);
  return framesPerSecond(frames);
}

/** The figures by name, measured on a development server at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await page.goto(`${address}gallery.html?section=carousel`);
  await page.locator('.q-carousel').first().waitFor();
  const session = await slowDown(page);
  await page.evaluate(watchFrames);
  const figures = {
    '200 components created and laid out, ms (want: below 100)': await page.evaluate(createScreen),
    'carousel under the finger, frames a second (want: 50 and more)': await dragCarousel(page, session),
    'full screen sliding in, frames a second (want: 50 and more)': framesPerSecond(
      await page.evaluate(slideSheet),
    ),
    'components and elements left by 1000 sheets (want: 0)': await page.evaluate(openSheets),
  };
  await page.close();
  return figures;
}
