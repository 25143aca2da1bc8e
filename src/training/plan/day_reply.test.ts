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
  ['an exercise without a thing', '[{"library_version":"a"},{}]', { library_version: 'a', exercises: [] }],
])('a day reply: %s', (_, reply, day) => {
  expect(readDay(reply)).toEqual(day);
});

test('what came in place of the sets is left out, the phase is read, and nothing is called NULL', () => {
  const exercises = [
    { ex_id: 1, ex_name: null, protocol: 'NULL' },
    {
      ex_id: 2,
      ex_name: 'Squat',
      ex_phase: "<span class='warm_up_header'>Up</span>",
      ex_phase_class: 'warm_up',
    },
  ];
  expect(readDay(JSON.stringify([version, ...exercises]))?.exercises).toEqual([
    { ex_id: 1, ex_name: '', ex_phase: '' },
    { ex_id: 2, ex_name: 'Squat', ex_phase: 'Up', ex_phase_class: 'warm_up' },
  ]);
});
