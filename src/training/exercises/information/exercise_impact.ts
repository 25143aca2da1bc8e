import { QVApp } from '../../../app';
import { current_lang } from '../../../common/device';
import { primary_languages_supported } from '../../../platform/languages';
import { markup } from '../../../platform/markup';
import { setShown, the } from '../../../platform/screen';
import type { ExerciseInfo } from '../../session/exercises';

export const impact_pictures = 'resources/images/visualizations';
/** Tells the pictures of the information page from those of the exercise list. */
export const information_pictures = 'exercise_info';

/** Shows on the information page what an exercise does to the body. */
export function showImpact(exercise: ExerciseInfo): void {
  const { array_of_joints, movement_plane_title } = exercise;
  const muscles = musclesOf(exercise);
  const has_muscles = muscles.length > 0;
  const has_joints = isMap(array_of_joints);
  const joints = has_joints ? Object.keys(array_of_joints) : [];
  const plane = planePicture(exercise);
  QVApp.bodymaps.maps.highlightMuscles(muscles, information_pictures);
  QVApp.bodymaps.maps.highlightJoints(joints, information_pictures);
  if (plane) document.getElementById(`movement_planes${information_pictures}`)?.setAttribute('src', plane);
  setShown('impact_muscles', has_muscles);
  setShown('impact_joints', has_joints);
  setShown('impact_plane', plane !== false);
  for (const id of ['exercise_impact_header', 'exercise_impact_content']) {
    setShown(id, has_muscles || has_joints || plane !== false);
  }
  const is_english = primary_languages_supported.has(current_lang);
  const names = joints.map(joint => joint.replaceAll('_', ' ') + (joint === 'trunk' ? '' : 's'));
  the('joint_visualization_detail_text').setContent(
    markup`${is_english && names.reverse().map(name => markup`<div>${name}</div>`)}`,
  );
  the('movement_visualization_detail_text').setContent(is_english && plane ? movement_plane_title : '');
}

/** The muscles that an exercise trains, each with its level. */
export function musclesOf({ muscle_group_array }: ExerciseInfo): [muscle: string, level: unknown][] {
  return isMap(muscle_group_array) ? Object.entries(muscle_group_array) : [];
}

/** What the server has nothing for comes as a list with an empty text. */
export function isMap(value: object | null): value is Record<string, unknown> {
  return value !== null && !('0' in value);
}

/** The address of the picture of the plane in which an exercise moves; false where there is none. */
export function planePicture({ movement_plane, ex_phase_class }: ExerciseInfo): string | false {
  const folder = `${impact_pictures}/movement_planes/${QVApp.bodymaps.maps.phaseFolder(ex_phase_class)}`;
  return movement_plane !== 'NULL' && `${folder}/${encodeURIComponent(movement_plane)}.png`;
}
