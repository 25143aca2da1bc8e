import { cpSync, createReadStream, rmSync, statSync } from 'node:fs';
import { request as ask, createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';

/** Any other ending is unknown to it, as to most servers. */
export const file_types: Record<string, string> = {
  '.html': 'text/html',
  '.css': 'text/css',
  '.js': 'text/javascript',
  '.txt': 'text/plain',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
};

/** A web server as a company would have it: it gives files, and hands on to the coaching server what is meant for that. */
export class FileServer {
  /** What was there of all that was asked for since the list was emptied, with the bytes that it took. */
  readonly given: { path: string; size: number }[] = [];
  private readonly server = createServer((request, response) => this.answer(request, response));

  constructor(
    private readonly folder: string,
    private readonly coaching_server: string,
    private readonly headers: Record<string, string>,
  ) {
    rmSync(folder, { recursive: true, force: true });
  }

  async start(): Promise<string> {
    await new Promise<void>(resolve => this.server.listen(0, resolve));
    return `http://localhost:${(this.server.address() as AddressInfo).port}/`;
  }

  stop(): void {
    this.server.close();
    this.server.closeAllConnections();
  }

  /** Copies a build over what is there below a path. */
  release(build: string, path: string): void {
    cpSync(build, join(this.folder, path), { recursive: true, preserveTimestamps: true });
  }

  private answer(request: IncomingMessage, response: ServerResponse): void {
    const { pathname } = new URL(request.url!, 'http://localhost');
    if (/^\/(Scripts|__simulator|Videos|Images)\//.test(pathname)) return this.handOn(request, response);
    const file = join(this.folder, decodeURIComponent(pathname).replace(/\/$/, '/index.html'));
    const found = statSync(file, { throwIfNoEntry: false });
    const changed = found && `"${found.mtimeMs}-${found.size}"`;
    const is_known = changed !== undefined && request.headers['if-none-match'] === changed;
    if (!changed) return void response.writeHead(404).end();
    this.given.push({ path: pathname, size: is_known ? 0 : found.size });
    const type = file_types[extname(file)] ?? 'application/octet-stream';
    const last_modified = found.mtime.toUTCString();
    const headers = { ...this.headers, 'content-type': type, etag: changed, 'last-modified': last_modified };
    response.writeHead(is_known ? 304 : 200, headers);
    if (is_known) response.end();
    else createReadStream(file).pipe(response);
  }

  private handOn(request: IncomingMessage, response: ServerResponse): void {
    const { method, headers, url } = request;
    const handed_on = ask(new URL(url!, this.coaching_server), { method, headers }, reply => {
      response.writeHead(reply.statusCode!, reply.headers);
      reply.pipe(response);
    });
    handed_on.on('error', () => response.destroy());
    request.pipe(handed_on);
  }
}
