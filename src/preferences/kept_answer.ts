import type { Weekday } from '../../protocol';
import { weekdays } from '../common/days';
import * as stored from '../common/stored';
import { parseJson } from '../platform/json';
import type { PreferenceChange } from './preference_change';
import { findPreference, removePreference, setPreference } from './preference_store';

/** Keeps an answer in the preference of its type. */
export function keepPreference({ type, text, detail, category }: PreferenceChange): void {
  setPreference(type, findPreference(type) ? { text, ...(detail && { detail }) } : { text, category });
}

/** The phone writes it small, and body maps read it apart from the other preferences. */
export function keepGender(change: PreferenceChange): void {
  const text = change.text.toLowerCase();
  keepPreference({ ...change, text });
  stored.gender.set(text);
}

export function keepWeekday({ type, text, detail }: PreferenceChange): void {
  const display_order = weekdays.indexOf(type as Weekday) + 1;
  setPreference(type, { text, ...(detail && { detail }), group: 'day_of_week', display_order });
}

/** Keeps one field of a nutrient's target, or takes the target away. */
export function keepTarget({ type, text, detail }: PreferenceChange): void {
  if (detail === 'remove') return removePreference(type);
  const before = readTarget(findPreference(type)?.get('detail') ?? '');
  const target = { range_low: 0, range_high: 0, priority: 2, ...before, [detail]: text };
  setPreference(type, { group: 'nutrient_target', detail: JSON.stringify(target) });
}

/** The fields of a nutrient's target, from the detail of its record; none when that holds something else. */
export function readTarget(detail: string): object {
  return Object(parseJson(detail));
}
