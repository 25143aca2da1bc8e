/*
 * Takes one page frame through a refused connection, a 404 and a success, with `fetch` replaced so
 * that only the answers differ.
 */
import { expect, test, vi } from 'vitest';
import { create, viewport } from './index';
import { PageFrame } from './page_frame';

test('a page that cannot be had is told of, and can be asked for again', async () => {
  vi.stubGlobal('s', { dialogs_body_text_basic_error: 'An error', buttons_reload: 'reload' });
  const ask = vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('no connection'));
  const page = viewport.add(
    create(PageFrame, { address: 'about:blank', title: 'Food explorer', height: 300 }),
  );
  expect(page.element.ariaBusy).toBe('true');
  await vi.waitFor(() => expect(page.query('[role=alert]')).not.toBeNull());
  ask.mockResolvedValue(new Response('Not Found', { status: 404 }));
  page.query('.q-again')!.click();
  // `load` swaps the old note for a new frame before it asks, so after the second call any alert
  // is a new one.
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2));
  await vi.waitFor(() => expect(page.query('[role=alert]')).not.toBeNull());
  // An empty response has status 200, which `findPage` accepts; `q-loaded` also waits for the
  // frame's own `load` event.
  ask.mockResolvedValue(new Response());
  page.query('.q-again')!.click();
  await vi.waitFor(() => expect(page.query('.q-loaded')).not.toBeNull());
  expect([page.query('[role=alert]'), page.element.ariaBusy]).toEqual([null, null]);
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});
