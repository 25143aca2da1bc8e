import { randomBytes } from 'node:crypto';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { gzipSync } from 'node:zlib';
import { Call, Refusal, Sentence, userIdOf } from './call';
import { serverWord } from './catalogue';
import { Connections } from './connections';
import { encodeReply, type HostileMode, withoutMarks } from './encode';
import { findEndpoint } from './endpoints';
import { Log, type LogEntry } from './log';
import { readMedia } from './media';
import { mergeWorld, type Partly } from './merge';
import { Page } from './page';
import { page_endpoints, scriptIn } from './pages';
import { readBody, readCookie, readFields } from './request';
import { type ActiveRule, Rules } from './rules';
import { WorldFile } from './store';
import type { World } from './world';

const cookie_name = 'visitor';

interface Content {
  status: number;
  body: string | Buffer;
  type?: string;
  cookie?: string;
  unknown?: true;
}

interface Held {
  entry: LogEntry;
  release: (how: 'answer' | 'cut') => void;
}

/** The coaching server with its world, and what tests do to it. */
export class CoachingServer {
  readonly rules = new Rules();
  readonly log = new Log();
  readonly connections = new Connections(() => this.rules.mayCut);
  readonly file: WorldFile;
  hostile: HostileMode = 'off';
  world: World;
  private held: Held[] = [];
  private clock_offset = 0;

  constructor(file?: string) {
    this.file = new WorldFile(file, () => this.world);
    this.world = this.file.load(new Date());
  }

  get now(): Date {
    return new Date(Date.now() + this.clock_offset);
  }

  /** Sets the server's time, which then runs on; real time without one. */
  setClock(now?: string | number | null): void {
    const offset = now ? new Date(now).getTime() - Date.now() : 0;
    if (Number.isNaN(offset)) throw new Refusal(400, 'now is no time');
    this.clock_offset = offset;
  }

  reset(state: Partly<World> = {}, now?: string | number | null): void {
    this.setClock(now);
    this.release('cut');
    this.rules.remove();
    this.log.clear();
    this.hostile = 'off';
    this.world = this.file.fresh(this.now);
    this.merge(state);
  }

  merge(state: Partly<World>): void {
    mergeWorld(this.world, state, this.now);
    this.file.changed();
  }

  heldEntries(): LogEntry[] {
    return this.held.map(each => each.entry);
  }

  /** Ends the waiting of one held reply, or of all; tells how many. */
  release(how: 'answer' | 'cut', id?: number): number {
    const released = this.held.filter(each => id === undefined || each.entry.n === id);
    for (const each of released) each.release(how);
    return released.length;
  }

  /** Answers what is the coaching server's; false for everything else. */
  async handle(request: IncomingMessage, response: ServerResponse, url: URL): Promise<boolean> {
    const page = Object.hasOwn(page_endpoints, url.pathname) ? url.pathname : undefined;
    const script = page ?? scriptIn(url.pathname);
    if (!script && !/^\/(Videos|Images|Audio)\//.test(url.pathname)) {
      giveCookie(request, response);
      return false;
    }
    admitOrigin(request, response);
    const arrived = Date.now();
    const body = await readBody(request);
    const sent = readFields(url.searchParams, body);
    const path = script ?? url.pathname;
    const cookie = readCookie(request, cookie_name);
    const rule = this.rules.meet(path, sent.fields);
    if (rule?.carried_out_after) await new Promise(resolve => setTimeout(resolve, rule.carried_out_after));
    const fields = this.hostile === 'off' ? sent.fields : withoutMarks(sent.fields);
    const content = this.makeContent(script, url.pathname, fields, cookie, rule);
    const entry = this.log.add({ arrived, method: request.method ?? '', path, ...sent });
    const account = userIdOf(sent.fields);
    if (account) entry.account = account;
    else if (cookie) entry.visitor = cookie;
    if (rule) entry.rule = rule.id;
    if (content?.unknown) entry.unknown = true;
    await this.reply(response, entry, content, rule);
    return true;
  }

