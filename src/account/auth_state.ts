import * as stored from '../common/stored';
import { type Moment, moment } from '../platform/moment';

/** For an account that an earlier run has asked for, all of this run came later. */
let asked_at: Moment = { place: 0 };

export function noteAccountAskedFor(email: string): void {
  stored.new_account_email.set(email);
  asked_at = moment();
}

/**
 * When this phone asked for the account of that address; undefined if it never did. Where no clear answer came, the
 * account may be there all the same.
 */
export function accountAskedFor(email: string): Moment | undefined {
  return stored.new_account_email.get() === email ? asked_at : undefined;
}

/** The account's data has been asked for in this run, and came or didn't. */
export let was_account_requested = false;

export function noteAccountRequested(): void {
  was_account_requested = true;
}

/** Sign-up or login was on the screen in this run: the signed-in user may have an account only since then. */
export let is_sign_up_offered = false;

export function noteSignUpOffered(): void {
  is_sign_up_offered = true;
}
