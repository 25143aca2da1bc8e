/*
 * Checks goalsFor with one offer per row: how many goals come, which come first, and whether
 * football and sex_olympian are left out where they should be.
 */
import { expect, test } from 'vitest';
import { type GoalOffer, goalsFor } from './goals';

/**
 * Each row overrides some of these fields; the rest hold as they stand here.
 */
const settings: GoalOffer = {
  in_questionnaire: false,
  alternative: false,
  nutrition_edition: false,
  country: 'us',
  age: 35,
};

// A row holds its title, the overrides, the number of goals and the first ids in order. The
// alternative list has 17 ids, so 16 remain in GB, without football.
test.each<[string, Partial<GoalOffer>, number, string]>([
  ['in English in the settings', { alternative: true }, 17, 'bulk lean lifting'],
  ['in English outside the United States', { alternative: true, country: 'GB' }, 16, 'bulk lean lifting'],
  ['in English for a new user', { alternative: true, in_questionnaire: true }, 6, 'bulk lean lifting'],
  [
    'in another language',
    { country: 'es' },
    13,
    'meso lean bulk healthy cognitive_health sex_olympian lifting',
  ],
  [
    'in another language for a new user',
    { in_questionnaire: true },
    9,
    'meso lean bulk lifting cross_train running healthy cognitive_health sex_olympian',
  ],
  ['for minors', { alternative: true, age: 17 }, 16, 'bulk lean lifting'],
  ['for a user who hasn’t told their age', { alternative: true, age: 0 }, 17, 'bulk lean lifting'],
  [
    'for a user of the nutrition alone',
    { nutrition_edition: true, country: 'US' },
    9,
    'bulk lean lifting meso healthy football',
  ],
])('the goals %s', (_, offer, count, first) => {
  const ids = goalsFor({ ...settings, ...offer }).map(({ id }) => id);
  expect(ids).toHaveLength(count);
  expect(ids.join(' ')).toMatch(new RegExp(`^${first}\\b`));
  if (offer.age === 17) expect(ids).not.toContain('sex_olympian');
  // The lists for new users lack football, whatever the country.
  expect(ids.includes('football')).toBe(!offer.in_questionnaire && /us/i.test(offer.country ?? 'us'));
});
