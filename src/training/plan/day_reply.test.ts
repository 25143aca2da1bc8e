/*
 * Checks which texts readDay accepts as a day, and how it cleans the exercises of one it accepts.
 */
import { expect, test } from 'vitest';
import { readDay } from './day_reply';

const version = { library_version: 'library_version_50' };

test.each([
  ['an error page', '<html>Internal error</html>', undefined],
  ['no version', '[]', undefined],
  ['an exercise in its place', '[{"ex_id":1,"library_version":"NULL"}]', undefined],
  ['something among the exercises', '[{"library_version":"a"},"oops"]', undefined],
  ['an object', '{"error":"no"}', undefined],
  ['an empty day', '[{"library_version":"a"}]', { library_version: 'a', exercises: [] }],
])('a day reply: %s', (_, reply, day) => {
  expect(readDay(reply)).toEqual(day);
});

// The first exercise falls out because its protocol is a string, the third because it has no
// ex_id. The second gets an empty name, a phase without markup, and tot_inst 2 counted from its
// two sets.
test('what can be done of a day stays, with all its sets, and nothing is called NULL', () => {
  const protocol = { 1: { recorded: '0' }, 2: { recorded: '0' } };
  const exercises = [
    { ex_id: 1, protocol: 'NULL' },
    { ex_id: 2, protocol, ex_phase: "<span class='warm_up_header'>Up</span>", ex_phase_class: 'warm_up' },
    { protocol },
  ];
  expect(readDay(JSON.stringify([version, ...exercises]))?.exercises).toEqual([
    { ex_id: 2, ex_name: '', protocol, tot_inst: 2, ex_phase: 'Up', ex_phase_class: 'warm_up' },
  ]);
});
