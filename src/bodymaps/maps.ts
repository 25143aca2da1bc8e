/** All that draws a body or colours one. Others call it through the face, which loads it after the first screen. */
export { getJointsSVG, toggleJointsVisualization } from './joint_map';
export { getMuscleMapSVG, phaseFolder } from './muscle_map';
export {
  selectedMuscles,
  setMuscleMapGrades,
  toggleMuscles,
  toggleMusclesVisualization,
} from './muscle_marks';
export { soreMuscleMap } from './sore_muscles';
