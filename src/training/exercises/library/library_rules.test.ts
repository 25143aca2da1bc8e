import { expect, test } from 'vitest';
import { matchesFilter, searchByName, searchWords } from './library_rules';

const exercise = (ex_id: number, ex_name: string, muscles: string[] = [], ex_type = 'power') => ({
  ex_id,
  ex_name,
  muscles,
  ex_type,
});

const library = [
  exercise(1, 'Dumbbell Curl', ['brachioradialis', 'biceps_brachii']),
  exercise(2, 'Жим лёжа (45°)', ['vastus_muscles']),
  exercise(3, 'Curl Test', ['biceps_brachii'], 'assessment'),
  exercise(4, 'Barbell CURL', ['brachialis']),
  exercise(1013, 'Bear Crawl', ['erector_spinae']),
];

test.each([
  ['curl', [1, 4]],
  [' CURL dumb ', [1]],
  ['(', [2]],
  ['лежа', [2]],
  ['.', []],
  ['.*', []],
  ['curl  dumb', undefined],
  ['  ', undefined],
])('a search for "%s"', (typed, found) => {
  const words = searchWords(typed);
  expect(words && [...searchByName(words, library)]).toEqual(found);
});

test('a search finds sixteen exercises at most, the first ones; an empty one has no words', () => {
  const many = Array.from({ length: 20 }, (_, place) => exercise(place, 'Plank'));
  expect([...searchByName(['plank'], many)].at(-1)).toBe(15);
  expect(searchWords('')).toEqual([]);
});

test.each([
  ['muscles', 'biceps', [1, 3, 4]],
  ['muscles', 'core', []],
  ['ex_type', 'strength', [1, 2, 3, 4, 1013]],
  ['ex_type', 'mobility', [1013]],
] as const)('the library by %s: %s', (type, id, found) => {
  const shown = library.filter(each => matchesFilter({ type, id }, each));
  expect(shown.map(({ ex_id }) => ex_id)).toEqual(found);
});
