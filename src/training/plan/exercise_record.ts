import { defineRecord } from '../../platform/data';
import type { Phase } from './phase';

/** One set: `recorded` (1 when done) and a value for each measurement of the exercise's protocol type. */
export type SetEntry = Record<string, string | number>;

/** The sets of an exercise by number, "1" up to `tot_inst`, in any order. */
export type Protocol = Record<string, SetEntry>;

/** One exercise of a day. */
export interface Exercise_Info {
  id: string;
  /** The place in the day, from 1 across all phases. */
  ex_index: number;
  ex_name: string;
  /** Names the exercise in the library: its picture, video and information. */
  ex_id: number;
  /** The title of the exercise's phase. */
  ex_phase: string;
  ex_phase_class: Phase;
  /** 0 as planned, 2 when the user changed the sets, 4 when the user added the exercise. */
  modified_by_user: number;
  ex_type: string;
  /** The name of the picture; "x-noimage" when none ships. */
  img_url: string;
  tot_inst: number;
  /** An exercise that came without sets holds a list with one empty text. */
  protocol: Protocol;
  /** Names the exercise within the day, toward the server and between screens. */
  ex_ord: number;
  prescribed_mod: string;
  intensity_param: string;
  protocol_type: string;
  library_version: string;
  desc_type: string[];
  desc_content: string[];
  video: boolean;
  previous_performance: string;
  /** 1 when each set is done once for each side. */
  two_sided: number;
  /** In seconds. */
  rest: number;
  day_of_week: string;
  day_of_week_display: string;
  protocol_summary: string;
  /** Muscle regions with their grade; a list with one empty text when there are none. */
  muscle_group_array: Record<string, unknown> | string[];
  movement_plane: string;
  movement_plane_title: string;
  /** Keyed by joint; a list with one empty text when there are none. */
  array_of_joints: Record<string, unknown> | string[];
}

const word = { kind: 'text', default: 'NULL' } as const;
const texts = { kind: 'texts', default: [''] } as const;
const map = { kind: 'value', default: [''] } as const;

/** Defines the record type of a day's, a week's and excluded exercises. */
export function defineExerciseInfo(): void {
  defineRecord<Exercise_Info>('Exercise_Info', {
    fields: {
      id: 'text',
      ex_index: 'int',
      ex_name: word,
      ex_id: 'int',
      ex_phase: word,
      ex_phase_class: { kind: 'text', default: 'main_workout' },
      modified_by_user: 'int',
      ex_type: word,
      img_url: word,
      tot_inst: 'int',
      protocol: map,
      ex_ord: 'int',
      prescribed_mod: word,
      intensity_param: word,
      protocol_type: word,
      library_version: word,
      desc_type: texts,
      desc_content: texts,
      video: 'flag',
      previous_performance: word,
      two_sided: 'int',
      rest: { kind: 'int', default: 45 },
      day_of_week: word,
      day_of_week_display: word,
      protocol_summary: word,
      muscle_group_array: map,
      movement_plane: word,
      movement_plane_title: word,
      array_of_joints: map,
    },
  });
}
