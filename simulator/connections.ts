import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import type { Socket } from 'node:net';

/** So long after a connection was opened, in ms, its first request has been read. */
const first_request = 2000;

/**
 * A browser sends a POST again by itself when a connection that it had open is cut. So while cuts are in force,
 * no connection serves a second request.
 */
export class Connections {
  private readonly servers = new WeakSet<Server>();
  /** Open connections with the number of requests under way; none is known of one that was only just opened. */
  private readonly open = new Map<Socket, number | undefined>();

  constructor(private readonly mayCut: () => boolean) {}

  watch(server: Server): void {
    if (this.servers.has(server)) return;
    this.servers.add(server);
    server.on('connection', socket => this.add(socket));
    server.on('upgrade', (_request, socket) => this.open.delete(socket as Socket));
  }

  use(request: IncomingMessage, response: ServerResponse): void {
    const { socket } = request;
    const { server } = socket as Socket & { server?: Server };
    if (server) this.watch(server);
    if (!this.open.has(socket)) this.add(socket);
    this.open.set(socket, (this.open.get(socket) ?? 0) + 1);
    this.announceClosing(response);
    response.once('close', () => {
      const under_way = this.open.get(socket);
      if (under_way === undefined) return;
      this.open.set(socket, under_way - 1);
      if (this.mayCut()) socket.end();
    });
  }

  /** A cut may have come into force with this very request. */
  private announceClosing(response: ServerResponse): void {
    const writeHead = response.writeHead.bind(response) as (...head: unknown[]) => ServerResponse;
    response.writeHead = (...head: unknown[]) => {
      if (this.mayCut()) response.setHeader('Connection', 'close');
      return writeHead(...head);
    };
  }

  closeIdle(): void {
    for (const [socket, under_way] of this.open) if (under_way === 0) socket.destroy();
  }

  private add(socket: Socket): void {
    this.open.set(socket, undefined);
    // Opened in advance, by now: a request on its way would have been read.
    const idle = setTimeout(() => {
      if (!this.open.has(socket) || this.open.get(socket) !== undefined) return;
      this.open.set(socket, 0);
      if (this.mayCut()) socket.destroy();
    }, first_request);
    socket.once('close', () => {
      clearTimeout(idle);
      this.open.delete(socket);
    });
  }
}
