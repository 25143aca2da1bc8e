import type { WriteFields } from '../../protocol';
import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { newUuid } from '../platform/data';
import { nextNumber, type Values, type Write } from './kept_writes';
import { isPage, post } from './request';

/** What became of one try to send a write. */
export interface Delivery {
  sent: Values;
  /** The server has it, or needs to hear nothing of it. */
  is_taken: boolean;
  /** Undefined when there was nothing to tell the server. */
  reply?: string;
  answer?: Write['answer'];
  /** The server hasn't taken this try in, and won't. Where it said nothing, nobody knows whether it has the write. */
  is_final: boolean;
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
  if (!form) return { sent, is_taken: true, is_final: false };
  kept.noteSent(write, true);
  const { subject, number } = write;
  const order: WriteFields = { write_phone: phoneName(), write_about: subject, write_number: number };
  const script = typeof kind.script === 'string' ? kind.script : kind.script(sent);
  const timeout = Math.min(longest_patience, first_patience * 2 ** write.failures);
  const reply = await post(script, { ...order, ...form }, { timeout });
  const { ok, status, text } = reply;
  const is_taken = ok && (kind.isAnswer?.(text) ?? true);
  // It says that this is wrong, and hasn't got it: the user may change it.
  if (status === 400 && kept.has(write)) kept.noteSent(write, false);
  const is_refused = ok ? !is_taken : status >= 400 && !too_busy.has(status);
  // What a network gives its guests until they have logged in, and a gateway while the server is renewed.
  const is_in_trouble = status >= 500 || !is_refused || isPage(text);
  const answer = status === 0 ? undefined : is_in_trouble ? 'trouble' : 'no';
  return { sent, is_taken, reply: text, answer, is_final: is_refused && isFinal(status) };
}

/** A gateway's status says nothing of the server behind it, and after a login the same may be taken. */
const isFinal = (status: number): boolean => status <= 500 && status !== 401 && status !== 403;

/**
 * For a request that isn't kept as a write, but changes something: sent again with the same number it is carried out once,
 * and gets the first answer.
 */
export function numbered(about: string): WriteFields {
  return { write_phone: phoneName(), write_about: about, write_number: nextNumber() };
}

/** Whoever answers after a log-out is somebody else, while an account goes on with the phone that it knows. */
function phoneName(): string {
  const is_logged_out = isSignedOut() && stored.deauthenticated_reload.isOn();
  const kept = is_logged_out ? stored.visitor_name : stored.phone_name;
  const name = kept.get() ?? newUuid();
  kept.set(name);
  return name;
}
