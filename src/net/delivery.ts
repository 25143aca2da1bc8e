import type { WriteFields } from '../../protocol';
import * as stored from '../common/stored';
import { newUuid } from '../platform/data';
import type { Reply } from '../platform/http';
import { now } from '../platform/tasks';
import type { Values, Write } from './kept_writes';
import { post } from './request';

/** What became of one try to send a write. */
export interface Delivery {
  sent: Values;
  /** Undefined when there was nothing to tell the server. */
  reply: Reply | undefined;
  /** The server has said no. Where it said nothing, nobody knows whether it has the write. */
  is_refused: boolean;
}

const first_patience = 8000;
/** A busy server gets more time with each try. */
const longest_patience = 60_000;

/** Sends a write: again under its number, as long as it is the same. */
export async function deliver(write: Write): Promise<Delivery> {
  const { kept } = write;
  const { kind } = kept;
  const sent = kept.valuesOf(write);
  const form = kind.form(sent);
  if (!form) return { sent, reply: undefined, is_refused: false };
  const number = kept.numberOf(write) || nextNumber();
  kept.note(write, number);
  const order: WriteFields = { write_phone: phoneName(), write_about: write.subject, write_number: number };
  const script = typeof kind.script === 'string' ? kind.script : kind.script(sent);
  const failures = (write.pause?.failures ?? 0) + write.repeats;
  const timeout = Math.min(longest_patience, first_patience * 2 ** failures);
  const reply = await post(script, { ...order, ...form }, { timeout });
  const is_answer = reply.ok && (kind.isAnswer?.(reply.text) ?? true);
  const is_refused = reply.ok ? !is_answer : reply.status >= 400;
  // It says that this is wrong: the user may change it, and send another one in its place.
  if (reply.status === 400 && kept.has(write)) kept.note(write, 0);
  return { sent, reply: { ...reply, ok: is_answer }, is_refused };
}

function phoneName(): string {
  const name = stored.phone_name.get() ?? newUuid();
  stored.phone_name.set(name);
  return name;
}

/** Higher than all before, also where the phone's clock was put back or a full storage has lost the last one. */
function nextNumber(): number {
  const number = Math.max(now(), (stored.last_write.get() ?? 0) + 1);
  stored.last_write.set(number);
  return number;
}
