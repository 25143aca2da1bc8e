/*
 * Checks the wording of a measure beside its number of servings, in English and in another
 * language. Only more than one serving makes a plural, so 0.5 stays with "cup", and details after
 * a comma or bracket keep their form.
 */
import { afterEach, expect, test } from 'vitest';
import { setKnown } from '../../common/device';
import { measureFor } from './measure_name';

afterEach(() => setKnown({ current_lang: 'en' }));

test.each([
  [2, 'cup', '2 cups'],
  [1, 'cup', '1 cup'],
  [0.5, 'cup', '0.5 cup'],
  [1.5, 'serving 1 cup (8 fl oz)', '1.5 servings 1 cup (8 fl oz)'],
  [2, 'medium slice', '2 medium slices'],
  [3, 'patty, cooked', '3 patties, cooked'],
  [3, 'cups', '3 cups'],
  [2, 'large', '2 large'],
  [2, 'can or bottle', '2 cans or bottles'],
  [2, 'cup slices', '2 cup slices'],
  [3, 'fluid ounce', '3 fluid ounces'],
  [2, 'bowl', '2 bowls'],
  [1, '1 glass', '1 glass'],
  [1.5, '1 glass', '1.5 glasses'],
  [5, 'date, pitted', '5 dates, pitted'],
  [2, 'half, with liquid', '2 halves, with liquid'],
  [2, 'thigh with skin', '2 thighs with skin'],
  [2, 'tbsp (1/8 cup)', '2 tbsp (1/8 cup)'],
])('%d of "%s"', (servings, measure, words) =>
  expect(`${servings} ${measureFor(servings, measure)}`).toBe(words),
);

// "slice" is among the listed nouns, which get a plural in every language; "scheibe" isn't, and
// stays as it is outside English.
test.each([
  ['slice', 'slices'],
  ['scheibe', 'scheibe'],
  ['Scheibe(n)', 'Scheiben'],
  ['raci(ón|ones)', 'raciones'],
])('"%s" in another language', (measure, words) => {
  setKnown({ current_lang: 'de' });
  expect(measureFor(2, measure)).toBe(words);
});
