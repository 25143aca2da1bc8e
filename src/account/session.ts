import { setKnown } from '../common/device';
import * as stored from '../common/stored';

/** The user id that a decoded reply stands for: a whole number above 0. */
export function readUserId(value: unknown): string | undefined {
  if (typeof value !== 'number' && typeof value !== 'string') return undefined;
  const id = Number(value);
  return Number.isInteger(id) && id > 0 ? String(id) : undefined;
}

/** The next start has this user signed in. */
export function keepUser(user_id: string): void {
  stored.session.set(user_id);
}

/** Makes this the signed-in user of the phone. */
export function startSession(user_id: string): void {
  stored.session.forget();
  keepUser(user_id);
  watchkit.setDataPoint('user_id', user_id, 'reload_interface');
  setKnown({ user_id });
}
