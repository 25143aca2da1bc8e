import type { Browser } from 'playwright';

declare global {
  /** In a page with `watchFrames`: the times of the frames since the last call. */
  var framesSeen: () => number[];
  /** In a page with `followFrames`. */
  var frameDrawn: () => Promise<void>;
}

/** Runs in the page: notes the time of every frame until it is asked. */
export function watchFrames(): void {
  const frames: number[] = [];
  const note = (time: number) => {
    frames.push(time);
    requestAnimationFrame(note);
  };
  requestAnimationFrame(note);
  globalThis.framesSeen = () => frames.splice(0);
}

export function framesPerSecond(times: readonly number[]): number {
  return ((times.length - 1) * 1000) / (times.at(-1)! - times[0]!);
}

/**
 * Notes the time of every frame that is put on the screen, until it is asked. While a finger scrolls these are more than
 * the page knows of, since the browser moves what is drawn by itself.
 */
export async function watchDrawnFrames(browser: Browser): Promise<() => Promise<number[]>> {
  const tracing = await browser.newBrowserCDPSession();
  const times: number[] = [];
  tracing.on('Tracing.dataCollected', ({ value }) => {
    const drawn = (value as unknown as { name: string; ts: number }[]).filter(
      ({ name }) => name === 'DrawFrame',
    );
    times.push(...drawn.map(({ ts }) => ts / 1000));
  });
  const includedCategories = ['disabled-by-default-devtools.timeline.frame'];
  await tracing.send('Tracing.start', { transferMode: 'ReportEvents', traceConfig: { includedCategories } });
  return async () => {
    const ended = new Promise<unknown>(resolve => tracing.once('Tracing.tracingComplete', resolve));
    await tracing.send('Tracing.end');
    await ended;
    await tracing.detach();
    return times.sort((one, other) => one - other);
  };
}

/** Runs in the page: `frameDrawn()` waits for the end of the next frame, and for nothing that is due after it. */
export function followFrames(): void {
  globalThis.frameDrawn = () =>
    new Promise(resolve =>
      requestAnimationFrame(() => scheduler.postTask(() => resolve(), { priority: 'user-blocking' })),
    );
}
