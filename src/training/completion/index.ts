export { refreshFigures } from './calories';
export {
  refreshCompletion,
  removeCompletion,
} from './completion';
export { closeExtraWorkoutForm } from './completion_panel';
export { recordLeftWorkout } from './completion_record';
export { workoutFigures } from './workout_figures';
