/*
 * Runs send against a real HTTP server on the local machine. Each test starts its own through
 * serve, with a listener that plays the part of the server, and the hook after each test shuts it
 * down.
 */
import { createServer, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, expect, test } from 'vitest';
import { send } from './http';

let server: Server | undefined;

async function serve(listener: RequestListener): Promise<string> {
  server = createServer(listener);
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await new Promise<void>(ready => server!.listen(0, '127.0.0.1', ready));
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
}

afterEach(() => {
  // The '/slow' reply never ends, and close alone would wait for its connection.
  server?.closeAllConnections();
  server?.close();
});

test('a form arrives with every value intact', async () => {
  const address = await serve(async (request, response) => {
    let body = '';
    for await (const part of request) body += part;
    response.end(`${request.method} ${request.headers['content-type']} ${body}`);
  });
  const form = { name: 'a&b=c d+é', flag: true, off: false, count: 2.5, none: undefined, nothing: null };
  const reply = await send(address, { form });
  // The content type holds no space, so the first two pieces are method and type; whatever is left
  // belongs to the body.
  const [method, type, ...rest] = reply.text.split(' ');
  expect([reply.ok, method, type]).toEqual([true, 'POST', 'application/x-www-form-urlencoded;charset=UTF-8']);
  expect(Object.fromEntries(new URLSearchParams(rest.join(' ')))).toEqual({
    name: 'a&b=c d+é',
    flag: 'true',
    off: 'false',
    count: '2.5',
    none: '',
    nothing: '',
  });
});

test('an error status, a reply cut short, a reply that never ends and no server are all failures', async () => {
  const address = await serve((request, response) => {
    if (request.url === '/error') response.writeHead(500).end('broken');
    if (request.url === '/cut') response.writeHead(200, { 'content-length': 100 }).write('half');
    // Only 4 of the 100 announced bytes are sent. The delay gives them time to go out, so that the
    // failure comes while the body is read; send then gives status 0, though a 200 had arrived.
    if (request.url === '/cut') setTimeout(() => response.destroy(), 20);
    if (request.url === '/slow') response.writeHead(200).write('half');
  });
  expect(await send(`${address}error`)).toEqual({ ok: false, status: 500, text: 'broken' });
  const none = { ok: false, status: 0, text: '' };
  expect(await send(`${address}cut`)).toEqual(none);
  // The time limit covers the body too, since send cancels it only after reading the text.
  expect(await send(`${address}slow`, { timeout: 60 })).toEqual(none);
  expect(await send('http://127.0.0.1:1/')).toEqual(none);
});
