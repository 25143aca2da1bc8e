/*
 * Checks which pages an edition loses in a language, with each edition's scope taken from the real
 * `editions` table.
 */
import { expect, test } from 'vitest';
import { editions } from '../common/device/editions';
import type { Language } from '../platform/languages';
import { offeredPages } from './pages';

const pagesOf = (edition: keyof typeof editions, language: Language) =>
  offeredPages(edition, language, editions[edition].app_type_scope).map(({ name }) => name);
/**
 * The yardstick: a page missing from this list would go unnoticed in the cases below, as only its
 * names are compared.
 */
const all = pagesOf('nutrition', 'en');
const foods = ['NutritionSettingsCarouselItem', 'CustomTargetsCarouselItem'];

test.each([
  ['', 'en', foods],
  ['', 'es', ['Audio', ...foods]],
  ['', 'zh', ['Supersets', 'Audio', ...foods]],
  ['nutrition', 'de', ['Audio', 'CustomTargetsCarouselItem']],
  ['nutrition', 'zh', ['Supersets', 'Audio', ...foods]],
  ['running', 'en', ['Goal', 'Supersets', 'Audio', 'ConnectWearables', ...foods]],
  ['yoga', 'zh', ['Goal', 'Gym', 'Supersets', 'Audio', 'ConnectWearables', ...foods]],
  ['core', 'es', ['Goal', 'Muscles', 'Supersets', 'Audio', 'ConnectWearables', ...foods]],
  ['circuits', 'en', ['Goal', 'Muscles', 'Gym', 'Supersets', 'Audio', 'ConnectWearables', ...foods]],
] as const)('the menu of the edition "%s" in "%s" lacks %j alone', (edition, language, lacking) => {
  const offered = pagesOf(edition, language);
  // The order counts too: what is lacking has to be listed as the menu has it, 'Supersets' before
  // 'Audio'.
  expect(all.filter(name => !offered.includes(name))).toEqual(lacking);
});
