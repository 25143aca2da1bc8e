/** What an answer leads to on the screen: one file of code, so that all of it comes in its order. */
export { tellFollowers } from './change_followers';
export { takeInReply } from './change_reply';
export { settleStatus } from './plan_status';
