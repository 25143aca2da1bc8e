/*
 * Each switch is a small function in a table, keyed by HTTP method and name, that reads or changes
 * the running server. A request is matched to its entry, its JSON body is parsed and handed over
 * with the server and the URL, and the result, awaited if need be, goes back as JSON. The switches
 * keep no state of their own. A `Refusal` thrown on the way sets the status of the reply, and two
 * names are served as files instead.
 */
import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { Refusal } from './call';
import type { HostileMode } from './encode';
import type { Partly } from './merge';
import { givePast } from './past';
import { readBody } from './request';
import type { Rule } from './rules';
import type { CoachingServer } from './server';
import type { World } from './world';

/**
 * With `never` for the body, each switch can declare the shape it expects. That is checked by the
 * compiler only, so values that matter are tested at run time.
 */
type Control = (server: CoachingServer, sent: never, url: URL) => unknown;

const controls: Record<string, Control> = {
  'POST reset': (server, sent: { state?: Partly<World>; now?: string | number }) =>
    server.reset(sent.state, sent.now),
  'GET state': server => server.world,
  'PATCH state': (server, sent: Partly<World>) => {
    server.merge(sent);
    return server.world;
  },
  'POST past': (server, sent: { user_id: number }) => {
    const account = server.world.accounts.find(each => each.user_id === sent.user_id);
    if (!account) throw new Refusal(404, 'There is no such account');
    givePast(server.world, account, server.now);
    server.file.changed();
  },
  'POST clock': (server, sent: { now: string | number | null }) => server.setClock(sent.now),
  'POST rules': (server, sent: Rule) => {
    if (typeof sent.path !== 'string') throw new Refusal(400, 'A rule needs a path');
    const id = server.rules.add(sent);
    // The rule is added first, since it decides whether cuts are possible. Only connections with
    // no request under way are closed, so the one that carries this request lives on for its
    // reply.
    if (server.rules.mayCut) server.connections.closeIdle();
    return { id };
  },
  'DELETE rules': (server, _sent, url) => {
    // In `/__simulator/rules/7` the parts are '', '__simulator', 'rules' and '7', so the id stands
    // at index 3.
    const id = url.pathname.split('/')[3];
    server.rules.remove(id ? Number(id) : undefined);
  },
  'GET held': server => server.heldEntries(),
  'POST release': (server, sent: { id?: number }) => ({ released: server.release('answer', sent.id) }),
  'GET log': async (server, _sent, url) => {
    const number = (name: string) => {
      const value = url.searchParams.get(name);
      // Comparing with null keeps `since=0` apart from a missing `since`.
      return value === null ? undefined : Number(value);
    };
    const path = url.searchParams.get('path') ?? undefined;
    const query = { path, since: number('since'), count: number('count'), timeout: number('timeout') };
    // Without a count, or with 0, the log is answered at once as it stands; otherwise the reply
    // waits for enough entries.
    if (!query.count) return server.log.find(query);
    const found = await server.log.wait(query);
    if (!found) throw new Refusal(408, `Only ${server.log.find(query).length} of ${query.count} came`);
    return found;
  },
  'POST hostile': (server, sent: { mode: HostileMode }) => {
    if (!['off', 'texts', 'all'].includes(sent.mode)) throw new Refusal(400, 'mode is off, texts or all');
    server.hostile = sent.mode;
  },
};

const files: Partial<Record<string, { name: string; type: string }>> = {
  '': { name: 'controls.html', type: 'text/html' },
  'phone.js': { name: 'phone.js', type: 'text/javascript' },
};

/** Answers the switches under `/__simulator/`, and shows them as a page. */
export async function handleControl(
  server: CoachingServer,
  request: IncomingMessage,
  response: ServerResponse,
  url: URL,
): Promise<void> {
  // For `/__simulator/` the part at index 2 is empty, which is the key of the page.
  const name = url.pathname.split('/')[2] ?? '';
  const file = files[name];
  if (file) {
    response.setHeader('Content-Type', `${file.type}; charset=utf-8`);
    response.end(readFileSync(join(import.meta.dirname, file.name)));
    return;
  }
  response.setHeader('Content-Type', 'application/json');
  response.setHeader('Cache-Control', 'no-store');
  try {
    const control = controls[`${request.method} ${name}`];
    if (!control) throw new Refusal(404, `No switch ${request.method} ${name}`);
    // An empty body counts as `{}`, so a GET can pass through the same parsing.
    const sent = JSON.parse((await readBody(request)) || '{}') as never;
    const result = await control(server, sent, url);
    response.end(JSON.stringify(result ?? {}));
  } catch (error) {
    // Malformed JSON and any other error thrown in a switch give 400.
    response.statusCode = error instanceof Refusal ? error.status : 400;
    response.end(JSON.stringify({ error: String(error instanceof Error ? error.message : error) }));
  }
}