  /** Made on arrival, whenever it is sent; nothing when neither the effect nor the reply is wanted. */
  private makeContent(
    script: string | undefined,
    pathname: string,
    fields: Record<string, string>,
    cookie: string,
    rule: ActiveRule | undefined,
  ): Content | undefined {
    const then = rule?.then;
    const succeeds = typeof then !== 'string' && (then?.status ?? 200) < 400;
    const applies = rule?.apply ?? succeeds;
    if (!applies && !succeeds) return undefined;
    if (!script) return readMedia(pathname);
    const world = applies ? this.world : structuredClone(this.world);
    const content = this.callEndpoint(script, new Call(world, fields, cookie, this.now));
    if (applies) this.file.changed();
    // The phone forgets a write once it is answered, and this server may be ended at any moment.
    if (applies && fields.write_number) this.file.save();
    return content;
  }

  private callEndpoint(script: string, call: Call<string>): Content {
    const endpoint = findEndpoint(script);
    if (!endpoint) return { status: 404, body: 'Unknown path', unknown: true };
    if (call.world.deleted_accounts.includes(call.userId) && script !== 'delete_account') {
      return { status: 403, body: 'This account is deleted.' };
    }
    try {
      call.rememberPhone();
      const answer = endpoint(call);
      const reply =
        answer instanceof Sentence ? new Sentence(serverWord(answer.text, call.language)) : answer;
      const type = reply instanceof Page ? 'text/html; charset=utf-8' : undefined;
      return { status: 200, body: encodeReply(reply, this.hostile), type, cookie: call.new_cookie };
    } catch (error) {
      if (error instanceof Refusal) return { status: error.status, body: error.message };
      console.error(`The coaching server failed at ${script}:`, error);
      return { status: 500, body: String(error) };
    }
  }

  private async reply(
    response: ServerResponse,
    entry: LogEntry,
    content: Content | undefined,
    rule: ActiveRule | undefined,
  ): Promise<void> {
    const finish = (outcome: LogEntry['outcome']) => {
      entry.outcome = outcome;
      entry.replied = Date.now();
      this.log.notify();
    };
    if (rule?.hold) {
      entry.outcome = 'held';
      const released = this.hold(response, entry);
      this.log.notify();
      if ((await released) === 'cut') {
        response.destroy();
        return finish('cut');
      }
    }
    if (rule?.delay) {
      this.log.notify();
      await new Promise(resolve => setTimeout(resolve, rule.delay));
    }
    const then = rule?.then;
    if (then === 'silence') return finish('silent');
    if (then === 'cut') {
      response.destroy();
      return finish('cut');
    }
    const status = then?.status ?? content?.status ?? 200;
    response.statusCode = status;
    response.setHeader('Content-Type', content?.type ?? 'text/plain; charset=utf-8');
    response.setHeader('Cache-Control', 'no-store');
    if (content?.cookie) setCookie(response, content.cookie);
    const body = then?.body ?? (status === content?.status ? content.body : '');
    // All recipes are 260 kB, which a slow line wouldn't bring before the phone gives up.
    const is_packed = typeof body === 'string' && response.req.headers['accept-encoding']?.includes('gzip');
    if (is_packed) response.setHeader('Content-Encoding', 'gzip');
    response.end(is_packed ? gzipSync(body) : body);
    finish(status);
  }

  private hold(response: ServerResponse, entry: LogEntry): Promise<'answer' | 'cut'> {
    return new Promise(resolve => {
      const held: Held = {
        entry,
        release: how => {
          this.held = this.held.filter(each => each !== held);
          resolve(how);
        },
      };
      this.held.push(held);
      response.once('close', () => held.release('cut'));
    });
  }
}

/**
 * An app at another address may read the replies, and send its cookie along. Tests come from anywhere: a server for real
 * users admits the app's own address alone.
 */
function admitOrigin({ headers: { origin } }: IncomingMessage, response: ServerResponse): void {
  if (!origin) return;
  response.setHeader('Access-Control-Allow-Origin', origin);
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Vary', 'Origin');
}

/** Here a visitor is known from the first page on: phones that tests have signed in have never asked for a sign-in. */
function giveCookie(request: IncomingMessage, response: ServerResponse): void {
  const is_page = request.headers.accept?.includes('text/html');
  if (is_page && !readCookie(request, cookie_name)) setCookie(response, randomBytes(12).toString('hex'));
}

/** For real users it is also `Secure`, changes with each sign-in, is renewed, and ends with a log-out. */
function setCookie(response: ServerResponse, value: string): void {
  response.setHeader(
    'Set-Cookie',
    `${cookie_name}=${value}; Path=/; HttpOnly; SameSite=Lax; Max-Age=31536000`,
  );
}
