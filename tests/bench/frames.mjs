/** Runs in the page: notes the time of every frame until it is asked. */
export function watchFrames() {
  const frames = [];
  const note = time => {
    frames.push(time);
    requestAnimationFrame(note);
  };
  requestAnimationFrame(note);
  globalThis.framesSeen = () => frames.splice(0);
}

export function framesPerSecond(times) {
  return ((times.length - 1) * 1000) / (times.at(-1) - times[0]);
}

/**
 * Notes the time of every frame that is put on the screen, until it is asked. While a finger scrolls these are more than
 * the page knows of, since the browser moves what is drawn by itself.
 */
export async function watchDrawnFrames(browser) {
  const tracing = await browser.newBrowserCDPSession();
  const times = [];
  tracing.on('Tracing.dataCollected', ({ value }) => {
    times.push(...value.filter(({ name }) => name === 'DrawFrame').map(({ ts }) => ts / 1000));
  });
  const includedCategories = ['disabled-by-default-devtools.timeline.frame'];
  await tracing.send('Tracing.start', { transferMode: 'ReportEvents', traceConfig: { includedCategories } });
  return async () => {
    const ended = new Promise(resolve => tracing.once('Tracing.tracingComplete', resolve));
    await tracing.send('Tracing.end');
    await ended;
    await tracing.detach();
    return times.sort((one, other) => one - other);
  };
}

/** Runs in the page: `frameDrawn()` waits for the end of the next frame, and for nothing that is due after it. */
export function followFrames() {
  globalThis.frameDrawn = () =>
    new Promise(resolve =>
      requestAnimationFrame(() => scheduler.postTask(resolve, { priority: 'user-blocking' })),
    );
}
