export { followAnswers } from './answers';
export {
  addTestCheck,
  checkPage,
  checkTitle,
  goOnToExercises,
  hideCheck,
  prepareChecks,
  prepareQuestions,
  removeTestCheck,
  roomForPlan,
  showCheck,
} from './checks';
