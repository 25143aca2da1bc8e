import type { Markup } from '../platform/markup';
import { markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import { type Description, find, later } from '../platform/screen';
import { getMuscleMapSVG } from './muscle_map';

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
  find('muscle_map_sore')?.setContent(getMuscleMapSVG('', true));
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

export function getJointsSVG(_type?: string, _data?: unknown, _medium?: string): Markup {
  notBuilt('getJointsSVG');
  return markup``;
}

export function toggleJointsVisualization(
  _joint_name?: string,
  _map_suffix?: string,
  _phase_class?: string,
): void {
  notBuilt('toggleJointsVisualization');
}

export function setPlanarMapDynamic(_data?: unknown, _object?: unknown, _height?: number): void {
  notBuilt('setPlanarMapDynamic');
}
