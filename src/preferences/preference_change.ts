/** One answer of the user, as the server gets it. */
export interface PreferenceChange {
  type: string;
  text: string;
  /** A second value: the minutes of a weekday, the field of a nutrient's target. */
  detail: string;
  category: string;
  /** How the answer is given: "two_choice", or the kind of a fitness test. */
  category_2nd_tier: string;
  source: PreferenceSource;
  source_page: SourcePage;
  bypass_plan_change: boolean;
  /** In ms: what follows on the screen is paced from here. */
  time: number;
}

/** Typed by the user, read from the health platform, or tapped. */
export type PreferenceSource = 'manual_input' | 'healthkit' | '';

/** The questionnaire before sign-up, the one after it, or any other screen. */
export type SourcePage = 'register' | 'auth_wizard' | '';

/** What a caller may give: absent and false stand for nothing. */
export type GivenValue = string | number | boolean | null | undefined;

const decimal = /^\s*([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?)?\s*$/i;

/** The value as text. A number gets a point in place of a decimal comma. */
export function valueText(value: GivenValue): string {
  if (value === undefined || value === null || value === false) return '';
  const text = String(value);
  const with_point = text.replaceAll(',', '.');
  return decimal.test(with_point) ? with_point : text;
}

/** What a change is about. Changes about one thing reach the server in the order in which they were made. */
export function changeSubject({ type, text, detail, category }: PreferenceChange): string {
  if (category === 'muscles_schedule') return `scheduled muscle ${type} ${text}`;
  // The place brings its own equipment with it.
  if (type === 'gym' || type === 'equipment_group') return 'equipment';
  if (type === 'exercise_exclusion_add' || type === 'exercise_exclusion_remove') return `exclusion ${text}`;
  if (type === 'feeling') return `preference ${detail}`;
  return `preference ${type.toLowerCase()}`;
}

/**
 * Whether a newer change about the same thing makes an older one superfluous. What does something each time, rather
 * than set a value, doesn't: a toggle, or a place, to which "home" leaves no equipment and a gym adds some.
 */
export function outdates(newer: PreferenceChange, older: PreferenceChange): boolean {
  if (isToggle(newer) || newer.type === 'gym') return false;
  if (newer.category !== 'nutrient_target') return true;
  // Each bound of a target is a value of its own.
  return newer.detail === 'remove' || newer.detail === older.detail;
}

/** Whether the server only hears that something was tapped, and turns it into its opposite. */
export function isToggle({ type, category }: PreferenceChange): boolean {
  return type === 'equipment_group' || category === 'muscles_schedule';
}

/** Whether a change says nothing about the days after it: how the user feels. */
export function isAboutItsDay({ type }: PreferenceChange): boolean {
  return ['feeling', 'muscle_soreness', 'recovery_workout'].includes(type);
}

/** The next detail of a nutrient's record, the JSON text of its target, with one field set. */
export function targetWith(detail: string, field: string, value: string): string {
  return JSON.stringify({ range_low: 0, range_high: 0, priority: 2, ...readTarget(detail), [field]: value });
}

/** The fields of a nutrient's target; none when its record holds something else. */
export function readTarget(detail: string): object {
  try {
    return Object(JSON.parse(detail));
  } catch {
    return {};
  }
}
