import { expect, test } from 'vitest';
import { editions } from '../common/editions';
import { offeredPages } from './pages';

const count = (edition: keyof typeof editions, language: string) =>
  offeredPages(edition, language, editions[edition].app_type_scope).length;
test.each([
  ['', 'en', 16],
  ['', 'es', 15],
  ['', 'zh', 14],
  ['nutrition', 'en', 18],
  ['nutrition', 'de', 16],
  ['nutrition', 'zh', 14],
  ['running', 'en', 12],
  ['yoga', 'zh', 11],
  ['core', 'es', 11],
  ['circuits', 'en', 10],
] as const)('the menu of the edition "%s" in "%s" has %i rows', (edition, language, rows) => {
  expect(count(edition, language)).toBe(rows);
});
