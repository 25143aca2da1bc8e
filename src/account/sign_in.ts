export { openLogin, openLoginSheet, signUpPane } from './authenticate_screen';
export { offerKnownNames } from './credentials';
