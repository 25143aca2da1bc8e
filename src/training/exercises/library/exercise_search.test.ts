/*
 * Runs typed text through `searchWords` and `searchByName` against a small library in several
 * languages. The found ids are compared as a list, so their order counts as well.
 */
import { expect, test } from 'vitest';
import { searchByName, searchWords } from './exercise_search';

const exercise = (ex_id: number, ex_name: string, ex_alias = '', ex_type = 'power') => ({
  ex_id,
  ex_name,
  ex_alias,
  ex_type,
});

const library = [
  exercise(1, 'Dumbbell Curl', 'DB'),
  exercise(2, 'Жим лёжа (45°)'),
  exercise(3, 'Curl Test', '', 'assessment'),
  exercise(4, 'Barbell CURL'),
  exercise(5, 'Hip Thrust'),
  exercise(6, 'Push-Up', 'Press-Up'),
  exercise(7, 'Stacco rumeno', 'Romanian Deadlift, RDL'),
  exercise(8, 'Flexión inclinada'),
  exercise(9, 'Schulterdrücken'),
  exercise(10, 'Ausfallschritt rückwärts'),
  exercise(11, 'Rückenstrecker'),
];

// Undefined stands for text that is no search yet. "tip trust" finds nothing because a word of
// three letters is allowed no slip. "Rücken" puts 11 first, whose name begins with it; 9 and 10
// merely contain the stem "ruck" and keep the library's order.
test.each([
  ['curl', [1, 4]],
  [' CURLS dumb ', [1]],
  ['(', [2]],
  ['лежа', [2]],
  ['.', []],
  ['.*', []],
  ['curl  dumb', undefined],
  ['  ', undefined],
  ['push ups', [6]],
  ['pushups', [6]],
  ['press-ups', [6]],
  ['db curl', [1]],
  ['rdl', [7]],
  ['stacchi', [7]],
  ['flexiones', [8]],
  ['hip trust', [5]],
  ['hip htrust', [5]],
  ['dumbell', [1]],
  ['hipp', [5]],
  ['tip trust', []],
  ['Rücken', [11, 9, 10]],
])('a search for "%s"', (typed, found) => {
  const words = searchWords(typed);
  expect(words && [...searchByName(words, library)]).toEqual(found);
});

test('a search finds sixteen exercises at most, the first ones; an empty one has no words', () => {
  const many = Array.from({ length: 20 }, (_, place) => exercise(place, 'Plank'));
  // The ids run from 0, so the sixteenth hit is 15.
  expect([...searchByName(['plank'], many)].at(-1)).toBe(15);
  expect(searchWords('')).toEqual([]);
});
