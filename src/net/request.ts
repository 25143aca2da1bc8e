import type { Script, Sent, Unread } from '../../protocol';
import { isSignedOut, user_id } from '../common/device';
import { scriptAddress, userFields } from '../common/server';
import type { FailureCounter } from '../common/stored';
import * as stored from '../common/stored';
import { replyAhead } from '../platform/asked_ahead';
import { type Form, type Reply, send } from '../platform/http';
import { parseJson } from '../platform/json';
import { type Moment, moment } from '../platform/moment';
import { after } from '../platform/tasks';
import { noteReply, probeAfterFailure } from './connection';
import { link_followers } from './followers';

interface PostOptions {
  /** In ms, 8000 when not given. */
  timeout?: number;
  /** False for requests whose failure says nothing: no connectivity probe follows. */
  probe?: boolean;
  /** For replies that are a sentence for the user, which may begin with markup. */
  is_sentence?: boolean;
  /** What stands in the address behind the script. */
  query?: string;
}

/** Says how things stood at the server at a moment after `asked_at`: what is newer here, the user has made since. */
export interface ServerReply extends Reply {
  asked_at: Moment;
}

interface RetryOptions extends PostOptions {
  /** The local storage key that counts the operation's failures. */
  counter: FailureCounter;
  /** How often it is sent again; once unless stated. */
  resends?: 1 | 2;
  /** In ms, before each resend. */
  delay?: number;
  /** Whether a text is what was asked for: any other is a failure. */
  isAnswer?: (text: string) => boolean;
}

/** The fields of nearly every request for a signed-in user. */
export function commonFields(): ReturnType<typeof userFields> {
  return userFields(user_id);
}

/**
 * Posts to a script of the coaching server. Never rejects: a failure is a reply that is not ok, and starts the
 * connectivity probe. A page is a failure whatever its status says: it comes from a script that broke off, or from a
 * network that wants a log in first.
 */
export async function post<Name extends Script>(
  script: Name,
  fields: Sent<Name>,
  { timeout, query = '', ...options }: PostOptions = {},
): Promise<ServerReply> {
  const asked_at = moment();
  const address = scriptAddress(script) + query;
  const form = fields as Form;
  const came = await (replyAhead(address, form) ?? send(address, { form, timeout, credentials: true }));
  const reply = { ...came, asked_at, ok: came.ok && !isPage(came.text, options.is_sentence) };
  noteReply(reply);
  if (asksForLogin(reply) && !isSignedOut()) link_followers.loginEnded?.();
  // Whatever has answered, it is there.
  if (reply.status === 0 && options.probe !== false) probeAfterFailure();
  return reply;
}

/** Whether the server knows nobody any more by the phone's cookie. What such a status of a network's own brings is a page. */
function asksForLogin({ status, text }: Reply): boolean {
  return (status === 401 || status === 403) && !isPage(text);
}

export function isPage(text: string, is_sentence = false): boolean {
  return is_sentence ? /^\s*<(!doctype|html)/i.test(text) : /^\s*</.test(text);
}

/** Posts, and after a failure posts again as often as allowed, with the form as it is then. Gives the last reply. */
export async function postWithRetry<Name extends Script>(
  script: Name,
  form: () => Sent<Name>,
  options: RetryOptions,
): Promise<ServerReply> {
  const came = await post(script, form(), options);
  const reply = { ...came, ok: came.ok && (options.isAnswer?.(came.text) ?? true) };
  if (reply.ok) clearFailures(options.counter);
  if (reply.ok || !countFailure(options.counter, options.resends)) return reply;
  if (options.delay) await new Promise<void>(resolve => after(options.delay!, resolve));
  return postWithRetry(script, form, options);
}

/**
 * Notes a failure of an operation; true when it is to be sent again. The count is shared by all calls of the
 * operation and outlives a restart; it goes when the operation gives up.
 */
export function countFailure(counter: FailureCounter, resends = 1): boolean {
  const failures = stored.failuresOf(counter);
  const count = failures.get() || 0;
  if (count >= resends) {
    failures.forget();
    return false;
  }
  failures.set(count + 1);
  return true;
}

/** After a success: the next failure of the operation starts a new count. */
export function clearFailures(counter: FailureCounter): void {
  stored.failuresOf(counter).forget();
}

/** What a reply's text holds: its JSON value, or the text itself when it is no JSON. */
export function decodeReply(text: string): unknown {
  const value = parseJson(text);
  return value === undefined ? text : value;
}

/**
 * The rows of a reply that hold what is needed of them: one that is broken takes none of the others away. Undefined when it
 * is no list of such rows.
 */
export function decodeRows<Row>(
  text: string,
  isWhole: (row: Unread<Row>) => unknown = () => true,
): Unread<Row>[] | undefined {
  const list = decodeReply(text);
  if (!Array.isArray(list)) return undefined;
  const rows = list.filter(row => typeof row === 'object' && row !== null && isWhole(row));
  return rows.length > 0 || list.length === 0 ? rows : undefined;
}
