import { guarded } from '../platform/guarded';
import type { Reply } from '../platform/http';
import { steadyTime } from '../platform/tasks';
import { serverIsAway, waitPatiently } from './connection';
import type { Values, Write } from './kept_writes';
import { longest_delivery, noteLost } from './late_writes';
import { post } from './request';

export const no_reply: Reply = { ok: false, status: 0, text: '' };

/** What became of one try to send a write. */
export interface Delivery {
  sent: Values;
  /** Undefined when there was nothing to tell the server. */
  reply: Reply | undefined;
  /** The server has said no. Where it said nothing, nobody knows whether it has the write. */
  is_refused: boolean;
}

/** A server that can't say what is new there must still get what the user has done. */
const failures_until_sent_as_is = 2;

/** Sends a write, unless it turns out that the server has it already. */
export async function deliver(write: Write): Promise<Delivery> {
  const { kept } = write;
  const { kind } = kept;
  // Its record is asked for anew each time: what is kept may be read from the phone while a reply is awaited.
  const latest = () => structuredClone(write.record.data());
  const values = latest();
  const question = kind.findLostReply?.(values);
  const lost = question && (await question);
  if (lost && (!lost.ok || lost.text)) {
    return { sent: (values as { last_sent?: Values }).last_sent ?? values, reply: lost, is_refused: false };
  }
  const { failures = 0, is_refused: is_heard = false } = write.pause ?? {};
  const is_sent_as_is = !is_heard && failures >= failures_until_sent_as_is;
  const asked = is_sent_as_is ? undefined : kind.findNews?.(values);
  if (asked) {
    const news = await asked;
    if (!news) return { sent: values, reply: no_reply, is_refused: false };
    write.record.set(news);
    if (kept.has(write)) kept.save();
  }
  // While that was asked, it may have been changed or withdrawn.
  const sent = latest();
  const form = kept.has(write) ? kind.form(ownFields(write)) : undefined;
  if (!form) return { sent, reply: undefined, is_refused: false };
  if ('last_sent' in kind.fields) {
    // It goes with the server's next answer. Sent now, it would only be in doubt whether it got there.
    if (serverIsAway()) return { sent, reply: no_reply, is_refused: false };
    Object.assign(sent, kind.noted?.());
    write.record.set({ last_sent: { ...sent, last_sent: null } } as object);
    kept.save();
  }
  const script = typeof kind.script === 'string' ? kind.script : kind.script(sent);
  const sent_at = steadyTime();
  const abort = new AbortController();
  const reply = await waitPatiently(
    abort,
    () => post(script, form, { timeout: longest_delivery, abort }),
    async () => {
      guarded(() => kind.delayed?.(sent));
      return kind.findLostReply?.(latest());
    },
  );
  // What the line itself cuts off has got there at once, or never will: only what had been out for long may come late.
  if (reply.status === 0 && abort.signal.aborted) {
    noteLost(write.subject, sent_at + longest_delivery - steadyTime());
  }
  if (reply.ok && kind.asks_for_reply) {
    const found = (await kind.findLostReply!(latest())) ?? no_reply;
    const is_missing = found.ok && !found.text;
    return { sent, reply: { ...found, ok: found.ok && !is_missing }, is_refused: is_missing };
  }
  const is_answer = reply.ok && (kind.isAnswer?.(reply.text) ?? true);
  const is_refused = reply.ok ? !is_answer : reply.status >= 400;
  return { sent, reply: { ...reply, ok: is_answer }, is_refused };
}

/** What the write is made of, without what the queue and its store note on it. */
function ownFields({ kept, record }: Write): Values {
  const data = record.data() as Record<string, unknown>;
  return Object.fromEntries(Object.keys(kept.kind.fields).map(name => [name, data[name]]));
}
