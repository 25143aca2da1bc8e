/*
 * Gives the Portuguese names of the two tests and of their levels, without instructions.
 */
import type { TestTexts } from '../built_in_tests';

/**
 * The test has the plural, Flexões, and level 148 the singular, Flexão de braço.
 */
export const names: TestTexts['names'] = { 148: 'Flexões', 887: 'Agachamentos' };

/**
 * Each level has a name and no other text in this language.
 */
export const levels: TestTexts['levels'] = {
  911: { name: 'Flexão inclinada com joelhos apoiados' },
  883: { name: 'Flexão com joelhos apoiados' },
  912: { name: 'Flexão inclinada' },
  148: { name: 'Flexão de braço' },
  913: { name: 'Flexão declinada' },
  914: { name: 'Flexão declinada fechada' },
  915: { name: 'Parada do sapo' },
  916: { name: 'Parada do sapo avançada' },
  917: { name: 'Planche grupada' },
  918: { name: 'Planche afastada' },
  919: { name: 'Meia planche' },
  156: { name: 'Planche' },
  932: { name: 'Agachamento assistido' },
  931: { name: 'Meio agachamento' },
  887: { name: 'Agachamento completo' },
  933: { name: 'Agachamento unilateral assistido' },
  18: { name: 'Agachamento unilateral completo' },
};
