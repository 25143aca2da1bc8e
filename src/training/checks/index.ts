export { followAnswers } from './answers';
export {
  addTestCheck,
  checkPage,
  checkTitle,
  closeWorkoutCheck,
  hideCheck,
  isCheckInFront,
  isCheckShown,
  prepareChecks,
  removeTestCheck,
  roomForPlan,
  showCheck,
} from './checks';
