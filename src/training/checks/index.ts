export { followAnswers } from './answers';
export {
  addTestCheck,
  checkPage,
  checkTitle,
  hideCheck,
  prepareChecks,
  prepareQuestions,
  removeTestCheck,
  roomForPlan,
  showCheck,
} from './checks';
