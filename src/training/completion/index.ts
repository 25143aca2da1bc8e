export {
  refreshCompletion,
  removeCompletion,
} from './completion';
export { closeExtraWorkoutForm } from './completion_panel';
export { workoutFigures } from './workout_figures';
