export { loadAuthenticateInterface, loadLogin } from './authenticate_screen';
export { getSmartLockHints } from './credentials';
