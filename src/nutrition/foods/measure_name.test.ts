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
])('%d of "%s"', (servings, measure, words) =>
  expect(`${servings} ${measureFor(servings, measure)}`).toBe(words),
);

test('the words of other languages are left alone', () => {
  setKnown({ current_lang: 'fr' });
  expect(measureFor(2, 'portion')).toBe('portion');
});
