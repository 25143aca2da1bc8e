import type { WriteFields } from '../../protocol';
import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { newUuid } from '../platform/data';
import type { Reply } from '../platform/http';
import { type Answer, nextNumber, type Write } from './kept_writes';
import { isPage, post } from './request';
import type { AnyKind } from './write_kind';

/** What became of one try to send a write. */
export interface Delivery {
  answer?: Answer | undefined;
  /** Of a server that has taken it; undefined when there was nothing to tell. */
  reply?: string;
}

/** A login is wanted first, or the server has too much to do: it has nothing against this one. */
const passing = new Set([401, 403, 408, 425, 429]);

/** After so many failures, in ms: a busy server gets more time with each try. */
const patience = [8000, 8000, 16_000, 32_000, 60_000];

/** Sends a write: again under its number, as long as it is the same. */
export async function deliver(write: Write): Promise<Delivery> {
  const { kind, values, subject, number, failures } = write;
  const form = kind.form(values);
  if (!form) return { answer: 'taken' };
  const order: WriteFields = { write_phone: phoneName(), write_about: subject, write_number: number };
  const script = typeof kind.script === 'string' ? kind.script : kind.script(values);
  const reply = await post(script, { ...order, ...form }, { timeout: patience[failures] ?? patience.at(-1) });
  const answer = answerOf(reply, kind);
  return answer === 'taken' ? { answer, reply: reply.text } : { answer };
}

function answerOf({ ok, status, text }: Reply, { isAnswer }: AnyKind): Answer | undefined {
  if (ok) return isAnswer?.(text) === false ? 'no' : 'taken';
  if (status === 0) return undefined;
  if (status < 400 || status > 500 || passing.has(status)) return 'trouble';
  return status === 500 || isPage(text) ? 'error' : 'no';
}

/**
 * For a request that isn't kept as a write, but changes something: sent again with the same number it is carried out once,
 * and gets the first answer.
 */
export function numbered(about: string): WriteFields {
  return { write_phone: phoneName(), write_about: about, write_number: nextNumber() };
}

/** Answers after a log-out are those of another visitor, while an account goes on with the phone that it knows. */
function phoneName(): string {
  const is_logged_out = isSignedOut() && stored.deauthenticated_reload.isOn();
  const kept = is_logged_out ? stored.visitor_name : stored.phone_name;
  const name = kept.get() ?? newUuid();
  kept.set(name);
  return name;
}
