/** What an answer leads to on the screen: one file of code, so that all of it comes in its order. */
export { takeInReply } from './change_reply';
export { copyToHealthPlatform } from './health_copy';
