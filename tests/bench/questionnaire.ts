/** How quickly a new user gets from one question to the next on a slow phone's processor. */

import { gzipSync } from 'node:zlib';
import type { Browser, Page } from 'playwright';
import { openPhone } from './accounts';
import { type Figures, slowDown } from './slowed';

declare global {
  var pane_ready: Promise<number>;
}

/** Runs in the page: ms from the next tap to the frame in which a pane stands with its question, ready for an answer. */
function watchPane(id: string): void {
  const isReady = () => {
    const pane = document.getElementById(id);
    const question = document.getElementById('wizard_questions_carousel_contents');
    if (!pane?.querySelector('button') || !question?.checkVisibility()) return false;
    if (question.getAnimations().some(({ playState }) => playState === 'running')) return false;
    return Math.abs(pane.getBoundingClientRect().left) < 1;
  };
  globalThis.pane_ready = new Promise(resolve => {
    const start = ({ timeStamp }: Event) => {
      const look = () => {
        if (isReady()) resolve(performance.now() - timeStamp);
        else requestAnimationFrame(look);
      };
      look();
    };
    addEventListener('pointerup', start, { once: true, capture: true });
  });
}

async function goTo(page: Page, id: string, button: string): Promise<number> {
  await page.evaluate(watchPane, id);
  await page.locator(button).tap();
  return page.evaluate(() => globalThis.pane_ready);
}

/** Runs in the page: ms from a tap on an option to the frame that shows it as chosen. */
async function choose(id: string): Promise<number> {
  const option = document.getElementById(id)!;
  const start = performance.now();
  option.click();
  while (!option.classList.contains('image_button_selected')) await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openPhone(browser, {});
  const scripts: Promise<Buffer | string>[] = [];
  page.on('response', response => {
    if (response.request().resourceType() === 'script') scripts.push(response.body().catch(() => ''));
  });
  await slowDown(page);
  await page.goto(address);
  await page.waitForFunction(() => globalThis.loadWizardInitializeTmp);
  await page.waitForTimeout(2000);
  // What the questions after the first need comes while that is answered.
  const bodies = await Promise.all(scripts);
  const first = await goTo(page, 'gym', '#first_pane_get_started_button_hardcoded');
  await page.waitForTimeout(1000);
  const marked = await page.evaluate(choose, 'gym_0');
  const next = await goTo(page, 'gender', '#wizard_next_button');
  await page.context().close();
  return {
    'first question after "get started", ms (want: below 700)': first,
    'answer marked, ms (want: below 50)': marked,
    'next question after Next, ms (want: below 600)': next,
    'compressed scripts before the first question, kB (want: below 100)':
      bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1000,
  };
}
