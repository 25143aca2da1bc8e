import * as stored from '../common/stored';
import { parseList } from '../platform/json';
import { now, steadyTime } from '../platform/tasks';
import type { Write } from './kept_writes';

/*
 * A busy server may still carry out what got no reply, because the line broke or the app was closed: what was told about
 * the same thing meanwhile would be undone, and what was added again would be there twice. So the phone notes what is
 * out, for the next run to know, too.
 */

/** In ms, from the moment it was sent. */
export const longest_delivery = 60_000;

/** What has got no reply: by subject until when it may arrive, by the steady clock. */
const lost = new Map<string, number>();

/** Reads what earlier runs have noted. To be called at launch. */
export function recallWritesOut(): void {
  for (const [subject, until] of parseList(stored.writes_out.get()) as [string, number][]) {
    // The phone's clock may have been put back.
    noteLost(subject, Math.min(longest_delivery, until - now()));
  }
}

/** Notes what the writes are about whose requests are out. */
export function noteWritesOut(writes: Iterable<Write>): void {
  const out = new Map([...lost.keys()].map(subject => [subject, now() + timeUntilPast(subject)]));
  for (const { subject } of writes) out.set(subject, now() + longest_delivery);
  stored.writes_out.set(JSON.stringify([...out]));
}

/** Notes that what was sent about it has got no reply, and may arrive for so many ms. */
export function noteLost(subject: string, time: number): void {
  if (time > 0) lost.set(subject, steadyTime() + time);
}

/** For how many ms something that was sent about it, and got no reply, may still arrive. */
export function timeUntilPast(subject: string): number {
  const time = (lost.get(subject) ?? 0) - steadyTime();
  if (time > 0) return time;
  lost.delete(subject);
  return 0;
}

export function mayStillArrive(subject: string): boolean {
  return timeUntilPast(subject) > 0;
}
