import { isChangedSince } from '../common/stored/stored_value';
import type { Known } from '../platform/known_name';
import { type Moment, moment } from '../platform/moment';
import { whenWritesArrived, writesSince } from './offline_queue';
import type { SetName } from './write_kind';

/**
 * Whether something is newer here than in a reply that was asked for at that moment: it was changed since, or
 * the server hasn't heard of the change yet. Whatever takes a reply in asks this first, by the name of what it is about
 * to overwrite: a stored value, a preference, or a list such as "equipment".
 */
export function newerThan(asked_at: Moment): <Name extends string>(name: Known<Name, SetName>) => boolean {
  const writes = writesSince(asked_at);
  const names = new Set<string>(writes.flatMap(({ kind, values }) => kind.sets?.(values) ?? []));
  return name => names.has(name) || isChangedSince(name, asked_at);
}

/**
 * Asks for what follows from something that the user may just be changing, once the server knows it as it is here, and
 * again if it was changed meanwhile. Undefined when the server can't be told now: the reply would mislead.
 */
export async function requestWithLatest<Reply>(
  name: SetName,
  ask: () => Promise<Reply>,
): Promise<Reply | undefined> {
  const isUnknown = () => newerThan(moment())(name);
  for (;;) {
    if (isUnknown()) await whenWritesArrived();
    if (isUnknown()) return undefined;
    const asked_at = moment();
    const reply = await ask();
    if (!newerThan(asked_at)(name)) return reply;
  }
}
