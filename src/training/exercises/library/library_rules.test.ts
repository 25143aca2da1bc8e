/*
 * Checks matchesFilter on five small records: a muscle filter goes by the group of each listed
 * muscle, a type filter by ex_id alone.
 */
import { expect, test } from 'vitest';
import { matchesFilter } from './library_rules';

const library = [
  { ex_id: 1, muscles: ['brachioradialis', 'biceps_brachii'] },
  { ex_id: 2, muscles: ['vastus_muscles'] },
  { ex_id: 3, muscles: ['biceps_brachii'] },
  { ex_id: 4, muscles: ['brachialis'] },
  { ex_id: 1013, muscles: ['erector_spinae'] },
];

// 1013 passes both types, as types can overlap; its erector_spinae doesn't count as core.
test.each([
  ['muscles', 'biceps', [1, 3, 4]],
  ['muscles', 'core', []],
  ['ex_type', 'strength', [1, 2, 3, 4, 1013]],
  ['ex_type', 'mobility', [1013]],
] as const)('the library by %s: %s', (type, id, found) => {
  const shown = library.filter(each => matchesFilter({ type, id }, each));
  expect(shown.map(({ ex_id }) => ex_id)).toEqual(found);
});
