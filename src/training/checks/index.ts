export {
  addTestCheck,
  checkPage,
  checkTitle,
  closeWorkoutCheck,
  currentCheck,
  hideCheck,
  isCheckInFront,
  isCheckShown,
  prepareChecks,
  removeTestCheck,
  roomForPlan,
  showCheck,
} from './checks';
