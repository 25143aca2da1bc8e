import { type Moment, moment } from '../platform/moment';

/** A registration is under way: the form takes no second one. */
export let is_registering = false;

export function noteRegistering(disabled: boolean): void {
  is_registering = disabled;
}

/** The account that this phone has asked for. Where no clear answer came, it may be there all the same. */
export let new_account: { email: string; password: string; asked_at: Moment } | undefined;

export function noteAccountAskedFor({ email, password }: { email: string; password: string }): void {
  new_account = { email, password, asked_at: moment() };
}

/** Sign-up or login was on the screen in this run: whoever is signed in may have an account only since then. */
export let is_sign_up_offered = false;

export function noteSignUpOffered(): void {
  is_sign_up_offered = true;
}
