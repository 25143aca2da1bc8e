import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export function loadAuthenticateInterface(_source?: string): Description {
  notBuilt('loadAuthenticateInterface');
  return {};
}

export function loadLogin(): void {
  notBuilt('loadLogin');
}

export function loadCoreUserData(): void {
  notBuilt('loadCoreUserData');
}

export function saveAccountSetting(_setting?: string, _option?: string): void {
  notBuilt('saveAccountSetting');
}

export function loadAccountSettings(): Description {
  notBuilt('loadAccountSettings');
  return {};
}

export function showFeedbackDialog(): void {
  notBuilt('showFeedbackDialog');
}

export function loadFeedback(_source?: string): Description {
  notBuilt('loadFeedback');
  return {};
}

export function determineFeedbackInterface(_rating?: string): void {
  notBuilt('determineFeedbackInterface');
}

export function loadTermsPrivacy(_type?: string): void {
  notBuilt('loadTermsPrivacy');
}

/** There from the first authenticate screen of the run on: someone may have signed up or in meanwhile. */
export let registerAccount: (() => void) | undefined;
export let disable_auth_button = false;
export let smartlock_initialized = false;
export let downloaded_core_user_data = false;
