import type { Exercise, Modality, ProtocolType } from '../../../protocol';
import { defineRecord, type FieldsOf, type KindsFor } from '../../platform/data';

/** The phases of a workout, in their order. */
export const phases = ['warm_up', 'main_workout', 'cool_down', 'added_exercises'] as const;
export type Phase = (typeof phases)[number];

/** One set: `recorded` (1 when done) and a value for each measurement of the exercise's protocol type. */
export type SetEntry = Record<string, string | number>;

/** The sets of an exercise by number, "1" up to `tot_inst`, in any order. */
export type Sets = Record<string, SetEntry>;

/** The marks of exercises that the user has changed in some way; 0 stands for one that is as planned. */
export const changed_by_user = 2;
export const added_by_user = 4;

const word = { kind: 'text', default: 'NULL' } as const;
const texts = { kind: 'texts', default: [''] } as const;
const map = { kind: 'value', default: [''] } as const;

const fields = {
  id: 'text',
  /** The place in the day, from 1 across all phases. */
  ex_index: 'int',
  ex_name: word,
  /** Names the exercise in the library: its picture, video and information. */
  ex_id: 'int',
  /** The title of the exercise's phase. */
  ex_phase: word,
  ex_phase_class: { kind: 'text', default: 'main_workout' satisfies Phase },
  /** 0 as planned, else one of the marks above. */
  modified_by_user: 'int',
  ex_type: word,
  /** The name of the picture; "x-noimage" when none ships. */
  img_url: word,
  tot_inst: 'int',
  protocol: map,
  /** Names the exercise within the day, toward the server and between screens. */
  ex_ord: 'int',
  prescribed_mod: word,
  intensity_param: word,
  protocol_type: word,
  library_version: word,
  desc_type: texts,
  desc_content: texts,
  video: 'flag',
  previous_performance: word,
  /** 1 when each set is done once for each side. */
  two_sided: 'int',
  /** 1 when there is a weight in each hand: a set names that of one. */
  each_hand: 'int',
  /** In seconds. */
  rest: { kind: 'int', default: 45 },
  day_of_week: word,
  day_of_week_display: word,
  protocol_summary: word,
  muscle_group_array: map,
  movement_plane: word,
  movement_plane_title: word,
  array_of_joints: map,
} as const satisfies KindsFor<Exercise & { id: string }>;

/** One exercise of a day. */
export interface ExerciseInfo extends FieldsOf<typeof fields> {
  ex_phase_class: Phase;
  protocol_type: ProtocolType;
  prescribed_mod: Modality;
  /** An exercise that came without sets holds a list with one empty text. */
  protocol: Sets;
  /** Muscle regions with their grade; a list with one empty text when there are none. */
  muscle_group_array: Record<string, unknown> | string[];
  /** Keyed by joint; a list with one empty text when there are none. */
  array_of_joints: Record<string, unknown> | string[];
}

/** Defines the record type of a day's, a week's and excluded exercises. */
export function defineExerciseInfo(): void {
  defineRecord<ExerciseInfo>('Exercise_Info', { fields });
}
