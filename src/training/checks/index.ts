export { followAnswers } from './answers';
export {
  addTestCheck,
  checkPage,
  checkTitle,
  hideCheck,
  prepareChecks,
  removeTestCheck,
  roomForPlan,
  showCheck,
} from './checks';
