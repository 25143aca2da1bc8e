/*
 * Checks how the raw values of a set become text. shownMeasurements gives each value a printed
 * form and a form for inputs, and performanceSummary and listSummary join the results into markup.
 * Numbers are written the German way unless a test sets another locale, and the formats come from
 * a small table.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Markup } from '../../../platform/markup';
import { setNumberLocale } from '../../../platform/numbers';
import type { MeasurementFormat } from '../../plan';
import type { SetEntry, Sets } from '../../session/exercises';
import { inEachHand, listSummary, performanceSummary, shownMeasurements, usualSet } from './set_text';

/**
 * Weight comes first here but prints second, so that a result in the order of the table wouldn't
 * pass.
 */
const formats: Record<string, Partial<MeasurementFormat>> = {
  weight: { print_order: 2, print_prefix: ' x ', print_suffix: 'Kilogramm' },
  reps: { print_order: 1, print_prefix: '', print_suffix: 'Wiederholungen' },
};
/**
 * A name without an entry gives undefined, by which shownMeasurements leaves it out, as with tempo
 * below.
 */
const formatOf = (name: string) =>
  formats[name] && ({ measurement_name: name, ...formats[name] } as MeasurementFormat);
/**
 * Only real tags go. An escaped bracket stays, so that values from outside can be checked.
 */
const words = (markup: Markup) => markup.text.replace(/<[^>]*>/g, '');

beforeAll(() => setNumberLocale('de-DE'));
afterAll(() => setNumberLocale('en-EN'));

// For 52.25 the input's text comes from Math.round(522.5) / 10, which is 52.3. Only print groups
// thousands. An empty value is no number, but 0 is one.
test.each<[string, SetEntry, string[], string[]]>([
  ['the order of print', { weight: '20', recorded: '1', reps: '12' }, ['12', '20'], ['12', '20']],
  ['one decimal, halves up', { reps: '8', weight: '52.25' }, ['8', '52,3'], ['8', '52,3']],
  ['large and without a zero behind', { reps: '1250', weight: '12.50' }, ['1.250', '12,5'], ['1250', '12,5']],
  ['no value, and none at all', { reps: '', weight: '0' }, ['X', '0'], ['–', '0']],
  ['a text, and what has no format', { reps: 'max', tempo: '3' }, ['max'], ['–']],
])('a set shows %s', (_, set, printed, in_inputs) => {
  const shown = shownMeasurements(set, formatOf, true);
  expect(shown.map(each => each.value)).toEqual(printed);
  expect(shown.map(each => each.hint)).toEqual(in_inputs);
});

test('units are whole in English and short elsewhere; values from outside stay text', () => {
  const shownIn = (is_english: boolean) =>
    shownMeasurements({ reps: '<b>8', weight: '20' }, formatOf, is_english);
  expect(performanceSummary(shownIn(false)).text).toContain('&lt;b&gt;8');
  expect(words(performanceSummary(shownIn(true)))).toBe('&lt;b&gt;8 Wiederholungen × 20 Kilogramm');
  // Without whole units the suffix is cut to its first three letters.
  expect(words(listSummary(shownIn(false)))).toBe(', &lt;b&gt;8 Wie × 20 Kil');
});

test('a weight in each hand is no weight of both', () => {
  const shown = shownMeasurements({ reps: '8', weight: '20' }, formatOf, true).map(inEachHand);
  expect(words(performanceSummary(shown))).toBe('8 Wiederholungen × 2×20 Kilogramm');
  expect(words(listSummary(shown))).toBe(', 8 Wiederholungen × 2×20 Kilogramm');
});

test('the unit has the form that its number asks for', () => {
  setNumberLocale('ru-RU');
  const reps = {
    measurement_name: 'reps',
    print_order: 1,
    print_prefix: '',
    print_suffix: 'раз',
    print_suffix_few: 'раза',
  };
  const shown = ['1', '3', '12', '22'].map(each =>
    words(listSummary(shownMeasurements({ reps: each }, () => reps as MeasurementFormat, false))),
  );
  // Set back before the expectation, so that a failure here doesn't leave later tests the Russian
  // locale.
  setNumberLocale('de-DE');
  expect(shown).toEqual([', 1 раз', ', 3 раза', ', 12 раз', ', 22 раза']);
});

// Sets are compared as numbers, so 70 and 70.0 count as two alike and win over 67.5. How often a
// set occurs counts before its size: 8 repetitions done twice win over 12 done once.
test.each<[string, SetEntry[], string]>([
  ['most sets', [{ weight: 50 }, { weight: '70' }, { weight: '70.0' }, { weight: 67.5 }], '70 Kilogramm'],
  ['the heavier of sets that are all different', [{ weight: 60 }, { weight: 62.5 }], '62,5 Kilogramm'],
  [
    'the repetitions of that weight',
    [8, 12, 8].map(reps => ({ reps, weight: 50 })),
    '8 Wiederholungen × 50 Kilogramm',
  ],
  ['the larger one without weight', [{ reps: 8 }, { reps: 12 }], '12 Wiederholungen'],
  ['nothing for no value', [{ reps: '', weight: '' }, { weight: '0' }], ''],
])('the list shows %s', (_, all, shown) => {
  const sets: Sets = Object.fromEntries(all.map((set, place) => [place + 1, set]));
  const summary = words(listSummary(shownMeasurements(usualSet(sets), formatOf, true)));
  // An empty expectation stays empty, without the comma that leads a list.
  expect(summary).toBe(shown && `, ${shown}`);
});
