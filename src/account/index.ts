export { loadAccountSettings } from './account_pane';
export { defineAccountWrites, isNewerThanReply, saveAccountSetting } from './account_settings';
export { disable_auth_button } from './auth_state';
export { isLoginOpen, loadAuthenticateInterface, loadLogin } from './authenticate_screen';
export { downloaded_core_user_data, loadCoreUserData } from './core_user_data';
export { getSmartLockHints } from './credentials';
export { loadFeedback, showFeedbackDialog } from './feedback';
export { is_sign_up_offered } from './sign_up_offered';
export { loadTermsPrivacy } from './terms_sheet';
