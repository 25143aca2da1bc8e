import * as stored from '../common/stored';
import { parseList } from '../platform/json';
import { after, now } from '../platform/tasks';
import { longest_delivery } from './delivery';
import type { Write } from './kept_writes';

/*
 * A busy server may still carry out what an app that was closed has asked for, and undo what the next run tells about the
 * same thing. So the phone notes what is out, for the next run to know.
 */

/** What earlier runs have left: by subject until when it may arrive, in ms since 1970. */
const left = new Map<string, number>();

/** Reads what earlier runs have noted. To be called at launch. */
export function recallWritesOut(): void {
  for (const [subject, until] of parseList(stored.writes_out.get()) as [string, number][]) {
    if (until <= now()) continue;
    left.set(subject, until);
    // The phone's clock may have been put back.
    after(Math.min(longest_delivery, until - now()), () => left.delete(subject));
  }
}

/** Notes what the writes are about whose requests are out. */
export function noteWritesOut(writes: Iterable<Write>): void {
  const out = new Map(left);
  for (const { subject } of writes) out.set(subject, now() + longest_delivery);
  stored.writes_out.set(JSON.stringify([...out]));
}

/** Whether something that an earlier run has sent about it may still arrive. */
export function mayBeUndone(subject: string): boolean {
  return left.has(subject);
}
