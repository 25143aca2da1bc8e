import { timer_class } from '../../../common/screen/constants';
import { listComma } from '../../../common/screen/within_sentence';
import { type Markup, markup, richText } from '../../../platform/markup';
import { areFew, asTyped, formatNumber, withTimesSign } from '../../../platform/numbers';
import { text } from '../../../res';
import type { MeasurementFormat } from '../../plan';
import type { SetEntry, Sets } from '../../session/exercises';
import { setNumbers } from '../../session/sets';

/** A value as records have it. What is shown may be rounded, so that no shown text may be stored in its place. */
export type ExactValue = string & { is_exact: true };

/** One measurement of a set as the screens show it. */
export interface ShownMeasurement {
  /** The measurement's name in the set. */
  measurement: string;
  prefix: string;
  suffix: string;
  /** The same for summaries. */
  unit: string;
  /** "2×" when the value is that of each hand. */
  times?: string;
  /** The value as printed, "X" when there is none. */
  value: string;
  /** The value as an input shows it until something is typed. */
  hint: string;
  exact: ExactValue;
}

type FormatOf = (measurement: string) => MeasurementFormat | undefined;

/**
 * The measurements of a set that have a format, in print order. In other languages than English long units wouldn't fit into
 * summaries.
 */
export function shownMeasurements(
  set: SetEntry,
  formatOf: FormatOf,
  has_whole_units: boolean,
): ShownMeasurement[] {
  return Object.keys(set)
    .flatMap(name => (name === 'recorded' ? [] : (formatOf(name) ?? [])))
    .sort((one, other) => one.print_order - other.print_order)
    .map(format => {
      const value = set[format.measurement_name] ?? '';
      const number = value === '' ? Number.NaN : Number(value);
      const is_number = Number.isFinite(number);
      const { print_suffix, print_suffix_few } = format;
      const few = is_number && print_suffix_few && areFew(number) ? print_suffix_few : '';
      return {
        measurement: format.measurement_name,
        prefix: withTimesSign(format.print_prefix),
        suffix: few || print_suffix,
        unit: few || (has_whole_units ? print_suffix : print_suffix.slice(0, 3)),
        value: is_number ? formatNumber(number, 1) : String(value) || 'X',
        hint: is_number ? asTyped(Math.round(number * 10) / 10) : '–',
        exact: String(value) as ExactValue,
      };
    });
}

/** With a weight in each hand nobody can take the one for both: "2×20 kg". */
export function inEachHand(shown: ShownMeasurement): ShownMeasurement {
  return shown.measurement === 'weight' ? { ...shown, times: '2×', suffix: `2 × ${shown.suffix}` } : shown;
}

/** By these a set is larger than another, first of all by what is lifted. */
const sizes = ['weight', 'tension', 'distance', 'time', 'duration', 'reps', 'active_rest'];
const sizesOf = (set: SetEntry) => sizes.map(name => Number(set[name]) || 0);

/** The set that most of them are like; of several the largest, since the bar is loaded by it. */
export function usualSet(sets: Sets): SetEntry {
  const all = setNumbers(sets).map(number => sets[number]!);
  const countLike = (size: string) => all.filter(other => String(sizesOf(other)) === size).length;
  const rankOf = (set: SetEntry) => [countLike(String(sizesOf(set))), ...sizesOf(set)];
  const compare = (one: number[], other: number[]) =>
    one.map((value, place) => value - other[place]!).find(difference => difference !== 0) ?? 0;
  return all.sort((one, other) => compare(rankOf(other), rankOf(one)))[0] ?? {};
}

/** A set's values, each a part of its own that can be touched. Only within a line is there a comma to be seen. */
export function performanceSummary(measurements: readonly ShownMeasurement[]): Markup {
  return markup`${measurements.map(
    ({ prefix, times, value, unit }) =>
      markup`<span class="performance_value"><span class="${prefix.trim() === ',' ? 'performance_comma' : 'performance_prefix'}">${prefix}</span><span class="perfVal">${times && markup`<small>${times}</small>`}${value}</span> <span class="performance_unit">${unit}</span></span>`,
  )}`;
}

/** A set's values behind the number of sets in a list, but for those that are unknown or 0. */
export function listSummary(measurements: readonly ShownMeasurement[]): Markup {
  const known = measurements.filter(({ value }) => value !== 'X' && value !== '0');
  if (known.length === 0) return markup``;
  return markup`${listComma()}${known.map(
    // A prefix joins a value to the one before it.
    ({ prefix, times, value, unit }, place) =>
      markup`${place > 0 ? prefix : ''}<span>${times}${value} ${unit}</span>`,
  )}`;
}

/** Which set a button is for, of how many, and which of them are recorded. */
interface SetProgress {
  instance: number;
  tot_inst: number;
  recorded: readonly number[];
}

/** One segment a set: sets may be recorded in any order. */
function setIndicator({ instance, tot_inst, recorded }: SetProgress): Markup {
  const segments = Array.from({ length: tot_inst }, (_, place) => {
    const set = place + 1;
    const last = set === tot_inst ? ' set_indicator_last' : '';
    const incomplete = set >= instance ? ' set_indicator_incomplete' : '';
    const present = set === instance ? ' set_indicator_present' : '';
    const done = recorded.includes(set) ? ' set_indicator_recorded' : '';
    return markup`<span class="set_indicator${last}${incomplete}${present}${done}"></span>`;
  });
  return markup`<span class="set_indicators" aria-hidden="true">${segments}</span>`;
}

/** The button that ticks a set: "Set 1 of 3". */
export function tickButtonContent(progress: SetProgress): Markup {
  const is_done = progress.recorded.includes(progress.instance);
  const spoken = text(is_done ? 'basic_words_done_completed' : 'buttons_finish');
  return markup`<span class="ion-checkmark" role="img" aria-label="${spoken}"></span><span class="capital_first">${richText('workout_exercise_set')} ${progress.instance} <span class="text_transform_none">${richText('workout_exercise_set_out_of')}</span> ${progress.tot_inst}</span>${setIndicator(progress)}`;
}

/** The button that starts the performance timer of a set: "start (1/3)". */
export function startButtonContent(progress: SetProgress): Markup {
  const { instance, tot_inst } = progress;
  const spoken = `${text('ex_main_set_counter_1')}${instance}${text('ex_main_set_counter_2')}${tot_inst}`;
  return markup`<span class="timer_icon ${timer_class}" aria-hidden="true"></span><span class="capital_first">${richText('buttons_start_ex')} <span role="img" aria-label="${spoken}">(${instance}/${tot_inst})</span></span>${setIndicator(progress)}`;
}
