/*
 * Puts a bar of a history into words, once as markup for the note over the bars and once as a
 * figure for users who can't see it. Both ways share the helpers for the amount, the date and the
 * changes, so a change to one of these alters what is seen and what is spoken. The changes follow
 * the order of causes, whatever order the bar holds them in.
 */
import { energyNumber } from '../common/amounts/energy';
import { current_day } from '../common/days';
import { monthName, parseYmd, shortName } from '../platform/dates';
import { type Markup, markup, trusted } from '../platform/markup';
import { formatNumber } from '../platform/numbers';
import { hasText, type TextKey, text } from '../res';
import type { Figure } from './charts/figures';
import type { Adaptation, HistoryCategory } from './dashboard_data';
import { registrationDate } from './first_day';
import { type Bar, type Cause, causes } from './history_bars';

const units: Record<HistoryCategory, TextKey> = {
  train: 'measurements_min',
  sleep: 'measurements_hours_short',
  steps: 'biometrics_labels_steps',
  calories: 'basic_words_calories_short',
};

const signs: Record<Cause, string> = {
  sleep: 'qv-icon-moon-sleep',
  steps: 'ion-android-walk',
  workout: 'qv-icon-dumbbell-full',
};

/**
 * Spoken in place of the signs, which only the markup has.
 */
const names: Record<Cause, TextKey> = {
  sleep: 'biometrics_labels_sleep',
  steps: 'biometrics_labels_steps',
  workout: 'basic_words_workout',
};

/** A small picture for whatever changed a day. */
export function signOf(cause: Cause): Markup {
  return markup`<i class="icon-font-div ${signs[cause]}"></i>`;
}

/** A value of a category without its unit. */
export function valueText(value: number, category: HistoryCategory): string {
  return category === 'calories' ? energyNumber(value) : formatNumber(value, 1);
}

/** What a bar stands for, in words: its day, its value and what was changed for it. */
export function barLabel({ day, value, is_sample, adaptations }: Bar, category: HistoryCategory): Markup {
  const changes = causes.flatMap(cause => {
    const change = adaptations[cause];
    return change
      ? [markup`<span class="meta_bar_flag_value">${signOf(cause)} ${wordsOf(change)}</span>`]
      : [];
  });
  const sample = is_sample && markup`<span>${text('wearables_sample_data_flag')}</span> `;
  // Days written as year, month and day sort as text just as they do in time. While no sign-up is
  // stored, registrationDate gives today, so all earlier days count as before it.
  const is_before = day < registrationDate();
  return markup`<div>${sample}<b class="meta_bar_value">${amountWords(value, category)}</b> <span class="meta_bar_label">${dateOfValue(day)}</span></div>
    ${changes.length > 0 && is_before && earlierNote(Object.values(adaptations))}<div class="meta_bar_flags">${changes}</div>`;
}

function amountWords(value: number, category: HistoryCategory): string {
  // Rounds to whole units first: 7.5 hours of sleep are told as 8, while the bar keeps its height
  // of 7.5.
  return `${valueText(Math.round(value), category)} ${text(units[category])}`;
}

/** The same for users who can't see the bar. */
export function spokenBar({ day, value, adaptations }: Bar, category: HistoryCategory): Figure {
  const changes = causes.flatMap(cause => {
    const change = adaptations[cause];
    return change ? `${text(names[cause])}: ${wordsOf(change)}` : [];
  });
  // The amount stays unrounded; only the words are rounded.
  return {
    name: dateOfValue(day),
    amount: value,
    words: amountWords(value, category),
    more: changes.join(', '),
  };
}

/** Beside the large value of a chart: "Oct 09, 2026", or that it is today's. */
export function dateOfValue(day: string): string {
  if (day === current_day) return text('basic_words_today');
  const date = parseYmd(day);
  const number = String(date.getDate()).padStart(2, '0');
  return `${shortName(monthName(date.getMonth()))} ${number}, ${date.getFullYear()}`;
}

/** Before the sign-up nothing was changed for the user. */
function earlierNote(changes: Adaptation[]): Markup {
  // One marked change is enough. On a made-up calorie day the steps change has no sample mark, but
  // the workout beside it has.
  const key = changes.some(change => change.sample)
    ? 'wearables_sample_fake_adaptation_flag'
    : 'wearables_fake_adaptation_flag';
  return markup`<div class="fake_adaptation_flag">${trusted(text(key).replace('<br>', ' '))}</div>`;
}

/**
 * A change has amounts, a quality or both, and what is missing drops out of the list. A made-up
 * workout of 45 minutes gives 45 * 2.2 = 99 calories and 45 * 0.47 = 21.15 carbs, told as +99 and
 * +21 with their units.
 */
function wordsOf({ calories, carbs, value }: Adaptation): string {
  const key = `adaptation_quality_${value}`;
  const quality = hasText(key) && text(key);
  return [
    amountText(calories, 'basic_words_calories_short'),
    amountText(carbs, 'basic_words_carbohydrates_short'),
    quality,
  ]
    .filter(Boolean)
    .join(', ');
}

/**
 * Missing amounts, text that is no number and whatever rounds to 0 give an empty string, which
 * wordsOf filters out. A negative number brings its own sign; only the plus has to be added.
 */
function amountText(amount: number | string | undefined, unit: TextKey): string {
  const rounded = Math.round(Number(amount) || 0);
  return rounded === 0 ? '' : `${rounded > 0 ? '+' : ''}${rounded} ${text(unit)}`;
}
