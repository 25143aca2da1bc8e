import type { TestTexts } from '../built_in_tests';

export const names: TestTexts['names'] = { 148: 'Flexões', 887: 'Agachamentos' };

export const levels: TestTexts['levels'] = {
  911: ['Flexão inclinada com joelhos apoiados'],
  883: ['Flexão com joelhos apoiados'],
  912: ['Flexão inclinada'],
  148: ['Flexão de braço'],
  913: ['Flexão declinada'],
  914: ['Flexão declinada fechada'],
  915: ['Parada do sapo'],
  916: ['Parada do sapo avançada'],
  917: ['Planche grupada'],
  918: ['Planche afastada'],
  919: ['Meia planche'],
  156: ['Planche'],
  932: ['Agachamento assistido'],
  931: ['Meio agachamento'],
  887: ['Agachamento completo'],
  933: ['Agachamento unilateral assistido'],
  18: ['Agachamento unilateral completo'],
};
