import { QVApp } from '../../../app';
import { flags } from '../../../common/flags';
import type { DataRecord } from '../../../platform/data';
import { type Markup, markup } from '../../../platform/markup';
import { text } from '../../../res';
import type { ExerciseInfo } from '../../session/exercises';
import { groupOf, menuStore } from './rows';

/**
 * The small pictures of a list row: muscles, plane and joints, and for the main workout its kind of effort. The first
 * list of a start only keeps their room.
 */
export function exercisePictures(row: ExerciseInfo): Markup {
  if (!flags.ex_list_visualization || row.ex_ord === 0) return markup``;
  if (!QVApp.bodymaps.are_maps_loaded) return markup`<div class="exercise_visualizations"></div>`;
  const suffix = `training_menu${row.ex_ord}`;
  const picture = (kind: string) => markup`<img class="${kind}" id="${kind}${suffix}" alt="">`;
  const { muscleMap, jointMap } = QVApp.bodymaps;
  // What there is nothing for takes no room from the start: hidden later, it would move the others.
  const has_muscles = Object.keys(row.muscle_group_array ?? {}).some(muscle => muscle !== '0');
  return markup`<div class="exercise_visualizations">${[
    has_muscles && muscleMap(suffix, { exercise: row }),
    picture('movement_planes'),
    markup`<div class="joints_container">${jointMap(suffix, row, 'image')}</div>`,
    row.ex_phase_class === 'main_workout' && effortPictures(row.prescribed_mod).map(picture),
  ]}</div>`;
}

function effortPictures(modality: string): string[] {
  const { efforts_by_modality, isHiitToday, modalities_with_curve } = QVApp.exercises;
  const is_hiit = isHiitToday();
  return [
    ...(modality in modalities_with_curve && !is_hiit ? ['strength_curve'] : []),
    ...(modality in efforts_by_modality || is_hiit ? ['cardio_band'] : []),
  ];
}

/** "3 sets", where the list shows sets at all. */
export function countOfSets(tot_inst: number): string {
  if (!flags.protocol_in_ex_list || !(tot_inst >= 1)) return '';
  return `${tot_inst} ${text(tot_inst > 1 ? 'basic_words_workout_sets' : 'basic_words_workout_set')}`;
}

/** The inline style that keeps the first and last row of a group apart from the groups around it. */
export function rowMargins(row: DataRecord<ExerciseInfo>): string {
  if (!flags.ex_list_visualization) return '';
  const rows = menuStore()?.records() ?? [];
  const place = rows.indexOf(row);
  const isApart = (other: DataRecord<ExerciseInfo>) => groupOf(other) !== groupOf(row);
  const [before, next] = [rows[place - 1], rows[place + 1]];
  const begins = !before || isApart(before);
  const ends = next ? isApart(next) : rows.length === 1;
  return `${begins ? 'margin-top: 8px;' : ''}${ends ? 'margin-bottom: 16px;' : ''}`;
}
