export { defineAccountWrites, followAnswers, saveAccountSetting } from './account_settings';
export { is_registering, is_sign_up_offered } from './auth_state';
export { syncAccount, was_account_requested } from './core_user_data';
export { offerLogin } from './ended_login';
export {
  accountPage,
  askForAppRating,
  feedbackPage,
  loadPages,
  loadSignInForms,
  offerKnownNames,
  openLogin,
  signUpPane,
} from './later_screens';
export { keepUser } from './session';
export { defineSurroundings } from './surroundings';
