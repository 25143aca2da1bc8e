/** A registration is under way: the form takes no second one. */
export let is_registering = false;

export function noteRegistering(disabled: boolean): void {
  is_registering = disabled;
}

/** Sign-up or login was on the screen in this run: whoever is signed in may have an account only since then. */
export let is_sign_up_offered = false;

export function noteSignUpOffered(): void {
  is_sign_up_offered = true;
}
