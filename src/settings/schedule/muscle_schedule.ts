import { createStore, defineRecord, type FieldsOf, findStore } from '../../platform/data';
import { tellUnused } from '../../platform/unused_rows';
import type { PreferenceChange } from '../../preferences';

/** A muscle that the user wants trained on a weekday, counted from 1 for Monday. */
type ScheduledMuscle = FieldsOf<typeof fields>;
const fields = { type: 'text', day_of_week: 'int', text: { kind: 'int', default: 1 } } as const;

const store_id = 'muscles_schedule_selected';

/** Makes the store of the muscles by weekday anew, empty until the server has told them. */
export function createMuscleSchedule(): void {
  defineRecord<ScheduledMuscle>('Schedule_Muscle', { fields });
  createStore<ScheduledMuscle>({ id: store_id, record: 'Schedule_Muscle' });
}

/** The muscles to be trained on a weekday. */
export function musclesOfDay(day_of_week: number | undefined): string[] {
  const muscles = findStore<ScheduledMuscle>(store_id)?.records() ?? [];
  const of_day = muscles.filter(
    muscle => muscle.get('day_of_week') === day_of_week && muscle.get('text') === 1,
  );
  return of_day.map(muscle => muscle.get('type'));
}

/** Puts the server's list in place of all records. */
export function takeInScheduledMuscles(list: readonly unknown[]): void {
  const isMuscle = (entry: unknown): entry is object => typeof Object(entry).type === 'string';
  tellUnused(list, isMuscle, 'a muscle of a weekday needs its name as type');
  findStore<ScheduledMuscle>(store_id)?.replaceAll(list.filter(isMuscle));
}

/** Adds a muscle to a weekday, or takes it out. */
export function keepScheduledMuscle({ type, text, is_on }: PreferenceChange): void {
  const day_of_week = Number(text);
  const muscles = findStore<ScheduledMuscle>(store_id);
  const chosen = muscles
    ?.records()
    .find(muscle => muscle.get('type') === type && muscle.get('day_of_week') === day_of_week);
  if (chosen && !is_on) muscles?.remove(chosen);
  if (!chosen && is_on) muscles?.add({ type, day_of_week });
}
