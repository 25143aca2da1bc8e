import type { WriteFields } from '../../protocol';
import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { newUuid } from '../platform/data';
import type { Reply } from '../platform/http';
import { nextNumber, type Values, type Write } from './kept_writes';
import { isPage, post } from './request';

/** What became of one try to send a write. */
export interface Delivery {
  sent: Values;
  /** Undefined when there was nothing to tell the server. */
  reply: Reply | undefined;
  /** The server has said no. Where it said nothing, nobody knows whether it has the write. */
  is_refused: boolean;
  /** It said nothing against the write, but had trouble of its own, or something stands before it. */
  is_in_trouble: boolean;
}

/** The server took too long to read the request, or gets too many: it has nothing against this one. */
const too_busy = new Set([408, 425, 429]);

const first_patience = 8000;
/** A busy server gets more time with each try. */
const longest_patience = 60_000;

/** Sends a write: again under its number, as long as it is the same. */
export async function deliver(write: Write): Promise<Delivery> {
  const { kept } = write;
  const { kind } = kept;
  const sent = kept.valuesOf(write);
  const form = kind.form(sent);
  if (!form) return { sent, reply: undefined, is_refused: false, is_in_trouble: false };
  kept.noteSent(write, true);
  const { subject, number } = write;
  const order: WriteFields = { write_phone: phoneName(), write_about: subject, write_number: number };
  const script = typeof kind.script === 'string' ? kind.script : kind.script(sent);
  const failures = (write.pause?.failures ?? 0) + write.repeats;
  const timeout = Math.min(longest_patience, first_patience * 2 ** failures);
  const reply = await post(script, { ...order, ...form }, { timeout });
  const is_answer = reply.ok && (kind.isAnswer?.(reply.text) ?? true);
  const is_refused = reply.ok ? !is_answer : reply.status >= 400 && !too_busy.has(reply.status);
  // It says that this is wrong, and hasn't got it: the user may change it.
  if (reply.status === 400 && kept.has(write)) kept.noteSent(write, false);
  // What a network gives its guests until they have logged in, and a gateway while the server is renewed.
  const is_in_trouble = reply.status > 0 && (reply.status >= 500 || !is_refused || isPage(reply.text));
  return { sent, reply: { ...reply, ok: is_answer }, is_refused, is_in_trouble };
}

/**
 * For a request that isn't kept as a write, but changes something: sent again with the same number it is carried out once,
 * and gets the first answer.
 */
export function numbered(about: string): WriteFields {
  return { write_phone: phoneName(), write_about: about, write_number: nextNumber() };
}

/** Whoever answers after a log-out is somebody else, while an account goes on with the phone that it knows. */
function phoneName(): string {
  const name = stored.phone_name.get() ?? newUuid();
  stored.phone_name.set(name);
  const is_logged_out = isSignedOut() && stored.deauthenticated_reload.isOn();
  return is_logged_out ? `${name}-${stored.pre_auth_identifier.get()}` : name;
}
