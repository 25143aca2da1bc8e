import * as stored from '../common/stored';
import { parseList } from '../platform/json';
import { after, now } from '../platform/tasks';
import type { Write } from './kept_writes';

/*
 * A busy server may still carry out what got no reply, because the line broke or the app was closed: what was told about
 * the same thing meanwhile would be undone, and what was added again would be there twice. So the phone notes what is
 * out, for the next run to know, too.
 */

/** In ms, from the moment it was sent. */
export const longest_delivery = 60_000;

/** What has got no reply: by subject until when it may arrive, in ms since 1970. */
const lost = new Map<string, number>();

/** Reads what earlier runs have noted. To be called at launch. */
export function recallWritesOut(): void {
  for (const [subject, until] of parseList(stored.writes_out.get()) as [string, number][]) {
    noteLost(subject, until);
  }
}

/** Notes what the writes are about whose requests are out. */
export function noteWritesOut(writes: Iterable<Write>): void {
  const out = new Map(lost);
  for (const { subject } of writes) out.set(subject, now() + longest_delivery);
  stored.writes_out.set(JSON.stringify([...out]));
}

/** Notes that what was sent about it has got no reply. */
export function noteLost(subject: string, until: number): void {
  if (until <= now()) return;
  lost.set(subject, until);
  // The phone's clock may have been put back.
  after(Math.min(longest_delivery, until - now()), () => {
    if (lost.get(subject) === until) lost.delete(subject);
  });
}

/** Whether something that was sent about it, and got no reply, may still arrive. */
export function mayStillArrive(subject: string): boolean {
  return lost.has(subject);
}
