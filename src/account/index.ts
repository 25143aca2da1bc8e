export { defineAccountWrites, saveAccountSetting } from './account_settings';
export { disable_auth_button, is_sign_up_offered } from './auth_state';
export { downloaded_core_user_data, loadCoreUserData } from './core_user_data';
export {
  getSmartLockHints,
  isLoginOpen,
  loadAccountSettings,
  loadAuthenticateInterface,
  loadFeedback,
  loadLogin,
  loadSignIn,
  showFeedbackDialog,
} from './later_screens';
export { keepUser } from './session';
