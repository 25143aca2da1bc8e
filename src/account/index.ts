import { LateCode } from '../platform/late_code';

export { defineAccountWrites, followAnswers, saveAccountSetting } from './account_settings';
export { is_sign_up_offered, was_account_requested } from './auth_state';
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

export const { syncAccount } = new LateCode(() => import('./core_user_data')).whenThere;
export const { offerLoginAgain } = new LateCode(() => import('./ended_login')).whenThere;
