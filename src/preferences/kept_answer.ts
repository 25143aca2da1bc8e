import { weekdays } from '../common/days';
import { findStore } from '../platform/data';
import type { ScheduledMuscle } from '../settings';
import { type PreferenceChange, targetWith } from './preference_change';
import { findPreference, removePreference, setPreference } from './preference_store';

/** Keeps an answer on this phone, in the way of its category. */
export function keepAnswer(change: PreferenceChange, is_day_of_schedule: boolean): void {
  const { type, text, detail, category } = change;
  const values = { text, ...(detail && { detail }) };
  if (category === 'muscles_schedule') toggleScheduledMuscle(type, Number(text));
  else if (category === 'nutrient_target') keepTarget(change);
  else if (is_day_of_schedule) {
    setPreference(type, { ...values, group: 'day_of_week', display_order: weekdays.indexOf(type) + 1 });
  } else if (findPreference(type)) setPreference(type, values);
  else setPreference(type, { text, category });
}

function keepTarget({ type, text, detail }: PreferenceChange): void {
  if (detail === 'remove') return removePreference(type);
  const target = targetWith(findPreference(type)?.get('detail') ?? '', detail, text);
  setPreference(type, { group: 'nutrient_target', detail: target });
}

/** Adds a muscle to a weekday, or takes it out again. */
export function toggleScheduledMuscle(type: string, day_of_week: number): void {
  const muscles = findStore<ScheduledMuscle>('muscles_schedule_selected');
  const chosen = muscles
    ?.records()
    .find(muscle => muscle.get('type') === type && muscle.get('day_of_week') === day_of_week);
  if (chosen) muscles?.remove(chosen);
  else muscles?.add({ type, day_of_week });
}
