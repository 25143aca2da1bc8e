import { flags } from '../../../common/device/flags';
import type { DataRecord } from '../../../platform/data';
import { text } from '../../../res';
import type { ExerciseInfo } from '../../session/exercises';
import { groupOf, menuStore } from './rows';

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
