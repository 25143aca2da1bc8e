/*
 * Runs the handler of the coaching server behind a real HTTP server on the loopback address, so
 * that tests reach it with `fetch` as a client would. `start` listens first and then builds the
 * address that `post` and the simulator client use. `day` goes through `text`, which goes through
 * `post`. `serverForTests` ties the server to the test runner: a reset before each test, a stop at
 * the end.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeEach } from 'vitest';
import type { DayAnswer } from '../protocol';
import { Simulator } from '../tests/simulator_client';
import { createCoachingServer } from '.';

/** A coaching server on a port of its own, for tests that need no browser. */
export class TestServer {
  private constructor(
    private readonly server: Server,
    readonly address: string,
    readonly simulator: Simulator,
  ) {}

  static async start(file?: string): Promise<TestServer> {
    const answer = createCoachingServer({ file });
    const server = createServer((request, response) => {
      answer(request, response, () => response.writeHead(404).end('not the coaching server'));
    });
    // Port 0 lets the system pick a free one, which can be read once the server listens.
    await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
    const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
    return new TestServer(server, address, new Simulator(address));
  }

  post(path: string, fields: Record<string, string | number>, init: RequestInit = {}): Promise<Response> {
    const body = new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value)]));
    return fetch(`${this.address}/Scripts/${path}.php`, { method: 'POST', body, ...init });
  }

  async text(path: string, fields: Record<string, string | number>): Promise<string> {
    return (await this.post(path, fields)).text();
  }

  async day(date: string, user_id = 100001): Promise<DayAnswer> {
    const fields = { user_id: user_id, date_holder: date, language: 'en' };
    return JSON.parse(await this.text('stringtest_workouts_mobile_test_resttest', fields));
  }

  stop(): Promise<void> {
    // `close` calls back when no connection is left, and `fetch` may keep some open for reuse.
    this.server.closeAllConnections();
    return new Promise(resolve => this.server.close(() => resolve()));
  }
}

/** A server for all tests of a file. Each of them finds a new world, which begins at that time. */
export async function serverForTests(begins?: string): Promise<TestServer> {
  const server = await TestServer.start();
  beforeEach(() => server.simulator.reset({}, begins));
  afterAll(() => server.stop());
  return server;
}
