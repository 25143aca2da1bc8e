import { type Markup, markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import { type Description, find } from '../platform/screen';

export function getMuscleMapSVG(
  _type?: string,
  _tapping_points?: boolean,
  _width?: number,
  _height?: number,
  _data?: unknown,
  _medium?: string,
): Markup {
  notBuilt('getMuscleMapSVG');
  return markup``;
}

/** Draws the user's sore muscles anew where they are on the screen. */
export function redrawSoreMuscles(): void {
  find('muscle_map_sore')?.setContent(getMuscleMapSVG('', true));
}

export function getInteractiveMuscleSVG(_type?: string): Description {
  notBuilt('getInteractiveMuscleSVG');
  return {};
}

export function setMuscleMapGrades(_data?: unknown, _object?: unknown): boolean {
  notBuilt('setMuscleMapGrades');
  return true;
}

export function toggleMusclesVisualization(
  _muscle_group_id?: string,
  _selected_class?: string,
  _source?: string,
): void {
  notBuilt('toggleMusclesVisualization');
}

export function toggleMuscles(
  _muscle_group_id?: string,
  _force_on?: boolean,
  _type?: string,
  _skip_animation?: boolean,
): string[] {
  notBuilt('toggleMuscles');
  return [];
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
