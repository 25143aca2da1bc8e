import { type Description, find, later } from '../platform/screen';
import { getMuscleMapSVG } from './muscle_map';
import { selectedMuscles, toggleMuscles } from './muscle_marks';
import type { PlaneVolumes } from './plane_map';

export { getJointsSVG, type StressedJoints, toggleJointsVisualization } from './joint_map';
export { getMuscleMapSVG, type TrainedMuscles } from './muscle_map';
export {
  muscles_selected,
  selectedMuscles,
  setMuscleMapGrades,
  toggleMuscles,
  toggleMusclesVisualization,
} from './muscle_marks';

/** Draws the user's sore muscles anew where they are on the screen. */
export function redrawSoreMuscles(): void {
  const muscles = selectedMuscles('');
  find('muscle_map_sore')?.setContent(getMuscleMapSVG('', true));
  for (const muscle of muscles) toggleMuscles(`muscle_map_${muscle}_`, true, '', true);
}

/**
 * A body on which the user selects muscles, saved at each tap: those to focus on ("overall_focus"), or those of a
 * weekday ("individual_day_mon").
 */
export function getInteractiveMuscleSVG(type: string): Description {
  return later(() => import('./interactive_map').then(({ interactiveMap }) => interactiveMap(type)), {
    id: `muscle_map_${type}`,
    min_height: 395,
  });
}

/**
 * Shows how much someone trains in each plane, as pictures of that height in the element of this id; without data the
 * chart around it is hidden.
 */
export function setPlanarMapDynamic(data: PlaneVolumes | null, object: string, height: number): void {
  void import('./plane_map').then(({ drawPlanes }) => drawPlanes(data, object, height));
}
