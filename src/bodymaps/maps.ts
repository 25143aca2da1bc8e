/** All that draws a body or colours one. Others call it through the face, which loads it after the first screen. */
export { muscleChoice } from './interactive_map';
export { highlightJoints, jointMap } from './joint_map';
export { muscleMap, phaseFolder, tappedMap } from './muscle_map';
export {
  gradeMuscles,
  highlightMuscles,
  selectedMuscles,
  toggleMuscle,
} from './muscle_marks';
export { muscleLabel } from './muscle_regions';
export { drawPlanes } from './plane_map';
export { soreMuscleMap } from './sore_muscles';
