export {
  recordLeftWorkout,
  refreshCompletion,
  removeCompletion,
} from './completion';
export { closeExtraWorkoutForm } from './completion_panel';
export { refreshFigures, workoutFigures } from './workout_figures';
