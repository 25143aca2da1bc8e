/*
 * Gives the French names of the built-in tests and of their levels, without instructions.
 */
import type { TestTexts } from '../built_in_tests';

/**
 * Test 148 and level 148 share the word Pompes, but 887 is Squats here and Squat complet below.
 */
export const names: TestTexts['names'] = { 148: 'Pompes', 887: 'Squats' };

/**
 * The ids are those of the other languages, and tie the names together.
 */
export const levels: TestTexts['levels'] = {
  911: { name: 'Pompes inclinées sur les genoux' },
  883: { name: 'Pompes sur les genoux' },
  912: { name: 'Pompes inclinées' },
  148: { name: 'Pompes' },
  913: { name: 'Pompes pieds surélevés' },
  914: { name: 'Pompes mains serrées, pieds surélevés' },
  915: { name: 'Grenouille en équilibre' },
  916: { name: 'Grenouille bras tendus' },
  917: { name: 'Planche groupée' },
  918: { name: 'Planche écartée' },
  919: { name: 'Demi-planche' },
  156: { name: 'Planche horizontale' },
  932: { name: 'Squat assisté' },
  931: { name: 'Demi-squat' },
  887: { name: 'Squat complet' },
  933: { name: 'Squat assisté sur une jambe' },
  18: { name: 'Pistol squat' },
};
