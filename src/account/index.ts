import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export { saveAccountSetting } from './account_settings';
export { disable_auth_button, smartlock_initialized } from './auth_state';
export { loadAuthenticateInterface, loadLogin } from './authenticate_screen';
export {
  login,
  oauthCheckIfAccountExists,
  oauthGoogleAuthenticate,
  registerAccount,
} from './late_functions';
export { loadTermsPrivacy } from './terms_sheet';

export function loadCoreUserData(): void {
  notBuilt('loadCoreUserData');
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

export let downloaded_core_user_data = false;
