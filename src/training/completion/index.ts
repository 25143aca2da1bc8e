export {
  refreshCompletion,
  removeCompletion,
} from './completion';
export { closeExtraWorkoutForm, isExtraWorkoutFormOpen } from './completion_panel';
export { workoutFigures } from './workout_figures';
