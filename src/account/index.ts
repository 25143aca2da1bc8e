export { loadAccountSettings } from './account_pane';
export { defineAccountWrites, isNewerThanReply, saveAccountSetting } from './account_settings';
export { disable_auth_button, smartlock_initialized } from './auth_state';
export { isLoginOpen, loadAuthenticateInterface, loadLogin } from './authenticate_screen';
export { downloaded_core_user_data, loadCoreUserData } from './core_user_data';
export { getSmartLockHints } from './credentials';
export { determineFeedbackInterface, loadFeedback, showFeedbackDialog } from './feedback';
export {
  login,
  oauthCheckIfAccountExists,
  oauthGoogleAuthenticate,
  registerAccount,
} from './late_functions';
export { loadTermsPrivacy } from './terms_sheet';
