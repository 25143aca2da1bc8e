import { createStore, type DataRecord, findStore, type Store } from '../../../platform/data';
import type { TextKey } from '../../../res';
import { type ExerciseInfo, phases } from '../../session/exercises';
import type { CheckIn } from '../../session/session';

export type Action = 'add_exercise' | 'missed_workout' | 'leave_out_rest';

/** What a row of the day's list stands for. */
type Row =
  | { readonly kind: 'exercise'; readonly ex_ord: number }
  | { readonly kind: 'check'; readonly check: CheckIn }
  | { readonly kind: 'action'; readonly action: Action };

interface OtherRow {
  /** Its place within its group; exercises have those from 0 to 999. */
  readonly ex_index: number;
  readonly name: TextKey;
  readonly icon: string;
  readonly cls: string;
}

export const checks: Readonly<Record<CheckIn, OtherRow>> = {
  preworkout: {
    ex_index: -2,
    name: 'workout_calibration_header_recovery',
    icon: 'qv-icon-intensity4',
    cls: 'workout_calibration non_exercise_list_item preworkout_list_item recovery_list_item',
  },
  adaptive_testing_holder: {
    ex_index: -1,
    name: 'settings_list_fitness_tests',
    icon: 'ion-ios-flask',
    cls: 'workout_calibration non_exercise_list_item preworkout_list_item fit_test_list_item',
  },
  postworkout: {
    ex_index: 1000,
    name: 'workout_calibration_header_fatigue',
    icon: 'qv-icon-intensity4',
    cls: 'workout_calibration postworkout_list_item',
  },
};

export const actions: Readonly<Record<Action, OtherRow>> = {
  add_exercise: {
    ex_index: 1001,
    name: 'workout_add_exercise',
    icon: 'ion-ios-plus',
    cls: 'exercise_operations add_exercise_list_item',
  },
  missed_workout: {
    ex_index: 1002,
    name: 'workout_missed_workout',
    icon: 'ion-ios-minus',
    cls: 'exercise_operations missed_workout_list_item',
  },
  leave_out_rest: {
    ex_index: 1002,
    name: 'workout_leave_out_rest',
    icon: 'ion-ios-minus',
    cls: 'exercise_operations',
  },
};

type ListRecord = DataRecord<ExerciseInfo>;

/** The record of a check or an action has its name for an id. */
export function rowOf(record: ListRecord): Row {
  const id = String(record.id);
  if (Object.hasOwn(checks, id)) return { kind: 'check', check: id as CheckIn };
  if (Object.hasOwn(actions, id)) return { kind: 'action', action: id as Action };
  return { kind: 'exercise', ex_ord: record.get('ex_ord') };
}

/** The part of the list in which a row stands: a phase of the workout, or what is before or after all of them. */
export function groupOf(record: ListRecord): string {
  const row = rowOf(record);
  if (row.kind === 'exercise') return record.get('ex_phase_class');
  if (row.kind === 'action') return 'actions';
  return row.check === 'postworkout' ? 'checks_after' : 'checks_before';
}

/** Creates the store of the day's list, empty. */
export function createMenu(): void {
  createStore<ExerciseInfo>({
    id: 'exercises_store_menu',
    record: 'Exercise_Info',
    group: { by: groupOf, order: ['checks_before', ...phases, 'checks_after', 'actions'] },
    sorters: [{ by: 'ex_index' }],
  });
}

/** The rows of the day's list: the day's exercises, and what can be done besides. */
export function menuStore(): Store<ExerciseInfo> | undefined {
  return findStore<ExerciseInfo>('exercises_store_menu');
}
