export { openLogin, signUpPane } from './authenticate_screen';
export { offerKnownNames } from './credentials';
