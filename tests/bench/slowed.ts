/**
 * The wanted figures are those of one machine with its processor slowed four times. Any other one, and the same
 * one at another hour, is slowed until a fixed piece of work takes as long as it took there.
 */
import type { CDPSession, Page } from 'playwright';

/** What was measured, by what it is. */
export type Figures = Record<string, number>;

/** The figure in the middle, which a single slow round doesn't change. */
export const median = (figures: number[]) =>
  figures.sort((one, other) => one - other)[Math.floor(figures.length / 2)]!;

/** What the piece of work takes at best on a processor as slow as the figures want it, ms. */
const wanted = 57;

/** Runs in an empty page: objects, texts, elements and their places, as an app has them. */
function work() {
  const times = [];
  for (let round = 0; round < 9; round++) {
    const start = performance.now();
    const records = Array.from({ length: 4000 }, (_, place) => ({ place, name: `Exercise ${place % 97}` }));
    records.sort((one, other) => one.name.localeCompare(other.name) || one.place - other.place);
    const list = document.createElement('div');
    list.innerHTML = records
      .slice(0, 600)
      .map(({ place, name }) => `<p style="padding: ${place % 7}px"><b>${name}</b> <i>${place}</i></p>`)
      .join('');
    document.body.append(list);
    list.getBoundingClientRect();
    list.remove();
    times.push(performance.now() - start);
  }
  // The app may be loading beside it, which slows some of them.
  return Math.min(...times);
}

/** Slows the processor for a page down; gives its session with the browser's tools. */
export async function slowDown(page: Page): Promise<CDPSession> {
  const empty = await page.context().browser()!.newPage();
  const took = await empty.evaluate(work);
  await empty.close();
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: Math.max(wanted / took, 1) });
  return session;
}
