import type { TestTexts } from '../built_in_tests';

export const names: TestTexts['names'] = { 148: 'Pompes', 887: 'Squats' };

export const levels: TestTexts['levels'] = {
  911: ['Pompes inclinées sur les genoux'],
  883: ['Pompes sur les genoux'],
  912: ['Pompes inclinées'],
  148: ['Pompes'],
  913: ['Pompes pieds surélevés'],
  914: ['Pompes mains serrées, pieds surélevés'],
  915: ['Grenouille en équilibre'],
  916: ['Grenouille bras tendus'],
  917: ['Planche groupée'],
  918: ['Planche écartée'],
  919: ['Demi-planche'],
  156: ['Planche horizontale'],
  932: ['Squat assisté'],
  931: ['Demi-squat'],
  887: ['Squat complet'],
  933: ['Squat assisté sur une jambe'],
  18: ['Pistol squat'],
};
