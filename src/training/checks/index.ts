export { followAnswers } from './answers';
export {
  addTestCheck,
  checkPage,
  checkTitle,
  closeWorkoutCheck,
  hideCheck,
  prepareChecks,
  removeTestCheck,
  roomForPlan,
  showCheck,
} from './checks';
