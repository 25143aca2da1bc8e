import { QVApp } from '../../../app';
import { current_lang } from '../../../common/device';
import { primary_languages_supported } from '../../../platform/languages';
import { markup } from '../../../platform/markup';
import { the } from '../../../platform/screen';
import type { ExerciseInfo, Sets } from '../../session/exercises';
import { efforts_by_modality, isHiitToday, modalities_with_curve } from '../hiit';

const pictures = 'resources/images/visualizations';
const last_curve = 20;
/** Tells the pictures of the information page from those of the exercise list. */
export const information_pictures = 'exercise_info';
/** The effort of the main workout on a day of high intensity intervals. */
const hiit_band = 8;

/** The number of the curve for sets of so many repetitions on average; undefined without any. */
export function strengthCurve(sets: Sets): number | undefined {
  const reps: number[] = [];
  while (sets[reps.length + 1]) reps.push(Number.parseFloat(String(sets[reps.length + 1]!.reps)));
  const sum = reps.reduce((all, each) => all + each, 0);
  return sum > 0 ? Math.min(last_curve, Math.round(sum / reps.length)) : undefined;
}

/** Shows what an exercise does to the body, in `information_pictures` or in those of a row of the exercise list. */
export function showImpact(exercise: ExerciseInfo, target: string): void {
  const part = (name: string) => document.getElementById(name + target);
  const plane = part('movement_planes');
  if (!plane) return;
  const { muscle_group_array, array_of_joints, movement_plane, ex_phase_class } = exercise;
  const muscles = isMap(muscle_group_array) ? Object.entries(muscle_group_array) : [];
  const joints = isMap(array_of_joints) ? Object.keys(array_of_joints) : undefined;
  const folder = QVApp.bodymaps.phaseFolder(ex_phase_class);
  setShown(part('muscle_map_svg_visual'), muscles.length > 0);
  setShown(part('joints_map_circles_visual'), joints !== undefined);
  setShown(part('joints_map_background_visual'), joints !== undefined);
  showPicture(
    plane,
    movement_plane !== 'NULL' && `movement_planes/${folder}/${encodeURIComponent(movement_plane)}`,
  );
  showPicture(part('strength_curve'), curvePicture(exercise));
  showPicture(part('cardio_band'), bandPicture(exercise));
  if (target !== information_pictures) return;

  QVApp.bodymaps.highlightMuscles(muscles, target);
  QVApp.bodymaps.highlightJoints(joints ?? [], target);
  describeImpact(exercise, muscles.length > 0, joints);
}

/** What the server has nothing for comes as a list with an empty text. */
function isMap(value: object | null): value is Record<string, unknown> {
  return value !== null && !('0' in value);
}

function curvePicture({ prescribed_mod, protocol }: ExerciseInfo): string | false {
  const number = prescribed_mod in modalities_with_curve && strengthCurve(protocol);
  return number !== undefined && number !== false && `strength_curve/strength_curve_${number}`;
}

function bandPicture({ prescribed_mod, ex_phase_class }: ExerciseInfo): string | false {
  const is_hiit = ex_phase_class === 'main_workout' && isHiitToday();
  const band = is_hiit ? hiit_band : efforts_by_modality[prescribed_mod];
  return band !== undefined && `cardio_band/cardio_${band}`;
}

function setShown(element: Element | null, is_shown: boolean): void {
  element?.classList.toggle('q-hidden', !is_shown);
}

function showPicture(picture: Element | null, name: string | false): void {
  setShown(picture, name !== false);
  if (name) picture?.setAttribute('src', `${pictures}/${name}.png`);
}

/** Headings and words of the information page. */
function describeImpact(exercise: ExerciseInfo, has_muscles: boolean, joints: string[] | undefined): void {
  const has_plane = exercise.movement_plane !== 'NULL';
  const is_english = primary_languages_supported.has(current_lang);
  setShown(document.getElementById('impact_muscles'), has_muscles);
  setShown(document.getElementById('impact_joints'), joints !== undefined);
  setShown(document.getElementById('impact_plane'), has_plane);
  const names = (joints ?? []).map(joint => joint.replaceAll('_', ' ') + (joint === 'trunk' ? '' : 's'));
  the('joint_visualization_detail_text').setContent(
    markup`${is_english && names.reverse().map(name => markup`<div>${name}</div>`)}`,
  );
  the('movement_visualization_detail_text').setContent(
    is_english && has_plane ? exercise.movement_plane_title : '',
  );
  for (const id of ['exercise_impact_header', 'exercise_impact_content']) {
    setShown(document.getElementById(id), has_muscles || joints !== undefined || has_plane);
  }
}
