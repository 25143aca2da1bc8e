/** What the page asks the server for before the app is there, so that both come at the same time. */

import { type Form, type Reply, send } from './http';
import { atMost } from './patience';

declare global {
  /** The replies to come, by address and form. */
  var asked_ahead: Map<string, Promise<Reply>> | undefined;
}

function nameOf(address: string, form: Form): string {
  return JSON.stringify([address, form]);
}

/** Posts what the app is about to post. */
export function askAhead(address: string, form: Form): void {
  globalThis.asked_ahead ??= new Map();
  globalThis.asked_ahead.set(nameOf(address, form), send(address, { form, credentials: true }));
}

/** The reply to the very same request, if it went out ahead; for the first caller. */
export function replyAhead(address: string, form: Form): Promise<Reply> | undefined {
  const asked = globalThis.asked_ahead;
  if (!asked?.size) return;
  const name = nameOf(address, form);
  const reply = asked.get(name);
  asked.delete(name);
  return reply;
}

/** So long in ms it takes at most to read replies that have arrived. */
const reading = 50;

/** Once they are read, or still on their way: with all of them the first screen is drawn once. */
export function whenAheadRead(): Promise<void> {
  return atMost(reading, Promise.all(globalThis.asked_ahead?.values() ?? []));
}

/** These replies aren't given any more: what they say may have changed. */
export function forgetAskedAhead(): void {
  globalThis.asked_ahead = undefined;
}
