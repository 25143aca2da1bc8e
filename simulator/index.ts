import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import type { Plugin } from 'vite';
import { handleControl } from './controls';
import { CoachingServer } from './server';

interface CoachingServerOptions {
  /** Where the world outlives a restart; it lives in memory alone without one. */
  file?: string;
}

type Middleware = (
  request: IncomingMessage,
  response: ServerResponse,
  next: (error?: unknown) => void,
) => void;

/** A coaching server with a world of its own, for any server that takes a middleware. */
export function createCoachingServer(options: CoachingServerOptions = {}): Middleware {
  return middlewareOf(new CoachingServer(options.file));
}

/** The coaching server inside the development and the preview server, on the app's own origin. */
export function coachingServer(options: CoachingServerOptions = {}): Plugin {
  const attach = (middlewares: { use: (middleware: Middleware) => void }, http_server: unknown) => {
    const server = new CoachingServer(options.file);
    if (http_server) {
      server.connections.watch(http_server as Server);
      (http_server as Server).once('close', () => server.file.save());
    }
    middlewares.use(middlewareOf(server));
  };
  return {
    name: 'coaching-server',
    // Without the start page as an answer to everything, a missing file is a 404.
    config: () => ({ appType: 'mpa', server: { watch: { ignored: ['**/.simulator/**'] } } }),
    configureServer: ({ middlewares, httpServer }) => attach(middlewares, httpServer),
    configurePreviewServer: ({ middlewares, httpServer }) => attach(middlewares, httpServer),
  };
}

function middlewareOf(server: CoachingServer): Middleware {
  return (request, response, next) => {
    server.connections.use(request, response);
    const url = new URL(request.url ?? '/', 'http://localhost');
    if (/^\/__simulator(\/|$)/.test(url.pathname)) {
      handleControl(server, request, response, url).catch(next);
      return;
    }
    server.handle(request, response, url).then(handled => {
      if (!handled) next();
    }, next);
  };
}
